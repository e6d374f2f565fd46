using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A flat sign on the ground: a rounded rectangle with a rim, or a line. It is always drawn above the ground on which
/// it lies.
/// </summary>
public class GroundMark : Node3D, IDrawn
{
    /// <summary>The size along x and z, in units of the world.</summary>
    public Vector2 Size { get; set; } = new(5.6f);

    public Colour Colour { get; set; } = new("8CF05A", 0.75f);

    /// <summary>The opacity inside the rim, as a share of the opacity of the colour.</summary>
    public float Fill { get; set; } = 0.4f;

    /// <summary>The width of the rim, in units of the world.</summary>
    public float Rim { get; set; } = 0.16f;

    /// <summary>The radius of the corners, in units of the world.</summary>
    public float Corner { get; set; } = 0.7f;

    /// <summary>Makes a straight line between two points of the world.</summary>
    public static GroundMark Line(Vector3 from, Vector3 to, float width, Colour colour)
    {
        Turn.TryAlong(to - from, out var rotation);
        return new()
        {
            LocalPosition = (from + to) / 2, LocalRotation = rotation,
            Size = new(width, Vector3.Distance(from, to)), Colour = colour, Fill = 1, Rim = 0, Corner = 0,
        };
    }

    void IDrawn.Show(Scene scene) => scene.Marks.Add(this);

    internal virtual void Draw(in Sides sides, InstanceList marks)
    {
        if (IsIn(sides, Size)) Draw(marks, Vector3.Zero, Size, Colour, Fill);
    }

    private protected bool IsIn(in Sides sides, Vector2 size) =>
        sides.Inside(new(Position, 1)) > -size.Length() * MathF.Max(MathF.Abs(Scale.X), MathF.Abs(Scale.Z));

    private protected void Draw(InstanceList marks, Vector3 middle, Vector2 size, Colour colour, float fill)
    {
        const float centimetres = 2.55f;
        var pose = Matrix4x4.CreateScale(size.X, 1, size.Y) * Matrix4x4.CreateTranslation(middle) * Pose;
        marks.Add(Instance.At(pose, Instance.Pack(colour, colour.A), Instance.Pack(new(fill, Rim / centimetres, Corner / centimetres), 0)));
    }

    protected override void SwitchedOn() => World?.Scene?.Marks.Add(this);
    protected override void SwitchedOff() => World?.Scene?.Marks.Remove(this);

    protected override void WorldChanged(World? before)
    {
        if (!IsOn) return;
        before?.Scene?.Marks.Remove(this);
        World?.Scene?.Marks.Add(this);
    }
}

public enum TileMark : byte { None, Blocked, Free, HouseBonus, ShopBonus }

/// <summary>
/// A grid of tiles that is shown while the player builds. One such grid lies under and around the building that he places or moves, and one on
/// each block of his land. Each tile has its own colour, which may change at any time.
/// </summary>
public sealed class TileGrid : GroundMark
{
    const float Tile = 6;

    static readonly Colour[] Colours = [Colour.None, new("EA4A40"), new("8CF05A"), new("3F80FF", 0.5f), new("FFC83D", 0.5f)];

    TileMark[] _tiles = [];

    /// <summary>The number of tiles on each side of the grid. Setting this number clears all tiles.</summary>
    public int Dimension
    {
        get;
        set
        {
            field = Math.Max(0, value);
            if (_tiles.Length < field * field) _tiles = new TileMark[field * field];
            Tiles.Clear();
        }
    }

    /// <summary>The states of the tiles, row after row from south to north, each row from west to east.</summary>
    public Span<TileMark> Tiles => _tiles.AsSpan(0, Dimension * Dimension);

    internal override void Draw(in Sides sides, InstanceList marks)
    {
        if (!IsIn(sides, new(Dimension * Tile))) return;
        float first = (1 - Dimension) / 2f * Tile;
        for (int i = 0; i < Tiles.Length; i++)
        {
            if (_tiles[i] is TileMark.None) continue;
            var middle = new Vector3(first + i % Dimension * Tile, 0, first + i / Dimension * Tile);
            Draw(marks, middle, Size, Colours[(int)_tiles[i]].Fade(Colour.A), Fill);
        }
    }
}
