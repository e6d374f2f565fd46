using System.Numerics;

namespace Ostrevia.Engine;

public enum FillKind { Whole, Bar, Ring }

/// <summary>How much of a picture is shown: from the left as a bar, or clockwise from the top as a ring.</summary>
public readonly record struct Fill(FillKind Kind, float Part)
{
    public static Fill Bar(float part) => new(FillKind.Bar, part);
    public static Fill Ring(float part) => new(FillKind.Ring, part);
}

public enum Effect
{
    None,

    /// <summary>Without its colours.</summary>
    Grey,

    /// <summary>Its shape alone, in the tint.</summary>
    Silhouette,
}

/// <summary>
/// Takes what the interface draws in one frame, back to front, as one list of textured quads. The view that walks
/// the tree sets <see cref="Pose"/>, and puts back what it changed of <see cref="Opacity"/> and <see cref="Clip"/>.
/// </summary>
public sealed class Painter
{
    /// <summary>Leads from the space of what is drawn next to the screen, in points, y up.</summary>
    public Matrix3x2 Pose { get; set; } = Matrix3x2.Identity;

    public float Opacity { get; set; } = 1;

    /// <summary>Nothing is drawn outside this part of the screen.</summary>
    public Rect Clip { get; set; }

    /// <summary>Narrows <see cref="Clip"/> to a rectangle in the space of <see cref="Pose"/>.</summary>
    public void ClipTo(Rect area) => Clip = Clip.Intersect(area.Transform(Pose));

    public void Draw(Picture? picture, Rect area, Colour? tint = null, Fill fill = default, bool mirrored = false, Effect effect = Effect.None) { }

    /// <summary>Draws a text whose top left corner stands at a point.</summary>
    public void Draw(TextBlock text, Vector2 topLeft, Colour? tint = null) { }
}
