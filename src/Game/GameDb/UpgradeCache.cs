namespace Ostrevia.Game;

/// <summary>Finds the other levels of a building by its id. The nearest level comes first.</summary>
public interface IUpgradeSolver
{
    IEnumerable<int> GetNextUpgradesFor(int id);
    IEnumerable<int> GetPrevUpgradesFor(int id);

    // Nothing in the game uses the members below.

    /// <summary>Lists the lower levels, then the higher ones.</summary>
    IEnumerable<int> GetUpgradesChainFor(int id);
}

public interface IUpgradeCache : IUpgradeSolver
{
    /// <summary>Whether the id belongs to a higher level than the first. Despite the name of the interface, nothing is cached.</summary>
    bool Contains(int id);
}

/// <summary>Finds levels for callers that have only the id of a building. A caller that has the entity asks the entity itself.</summary>
public sealed class UpgradeCache(IDb db) : IUpgradeCache
{
    public IEnumerable<int> GetNextUpgradesFor(int id) => db.GetEntitiesById(id)?.GetUpgrades().Select(level => level.Id) ?? [];

    public IEnumerable<int> GetPrevUpgradesFor(int id) => db.GetEntitiesById(id)?.GetPrevUpgrades().Select(level => level.Id) ?? [];

    public IEnumerable<int> GetUpgradesChainFor(int id) => GetPrevUpgradesFor(id).Concat(GetNextUpgradesFor(id));

    public bool Contains(int id) => db.GetEntitiesById(id)?.GetPrevUpgrade() is not null;
}

public static class UpgradeCacheRegister
{
    public static void AddUpgradeCache(this ServicesSystem services) => services.Add<IUpgradeCache, UpgradeCache>();
}
