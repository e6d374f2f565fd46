using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The land over which the camera may move, seen from above: x and z. It grows with the city.</summary>
public sealed class CameraBounds
{
    const float HalfTile = TileMapSettings.TileSize / 2f;

    /// <summary>What the player has bought, built upon or not.</summary>
    Rect _ownLand;

    public CameraBounds(IEventProducer<MapObjectPlacedOnMap> mapObjectPlaced, IEventProducer<ExpansionPlacedOnMap> expansionPlaced)
    {
        mapObjectPlaced.EventRaised += placed => Set(Bounds.Include(GroundOf(placed.MapObject)));
        expansionPlaced.EventRaised += placed =>
        {
            var land = LandOf(placed.Expansion, placed.TileMap);
            _ownLand = _ownLand.Include(land);
            Set(Bounds.Include(land));
        };
    }

    public event Action<Rect>? BoundsChanged;

    public Rect Bounds { get; private set; }

    public static Rect LandOf(Expansion expansion, ITileMap tileMap) =>
        Around(tileMap.TileToWorld(expansion.Min)).Include(Around(tileMap.TileToWorld(expansion.Max - (1, 1))));

    /// <summary>The nearest place on the ground that the camera may look at.</summary>
    public Vector3 Restrict(Vector3 position)
    {
        var near = Vector2.Clamp(new(position.X, position.Z), Bounds.Min, Bounds.Max);
        return new(near.X, 0, near.Y);
    }

    /// <summary>For a friend's city, of which no more is known than where its buildings stand.</summary>
    public void RecalculateBounds(IEnumerable<Vector3> buildings) => Set(buildings.Aggregate(default(Rect), (bounds, place) => bounds.Include(Around(place))));

    /// <summary>For the player's own city.</summary>
    public void RecalculateBounds(IEnumerable<MapObject> buildings) => Set(buildings.Aggregate(_ownLand, (bounds, building) => bounds.Include(GroundOf(building))));

    void Set(Rect bounds)
    {
        if (Bounds == bounds) return;
        Bounds = bounds;
        BoundsChanged.CallEach(bounds);
    }

    static Rect GroundOf(MapObject mapObject)
    {
        var centre = mapObject.GetVisualCenter();
        var size = TileMapSettings.TileSize * new Vector2(mapObject.Width, mapObject.Height);
        return new(new Vector2(centre.X, centre.Z) - size / 2, size);
    }

    static Rect Around(Vector3 tile) => new Rect(new(tile.X, tile.Z), Vector2.Zero).Grow(HalfTile);

    public readonly record struct MapObjectPlacedOnMap(MapObject MapObject, ITileMap TileMap);
    public readonly record struct ExpansionPlacedOnMap(Expansion Expansion, ITileMap TileMap);
}
