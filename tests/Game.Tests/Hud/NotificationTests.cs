/*
 * Checks when banners show: they wait while a window is open, follow one another at about five
 * seconds, leave when notifications are disabled and announce a finished building.
 */
namespace Ostrevia.Game.Tests;

public sealed class NotificationTests
{
    [Fact]
    public void NotificationsWaitForThePlainCityAndComeOneAfterTheOther()
    {
        using var game = PlayedGame.Start();
        var notifications = game.Get<IInGameNotificationsService>();
        bool isFollowed = false;
        game.Send(new ProfileWindowMessage());
        notifications.AddNotification(game.Services.New<AchievementNotification>());
        notifications.AddNotification(new NotificationProvider("", "First", null));
        notifications.AddNotification(new NotificationProvider("", "Second", () => isFollowed = true));
        game.Wait(6);
        Assert.False(game.Sees("text_notification_show"));

        game.CloseWindows();
        // The achievement was queued first, yet "First" must appear within three seconds, less
        // than one banner's time, so the achievement may not hold up the queue here.
        game.WaitUntil(() => game.Hands.Sees("First"), atMostSeconds: 3);
        double first = game.Stage.Now;
        game.WaitUntil(() => game.Hands.Sees("Second"));
        Assert.InRange(game.Stage.Now - first, 4.5, 5.5);
        game.Wait(0.5f);
        // Pressing the banner runs the callback that came with "Second"; "First" was given null
        // instead.
        game.Press("text_notification_show");
        Assert.True(isFollowed);
    }

    [Fact]
    public void ALessonTakesTheBannerAway()
    {
        using var game = PlayedGame.Start();
        var notifications = game.Get<IInGameNotificationsService>();
        notifications.AddNotification(new NotificationProvider("", "News", null));
        game.WaitUntil(() => game.Hands.Sees("News"));
        game.Do(() => notifications.SetEnable(false));
        // Half a second is far less than a banner's five, so the news cannot simply have run out.
        game.Wait(0.5f);
        Assert.False(game.Hands.Sees("News"));
    }

    [Fact]
    public void ABuildingThatIsFinishedInItsOwnTimeIsAnnounced()
    {
        using var game = PlayedGame.Start();
        var site = game.Place("flower-stall");
        game.Skip(minutes: 10);
        game.WaitUntil(() => game.Hands.Sees($"{site.Entity.LocalizeName(game.Get<ILocalizationService>())} is finished."), atMostSeconds: 20);
    }
}
