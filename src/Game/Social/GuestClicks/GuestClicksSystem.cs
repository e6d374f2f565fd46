using System.Globalization;
using static Ostrevia.Game.GuestDataPacker;

namespace Ostrevia.Game;

/// <summary>
/// Keeps the taps that visiting friends have left on the player's stands, trains and cars. When the player collects the taps on a thing, he is
/// paid once for each friend who has tapped it. While the system is switched off, no taps are shown, but new taps still arrive.
/// </summary>
public interface IGuestClicksSystem : IActivatable
{
    /// <summary>Raised when the taps may have changed.</summary>
    event Action OnDataChanged;

    /// <summary>Collects all taps on one thing.</summary>
    void Click(ClickType type, int id);

    /// <summary>Returns the key of the portrait of the first friend who has tapped a thing.</summary>
    string GetAvatar(ClickType type, int id);

    bool HasActiveClick(ClickType type, int id);
    IEnumerable<(ClickType Type, int Id, string Uid)> GetActiveClicks();

    /// <summary>Finds the key object of a thing. Null when the city does not have it.</summary>
    KeyObject? GetKeyObject(ClickType type, int id);

    /// <summary>Tells the server what the player has tapped in a friend's city.</summary>
    void SendClickInfo(ClickType type, int id, string uid);

    /// <summary>
    /// Returns how many seconds are left until the server is asked for new taps. Negative when that is overdue. Nothing in the game uses this
    /// method.
    /// </summary>
    long GetTimeToUpdate();
}

public sealed class GuestClicksSystem : IGuestClicksSystem, IShouldInitializeOnGameLoad
{
    const int SecondsBetweenPolls = 20;
    const int StatusOfClicks = 100;

    // The taps are a part of each save, and the game refuses to load a save that is too large.
    const int MostClicks = 10_000;

    readonly IKeyObjectManager _keyObjects;
    readonly ICityTrafficSystem _traffic;
    readonly ITimeService _time;
    readonly INetworkSystem _network;
    readonly GuestClickRewards _rewards;
    readonly ISaveService _saves;
    readonly GameState _state;
    readonly VisitStorageV1 _storage;
    long _lastUpdate;

    public GuestClicksSystem(
        IKeyObjectManager keyObjects,
        ICityTrafficSystem traffic,
        ITimeService time,
        INetworkSystem network,
        GuestClickRewards rewards,
        ISaveService saves,
        GameState state,
        VisitStorageV1 storage)
    {
        _keyObjects = keyObjects;
        _traffic = traffic;
        _time = time;
        _network = network;
        _rewards = rewards;
        _saves = saves;
        _state = state;
        _storage = storage;
        _lastUpdate = time.NowUtcUnixTime;
        time.OnPerSecondUpdate += RefreshClicks;
    }

    public event Action? OnDataChanged;

    public bool IsActive { get; private set; }

    public int GetPriority() => LoadOrder.Interface;

    public Task<LoadingState> Load()
    {
        Activate();
        return Task.FromResult(LoadingState.Loaded);
    }

    public void Activate() => SetActive(true);

    public void Deactivate() => SetActive(false);

    public bool HasActiveClick(ClickType type, int id) => VisitorsOf(type, id).Any();

    public string GetAvatar(ClickType type, int id) => _rewards.GetAvatar(VisitorsOf(type, id).FirstOrDefault());

    public IEnumerable<(ClickType Type, int Id, string Uid)> GetActiveClicks() =>
        from visitor in _storage.GuestClicks
        from packed in visitor.Value.Clicks ?? []
        let click = Unpack(packed)
        select (click.Type, click.Id, visitor.Key);

    public KeyObject? GetKeyObject(ClickType type, int id) => type switch
    {
        ClickType.Car => _traffic.GetCarKeyObject(id),
        ClickType.Train => _traffic.GetTrainKeyObject(id),
        ClickType.Parking when _keyObjects.GetKeyObjectById(id) is { } stand && GuestClickShieldComponent.IsStand(stand) => stand,
        _ => null,
    };

    public void SendClickInfo(ClickType type, int id, string uid) =>
        _network.Schedule(CmdAddGuestClick.Command(new NetResultHandler(_ => Log.Info("Send Click Info"), LogFailure), Pack(type, id), uid));

    public void Click(ClickType type, int id)
    {
        var visitors = VisitorsOf(type, id).ToList();
        RemoveClicks(packed => packed == Pack(type, id));
        if (visitors.Count > 0 && GetKeyObject(type, id)?.MapObject is { } place)
            _rewards.Pay(visitors, place);
        OnDataChanged.CallEach();
    }

    public long GetTimeToUpdate() => _lastUpdate + SecondsBetweenPolls - _time.NowUtcUnixTime;

