using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// One of the five buildings beside the terminal. The terminal itself serves the first stand, so the first section serves the second stand, and
/// so on.
/// </summary>
public sealed class TerminalSection(int index)
{
    public int Index => index;

    /// <summary>The key object of the section. Null until the city has loaded.</summary>
    public KeyObject? SectionObject { get; private set; }

    /// <summary>The level of the section. 0 when the player has not bought it.</summary>
    public int CurrentUpgradeLevel { get; private set; }

    public bool IsBought => CurrentUpgradeLevel > 0;

    public void UpdateData(KeyObject section, int level)
    {
        SectionObject = section;
        CurrentUpgradeLevel = level;
    }
}

/// <summary>
/// Upgrades the sections of the terminal. When the terminal gets a new level, the sections that the player has bought get this level, too. The
/// "candidate" of a section is its entity for the terminal's present level.
/// </summary>
public interface ITerminalSectionsSystem
{
    /// <summary>
    /// Returns the number of the section that serves a stand, counted from 1. When that section was not bought, the result is 0, which means
    /// the terminal itself.
    /// </summary>
    int GetSectionForParking(int parkingIndex);

    /// <summary>Whether the shop can sell this level of a section: the level must be higher than the one on the map.</summary>
    bool TryGetSectionForUpgradeFromStore(Entity entity, [NotNullWhen(true)] out Entity? candidate, [NotNullWhen(true)] out TerminalSection? currentSection);

    /// <summary>Finds the candidate of the section to which an entity belongs. False for an entity that is no section.</summary>
    bool TryGetUpgradeCandidate(Entity entity, [NotNullWhen(true)] out Entity? candidate);

    /// <summary>
    /// Turns a section into the entity with this id at once, without taking any items. Null when the section cannot be upgraded.
    /// </summary>
    MapObject? UpgradeConcreteSection(TerminalSection section, int candidateId);

    bool IsSectionBought(int index);

    /// <summary>Whether an entity belongs to the section that can be bought next: sections are bought in their order.</summary>
    bool IsNextSection(Entity entity);

    /// <summary>
    /// Finds out to which section and level an entity belongs. False for an entity that is no section; both numbers are then -1.
    /// </summary>
    bool TryGetSectionUpgradeLevelAndIndex(Entity entity, out int index, out int level);

    /// <summary>Finds the first section that was not bought.</summary>
    bool TryGetNotBoughtSection([NotNullWhen(true)] out TerminalSection? section);

    // Nothing in the game uses the members below.
    bool AllSectionsBought();

    /// <summary>Returns the id of the highest level of the terminal.</summary>
    int GetEntityIdLastPossibleTerminal();

    KeyObject? GetFirstSection();
}

public sealed class TerminalSectionsSystem : ITerminalSectionsSystem, IShouldInitializeOnGameLoad
{
    const int BASE_TERMINAL_ID = 69;

    /// <summary>The entities of the sections before they are bought.</summary>
    static readonly int[] BASE_SECTIONS = [73, 199, 200, 201, GameConst.TERMINAL_SECTION_5_LVL_0_ID];

    readonly IDb _db;
    readonly IComponentsService _componentsService;
    readonly IUpgradeBuildingSystem _upgradeBuildingSystem;
    readonly List<TerminalSection> _sections = [.. BASE_SECTIONS.Select((_, index) => new TerminalSection(index))];
    List<List<Entity>> _dbSectionsUpgrades = [];
    List<Entity> _dbTerminalUpgrades = [];

    public TerminalSectionsSystem(IKeyObjectEventDispatcher events, IDb db, IComponentsService componentsService, IUpgradeBuildingSystem upgradeBuildingSystem)
    {
        _db = db;
        _componentsService = componentsService;
        _upgradeBuildingSystem = upgradeBuildingSystem;
        events.OnKeyObjectCreated += OnKeyObjectCreated;
        events.OnKeyObjectUpgraded += (building, _, _) => OnKeyObjectUpgraded(building);
    }

