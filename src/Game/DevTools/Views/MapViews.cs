using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows the tiles around the middle of the screen with their coordinates, and the ids of the things that stand on them. Where nothing can be
/// built, the text is red.
/// </summary>
public sealed class DebugTileMap(IRaycastSystem raycast, ITileMap<MapObject> placement) : DebugView(raycast)
{
    const int Reach = 10;

    readonly IRaycastSystem _raycast = raycast;

    protected override void Sketch()
    {
        if (!_raycast.TryGetPlanePosition(ScreenBounds.Centre, out var ground) || !placement.Tiles.TryGetTile(ground, out var middle)) return;
        for (int x = -Reach; x < Reach; x++)
            for (int y = -Reach; y < Reach; y++)
                Sketch(middle + (x, y));
    }

    void Sketch(Tile tile)
    {
        const float side = TileMapSettings.TileSize;
        var centre = placement.Tiles.TileToWorld(tile);
        var corner = centre - new Vector3(side / 2, 0, side / 2);
        DrawLine(corner, corner + side * Vector3.UnitX, Quiet);
        DrawLine(corner, corner + side * Vector3.UnitZ, Quiet);

        string occupant = placement.GetContent(tile, out var standing) ? $"\n{standing.KeyObject?.Id}" : "";
        DrawText(centre, $"{tile.X},{tile.Y}{occupant}", placement.CanPlaceOnTile(tile) ? Colour.White : Red);
    }
}

/// <summary>Shows a line above the ground for each object with a visible plate, with the kinds of its plates.</summary>
public sealed class DebugShieldModels(IRaycastSystem raycast, IShieldSystem shields, DebugShieldModels.Types mode) : DebugView(raycast)
{
    const float LineHeight = 10;

    public enum Types { Static, Dynamic, All }

    protected override void Sketch()
    {
        foreach (var shield in shields.GetActiveShields().Where(shield => mode is Types.All || shield.IsMoving == (mode is Types.Dynamic)))
        {
            var ground = new Vector3(shield.Position.X, 0, shield.Position.Y);
            DrawLine(ground, ground + LineHeight * Vector3.UnitY, Green);
            DrawText(ground, string.Join('\n', shield.Descriptions.Where(plate => plate.Active).Select(plate => plate.Type)), Green);
        }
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
