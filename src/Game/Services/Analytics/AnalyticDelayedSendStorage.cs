using Field = (string Key, object? Value);

namespace Ostrevia.Game;

/// <summary>
/// Keeps an event in the profile for some seconds. Later events with the same key are joined with it, and all are reported as one.
/// </summary>
public sealed class AnalyticDelayedSendStorage
{
    public const int SEND_DELAY_IN_SECONDS = 15;

    const string Delta = "delta";

    readonly IAnalytic _analytic;
    readonly AnalyticsStorageV1 _storage;

    public AnalyticDelayedSendStorage(IAnalytic analytic, ITimeService time, AnalyticsStorageV1 storage)
    {
        _analytic = analytic;
        _storage = storage;
        storage.DelayedEvents.RemoveAll(held => held?.Data is null || held.SendTime > SEND_DELAY_IN_SECONDS);
        time.OnPerSecondUpdate += Release;
    }

    /// <summary>
    /// Adds an event. If an event with the same key is already waiting, the two are joined: newer fields replace older ones, but changes of a
    /// count are added up. The joined event is sent when the first event would have been sent.
    /// </summary>
    public void Add(string key, PortTable table, params ReadOnlySpan<Field> fields)
    {
        var data = _analytic.Compose(table, fields);
        if (_storage.DelayedEvents.Find(held => held.Key == key) is { } held)
        {
            if (held.Data!.ContainsKey(Delta)) data[Delta] = (int)Math.Clamp(DeltaOf(data) + DeltaOf(held.Data), int.MinValue, int.MaxValue);
            held.Data = data;
        }
        else
        {
            _storage.DelayedEvents.Add(new() { Key = key, SendTime = SEND_DELAY_IN_SECONDS, Data = data, TableId = (int)table });
        }

        _storage.SetDirty();
    }

    /// <summary>Reads by how much an event changes a count. The number may have another type after it was saved and restored.</summary>
    static long DeltaOf(Dictionary<string, object?> data) =>
        data.GetValueOrDefault(Delta) is (sbyte or byte or short or ushort or int or uint) and IConvertible delta ? delta.ToInt64(null) : 0;

    void Release()
    {
        var events = _storage.DelayedEvents;
        for (int i = events.Count - 1; i >= 0; i--)
        {
            var held = events[i];
            if (--held.SendTime > 0) continue;
            events.RemoveAt(i);
            _storage.SetDirty();
            _analytic.Store((PortTable)held.TableId, held.Data!);
        }
    }
}
