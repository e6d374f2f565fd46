using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Something that can be drawn into a rectangle: an icon, a photo, or a ground that stretches. It is painted once
/// for each size in which it is shown, and kept.
/// </summary>
public abstract class Picture
{
    /// <summary>The size in points that suits it best.</summary>
    public abstract Vector2 Size { get; }
}
