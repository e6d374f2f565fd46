using System.Numerics;
using Raylib_cs;

namespace Ostrevia.Engine;

/// <summary>Draws a world as its camera sees it.</summary>
internal sealed class WorldRenderer(World world, WorldShaders shaders) : IDisposable
{
    const float Far = 900, MostSoftwarePixels = 960 * 540;
    static readonly Vector3 ToSun = Vector3.Normalize(new(-0.62f, 0.95f, -0.60f));

    readonly ViewList _view = new(shaders);
    readonly CasterList _casters = new(shaders);
    readonly ContactShade _shade = new(world.IsTransparent ? 256 : 1024);
    readonly Vector4[] _scene = new Vector4[15];
    readonly SunShadow _shadow = new(ToSun, world.IsTransparent ? 1024 : GameWindow.HasGraphicsCard ? 4096 : 2048);
    RenderTarget? _small;

    Projection View => Projection.Perspective(world.Camera, MathF.Min(4, world.Camera.Distance / 5), Far);

    public int DrawCalls => _view.DrawCalls;
    public long Triangles => _view.Triangles;

    /// <summary>Draws into the window; in low quality a smaller picture that is stretched over it.</summary>
    public void DrawToWindow(int width, int height, Quality quality, float time)
    {
        if (quality is Quality.High)
        {
            Draw(null, width, height, quality, time);
            return;
        }

        // Without a graphics card a very large window costs no more than a large one.
        float share = GameWindow.HasGraphicsCard ? 0.6f : MathF.Min(0.6f, MathF.Sqrt(MostSoftwarePixels / ((float)width * height)));
        (int small, int low) = ((int)(width * share), (int)(height * share));
        if (_small?.Width != small || _small.Height != low)
        {
            _small?.Dispose();
            _small = new RenderTarget(small, low);
        }

        Draw(_small, small, low, quality, time);
        Rlgl.DisableColorBlend();
        Bind(0, _small.Colour);
        shaders.Copy.Use();
        shaders.FillPicture();
        Rlgl.EnableColorBlend();
        LeaveToOthers();
    }

    /// <summary>Draws into a picture, or into the window.</summary>
    public void Draw(RenderTarget? target, int width, int height, Quality quality, float time)
    {
        Prepare(quality);

        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        Span<Vector3> space = stackalloc Vector3[8];
        FindLitSpace(space);
        _shade.Draw(world.Scene!, space[..4], shaders, _casters);
        _shadow.Draw(world.Scene!, space, shaders, _casters);
        world.Scene!.Touched.Clear();
        _view.Upload();
        Describe(width, height, time);
        DrawView(target, width, height, quality);
    }

    /// <summary>Draws what was last collected.</summary>
    internal void DrawView(RenderTarget? target, int width, int height, Quality quality)
    {
        Rlgl.EnableDepthTest();
        if (target is null)
        {
            Rlgl.DisableFramebuffer();
            Rlgl.Viewport(0, 0, width, height);
        }
        else
        {
            target.Use();
        }

        Bind(0, _shadow.Map);
        Bind(1, _shade.Map);
        Bind(2, shaders.Noise);
        if (world.IsTransparent) Rlgl.ClearColor(0, 0, 0, 0);
        else Rlgl.ClearColor(214, 226, 232, 255);
        Rlgl.ClearScreenBuffers();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(0);

        Draw(Surface.Solid);
        Draw(Surface.Ground);
        BlendOver();
        _view.DrawSeeThrough(shaders[quality, Surface.Solid], _scene);
        Draw(Surface.Water);
        Draw(Surface.Shade);
        Rlgl.DisableDepthMask();
        _view.DrawMarks(_scene);
        Draw(Surface.Glow);
        Draw(Surface.Cloud);
        LeaveToOthers();

        void Draw(Surface surface) => _view.DrawSurface(surface, shaders[quality, surface], _scene);
    }

    public void Dispose()
    {
        _view.Dispose();
        _casters.Dispose();
        _shade.Dispose();
        _shadow.Dispose();
        _small?.Dispose();
    }

    /// <summary>All that has to be done before the graphics card comes in.</summary>
    internal void Prepare(Quality quality)
    {
        var scene = world.Scene ??= new Scene(world);
        scene.Settle();
        _view.Collect(scene, new Sides(View), world.Camera.Position, quality);
    }

    /// <summary>What the maps of light have to cover: four corners on the ground, then four above them.</summary>
    void FindLitSpace(Span<Vector3> corners)
    {
        if (!world.IsTransparent)
        {
            world.Camera.GetGroundCorners(corners, 0.02f, -1);
            world.Camera.GetGroundCorners(corners[4..], 0.02f, MathF.Min(16, world.Camera.Position.Y / 2));
            return;
        }

        // A model by itself gets all the texels, however far the camera looks past it.
        var (min, max) = world.Scene!.BoundsOfCasters();
        for (int i = 0; i < 8; i++) corners[i] = new((i & 1) == 0 ? min.X : max.X, i < 4 ? min.Y : max.Y, (i & 2) == 0 ? min.Z : max.Z);
    }

    /// <summary>Fills the list that scene.glsl reads.</summary>
    void Describe(int width, int height, float time)
    {
        var camera = world.Camera;
        var (shadow, shade) = (_shadow.View, _shade.View);
        var (sun, view) = (shadow.Projection, View);
        _scene[0] = new(camera.Position, time);
        _scene[1] = new(ToSun, world.Dimming);
        _scene[2] = new(world.Land.Min, world.Land.Max.X, world.Land.Max.Y);
        _scene[3] = new(world.Ambient.R, world.Ambient.G, world.Ambient.B, world.IsTransparent ? 1e6f : MathF.Max(85, camera.Distance));
        _scene[4] = new(shadow.Texel, 0.16f / shadow.Area.Width, 0.06f / shadow.Depth, 0);
        _scene[5] = new(shade.Area.Min, 1 / shade.Area.Width, 1 / shade.Area.Height);
        _scene[6] = new(width, height, world.IsTransparent ? 0 : 1, 0);
        _scene[7] = view.X;
        _scene[8] = view.Y;
        _scene[9] = view.Z;
        _scene[10] = view.W;
        _scene[11] = sun.X;
        _scene[12] = sun.Y;
        _scene[13] = sun.Z;
        _scene[14] = sun.W;
    }

    /// <summary>Colours over each other, and opacities added up where there is nothing behind.</summary>
    static void BlendOver()
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    static void Bind(int slot, uint texture)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
    }

    /// <summary>Puts back what the interface expects.</summary>
    static void LeaveToOthers()
    {
        Rlgl.EnableDepthMask();
        Rlgl.DisableDepthTest();
        Rlgl.SetCullFace(1);
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }
}
