namespace Ostrevia.Game;

/// <summary>The number of stars for a number of flights: from the first number on, but below the second.</summary>
public sealed record MasteringLevel(int Level, int StartCount, int EndCount);

/// <summary>The stars of a destination.</summary>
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

    /// <summary>The record that is saved.</summary>
    public MasteringSaveData SaveData { get; }

    /// <summary>The item that comes with each star. Null for a destination without stars.</summary>
    public Entity? Token { get; }

    /// <summary>The numbers of stars, beginning with 0. The last one has no end.</summary>
    public List<MasteringLevel> Levels { get; } = [];

    /// <summary>The present number of stars. Null when the saved one does not exist for this destination.</summary>
    public MasteringLevel? GetCurrentLevel() => Levels.Find(level => level.Level == SaveData.CurrentMastering);
}
