namespace Ostrevia.Game;

/// <summary>
/// Plates ask their buildings in every frame. An answer that is too costly for that is kept until the city has changed. Only this
/// class listens, so a plate that is removed leaves no subscription behind.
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

    /// <summary>Asks when it is first called, and again after each change.</summary>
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
