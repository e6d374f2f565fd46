using System.Numerics;
using Silk.NET.OpenGL;

namespace Ostrevia.Engine;

/// <summary>The size of a whole picture in pixels, and the pixel of that picture that lies in the lower left corner of the target.</summary>
internal readonly record struct PictureFrame(Vector2 Size, Vector2 From = default);

/// <summary>Draws a world as its camera sees it.</summary>
internal sealed class WorldRenderer(World world, WorldShaders shaders) : IDisposable
{
    const float Far = 900;
    static readonly Vector3 ToSun = Vector3.Normalize(new(-0.62f, 0.95f, -0.60f));

    readonly GraphicsCard _card = shaders.Card;
    readonly ViewList _view = new(shaders);
    readonly CasterList _casters = new(shaders);
    readonly ContactShade _shade = new(shaders.Card, world.IsTransparent ? 256 : shaders.Card.IsReal ? 1024 : 512);
    readonly Vector4[] _scene = new Vector4[16];
    readonly SunShadow _shadow = new(shaders.Card, ToSun, world.IsTransparent ? 1024 : shaders.Card.IsReal ? 4096 : 2048);
    KeptPicture? _kept;
    RenderTarget? _imprint;

    public Projection View => Projection.Perspective(world.Camera, MathF.Min(4, world.Camera.Distance / 5), Far);

    public int DrawCalls => _view.DrawCalls;
    public long Triangles => _view.Triangles;

    /// <summary>Whether the picture in the window is as fine as it can be.</summary>
    public bool IsSharp => _kept?.IsSharp ?? true;

    /// <summary>
    /// Whether the camera has rested for so long that it is not likely to move again at once. Always true without a <see cref="KeptPicture"/>.
    /// </summary>
    public bool HasRestedForLong => _kept?.HasRestedForLong ?? true;

    /// <summary>
    /// Draws the world into the window. A graphics card in high quality draws everything in each frame. Otherwise <see cref="KeptPicture"/>
    /// draws as little as possible.
    /// </summary>
    public void DrawToWindow(int width, int height, Quality quality, float time)
    {
        if (quality is Quality.High && _card.IsReal)
        {
            _kept?.Dispose();
            _kept = null;
            Draw(null, width, height, quality, time);
            return;
        }

        // New light maps take as long as ten frames. So low quality keeps the old ones while the camera moves, though shadows may then be
        // missing near the edges.
        _kept ??= new(this, world, shaders);
        Begin(time, wind: 0, hasVeil: quality is Quality.High, hasRoughLight: quality is Quality.Low && _kept.IsMoving);
        _kept.DrawToWindow(width, height, quality);
        End();
    }

    /// <summary>Draws the whole world into a picture, or into the window when "target" is null.</summary>
    public void Draw(RenderTarget? target, int width, int height, Quality quality, float time)
    {
        Begin(time, wind: time, hasVeil: !world.IsTransparent, hasRoughLight: false);
        Collect(View, quality, Layer.All);
        DrawCollected(target, new(new(width, height)), quality, Layer.All);
        End();
    }

    /// <summary>
    /// Draws the world into a picture. In high quality, the world is first drawn as a draft of twice the width and height, and each pixel
    /// becomes the mean of four. That smooths the edges. A draft of the whole picture would take four times the memory of the picture. So
    /// without a graphics card, one strip of the picture is drawn after the other.
    /// </summary>
    public void DrawSmoothly(RenderTarget picture, Quality quality, float time)
    {
        int samples = quality is Quality.High ? 2 : 1, strips = _card.IsReal ? 1 : 4;
        int width = Math.Min(samples * picture.Width, RenderTarget.Largest), height = (picture.Height + strips - 1) / strips;
        var draft = shaders.DraftOf(width, Math.Min(samples * height, RenderTarget.Largest));
        float scale = (float)draft.Height / height;

        Begin(time, wind: time, hasVeil: !world.IsTransparent, hasRoughLight: false);
        for (int bottom = 0; bottom < picture.Height; bottom += height)
        {
            var strip = new Rect(0, (float)bottom / picture.Height, 1, (float)height / picture.Height);
            Collect(View.Crop(strip), quality, Layer.All);
            DrawCollected(draft, new(new(width, scale * picture.Height), new(0, scale * bottom)), quality, Layer.All);
            draft.ShrinkInto(picture, bottom, height);
        }

        End();
    }

