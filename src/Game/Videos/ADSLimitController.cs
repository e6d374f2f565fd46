/*
 * Each per-second tick compares the stored day with today and zeroes the counters on any
 * difference; ADService adds to them when a video succeeds.
 */
namespace Ostrevia.Game;

/// <summary>Counts the videos of a day. At present there is no limit.</summary>
public sealed class ADSLimitController
{
    readonly AdvStorageV1 _storage;

    public ADSLimitController(AdvStorageV1 storage, ITimeService time)
    {
        _storage = storage;
        time.OnPerSecondUpdate += () =>
        {
            if (storage.LastViewingAdsDay != time.GetDay()) ClearLimits(time.GetDay());
        };
    }

    /// <summary>
    /// A stored day of 2 gives (2 + 1) * 86400 = 259200, the first second of day 3.
    /// </summary>
    public long NextResetTime => (_storage.LastViewingAdsDay + 1L) * ITimeService.DayInSeconds;

    public void IncCounter(AdvPlace place)
    {
        // Change marks the storage as changed, which covers the common counter too.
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
