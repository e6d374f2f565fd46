/*
 * Copies the state of the clock between the time service and the TimeStorageV1 container of the
 * profile. Serialize fills the container and marks it dirty; Deserialize goes the other way and
 * ends by telling the time service that the restored values are in place. Both do their work
 * before they return, so their tasks are already complete.
 */
namespace Ostrevia.Game;

/// <summary>Keeps the clock in the profile.</summary>
public interface ITimeSaver
{
    Task Serialize();
    Task Deserialize();
}

public sealed class TimeSaver(ITimeService timeService, IProfileService profileService) : ITimeSaver
{
    TimeStorageV1 Storage => profileService.GetProfile().GetContainer<TimeStorageV1>();

    public Task Serialize()
    {
        var storage = Storage;
        storage.SessionID = timeService.SessionId;
        storage.SessionNum = timeService.SessionNum;
        storage.SessionTime = timeService.SessionTime;
        // Kept as unix time in whole milliseconds, which Deserialize must read in the same unit;
        // NowUtcUnixTime counts seconds.
        storage.GameDateTime = (long)(timeService.GameDateTime - DateTime.UnixEpoch).TotalMilliseconds;
        storage.PauseStartTime = timeService.PauseStartTime;
        storage.SetDirty();
        return Task.CompletedTask;
    }

    /// <summary>Brings the saved clock up to now; this begins a new session, and on another date than the saved one a new day.</summary>
    public Task Deserialize()
    {
        var storage = Storage;
        var saved = DateTime.UnixEpoch.AddMilliseconds(storage.GameDateTime);
        var now = DateTime.UnixEpoch.AddSeconds(timeService.NowUtcUnixTime);
        // The later time wins: saved 12:05 and now 12:00 gives 12:05, so the game's date does not
        // go back.
        timeService.GameDateTime = saved > now ? saved : now;
        if (saved.Date != now.Date) timeService.ChangeDay();

        timeService.SessionNum = storage.SessionNum;
        timeService.SessionTime = storage.SessionTime;
        timeService.SessionId = storage.SessionID;
        timeService.PauseStartTime = storage.PauseStartTime;
        // Comes last, because the new session begins from the values restored above.
        timeService.OnDeserializeFinished();
        return Task.CompletedTask;
    }
}

public static class TimeSaverRegister
{
    public static void AddTimeSaver(this ServicesSystem services) =>
        services.Add<ITimeSaver>(new TimeSaver(services.Get<ITimeService>(), services.Get<IProfileService>()));
}
