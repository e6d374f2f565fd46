using System.Numerics;
using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>A picture from a file, carefully shrunk to the size in which it is shown.</summary>
sealed class ImagePicture : Picture
{
    // Pictures from the folder "things" have a soft shadow, which makes them stand out on white paper and on dark plates. The values are shares
    // of the picture's height.
    const float ShadowDrop = 0.03f, ShadowBlur = 0.025f, ShadowRoom = 0.1f;

    readonly byte[] _file;
    readonly bool _isThing;

    ImagePicture(byte[] file, SKSizeI size, string path)
    {
        _file = file;
        Size = new Vector2(size.Width, size.Height) / 2;
        _isThing = path.Contains("things");
        IsSymbol = path.Contains("symbols");
    }

    /// <summary>The size that suits the picture best, in points. The picture in the file is twice as large.</summary>
    public override Vector2 Size { get; }

    public override bool IsSymbol { get; }

    internal override float BleedOf(float height) => _isThing ? height * ShadowRoom : 0;

    public static ImagePicture? Open(string path)
    {
        byte[] file = File.ReadAllBytes(path);
        using var codec = SKCodec.Create(new MemoryStream(file));
        if (codec is not null) return new(file, codec.Info.Size, path);
        Log.Error($"{path} is no picture that can be read.");
        return null;
    }

    internal override void Paint(SKCanvas canvas, SKRect area)
    {
        using var whole = SKImage.FromEncodedData(_file);
        using var paint = new SKPaint();
        if (_isThing)
        {
            float size = area.Height;
            paint.ImageFilter = SKImageFilter.CreateDropShadow(0, size * ShadowDrop, size * ShadowBlur, size * ShadowBlur, new SKColor(16, 30, 54, 90));
        }

        canvas.DrawShrunk(whole, area, paint);
    }
}
