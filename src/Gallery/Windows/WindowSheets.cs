/*
 * Runs each matching sample in a fresh game and either reports its layout faults or photographs
 * it. Make reads the options and hands each sample to TellFaults, which opens no GameWindow, or to
 * Photograph, which uses a hidden one. Photograph leaves the work to Film when moments are given;
 * otherwise it shows the sample, saves a picture and checks the layout, and does so again with
 * lengthened texts if asked.
 */
using System.Globalization;
using Ostrevia.Art;

namespace Ostrevia.Gallery;

/// <summary>
/// Plays the real game, takes a picture of each <see cref="WindowSample"/> and says what is wrong with it: <c>windows [WORDS] [size=1920x1080]
/// [language=Deutsch] [long] [at=0.5,1.2] [faults]</c>. Words choose among the samples. "long" adds a picture with long texts. "at" takes a
/// picture at each of these seconds instead, for scenes that move. "faults" takes no picture, and needs no screen.
/// </summary>
static class WindowSheets
{
    public static void Make(string folder, string[] options)
    {
        string screen = ValueOf("size") ?? "1920x1080";
        int[] size = [.. screen.Split('x').Select(int.Parse)];
        bool withLongTexts = options.Contains("long");
        string[] moments = ValueOf("at")?.Split(',') ?? [];
        // What is neither a flag nor a key=value pair counts as a word. With no words left,
        // Matching returns every sample.
        var samples = WindowSample.Matching([.. options.Where(option => option is not ("long" or "faults") && !option.Contains('='))]).ToList();
        if (samples.Count == 0)
        {
            Console.WriteLine($"No sample matches. There are: {string.Join(", ", WindowSample.All.Select(sample => sample.Name))}");
            return;
        }

        // Single throws unless exactly one locale has this name, in the same upper and lower case.
        var setup = new GameSetup { Language = ValueOf("language") is { } name ? Locale.All.Single(language => language.Name == name) : null };
        Models.Shades = ShadeStore.FromAssets();
        foreach (var sample in samples)
        {
            if (options.Contains("faults")) TellFaults(sample, setup, size[0], size[1]);
            else Photograph(sample, setup with { Scenery = true }, folder, size[0], size[1], withLongTexts, moments);
        }

        string? ValueOf(string key) => Array.Find(options, option => option.StartsWith($"{key}="))?[(key.Length + 1)..];
    }

    static void TellFaults(WindowSample sample, GameSetup setup, int width, int height)
    {
        // For a sample without a window, Show would return the whole interface, which is not
        // checked here.
        if (sample.Window is null) return;
        using var game = PlayedGame.Start(setup);
        game.Hands.Resize(width, height);
        new LayoutCheck(sample.Show(game), game.Hands).FindFaults().ForEach(fault => Console.WriteLine($"FAULT {sample.Name}: {fault}"));
    }

    static void Photograph(WindowSample sample, GameSetup setup, string folder, int width, int height, bool withLongTexts, string[] moments)
    {
        using var game = PlayedGame.Start(setup);
        using var window = new GameWindow(game.Stage, "Gallery", width, height, hidden: true);
        using var overlay = new InterfaceOverlay(window, game.Get<RootCanvas>());
        window.Overlay = overlay;
        // The hands get the same size as the picture, so that faults are judged in the layout that
        // is photographed.
        game.Hands.Resize(width, height);
        if (moments.Length > 0)
        {
            Film(game, window, sample, folder, moments);
            return;
        }

        var check = new LayoutCheck(sample.Show(game), game.Hands);
        Save(setup.Language is null ? sample.Name : $"{sample.Name}-{setup.Language.Name}");
        if (!withLongTexts) return;
        // This changes the shown window itself, so the plain picture has to be saved before. The
        // next Save then reports the faults of the long texts.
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
            // Each wait is reckoned from the common start, so that delays do not add up:
            // "at=0.5,1.2" waits 0.5 and then about 0.7 seconds. The moments must therefore be in
            // ascending order.
            game.Wait((float)(start + double.Parse(moment, CultureInfo.InvariantCulture) - game.Stage.Now));
            string file = Path.Combine(folder, $"film-{sample.Name}-{moment}.png");
            window.SavePicture(file);
            Console.WriteLine(file);
        }
    }
}
