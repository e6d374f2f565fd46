using SkiaSharp;

namespace Ostrevia.Engine;

/// <summary>Keeps the textures of painted things on the graphics card. In a test, they are kept nowhere.</summary>
interface ITextures
{
    int Create(int width, int height);
    void Write(int texture, int x, int y, SKBitmap pixels);
    void Drop(int texture);
}

/// <summary>
/// A painted thing and its place on a texture, in pixels from the upper left corner. The offset leads from the origin of the thing to the
/// corner of its painting.
/// </summary>
readonly record struct Cel(int Texture, float TextureWidth, float TextureHeight, int X, int Y, int Width, int Height, int OffsetX = 0, int OffsetY = 0);

/// <summary>
/// Keeps all paintings on a few large textures, called pages, so that a whole screen takes a handful of draw calls. When there are too many
/// pages, the paintings that are still shown move to the newest page little by little, and a page that was not used for ten seconds is freed.
/// </summary>
sealed class Atlas(ITextures textures, Studio? studio)
{
    const int PageSize = 2048;

    /// <summary>The longest side of a picture that shares a texture with others. A larger one has a texture of its own.</summary>
    const int LargestShared = 1024;

    const int Gap = 1;
    const long MostPixels = 64L << 20;

    /// <summary>
    /// While all textures together have fewer pixels than this, none is freed: a window that is opened again needs no new painting.
    /// </summary>
    const long KeptPixels = 20L << 20;

    /// <summary>A page counts as unused when nothing was drawn from it for this number of frames: ten seconds at the usual rate.</summary>
    const int FramesToKeep = 600;

    /// <summary>Painting again takes time, so only this many things move to another page in one frame.</summary>
    const int MostMovesInFrame = 4;

    /// <param name="Density">how many pixels stand for a point, since shadows, borders and corners have their own size in points</param>
    readonly record struct PictureKey(Picture Picture, int Width, int Height, float Density);

    readonly record struct Painting(Cel Cel, Page Page);

    readonly Dictionary<PictureKey, Painting> _pictures = [];
    readonly Dictionary<GlyphKey, Painting> _glyphs = [];

    /// <summary>All pages, the oldest first.</summary>
    readonly List<Page> _pages = [];

    /// <summary>The page of glyphs that need no painting, such as a blank.</summary>
    readonly Page _nowhere = new(0, 0, isShared: false);

    readonly Skyline _skyline = new();
    Page? _filling;
    long _pixels;
    int _frame, _fillingSince, _movesInFrame;

    /// <summary>Frees what is no longer needed. Call it between frames, since a frame refers to the textures that it has drawn.</summary>
    public void Trim()
    {
        _frame++;
        _movesInFrame = 0;
        for (int i = 0; i < _pages.Count && _pixels > KeptPixels; i++)
            if (_pages[i] != _filling && _frame - _pages[i].LastDrawn > FramesToKeep) Drop(_pages[i--]);
        while (_pixels > MostPixels && _pages.Find(page => page != _filling) is { } oldest) Drop(oldest);
    }

    public void Clear()
    {
        foreach (var page in _pages) textures.Drop(page.Texture);
        _pages.Clear();
        _pictures.Clear();
        _glyphs.Clear();
        _filling = null;
        _pixels = 0;
    }

    public bool Has(Picture picture, int width, int height, float density) => _pictures.ContainsKey(new(picture, width, height, density));

    /// <summary>Returns the painting of a picture in this size, with the bleed around it. The picture is painted first if necessary.</summary>
    public Cel Find(Picture picture, int width, int height, int bleed, float density)
    {
        var key = new PictureKey(picture, width, height, density);
        if (_pictures.TryGetValue(key, out var painting) && !IsToMove(painting.Page)) return Use(painting);

        using var bitmap = new SKBitmap(new SKImageInfo(width + 2 * bleed, height + 2 * bleed, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(SKColors.Transparent);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Translate(bleed, bleed);
            canvas.Scale(density);
            picture.Paint(canvas, new(0, 0, width / density, height / density), studio);
        }

        return Use(_pictures[key] = Keep(bitmap, -bleed, -bleed));
    }

    public Cel Find(in GlyphKey key)
    {
        if (_glyphs.TryGetValue(key, out var painting) && !IsToMove(painting.Page)) return Use(painting);
        using var bitmap = key.Paint(out int x, out int y);
        return Use(_glyphs[key] = bitmap is null ? new(default, _nowhere) : Keep(bitmap, x, y));
    }

    Cel Use(in Painting painting)
    {
        painting.Page.LastDrawn = _frame;
        return painting.Cel;
    }

    /// <summary>
    /// Whether a painting on this page has to move to another page now, so that this page can be freed. Only a few paintings move in each
    /// frame.
    /// </summary>
    bool IsToMove(Page page) =>
        page.IsShared && page != _filling && _pixels > KeptPixels && _frame - _fillingSince > FramesToKeep && _movesInFrame++ < MostMovesInFrame;

    Painting Keep(SKBitmap bitmap, int offsetX, int offsetY)
    {
        int width = bitmap.Width, height = bitmap.Height;
        if (width > LargestShared || height > LargestShared)
        {
            var own = AddPage(width, height, isShared: false);
            textures.Write(own.Texture, 0, 0, bitmap);
            return new(new(own.Texture, width, height, 0, 0, width, height, offsetX, offsetY), own);
        }

        if (_filling is null || !_skyline.TryPlace(width + Gap, height + Gap, out int x, out int y))
        {
            _filling = AddPage(PageSize, PageSize, isShared: true);
            _fillingSince = _frame;
            _skyline.Clear();
            _skyline.TryPlace(width + Gap, height + Gap, out x, out y);
        }

        textures.Write(_filling.Texture, x, y, bitmap);
        return new(new(_filling.Texture, PageSize, PageSize, x, y, width, height, offsetX, offsetY), _filling);
    }

    Page AddPage(int width, int height, bool isShared)
    {
        var page = new Page(textures.Create(width, height), (long)width * height, isShared) { LastDrawn = _frame };
        _pages.Add(page);
        _pixels += page.Pixels;
        return page;
    }

    void Drop(Page page)
    {
        foreach (var (key, painting) in _pictures)
            if (painting.Page == page) _pictures.Remove(key);
        foreach (var (key, painting) in _glyphs)
            if (painting.Page == page) _glyphs.Remove(key);
        _pages.Remove(page);
        _pixels -= page.Pixels;
        textures.Drop(page.Texture);
    }

    /// <param name="isShared">whether the page holds many things</param>
    sealed class Page(int texture, long pixels, bool isShared)
    {
        public int Texture => texture;
        public long Pixels => pixels;
        public bool IsShared => isShared;

        /// <summary>The number of the frame in which something was drawn from this page last.</summary>
        public int LastDrawn { get; set; }
    }

    /// <summary>
    /// Packs rectangles into a page by the skyline method: each rectangle is put as close to the first row of the page as the earlier
    /// rectangles allow.
    /// </summary>
    sealed class Skyline
    {
        /// <summary>The steps of the skyline from left to right: where each begins, how high it is, and how wide.</summary>
        readonly List<(int X, int Y, int Width)> _steps = [(0, 0, PageSize)];

        public void Clear()
        {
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
