namespace Ostrevia.Game;

/// <summary>A part of the player's city that needs at most one call when he leaves the city, and at most one call when he comes back.</summary>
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
/// Hides the player's buildings, roads and vehicles during a visit, and their plates with them. Their models are moved below a node that is
/// switched off, but each model keeps its own switch. So a guest aircraft that lands during the visit switches on its model, and still stays
/// hidden. And a vehicle on a trip, whose model is switched off, does not appear when the player comes back.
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

    /// <summary>
    /// Hides something that appears in the player's city during a visit. For example, a festival that ends leaves a new, empty square.
    /// </summary>
    void Hide(KeyObject arrived)
    {
        if (arrived.MapObject is { } mapObject) _backstage.Add(mapObject.Transform);
    }
}

/// <summary>
/// Removes the ambient cars and trains when the player leaves his city, and creates new ones when he comes back. His roads are restored first,
/// so that no car starts on the roads of the visited city.
/// </summary>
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
