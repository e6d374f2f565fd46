namespace Ostrevia.Game;

/// <summary>Gives the other levels of a building as ids, the nearest first. The level itself is not among them.</summary>
public interface IUpgradeSolver
{
    IEnumerable<int> GetNextUpgradesFor(int id);
    IEnumerable<int> GetPrevUpgradesFor(int id);

    // Nothing in the game uses the members below.

    /// <summary>The lower levels, then the higher ones.</summary>
    IEnumerable<int> GetUpgradesChainFor(int id);
}

public interface IUpgradeCache : IUpgradeSolver
{
    /// <summary>Says nothing of a cache: true when the building stands above the first level of its kind.</summary>
    bool Contains(int id);
}

/// <summary>Serves those who have only the id of a building. Whoever has the entity asks that for its levels.</summary>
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
