/*
 * Writes live values over the game as labels. In each frame Update hands the real length of the
 * frame to Read and shows the text that comes back, so a subclass that wants no change returns the
 * present Text. Subclasses keep their own state between frames. The touch readout also listens to
 * events of the player control, which set flags that the next Read prints.
 */
using System.Globalization;
using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The base of texts at an edge of the screen that are written anew in each frame.</summary>
public abstract class DebugReadout : Label, IUpdated
{
    protected DebugReadout(Vector2 corner, Vector2 position) : base("", DebugView.Outlined)
    {
        At = corner;
        Position = position;
        TakesTaps = false;
    }

    /// <summary>
    /// Needs a stage, so it may run only while the label is on one.
    /// </summary>
    public void Update(FrameTime time) => Text = Read(Stage!.RealFrameSeconds);

    protected abstract string Read(float seconds);
}

/// <summary>Shows how many frames are drawn in a second, as an average over half a second.</summary>
public sealed class DebugFPSCounter() : DebugReadout(Corner.TopLeft, new(5, -5))
{
    const float UpdateInterval = 0.5f;

    float _seconds;
    int _frames;

    protected override string Read(float seconds)
    {
        _seconds += seconds;
        _frames++;
        // Until half a second has gathered, the old text stays; at first that is the empty one.
        if (_seconds < UpdateInterval) return Text;

        // Divides by the time that really passed, not by the interval: 20 frames in 0.5 s give
        // 40.00, and one frame of 2 s gives 0.50.
        float fps = _frames / _seconds;
        _seconds = 0;
        _frames = 0;
        return string.Create(CultureInfo.InvariantCulture, $"{fps:0.00}FPS");
    }
}

/// <summary>Shows how the game understands the pointer and the keys. The text becomes red at each tap, and then fades back.</summary>
public sealed class TouchLogger : DebugReadout
{
    /// <summary>
    /// Tap flags are cleared at frames 200, 400 and so on, not 200 frames after the tap, so a flag
    /// may show only briefly.
    /// </summary>
    const int AvgLength = 10, FramesOfTapFlags = 200;

    readonly IPlayerControl _control;
    readonly (Vector2 Pan, float Rotation, float Tilt, float Zoom)[] _latest = new (Vector2, float, float, float)[AvgLength];
    int _frame;
    bool _drag, _tapped, _longTapped, _doubleTapped;

    public TouchLogger(IPlayerControl control) : base(Corner.Left, new(400, 0))
    {
        _control = control;
        control.Tapped += OnTapped;
        control.LongTapped += OnLongTapped;
        control.DoubleTap += OnDoubleTapped;
        control.DragStarted += OnDragStarted;
        control.DragFinished += OnDragFinished;
    }

    protected override string Read(float seconds)
    {
        // The array is a ring: the eleventh reading overwrites the first. Until ten are in, the
        // empty slots count as zero, so a steady zoom of 1 reads 0.10 after one frame.
        _latest[_frame++ % AvgLength] = (_control.Pan, _control.Rotation, _control.Tilt, _control.Zoom);
        if (_frame % FramesOfTapFlags == 0) _tapped = _longTapped = _doubleTapped = false;
        // The share is capped at 1, so a very long frame ends the fade at white.
        Tint = Tint?.Mix(Colour.White, Math.Min(seconds, 1));
        return $"""
            Frame:{_frame}
            Active:{_control.Active}
            Drag:{_drag}
            Tapped:{_tapped}
            Long Tapped:{_longTapped}
            Dbl Tapped:{_doubleTapped}
            Position:{_control.Position:0}
            Pan:{_latest.Aggregate(Vector2.Zero, (sum, frame) => sum + frame.Pan) / AvgLength:0.000}
            Rotation:{_latest.Average(frame => frame.Rotation):0.00}
            Tilt:{_latest.Average(frame => frame.Tilt):0.00}
            Zoom:{_latest.Average(frame => frame.Zoom):0.00}
            """;
    }

    /// <summary>
    /// The control would otherwise go on calling this label after its end.
    /// </summary>
    protected override void Destroyed()
    {
        _control.Tapped -= OnTapped;
        _control.LongTapped -= OnLongTapped;
        _control.DoubleTap -= OnDoubleTapped;
        _control.DragStarted -= OnDragStarted;
        _control.DragFinished -= OnDragFinished;
        base.Destroyed();
    }

    void OnTapped()
    {
        _tapped = true;
        Tint = DebugView.Red;
    }

    void OnLongTapped() => _longTapped = true;
    void OnDoubleTapped() => _doubleTapped = true;
    /// <summary>
    /// Unlike the tap flags, this one lasts until the drag finishes.
    /// </summary>
    void OnDragStarted() => _drag = true;
    void OnDragFinished() => _drag = false;
}
