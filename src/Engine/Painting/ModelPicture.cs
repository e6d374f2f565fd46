using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>
/// A picture of a model with nothing behind it. The photo for each size is taken when the picture is first shown in this size.
/// </summary>
public sealed class ModelPicture(Func<Node3D> build) : Picture
{
    Task<Node3D>? _madeAhead;

    public override Vector2 Size => new(128, 128);

    internal override ModelPicture Model => this;

    /// <summary>The number of the painter's last frame that showed the model.</summary>
    internal int LastFrame { get; set; } = int.MinValue;

    /// <summary>Builds the model for the next photo on another thread.</summary>
    internal Task MakeAhead() => _madeAhead ??= Task.Run(build);

    internal override void Paint(SKCanvas canvas, SKRect area) => Paint(canvas, area, studio: null);

    internal override void Paint(SKCanvas canvas, SKRect area, Studio? studio)
    {
        if (studio is null) return;
        var model = _madeAhead is { IsCompletedSuccessfully: true } ? _madeAhead.Result : build();
        _madeAhead = null;

        var scale = canvas.TotalMatrix;
        var photo = studio.Take(model, (int)MathF.Round(area.Width * scale.ScaleX), (int)MathF.Round(area.Height * scale.ScaleY));
        new PhotoPicture(photo).Paint(canvas, area);
    }
}
