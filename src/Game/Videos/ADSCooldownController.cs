namespace Ostrevia.Game;

/// <summary>Lets a place offer no video for a while after each of its videos.</summary>
public sealed class ADSCooldownController(AdvStorageV1 storage, ITimeService time)
{
    /// <summary>
    /// How long a place offers no video after the last one, in seconds. The short time is for rewards and earnings, whose videos may follow
    /// each other at once.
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
    /// <summary>The record of a place, for a caller who is about to change it.</summary>
    public static AdvData Change(this AdvStorageV1 storage, AdvPlace place)
    {
        storage.SetDirty();
        return storage.Items.GetValueOrDefault(place) ?? (storage.Items[place] = new());
    }
}