    void SetActive(bool isActive)
    {
        IsActive = isActive;
        OnDataChanged.CallEach();
    }

    void RefreshClicks()
    {
        // New taps are saved as soon as they arrive. Nothing can be saved during a lesson, so the server is not asked for taps then.
        if (_state.TutorialLeads || GetTimeToUpdate() > 0) return;
        _lastUpdate = _time.NowUtcUnixTime;

        // The server is asked for new taps only when no old ones are left. So taps that can no longer be collected must be removed.
        RemoveClicks(IsOnNothing);
        OnDataChanged.CallEach();
        if (_storage.OwesClear) SendClear().Forget();
        else if (_storage.GuestClicks.Count == 0) _network.Schedule(CmdGetGuestClick.Command(new NetResultHandler(GetSuccess, GetError)));
    }

    void GetSuccess(Dictionary<string, object?>? reply)
    {
        // A slow server may have been asked twice. The second answer then contains the same taps as the first.
        if (_storage.OwesClear) return;

        var result = reply.GetDictionary("result");
        if (FailureOf(result) is { } failure)
        {
            GetError(failure);
            return;
        }

        int room = MostClicks;
        foreach (var visitor in result.GetObjects("value").Take(MostClicks))
        {
            if (!int.TryParse($"{visitor.GetValueOrDefault("k")}", CultureInfo.InvariantCulture, out int uid)) continue;
            List<long> packedIds = [.. (visitor.GetDictionary("v").GetList("ids") ?? []).OfType<long>().Take(room)];
            room -= packedIds.Count;
            Store($"{uid}", packedIds);
        }

        if (_storage.GuestClicks.Count == 0) return;
        OnDataChanged.CallEach();
        SendClear().Forget();
    }

    void Store(string uid, IEnumerable<long> packedIds)
    {
        _storage.GuestClicks.TryAdd(uid, new());
        var clicks = _storage.GuestClicks[uid].Clicks ??= [];
        foreach (long packed in packedIds)
        {
            var (type, id) = Unpack(packed);
            if (type is ClickType.Train or ClickType.Car || GetKeyObject(type, id) is not null) clicks.Add(packed);
            else Log.Warning($"Packed ID is not valid, removing{packed}");
        }

        _storage.SetDirty();
    }

    void GetError(string? error)
    {
        LogFailure(error);
        _lastUpdate = _time.NowUtcUnixTime;
    }

    /// <summary>
    /// Lets the server delete the taps that have arrived. They are saved first, so that a crash loses none of them. After a failure, the next
    /// refresh tries again.
    /// </summary>
    async Task SendClear()
    {
        SetOwesClear(true);
        if (!await _saves.SaveForServer()) return;
        _network.Schedule(CmdClearGuestClick.Command(new NetResultHandler(_ => SetOwesClear(false), LogFailure)));
    }

    void SetOwesClear(bool owesClear)
    {
        if (_storage.OwesClear == owesClear) return;
        _storage.OwesClear = owesClear;
        _storage.SetDirty();
    }

    /// <summary>
    /// Whether the thing that was tapped no longer exists. The answer is always false during a visit, since the cars and trains in the streets
    /// are then those of the visited city.
    /// </summary>
    bool IsOnNothing(long packed)
    {
        var (type, id) = Unpack(packed);
        return IsActive && GetKeyObject(type, id) is null;
    }

    /// <summary>Removes taps. Visitors without any taps left are removed, too.</summary>
    void RemoveClicks(Predicate<long> isGone)
    {
        foreach (var (uid, visitor) in _storage.GuestClicks)
        {
            if (visitor.Clicks?.RemoveAll(isGone) > 0) _storage.SetDirty();
            if (visitor.Clicks is [_, ..]) continue;
            _storage.GuestClicks.Remove(uid);
            _storage.SetDirty();
        }
    }

    IEnumerable<string> VisitorsOf(ClickType type, int id) =>
        GetActiveClicks().Where(click => click.Type == type && click.Id == id).Select(click => click.Uid).Distinct();

    static string? FailureOf(Dictionary<string, object?>? result) =>
        result is null ? "No result received"
        : !result.TryGetValue("status", out object? status) ? "No status in result"
        : status is not (long)StatusOfClicks ? "FAIL Success on GuestClicksSystem"
        : null;

    static void LogFailure(string? error) => Log.Warning($"[GuestClicksSystem] {error}");
}

public static class GuestClickSystemInstaller
{
    public static void AddGuestClickSystem(this ServicesSystem services)
    {
        services.Add(services.New<GuestClickRewards>());
        services.AddToLoadSequence(services.Add<IGuestClicksSystem, GuestClicksSystem>());
    }
}
