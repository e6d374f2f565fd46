using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The identity of one thing in the city, such as a building, a vehicle or a walker. Code that stores something about such a thing uses this
/// object as the key. In the save, the id is the key instead.
/// </summary>
public sealed class KeyObject(int id, int virtualId, Entity entity, MapObject? mapObject)
{
    /// <summary>
    /// The saved number of a building or of one of the player's vehicles. It is 0 for all others, such as walkers, guests and cars in the
    /// streets.
    /// </summary>
    public int Id { get; } = id;

    /// <summary>
    /// The number of an object that is never saved, such as a walker, a guest or a car in the streets. It is 0 for all others.
    /// </summary>
    public int VirtualId { get; } = virtualId;

    public Entity Entity { get; } = entity;

    /// <summary>The place and the model of the object. Null until the object has a place, and after the object was removed.</summary>
    public MapObject? MapObject { get; private set; } = mapObject;

    public void SetMapData(MapObject mapObject) => MapObject = mapObject;

    public void ClearMapObject() => MapObject = null;

    public void UpdatePosition(Vector3 position, Quaternion rotation)
    {
        if (MapObject is not { } mapObject) return;
        mapObject.Transform.Position = position;
        mapObject.Transform.Rotation = rotation;
    }
}

public static class KeyObjectExtensions
{
    /// <summary>
    /// Returns a function that tells where the object is now, so that the camera can follow the object. The function returns null when the
    /// object is gone.
    /// </summary>
    public static Func<Vector3?> GetFocusProvider(this KeyObject keyObject) =>
        () => keyObject.MapObject is { Transform.Exists: true } mapObject ? mapObject.GetVisualCenter() : null;
}
