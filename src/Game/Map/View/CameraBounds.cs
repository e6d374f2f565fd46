using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The land over which the camera may move, seen from above: x and z. This land grows with the city.</summary>
public sealed class CameraBounds
{
    /// <summary>The rectangle around all land of the player, with or without buildings.</summary>
    Rect _ownLand;

    public CameraBounds(IEventProducer<MapObjectPlacedOnMap> mapObjectPlaced, IEventProducer<ExpansionPlacedOnMap> expansionPlaced)
    {
        mapObjectPlaced.EventRaised += placed => Set(Bounds.Include(GroundOf(placed.MapObject)));
        expansionPlaced.EventRaised += placed =>
        {
            _ownLand = _ownLand.Include(placed.Expansion.Ground);
            Set(Bounds.Include(placed.Expansion.Ground));
        };
    }

    public event Action<Rect>? BoundsChanged;

    public Rect Bounds { get; private set; }

    /// <summary>Returns the nearest place on the ground at which the camera may look.</summary>
    public Vector3 Restrict(Vector3 position) => Vector2.Clamp(position.ToXZ(), Bounds.Min, Bounds.Max).ToX0Y();

    /// <summary>Sets the bounds for another player's city. Of that city, only the places of the buildings are known.</summary>
    public void RecalculateBounds(IEnumerable<Vector3> buildings) =>
        Set(buildings.Aggregate(default(Rect), (bounds, place) => bounds.Include(new Rect(place.ToXZ(), Vector2.Zero).Grow(TileMapSettings.TileSize / 2f))));

    /// <summary>Sets the bounds for the player's own city.</summary>
    public void RecalculateBounds(IEnumerable<MapObject> buildings) =>
        Set(buildings.Aggregate(_ownLand, (bounds, building) => bounds.Include(GroundOf(building))));

    void Set(Rect bounds)
    {
        if (Bounds == bounds) return;
        Bounds = bounds;
        BoundsChanged.CallEach(bounds);
    }

    static Rect GroundOf(MapObject mapObject)
    {
        var size = TileMapSettings.TileSize * new Vector2(mapObject.Width, mapObject.Height);
        return new(mapObject.GetVisualCenter().ToXZ() - size / 2, size);
    }

    public readonly record struct MapObjectPlacedOnMap(MapObject MapObject);
    public readonly record struct ExpansionPlacedOnMap(Expansion Expansion);
}