    /// <summary>The level of the terminal, counted from 1.</summary>
    public int CurrentTerminalLevel { get; private set; } = 1;

    public Task<LoadingState> Load()
    {
        _dbTerminalUpgrades = LevelsFrom(BASE_TERMINAL_ID);
        _dbSectionsUpgrades = [.. BASE_SECTIONS.Select(LevelsFrom)];
        return Task.FromResult(LoadingState.Loaded);
    }

    public int GetSectionForParking(int parkingIndex) => IsSectionBought(parkingIndex - 1) ? parkingIndex : 0;

    public bool TryGetSectionForUpgradeFromStore(
        Entity entity, [NotNullWhen(true)] out Entity? candidate, [NotNullWhen(true)] out TerminalSection? currentSection)
    {
        currentSection = TryGetSectionUpgradeLevelAndIndex(entity, out int index, out int level) ? _sections[index] : null;
        candidate = currentSection is null ? null : GetUpgradeCandidate(index);
        return currentSection is not null && candidate is not null && currentSection.CurrentUpgradeLevel < level;
    }

    public bool TryGetUpgradeCandidate(Entity entity, [NotNullWhen(true)] out Entity? candidate)
    {
        candidate = TryGetSectionUpgradeLevelAndIndex(entity, out int index, out _) ? GetUpgradeCandidate(index) : null;
        return candidate is not null;
    }

    public MapObject? UpgradeConcreteSection(TerminalSection section, int candidateId) =>
        section.SectionObject is { } building && _db.GetEntitiesById(candidateId) is { } candidate
            ? _componentsService.GetComponent<UpgradeBuildingComponent>(building)?.ImmediatelyUpgradeToTarget(candidate)
            : null;

    public bool IsSectionBought(int index) => index >= 0 && index < _sections.Count && _sections[index].IsBought;

    public bool IsNextSection(Entity entity) =>
        TryGetSectionUpgradeLevelAndIndex(entity, out int index, out _) && !IsSectionBought(index) && (index == 0 || IsSectionBought(index - 1));

    public bool TryGetSectionUpgradeLevelAndIndex(Entity entity, out int index, out int level)
    {
        for (index = 0; index < _dbSectionsUpgrades.Count; index++)
        {
            level = _dbSectionsUpgrades[index].IndexOf(entity);
            if (level >= 0) return true;
        }

        index = level = -1;
        return false;
    }

    public bool AllSectionsBought() => !TryGetNotBoughtSection(out _);

    public bool TryGetNotBoughtSection([NotNullWhen(true)] out TerminalSection? section)
    {
        section = _sections.Find(each => !each.IsBought);
        return section is not null;
    }

    public int GetEntityIdLastPossibleTerminal() => _dbTerminalUpgrades[^1].Id;

    public KeyObject? GetFirstSection() => _sections[0].SectionObject;

    List<Entity> LevelsFrom(int firstId) => _upgradeBuildingSystem.GetDbUpgrades(_db.GetEntitiesById(firstId)!);

    Entity? GetUpgradeCandidate(int index) => _dbSectionsUpgrades[index].ElementAtOrDefault(CurrentTerminalLevel);

    void OnKeyObjectCreated(KeyObject building)
    {
        if (building.Entity.HasTag(GameConst.TERMINAL_TAG_ID)) CurrentTerminalLevel = _dbTerminalUpgrades.IndexOf(building.Entity) + 1;
        else if (TryGetSectionUpgradeLevelAndIndex(building.Entity, out int index, out int level)) _sections[index].UpdateData(building, level);
    }

    void OnKeyObjectUpgraded(KeyObject building)
    {
        if (!building.Entity.HasTag(GameConst.TERMINAL_TAG_ID)) return;
        foreach (var section in _sections)
            if (section.IsBought && GetUpgradeCandidate(section.Index) is { } candidate) UpgradeConcreteSection(section, candidate.Id);
    }
}

public static class TerminalSectionsSystemRegistrator
{
    public static void AddTerminalSectionsSystem(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<ITerminalSectionsSystem, TerminalSectionsSystem>());
}
