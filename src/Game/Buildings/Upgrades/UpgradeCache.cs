namespace Ostrevia.Game;

/// <summary>The other levels of a building, as entity ids, the nearest first. The level that is asked for is never among them.</summary>
public interface IUpgradeSolver
{
    IEnumerable<int> GetNextUpgradesFor(int id);
    IEnumerable<int> GetPrevUpgradesFor(int id);

    /// <summary>The lower levels, then the higher ones.</summary>
    IEnumerable<int> GetUpgradesChainFor(int id);
}

public interface IUpgradeCache : IUpgradeSolver
{
    /// <summary>True when the entity is the next level of another one.</summary>
    bool Contains(int id);
}

public sealed class UpgradeCache(IDb db) : IUpgradeCache, IShouldInitializeOnGameLoad
{
    readonly Dictionary<int, int> _next = [];
    readonly Dictionary<int, int> _previous = [];

    public IEnumerable<int> GetNextUpgradesFor(int id) => Follow(_next, id);

    public IEnumerable<int> GetPrevUpgradesFor(int id) => Follow(_previous, id);

    public IEnumerable<int> GetUpgradesChainFor(int id) => GetPrevUpgradesFor(id).Concat(GetNextUpgradesFor(id));

    public bool Contains(int id) => _previous.ContainsKey(id);

    public Task<LoadingState> Load()
    {
        foreach (var entity in db.GetEntities())
        {
            if (entity.GetUpgrade() is not { } next) continue;
            _next.TryAdd(entity.Id, next.Id);
            _previous.TryAdd(next.Id, entity.Id);
        }

        return Task.FromResult(LoadingState.Loaded);
    }

    static IEnumerable<int> Follow(Dictionary<int, int> steps, int id)
    {
        while (steps.TryGetValue(id, out id)) yield return id;
    }
}

public static class UpgradeCacheRegister
{
    public static void AddUpgradeCache(this ServicesSystem services) => services.AddToLoadSequence(services.Add<IUpgradeCache, UpgradeCache>());
}
