namespace Ostrevia.Game;

/// <summary>Says whether the building that the player places comes from the shop or from the warehouse.</summary>
public enum PlacingType { FromStore, FromWarehouse }

/// <summary>Lets builders tell the map what happens to buildings. Loading the saved buildings raises none of these events.</summary>
public interface IMapObjectDispatcher
{
    /// <summary>Raised when the player has placed a building from the shop, with the id of its entity, its map object and its zone.</summary>
    event Action<int, MapObject, DispatchType> Created;

    /// <summary>Raised when a building was stored or sold, or when a vehicle was sold.</summary>
    event Action<MapObject> Removed;

    /// <summary>
    /// Raised when a building that the player has picked up is put down, even at its old place. When he cancels the move, this event is not
    /// raised.
    /// </summary>
    event Action<MapObject> Changed;

    /// <summary>Raised when the player picks a building up, or begins to place a new one.</summary>
    event Action<MapObject> EditStarted;

    event Action<MapObject> EditFinished;

    /// <summary>Raised when the game itself has built something.</summary>
    event Action<int, MapObject, DispatchType> DefaultCreated;

    event Action<int, MapObject, DispatchType> RestoreFromWarehouse;

    void DispatchMapObjectCreated(int entityId, MapObject mapObject, DispatchType type, PlacingType placingType);
    void DispatchMapObjectRemoved(MapObject mapObject);
    void DispatchMapObjectChanged(MapObject mapObject);
    void DispatchMapObjectEditStarted(MapObject mapObject);
    void DispatchMapObjectEditFinished(MapObject mapObject);
    void DispatchDefaultMapObjectCreated(int entityId, MapObject mapObject, DispatchType type);
}

public sealed class MapObjectsDispatcherSystem : IMapObjectDispatcher
{
    public event Action<int, MapObject, DispatchType>? Created;
    public event Action<MapObject>? Removed;
    public event Action<MapObject>? Changed;
    public event Action<MapObject>? EditStarted;
    public event Action<MapObject>? EditFinished;
    public event Action<int, MapObject, DispatchType>? DefaultCreated;
    public event Action<int, MapObject, DispatchType>? RestoreFromWarehouse;

    public void DispatchMapObjectCreated(int entityId, MapObject mapObject, DispatchType type, PlacingType placingType) =>
        (placingType is PlacingType.FromWarehouse ? RestoreFromWarehouse : Created).CallEach(entityId, mapObject, type);

    public void DispatchMapObjectRemoved(MapObject mapObject) => Removed.CallEach(mapObject);

    public void DispatchMapObjectChanged(MapObject mapObject) => Changed.CallEach(mapObject);

    public void DispatchMapObjectEditStarted(MapObject mapObject) => EditStarted.CallEach(mapObject);

    public void DispatchMapObjectEditFinished(MapObject mapObject) => EditFinished.CallEach(mapObject);

    public void DispatchDefaultMapObjectCreated(int entityId, MapObject mapObject, DispatchType type) =>
        DefaultCreated.CallEach(entityId, mapObject, type);
}

public static class MapObjectsDispatcherSystemRegister
{
    public static void AddMapObjectsDispatcherSystem(this ServicesSystem services) =>
        services.Add<IMapObjectDispatcher>(new MapObjectsDispatcherSystem());
}
