/*
 * Follows offers through their life: waiting for a level, starting, counting down, ending and
 * making room for the next run. Schedule announces a run, and the clock is then moved with the
 * game open, closed or crashed. The tests look at the offer itself, at the cards visible on the
 * main screen and at the mark on the bank. Most rules concern what must survive a restart and what
 * must not.
 */
namespace Ostrevia.Game.Tests;

public class OfferLifeTests
{
    const string Luggage = "lost-luggage", Banner = "room-to-grow";

    [Fact]
    public void AnOfferWaitsForItsLevelCountsDownThroughARestartAndEnds()
    {
        using var game = PlayedGame.Start();
        game.Schedule(Banner, hours: 3);
        // A scheduled offer exists before the player may have it, but it is not started and shows
        // no card. Its time runs all the same.
        Assert.False(game.Offer(Banner)!.IsStarted);
        Assert.Empty(Cards(game));

        game.AtLevel(4).Skip(minutes: 30);
        Assert.Matches("^2h 2[89]m", Assert.Single(Cards(game)).Timer.Text); // a start takes some seconds
        Assert.True(BankHasNews(game));

        // One hour of absence takes the timer from 2h 29m to 1h 29m, so the time left follows the
        // clock and not the time played. The mark on the bank does not return with the offer.
        using var later = game.RestartAfterCrash(TimeSpan.FromHours(1));
        later.Settle();
        Assert.Matches("^1h 2[89]m", Assert.Single(Cards(later)).Timer.Text);
        Assert.False(BankHasNews(later));

        later.Skip(hours: 2);
        Assert.Null(later.Offer(Banner));
        Assert.Empty(Cards(later));
    }

    [Fact]
    public void AnOfferWithALifeTimeEndsBeforeItsRunAndDoesNotReturnInIt()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        game.Schedule(Luggage, hours: 47);
        game.Skip(hours: 23, minutes: 59);
        // LeftTime is in seconds. After 23:59 hours less than a minute remains, so this offer
        // lives for 24 hours although its run has 47.
        Assert.InRange(game.Offer(Luggage)!.LeftTime.Value, 50, 60);

        game.Wait(minutes: 1);
        Assert.Null(game.Offer(Luggage));
        using var later = game.RestartAfterCrash();
        later.Wait(2);
        Assert.Null(later.Offer(Luggage));
    }

    [Fact]
    public void ASecondRunOfTheSameOfferLeavesTheFirstAloneAndFollowsIt()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        // 0.01 hours are 36 seconds, so the wait of 40 below leads past the end of the first run.
        // Until then the second run must change neither the offer object nor its StartId.
        game.Schedule(Banner, hours: 0.01f);
        var first = game.Offer(Banner)!;
        int firstRun = first.SaveData.StartId;
        game.Schedule(Banner);
        Assert.Same(first, game.Offer(Banner));
        Assert.Equal(firstRun, first.SaveData.StartId);

        game.Wait(40);
        Assert.NotEqual(firstRun, game.Offer(Banner)!.SaveData.StartId);
        Assert.Single(Cards(game));
    }

    [Fact]
    public void AnOfferThatEndedUnstartedStaysOverWhenTheClockIsSetBack()
    {
        using var game = PlayedGame.Start();
        game.Schedule(Banner, hours: 1);
        game.Skip(hours: 2);
        game.AtLevel(4);

        // The clock stood two hours after the start and goes back by one and a half, which is the
        // middle of the one-hour run. The level now suffices, so only the memory that the run is
        // over keeps the offer away.
        using var earlier = game.Restart(TimeSpan.FromHours(-1.5));
        earlier.Wait(2);
        Assert.Empty(earlier.Get<IOfferService>().GetActiveOffers());
    }

    [Fact]
    public void ARunThatEndedWhileTheGameWasClosedLeavesNothingToTheNext()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Schedule("gift-week", hours: 1);
        game.Schedule(Luggage, hours: 1);
        game.WaitUntil(() => game.TopWindow is RetentionBoxWindow, atMostSeconds: 15);
        game.Settle();
        game.Press("btn_collect");
        game.CloseWindows();
        game.Leave(TimeSpan.FromMinutes(1));
        game.WaitUntil(() => game.TopWindow is OfferPopupV2Window, atMostSeconds: 90);

        // Both runs end while the game is closed. The collected gift must leave no chain behind,
        // and the popup already shown must not keep the next run from popping up.
        using var later = game.Restart(TimeSpan.FromHours(2));
        later.Wait(2);
        Assert.Empty(later.Get<IRewardChainService>().Chains);
        later.Schedule(Luggage);
        later.WaitUntil(() => later.TopWindow is OfferPopupV2Window, atMostSeconds: 15);
    }

    [Fact]
    public void ALessonHidesTheCardsAndHoldsBackNewOffers()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Schedule(Banner);
        var tutorials = game.Get<ITutorialSystemEventDispatcher>();
        // The lesson is feigned by setting the state and sending the event, and both are taken
        // back below. The first offer merely loses its card for that time, while the second is not
        // even started.
        game.Get<GameState>().CurrentTutorial = TutorialType.Buffs;
        game.Do(() => tutorials.DispatchTutorialStarted(TutorialType.First));
        game.Schedule("full-tanks");
        Assert.Empty(Cards(game));
        Assert.False(game.Offer("full-tanks")!.IsStarted);

        game.Get<GameState>().CurrentTutorial = null;
        game.Do(() => tutorials.DispatchTutorialFinished(TutorialType.First));
        game.Settle();
        Assert.Equal(2, Cards(game).Count);
    }

    /// <summary>
    /// Counts just the cards the player can see, since hidden ones may still be in the list.
    /// </summary>
    static List<OfferView> Cards(PlayedGame game) => [.. game.View<HUDView>().SimpleOfferWidget.Offers.Cards.Where(game.Hands.Sees)];

    static bool BankHasNews(PlayedGame game) => game.Get<IIndicatorSystem>().Get(IndicatorID.Bank).IsShown(IndicatorType.DefaultIndicator);
}
