using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A separate space with a camera and a ground: the city, or the stage of a showcase. Everything that can be seen or hit in this space is a
/// descendant of this node.
/// </summary>
public sealed class World : Node3D
{
    static readonly Comparison<RayHit> NearestFirst = (a, b) => a.Distance.CompareTo(b.Distance);

    readonly HashSet<object> _covers = [];

    public World()
    {
        Ground = new Collider(new(20_000, 10, 20_000), new(0, -5, 0)) { Name = "ground" };
        Displaced(true);
        Add(Ground);
    }

    public Camera Camera { get; } = new();

    /// <summary>The ground, at height 0. Every ray that points down hits at least the ground.</summary>
    public Collider Ground { get; }

    /// <summary>The land of the city, seen from above: x and z. Beyond it the ground fades into haze.</summary>
    public Rect Land { get; set; } = Rect.Between(new(-48, 0), new(0, 48));

    /// <summary>The tint of the light that comes from the sky. This light reaches the shade, too.</summary>
    public Colour Ambient { get; set; } = Colour.White;

    /// <summary>How much the colours of the world are dimmed, from 0 to 1. Nodes that stay bright keep their colours.</summary>
    public float Dimming { get; set; }

    /// <summary>Whether windows or the loading screen cover the world. A covered world goes on, but is not drawn.</summary>
    public bool IsCovered => _covers.Count > 0;

    /// <summary>Whether nothing is drawn behind the things of this world.</summary>
    internal bool IsTransparent { get; init; }

    internal Scene? Scene { get; set; }
    internal WorldRenderer? Renderer { get; private set; }

    internal bool HasRestedForLong => IsCovered || (Renderer?.HasRestedForLong ?? true);
    internal List<Collider> Colliders { get; } = [];

    /// <summary>Stops drawing the world until every owner who has covered it has also uncovered it.</summary>
    public void Cover(object owner) => _covers.Add(owner);

    public void Uncover(object owner) => _covers.Remove(owner);

    /// <summary>Finds all colliders on a ray, the nearest first.</summary>
    /// <param name="hits">the list for the colliders that were found, which is emptied first</param>
    public void Raycast(Ray ray, List<RayHit> hits)
    {
        hits.Clear();
        foreach (var collider in Colliders)
            if (collider.IsHit(ray, out var hit)) hits.Add(hit);
        hits.Sort(NearestFirst);
    }

    internal void Draw(WorldShaders shaders, int width, int height)
    {
        if (IsCovered)
        {
            Scene?.Settle();
            Renderer?.Cover();
            return;
        }

        Renderer ??= new(this, shaders);
        var quality = Stage!.Display.Quality;
        float time = (float)(Stage.Now % 10_000);
        if (Parent is not WorldView view)
        {
            Renderer.DrawToWindow(width, height, quality, time);
            return;
        }

        if (view.IsAlwaysSharp) quality = Quality.High;
        if (view.PictureFor(shaders.Card, Stage.Device.PixelsPerPoint) is not { } picture) return;

        Renderer.DrawSmoothly(picture, quality, time);
    }

    protected override void SwitchedOn() => Stage!.Worlds.Add(this);

    /// <summary>
    /// Frees the large pictures that drawing needs. A hidden window is kept for the next time, and would otherwise keep these pictures, too.
    /// </summary>
    protected override void SwitchedOff()
    {
        Stage!.Worlds.Remove(this);
        Renderer?.Dispose();
        Renderer = null;
    }

    protected override void Entered()
    {
        base.Entered();
        Stage!.Input.Add(SeeScreen);
        SeeScreen(default);
    }

    protected override void Destroyed()
    {
        Stage?.Input.Remove(SeeScreen);
        base.Destroyed();
    }

    void SeeScreen(FrameTime time) => Camera.ScreenSize = (Parent as WorldView)?.Size ?? Stage!.Device.ScreenSize;
}
