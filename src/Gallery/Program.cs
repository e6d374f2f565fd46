using System.Numerics;
using Ostrevia.Gallery;
using Raylib_cs;

string folder = Path.Combine(args is [var given] ? given : Environment.CurrentDirectory, "artifacts", "gallery");
Directory.CreateDirectory(folder);
int[] heights = [1080];
foreach (int height in heights)
{
    Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
    Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
    Raylib.InitWindow(height * 16 / 9, height, "Gallery");
    using var stage = new Stage();
    stage.Device.WindowSize = new Vector2(height * 16 / 9, height);
    var root = stage.Root.Add(new RootCanvas());
    root.Add(new ButtonSheet());
    stage.Frame(0.1f);
    var overlay = new InterfaceOverlay(root);
    Raylib.BeginDrawing();
    Raylib.ClearBackground(new Color(0xBF, 0xE0, 0xF7, 255));
    overlay.Draw(height * 16 / 9, height);
    var image = Raylib.LoadImageFromScreen();
    Raylib.EndDrawing();
    Raylib.ExportImage(image, Path.Combine(folder, $"kit-{height}.png"));
}