    /// <summary>Draws a layer of the world into a picture. Every layer but the lively one clears the picture first.</summary>
    /// <param name="part">
    /// the part of the picture that is needed, as shares from 0 to 1; whatever lies outside this part may be left out
    /// </param>
    /// <param name="frame">the place of the target within the whole picture; null when the target holds the whole picture</param>
    public void DrawLayer(RenderTarget target, Layer layer, Quality quality, Rect part, PictureFrame? frame = null)
    {
        Collect(View.Crop(part), quality, layer);
        DrawCollected(target, frame ?? new(new(target.Width, target.Height)), quality, layer);
    }

    /// <summary>Prepares the program that copies a picture of the standing things and adds the shadows of the moving ones.</summary>
    public void UsePassingShadow(RenderTarget still)
    {
        _card.Bind(still.Colour, still.Depth, _shadow.Map, _shadow.StandingMap);
        shaders.PassingShadow.Use(_scene);
    }

    /// <summary>
    /// Returns a ball that contains the ball around a thing, the shadow of the thing on the ground, and the shade around its foot.
    /// </summary>
    public static Vector4 WithShadow(Vector4 sphere)
    {
        const float shade = 3;
        var toGround = -ToSun * (MathF.Max(0, sphere.Y) / ToSun.Y);
        return new(sphere.AsVector3() + toGround / 2, sphere.W / ToSun.Y + toGround.Length() / 2 + shade);
    }

    /// <summary>Finds what the camera sees. The processor does this work before the graphics card begins.</summary>
    internal void Collect(in Projection view, Quality quality, Layer layer) => _view.Collect(world, new Sides(view), quality, layer);

    internal void DrawCollected(RenderTarget? target, PictureFrame frame, Quality quality, Layer layer)
    {
        _view.Upload();
        var (size, from) = frame;
        (_scene[6].X, _scene[6].Y) = (size.X, size.Y);
        _scene[15] = new(from, 0, 0);
        _card.Enable(EnableCap.DepthTest);
        if (target is null) _card.DrawInto(0, (int)size.X, (int)size.Y);
        else target.Use();
        _card.Viewport(-(int)from.X, -(int)from.Y, (uint)size.X, (uint)size.Y);

        _card.Bind(_shadow.Map, _shade.Map, shaders.Noise);
        if (layer is Layer.Still) _card.Bind(_shadow.StandingMap);
        _card.ClearColor(0, 0, 0, 0);
        if (layer is not Layer.Lively) _card.Clear();
        _card.Disable(EnableCap.Blend);
        _card.Enable(EnableCap.CullFace);
        _card.CullFace(TriangleFace.Front);

        if (layer is Layer.All && target is not null && !world.IsTransparent) DrawSolidsInTwoSteps(target, quality);
        else Draw(Material.Solid);
        Draw(Material.Ground);
        if (!world.IsTransparent && layer is not Layer.Lively) DrawSky(quality);
        BlendOver();
        _view.DrawSeeThrough(shaders[quality][Material.Solid], _scene);
        Draw(Material.Water);
        Draw(Material.Shade);
        _card.DepthMask(false);
        _view.DrawMarks(_scene);
        Draw(Material.Glow);
        Draw(Material.Cloud);
        _card.DepthMask(true);
        _card.Disable(EnableCap.CullFace);
        _card.Disable(EnableCap.Blend);

        void Draw(Material material) => _view.DrawMaterial(material, shaders[quality][material], _scene);
    }

    /// <summary>Frees the pictures that can quickly be made again. Called in each frame while the world is covered.</summary>
    public void Cover()
    {
        _kept?.Cover();
        _shadow.LetGoOfMoving();
    }

    /// <summary>Frees a large picture that is only needed while the whole world is drawn.</summary>
    public void LetGoOfImprint()
    {
        _imprint?.Dispose();
        _imprint = null;
    }

    public void Dispose()
    {
        _view.Dispose();
        _casters.Dispose();
        _shade.Dispose();
        _shadow.Dispose();
        _kept?.Dispose();
        _imprint?.Dispose();
    }

