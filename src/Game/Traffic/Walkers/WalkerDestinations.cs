namespace Ostrevia.Game;

/// <summary>Knows the places to which citizens can walk: the bus stops and schools that have a road.</summary>
public sealed class WalkerDestinations(IMapObjectSystem mapObjectSystem, IComponentsService componentsService, IPassagerWalkerContainer waiting)
{
    /// <summary>The schools that can be reached from the main road, in the order in which they are offered.</summary>
    readonly OrderedDictionary<MapObject, PassengerConversionComponent> _trainings = [];

    /// <summary>All schools, including those that cannot be reached from the main road.</summary>
    List<PassengerConversionComponent> _allSchools = [];

    /// <summary>All bus stops, including those that cannot be reached from the main road.</summary>
    List<MapObject> _allStops = [];

    /// <summary>The bus stops that can be reached from the main road. Each refresh creates a new list.</summary>
    public IReadOnlyList<MapObject> BusStops { get; private set; } = [];

    /// <summary>Whether the building is a school that trains citizens now. During its upgrade, it does not.</summary>
    public bool IsTraining(MapObject building) => _trainings.GetValueOrDefault(building) is { Active: true };

    /// <summary>Returns how many citizens wait in schools without being saved there.</summary>
    public int CountUnsavedPupils() => _allSchools.Sum(school => school.UnsavedPupils);

    /// <summary>
    /// Finds all destinations anew, and cancels the reservations of the schools among them. Whoever waits in a school that is gone, has no road or
    /// is being upgraded goes to a bus stop.
    /// </summary>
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

        if (BusStops.Count > 0)
            foreach (var school in _allSchools.Except(_trainings.Values.Where(training => training.Active)))
                waiting.Add(BusStops[0], school.TakePupils(), PassengerType.Common);
        _allSchools = componentsService.GetAllComponentsOfType<PassengerConversionComponent>();
    }

    /// <summary>Reserves a place for a citizen in the first school that takes another one. Null when there is no such school.</summary>
    /// <param name="hasRoom">whether the city has room for another specialist of the type that a school trains</param>
    /// <param name="preferred">the school that is asked before all others</param>
    public MapObject? TakeSlot(Func<PassengerType, bool> hasRoom, MapObject? preferred = null)
    {
        if (preferred is not null && _trainings.TryGetValue(preferred, out var first) && TryTake(first)) return preferred;
        foreach (var (building, training) in _trainings)
            if (TryTake(training)) return building;
        return null;

        bool TryTake(PassengerConversionComponent training) => training.Active && hasRoom(training.PassengerType) && training.TakeSlot();
    }

    /// <summary>
    /// Ends the reservation of a citizen who found no way to the school. All other schools are asked before this one until the map changes, so that
    /// a school that nobody can reach does not keep the citizens from the others.
    /// </summary>
    public void GiveUp(MapObject building)
    {
        if (!_trainings.Remove(building, out var training)) return;
        training.ReleaseSlot();
        _trainings.Add(building, training);
    }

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
