using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Moves the camera of the city. Most methods only note a movement, and the camera itself moves late in each frame.</summary>
public interface ICameraSystem
{
    /// <summary>
    /// The camera of the city. Other code may move it, too. The next movement then begins where that code has left the camera.
    /// </summary>
    Camera Camera { get; }

    /// <summary>
    /// Takes hold of the ground under a point of the screen. That ground stays under the pointer until <see cref="StopDrag"/>.
    /// </summary>
    void StartDrag(Vector2 position);

    void Drag(Vector2 position);

    /// <summary>Lets go of the ground. If the player has thrown the map, it glides on.</summary>
    void StopDrag();

    /// <summary>
    /// Moves the view over the map, as far as it would move in these seconds at its usual pace. A positive X moves the view to the right, and a
    /// positive Y moves it upwards.
    /// </summary>
    void Pan(Vector2 seconds);

    /// <param name="notches">the number of steps of the wheel; a positive number moves away from the city</param>
    /// <param name="towards">the point of the screen whose ground stays in place; null for the middle</param>
    void Zoom(float notches, Vector2? towards = null);

    /// <summary>
    /// Moves away from the city as far as needed to see the top of a thing while the camera looks at its foot. The camera never comes nearer.
    /// </summary>
    /// <param name="rise">the way from the foot to the top</param>
    void StepBack(Vector3 rise);

    /// <param name="degrees">the angle; a positive one turns the view to the right</param>
    void Rotate(float degrees);

    /// <param name="degrees">the angle; a positive one lets the camera look down more steeply</param>
    void Tilt(float degrees);

    /// <summary>Looks at a place at once, without a movement.</summary>
    void Focus(Vector3 position);
}

/// <summary>Tells which ground the camera sees.</summary>
public interface ICameraFrustum
{
    /// <summary>Returns the smallest rectangle around the visible ground, seen from above. Its sides run along x and z.</summary>
    Rect GetVisibleAABBAtPlane();

    /// <summary>Returns the corners of the visible ground, clockwise from the lower left one. The next call overwrites them.</summary>
    /// <param name="border">a share of the screen that is left out at each edge</param>
    ReadOnlySpan<Vector3> GetFrustumAtPlane(float border = 0);
}

public interface ICameraMover : ICameraFrustum
{
    /// <summary>Raised when the view has changed in this frame.</summary>
    event Action Moved;
}

/// <param name="restrict">gives the nearest place on the ground that the camera may look at</param>
public sealed class CameraSystem(Camera camera, CameraMovementSettings settings, Func<Vector3, Vector3> restrict) : ICameraSystem, ICameraMover
{
    /// <summary>
    /// How high the top of a thing may stand when the camera has stepped back: a share of the way from the middle of the picture to its upper
    /// edge. The counters of the main screen need the rest.
    /// </summary>
    const float HighestTop = 0.65f;

    /// <summary>How far the camera moves in a second, as a share of its distance.</summary>
    const float Pace = 0.65f;

    /// <summary>The length of the last part of a drag, in seconds. The speed of that part decides how fast the map was thrown.</summary>
    const float ThrowTime = 0.1f;

    /// <summary>
    /// The lowest speed at which a drag still throws the map, and the speed below which a glide ends. With a value of 1, the map moves in a
    /// second as far as the camera is away from it.
    /// </summary>
    const float SlowestThrow = 0.12f, SlowestGlide = 0.01f;

    readonly Queue<(double Time, Vector3 Pivot)> _trail = new();
    readonly Vector3[] _corners = new Vector3[4];

    double _now;
    bool _isDragging;
    Vector2 _pointer;
    Vector3 _anchor, _speed;
    float _right, _up, _zoom, _turn, _tilt;
    Vector2? _zoomTowards;
    (Vector3, float, float, float, Vector2) _seen;

    public event Action? Moved;

    public Camera Camera => camera;

    public void StartDrag(Vector2 position)
    {
        if (!TryGetGround(position, out _anchor)) return;
        Stop();
        _isDragging = true;
        _pointer = position;
        _trail.Clear();
    }

    public void Drag(Vector2 position) => _pointer = position;

    public void StopDrag()
    {
        if (!_isDragging) return;
        _isDragging = false;
        if (!_trail.TryPeek(out var start) || start.Time == _now) return;
        _speed = (camera.Pivot - start.Pivot) / (float)(_now - start.Time) * settings.DragSpeed;
        if (_speed.Length() < SlowestThrow * camera.Distance) _speed = default;
    }

    public void Pan(Vector2 seconds)
    {
        _right += seconds.X;
        _up += seconds.Y;
    }

