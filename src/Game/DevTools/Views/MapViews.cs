using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows the tiles around the middle of the screen with their coordinates, and the ids of the things that stand on them. The text is black where
/// something can be built, and red elsewhere.
/// </summary>
public sealed class DebugTileMap(IRaycastSystem raycast, ITileMap<MapObject> placement) : DebugView(raycast, outline: Colour.White)
{
    const int Reach = 10;

    protected override void Sketch()
    {
        if (!Raycast.TryGetPlanePosition(ScreenBounds.Centre, out var ground) || !placement.Tiles.TryGetTile(ground, out var middle)) return;
        for (int x = -Reach; x < Reach; x++)
            for (int y = -Reach; y < Reach; y++)
                Sketch(middle + (x, y));
    }

    void Sketch(Tile tile)
    {
        const float side = TileMapSettings.TileSize;
        var centre = placement.Tiles.TileToWorld(tile);
        var corner = centre - new Vector3(side / 2, 0, side / 2);
        DrawLine(corner, corner + side * Vector3.UnitX, Grey);
        DrawLine(corner, corner + side * Vector3.UnitZ, Grey);

        string occupant = placement.GetContent(tile, out var standing) ? $"\n{standing.KeyObject?.Id}" : "";
        DrawText(centre, $"{tile.X},{tile.Y}{occupant}", placement.CanPlaceOnTile(tile) ? Black : Red);
    }
}

/// <summary>Shows the place in the city to which the pointer points, and its tile.</summary>
public sealed class DebugMapPosition(IRaycastSystem raycast, IPlayerControl control, ITileMap tiles) : DebugView(raycast)
{
    const float LineHeight = 3;

    protected override void Sketch()
    {
        if (!Raycast.TryGetPlanePosition(control.Position, out var ground) || !tiles.TryGetTile(ground, out var tile)) return;
        var above = ground + LineHeight * Vector3.UnitY;
        DrawLine(ground, above, Green);
        DrawText(above, $"{ground.X:0.0}; {ground.Z:0.0}\nTile {tile}", Colour.White);
    }
}

/// <summary>Shows the edges of the ground that buildings and ways keep free of trees.</summary>
public sealed class DebugTerrain(IRaycastSystem raycast, IMapObjectSystem map) : DebugView(raycast)
{
    protected override void Sketch()
    {
        foreach (var clearing in Clearings.AlongWays.Concat(map.Buildings.SelectMany(Clearings.Around))) DrawDebugLines(clearing, Green);
    }
}

/// <summary>Shows the edges of the ground that buildings occupy.</summary>
public sealed class DebugOutlines(IRaycastSystem raycast, List<Footprint> grounds) : DebugView(raycast)
{
    protected override void Sketch()
    {
        foreach (var ground in grounds)
        {
            var size = TileMapSettings.TileSize * new Vector2(ground.Width, ground.Height);
            DrawDebugLines(new(ground.VisualCenter.ToXZ() - size / 2, size), Red);
        }
    }
}
