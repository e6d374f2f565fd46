/*
 * Covers the lessons meant for old players and the return gift that comes by mail, each in a city
 * at level 4. A lesson test clears one finished flag at the start, then follows the lesson with a
 * Pupil or drives it by messages and taps. The gift tests go through a restart: a number under the
 * pending key makes the next start ask for the gift, and AssertHasGift waits for the mail before
 * it demands that this number is zero again.
 */
namespace Ostrevia.Game.Tests;

public sealed class ReturningTutorialTests
{
    [Fact]
    public void TheTourOfTheCityEndsWithOneGiftInTheMail()
    {
        using var game = Lessons.Start(4, flags => flags.IdleTutorialForOldPlayersFinished = false);
        var pupil = new Pupil(game);
        pupil.FollowUntil(null);
        Assert.Equal("idle_update_tutorial_4", pupil.Steps[^1]);

        // The check is made on the restarted game, so a gift known only to the game that crashed
        // would not pass.
        using var later = game.RestartAfterCrash();
        AssertHasGift(later);
    }

    [Fact]
    public void AGiftThatTheServerHasNotConfirmedIsAskedForAtTheNextStart()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        // Set by hand and saved, this leaves the state of a claim that got no answer. No claim is
        // made in this game, so the mail can only come from the next start.
        game.Get<SettingsStore>().Set(ReturnGift.PendingKey, 1);
        game.Do(game.Get<SettingsStore>().Save);

        using var later = game.Restart();
        AssertHasGift(later);
    }

    [Fact]
    public void AGiftIsSentOnceAndThenNoLongerAskedFor()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        for (int claims = 0; claims < 2; claims++)
        {
            // The second claim comes after the first has settled, and the single mail at the end
            // shows that it adds nothing.
            game.Do(game.Get<ReturnGift>().Claim);
            game.Settle();
        }

        using var later = game.Restart();
        AssertHasGift(later);
        Assert.Single(later.Get<ITechnicalMessagesController>().GetFilteredMessages(), message => message.Description == "text_mail_return_gift");
    }

    [Fact]
    public void TheChoiceOfFlightsIsExplainedAndStaysOpen()
    {
        using var game = Lessons.Start(4, flags => flags.ContractTutorialForOldPlayersFinished = false);
        game.Send(new OpenSelectFlightWindowMessage());
        game.WaitUntil(() => game.Sees("text_tutorial_old_contract_flights"), atMostSeconds: 3);
        game.Settle();
        // The tap lands at nine tenths of the width and height while the lesson's text is on
        // screen. It may end the lesson but must not close the window beneath.
        game.Hands.Tap(game.Get<RootCanvas>().Size * 0.9f);
        game.Settle();

        Assert.IsType<SelectFlightWindow2>(game.TopWindow);
        Assert.True(game.Flags().ContractTutorialForOldPlayersFinished);
    }

    [Fact]
    public void AChoiceOfFlightsThatClosesBeforeItsLessonIsExplainedTheNextTime()
    {
        using var game = Lessons.Start(4, flags => flags.ContractTutorialForOldPlayersFinished = false);
        game.Do(() => game.Get<IMessageService>().SendMessage(new OpenSelectFlightWindowMessage()));
        // Closing follows the opening with no wait between, so the lesson has no time to begin.
        // The six seconds after it would reveal one that starts late.
        game.Do(game.Get<IWindowQueueController>().CloseTopWindow);
        game.Wait(6);
        Assert.False(game.Get<GameState>().TutorialIsActive || game.Flags().ContractTutorialForOldPlayersFinished);

        game.Send(new OpenSelectFlightWindowMessage());
        game.WaitUntil(() => game.Sees("text_tutorial_old_contract_flights"), atMostSeconds: 3);
    }

    [Fact]
    public void AWorkshopThatTheWarehouseDoesNotListIsNotPromisedThere()
    {
        using var game = Lessons.Start(4, flags => flags.ExpansionsTutorialForOldPlayersFinished = false, grown =>
            grown.Give(grown.Get<IDb>().GetEntitiesByTagId(GameConst.PRODUCTION_WITH_SLOT_TAG_ID).First().Id));
        game.WaitUntil(() => game.Sees("expansion_tutorial_1"), atMostSeconds: 5);
        // The check runs before each look at the screen, so a shop window that is open at any of
        // these looks fails the test, not only one left at the end.
        new Pupil(game).FollowUntil(null, () => Assert.IsNotType<ShopWindow>(game.TopWindow));

        Assert.Null(game.TopWindow);
        Assert.True(game.Flags().ExpansionsTutorialForOldPlayersFinished);
    }

    static void AssertHasGift(PlayedGame game)
    {
        var mail = game.Get<ITechnicalMessagesController>();
        game.WaitUntil(() => mail.GetFilteredMessages().Exists(message => message.Description == "text_mail_return_gift"));
        Assert.Equal(0, game.Get<SettingsStore>().GetNumber(ReturnGift.PendingKey));
    }
}
