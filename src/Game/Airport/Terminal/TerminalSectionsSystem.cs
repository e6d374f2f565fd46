using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>One of the five buildings beside the terminal. Section i serves stand i + 1.</summary>
public sealed class TerminalSection(int index)
{
    public int Index => index;

    /// <summary>Null until the city has loaded.</summary>
    public KeyObject? SectionObject { get; private set; }

    /// <summary>0 for the placeholder of a section that is not bought.</summary>
    public int CurrentUpgradeLevel { get; private set; }

    public void UpdateData(KeyObject section, int level)
    {
        SectionObject = section;
        CurrentUpgradeLevel = level;
    }
}

/// <summary>Keeps the bought sections at the terminal's level. A section's candidate is its entity for that level.</summary>
public interface ITerminalSectionsSystem
{
    /// <summary>The stand's own index when its section is bought; otherwise 0, the terminal.</summary>
    int GetSectionForParking(int parkingIndex);

    /// <summary>True when the entity is a higher level of a section than the one on the map.</summary>
    bool TryGetSectionForUpgradeFromStore(Entity entity, [NotNullWhen(true)] out Entity? candidate, [NotNullWhen(true)] out TerminalSection? currentSection);

    /// <summary>False for an entity that is no level of a section.</summary>
    bool TryGetUpgradeCandidate(Entity entity, [NotNullWhen(true)] out Entity? candidate);

    /// <summary>Takes no items and no time. Null when the section has no next level.</summary>
    MapObject? UpgradeConcreteSection(TerminalSection section, int candidateId);

    bool IsSectionBought(int index);

    /// <summary>Which section the entity is a level of, and which level; both -1 for any other entity.</summary>
    bool TryGetSectionUpgradeLevelAndIndex(Entity entity, out int index, out int level);

    bool AllSectionsBought();

    /// <summary>The first by index.</summary>
    bool TryGetNotBoughtSection([NotNullWhen(true)] out TerminalSection? section);

    /// <summary>The id of the terminal's highest level.</summary>
    int GetEntityIdLastPossibleTerminal();

    KeyObject? GetFirstSection();
}

/// <summary>Knows no section.</summary>
public sealed class StandInTerminalSections : ITerminalSectionsSystem
{
    public int GetSectionForParking(int parkingIndex) => 0;

    public bool TryGetSectionForUpgradeFromStore(
        Entity entity, [NotNullWhen(true)] out Entity? candidate, [NotNullWhen(true)] out TerminalSection? currentSection)
    {
        candidate = null;
        currentSection = null;
        return false;
    }

    public bool TryGetUpgradeCandidate(Entity entity, [NotNullWhen(true)] out Entity? candidate)
    {
        candidate = null;
        return false;
    }

    public MapObject? UpgradeConcreteSection(TerminalSection section, int candidateId) => null;
    public bool IsSectionBought(int index) => false;

    public bool TryGetSectionUpgradeLevelAndIndex(Entity entity, out int index, out int level)
    {
        index = level = -1;
        return false;
    }

    public bool AllSectionsBought() => false;

    public bool TryGetNotBoughtSection([NotNullWhen(true)] out TerminalSection? section)
    {
        section = null;
        return false;
    }

    public int GetEntityIdLastPossibleTerminal() => 0;
    public KeyObject? GetFirstSection() => null;
}

public static class TerminalSectionsSystemRegistrator
{
    public static void AddTerminalSectionsSystem(this ServicesSystem services) => services.Add<ITerminalSectionsSystem, StandInTerminalSections>();
}
