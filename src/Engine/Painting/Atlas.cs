using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Where painted things are kept: the graphics card, or nothing at all in a test.</summary>
interface ITextures
{
    int Create(int width, int height);
    void Write(int texture, int x, int y, SKBitmap pixels);
    void Drop(int texture);
}

/// <summary>A painted thing in its place on a texture, in pixels from the upper left. The offset leads from where it belongs to its own corner.</summary>
readonly record struct Cel(int Texture, float TextureWidth, float TextureHeight, int X, int Y, int Width, int Height, int OffsetX = 0, int OffsetY = 0);

/// <summary>
/// Keeps all that was painted on one large texture, so that a whole screen is a handful of draw calls. When that is
/// full it takes another for the moment, then forgets everything and paints again what is still shown.
/// </summary>
sealed class Atlas(ITextures textures)
{
    const int PageSize = 4096;
    const int Gap = 1;
    const long MostPixels = 64L << 20;

    /// <summary>A screen that needs more than one texture may keep them for so long.</summary>
    const int LeastFrames = 600;

    readonly record struct PictureKey(Picture Picture, int Width, int Height);

    readonly Dictionary<PictureKey, Cel> _pictures = [];
    readonly Dictionary<GlyphKey, Cel> _glyphs = [];
    readonly List<int> _textures = [];
    readonly Heap _heap = new();
    long _pixels;
    int _pages;
    int _frames;

    /// <summary>Between frames, since a frame refers to what it has drawn.</summary>
    public void Trim()
    {
        _frames++;
        if (_pixels > MostPixels || (_pages > 1 && _frames > LeastFrames)) Clear();
    }

    public void Clear()
    {
        foreach (int texture in _textures) textures.Drop(texture);
        _textures.Clear();
        _pictures.Clear();
        _glyphs.Clear();
        _heap.Texture = null;
        _pixels = 0;
        _pages = 0;
        _frames = 0;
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

        return _pictures[key] = Keep(bitmap, -bleed, -bleed);
    }

    public Cel Find(in GlyphKey key)
    {
        if (_glyphs.TryGetValue(key, out var cel)) return cel;
        using var bitmap = key.Paint(out int x, out int y);
        return _glyphs[key] = bitmap is null ? default : Keep(bitmap, x, y);
    }

    Cel Keep(SKBitmap bitmap, int offsetX, int offsetY)
    {
        int width = bitmap.Width, height = bitmap.Height;
        if (width > PageSize / 4 || height > PageSize / 4)
        {
            int own = Create(width, height);
            textures.Write(own, 0, 0, bitmap);
            return new(own, width, height, 0, 0, width, height, offsetX, offsetY);
        }

        if (_heap.Texture is null || !_heap.TryPlace(width + Gap, height + Gap, out int x, out int y))
        {
            _heap.Begin(Create(PageSize, PageSize));
            _pages++;
            _heap.TryPlace(width + Gap, height + Gap, out x, out y);
        }

        textures.Write(_heap.Texture!.Value, x, y, bitmap);
        return new(_heap.Texture.Value, PageSize, PageSize, x, y, width, height, offsetX, offsetY);
    }

    int Create(int width, int height)
    {
        int texture = textures.Create(width, height);
        _textures.Add(texture);
        _pixels += (long)width * height;
        return texture;
    }

    /// <summary>Places rectangles as deep as they fall on those below them.</summary>
    sealed class Heap
    {
        /// <summary>The surface from left to right: where each step begins, how high it is and how wide.</summary>
        readonly List<(int X, int Y, int Width)> _steps = [];

        public int? Texture { get; set; }

        public void Begin(int texture)
        {
            Texture = texture;
            _steps.Clear();
            _steps.Add((0, 0, PageSize));
        }

        public bool TryPlace(int width, int height, out int x, out int y)
        {
            (x, y) = (0, int.MaxValue);
            int first = 0;
            for (int i = 0; i < _steps.Count && _steps[i].X + width <= PageSize; i++)
            {
                int floor = FloorOf(i, width);
                if (floor < y)
                {
                    first = i;
                    x = _steps[i].X;
                    y = floor;
                }
            }

            if (y > PageSize - height) return false;
            Raise(first, width, y + height);
            return true;
        }

        int FloorOf(int step, int width)
        {
            int floor = 0;
            for (int left = width; left > 0; left -= _steps[step++].Width) floor = Math.Max(floor, _steps[step].Y);
            return floor;
        }

        void Raise(int step, int width, int height)
        {
            int x = _steps[step].X, end = x + width;
            while (step < _steps.Count && _steps[step].X < end)
            {
                var (from, y, wide) = _steps[step];
                if (from + wide <= end)
                {
                    _steps.RemoveAt(step);
                    continue;
                }

                _steps[step] = (end, y, from + wide - end);
                break;
            }

            _steps.Insert(step, (x, height, width));
        }
    }
}
