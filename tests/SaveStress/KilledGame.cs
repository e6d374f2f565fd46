using System.Text.Json;
using Ostrevia.Playing;

namespace Ostrevia.SaveStress;

/// <summary>Plays the whole game in the kept city, in a process of its own that plays and saves until it is killed.</summary>
public static class KilledGame
{
    public const string PlayWithoutEnd = "play";

    /// <summary>The player gets one more of this item before each save, so its count tells the saves apart.</summary>
    static readonly Thing Mark = "land-certificate";

    /// <summary>After so many starts in a row that were cut off, the game may open a copy that lacks some minutes of play.</summary>
    const int CutOffStartsToOpenOlder = 3;

    static readonly TimeSpan LongestCutOff = TimeSpan.FromSeconds(3);
    static readonly TimeSpan LongestPlay = TimeSpan.FromSeconds(0.4);

    sealed record Report(int Mark, int Level, int Buildings, int Vehicles);

    /// <summary>
    /// Kills the game many times. It fails when a start does not find the city that was reported as saved, or a later one. Where the game may open
    /// an older copy, it must be one from the last play that has saved.
    /// </summary>
    public static int Kill(int times)
    {
        string folder = Directory.CreateTempSubdirectory("stress").FullName;
        KeptCity.CopyTo(folder);
        var random = new Random();
        Report? saved = null, oldest = null;
        int cutOffStarts = 0;

        // There is one start more, which looks for the last city.
        for (int i = 0; i <= times; i++)
        {
            // Up to four starts in a row do not even reach the city, or only just.
            for (int cutOff = random.Next(5); cutOff > 0; cutOff--) Compare(KillAfter(reports: 0, folder, Moment(LongestCutOff)));

            // The first saves of a process are slow, and most kills would come before any of them.
            Compare(KillAfter(reports: 3, folder, Moment(LongestPlay)));
        }

        Directory.Delete(folder, recursive: true);
        return times;

        TimeSpan Moment(TimeSpan longest) => random.NextDouble() * longest;

        void Compare(List<Report> reports)
        {
            if (reports is [var found, ..])
            {
                var expected = cutOffStarts < CutOffStartsToOpenOlder ? saved : oldest;
                if (expected is not null && (found.Mark < expected.Mark || found with { Mark = expected.Mark } != expected))
                    throw new InvalidDataException($"{saved} was saved, {found} found; see {folder}");
                saved = reports[^1];
            }

            // The first report is the city that was found. Each other one is a save, which ends a row of starts that were cut off.
            if (reports.Count > 1) (oldest, cutOffStarts) = (reports[0], 0);
            else cutOffStarts++;
        }
    }

    /// <summary>Reports the city that it finds, and then each city that it has saved.</summary>
    public static void Play(string folder)
    {
        using var game = StartedGame.In(folder);
        var services = game.Runner.Services;
        if (game.Runner.Failure is { } failure) throw new InvalidDataException("The player is locked out.", failure);
        if (services.Get<IProfileService>().Trouble is { } trouble) throw new InvalidDataException($"The start had trouble: {trouble}.");

        var inventory = services.Get<IInventoryService>();
        var mark = services.Get<IDb>().GetEntitiesById(Mark.Id)!;
        for (var report = Describe(); ; Save(out report)) Console.Out.Write($"{JsonSerializer.Serialize(report)}\n");

        void Save(out Report report)
        {
            game.Stage.Run(() => inventory.AddItem(mark, 1, new CheatContext()));
            report = Describe();
            game.Stage.RunUntilDone(services.Get<ISaveService>().Save, atMostSeconds: 0);
        }

        Report Describe() => new(
            inventory.GetItemCount(mark),
            services.Get<IPlayerData>().CurrentLevel,
            KeptCity.CountBuildings(services.Get<IMapObjectSystem>()),
            services.Get<ITransportSystem>().Transports.CollectionElements.Count);
    }

    /// <summary>Kills a game this long after it has made so many reports.</summary>
    static List<Report> KillAfter(int reports, string folder, TimeSpan time)
    {
        using var game = Program.StartVictim(PlayWithoutEnd, folder);
        List<Report> made = [];
        while (made.Count < reports) made.Add(Read() ?? throw new InvalidOperationException($"The game did not start; see {folder}"));
        Thread.Sleep(time);
        game.Kill();
        while (Read() is { } report) made.Add(report);
        game.WaitForExit();
        return made;

        Report? Read() => game.StandardOutput.ReadLine() is { } line ? JsonSerializer.Deserialize<Report>(line) : null;
    }
}
