using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A part of the interface with an own place in the drawing order of the whole. Canvases of equal order lie as
/// they stand in the tree; one without an order is drawn among its siblings.
/// </summary>
public class Canvas : View
{
    public int? Order { get; set; }

    /// <summary>Off: nothing in it is drawn or tapped, yet all goes on and keeps its own switches.</summary>
    public bool Visible { get; set; } = true;
}

/// <summary>
/// The whole interface of a stage. It is never smaller than 1920 x 1080 points and has the shape of the window;
/// nothing above it knows of pixels.
/// </summary>
public sealed class RootCanvas : Canvas
{
    public static readonly Vector2 Smallest = new(1920, 1080);

    public RootCanvas()
    {
        (Name, Order) = ("interface", 0);
        At = Corner.BottomLeft;
        Resize(Smallest);
    }

    readonly Queue<View> _changed = new();

    /// <summary>Size of the window in pixels.</summary>
    public Vector2 Window { get; private set; }

    public float PixelsPerPoint { get; private set; }

    public void Resize(Vector2 window)
    {
        if (window == Window || window.X < 1 || window.Y < 1) return;
        Window = window;
        float points = Math.Max(Smallest.X / window.X, Smallest.Y / window.Y);
        PixelsPerPoint = 1 / points;
        Size = window * points;
    }

    internal void LayOutLater(View view)
    {
        if (view.WaitsForLayout) return;
        view.WaitsForLayout = true;
        _changed.Enqueue(view);
    }

    /// <summary>Laying out may change more. What never comes to rest goes on in the next frame.</summary>
    internal void LayOutChanged()
    {
        for (int left = 1000 + 10 * _changed.Count; left > 0 && _changed.TryDequeue(out var view); left--)
        {
            view.WaitsForLayout = false;
            if (view.IsOn) view.LayOut();
        }
    }

    protected override void Entered()
    {
        base.Entered();
        Stage!.Layout.Add(LayOut);
    }

    protected override void Destroyed()
    {
        Stage?.Layout.Remove(LayOut);
        base.Destroyed();
    }

    void LayOut(FrameTime time) => LayOutChanged();
}
