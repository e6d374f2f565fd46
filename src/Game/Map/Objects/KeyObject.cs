using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The identity of a building, a vehicle or somebody on the way. Whoever keeps something about it keeps it by this
/// object or, in the save, by its id.
/// </summary>
public sealed class KeyObject(int id, int virtualId, Entity entity, MapObject? mapObject)
{
    /// <summary>Saved with buildings and the player's vehicles; 0 for those who only pass by.</summary>
    public int Id { get; } = id;

    /// <summary>Tells apart those who only pass by, until the game ends.</summary>
    public int VirtualId { get; } = virtualId;

    public Entity Entity { get; } = entity;

    /// <summary>Where it stands and how it looks. None before its view exists, and after it was removed.</summary>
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
    /// <summary>Always answers where the object is now, so that the camera can follow it; null when it is gone.</summary>
    public static Func<Vector3?> GetFocusProvider(this KeyObject keyObject) =>
        () => keyObject.MapObject is { Transform.Exists: true } mapObject ? mapObject.GetVisualCenter() : null;
}
