using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// The whole interface of a stage. It has the shape of the window and is never smaller than 1920 x 1080 points. All views count in these
/// points, and none in pixels.
/// </summary>
public sealed class RootCanvas : Canvas
{
    readonly Queue<View> _changed = new();
    readonly Layers _layers = new();
    Vector2 _windowSize;
    bool _resized;

    public RootCanvas()
    {
        Name = "interface";
        Order = 0;
        At = Corner.BottomLeft;
        Size = _windowSize = new(1920, 1080);
        Pointer = new Pointer(this);
        Keyboard = new Keyboard();
    }

    public Pointer Pointer { get; }
    public Keyboard Keyboard { get; }

    /// <summary>Raised when the window has another size: late in the frame, before the layout.</summary>
    public event Action? ScreenChanged;

    /// <summary>Raised in each frame, when every view stands where it will be drawn. Views that follow other views need this event.</summary>
    public event Action? Settled;

    /// <summary>Raised when the click on a button should be heard.</summary>
    public event Action? ClickHeard;

    /// <summary>Finds the view that a pointer at this point of the screen would meet.</summary>
    public View? FindAt(Vector2 point)
    {
        _layers.Sort();
        for (int i = _layers.Count - 1; i >= 0; i--)
        {
            var above = _layers.Above(i, ScreenBounds);
            if (above is { Shown: true, TakesTaps: true } && above.Clip.Contains(point) && _layers[i].FindInTree(point) is { } found) return found;
        }

        return null;
    }

    /// <summary>Returns which actions at this point of the screen the interface keeps away from the world.</summary>
    public Covering CoveringAt(Vector2 point) => Pointer.CoveringOf(FindAt(point));

    /// <summary>Draws the whole interface, from back to front.</summary>
    public void Draw(Painter painter)
    {
        _layers.Sort();
        for (int i = 0; i < _layers.Count; i++)
        {
            var above = _layers.Above(i, ScreenBounds);
            (painter.Clip, painter.Opacity) = (above.Clip, above.Opacity);
            if (above.Shown) _layers[i].DrawTree(painter);
        }
    }

    internal void PlayClick() => ClickHeard.CallEach();

    internal void LayOutLater(View view)
    {
        if (view.WaitsForLayout) return;
        view.WaitsForLayout = true;
        _changed.Enqueue(view);
    }

    /// <summary>
    /// Lays out all views that have changed. This may change other views, which are then laid out, too. Views that change again and again have
    /// to wait for the next frame.
    /// </summary>
    internal void LayOutChanged()
    {
        for (int left = 1000 + 10 * _changed.Count; left > 0 && _changed.TryDequeue(out var view); left--)
        {
            view.WaitsForLayout = false;
            if (view.IsOn) view.LayOut();
        }
    }

    internal void Show(Canvas canvas) => _layers.Add(canvas);

    internal void Hide(Canvas canvas) => _layers.Remove(canvas);

    protected override void Entered()
    {
        base.Entered();
        Stage!.Input.Add(ReadDevice);
        Stage.Layout.Add(EndFrame);
    }

    protected override void Destroyed()
    {
        Stage?.Input.Remove(ReadDevice);
        Stage?.Layout.Remove(EndFrame);
        base.Destroyed();
    }

    void ReadDevice(FrameTime time)
    {
        var device = Stage!.Device;
        if (device.WindowSize != _windowSize && !device.Minimised)
        {
            _windowSize = device.WindowSize;
            Size = device.ScreenSize;
            _resized = true;
        }

        Keyboard.Read(device);
        Pointer.Read(device, time.Delta);
    }

    void FollowScreen()
    {
        var labels = new List<Label>();
        FindAll(labels);
        foreach (var label in labels) label.FollowScreen();
        ScreenChanged.CallEach();
    }

    void EndFrame(FrameTime time)
    {
        if (_resized) FollowScreen();
        _resized = false;
        LayOutChanged();
        Settled.CallEach();
        Stage!.Display.Caret = Keyboard.Focus?.Caret;
    }
}
