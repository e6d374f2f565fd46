namespace Ostrevia.Game;

public sealed class CameraCommands(ICameraSystem camera, ICameraMover mover)
{
    public IEnumerable<IDebugCommand> All
    {
        get
        {
            var zoom = new DebugFloatActionCommand(
                "zoom", "sets the distance of the camera", "DISTANCE", CategoryType.Camera, Zoom, CameraSystem.Nearest, CameraSystem.Furthest,
                camera.Camera.Distance);
            mover.Moved += () => zoom.Value = camera.Camera.Distance;
            return [zoom];
        }
    }

    string? Zoom(float distance)
    {
        camera.Camera.Distance = Math.Clamp(distance, CameraSystem.Nearest, CameraSystem.Furthest);
        return null;
    }
}
