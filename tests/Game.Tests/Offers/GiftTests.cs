/*
 * Plays through two kinds of gift offer: a parcel that can be claimed after a wait, and a chain
 * whose gifts are collected one after another. The tests schedule an offer, open its window
 * through the widget, and move the clock by skipping, leaving or restarting. Results are read from
 * the inventory, the visible buttons and the widgets that remain.
 */
namespace Ostrevia.Game.Tests;

public sealed class GiftTests
{
    [Fact]
    public void ParcelRipensThroughARestartAndIsPaidOnce()
    {
        using var first = PlayedGame.Start().AtLevel(4);
        first.Schedule("air-mail-parcel");
        Open(first, "air-mail-parcel");
        Assert.False(first.Sees("btn_claim"));

        // The wait goes on while the game is closed: 29 minutes pass here and one more below, and
        // the claim button appears between the two checks.
        using var game = first.Restart(TimeSpan.FromMinutes(29));
        game.Settle();
        int beams = game.Count("beams");
        Open(game, "air-mail-parcel");
        Assert.False(game.Sees("btn_claim"));
        game.Skip(minutes: 1);
        game.Press("btn_claim");
        game.CloseWindows();
        game.Settle();

        Assert.Equal(beams + 2, game.Count("beams"));
        Assert.Empty(game.Get<IWidgetService>().Widgets.OfType<OfferGiftComponent>());
    }

    /// <summary>
    /// 0.7 hours are 42 minutes. A run this short yields no gift widget at all, rather than one
    /// that ends unclaimed.
    /// </summary>
    [Fact]
    public void NoParcelIsPromisedWhoseRunEndsBeforeItIsRipe()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        game.Schedule("air-mail-parcel", hours: 0.7f);
        Assert.Empty(game.Get<IWidgetService>().Widgets.OfType<OfferGiftComponent>());
    }

    [Fact]
    public void AGiftThatIsCollectedIsNotAnnouncedAfterwards()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        var notifications = game.Get<IInGameNotificationsService>();
        // The lock spans the start of the offer and the collecting, so an announcement held back
        // meanwhile would show up in the ten rounds after the unlocking.
        notifications.Lock(true);
        game.Schedule("gift-week");
        Open(game, "gift-week");
        game.Settle();
        game.Press("btn_collect");
        game.CloseWindows();
        notifications.Lock(false);
        for (int second = 0; second < 10; second++)
        {
            game.CloseWindows();
            game.Settle();
            Assert.False(game.Sees("text_notification_bp_reward_unlocked"));
        }
    }

    [Fact]
    public void AGiftPopsUpOnceADayAlsoWhenThePlayerHasOpenedItHimself()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        // The settings window is up before the offer starts, so the player's own opening comes
        // first. That opening does not use up the day's popup, which still has to follow once the
        // windows are closed.
        game.Send(new OpenSettingsWindowMessage());
        game.Schedule("gift-week", hours: 48);
        Open(game, "gift-week");
        game.CloseWindows();
        game.WaitUntil(() => game.TopWindow is RetentionBoxWindow, atMostSeconds: 15);
        game.CloseWindows();
        game.Wait(10);
        Assert.Null(game.TopWindow);

        // The run lasts 48 hours, so it is still on after a day away and the gift may pop up
        // again.
        game.Leave(TimeSpan.FromDays(1));
        game.WaitUntil(() => game.TopWindow is RetentionBoxWindow, atMostSeconds: 15);
    }

    [Theory]
    [InlineData("air-mail-parcel")]
    [InlineData("gift-week")]
    public void AGiftsWindowGoesWithItsOffer(string gift)
    {
        using var game = PlayedGame.Start().AtLevel(4);
        game.Schedule(gift, hours: 2);
        Open(game, gift);
        Assert.NotNull(game.TopWindow);

        game.Skip(hours: 2);
        game.Settle();
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void AChainGoesOnInTheNextRunAndAfterItsLastGiftItNeverComesAgain()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        int certificates = game.Count("land-certificate");
        Run(hours: 1);
        Collect();
        // Five gifts at 20 hours each take 100 of these 144 hours. The 48 hours skipped afterwards
        // lead past the end of the run, so the last Schedule really begins a new one.
        Run(hours: 24 * 6);
        for (int gift = 2; gift <= 6; gift++) Collect();
        Assert.Equal(certificates + 1, game.Count("land-certificate"));
        Assert.Null(game.TopWindow);

        game.Skip(hours: 48);
        game.Schedule("gift-week");
        Assert.Empty(game.Get<IWidgetService>().Widgets.OfType<OfferGiftComponent>());

        void Run(float hours)
        {
            game.Schedule("gift-week", hours);
            Open(game, "gift-week");
        }

        // Closes just the top window, so the gift window beneath stays open and the next call
        // finds its button without another Open. The button must be gone right after collecting
        // and be back after 20 hours.
        void Collect()
        {
            game.Press("btn_collect");
            game.Do(game.Get<IWindowQueueController>().CloseTopWindow);
            game.Settle();
            Assert.False(game.Sees("btn_collect"));
            game.Skip(hours: 20);
            game.Settle();
        }
    }

    [Fact]
    public void AVideoDoublesAGiftAndTheChainGoesOnAfterARestart()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        game.Schedule("gift-week");
        Open(game, "gift-week");
        game.Press("btn_collect");
        game.CloseWindows();
        // Counted after the first collecting, so the 8 bricks expected below are what the video
        // adds and not the gift itself.
        int bricks = game.Count("bricks");

        using var later = game.Restart(TimeSpan.FromMinutes(20));
        later.Settle();
        Open(later, "gift-week");
        later.WaitUntil(() => later.Sees("btn_double_reward"), atMostSeconds: 20);
        later.Press("btn_double_reward");
        later.WaitUntil(() => later.Count("bricks") > bricks, atMostSeconds: 40);
        Assert.Equal(bricks + 8, later.Count("bricks"));
    }

    /// <summary>
    /// Calls the widget's click handler directly, so no card has to be visible or within reach. The
    /// offer must already exist, or the lookup yields null and the test fails.
    /// </summary>
    static void Open(PlayedGame game, string gift)
    {
        game.Do(game.Offer(gift)!.GetComponent<IWidget>()!.OnButtonClick);
        game.Settle();
    }
}
