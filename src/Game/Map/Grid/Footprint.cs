using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The tiles under an object. The base tile is one of the corners. From there the width of an object that is not turned runs west. After each
/// quarter turn it runs in another direction: north, then east, then south.
/// </summary>
/// <param name="Size">the width and the length of the object before it was turned</param>
public readonly record struct Footprint(Tile BaseTile, Orientation Orientation, (int X, int Y) Size)
{
    bool IsSideways => Orientation is Orientation.Turn90 or Orientation.Turn270;
    int StepX => Orientation is Orientation.NoTurn or Orientation.Turn270 ? 1 : -1;
    int StepY => Orientation is Orientation.NoTurn or Orientation.Turn90 ? 1 : -1;

    /// <summary>The number of tiles along X.</summary>
    public int Width => IsSideways ? Size.Y : Size.X;

    /// <summary>The number of tiles along Y.</summary>
    public int Height => IsSideways ? Size.X : Size.Y;

    /// <summary>The corner tile diagonally opposite to the base tile.</summary>
    public Tile OppositeTile => BaseTile + (StepX * (Width - 1), StepY * (Height - 1));

    /// <summary>The tile with the smallest X and Y.</summary>
    public Tile Corner => new(Math.Min(BaseTile.X, OppositeTile.X), Math.Min(BaseTile.Y, OppositeTile.Y));

    /// <summary>The tile in the middle. Of two or four middle tiles, it is the one nearest to the base tile.</summary>
    public Tile CenterTile => BaseTile + (StepX * ((Width - 1) / 2), StepY * ((Height - 1) / 2));

    /// <summary>The offset from the middle of the base tile to the middle of the whole footprint.</summary>
    public Vector3 ToVisualCenter => TileMapSettings.TileSize / 2f * new Vector3(-StepX * (Width - 1), 0, StepY * (Height - 1));

    public Vector3 VisualCenter => TileMap.ToWorld(BaseTile) + ToVisualCenter;

    /// <summary>
    /// The point that moves with the pointer while the player drags the object by its handle. It is the middle of the footprint or, if that
    /// lies on the edge between two tiles, the middle of <see cref="CenterTile"/>.
    /// </summary>
    public Vector3 RotationCenter => (Width + Height) % 2 == 0 ? VisualCenter : TileMap.ToWorld(CenterTile);

    public bool Contains(Tile tile)
    {
        var offset = tile - Corner;
        return offset.X >= 0 && offset.Y >= 0 && offset.X < Width && offset.Y < Height;
    }

    /// <summary>Returns the shortest move that brings one of the tiles onto a target.</summary>
    public Tile GetMinimalDisplacement(Tile target)
    {
        var corner = Corner;
        return target - (Math.Clamp(target.X, corner.X, corner.X + Width - 1), Math.Clamp(target.Y, corner.Y, corner.Y + Height - 1));
    }

    /// <summary>Lists all tiles, column after column, starting at the corner.</summary>
    public Enumerator GetEnumerator() => new(this);

    public struct Enumerator(Footprint footprint)
    {
        readonly Tile _corner = footprint.Corner;
        readonly int _height = footprint.Height, _count = footprint.Width * footprint.Height;
        int _index = -1;

        public readonly Tile Current => _corner + (_index / _height, _index % _height);

        public bool MoveNext() => ++_index < _count;
    }
}

public static class OrientationExtensions
{
    public static Orientation Next(this Orientation orientation) => (Orientation)(((int)orientation + 1) % 4);

    /// <summary>Returns the angle about the vertical axis, in degrees.</summary>
    public static float GetAngle(this Orientation orientation) => orientation is >= Orientation.NoTurn and <= Orientation.Turn270
        ? 90 * (int)orientation
        : throw new ArgumentOutOfRangeException(nameof(orientation), orientation, null);
}
