using System.Numerics;

namespace Ostrevia.Game;

/// <summary>How fast and how far the camera of the city moves. The values can be changed while the game runs. All of them are above 0.</summary>
public sealed class CameraMovementSettings
{
    /// <summary>The limits of the camera's distance from the ground in the middle of the picture.</summary>
    public Vector2 ZoomRange { get; private set; } = new(28, 230);

    /// <summary>
    /// The limits of the tilt, in degrees. With a much flatter view the horizon would be visible, and a short drag near it would move the map
    /// very far.
    /// </summary>
    public Vector2 TiltBounds { get; private set; } = new(25, 80);

    /// <summary>How much a notch of the wheel changes the distance, as a share of it.</summary>
    public float ZoomSpeed { get; private set; } = 0.13f;

    /// <summary>How far the view turns for each degree that is asked for.</summary>
    public float RotationSpeed { get; private set; } = 1;

    /// <summary>How far the camera tilts for each degree that is asked for.</summary>
    public float TiltSpeed { get; private set; } = 1;

    /// <summary>The time in which most of a movement happens, in seconds.</summary>
    public float SmoothTime { get; private set; } = 0.07f;

    /// <summary>The speed of a thrown map, as a share of the speed at the end of the drag.</summary>
    public float DragSpeed { get; private set; } = 1;

    /// <summary>How fast a thrown map slows down. With a value of 4, it loses most of its speed in a quarter of a second.</summary>
    public float DragDeceleration { get; private set; } = 3.57f;

    // Nothing in the game uses the methods below. They are for trying out other values.
    public void SetZoomSpeed(float speed) => ZoomSpeed = speed;
    public void SetRotateSpeed(float speed) => RotationSpeed = speed;
    public void SetTiltSpeed(float speed) => TiltSpeed = speed;
    public void SetSmoothTime(float seconds) => SmoothTime = seconds;
    public void SetDragSpeed(float speed) => DragSpeed = speed;
    public void SetDragDeceleration(float deceleration) => DragDeceleration = deceleration;

    // A limit stops at the limit on the other side.
    public void SetZoomRangeMin(float distance) => ZoomRange = ZoomRange with { X = MathF.Min(distance, ZoomRange.Y) };
    public void SetZoomRangeMax(float distance) => ZoomRange = ZoomRange with { Y = MathF.Max(distance, ZoomRange.X) };
    public void SetTiltAngleMin(float degrees) => TiltBounds = TiltBounds with { X = MathF.Min(degrees, TiltBounds.Y) };
    public void SetTiltAngleMax(float degrees) => TiltBounds = TiltBounds with { Y = MathF.Max(degrees, TiltBounds.X) };
}
