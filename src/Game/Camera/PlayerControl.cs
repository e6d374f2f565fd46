using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// What the player's hands ask of the city: mouse, wheel, touchpad and keys as a few gestures, raised once a frame and
/// always in the same order. What is meant for the interface never comes through here.
/// </summary>
public interface IPlayerControl
{
    event Action DragFinished;
    event Action Tapped;

    /// <summary>Follows the second tap.</summary>
    event Action DoubleTap;

    /// <summary>The button is still down. The drag ends, and another begins at once for whoever wants it now.</summary>
    event Action LongTapped;

    /// <summary>With each press on the map, also when it turns out to be a tap.</summary>
    event Action DragStarted;

    /// <summary>The player begins to move over the map with the keys.</summary>
    event Action PanStarted;

    /// <summary>The back key.</summary>
    event Action OnCancel;

    /// <summary>In each frame, from 0 to 1.</summary>
    event Action<float> LongTapProgressChanged;

    /// <summary>Where the pointer is, in points from the lower left corner of the screen.</summary>
    Vector2 Position { get; }

    /// <summary>The pointer lies on the map, and the map may be touched.</summary>
    bool Active { get; }

    /// <summary>Seconds of this frame with a key held down, to the right and up.</summary>
    Vector2 Pan { get; }

    /// <summary>Notches of the wheel in this frame, or as much from the keys; away from the city is positive.</summary>
    float Zoom { get; }

    /// <summary>The wheel turns, and goes where the pointer is.</summary>
    bool ZoomsAtPointer { get; }

    /// <summary>Degrees in this frame; to the right is positive.</summary>
    float Rotation { get; }

    /// <summary>Degrees in this frame; a steeper look is positive.</summary>
    float Tilt { get; }

    void Enable();
    void Disable();

    /// <summary>A drag that has begun on the interface goes on as one of the map.</summary>
    void TakeOverDrag();
}

public sealed class DelayedInputSystemControl(PlayerInput input, GameState state) : IPlayerControl
{
    /// <summary>Points that a tap may tremble.</summary>
    const float TAP_DRAG_DISTANCE = 15;

    // In seconds. A press that is too long for a tap and ends before it is a long one does nothing.
    const float LongestTap = 0.5f, LongTap = 1, LongestBetweenTaps = 0.4f;

    const float DegreesPerPoint = 0.2f;

    // For each second that a key is held.
    const float NotchesOfKeys = 9, TurnOfKeys = 100, TiltOfKeys = 40;

    bool _enabled, _touches, _mayBeTap, _isDragging, _isLong, _takesOver, _right, _turns, _pans;
    float _progress, _sinceTap;
    Vector2 _tappedAt;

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
    public Vector2 Pan { get; private set; }
    public float Zoom { get; private set; }
    public bool ZoomsAtPointer { get; private set; }
    public float Rotation { get; private set; }
    public float Tilt { get; private set; }

    Pointer Pointer => input.Pointer;
    bool MapIsFree => _enabled && !state.TutorialLeads;

    /// <summary>Where a tap may end that has begun as one.</summary>
    bool IsInPlace => Pointer.Covered is Covering.Nothing && Vector2.Distance(Pointer.PressedAt, Position) < TAP_DRAG_DISTANCE;

    public void Enable() => _enabled = true;

    public void Disable() => _enabled = false;

    public void TakeOverDrag() => _takesOver = true;

    public void Tick(float seconds)
    {
        _sinceTap += seconds;
        ReadKeys(seconds);
        ReadWheelAndTurn();

        // Another button beside the left one is a second finger: it ends the drag, and no tap comes of it.
        bool touches = MapIsFree && Pointer.Buttons is PointerButtons.Left;
        if (_touches && !touches) LetGo();
        else if (!_touches && touches) Press();
        else if (touches) Hold();
        _touches = touches;

        if (_enabled && input.Back && !state.TutorialLeads) OnCancel.CallEach();
        LongTapProgressChanged.CallEach(_progress);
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
        Pan = pan * time;
        Zoom = -zoom * time * NotchesOfKeys;
        Rotation = turn * time * TurnOfKeys;
        Tilt = tilt * time * TiltOfKeys;

        bool pans = Pan != default;
        if (pans && !_pans) PanStarted.CallEach();
        _pans = pans;
    }

    void ReadWheelAndTurn()
    {
        ZoomsAtPointer = Active && Pointer.Wheel != 0;
        if (ZoomsAtPointer) Zoom -= Pointer.Wheel;

        bool right = (Pointer.Buttons & PointerButtons.Right) != 0;
        if (!right || !_right) _turns = right && Active;
        _right = right;
        if (!_turns || !MapIsFree) return;
        Rotation -= Pointer.Moved.X * DegreesPerPoint;
        Tilt -= Pointer.Moved.Y * DegreesPerPoint;
    }

    void Press()
    {
        _isLong = false;
        _mayBeTap = Pointer is { Covered: Covering.Nothing, HeldFor: 0 };
        if (Active) Grab();
    }

    void Hold()
    {
        if (_takesOver && !_isDragging) Grab();
        _mayBeTap &= IsInPlace;
        _progress = _mayBeTap ? MathF.Min(Pointer.HeldFor / LongTap, 1) : 0;
        if (_progress < 1 || _isLong) return;

        _isLong = true;
        LongTapped.CallEach();
        Release();
        Grab();
    }

    void LetGo()
    {
        _progress = 0;
        _takesOver = false;
        Release();
        bool isTap = _mayBeTap && IsInPlace && MapIsFree && Pointer.Buttons is PointerButtons.None && Pointer.HeldFor < LongestTap;
        if (!isTap) return;

        bool isSecond = _sinceTap < LongestBetweenTaps && Vector2.Distance(_tappedAt, Position) < TAP_DRAG_DISTANCE;
        _sinceTap = isSecond ? LongestBetweenTaps : 0;
        _tappedAt = Position;
        Tapped.CallEach();
        if (isSecond) DoubleTap.CallEach();
    }

    void Grab()
    {
        _isDragging = true;
        _takesOver = false;
        DragStarted.CallEach();
    }

    void Release()
    {
        if (!_isDragging) return;
        _isDragging = false;
        DragFinished.CallEach();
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
