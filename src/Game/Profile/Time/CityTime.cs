namespace Ostrevia.Game;

/// <summary>
/// Sets the game's clock by the last save, so that the clock never runs back. The time for which the game was closed counts as passed.
/// </summary>
public static class CityTime
{
    /// <summary>Sets the clock as soon as the program starts. No profile is open yet, but the servers already ask for the time.</summary>
    public static void GoOnFrom(this SteadyClock clock, PlayerFolder folder)
    {
        foreach (string name in SavedCopies.Names)
        {
            try
            {
                if (folder.Read(name) is not { } file) continue;
                var saved = (TimeStorageV1?)ProfileSerializer.Read<ITimeStorage>(SaveFile.Open(file).Content);
                if (saved is null || !TimeLoader.HasPossibleDate(saved)) continue;
                clock.GoOnFrom(saved);
                return;
            }
            catch (Exception exception)
            {
                // Opening the profile will tell the player about the problem, so a line in the log is enough here.
                Log.Info($"{name} does not say what time it was: {exception.Message}");
            }
        }
    }

    public static void GoOnFrom(this SteadyClock clock, TimeStorageV1 saved)
    {
        if (saved.GameDateTime == 0) return;
        clock.GoOnFrom(DateTimeOffset.FromUnixTimeMilliseconds(saved.GameDateTime), TimeSpan.FromMilliseconds(saved.ClockAhead));
    }
}
