namespace Ostrevia.Game;

/// <summary>Makes the player wait between two videos at the same place.</summary>
public sealed class ADSCooldownController(AdvStorageV1 storage, ITimeService time)
{
    /// <summary>
    /// How long a place offers no video after its last video, in seconds. The short time is for gifts, and for what the city has earned while
    /// the player was away. These videos may follow each other at once.
    /// </summary>
    const int UsualRest = 300, ShortestRest = 1;

    public bool IsOnCooldown(AdvPlace place) => place is AdvPlace.Test || GetCooldownTime(place) > time.NowUtcUnixTime;

    public long GetCooldownTime(AdvPlace place) => storage.Items.GetValueOrDefault(place)?.Cooldown ?? 0;

    public void SetCooldown(AdvPlace place)
    {
        int rest = place is AdvPlace.RetentionReward or AdvPlace.OfflineGeneration ? ShortestRest : UsualRest;
        storage.Change(place).Cooldown = time.NowUtcUnixTime + rest;
    }
}

static class AdvStorageExtensions
{
    /// <summary>
    /// Finds the record of a place, and marks the storage as changed. This is for a caller who is about to change the record.
    /// </summary>
    public static AdvData Change(this AdvStorageV1 storage, AdvPlace place)
    {
        storage.SetDirty();
        return storage.Items.GetValueOrDefault(place) ?? (storage.Items[place] = new());
    }
}
