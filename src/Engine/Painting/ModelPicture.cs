using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>A model as a picture with nothing behind it. Its photo is taken when it is first shown.</summary>
public sealed class ModelPicture(Func<Node3D> build) : Picture
{
    /// <summary>None without a window, where nobody sees pictures.</summary>
    internal static Studio? Studio { get; set; }

    public override Vector2 Size => new(128, 128);

    internal override void Paint(SKCanvas canvas, SKRect area)
    {
        var scale = canvas.TotalMatrix;
        var photo = Studio?.Take(build(), (int)MathF.Round(area.Width * scale.ScaleX), (int)MathF.Round(area.Height * scale.ScaleY));
        if (photo is not null) new PhotoPicture(photo).Paint(canvas, area);
    }
}
