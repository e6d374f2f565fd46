using System.Text.Json;

namespace Ostrevia.Autoplayer;

/// <summary>Starts the game for each visit of the timetable, and closes it in between.</summary>
public sealed class Career(Options options)
{
    const string BookmarkName = "autoplayer.json";

    /// <summary>
    /// The day of the player's first visit. It is always the same, so that a seed meets the same calendar, and it is past, so that a kept city
    /// has no timer far ahead.
    /// </summary>
    static readonly DateTimeOffset FirstDay = new(2026, 1, 5, 0, 0, 0, TimeSpan.Zero);

    /// <summary>The time at which a run has ended, for the next run on the same folder.</summary>
    sealed record Bookmark(DateTimeOffset FirstStart, TimeSpan Age);

    public Diary Play()
    {
        var bookmark = ReadBookmark() ?? new(FirstDay + Timetable.FirstStart, TimeSpan.Zero);
        var diary = new Diary(bookmark.FirstStart, options.Tells);
        try
        {
            Play(bookmark, diary);
        }
        catch (Exception exception)
        {
            diary.NoteFault(exception.ToString());
        }

        return diary;
    }

    void Play(Bookmark bookmark, Diary diary)
    {
        var last = bookmark.Age + TimeSpan.FromDays(options.Days);
        var visits = Timetable.Visits(options.Visits).SkipWhile(visit => visit.Begin < bookmark.Age).TakeWhile(visit => visit.Begin <= last).ToList();
        if (visits.Count == 0) return;

        var game = PlayedGame.Start(new()
        {
            Now = bookmark.FirstStart + visits[0].Begin,
            Seed = options.Seed,
            EarnsWhileAway = true,
            Tutorials = true,
            Offers = true,
            Events = true,
            HasLongFrames = true,
            ShowsTapsOfFriends = true,
            City = visits[0].IsFirstSitting ? null : options.Folder,
        });
        try
        {
            foreach (var visit in visits)
            {
                var away = bookmark.FirstStart + visit.Begin - game.Now;
                if (visit != visits[0]) game = options.Crashes ? game.RestartAfterPowerCut(away) : game.Restart(away);
                new Sitting(game, visit, diary).Play();
                if (diary.Faults.Count >= options.MostFaults) break;
            }
        }
        finally
        {
            // A city in which the player was stuck is kept, too, because somebody will want to look at it.
            Keep(game, bookmark with { Age = game.Now - bookmark.FirstStart });
            game.Dispose();
        }
    }

    Bookmark? ReadBookmark()
    {
        if (options.Folder is not { } folder || !Directory.Exists(folder) || !Directory.EnumerateFileSystemEntries(folder).Any()) return null;
        string file = Path.Combine(folder, BookmarkName);
        return File.Exists(file)
            ? JsonSerializer.Deserialize<Bookmark>(File.ReadAllText(file))
            : throw new IOException($"{folder} holds something else than a city of the automatic player.");
    }

    void Keep(PlayedGame game, Bookmark bookmark)
    {
        if (options.Folder is not { } folder) return;
        game.SaveAs(folder);
        File.WriteAllText(Path.Combine(folder, BookmarkName), JsonSerializer.Serialize(bookmark));
    }
}
