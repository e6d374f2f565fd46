/*
 * Offers one command that sets the camera's distance, and keeps the command's number equal to the
 * real distance through a callback in the stage's AfterCamera list.
 */
namespace Ostrevia.Game;

public sealed class CameraCommands(ICameraSystem camera, CameraMovementSettings settings, Stage stage)
{
    public IEnumerable<IDebugCommand> All
    {
        // Each read makes a new command and adds another callback to the stage.
        get
        {
            var zoom = new DebugFloatActionCommand(
                "zoom", "sets the distance of the camera", "DISTANCE", CategoryType.Camera, Zoom, settings.ZoomRange.X, settings.ZoomRange.Y,
                camera.Camera.Distance);
            stage.AfterCamera.Add(_ => zoom.Value = camera.Camera.Distance);
            return [zoom];
        }
    }

    string? Zoom(float distance)
    {
        // A number outside the zoom range ends at the nearer bound.
        camera.Camera.Distance = Math.Clamp(distance, settings.ZoomRange.X, settings.ZoomRange.Y);
        return null;
    }
}
