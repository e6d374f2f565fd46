using System.Globalization;

namespace Ostrevia.Game;

[Flags]
public enum PlatformType { None = 0, Android = 1, Ios = 2 }

/// <summary>A period in which an entity runs, such as an offer or a live event.</summary>
public sealed class Timetable
{
    public int id;

    /// <summary>The first second of the period, in unix time.</summary>
    public int timestart;

    /// <summary>The last second of the period, in unix time.</summary>
    public int timefinish;

    public int entity_type;
    public int entity_id;
    public int color;

    /// <summary>The oldest version of the game that may show the entity. Empty when any version may.</summary>
    public string? version = "";

    /// <summary>The sum of the <see cref="PlatformType"/> numbers for which the entity runs. Empty for all platforms.</summary>
    public string? platform = "";
}

public sealed class TimetableData(Timetable timetable, TimePeriodType period)
{
    public Timetable Timetable { get; } = timetable;
    public TimePeriodType TimePeriodType { get; internal set; } = period;
}

/// <summary>Tells when offers and live events run.</summary>
public interface ITimeTableService
{
    /// <summary>Raised when a new timetable has come.</summary>
    event Action OnAllTimeTableDataChange;

    /// <summary>Raised when a period has begun or ended.</summary>
    event Action<TimetableData> OnTimetableDataChange;

    /// <summary>Returns all entries that the server has sent, including those that this game must not show.</summary>
    List<Timetable> GetTimetablesCurrentState();

    /// <summary>Returns all entries that this game may show. The list is empty before the server has answered.</summary>
    IReadOnlyList<TimetableData> GetAllTimetableData();
}

public sealed class TimeTableService : ITimeTableService, IShouldInitializeOnGameLoad
{
    // A timetable can name two platforms. This game counts as the first of them.
    const PlatformType CurrentPlatform = PlatformType.Android;

    readonly TimeTableStorageV1 _storage;
    readonly INetworkSystem _networkSystem;
    readonly ITimeService _timeService;
    readonly List<TimetableData> _all = [];
    readonly List<TimetableData> _active = [];

    public TimeTableService(TimeTableStorageV1 storage, INetworkSystem networkSystem, ITimeService timeService)
    {
        _storage = storage;
        _networkSystem = networkSystem;
        _timeService = timeService;
        timeService.OnEndPause += _ => Update().Forget();
        timeService.OnPerSecondUpdate += UpdateActiveTimetables;
    }

    public event Action? OnAllTimeTableDataChange;
    public event Action<TimetableData>? OnTimetableDataChange;

    public Task<LoadingState> Load()
    {
        Update().Forget();
        return Task.FromResult(LoadingState.Loaded);
    }

    public List<Timetable> GetTimetablesCurrentState() => TimeTableHelper.GetDataFromStorage(_storage);

    public IReadOnlyList<TimetableData> GetAllTimetableData() => _all;

    async Task Update()
    {
        var answer = new AsyncNetResultHandler();
        _networkSystem.Schedule(CmdTimeTableData.Command(answer), WorkerType.MAIN, CommandExecuteType.All);
        await answer.Wait();
        if (answer.Success is null)
        {
            Log.Error($"Can't receive Time Table Data. ERROR CODE: {answer.Error}");
            return;
        }

        _storage.TimeTableSaveData = TimeTableHelper.GetDataFromServer(answer.Success);
        _storage.SetDirty();
        FillActiveTimetables();
    }

    void FillActiveTimetables()
    {
        _all.Clear();
        _active.Clear();
        foreach (var timetable in GetTimetablesCurrentState())
        {
            if (!IsCorrectGameVersion(timetable.version) || !IsCorrectPlatform(timetable.platform)) continue;
            var data = new TimetableData(timetable, Period(timetable));
            _all.Add(data);
            if (data.TimePeriodType != TimePeriodType.past) _active.Add(data);
        }

        OnAllTimeTableDataChange.CallEach();
    }

