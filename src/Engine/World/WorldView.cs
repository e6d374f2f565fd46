using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// Shows a small world of its own inside a rectangle of the interface. The interface is seen behind the things in this world.
/// </summary>
public class WorldView : View
{
    RenderTarget? _picture;
    bool _isDrawn;

    public WorldView() => World = Add(new World { IsTransparent = true });

    public World World { get; }

    /// <summary>Whether the world is drawn in high quality even if the rest of the game is not.</summary>
    public bool IsAlwaysSharp { get; init; }

    /// <summary>
    /// Whether the world is drawn only after <see cref="Redraw"/> and when its size changes. This suits a world that mostly stands still.
    /// </summary>
    public bool KeepsPicture { get; init; }

    public void Redraw() => _isDrawn = false;

    /// <summary>
    /// Returns the picture into which the world has to be drawn, in the size that the view has on the screen. Returns null while the kept
    /// picture is still right.
    /// </summary>
    internal RenderTarget? PictureFor(GraphicsCard card, float pixelsPerPoint)
    {
        var size = Vector2.Clamp(Vector2.Round(Size * pixelsPerPoint), Vector2.One, new(RenderTarget.Largest));
        if (_isDrawn && _picture?.Width == (int)size.X && _picture.Height == (int)size.Y) return null;
        _isDrawn = KeepsPicture;
        return RenderTarget.Sized(ref _picture, card, (int)size.X, (int)size.Y, depth: false);
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (_picture is not null) painter.Draw((int)_picture.Colour, Bounds);
    }

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        _picture?.Dispose();
        _picture = null;
    }
}

/// <summary>An invisible ground that shows only the shadows on it.</summary>
public sealed class ShadowGround : MeshNode
{
    const float Side = 200;

    static readonly Mesh Square = new(new(
        [Corner(-Side, -Side), Corner(-Side, Side), Corner(Side, Side), Corner(Side, -Side)], [0, 1, 2, 0, 2, 3]), material: Material.Shade);

    public ShadowGround() : base(Square) => Shadow = Shadow.None;

    static Vertex Corner(float x, float z) => new(new(x, 0, z), 127 << 8, ~0u, 0);
}
