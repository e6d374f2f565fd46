namespace Ostrevia.Game;

/// <summary>Saves the time of the city.</summary>
public interface ITimeSaver : ISaver;

public sealed class TimeSaver : ITimeSaver
{
    readonly ITimeService _timeService;
    readonly IProfileService _profileService;
    readonly SteadyClock _clock;

    public TimeSaver(ITimeService timeService, IProfileService profileService, Stage stage)
    {
        _timeService = timeService;
        _profileService = profileService;
        _clock = stage.Clock;

        // When the program started, the clock was set by the save on this computer. But the profile may have come from the server, so the clock
        // is set again. The clock must be right before further areas are added, since they compare their saved times with it.
        _clock.GoOnFrom(Storage);

        // The moment of leaving must be saved even if nothing else has changed, since the earnings of the absence count from then on.
        timeService.OnApplicationPauseEvent += _ => Storage.SetDirty();
        timeService.OnApplicationQuitEvent += () => Storage.SetDirty();
    }

    TimeStorageV1 Storage => _profileService.GetProfile().GetContainer<TimeStorageV1>();

    public Task Serialize()
    {
        var storage = Storage;
        storage.SessionID = _timeService.SessionId;
        storage.SessionNum = _timeService.SessionNum;
        storage.SessionTime = _timeService.SessionTime;
        storage.GameDateTime = (long)(_timeService.GameDateTime - DateTime.UnixEpoch).TotalMilliseconds;
        storage.ClockAhead = (long)_clock.Ahead.TotalMilliseconds;

        // If the game crashes, the absence begins with the last save.
        storage.PauseStartTime = _timeService.IsPaused ? _timeService.PauseStartTime : _timeService.NowUtcUnixTime;
        storage.SetDirty();
        return Task.CompletedTask;
    }

    /// <summary>Begins a new session. If the saved date is not today, a new day begins, too.</summary>
    public Task Deserialize()
    {
        var storage = Storage;
        if (DateTime.UnixEpoch.AddMilliseconds(storage.GameDateTime).Date != _timeService.GameDateTime.Date) _timeService.ChangeDay();

        _timeService.SessionNum = storage.SessionNum;
        _timeService.SessionTime = storage.SessionTime;
        _timeService.SessionId = storage.SessionID;
        _timeService.PauseStartTime = storage.PauseStartTime;
        _timeService.OnDeserializeFinished();
        return Task.CompletedTask;
    }
}

public static class TimeSaverRegister
{
    public static void AddTimeSaver(this ServicesSystem services)
    {
        var timeSaver = services.Add<ITimeSaver, TimeSaver>();
        services.AddSaver(SaveStep.Time, timeSaver);
    }
}
