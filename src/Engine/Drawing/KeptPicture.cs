using System.Numerics;
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>Shows a world while drawing as little as possible, for computers without a graphics card and for low quality.</summary>
/// <remarks>
/// While the camera moves, the whole world is drawn roughly in each frame, and its edges are smoothed. Once the camera rests, all things that
/// stand still are drawn into a picture that is kept: first roughly as a whole, then tile by tile in high quality, with four samples for each
/// pixel. From then on, each frame copies this picture and draws only the things that move or change over the copy.
/// </remarks>
internal sealed class KeptPicture(WorldRenderer renderer, World world, WorldShaders shaders) : IDisposable
{
    /// <summary>
    /// The most pixels of the picture. The second number is for a moving camera in low quality without a graphics card. A larger window
    /// stretches the picture.
    /// </summary>
    const float MostPixels = 1920 * 1080, MostMovingPixels = 960 * 540;

    /// <summary>The width of the picture as a share of the window's width, while the camera moves in low quality.</summary>
    const float MovingShare = 0.66f;

    /// <summary>
    /// How many frames the camera must stand still before the picture is kept. A drag of the camera often pauses for a frame or two.
    /// </summary>
    const int FramesUntilRest = 3;

    /// <summary>After a rest of this many seconds, the camera is not likely to move again at once.</summary>
    const double LongRest = 1;

    /// <summary>The size of a tile in pixels. In each frame, one of the rough tiles is drawn finely.</summary>
    static readonly Vector2 Tile = new(256, 180);

    /// <summary>The largest changed area that is drawn finely at once, counted in tiles. A larger area is drawn roughly first.</summary>
    const float MostTilesAtOnce = 2;

    static readonly Rect Whole = new(0, 0, 1, 1);

    readonly GraphicsCard _card = shaders.Card;

    /// <summary>The tiles of the kept picture that have yet to be drawn finely, in pixels.</summary>
    readonly List<Rect> _roughTiles = [];

    /// <summary>The parts of the picture that are being drawn now, in pixels.</summary>
    readonly List<Rect> _parts = [];

    RenderTarget? _moving, _still, _doubledTile, _shown;
    Sight _sight;
    Vector2 _size;

    /// <summary>How many frames have passed since the camera moved, counted until it rests.</summary>
    int _pausedFrames;

    /// <summary>The time at which the camera last moved, in seconds since the stage began.</summary>
    double _movedAt;

    /// <summary>Whether the kept picture shows what the resting camera sees.</summary>
    bool _isKept;

    public bool IsMoving => _pausedFrames < FramesUntilRest;
    public bool HasRestedForLong => !IsMoving && world.Stage!.Now - _movedAt > LongRest;
    public bool IsSharp => _isKept && _roughTiles.Count == 0;

    public void DrawToWindow(int width, int height, Quality quality)
    {
        var window = new Vector2(width, height);
        var sight = new Sight(world, window, quality);
        if (!sight.IsLike(_sight))
        {
            _sight = sight;
            _pausedFrames = 0;
            _movedAt = world.Stage!.Now;
            _isKept = false;
        }

        if (HasRestedForLong) LetGoOfMovingPicture();
        var picture = IsMoving ? DrawMoving(window, quality) : DrawResting(window, quality);

        _card.DrawInto(0, width, height);
        _card.Disable(EnableCap.DepthTest);
        _card.Bind(picture.Colour);
        shaders.Smooth.Use();
        shaders.FillPicture();
    }

    public void Dispose()
    {
        _moving?.Dispose();
        _still?.Dispose();
        _doubledTile?.Dispose();
        _shown?.Dispose();
    }

    RenderTarget DrawMoving(Vector2 window, Quality quality)
    {
        var size = quality is Quality.High ? Limit(window, MostPixels)
            : Limit(window * MovingShare, _card.IsReal ? MostPixels : MostMovingPixels);
        var picture = Sized(ref _moving, size);
        renderer.DrawLayer(picture, Layer.All, quality, Whole);
        _pausedFrames++;
        return picture;
    }

    /// <summary>Frees the picture that is drawn while the camera moves. The next move makes a new one.</summary>
    public void LetGoOfMovingPicture()
    {
        _moving?.Dispose();
        _moving = null;
        renderer.LetGoOfImprint();
    }

    /// <summary>
    /// Frees the pictures that a covered world does not need. Only the kept picture stays, because it would take long to draw again.
    /// </summary>
    public void Cover()
    {
        LetGoOfMovingPicture();
        _doubledTile?.Dispose();
        _doubledTile = null;
        _shown?.Dispose();
        _shown = null;
    }

    RenderTarget DrawResting(Vector2 window, Quality quality)
    {
        _size = Limit(window, MostPixels);
        var still = Sized(ref _still, _size);
        if (_isKept)
        {
            // In a busy town something changes in most frames. So rough tiles are sharpened in these frames, too.
            DrawChanges(still, quality);
            if (_roughTiles.Count > 0) DrawFinely(still, TakeMiddleTile());
        }
        else
        {
            _roughTiles.Clear();
            DrawRoughly(still, new(Vector2.Zero, _size), quality);
            _isKept = true;
        }

        var shown = Sized(ref _shown, _size);
        still.CopyTo(shown, (0, 0, still.Width, still.Height));
        DrawPassingShadows(still, shown);
        renderer.DrawLayer(shown, Layer.Lively, quality, Whole);
        return shown;
    }

