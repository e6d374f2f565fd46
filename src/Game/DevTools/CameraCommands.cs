namespace Ostrevia.Game;

public sealed class CameraCommands(ICameraSystem camera, Stage stage)
{
    public IEnumerable<IDebugCommand> All
    {
        get
        {
            var zoom = new DebugFloatActionCommand(
                "zoom", "sets the distance of the camera", "DISTANCE", CategoryType.Camera, Zoom, CameraSystem.Nearest, CameraSystem.Furthest,
                camera.Camera.Distance);
            stage.AfterCamera.Add(_ => zoom.Value = camera.Camera.Distance);
            return [zoom];
        }
    }

    string? Zoom(float distance)
    {
        camera.Camera.Distance = Math.Clamp(distance, CameraSystem.Nearest, CameraSystem.Furthest);
        return null;
    }
}
