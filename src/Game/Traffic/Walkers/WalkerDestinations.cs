namespace Ostrevia.Game;

/// <summary>The places to which citizens can walk: bus stops and schools that a road leads to.</summary>
public sealed class WalkerDestinations(IMapObjectSystem mapObjectSystem, IComponentsService componentsService, IPassagerWalkerContainer waiting)
{
    readonly OrderedDictionary<MapObject, PassengerConversionComponent> _trainings = [];

    /// <summary>All bus stops, including those that cannot be reached from the main road.</summary>
    List<MapObject> _allStops = [];

    /// <summary>The bus stops that can be reached. Each refresh creates a new list.</summary>
    public IReadOnlyList<MapObject> BusStops { get; private set; } = [];

    public bool IsTraining(MapObject building) => _trainings.ContainsKey(building);

    /// <summary>Finds all destinations anew, and makes every school free again.</summary>
    public void Refresh()
    {
        BusStops = [.. mapObjectSystem.FindReachable(GameConst.BUS_STOP_TAG_ID, componentsService).Select(stop => stop.MapObject!)];
        foreach (var stop in _allStops.Except(BusStops)) Clear(stop);
        _allStops = [.. mapObjectSystem.FindByTag(GameConst.BUS_STOP_TAG_ID).Select(stop => stop.MapObject).OfType<MapObject>()];

        _trainings.Clear();
        foreach (var building in mapObjectSystem.FindReachable(GameConst.CITIZEN_PRODUCTION_BUILDING_TAG_ID, componentsService))
        {
            if (componentsService.GetComponent<PassengerConversionComponent>(building) is not { } training) continue;
            training.ReleaseSlot();
            _trainings.Add(building.MapObject!, training);
        }
    }

    /// <summary>
    /// Reserves the first school that does not expect anybody. A school whose graduate finds no room in the terminal is not free.
    /// </summary>
    public MapObject? TakeSlot()
    {
        foreach (var (building, training) in _trainings)
            if (training is { Active: true, IsSlotBusy: false } && training.TakeSlot()) return building;
        return null;
    }

    public void ReleaseSlot(MapObject building) => _trainings.GetValueOrDefault(building)?.ReleaseSlot();

    /// <summary>
    /// Moves the passengers of a stop without a bus to another one, since they would otherwise count towards the city's limit for ever. If
    /// there is no other stop, they go home, unless their own stop still stands and may get its road back.
    /// </summary>
    void Clear(MapObject stop)
    {
        if (BusStops.Count == 0 && stop.Transform.Exists) return;
        foreach (var (type, count) in waiting.TryTakeAllPassenger(stop, int.MaxValue))
            if (BusStops.Count > 0) waiting.Add(BusStops[0], count, type);
    }
}
