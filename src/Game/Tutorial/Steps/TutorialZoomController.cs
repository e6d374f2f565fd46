namespace Ostrevia.Game;

/// <summary>Changes the distance of the camera smoothly, for a tutorial.</summary>
public interface ITutorialZoomController
{
    /// <summary>
    /// Returns the distance from which a tutorial shows a part of the city, in units. The distance is greater for a narrow screen.
    /// </summary>
    float GetTutorialCameraZoom();

    void SmoothZoom(float targetZoom);

    /// <summary>Moves the camera at once to where its present movement would end.</summary>
    void Force();

    void Stop();
}

public sealed class TutorialZoomController : ITutorialZoomController
{
    public const float Nearest = 42, Farthest = 120;

    const float TUTORIAL_CAMERA_ZOOM = 90, WIDTH = 1920, HEIGHT = 1080;
    const float SmoothTime = 0.35f, Near = 0.1f;

    readonly Camera _camera;
    float? _targetZoom;
    float _velocity;

    public TutorialZoomController(ICameraSystem cameraSystem, ITimeService time)
    {
        _camera = cameraSystem.Camera;
        time.OnFrameUpdate += Update;
    }

    public float GetTutorialCameraZoom() => _camera.ScreenSize is { X: > 0, Y: > 0 } screen
        ? Math.Clamp(TUTORIAL_CAMERA_ZOOM * (screen.Y / HEIGHT) / (screen.X / WIDTH), Nearest, Farthest)
        : TUTORIAL_CAMERA_ZOOM;

    public void SmoothZoom(float targetZoom) => _targetZoom = targetZoom;

    public void Force()
    {
        _camera.Distance = _targetZoom ?? _camera.Distance;
        Stop();
    }

    public void Stop() => _targetZoom = null;

    void Update(float seconds)
    {
        if (_targetZoom is not { } target) return;
        _camera.Distance = SmoothDamp.Step(_camera.Distance, target, ref _velocity, SmoothTime, float.MaxValue, seconds);
        if (Math.Abs(_camera.Distance - target) < Near) Force();
    }
}