    /// <summary>
    /// Draws solids by deferred shading: first what each pixel shows, then the light on it. In a city most triangles are smaller than a few
    /// pixels or hidden by others. Without a graphics card, lighting all of them would take longer than everything else.
    /// </summary>
    void DrawSolidsInTwoSteps(RenderTarget target, Quality quality)
    {
        var imprint = RenderTarget.Sized(ref _imprint, _card, target.Width, target.Height, InternalFormat.Rgba32f, depth: false);
        target.UseWith(imprint.Colour);
        _card.Clear();
        _view.DrawMaterial(Material.Solid, shaders.Imprint, _scene);

        target.UseWith(target.Colour);
        _card.Bind(_shadow.Map, _shade.Map, shaders.Noise, imprint.Colour);
        _card.Disable(EnableCap.DepthTest);
        _card.Disable(EnableCap.CullFace);
        shaders[quality].LitImprint.Use(_scene);
        shaders.FillPicture();
        _card.Enable(EnableCap.CullFace);
        _card.Enable(EnableCap.DepthTest);
    }

    void DrawSky(Quality quality)
    {
        _card.Disable(EnableCap.CullFace);
        shaders[quality].Sky.Use(_scene);
        shaders.FillPicture();
        _card.Enable(EnableCap.CullFace);
    }

    /// <summary>Brings the scene and the light maps up to date.</summary>
    void Begin(float time, float wind, bool hasVeil, bool hasRoughLight)
    {
        var scene = world.Scene ??= new Scene(world);
        scene.Settle();

        // The sky has the same depth as an empty picture. With this setting, it is drawn there nevertheless.
        _card.DepthFunc(DepthFunction.Lequal);
        _card.Enable(EnableCap.DepthTest);
        _card.Disable(EnableCap.Blend);
        Span<Vector3> space = stackalloc Vector3[8];
        FindLitSpace(space);
        _shade.Draw(scene, space[..4], hasRoughLight, shaders, _casters);
        _shadow.Draw(scene, space, hasRoughLight, shaders, _casters);
        Describe(time, wind, hasVeil);
    }

    /// <summary>Finds the corners of the space that the light maps have to cover: first four on the ground, then four above them.</summary>
    void FindLitSpace(Span<Vector3> corners)
    {
        if (!world.IsTransparent)
        {
            world.Camera.GetGroundCorners(corners, 0.02f, -1);
            world.Camera.GetGroundCorners(corners[4..], 0.02f, MathF.Min(16, world.Camera.Position.Y / 2));
            return;
        }

        // When a model stands alone, the light maps cover only the model, however much more the camera sees.
        var (min, max) = world.Scene!.BoundsOfCasters();
        for (int i = 0; i < 8; i++) corners[i] = new((i & 1) == 0 ? min.X : max.X, i < 4 ? min.Y : max.Y, (i & 2) == 0 ? min.Z : max.Z);
    }

    /// <summary>Fills the list of numbers that the shader scene.glsl reads.</summary>
    void Describe(float time, float wind, bool hasVeil)
    {
        var camera = world.Camera;
        var (shadow, shade) = (_shadow.View, _shade.View);
        var (sun, view) = (shadow.Projection, View);
        _scene[0] = new(camera.Position, time);
        _scene[1] = new(ToSun, world.Dimming);
        _scene[2] = new(world.Land.Min, world.Land.Max.X, world.Land.Max.Y);
        _scene[3] = new(world.Ambient.R, world.Ambient.G, world.Ambient.B, Haze.Of(world).From);
        _scene[4] = new(shadow.Texel, 0.16f / shadow.Area.Width, 0.06f / shadow.Depth, 0);
        _scene[5] = new(shade.Area.Min, 1 / shade.Area.Width, 1 / shade.Area.Height);
        _scene[6] = new(0, 0, hasVeil ? 1 : 0, wind);
        _scene[7] = view.X;
        _scene[8] = view.Y;
        _scene[9] = view.Z;
        _scene[10] = view.W;
        _scene[11] = sun.X;
        _scene[12] = sun.Y;
        _scene[13] = sun.Z;
        _scene[14] = sun.W;
    }

    /// <summary>
    /// Makes see-through colours blend with the picture below them. Where the picture itself is see-through, they make it more opaque.
    /// </summary>
    void BlendOver()
    {
        _card.Enable(EnableCap.Blend);
        _card.BlendFuncSeparate(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha, BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    /// <summary>Ends the drawing of a world. Whatever is drawn next goes to the window.</summary>
    void End()
    {
        world.Scene!.Touched.Clear();
        _card.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }
}
