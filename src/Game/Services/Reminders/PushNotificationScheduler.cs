namespace Ostrevia.Game;

/// <summary>Plans the reminders anew at each pause. There is some time between two reminders, and no reminder comes at night.</summary>
public sealed class PushNotificationScheduler
{
    const long FirstGap = 30 * ITimeService.MinuteInSeconds;
    const long LaterGap = 4 * ITimeService.HourInSeconds;
    const int MorningHour = 9;
    const int NightHour = 21;

    readonly PushNotificationCreator _creator;
    readonly IPushNotificationService _device;
    readonly INotificationsSettingsService _settings;
    readonly ITimeService _time;
    readonly TimeZoneInfo _zone;
    bool _isHurried;

    public PushNotificationScheduler(
        PushNotificationCreator creator,
        IPushNotificationService device,
        INotificationsSettingsService settings,
        ITimeService time,
        Stage stage)
    {
        _creator = creator;
        _device = device;
        _settings = settings;
        _time = time;
        _zone = stage.Clock.LocalTimeZone;
        device.ClearAllNotification();
        time.OnApplicationPauseEvent += isPaused =>
        {
            if (isPaused) ScheduleNotifications();
        };
    }

    /// <summary>Lets the first reminder of the next pause come at once.</summary>
    public void Hurry() => _isHurried = true;

    /// <summary>Decides when each reminder comes. The waiting time of a reminder counts from the reminder before it.</summary>
    public static IEnumerable<(PushNotification Notification, DateTimeOffset Time)> Plan(
        IEnumerable<PushNotification> notifications,
        DateTimeOffset now,
        TimeZoneInfo zone)
    {
        var time = now;
        long gap = FirstGap;
        foreach (var notification in notifications.OrderBy(notification => notification.SecondLeft))
        {
            time = ResolveNightTime(time.AddSeconds(Math.Max(notification.SecondLeft, gap)), time, zone);
            gap = LaterGap;
            yield return (notification, time);
        }
    }

    /// <summary>
    /// Returns the local time at which a reminder may come. A reminder that is due between 21 and 10 o'clock comes at 9 o'clock in the morning,
    /// even if it is due a little later than 9. If 9 o'clock has already passed, it comes when it is due.
    /// </summary>
    /// <param name="last">the time of the reminder before it, or of the pause</param>
    static DateTimeOffset ResolveNightTime(DateTimeOffset time, DateTimeOffset last, TimeZoneInfo zone)
    {
        var local = TimeZoneInfo.ConvertTime(time, zone);
        if (local.Hour is > MorningHour and < NightHour) return local;
        var date = local.Date.AddDays(local.Hour >= NightHour ? 1 : 0).AddHours(MorningHour);
        var morning = new DateTimeOffset(date, zone.GetUtcOffset(date));
        return morning > last ? morning : local;
    }

    void ScheduleNotifications()
    {
        _device.ClearAllNotification();
        if (!_settings.IsNotificationsEnabled) return;

        var plan = Plan(_creator.CreateNotification(), DateTimeOffset.FromUnixTimeSeconds(_time.NowUtcUnixTime), _zone).ToList();
        if (_isHurried) plan[0] = plan[0] with { Time = DateTimeOffset.FromUnixTimeSeconds(_time.NowUtcUnixTime) };
        _isHurried = false;
        foreach (var (notification, time) in plan) _device.AddNotification(notification, time);
        Log.Info("NOTIF: " + string.Concat(plan.Select((line, i) => $"{i}) time: {line.Time.DateTime} notif: {line.Notification.MessageLocalizeKey}\n")));
    }
}

public static class PushNotificationSchedulerRegister
{
    public static void AddPushNotificationScheduler(this ServicesSystem services) =>
        services.Add(services.New<PushNotificationScheduler>(services.New<PushNotificationCreator>()));
}
