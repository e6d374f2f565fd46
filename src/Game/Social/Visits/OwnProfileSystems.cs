namespace Ostrevia.Game;

/// <summary>What takes a single call when the player leaves the own city, or returns to it.</summary>
public sealed record OwnProfileStep(int Priority, Action? Leave = null, Action? Return = null) : IOnOwnProfileSystem
{
    public int GetPriority() => Priority;

    public Task Load(ILoadingQueue loadingQueue) => Run(Return);

    public Task Unload(ILoadingQueue loadingQueue) => Run(Leave);

    static Task Run(Action? step)
    {
        step?.Invoke();
        return Task.CompletedTask;
    }
}

/// <summary>
/// Moves the own buildings, roads and vehicles below a node that is off, and their plates go with them. Each keeps its own switch,
/// so a guest that lands meanwhile stays unseen, and a vehicle on a trip stays away afterwards.
/// </summary>
public sealed class MapObjectsOwnProfileSystem(
    World world,
    IMapObjectSystem mapObjects,
    ITileMap<MapObject> tiles,
    ITransportSystem fleet,
    IVehicleDispatcherSystem apron,
    IGuestAircraftService guests) : IOnOwnProfileSystem
{
    readonly Node3D _backstage = world.Add(new Node3D { Name = "own city during a visit", Active = false });

    public int GetPriority() => VisitOrder.City;

    public Task Load(ILoadingQueue loadingQueue)
    {
        mapObjects.OnKeyObjectUpdate -= Hide;
        foreach (var node in _backstage.Children.ToArray()) world.Add(node);
        return Task.CompletedTask;
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        KeyObject?[] things =
        [
            .. mapObjects.Buildings,
            .. fleet.Transports.CollectionElements.Select(vehicle => vehicle.KeyObject),
            .. apron.Busses, .. apron.Tractors, .. apron.Tankers,
            .. guests.AcceptedAircrafts.Select(guest => guest.KeyObject),
        ];
        var standing = things.Select(thing => thing?.MapObject).OfType<MapObject>().Union(tiles.GetObjects());
        foreach (var mapObject in standing) _backstage.Add(mapObject.Transform);
        mapObjects.OnKeyObjectUpdate -= Hide;
        mapObjects.OnKeyObjectUpdate += Hide;
        return Task.CompletedTask;
    }

    /// <summary>A festival that ends during a visit leaves a new, empty square.</summary>
    void Hide(KeyObject arrived)
    {
        if (arrived.MapObject is { } mapObject) _backstage.Add(mapObject.Transform);
    }
}

/// <summary>The cars and trains serve both cities. The own roads come back first, so that no car starts on a friend's.</summary>
public sealed class CityTrafficOwnProfileSystem(ICityTrafficSystem traffic, IRoadGraphRefresh roadGraphRefresh) : IOnOwnProfileSystem
{
    public int GetPriority() => VisitOrder.Traffic;

    public async Task Load(ILoadingQueue loadingQueue)
    {
        roadGraphRefresh.Activate();
        await traffic.Load();
        traffic.Activate();
    }

    public Task Unload(ILoadingQueue loadingQueue)
    {
        roadGraphRefresh.Deactivate();
        traffic.Deactivate();
        return traffic.Unload();
    }
}