    public void Zoom(float notches, Vector2? towards = null)
    {
        if (notches == 0) return;
        _zoom += notches;
        _zoomTowards = towards;
    }

    public void StepBack(Vector3 rise)
    {
        float slope = HighestTop * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
        float distance = Vector3.Dot(rise, camera.Up) / slope - Vector3.Dot(rise, camera.Forward);
        if (distance > camera.Distance) Zoom(MathF.Log(distance / camera.Distance) / settings.ZoomSpeed - _zoom);
    }

    public void Rotate(float degrees) => _turn += degrees * settings.RotationSpeed;

    public void Tilt(float degrees) => _tilt += degrees * settings.TiltSpeed;

    public void Focus(Vector3 position)
    {
        Stop();
        camera.Pivot = restrict(position);
    }

    /// <summary>Moves the camera. Called late in the frame.</summary>
    public void Move(float seconds)
    {
        _now += seconds;
        float share = 1 - MathF.Exp(-seconds / settings.SmoothTime);
        TurnAndTilt(share);
        ZoomIn(share);
        if (_isDragging) FollowPointer();
        else Glide(seconds, share);
        camera.Pivot = restrict(camera.Pivot);
        if (_isDragging) RememberWay();

        var seen = (camera.Pivot, camera.Heading, camera.Tilt, camera.Distance, camera.ScreenSize);
        if (seen == _seen) return;
        _seen = seen;
        Moved.CallEach();
    }

    public Rect GetVisibleAABBAtPlane()
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in GetFrustumAtPlane())
        {
            var place = new Vector2(corner.X, corner.Z);
            min = Vector2.Min(min, place);
            max = Vector2.Max(max, place);
        }

        return Rect.Between(min, max);
    }

    public ReadOnlySpan<Vector3> GetFrustumAtPlane(float border = 0)
    {
        camera.GetGroundCorners(_corners, -border);
        return _corners;
    }

    void TurnAndTilt(float share)
    {
        camera.Heading += Take(ref _turn, share);
        camera.Tilt = Math.Clamp(camera.Tilt + Take(ref _tilt, share), settings.TiltBounds.X, settings.TiltBounds.Y);
    }

    void ZoomIn(float share)
    {
        if (_zoom == 0) return;
        var before = Vector3.Zero;
        bool holds = !_isDragging && _zoomTowards is { } held && TryGetGround(held, out before);
        float distance = camera.Distance * MathF.Exp(settings.ZoomSpeed * Take(ref _zoom, share));
        camera.Distance = Math.Clamp(distance, settings.ZoomRange.X, settings.ZoomRange.Y);
        if (holds && TryGetGround(_zoomTowards!.Value, out var after)) camera.Pivot += before - after;
    }

    void FollowPointer()
    {
        if (TryGetGround(_pointer, out var ground)) camera.Pivot += _anchor - ground;
    }

    /// <summary>Remembers the end of the drag, which decides how fast the map is thrown.</summary>
    void RememberWay()
    {
        _trail.Enqueue((_now, camera.Pivot));
        while (_trail.Count > 2 && _trail.Peek().Time < _now - ThrowTime - 0.001) _trail.Dequeue();
    }

    void Glide(float seconds, float share)
    {
        var forward = Vector3.Normalize(camera.Forward with { Y = 0 });
        camera.Pivot += (camera.Right * Take(ref _right, share) + forward * Take(ref _up, share)) * Pace * camera.Distance;

        float slower = MathF.Exp(-seconds * settings.DragDeceleration);
        camera.Pivot += _speed * (1 - slower) / settings.DragDeceleration;
        _speed *= slower;
        if (_speed.Length() < SlowestGlide * camera.Distance) _speed = default;
    }

    void Stop()
    {
        _isDragging = false;
        _speed = default;
        _right = 0;
        _up = 0;
    }

    bool TryGetGround(Vector2 point, out Vector3 ground) => camera.RayAtScreen(point).TryReachHeight(0, out ground);

    static float Take(ref float left, float share)
    {
        float taken = MathF.Abs(left) < 0.001f ? left : left * share;
        left -= taken;
        return taken;
    }
}

public static class RaycastExtensions
{
    // Nothing in the game uses the method below.

    /// <summary>Whether a place lies between these corners, seen from above.</summary>
    public static bool Contains(this ReadOnlySpan<Vector3> corners, Vector3 place)
    {
        bool inside = false;
        for (int i = 0; i < corners.Length; i++)
        {
            var (a, b) = (corners[i], corners[(i + 1) % corners.Length]);
            if (place.Z < a.Z == place.Z < b.Z) continue;
            if (place.X < a.X + (b.X - a.X) * (place.Z - a.Z) / (b.Z - a.Z)) inside = !inside;
        }

        return inside;
    }
}
