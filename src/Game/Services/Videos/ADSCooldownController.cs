namespace Ostrevia.Game;

/// <summary>After a video, its place rests for a while.</summary>
public sealed class ADSCooldownController(AdvStorageV1 storage, ITimeService time)
{
    /// <summary>In seconds. Videos for rewards and for earnings may follow each other at once.</summary>
    const int UsualRest = 300, ShortestRest = 1;

    public bool IsOnCooldown(AdvPlace place) => place is AdvPlace.Test || GetCooldownTime(place) > time.NowUtcUnixTime;

    public long GetCooldownTime(AdvPlace place) => storage.Items.GetValueOrDefault(place)?.Cooldown ?? 0;

    public void SetCooldown(AdvPlace place)
    {
        int rest = place is AdvPlace.RetentionReward or AdvPlace.OfflineGeneration ? ShortestRest : UsualRest;
        storage.Change(place).Cooldown = time.NowUtcUnixTime + rest;
    }
}

/// <summary>Counts the videos of a day. No limit is in force.</summary>
public sealed class ADSLimitController
{
    readonly AdvStorageV1 _storage;

    public ADSLimitController(AdvStorageV1 storage, ITimeService time)
    {
        _storage = storage;
        time.OnPerSecondUpdate += () =>
        {
            if (storage.LastViewingAdsDay < time.GetDay()) ClearLimits(time.GetDay());
        };
    }

    public long NextResetTime => (_storage.LastViewingAdsDay + 1L) * ITimeService.DayInSeconds;

    public void IncCounter(AdvPlace place)
    {
        _storage.Change(place).Counter++;
        _storage.CommonCounter++;
    }

    void ClearLimits(int today)
    {
        foreach (var data in _storage.Items.Values) data.Counter = 0;
        _storage.CommonCounter = 0;
        _storage.LastViewingAdsDay = today;
        _storage.SetDirty();
    }
}

static class AdvStorageExtensions
{
    /// <summary>The record of a place, which the caller is about to change.</summary>
    public static AdvData Change(this AdvStorageV1 storage, AdvPlace place)
    {
        storage.SetDirty();
        return storage.Items.GetValueOrDefault(place) ?? (storage.Items[place] = new());
    }
}
