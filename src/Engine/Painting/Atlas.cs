using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Where painted things are kept: the graphics card, or nothing at all in a test.</summary>
interface ITextures
{
    /// <param name="coloured">false for letters, which need but their shape</param>
    int Create(int width, int height, bool coloured);
    void Write(int texture, int x, int y, SKBitmap pixels);
    void Drop(int texture);
}

/// <summary>A painted thing in its place on a texture, in pixels from the upper left. The offset leads from where it belongs to its own corner.</summary>
readonly record struct Cel(int Texture, float TextureWidth, float TextureHeight, int X, int Y, int Width, int Height, int OffsetX = 0, int OffsetY = 0);

/// <summary>
/// Keeps all that was painted on a few large textures, so that a whole screen is a handful of draw calls. When it
/// grows too large, it forgets everything between two frames and paints again what is still shown.
/// </summary>
sealed class Atlas(ITextures textures)
{
    const int PageSize = 2048;
    const int Gap = 1;
    const long MostPixels = 64L << 20;

    readonly record struct PictureKey(Picture Picture, int Width, int Height);

    readonly Dictionary<PictureKey, Cel> _pictures = [];
    readonly Dictionary<GlyphKey, Cel> _glyphs = [];
    readonly List<int> _textures = [];
    readonly Shelves _coloured = new(), _plain = new();
    long _pixels;

    /// <summary>Between frames, since a frame refers to what it has drawn.</summary>
    public void Trim()
    {
        if (_pixels > MostPixels) Clear();
    }

    public void Clear()
    {
        foreach (int texture in _textures) textures.Drop(texture);
        _textures.Clear();
        _pictures.Clear();
        _glyphs.Clear();
        _coloured.Texture = _plain.Texture = null;
        _pixels = 0;
    }

    /// <summary>The picture painted for a rectangle of so many pixels, with its bleed around it.</summary>
    public Cel Find(Picture picture, int width, int height, int bleed, float density)
    {
        var key = new PictureKey(picture, width, height);
        if (_pictures.TryGetValue(key, out var cel)) return cel;

        using var bitmap = new SKBitmap(new SKImageInfo(width + 2 * bleed, height + 2 * bleed, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(bleed, bleed);
            canvas.Scale(density);
            picture.Paint(canvas, new(0, 0, width / density, height / density));
        }

        return _pictures[key] = Keep(bitmap, coloured: true, -bleed, -bleed);
    }

    public Cel Find(in GlyphKey key)
    {
        if (_glyphs.TryGetValue(key, out var cel)) return cel;
        using var bitmap = key.Paint(out int x, out int y);
        return _glyphs[key] = bitmap is null ? default : Keep(bitmap, coloured: false, x, y);
    }

    Cel Keep(SKBitmap bitmap, bool coloured, int offsetX, int offsetY)
    {
        int width = bitmap.Width, height = bitmap.Height;
        if (width > PageSize / 2 || height > PageSize / 2)
        {
            int own = Create(width, height, coloured);
            textures.Write(own, 0, 0, bitmap);
            return new(own, width, height, 0, 0, width, height, offsetX, offsetY);
        }

        var shelves = coloured ? _coloured : _plain;
        if (shelves.Texture is null || !shelves.TryPlace(width + Gap, height + Gap, out int x, out int y))
        {
            shelves.Begin(Create(PageSize, PageSize, coloured));
            shelves.TryPlace(width + Gap, height + Gap, out x, out y);
        }

        textures.Write(shelves.Texture!.Value, x, y, bitmap);
        return new(shelves.Texture.Value, PageSize, PageSize, x, y, width, height, offsetX, offsetY);
    }

    int Create(int width, int height, bool coloured)
    {
        int texture = textures.Create(width, height, coloured);
        _textures.Add(texture);
        _pixels += (long)width * height;
        return texture;
    }

    /// <summary>Places rectangles side by side on shelves as high as the first one on each.</summary>
    sealed class Shelves
    {
        readonly List<(int Y, int Height, int Used)> _shelves = [];
        int _top;

        public int? Texture { get; set; }

        public void Begin(int texture)
        {
            Texture = texture;
            _shelves.Clear();
            _top = 0;
        }

        public bool TryPlace(int width, int height, out int x, out int y)
        {
            int best = -1;
            for (int i = 0; i < _shelves.Count; i++)
            {
                var shelf = _shelves[i];
                bool fits = shelf.Height >= height && shelf.Height <= height * 5 / 4 + 4 && shelf.Used + width <= PageSize;
                if (fits && (best < 0 || shelf.Height < _shelves[best].Height)) best = i;
            }

            if (best < 0)
            {
                (x, y) = (0, 0);
                if (_top + height > PageSize) return false;
                best = _shelves.Count;
                _shelves.Add((_top, height, 0));
                _top += height;
            }

            var chosen = _shelves[best];
            (x, y) = (chosen.Used, chosen.Y);
            _shelves[best] = chosen with { Used = chosen.Used + width };
            return true;
        }
    }
}
