using System.Diagnostics;
using System.Globalization;

namespace Ostrevia.SaveStress;

/// <summary>
/// Tests that no city is lost. "[TIMES]" kills a game at random moments of saving, and looks each time for the city that was saved last. "city
/// TIMES" does the same to the whole game, starting and playing in the kept city. "damage TIMES [SEED]" starts the game with so many damaged
/// saves.
/// </summary>
public static class Program
{
    const string SaveWithoutEnd = "save";

    public static void Main(string[] arguments)
    {
        Log.PrintsInfo = false;
        if (arguments is [SaveWithoutEnd, var folder]) Save(folder);
        else if (arguments is [KilledGame.PlayWithoutEnd, var city]) KilledGame.Play(city);
        else if (arguments is ["city", var kills]) Console.WriteLine($"Killed the game {KilledGame.Kill(int.Parse(kills))} times, and its city was whole.");
        else if (arguments is ["damage", var count, .. var seed]) Report(Damage.Run(int.Parse(count), seed is [var given] ? int.Parse(given) : 1));
        else Console.WriteLine($"Killed {Kill(arguments is [var times] ? int.Parse(times, CultureInfo.InvariantCulture) : 200)} times, and no city was lost.");
    }

    /// <summary>
    /// Kills a saving game many times. It fails when a city is lost, damaged or older than the last one that was reported as saved.
    /// </summary>
    public static int Kill(int times)
    {
        string folder = Directory.CreateTempSubdirectory("stress").FullName;
        var random = new Random();
        for (int i = 0; i < times; i++)
        {
            int reported = KillWhileSaving(folder, TimeSpan.FromMilliseconds(random.NextDouble() * 40));
            using var files = new PlayerFolder(folder);
            var profileService = Open(files);
            int found = LateCity.ReadMark(profileService.GetProfile());
            if (profileService.Trouble is not null || found < reported || found > reported + 1)
                throw new InvalidDataException($"City {reported} was saved, city {found} found ({profileService.Trouble}); see {folder}");

            var (shared, _, _) = ProfileSerializer.DeserializePublic(profileService.ReadPublic()!);
            if (shared!.Buildings[0].EntityID != found) throw new InvalidDataException($"Friends would see another city than {found}; see {folder}");
        }

        Directory.Delete(folder, recursive: true);
        return times;
    }

    /// <summary>
    /// Runs this program once more, to be killed. Debuggers cannot reach it: the files for them would stay behind in the temporary folder.
    /// </summary>
    public static Process StartVictim(string task, string folder) =>
        Process.Start(new ProcessStartInfo("dotnet", [typeof(Program).Assembly.Location, task, folder])
        {
            RedirectStandardOutput = true,
            Environment = { ["DOTNET_EnableDiagnostics"] = "0" },
        })!;

    static void Report(SortedDictionary<string, int> ends)
    {
        foreach (var (end, count) in ends) Console.WriteLine($"{count,5} x {end}");
    }

    /// <summary>Kills a game while it saves, and returns the number of the last city that it had saved.</summary>
    static int KillWhileSaving(string folder, TimeSpan after)
    {
        using var game = StartVictim(SaveWithoutEnd, folder);
        string last = game.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The game did not start.");
        Thread.Sleep(after);
        game.Kill();
        while (game.StandardOutput.ReadLine() is { } line) last = line;
        game.WaitForExit();
        return int.Parse(last, CultureInfo.InvariantCulture);
    }

    static void Save(string folder)
    {
        using var files = new PlayerFolder(folder);
        var profileService = Open(files);
        for (int mark = 1; ; mark++)
        {
            LateCity.Fill(profileService.GetProfile(), mark);
            if (!profileService.SaveProfile().GetAwaiter().GetResult()) throw new IOException("The city could not be saved.");
            Console.Out.Write($"{mark}\n");
        }
    }

    /// <summary>Reads the city as a start does, without a game around it.</summary>
    public static ProfileService Open(PlayerFolder files)
    {
        var lookupTable = new ProfileContainerLookupTable("", new TimeService(new Stage()));
        var starts = new EarlierStarts(files);
        var copies = new SavedCopies(files, new(lookupTable), starts);
        var city = new CityChoice(copies, starts, null!).Choose().GetAwaiter().GetResult();
        return new(new FilePersistentStorageService(files), lookupTable, copies, city);
    }
}
