using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>A photo from the studio, shown as a picture of the interface.</summary>
public sealed class PhotoPicture(Photo photo) : Picture
{
    /// <summary>At this size, the photo has two pixels for each point along each side.</summary>
    public override Vector2 Size => new Vector2(photo.Width, photo.Height) / 2;

    internal override void Paint(SKCanvas canvas, SKRect area)
    {
        var pinned = GCHandle.Alloc(photo.Pixels, GCHandleType.Pinned);
        using var image = SKImage.FromPixelCopy(
            new SKImageInfo(photo.Width, photo.Height, SKColorType.Rgba8888, SKAlphaType.Premul),
            pinned.AddrOfPinnedObject());
        pinned.Free();
        canvas.DrawShrunk(image, area, null);
    }
}
