using System.Diagnostics;
using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Holds the real game in its window against its limits: <c>game [WORDS] [quick] [busy] [city=FOLDER]</c>. Words choose among the figures.
/// "quick" leaves out the figure that takes ten minutes. "busy" is for a machine that others use, see <see cref="WorkClock"/>. Each city is
/// measured in a process of its own, so that neither finds code compiled or memory taken by the other.
/// </summary>
static class GameBenchmark
{
    const string Quick = "quick", CityOption = "city=";

    /// <returns>the exit code: 1 when a limit is missed, 2 for a word that means nothing</returns>
    public static int Run(string[] words)
    {
        string[] known = [.. Figure.All.Select(figure => figure.Word).Distinct()];
        string? city = Array.Find(words, word => word.StartsWith(CityOption));
        if (words.Except([.. known, Quick, WorkClock.Busy, city]).Any())
        {
            Console.Error.WriteLine($"The words are: {string.Join(' ', known)} {Quick} {WorkClock.Busy} {CityOption}FOLDER");
            return 2;
        }

        var chosen = (words.Intersect(known).Any() ? words.Intersect(known) : known).ToList();
        bool takesTenMinutes = chosen.Remove(Figure.Resident.Word) && !words.Contains(Quick);
        string[] timed = [.. chosen, .. words.Intersect([WorkClock.Busy])];

        var folder = Directory.CreateTempSubdirectory("ostrevia");
        try
        {
            string late = Path.Combine(folder.FullName, "late"), fresh = Path.Combine(folder.FullName, "new");
            PlayedGame.CopyFiles(city?[CityOption.Length..] ?? KeptCity.Folder, late);

            // This first run is not counted. It creates the new city, and lets the graphics driver save its compiled shaders.
            Measure(fresh, []);
            List<Reading> ofLate = [], ofFresh = [];
            if (chosen.Count > 0)
            {
                ofLate.AddRange(Measure(late, timed));
                ofFresh.AddRange(Measure(fresh, timed));
            }

            if (takesTenMinutes)
            {
                Parallel.Invoke(
                    () => ofLate.AddRange(Measure(late, [Figure.Resident.Word])),
                    () => ofFresh.AddRange(Measure(fresh, [Figure.Resident.Word])));
            }

            return Print(ofLate.ToDictionary(reading => reading.Figure), ofFresh.ToDictionary(reading => reading.Figure)) ? 0 : 1;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static List<Reading> Measure(string folder, string[] words)
    {
        Console.WriteLine($"The {Path.GetFileName(folder)} city: {(words.Length > 0 ? string.Join(", ", words) : "first start")} ...");
        string[] command = [typeof(GameBenchmark).Assembly.Location, Measuring.Command, folder, $"{LastSave(folder):O}", .. words];
        using var process = Process.Start(new ProcessStartInfo("dotnet", command) { RedirectStandardOutput = true })!;
        List<Reading> readings = [];
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (Reading.Of(line) is { } reading) readings.Add(reading);
            else Console.WriteLine($"  {line}");
        }

        process.WaitForExit();
        return process.ExitCode == 0 ? readings : throw new InvalidOperationException("The game could not be measured.");
    }

    /// <summary>Finds the time of a city's last save. The clock of the benchmark goes on from there.</summary>
    static DateTimeOffset LastSave(string folder)
    {
        string file = Path.Combine(folder, ProfileSerializer.PRIVATE_PROFILE);
        if (!File.Exists(file)) return new(2030, 1, 15, 12, 0, 0, TimeSpan.Zero);

        using var stage = new Stage();
        var serializer = new ProfileSerializer(new ProfileContainerLookupTable("", new TimeService(stage)));
        var profile = serializer.DeserializeFromBinary(SaveFile.Open(File.ReadAllBytes(file)).Content);
        return DateTimeOffset.FromUnixTimeSeconds(profile.GetContainer<TimeStorageV1>().PauseStartTime);
    }

    /// <returns>whether all values are within their limits</returns>
    static bool Print(Dictionary<Figure, Reading> late, Dictionary<Figure, Reading> fresh)
    {
        if (late.TryGetValue(Figure.MeanWork, out var work)) late[Figure.Growth] = new(Figure.Growth, work.Value / fresh[Figure.MeanWork].Value);

        Console.WriteLine($"\n{"",-44}{"limit   ",12}{"late city   ",14}{"new city   ",14}");
        bool meetsAll = true;
        foreach (var figure in Figure.All.Where(late.ContainsKey))
        {
            var (_, value, remark) = late[figure];
            double? ofFresh = fresh.GetValueOrDefault(figure)?.Value;
            bool isMet = figure.IsMetBy(value) && figure.IsMetBy(ofFresh ?? value);
            meetsAll &= isMet;
            Console.WriteLine($"{figure.Name,-44}{figure.Show(figure.Limit),12}{figure.Show(value),14}"
                + $"{(ofFresh is null ? "" : figure.Show(ofFresh.Value)),14}  {(isMet ? "" : "MISSED"),-6}  {remark}");
        }

        return meetsAll;
    }
}
