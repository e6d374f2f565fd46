using Ostrevia.Art;
using Ostrevia.Gallery;

// Writes pictures of what the game shows into artifacts/gallery. The words after the command choose the pictures: "1440 kit texts" makes only
// the sheets "kit" and "texts", in a window 1440 pixels high. "portraits p30 p6701" shows these two models as the windows of the game show
// them. Three words make other pictures when they come first: "models" shows chosen models side by side, "windows" the windows of the game, and
// "places" its world.
string folder = Path.Combine(Environment.CurrentDirectory, "artifacts", "gallery");
Directory.CreateDirectory(folder);
if (args is ["models", .. var options])
{
    ModelSheet.Make(folder, options);
    return;
}

if (args is ["windows", .. var windows])
{
    WindowSheets.Make(folder, windows);
    return;
}

if (args is ["places", .. var places])
{
    PlaceSheets.Make(folder, places);
    return;
}

int height = args.Select(word => int.TryParse(word, out int number) ? number : 0).FirstOrDefault(number => number > 0, 1080);
string[] chosen = [.. args.Where(word => !int.TryParse(word, out _))];

using var stage = new Stage();
using var window = new GameWindow(stage, "Gallery", height * 16 / 9, height, hidden: true);
Models.Shades = ShadeStore.FromAssets();
Models.Register();
using var studio = new Studio(window);
var root = stage.Root.Add(new RootCanvas());
using var overlay = new InterfaceOverlay(window, root);
window.Overlay = overlay;

(string Name, Func<Sheet> Make)[] sheets =
[
    ("kit", () => new KitSheet()),
    ("shop", () => new ShopSheet()),
    ("question", () => new QuestionSheet()),
    ("lists", () => new ListSheet()),
    ("hud", () => new HudSheet()),
    ("texts", () => new TextSheet()),
    ("backgrounds", () => new BackgroundSheet()),
    ("pictures", () => new PictureSheet()),
    ("portraits", () => new PortraitSheet(studio, [.. chosen.Intersect(Models.Names).DefaultIfEmpty("p1")])),
    ("posters", () => new PosterSheet()),
    .. Models.Names.Order(StringComparer.Ordinal).Chunk(ModelPage.PerSheet)
        .Select((names, i) => ($"models-{i + 1}", (Func<Sheet>)(() => new ModelPage(studio, names)))),
];

foreach (var (name, make) in sheets)
{
    if (chosen.Length > 0 && !chosen.Contains(name)) continue;
    var sheet = root.Add(make());
    stage.Frame(0.1f);
    window.SavePicture(Path.Combine(folder, $"{name}-{height}.png"));
    sheet.Destroy();
}
