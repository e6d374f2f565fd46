namespace Ostrevia.Game;

/// <summary>
/// Remembers answers about the city until the city changes. Plates need these answers in every frame, and finding them takes too long for that.
/// Only this class listens for changes, so a plate that is removed leaves no subscription behind.
/// </summary>
public sealed class CityChanges
{
    int _count;

    public CityChanges(
        IKeyObjectEventDispatcher map,
        IGameConditionsService conditions,
        IPlayerLevelDispatcher levels,
        IInventoryEventsDispatcher inventory,
        IBureauSystem bureau,
        IParkingSystem stands)
    {
        map.OnMapChanged += Count;
        conditions.ConditionsMayHaveChanged += Count;
        levels.OnLevelChanged += _ => Count();
        inventory.OnItemCountChanged += _ => Count();
        bureau.OnCreateNewOrder += Count;
        stands.OnParkingCreated += _ => Count();
    }

    /// <summary>Returns a function that asks the question only at its first call, and again after each change of the city.</summary>
    public Func<T> Keep<T>(Func<T> ask)
    {
        int? askedAt = null;
        T answer = default!;
        return () =>
        {
            if (askedAt != _count) answer = ask();
            askedAt = _count;
            return answer;
        };
    }

    void Count() => _count++;
}