    /// <summary>Draws the kept picture anew where something has come, gone or changed.</summary>
    void DrawChanges(RenderTarget still, Quality quality)
    {
        _parts.Clear();
        foreach (var sphere in world.Scene!.Touched) AddPartAround(sphere);

        float pixels = 0;
        foreach (var part in _parts) pixels += part.Width * part.Height;
        foreach (var part in _parts)
        {
            if (pixels <= MostTilesAtOnce * Tile.X * Tile.Y) DrawFinely(still, part);
            else DrawRoughly(still, part, quality);
        }
    }

    void DrawRoughly(RenderTarget still, Rect part, Quality quality)
    {
        using (Within(part)) renderer.DrawLayer(still, Layer.Still, quality, ShareOf(part));

        for (float y = 0; y < _size.Y; y += Tile.Y)
        {
            for (float x = 0; x < _size.X; x += Tile.X)
            {
                var tile = Rect.Between(new(x, y), Vector2.Min(new Vector2(x, y) + Tile, _size));
                if (!tile.Intersect(part).IsEmpty && !_roughTiles.Contains(tile)) _roughTiles.Add(tile);
            }
        }
    }

    void DrawFinely(RenderTarget still, Rect part)
    {
        for (float y = part.Bottom; y < part.Top; y += Tile.Y)
            for (float x = part.Left; x < part.Right; x += Tile.X)
                DrawFineTile(still, Rect.Between(new(x, y), Vector2.Min(new Vector2(x, y) + Tile, part.Max)));
    }

    /// <summary>Draws a tile at twice its width and height, and then makes one pixel out of four.</summary>
    void DrawFineTile(RenderTarget still, Rect tile)
    {
        var doubled = Sized(ref _doubledTile, Tile * 2);
        using (Within(new(Vector2.Zero, tile.Size * 2)))
            renderer.DrawLayer(doubled, Layer.Still, Quality.High, ShareOf(tile), new(_size * 2, tile.Min * 2));

        // The graphics card writes a depth only after comparing it with the old one, so the old depths must be cleared first.
        still.Use();
        using var _ = Within(tile);
        _card.Clear();
        _card.Viewport((int)tile.Left, (int)tile.Bottom, (uint)Tile.X, (uint)Tile.Y);
        _card.Bind(doubled.Colour, doubled.Depth);
        shaders.Halve.Use();
        shaders.FillPicture();
    }

    void DrawPassingShadows(RenderTarget still, RenderTarget shown)
    {
        _parts.Clear();
        var moving = world.Scene!.Moving;
        for (int i = 0; i < moving.Count; i++) AddPartAround(moving[i].Spot.Sphere);
        if (_parts.Count == 0) return;

        shown.Use();
        _card.Disable(EnableCap.DepthTest);
        renderer.UsePassingShadow(still);
        foreach (var part in _parts)
            using (Within(part)) shaders.FillPicture();
    }

    /// <summary>
    /// Adds the part of the picture in which a thing and its shadow are seen. Parts that overlap it are joined with it, so that little is drawn
    /// twice.
    /// </summary>
    void AddPartAround(Vector4 sphere)
    {
        var share = renderer.View.Cover(WorldRenderer.WithShadow(sphere));
        var part = Rect.Between(Vector2.Round(share.Min * _size), Vector2.Round(share.Max * _size));
        if (part.IsEmpty) return;
        for (int i = _parts.Count - 1; i >= 0; i--)
        {
            if (_parts[i].Intersect(part).IsEmpty) continue;
            part = part.Include(_parts[i]);
            _parts.RemoveAt(i);
        }

        _parts.Add(part);
    }

    /// <summary>Takes the rough tile that is nearest to the middle, where the player looks first.</summary>
    Rect TakeMiddleTile()
    {
        var nearest = _roughTiles[0];
        foreach (var tile in _roughTiles)
            if (Vector2.Distance(tile.Centre, _size / 2) < Vector2.Distance(nearest.Centre, _size / 2)) nearest = tile;
        _roughTiles.Remove(nearest);
        return nearest;
    }

    Rect ShareOf(Rect part) => new(part.Min / _size, part.Size / _size);

    Scissor Within(Rect part) => new(_card, ((int)part.Left, (int)part.Bottom, (int)part.Width, (int)part.Height));

    RenderTarget Sized(ref RenderTarget? picture, Vector2 size) => RenderTarget.Sized(ref picture, _card, (int)size.X, (int)size.Y);

    /// <summary>Returns the size in whole pixels and in the same proportions, with at most this many pixels in all.</summary>
    static Vector2 Limit(Vector2 size, float pixels) => Vector2.Max(Vector2.One, Vector2.Round(size * MathF.Min(1, MathF.Sqrt(pixels / (size.X * size.Y)))));

    /// <summary>What decides how the whole picture looks: the camera, the window, the quality, the land and the light.</summary>
    readonly struct Sight(World world, Vector2 window, Quality quality)
    {
        /// <summary>
        /// An angle that is smaller than a pixel of the picture, in radians. A camera that glides to rest never quite stops, so smaller moves
        /// than this count as rest.
        /// </summary>
        const float Unseen = 2e-4f;

        readonly Vector3 _eye = world.Camera.Position, _forward = world.Camera.Forward;
        readonly float _distance = world.Camera.Distance;
        readonly (Vector2, Vector2, Quality, Rect, Colour, float) _settings = (window, world.Camera.Spread, quality, world.Land, world.Ambient, world.Dimming);

        public bool IsLike(in Sight other) =>
            _settings == other._settings && Vector3.Distance(_eye, other._eye) < Unseen * _distance && Vector3.Distance(_forward, other._forward) < Unseen;
    }
}
