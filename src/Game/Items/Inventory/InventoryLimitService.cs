namespace Ostrevia.Game;

/// <summary>
/// Tells how much room there is for fuel and passengers, which depends on the city's buildings. The inventory itself has no limit for them.
/// Whoever produces fuel or passengers asks this service first.
/// </summary>
public interface IInventoryLimitService
{
    /// <summary>
    /// Whether the limit is reached, so that nothing may be added. If not, a count that is too large is reduced to the number for which there
    /// is room.
    /// </summary>
    bool FilterConstrainedItems(Entity entity, ref int count);

    /// <summary>Returns how many of these items find room.</summary>
    int CountFitting(Entity entity, int count);

    bool IsLimitReached(Entity entity);
    int GetLimitForEntity(Entity entity);

    /// <summary>
    /// Finds the part of a reward for which there is no room. Before the player collects the goods of a building, or the reward of a truck's
    /// trip, a quest or a collection, the game asks him whether he accepts this loss. Most other rewards are paid in full, even beyond the
    /// limits. But cargo without room is lost, so the content build refuses cargo in rewards that come without this question.
    /// </summary>
    List<DropItem> FindLost(IEnumerable<DropItem> reward);

    // Nothing in the game uses the members below.

    /// <summary>Registers a handler. It is called with true when the limit is reached, and with false when there is room again.</summary>
    void SubscribeToLimitChange(Entity entity, Action<Entity, bool> handler);

    void UnsubscribeFromLimitChange(Entity entity, Action<Entity, bool> handler);
}

public sealed class InventoryLimitService : IInventoryLimitService
{
    /// <summary>For each limited item, the parameter of the city that limits it.</summary>
    static readonly Dictionary<int, (int ParameterId, Func<ICityParams, int> Limit)> Limited = new()
    {
        [GameConst.AIRCRAFT_OIL_ID] = (4, city => city.AircraftFuelLimit),
        [GameConst.TRUCK_OIL_ID] = (5, city => city.DieselFuelLimit),
        [GameConst.PASSENGERS_ID] = (7, city => city.MaxPassengers),
        [GameConst.TOURIST_PASSENGER_ID] = (10, city => city.MaxTourists),
        [GameConst.ENGINEER_PASSENGER_ID] = (11, city => city.MaxEngineers),
        [GameConst.MEDIC_PASSENGER_ID] = (12, city => city.MaxMedics),
    };

    readonly IInventoryService _inventoryService;
    readonly ICityParams _cityParams;
    readonly Dictionary<Entity, bool> _currentLimitReachedStatus = [];
    readonly Dictionary<Entity, Action<Entity, bool>?> _limitChangedHandlers = [];

    public InventoryLimitService(IInventoryService inventoryService, ICityParams cityParams, IInventoryEventsDispatcher inventoryEventsDispatcher)
    {
        _inventoryService = inventoryService;
        _cityParams = cityParams;
        inventoryEventsDispatcher.OnItemCountChanged += Check;
        cityParams.LimitChanged += parameterId =>
        {
            foreach (var entity in _limitChangedHandlers.Keys.ToArray())
                if (Limited.TryGetValue(entity.Id, out var limited) && limited.ParameterId == parameterId) Check(entity);
        };
    }

    /// <summary>Returns the parameter of the city that limits an item. Null when nothing limits it.</summary>
    public static GameParamsModifiersTypes? FindLimit(Entity entity) =>
        Limited.TryGetValue(entity.Id, out var limited) ? (GameParamsModifiersTypes)limited.ParameterId : null;

    public int GetLimitForEntity(Entity entity) =>
        Limited.TryGetValue(entity.Id, out var limited) ? limited.Limit(_cityParams) : int.MaxValue;

    public bool IsLimitReached(Entity entity) => _inventoryService.GetItemCount(entity) >= GetLimitForEntity(entity);

    public int CountFitting(Entity entity, int count) => FilterConstrainedItems(entity, ref count) ? 0 : count;

    public bool FilterConstrainedItems(Entity entity, ref int count)
    {
        int limit = GetLimitForEntity(entity);
        int held = _inventoryService.GetItemCount(entity);
        if ((long)held + count <= limit) return false;
        if (held >= limit) return true;
        count = limit - held;
        return false;
    }

    public List<DropItem> FindLost(IEnumerable<DropItem> reward)
    {
        List<DropItem> lost = [];
        int cargoRoom = _inventoryService.GetCargoRoom();
        foreach (var item in reward)
        {
            bool isCargo = item.GameItem.HasTag(GameConst.CARGO_ITEM_TAG_ID);
            int fitting = isCargo ? Math.Min(cargoRoom, item.Count) : CountFitting(item.GameItem, item.Count);
            if (isCargo) cargoRoom -= fitting;
            if (fitting < item.Count) lost.Add(item.WithCount(item.Count - fitting));
        }

        return lost;
    }

    public void SubscribeToLimitChange(Entity entity, Action<Entity, bool> handler)
    {
        _currentLimitReachedStatus.TryAdd(entity, IsLimitReached(entity));
        var handlers = _limitChangedHandlers.GetValueOrDefault(entity);
        if (handlers?.GetInvocationList().Contains(handler) ?? false) throw new InvalidOperationException("Handler already registered");
        _limitChangedHandlers[entity] = handlers + handler;
    }

    public void UnsubscribeFromLimitChange(Entity entity, Action<Entity, bool> handler)
    {
        if (_limitChangedHandlers.TryGetValue(entity, out var handlers)) _limitChangedHandlers[entity] = handlers - handler;
    }

    void Check(Entity entity)
    {
        if (_limitChangedHandlers.GetValueOrDefault(entity) is not { } handlers) return;
        bool isReached = IsLimitReached(entity);
        if (isReached == _currentLimitReachedStatus[entity]) return;
        _currentLimitReachedStatus[entity] = isReached;
        handlers(entity, isReached);
    }
}
