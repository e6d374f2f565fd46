using System.Numerics;

namespace Ostrevia.Game;

public static class TileMapSettings
{
    /// <summary>The side of a tile in units of the world.</summary>
    public const int TileSize = 6;

    /// <summary>The highest column and the highest row in which the player may build. The land that he can buy ends long before them.</summary>
    public const int GridSize = 1000;

    /// <summary>The middle of tile (0, 0).</summary>
    public static readonly Vector3 Offset = new(-3, 0, 3);
}
