using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Turns mouse, wheel, touchpad and keys into a few gestures on the city. Input for the interface is left out.</summary>
public interface IPlayerControl
{
    event Action DragFinished;
    event Action Tapped;

    /// <summary>Raised after the second of two quick taps.</summary>
    event Action DoubleTap;

    /// <summary>
    /// Raised during a long tap, while the button is still down. The present drag then ends, and a new one begins at once, so that a listener
    /// can take over the new one.
    /// </summary>
    event Action LongTapped;

    /// <summary>
    /// Raised at each press on the map, because every press may become a drag. It is raised even when the press turns out to be a tap.
    /// </summary>
    event Action DragStarted;

    /// <summary>Raised when the player begins to move over the map with the keys.</summary>
    event Action PanStarted;

    /// <summary>Raised when the player presses the back key, unless a tutorial has taken over the screen.</summary>
    event Action OnCancel;

    /// <summary>Raised in each frame with the progress of a long tap, from 0 to 1. The progress is 0 while no long tap is possible.</summary>
    event Action<float> LongTapProgressChanged;

    /// <summary>The place of the pointer, in points from the lower left corner of the screen.</summary>
    Vector2 Position { get; }

    /// <summary>
    /// Whether the player could now begin to drag the map at the place of the pointer. A part of the interface that takes only taps does not
    /// prevent this.
    /// </summary>
    bool Active { get; }

    /// <summary>Whether the pointer has moved during the present press, so that no tap will follow.</summary>
    bool IsDragging { get; }

    /// <summary>
    /// How the player moves the view with the keys in this frame. The two numbers say for how many seconds the view moves to the right and
    /// upwards. Negative numbers move it to the left and downwards.
    /// </summary>
    Vector2 Pan { get; }

    /// <summary>
    /// How far the player zooms in this frame, in steps of the wheel. Keys count in the same steps. A positive number moves away from the city.
    /// </summary>
    float Zoom { get; }

    /// <summary>Whether the zoom goes to the place of the pointer, as it does with the wheel.</summary>
    bool ZoomsAtPointer { get; }

    /// <summary>How far the view turns in this frame, in degrees. Positive turns to the right.</summary>
    float Rotation { get; }

    /// <summary>How far the view tilts in this frame, in degrees. Positive looks down more steeply.</summary>
    float Tilt { get; }

    void Enable();

    /// <summary>Lets the map take over a drag that has begun on the interface.</summary>
    void TakeOverDrag();

    // Nothing in the game uses the method below.
    void Disable();
}

public sealed class DelayedInputSystemControl(PlayerInput input, GameState state) : IPlayerControl
{
    /// <summary>How far the pointer may move during a tap, in points.</summary>
    const float TAP_DRAG_DISTANCE = 15;

    // Times in seconds. A press that is too long for a tap, but too short for a long tap, does nothing.
    const float LongestTap = 0.5f, LongTap = 1, LongestBetweenTaps = 0.4f;

    const float DegreesPerPoint = 0.2f;

    // How far the keys zoom, turn and tilt in a second: in steps of the wheel, and in degrees.
    const float NotchesOfKeys = 9, TurnOfKeys = 100, TiltOfKeys = 40;

    bool _enabled;
    Press _press;

    /// <summary>Whether the right button went down over the map. Null while the button is up.</summary>
    bool? _turnsMap;

    float _sinceTap;
    Vector2 _tappedAt;

    /// <summary>The state of the left button. Each press on the map counts as a drag from the start.</summary>
    enum Press
    {
        None,

        /// <summary>The press began on the interface, so the map does not hear of it.</summary>
        OnInterface,

        /// <summary>The press began on the interface, but the interface has given the rest of the drag to the map.</summary>
        HandedOver,

        /// <summary>The press can no longer become a tap, for example because the pointer has moved.</summary>
        Drag,

        /// <summary>The press may still become a tap or a long tap.</summary>
        InPlace,

        /// <summary>The long tap was raised, and the pointer is still in its place.</summary>
        LongTap,
    }

    public event Action? DragFinished;
    public event Action? Tapped;
    public event Action? DoubleTap;
    public event Action? LongTapped;
    public event Action? DragStarted;
    public event Action? PanStarted;
    public event Action? OnCancel;
    public event Action<float>? LongTapProgressChanged;

    public Vector2 Position => Pointer.Position;
    public bool Active => MapIsFree && Pointer.Covered is not Covering.Everything;
    public bool IsDragging { get; private set; }
    public Vector2 Pan { get; private set; }
    public float Zoom { get; private set; }
    public bool ZoomsAtPointer { get; private set; }
    public float Rotation { get; private set; }
    public float Tilt { get; private set; }

    Pointer Pointer => input.Pointer;
    bool MapIsFree => _enabled && !state.TutorialLeads;

