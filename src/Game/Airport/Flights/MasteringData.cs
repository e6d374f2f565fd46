namespace Ostrevia.Game;

/// <summary>A number of stars, and how many flights to a destination earn it: at least "StartCount", and fewer than "EndCount".</summary>
public sealed record MasteringLevel(int Level, int StartCount, int EndCount);

/// <summary>The stars that the player has earned at a destination, and those that he can still earn.</summary>
public sealed class MasteringData
{
    public MasteringData(Entity flight, MasteringSaveData saveData)
    {
        Flight = flight;
        SaveData = saveData;
        if (flight.Get<MasteringMetaBeh>() is not { } mastering) return;

        Token = mastering.CurrencyItem;
        int[] counts = [0, .. mastering.Items.Select(item => item.Count), int.MaxValue];
        for (int level = 0; level < counts.Length - 1; level++) Levels.Add(new(level, counts[level], counts[level + 1]));
    }

    public Entity Flight { get; }

    /// <summary>The part of the profile in which the stars are saved.</summary>
    public MasteringSaveData SaveData { get; }

    /// <summary>The item that the player gets with each star. Null for a destination without stars.</summary>
    public Entity? Token { get; }

    /// <summary>
    /// All numbers of stars that the destination can have, beginning with 0. The last one has no upper limit of flights. The list is empty for
    /// a destination without stars.
    /// </summary>
    public List<MasteringLevel> Levels { get; } = [];

    /// <summary>
    /// Returns the present number of stars. Null for a destination without stars, and when the saved number does not exist for this
    /// destination.
    /// </summary>
    public MasteringLevel? GetCurrentLevel() => Levels.Find(level => level.Level == SaveData.CurrentMastering);
}
