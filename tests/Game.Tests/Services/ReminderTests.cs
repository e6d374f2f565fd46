/*
 * Checks when reminders are planned, that the settings and the device can stop them, and that they
 * show only while the game is minimised. The planning rules are tested directly on
 * PushNotificationScheduler.Plan with a fixed time zone. The other tests pause or minimise a
 * PlayedGame, and two of them replace the notification service with Device, which records what the
 * game plans.
 */
namespace Ostrevia.Game.Tests;

public class ReminderTests
{
    /// <summary>
    /// A fixed offset without daylight saving keeps the expected times the same on whatever machine
    /// runs the tests.
    /// </summary>
    static readonly TimeZoneInfo Zone = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(3), null, null);

    /// <summary>
    /// In the first case the three one-second waits become 12:30, 16:30 and 20:30: half an hour
    /// after the pause, then four hours apart. The longest wait is listed first but planned last.
    /// Its 262,800 seconds are 73 hours, which is the gap from 3 09:00 to 6 10:00, so it counts
    /// from the reminder before it and not from the pause. A pause at 23:10 gets nothing until
    /// 09:00 the next day.
    /// </summary>
    [Theory]
    [InlineData("12:00", new long[] { 262_800, 1, 1, 1, 90_000 }, "1 12:30, 1 16:30, 1 20:30, 3 09:00, 6 10:00")]
    [InlineData("23:10", new long[] { 10 }, "2 09:00")]
    [InlineData("08:00", new long[] { 7200 }, "1 10:00")]
    [InlineData("08:00", new long[] { 6000 }, "1 09:00")]
    [InlineData("09:00", new long[] { 10, 86_400 }, "1 09:30, 2 09:00")]
    public void RemindersAreSpacedOutAndNoneComesAtNight(string pause, long[] secondsLeft, string daysAndTimes)
    {
        // The pause is given in local time but handed over in UTC, so Plan has to use the zone to
        // know when it is night.
        var now = DateTimeOffset.Parse($"2030-01-01T{pause}+03:00").ToUniversalTime();
        var plan = PushNotificationScheduler.Plan(secondsLeft.Select(seconds => new PushNotification(default, "", "", seconds)), now, Zone);
        Assert.Equal(daysAndTimes, string.Join(", ", plan.Select(line => $"{line.Time:d HH:mm}")));
    }

    [Fact]
    public void APausePlansRemindersUnlessTheyAreSwitchedOff()
    {
        var device = new Device();
        using var game = PlayedGame.Start(new() { Prepare = services => services.Substitute<IPushNotificationService>(device) });
        game.Leave(TimeSpan.FromMinutes(1));
        Assert.Equal([PushNotificationType.AllFlightsCompleted, PushNotificationType.AllTripsCompleted], device.Planned[..2]);
        Assert.Equal(PushNotificationType.Daily336, device.Planned[^1]);

        game.Get<INotificationsSettingsService>().SetNotificationsEnabled(false);
        game.Leave(TimeSpan.FromMinutes(1));
        // The list still held the plan of the first pause, so it is empty only if the game cleared
        // it and then added nothing.
        Assert.Empty(device.Planned);
    }

    [Fact]
    public void RemindersComeOnlyWhileTheGameIsMinimised()
    {
        using var game = PlayedGame.Start(new() { IsDeveloper = true });
        game.Do(() => game.Get<DeveloperCommands>().Execute("reminder", []));
        game.Wait(1);
        Assert.Equal(["All aircraft are back."], game.Notes);

        // The computer has slept for weeks: of all reminders that are due, only the latest comes.
        game.Skip(hours: 40 * 24);
        Assert.Equal(["All aircraft are back.", "The runway is clear. Come home!"], game.Notes);

        // The next pause takes back what the last one has shown.
        game.Stage.Device.Minimised = false;
        // The game has to run between the two changes, or it would not notice that it was back
        // before the next pause.
        game.Settle();
        game.Stage.Device.Minimised = true;
        game.Wait(1);
        Assert.Empty(game.Notes);

        game.Stage.Device.Minimised = false;
        game.Settle();
        game.Skip(hours: 40 * 24);
        Assert.Empty(game.Notes);
    }

    [Fact]
    public void WhereTheDeviceForbidsRemindersTheSwitchStaysOffAndSaysWhy()
    {
        var device = new Device { IsEnabled = false };
        using var game = PlayedGame.Start(new() { Prepare = services => services.Substitute<IPushNotificationService>(device) });
        game.Send(new OpenSettingsWindowMessage());
        game.Settle();
        var row = game.View<SettingsWindow>().SettingsGameView.Notifications;
        game.Press("text_notifications");
        Assert.False(row.Toggle.Checked);
        Assert.True(game.Sees("text_push_notifications_enable"));
        // The player's own setting stays on. Only the device's refusal keeps the switch off, so
        // the two must not be merged into one value.
        Assert.True(game.Get<INotificationsSettingsService>().IsNotificationsInGameEnabled);
    }

    sealed class Device : IPushNotificationService
    {
        public List<PushNotificationType> Planned { get; } = [];
        public bool IsEnabled { get; init; } = true;

        public void RequestNotificationPermission() { }
        public void ClearAllNotification() => Planned.Clear();
        /// <summary>
        /// Types are kept in the order of planning, which the tests rely on for the first two and
        /// the last. The fire time is dropped.
        /// </summary>
        public void AddNotification(PushNotification notification, DateTimeOffset fireTime) => Planned.Add(notification.Type);
    }
}
