using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>An upright rectangle, y up. <see cref="Min"/> is its lower left corner.</summary>
public readonly record struct Rect(Vector2 Min, Vector2 Size)
{
    public Rect(float x, float y, float width, float height) : this(new(x, y), new(width, height)) { }

    public Vector2 Max => Min + Size;
    public Vector2 Centre => Min + Size / 2;
    public float Left => Min.X;
    public float Bottom => Min.Y;
    public float Right => Min.X + Size.X;
    public float Top => Min.Y + Size.Y;
    public float Width => Size.X;
    public float Height => Size.Y;
    public bool IsEmpty => !(Size.X > 0 && Size.Y > 0);

    public static Rect Between(Vector2 min, Vector2 max) => new(min, Vector2.Max(max - min, Vector2.Zero));

    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Bottom && point.Y < Top;

    public Rect Grow(float by) => new(Min - new Vector2(by), Size + new Vector2(2 * by));

    /// <summary>Returns the part that two rectangles have in common. It is empty when they do not touch.</summary>
    public Rect Intersect(Rect other) => Between(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>Returns the smallest upright rectangle around two others. An empty rectangle adds nothing.</summary>
    public Rect Include(Rect other) => IsEmpty ? other : other.IsEmpty ? this : Between(Vector2.Min(Min, other.Min), Vector2.Max(Max, other.Max));

    /// <summary>Returns the smallest upright rectangle around this one after it was turned, moved or scaled.</summary>
    public Rect Transform(in Matrix3x2 pose)
    {
        var a = Vector2.Transform(Min, pose);
        var b = Vector2.Transform(Max, pose);
        var c = Vector2.Transform(new(Left, Top), pose);
        var d = Vector2.Transform(new(Right, Bottom), pose);
        return Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}
