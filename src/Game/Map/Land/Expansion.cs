using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A block of land that the player owns or can buy.</summary>
/// <param name="BaseTile">the place of the block, counted in blocks</param>
public sealed record Expansion(Tile BaseTile)
{
    /// <summary>The number of tiles on each side of a block.</summary>
    public const int Size = 4;

    /// <summary>The player's land and the land for sale together form a square. This is the number of blocks on each of its sides.</summary>
    public const int GridSize = 10;

    /// <summary>The first tile of the block.</summary>
    public Tile Min => FirstTileOf(BaseTile);

    /// <summary>The tile diagonally behind the last tile of the block. It no longer belongs to the block.</summary>
    public Tile Max => Min + (Size, Size);

    /// <summary>The ground of the block, seen from above: x and z.</summary>
    public Rect Ground => GroundOf(BaseTile);

    /// <summary>The middle of the block, on the ground.</summary>
    public Vector3 Centre => Ground.Centre.ToX0Y();

    public static Tile FirstTileOf(Tile block) => new(block.X * Size, block.Y * Size);

    public static Rect GroundOf(Tile block)
    {
        const float side = Size * TileMapSettings.TileSize;
        return new(-(block.X + 1) * side, block.Y * side, side, side);
    }

    /// <summary>Returns the block in which a tile lies. The player may be unable to buy that block.</summary>
    public static Tile BlockOf(Tile tile) => new(Floor(tile.X), Floor(tile.Y));

    public static bool IsInGrid(Tile block) => block is { X: >= 0 and < GridSize, Y: >= 0 and < GridSize };

    static int Floor(int tile) => (int)MathF.Floor((float)tile / Size);
}
