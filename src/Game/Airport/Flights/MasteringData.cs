namespace Ostrevia.Game;

/// <summary>So many stars hold from the start count up to, but without, the end count.</summary>
public sealed record MasteringLevel(int Level, int StartCount, int EndCount);

/// <summary>The stars of one destination.</summary>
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

    /// <summary>The very record that is saved.</summary>
    public MasteringSaveData SaveData { get; }

    /// <summary>One comes with each star. Null for a destination that has no stars.</summary>
    public Entity? Token { get; }

    /// <summary>From level 0 on; the last never ends.</summary>
    public List<MasteringLevel> Levels { get; } = [];

    /// <summary>Null when the saved level is one that the destination does not have.</summary>
    public MasteringLevel? GetCurrentLevel() => Levels.Find(level => level.Level == SaveData.CurrentMastering);
}
