using Ostrevia.Gallery;

// Writes picture sheets of all that the game shows into artifacts/gallery. A number sets the height of the window.
string folder = Path.Combine(Environment.CurrentDirectory, "artifacts", "gallery");
Directory.CreateDirectory(folder);
if (args is ["models", .. var options])
{
    ModelSheet.Make(folder, options);
    return;
}

int height = args is [var given] ? int.Parse(given) : 1080;

(string Name, Func<Sheet> Make)[] sheets =
[
    ("kit", () => new KitSheet()),
    ("texts", () => new TextSheet()),
    ("backgrounds", () => new BackgroundSheet()),
    ("pictures", () => new PictureSheet()),
];

using var stage = new Stage();
using var window = new GameWindow(stage, "Gallery", height * 16 / 9, height, hidden: true);
var root = stage.Root.Add(new RootCanvas());
using var overlay = new InterfaceOverlay(root);
window.Overlay = overlay;
foreach (var (name, make) in sheets)
{
    var sheet = root.Add(make());
    stage.Frame(0.1f);
    window.SavePicture(Path.Combine(folder, $"{name}-{height}.png"));
    sheet.Destroy();
}
