using System.Numerics;
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>
/// The shadow map: the depth of the world as the sun sees it. Things that stand still are drawn into a map that is kept from frame to frame.
/// Things that move are drawn into a copy of this map.
/// </summary>
internal sealed class SunShadow(GraphicsCard card, Vector3 toSun, int size) : IDisposable
{
    const int MostAreas = 32;

    readonly RenderTarget _standing = CreateMap(card, size);

    // The parts in which the map of all shadows differs from the map of standing things.
    readonly List<Rect> _different = [];
    RenderTarget? _all;

    public KeptView View { get; } = new(-toSun, size);

    public uint Map { get; private set; }

    /// <summary>The shadow map without the things that move.</summary>
    public uint StandingMap => _standing.Depth;

    /// <param name="space">the corners of the space that the map has to cover</param>
    /// <param name="roughly">see <see cref="KeptView.Hold"/></param>
    public void Draw(Scene scene, ReadOnlySpan<Vector3> space, bool roughly, WorldShaders shaders, CasterList casters)
    {
        if (View.Hold(space, roughly)) _different.Clear();
        foreach (var sphere in scene.Touched) View.Touch(sphere);
        card.Disable(EnableCap.CullFace);
        if (View.TakeStale(out var stale))
        {
            _standing.Use();
            using var _ = new Scissor(card, View.Texels(stale));
            card.Clear();
            casters.Draw(scene, Cast.Standing, View, stale, View.Texel, shaders.Depth);
            if (_different.Count == MostAreas) _different[0] = View.Area;
            else _different.Add(stale);
        }

        Map = _standing.Depth;
        if (scene.Moving.Count == 0) return;

        // The last shadows of moving things are erased first: the standing shadows are copied over them.
        _all ??= CreateMap(card, size);
        foreach (var area in _different)
            if (!area.IsEmpty) _standing.CopyTo(_all, View.Texels(area));
        _different.Clear();
        _all.Use();
        casters.Draw(scene, Cast.Moving, View, View.Area, View.Texel, shaders.Depth);
        for (int i = 0; i < scene.Moving.Count; i++) _different.Add(View.AreaOf(scene.Moving[i].Spot.Sphere));
        Map = _all.Depth;
    }

    /// <summary>Frees the map that includes moving things. The next such map begins as a copy of the map of standing things.</summary>
    public void LetGoOfMoving()
    {
        if (_all is null) return;
        _all.Dispose();
        _all = null;
        _different.Clear();
        _different.Add(View.Area);
    }

    public void Dispose()
    {
        _standing.Dispose();
        _all?.Dispose();
    }

    static RenderTarget CreateMap(GraphicsCard card, int size) => new(card, size, size, colour: null, depthFormat: InternalFormat.DepthComponent16);
}

/// <summary>
/// Darkens every place that little light of the sky reaches (ambient occlusion): streets between houses, the floor of a forest, and the feet of
/// walls. The shade is a blurred map of the heights of all things that stand still.
/// </summary>
internal sealed class ContactShade(GraphicsCard card, int size) : IDisposable
{
    // The reaches of the two blurs that make the shade.
    const float Narrow = 0.8f, Wide = 2.8f; // in units of the world

    readonly RenderTarget _heights = new(card, size, size, InternalFormat.Rgba16f); // the blur reads two of its channels
    readonly RenderTarget _across = new(card, size, size, InternalFormat.Rgba16f, depth: false);
    readonly RenderTarget _soft = new(card, size, size, InternalFormat.Rgba16f, depth: false);
    int _reach;

    public KeptView View { get; } = new(-Vector3.UnitY, size);

    public uint Map => _soft.Colour;

    /// <param name="space">the corners of the space that the map has to cover</param>
    /// <param name="roughly">see <see cref="KeptView.Hold"/></param>
    public void Draw(Scene scene, ReadOnlySpan<Vector3> space, bool roughly, WorldShaders shaders, CasterList casters)
    {
        View.Hold(space, roughly);
        foreach (var sphere in scene.Touched) View.Touch(sphere);
        if (!View.TakeStale(out var stale)) return;

        _heights.Use();
        using (new Scissor(card, View.Texels(stale)))
        {
            card.ClearColor(0, 0, 0, 0);
            card.Clear();
            card.Disable(EnableCap.CullFace);
            casters.Draw(scene, Cast.Standing, View, stale, Narrow / 4, shaders.Height);
        }

        card.Disable(EnableCap.DepthTest);
        shaders.Blur.Use();
        if (_reach == 0) _reach = shaders.Blur.Location("reach");
        using (new Scissor(card, View.Texels(stale.Grow(3 * Wide).Intersect(View.Area))))
        {
            Blur(_heights, _across, new(1f / size, 0));
            Blur(_across, _soft, new(0, 1f / size));
        }

        card.Enable(EnableCap.DepthTest);

        void Blur(RenderTarget from, RenderTarget to, Vector2 direction)
        {
            to.Use();
            card.Bind(from.Colour);
            shaders.Blur.Set(_reach, new(direction, Narrow / View.Texel, Wide / View.Texel));
            shaders.FillPicture();
        }
    }

    public void Dispose()
    {
        _heights.Dispose();
        _across.Dispose();
        _soft.Dispose();
    }
}

/// <summary>Limits all drawing to a part of the picture until this object is disposed.</summary>
internal readonly ref struct Scissor
{
    readonly GraphicsCard _card;

    public Scissor(GraphicsCard card, (int X, int Y, int Width, int Height) area)
    {
        _card = card;
        card.Enable(EnableCap.ScissorTest);
        card.Scissor(area.X, area.Y, (uint)area.Width, (uint)area.Height);
    }

    public void Dispose() => _card.Disable(EnableCap.ScissorTest);
}
