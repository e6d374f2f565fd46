namespace Ostrevia.Game;

/// <summary>Where citizens can walk to: the bus stops and the training buildings that a road leads to.</summary>
public sealed class WalkerDestinations(IMapObjectSystem mapObjectSystem, IComponentsService componentsService, IPassagerWalkerContainer waiting)
{
    readonly OrderedDictionary<MapObject, PassengerConversionComponent> _trainings = [];

    /// <summary>Also those that are cut off from the main road.</summary>
    List<MapObject> _allStops = [];

    /// <summary>A new list after each refresh.</summary>
    public IReadOnlyList<MapObject> BusStops { get; private set; } = [];

    public bool IsTraining(MapObject building) => _trainings.ContainsKey(building);

    /// <summary>Frees the slot of every training building.</summary>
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

    /// <summary>Books the first training building that expects nobody. A graduate for whom the terminal has no room stays there, and it says so.</summary>
    public MapObject? TakeSlot()
    {
        foreach (var (building, training) in _trainings)
            if (training is { Active: true, IsSlotBusy: false } && training.TakeSlot()) return building;
        return null;
    }

    public void ReleaseSlot(MapObject building) => _trainings.GetValueOrDefault(building)?.ReleaseSlot();

    /// <summary>
    /// Those who wait where no bus comes would fill the city's limit for ever. They go over to another stop; without one they
    /// go home, unless their stop still stands and may get its road back.
    /// </summary>
    void Clear(MapObject stop)
    {
        if (BusStops.Count == 0 && stop.Transform.Exists) return;
        foreach (var (type, count) in waiting.TryTakeAllPassenger(stop, int.MaxValue))
            if (BusStops.Count > 0) waiting.Add(BusStops[0], count, type);
    }
}
