using System.Numerics;
using Ostrevia.Gallery;
using Raylib_cs;

string folder = Path.Combine(Environment.CurrentDirectory, "artifacts", "gallery");
Directory.CreateDirectory(folder);
int height = args is [var given] ? int.Parse(given) : 1080;
Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
Raylib.SetConfigFlags(ConfigFlags.HiddenWindow);
Raylib.InitWindow(height * 16 / 9, height, "Gallery");
using var stage = new Stage();
stage.Device.WindowSize = new Vector2(height * 16 / 9, height);
var root = stage.Root.Add(new RootCanvas());
var overlay = new InterfaceOverlay(root);
foreach (var (name, make) in new (string, Func<Sheet>)[] { ("kit", () => new KitSheet()) })
{
    var sheet = root.Add(make());
    stage.Frame(0.1f);
    Raylib.BeginDrawing();
    Raylib.ClearBackground(Color.White);
    overlay.Draw(height * 16 / 9, height);
    var image = Raylib.LoadImageFromScreen();
    Raylib.EndDrawing();
    Raylib.ExportImage(image, Path.Combine(folder, $"{name}-{height}.png"));
    sheet.Destroy();
}
