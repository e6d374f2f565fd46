using MessagePack;

namespace Ostrevia.Game;

/// <summary>
/// Keeps events in packs until they are sent. The packs are written to a file whenever the game pauses or ends. When there are too many packs,
/// the oldest one is dropped.
/// </summary>
public sealed class AnalyticStorage
{
    public const int MAX_EVENTS_IN_PACK = 100, MAX_PACK_COUNT = 100;
    public const string ANALYTIC_FILE = "analitic3.bin";

    readonly PlayerFolder _folder;
    readonly AnalyticsStorageV1 _storage;
    AnalyticEventPack _currentPack = new();

    // Whether the file contains packs. If the file is empty and no event is waiting, a pause has nothing to write.
    bool _fileHasPacks;

    public AnalyticStorage(PlayerFolder folder, ITimeService time)
    {
        _folder = folder;
        _storage = new() { Packs = ReadPacks() };
        _fileHasPacks = _storage.Packs.Count > 0;
        time.OnApplicationQuitEvent += Write;
        time.OnApplicationPauseEvent += isPaused =>
        {
            if (isPaused) Write();
        };
    }

    public void AddAnalyticEvent(AnalyticEvent analyticEvent)
    {
        _currentPack.Events.Add(analyticEvent);
        if (_currentPack.Events.Count >= MAX_EVENTS_IN_PACK) ClosePack();
    }

    /// <summary>
    /// Returns the oldest pack, which stays in the storage until it is removed. The pack that still collects events is returned only when there
    /// is no other. Null when there are no events.
    /// </summary>
    public AnalyticEventPack? GetPack()
    {
        if (_storage.Packs.Count == 0) ClosePack();
        return _storage.Packs.FirstOrDefault();
    }

    public void Remove(AnalyticEventPack pack) => _storage.Packs.Remove(pack);

    public void Write()
    {
        ClosePack();
        if (!_fileHasPacks && _storage.Packs.Count == 0) return;
        _fileHasPacks = _storage.Packs.Count > 0;
        _folder.WriteLater(ANALYTIC_FILE, MessagePackSerializer.Serialize<IAnalyticsStorage>(_storage, ProfileSerializer.GetOptions())).Forget();
    }

    /// <summary>Whether an event can be sent. An event that cannot be written as JSON would hold up all events after it.</summary>
    static bool CanBeSent(AnalyticEvent stored) =>
        stored.Data?.Values.All(value => value is string or bool or sbyte or byte or short or ushort or int or uint or long or ulong) ?? false;

    void ClosePack()
    {
        if (_currentPack.Events.Count == 0) return;
        _storage.Packs.Add(_currentPack);
        _currentPack = new();
        if (_storage.Packs.Count > MAX_PACK_COUNT) _storage.Packs.RemoveAt(0);
    }

    List<AnalyticEventPack> ReadPacks()
    {
        try
        {
            if (_folder.Read(ANALYTIC_FILE) is not { } content) return [];
            var stored = (AnalyticsStorageV1)MessagePackSerializer.Deserialize<IAnalyticsStorage>(content, ProfileSerializer.GetOptions());
            return [.. stored.Packs.TakeLast(MAX_PACK_COUNT).Select(pack => new AnalyticEventPack { Events = pack.Events.FindAll(CanBeSent) })];
        }
        catch (Exception exception)
        {
            Log.Warning($"\"{ANALYTIC_FILE}\" cannot be read, and its events are dropped: {exception.Message}");
            return [];
        }
    }
}
