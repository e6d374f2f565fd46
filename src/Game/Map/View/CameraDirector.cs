using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Lets the camera follow a target until the target is cleared or gone, or until another place is shown. Meanwhile the player can still zoom
/// and turn the view.
/// </summary>
public interface IFocusProvider
{
    /// <summary>Raised in each frame in which the camera looks at its target.</summary>
    event Action FocusOnObject;

    /// <param name="target">a function that tells where the target is now; it returns null when the target is gone</param>
    void SetTarget(Func<Vector3?> target);

    void ClearTarget();

    /// <summary>
    /// Moves the camera at once, because the target is about to jump to this position. The camera moves by the same distance, so that the
    /// target stays at the same point of the screen. Nothing happens without a target.
    /// </summary>
    void ForcePosition(Vector3 position);
}

/// <summary>Moves the camera to a place, to show it to the player.</summary>
public interface IMoveCameraToFocus
{
    /// <summary>
    /// Moves the camera to a place. The movement ends early when the player presses on the map or moves the view with the keys.
    /// </summary>
    /// <param name="time">the time in seconds after which most of the way is done</param>
    void MoveTo(Vector3 position, float time = 0.35f);

    void MoveTo(KeyObject thing)
    {
        if (thing.MapObject is { } place) MoveTo(place.Transform.Position);
    }
}

/// <summary>Decides who moves the camera: first a place that is being shown, then a target that the camera follows, then the player.</summary>
public sealed class CameraDirector : IFocusProvider, IMoveCameraToFocus
{
    const float InterpolationTime = 0.35f, Near = 0.1f;

    readonly ICameraSystem _camera;
    readonly CameraBounds _bounds;
    readonly IPlayerControl _control;

    Func<Vector3?>? _target;
    (Vector3 Position, float Time)? _move;
    Vector3 _velocity;

    public CameraDirector(ICameraSystem camera, CameraBounds bounds, IPlayerControl control)
    {
        _camera = camera;
        _bounds = bounds;
        _control = control;
        control.DragStarted += () => _move = null;
        control.PanStarted += () => _move = null;
    }

    public event Action? FocusOnObject;

    public void SetTarget(Func<Vector3?> target) => _target = target;

    public void ClearTarget() => _target = null;

    public void ForcePosition(Vector3 position)
    {
        if (_target?.Invoke() is { } target) _camera.Focus(_camera.Camera.Pivot + position - target);
    }

    public void MoveTo(Vector3 position, float time)
    {
        _move = (position, time);
        _target = null;
    }

    /// <summary>
    /// Moves the camera for one frame: towards the place that is being shown, or after the target, or else as the player wants. He can turn,
    /// tilt and zoom at any time.
    /// </summary>
    public void Tick(float seconds)
    {
        _camera.Rotate(_control.Rotation);
        _camera.Tilt(_control.Tilt);
        bool isLed = TryLead(seconds);
        _camera.Zoom(_control.Zoom, _control.ZoomsAtPointer && !isLed ? _control.Position : null);
        if (isLed) return;

        _velocity = default;
        _camera.Drag(_control.Position);
        _camera.Pan(_control.Pan);
    }

    bool TryLead(float seconds)
    {
        if (_move is { } move)
        {
            if (Lead(move.Position, move.Time, seconds)) _move = null;
            return true;
        }

        if (_target is null) return false;
        if (_target() is not { } place)
        {
            ClearTarget();
            return false;
        }

        if (Lead(place, InterpolationTime, seconds)) FocusOnObject.CallEach();
        return true;
    }

    /// <summary>Moves the camera towards a place. Returns true when the camera is there, or as near as it may go.</summary>
    bool Lead(Vector3 place, float time, float seconds)
    {
        place = _bounds.Restrict(place);
        _camera.Focus(SmoothDamp.Step(_camera.Camera.Pivot, place, ref _velocity, time, float.MaxValue, seconds));
        return Vector3.Distance(_camera.Camera.Pivot, place) < Near;
    }
}

/// <summary>
/// Lets the camera follow an object until the player presses on the map, moves the view with the keys, or presses the back key.
/// </summary>
public interface ITraceableService
{
    /// <summary>Raised in each frame in which the camera looks at the object or the place that it follows.</summary>
    event Action OnFocusOnObject;

    /// <summary>Raised when the player has pressed on the map, moved the view with the keys, or pressed the back key.</summary>
    event Action OnFocusLost;

    /// <summary>The object that the camera was last asked to show. Null before the first one, and after <see cref="OnFocusLost"/>.</summary>
    KeyObject? Traced { get; }

    void TraceThis(KeyObject keyObject);
}

public sealed class TraceableService : ITraceableService
{
    readonly IFocusProvider _focusProvider;

    public TraceableService(IFocusProvider focusProvider, IPlayerControl control)
    {
        _focusProvider = focusProvider;
        control.Tapped += StopTrace;
        control.LongTapped += StopTrace;
        control.DragStarted += StopTrace;
        control.PanStarted += StopTrace;
        control.OnCancel += StopTrace;
        focusProvider.FocusOnObject += () => OnFocusOnObject.CallEach();
    }

    public event Action? OnFocusOnObject;
    public event Action? OnFocusLost;

    public KeyObject? Traced { get; private set; }

    public void TraceThis(KeyObject keyObject)
    {
        Traced = keyObject;
        _focusProvider.SetTarget(keyObject.GetFocusProvider());
    }

    void StopTrace()
    {
        Traced = null;
        _focusProvider.ClearTarget();
        OnFocusLost.CallEach();
    }
}
