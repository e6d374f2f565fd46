namespace Ostrevia.Game;

/// <summary>Lets the game's time go on from the latest moment that its city has seen.</summary>
public static class CityTime
{
    /// <summary>For the beginning of a start, when no profile is open yet: the servers already ask for the time.</summary>
    public static void GoOnFrom(this SteadyClock clock, PlayerFolder folder)
    {
        foreach (string name in SavedCopies.Names)
        {
            try
            {
                if (folder.Read(name) is not { } file) continue;
                if (ProfileSerializer.Read<ITimeStorage>(SaveFile.Open(file).Content) is TimeStorageV1 saved) clock.GoOnFrom(saved);
                return;
            }
            catch (Exception exception)
            {
                // The profile's own start will tell the player.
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
