namespace Ostrevia.Game;

/// <summary>
/// Keeps answers that take too long to find in every frame, until the city has changed. Plates ask their buildings in every frame. Only this
/// class listens for changes, so a plate that is removed leaves no subscription behind.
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

    /// <summary>Makes a function that asks when it is first called, and again after each change.</summary>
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
