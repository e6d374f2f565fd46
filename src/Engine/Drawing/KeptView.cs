using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// The orthographic view from which a light map, such as the shadow map, is drawn. The map is kept from frame to frame. Only the parts that
/// have changed are drawn again, and the whole map only when it no longer suits what the camera sees.
/// </summary>
internal sealed class KeptView
{
    // Everything that stands in the world lies between these heights. An aircraft in flight can be higher.
    const float Lowest = -2, Highest = 70;

    readonly Vector3 _right, _up, _forward;
    readonly int _size;
    Vector2 _centre;
    float _halfSide;
    Rect _stale;

    /// <param name="size">the width and height of the picture, in texels</param>
    public KeptView(Vector3 forward, int size)
    {
        _forward = Vector3.Normalize(forward);
        _right = MathF.Abs(forward.Y) > 0.999f * forward.Length() ? Vector3.UnitX : Vector3.Normalize(Vector3.Cross(Vector3.UnitY, _forward));
        _up = Vector3.Cross(_forward, _right);
        _size = size;
    }

    public Rect Area => new(_centre - new Vector2(_halfSide), new(2 * _halfSide));

    /// <summary>The width of a texel, in units of the world.</summary>
    public float Texel => 2 * _halfSide / _size;

    public float Depth { get; private set; }

    /// <summary>Makes sure that the picture covers all of these points of the world.</summary>
    /// <param name="roughly">
    /// whether the present picture is good enough even if it covers only half of the needed area, or shows it too coarsely
    /// </param>
    /// <returns>true when the whole picture has to be drawn again</returns>
    public bool Hold(ReadOnlySpan<Vector3> points, bool roughly)
    {
        var min = Place(points[0]);
        var max = min;
        foreach (var point in points)
        {
            min = Vector2.Min(min, Place(point));
            max = Vector2.Max(max, Place(point));
        }

        var need = Rect.Between(min, max);
        float half = MathF.Max(need.Width, need.Height) / 2;
        var held = need.Intersect(Area);
        bool fits = roughly
            ? !held.IsEmpty && held.Width * held.Height > need.Width * need.Height / 2
            : held == need && half * 2 > _halfSide;
        if (fits) return false;

        _halfSide = half * 1.3f;
        _centre = need.Centre;
        _stale = Area;
        return true;
    }

    /// <summary>Marks the place of a thing that has come, gone or changed. This part of the picture has to be drawn again.</summary>
    public void Touch(Vector4 sphere) => _stale = _stale.Include(AreaOf(sphere));

    /// <summary>Returns the part of the picture that shows a ball, which is given by its centre and radius.</summary>
    public Rect AreaOf(Vector4 sphere) => new Rect(Place(new(sphere.X, sphere.Y, sphere.Z)), Vector2.Zero).Grow(sphere.W + 2 * Texel).Intersect(Area);

    /// <summary>Takes the part that has to be drawn again. Returns false when there is none.</summary>
    public bool TakeStale(out Rect area)
    {
        area = _stale;
        _stale = default;
        return !area.IsEmpty;
    }

    /// <summary>The projection that shows the whole picture.</summary>
    public Projection Projection => Show(Area);

    /// <summary>Returns the projection that shows a part of the picture, to find what stands there.</summary>
    public Projection Show(Rect area)
    {
        // When the view looks at the ground at a slant, the nearest point is the highest one at one edge, and the furthest point is the lowest
        // one at the other edge.
        float slope = _up.Y / _forward.Y, nearest = Highest / _forward.Y, furthest = Lowest / _forward.Y;
        float low = -slope * Area.Bottom, high = -slope * Area.Top;
        float near = MathF.Min(low, high) + nearest, far = MathF.Max(low, high) + furthest;
        Depth = far - near;
        return Projection.Level(_right, _up, _forward, area.Centre, MathF.Max(area.Width, area.Height) / 2, near, far);
    }

    /// <summary>Returns the texels that cover a part of the picture.</summary>
    public (int X, int Y, int Width, int Height) Texels(Rect area)
    {
        var min = (area.Min - Area.Min) / Texel;
        var max = (area.Max - Area.Min) / Texel;
        int x = Math.Max(0, (int)min.X), y = Math.Max(0, (int)min.Y);
        return (x, y, Math.Min(_size, (int)MathF.Ceiling(max.X)) - x, Math.Min(_size, (int)MathF.Ceiling(max.Y)) - y);
    }

    Vector2 Place(Vector3 point) => new(Vector3.Dot(point, _right), Vector3.Dot(point, _up));
}
