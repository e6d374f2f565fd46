namespace Ostrevia.Game;

/// <summary>How the player came by a building that is placed.</summary>
public enum PlacingType { FromStore, FromWarehouse }

/// <summary>
/// The life of all that stands on the map, as those who build tell it: whoever keeps something about a building listens
/// here. Buildings that are only restored from the save are not announced.
/// </summary>
public interface IMapObjectDispatcher
{
    /// <summary>A new building was placed: its entity, itself and its zone.</summary>
    event Action<int, MapObject, DispatchType> Created;

    /// <summary>Stored or sold.</summary>
    event Action<MapObject> Removed;

    /// <summary>Moved or turned, and put down again.</summary>
    event Action<MapObject> Changed;

    /// <summary>Picked up, or a new one begins to float.</summary>
    event Action<MapObject> EditStarted;

    event Action<MapObject> EditFinished;

    /// <summary>The game itself has built something.</summary>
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
