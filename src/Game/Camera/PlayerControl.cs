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

    /// <summary>A tap that has ended on the interface in this frame is meant for the map.</summary>
    void TakeOverTap();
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

    bool _enabled;
    Press _press;

    /// <summary>Whether the right button went down over the map; null while it is up.</summary>
    bool? _turnsMap;

    float _sinceTap;
    Vector2 _tappedAt;

    /// <summary>What has become of the held left button so far. Each press on the map is a drag from the start.</summary>
    enum Press
    {
        None,

        /// <summary>It began on the interface, so the map does not hear of it.</summary>
        OnInterface,

        /// <summary>It began on the interface, which leaves the rest of the drag to the map.</summary>
        HandedOver,

        /// <summary>It has moved, or began where nothing can be tapped.</summary>
        Drag,

        /// <summary>It may yet become a tap or a long tap.</summary>
        InPlace,

        /// <summary>The long tap was raised, and the pointer is still in place.</summary>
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

    public void TakeOverDrag()
    {
        if (_press is Press.OnInterface) _press = Press.HandedOver;
    }

    public void TakeOverTap()
    {
        if (MapIsFree) Tap();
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
        // Another button beside the left one is a second finger: it ends the drag, and no tap comes of it.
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

        // After a second finger the button has been down for a while.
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
