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

    /// <summary>The middle of the land, on the ground.</summary>
    public Vector3 Centre => (TileMap.ToWorld(Min) + TileMap.ToWorld(Max + (-1, -1))) / 2;

    public static Tile FirstTileOf(Tile block) => new(block.X * Size, block.Y * Size);

    /// <summary>The block in which a tile lies, also beyond the grid.</summary>
    public static Tile BlockOf(Tile tile) => new(Floor(tile.X), Floor(tile.Y));

    public static bool IsInGrid(Tile block) => block is { X: >= 0 and < GridSize, Y: >= 0 and < GridSize };

    static int Floor(int tile) => (int)MathF.Floor((float)tile / Size);
}
