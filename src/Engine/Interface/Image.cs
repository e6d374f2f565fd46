using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Shows a picture in the middle of its rectangle. Without a picture, only the surface of the view is drawn, if it has one.</summary>
public class Image : View
{
    public Image() { }

    public Image(Picture? picture) => Picture = picture;

    public Picture? Picture
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ContentChanged();
        }
    }

    public Colour Tint { get; set; } = Colour.White;

    /// <summary>Whether the picture keeps its proportions. If not, the picture is stretched so that it fills the whole rectangle.</summary>
    public bool KeepsProportions { get; set; } = true;

    public bool Mirrored { get; set; }

    /// <summary>The part of the picture that is shown, as a bar or a ring.</summary>
    public Fill Fill { get; set; }

    public Effect Effect { get; set; }

    protected override bool IsSolid => Picture is not null || base.IsSolid;

    /// <summary>Where code has set only the width or only the height, the other one follows from the proportions of the picture.</summary>
    protected override Vector2 Measure(float width)
    {
        if (Picture is not { Size: { X: > 0, Y: > 0 } size }) return Vector2.Zero;
        float scale = !float.IsNaN(OwnSize.X) ? OwnSize.X / size.X : !float.IsNaN(OwnSize.Y) ? OwnSize.Y / size.Y : 1;
        return size * Math.Min(scale, width / size.X);
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (Picture is null) return;
        painter.Draw(Picture, KeepsProportions ? Picture.FitInto(Bounds) : Bounds, Tint, Fill, Mirrored, Effect);
    }
}
