using System.Globalization;
using Ostrevia.Art;
using Ostrevia.Game;

namespace Ostrevia.Gallery;

/// <summary>
/// Plays the real game and takes pictures of its world without the interface: <c>places [NAMES] [grown] [low]</c>. A name may also be
/// <c>x/z/distance/heading/tilt</c>. "grown" shows the airport and the yard with what the player can build there, and "low" draws in low
/// quality.
/// </summary>
static class PlaceSheets
{
    static readonly Dictionary<string, string> Places = new()
    {
        ["town"] = "-24/24/125/38/35",
        ["return"] = "-9/22/48.24/28.8/37",
        ["airport"] = "66/96/170/-42/37",
        ["stands"] = "60/170/170/-42/37",
        ["yard"] = "66/-62/160/-42/37",
        ["harbour"] = "245/10/130/-42/37",
        ["festival"] = "-50/-50/130/-42/37",
        ["corner"] = "290/40/230/60/25",
    };

    /// <summary>The buildings of a new city that "grown" changes, each with the entity whose model it then shows.</summary>
    static readonly Dictionary<int, int> Grown = new()
    {
        [72] = 356, [357] = 358, [359] = 360, [361] = 362, [1390] = 1391,
        [199] = 191, [200] = 192, [201] = 193, [1385] = 1386,
        [74] = 5609, [217] = 5610, [219] = 5611, [221] = 5612, [603] = 604,
        [76] = 225, [77] = 197, [377] = 1526, [78] = 79, [75] = 5581,
        [106] = 5625, [364] = 5626, [366] = 5627, [368] = 5628, [370] = 5629, [372] = 5630, [374] = 5631,
        [108] = 286, [285] = 287, [382] = 727, [110] = 678,
    };

    public static void Make(string folder, string[] options)
    {
        Models.Shades = ShadeStore.FromAssets();
        using var stage = new Stage();
        using var window = new GameWindow(stage, "Gallery", 1600, 900, hidden: true);
        using var runner = new Runner(stage, Directory.CreateTempSubdirectory("gallery").FullName, _ => { });
        stage.RunUntilDone(() => Start(runner), 600);
        stage.Display.Quality = options.Contains("low") ? Quality.Low : Quality.High;
        if (options.Contains("grown")) Grow(runner.Services);

        var world = runner.Services.Get<IMainScene>().World;
        string[] names = [.. options.Except(["grown", "low"])];
        foreach (string name in names.Length > 0 ? names : [.. Places.Keys])
        {
            float[] pose = [.. Places.GetValueOrDefault(name, name).Split('/').Select(number => float.Parse(number, CultureInfo.InvariantCulture))];
            world.Camera.Pivot = new(pose[0], 0, pose[1]);
            world.Camera.Distance = pose[2];
            world.Camera.Heading = pose[3];
            world.Camera.Tilt = pose[4];
            stage.Frame(0.1f);
            if (options.Contains("low")) Sharpen(window, world);
            window.SavePicture(Path.Combine(folder, $"place-{name.Replace('/', '_')}.png"));
            if (!options.Contains("low")) Console.WriteLine($"{name}: {world.Renderer!.Triangles} triangles, {world.Renderer.DrawCalls} draw calls");
        }
    }

    /// <summary>
    /// Waits until the picture is sharp. A player sees the coarse picture only while the camera moves, and for a moment after that.
    /// </summary>
    static void Sharpen(GameWindow window, World world)
    {
        const int mostFrames = 100;
        window.PlayFrame();
        for (int i = 0; i < mostFrames && !world.Renderer!.IsSharp; i++) window.PlayFrame();
    }

    static void Grow(ServicesSystem services)
    {
        foreach (var building in services.Get<IMapObjectSystem>().Buildings)
        {
            if (!Grown.TryGetValue(building.Entity.Id, out int grown)) continue;
            services.Get<IViewManager>().UpdateView(building, $"Prefabs/p{grown}");
            services.GetContainer<IOnOwnProfileSystem>().FlushItems().OfType<Wilderness>().Single().MakeRoomFor(grown);
        }
    }

    static async Task Start(Runner runner)
    {
        var start = runner.Start();
        while (!start.IsCompleted)
        {
            if (runner.Screen.Notice is { } notice) runner.Screen.Press(notice.Buttons[^1]);
            await Task.Yield();
        }
    }
}
