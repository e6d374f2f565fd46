using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A block of land that the player owns.</summary>
/// <param name="BaseTile">counts blocks, not tiles</param>
public sealed record Expansion(Tile BaseTile)
{
    /// <summary>Tiles on each side.</summary>
    public const int Size = 4;

    /// <summary>Blocks on each side of the land that can ever belong to the player.</summary>
    public const int GridSize = 10;

    /// <summary>The first tile.</summary>
    public Tile Min => FirstTileOf(BaseTile);

    /// <summary>One beyond the last tile.</summary>
    public Tile Max => Min + (Size, Size);

    /// <summary>Seen from above: x and z.</summary>
    public Rect Ground => GroundOf(BaseTile);

    /// <summary>The middle of the land, on the ground.</summary>
    public Vector3 Centre => Ground.Centre.ToX0Y();

    public static Tile FirstTileOf(Tile block) => new(block.X * Size, block.Y * Size);

    public static Rect GroundOf(Tile block)
    {
        const float side = Size * TileMapSettings.TileSize;
        return new(-(block.X + 1) * side, block.Y * side, side, side);
    }

    /// <summary>The block in which a tile lies, also beyond the grid.</summary>
    public static Tile BlockOf(Tile tile) => new(Floor(tile.X), Floor(tile.Y));

    public static bool IsInGrid(Tile block) => block is { X: >= 0 and < GridSize, Y: >= 0 and < GridSize };

    static int Floor(int tile) => (int)MathF.Floor((float)tile / Size);
}