    void UpdateActiveTimetables()
    {
        // The loop uses an index, so that it can go on even if a listener changes the list.
        for (int i = 0; i < _active.Count; i++)
        {
            var data = _active[i];
            var period = Period(data.Timetable);
            if (period == data.TimePeriodType) continue;
            data.TimePeriodType = period;
            OnTimetableDataChange.CallEach(data);
        }

        _active.RemoveAll(static data => data.TimePeriodType == TimePeriodType.past);
    }

    TimePeriodType Period(Timetable timetable) => _timeService.GetTimePeriodType(timetable.timestart, timetable.timefinish);

    static bool IsCorrectGameVersion(string? version) =>
        string.IsNullOrEmpty(version) || (GameVersion.TryParse(version, out var lowest) && lowest <= GameVersion.Current);

    static bool IsCorrectPlatform(string? platform) =>
        string.IsNullOrEmpty(platform) || PlatformMetaHelper.GetPlatformType(platform).HasFlag(CurrentPlatform);
}

public static class PlatformMetaHelper
{
    public const PlatformType DefaultPlatformCombination = PlatformType.Android | PlatformType.Ios;

    public static PlatformType GetPlatformType(string? text) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? (PlatformType)number : PlatformType.None;

    public static int GetPlatformTypeInt(PlatformType type) => (int)type;

    public static string GetPlatformTypeString(PlatformType type) => $"{GetPlatformTypeInt(type)}";
}

public static class TimeTableHelper
{
    const string COMMAND_NAME = "timetable";

    // The timetable is a part of each save, and the game refuses to load a save that is too large.
    const int MostEntries = 10_000, LongestText = 50;

    public static List<TimeTableSaveData> GetDataFromServer(Dictionary<string, object?> reply) =>
    [
        .. from entry in (reply.GetList(COMMAND_NAME) ?? []).OfType<Dictionary<string, object?>>().Take(MostEntries)
           where entry.GetString("version")?.Length is not > LongestText && entry.GetString("platform")?.Length is not > LongestText
           select new TimeTableSaveData
           {
               Id = entry.GetInt("id"),
               Timestart = entry.GetInt("timestart"),
               Timefinish = entry.GetInt("timefinish"),
               Entity_type = entry.GetInt("entity_type"),
               Entity_id = entry.GetInt("entity_id"),
               Color = entry.GetInt("color"),
               Version = entry.ContainsKey("version") ? entry.GetString("version") : "1.0.0",
               Platform = entry.ContainsKey("platform")
                   ? entry.GetString("platform")
                   : PlatformMetaHelper.GetPlatformTypeString(PlatformMetaHelper.DefaultPlatformCombination),
           },
    ];

    public static List<Timetable> GetDataFromStorage(TimeTableStorageV1 storage) => storage.TimeTableSaveData.ConvertAll(saved => new Timetable
    {
        id = saved.Id,
        timestart = saved.Timestart,
        timefinish = saved.Timefinish,
        entity_type = saved.Entity_type,
        entity_id = saved.Entity_id,
        color = saved.Color,
        version = saved.Version,
        platform = saved.Platform,
    });

    // Nothing in the game uses the methods below. They leave the platforms aside.
    public static List<Timetable> Clone(List<Timetable> timetables) => timetables.ConvertAll(timetable => new Timetable
    {
        id = timetable.id,
        timestart = timetable.timestart,
        timefinish = timetable.timefinish,
        entity_type = timetable.entity_type,
        entity_id = timetable.entity_id,
        color = timetable.color,
        version = timetable.version,
    });

    /// <summary>Whether two lists are equally long and hold the same entries, in any order.</summary>
    public static bool IsSame(List<Timetable> timetables, List<Timetable> others) =>
        timetables.Count == others.Count && timetables.Select(Fields).ToHashSet().SetEquals(others.Select(Fields));

    static (int Id, int Start, int Finish, int EntityType, int EntityId, int Colour, string? Version) Fields(Timetable timetable) =>
        (timetable.id, timetable.timestart, timetable.timefinish, timetable.entity_type, timetable.entity_id, timetable.color, timetable.version);
}

public static class TimeTableServiceRegister
{
    public static void AddTimeTableService(this ServicesSystem services)
    {
        var service = services.Add<ITimeTableService, TimeTableService>();
        services.AddToLoadSequence(service);
    }
}