    /// <summary>Whether the pointer is where a tap may end.</summary>
    bool IsInPlace => Pointer.Covered is Covering.Nothing && !IsDragging;

    public void Enable() => _enabled = true;

    public void Disable() => _enabled = false;

    public void TakeOverDrag()
    {
        if (_press is Press.OnInterface) _press = Press.HandedOver;
    }

    public void Tick(float seconds)
    {
        _sinceTap += seconds;
        ReadKeys(seconds);
        ReadWheel();
        ReadTurn();
        FollowPress();
        if (MapIsFree && input.Back) OnCancel.CallEach();
        LongTapProgressChanged.CallEach(_press is Press.InPlace or Press.LongTap ? MathF.Min(Pointer.HeldFor / LongTap, 1) : 0);
    }

    void ReadKeys(float seconds)
    {
        var pan = input.Navigate;
        var zoom = input.Zoom;
        var turn = input.Rotate;
        var tilt = input.Tilt;
        bool any = (pan, zoom, turn, tilt) != default && MapIsFree && !input.IsCovered;
        float time = any ? seconds : 0;
        if (pan != default) pan = Vector2.Normalize(pan);
        bool stood = Pan == default;
        Pan = pan * time;
        Zoom = -zoom * time * NotchesOfKeys;
        Rotation = turn * time * TurnOfKeys;
        Tilt = tilt * time * TiltOfKeys;
        if (stood && Pan != default) PanStarted.CallEach();
    }

    void ReadWheel()
    {
        ZoomsAtPointer = Active && Pointer.Wheel != 0;
        if (ZoomsAtPointer) Zoom -= Pointer.Wheel;
    }

    void ReadTurn()
    {
        bool isHeld = (Pointer.Buttons & PointerButtons.Right) != 0;
        _turnsMap = isHeld ? _turnsMap ?? Active : null;
        if (_turnsMap is not true || !MapIsFree) return;
        Rotation -= Pointer.Moved.X * DegreesPerPoint;
        Tilt -= Pointer.Moved.Y * DegreesPerPoint;
    }

    void FollowPress()
    {
        IsDragging = _press is not Press.None && (IsDragging || Vector2.Distance(Pointer.PressedAt, Position) >= TAP_DRAG_DISTANCE);

        // Another button beside the left one works like a second finger: the drag ends, and no tap follows.
        bool isHeld = MapIsFree && Pointer.Buttons is PointerButtons.Left;
        if (isHeld && _press is Press.None) Begin();
        else if (isHeld) Hold();
        else if (_press is not Press.None) LetGo();
    }

    void Begin()
    {
        if (!Active)
        {
            _press = Press.OnInterface;
            return;
        }

        // The left button may have been down for a while already, for example together with another button. Such a press is a drag, and never a
        // tap.
        _press = Pointer is { Covered: Covering.Nothing, HeldFor: 0 } ? Press.InPlace : Press.Drag;
        DragStarted.CallEach();
    }

    void Hold()
    {
        if (_press is Press.HandedOver)
        {
            _press = Press.Drag;
            DragStarted.CallEach();
        }

        if (_press is Press.InPlace or Press.LongTap && !IsInPlace) _press = Press.Drag;
        if (_press is Press.InPlace && Pointer.HeldFor >= LongTap)
        {
            _press = Press.LongTap;
            LongTapped.CallEach();
            DragFinished.CallEach();
            DragStarted.CallEach();
        }
    }

    void LetGo()
    {
        var press = _press;
        _press = Press.None;
        if (press is Press.OnInterface or Press.HandedOver) return;
        DragFinished.CallEach();
        if (press is Press.InPlace && IsInPlace && MapIsFree && Pointer is { Buttons: PointerButtons.None, HeldFor: < LongestTap }) Tap();
    }

    void Tap()
    {
        bool isSecond = _sinceTap < LongestBetweenTaps && Vector2.Distance(_tappedAt, Position) < TAP_DRAG_DISTANCE;
        _sinceTap = isSecond ? LongestBetweenTaps : 0;
        _tappedAt = Position;
        Tapped.CallEach();
        if (isSecond) DoubleTap.CallEach();
    }
}

public static class ControlInstaller
{
    public static void AddControlSystem(this ServicesSystem services)
    {
        var time = services.Get<ITimeService>();
        var screen = services.Get<IMainScene>().Interface;
        var state = services.Get<GameState>();
        var input = services.New<PlayerInput>();
        var control = new DelayedInputSystemControl(input, state);
        services.Add<IPlayerControl>(control);
        time.OnFrameUpdate += control.Tick;
        if (!state.IsDeveloper) return;

        var debugControl = new DebugControl(input, screen);
        services.Add<IDebugControl>(debugControl);
        time.OnFrameUpdate += debugControl.Tick;
    }
}
