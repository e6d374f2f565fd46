using System.Globalization;
using Ostrevia.Art;

namespace Ostrevia.Gallery;

/// <summary>
/// Plays the real game, takes a picture of each <see cref="WindowSample"/> and says what is wrong with it:
/// <c>windows [WORDS] [size=1920x1080] [long] [at=0.5,1.2]</c>. Words choose among the samples; "long" adds a picture with long
/// texts; "at" takes a picture at each of these seconds instead, for scenes that move.
/// </summary>
static class WindowSheets
{
    public static void Make(string folder, string[] options)
    {
        string screen = Array.Find(options, option => option.StartsWith("size="))?["size=".Length..] ?? "1920x1080";
        int[] size = [.. screen.Split('x').Select(int.Parse)];
        bool withLongTexts = options.Contains("long");
        string[] moments = Array.Find(options, option => option.StartsWith("at="))?["at=".Length..].Split(',') ?? [];
        var samples = WindowSample.Matching([.. options.Where(option => option != "long" && !option.Contains('='))]).ToList();
        if (samples.Count == 0)
        {
            Console.WriteLine($"No sample matches. There are: {string.Join(", ", WindowSample.All.Select(sample => sample.Name))}");
            return;
        }

        Models.Shades = ShadeStore.FromAssets();
        foreach (var sample in samples) Photograph(sample, folder, size[0], size[1], withLongTexts, moments);
    }

    static void Photograph(WindowSample sample, string folder, int width, int height, bool withLongTexts, string[] moments)
    {
        using var game = PlayedGame.Start(new() { Scenery = true });
        using var window = new GameWindow(game.Stage, "Gallery", width, height, hidden: true);
        using var overlay = new InterfaceOverlay(window, game.Get<RootCanvas>());
        window.Overlay = overlay;
        game.Hands.Resize(width, height);
        if (moments.Length > 0)
        {
            Film(game, window, sample, folder, moments);
            return;
        }

        var check = new LayoutCheck(sample.Show(game), game.Hands);
        Save(sample.Name);
        if (!withLongTexts) return;
        check.LengthenTexts();
        Save($"{sample.Name}-long");

        void Save(string name)
        {
            string file = Path.Combine(folder, $"window-{name}-{width}.png");
            window.SavePicture(file);
            Console.WriteLine(file);
            if (sample.Window is not null) check.FindFaults().ForEach(fault => Console.WriteLine($"  FAULT {fault}"));
        }
    }

    static void Film(PlayedGame game, GameWindow window, WindowSample sample, string folder, string[] moments)
    {
        double start = game.Stage.Now;
        sample.Begin(game);
        foreach (string moment in moments)
        {
            game.Wait((float)(start + double.Parse(moment, CultureInfo.InvariantCulture) - game.Stage.Now));
            string file = Path.Combine(folder, $"film-{sample.Name}-{moment}.png");
            window.SavePicture(file);
            Console.WriteLine(file);
        }
    }
}
