namespace Ostrevia.Game;

/// <summary>Knows the places to which citizens can walk: the bus stops and schools that have a road.</summary>
public sealed class WalkerDestinations(IMapObjectSystem mapObjectSystem, IComponentsService componentsService, IPassagerWalkerContainer waiting)
{
    readonly OrderedDictionary<MapObject, PassengerConversionComponent> _trainings = [];

    /// <summary>All bus stops, including those that cannot be reached from the main road.</summary>
    List<MapObject> _allStops = [];

    /// <summary>The bus stops that can be reached from the main road. Each refresh creates a new list.</summary>
    public IReadOnlyList<MapObject> BusStops { get; private set; } = [];

    public bool IsTraining(MapObject building) => _trainings.ContainsKey(building);

    /// <summary>Finds all destinations anew, and cancels the reservations of the schools among them.</summary>
    public void Refresh()
    {
        BusStops = [.. mapObjectSystem.FindReachable(GameConst.BUS_STOP_TAG_ID, componentsService).Select(stop => stop.MapObject!)];
        foreach (var stop in _allStops.Except(BusStops)) Clear(stop);
        _allStops = [.. mapObjectSystem.FindByTag(GameConst.BUS_STOP_TAG_ID).Select(stop => stop.MapObject).OfType<MapObject>()];

        _trainings.Clear();
        foreach (var building in mapObjectSystem.FindReachable(GameConst.CITIZEN_PRODUCTION_BUILDING_TAG_ID, componentsService))
        {
            if (componentsService.GetComponent<PassengerConversionComponent>(building) is not { } training) continue;
            training.ReleaseAllSlots();
            _trainings.Add(building.MapObject!, training);
        }
    }

    /// <summary>Reserves a place for a citizen in the first school that takes another one. Null when there is no such school.</summary>
    /// <param name="hasRoom">whether the city has room for another specialist of the type that a school trains</param>
    /// <param name="preferred">the school that is asked before all others</param>
    public MapObject? TakeSlot(Func<PassengerType, bool> hasRoom, MapObject? preferred = null)
    {
        foreach (var (building, training) in _trainings.OrderByDescending(school => school.Key == preferred))
            if (training is { Active: true, IsSlotBusy: false } && hasRoom(training.PassengerType) && training.TakeSlot()) return building;
        return null;
    }

    public void ReleaseSlot(MapObject building) => _trainings.GetValueOrDefault(building)?.ReleaseSlot();

    /// <summary>
    /// Moves the passengers of a bus stop to another stop, since buses no longer reach theirs. Otherwise these passengers would count towards
    /// the city's limit for ever. If there is no other stop, they wait as long as their stop stands, since it may get its road back. If their
    /// stop is gone, too, they disappear.
    /// </summary>
    void Clear(MapObject stop)
    {
        if (BusStops.Count == 0 && stop.Transform.Exists) return;
        foreach (var (type, count) in waiting.TryTakeAllPassenger(stop, int.MaxValue))
            if (BusStops.Count > 0) waiting.Add(BusStops[0], count, type);
    }
}
