/*
 * Checks the rules that hold for lessons in general: when a start counts as a failed try, when a
 * lesson is given up, what happens when it is broken off, and that one runs at a time. The tests
 * read the current lesson from GameState and the number of tries from the saved flags. Restarts
 * stand for a player who leaves in the middle.
 */
namespace Ostrevia.Game.Tests;

public sealed class TutorialSystemTests
{
    [Fact]
    public void ATutorialThatWasInterruptedTwiceIsSkippedForGood()
    {
        // The variable takes over each restarted game, which a using variable does not allow, so
        // the last game is disposed of by hand.
        var game = Lessons.Start(6, flags => flags.TruckTutorialFinished = false);
        // Starts 1 and 2 both begin the lesson and are cut short by a restart. The third start
        // gives it up, marks it finished and sets the count of fails back to 0.
        for (int start = 1; start <= 2; start++)
        {
            game.Settle();
            Assert.True(game.Get<GameState>().TutorialIsActive);
            game = game.Restart();
        }

        Assert.False(game.Get<GameState>().TutorialIsActive);
        Assert.True(game.Flags().TruckTutorialFinished);
        Assert.Equal(0, game.Flags().TutorialFails);
        game.Dispose();
    }

    [Fact]
    public void ATutorialThatStillWaitsForAWindowIsNoTry()
    {
        using var game = Lessons.Start(6, _ => { });
        game.Send(new OpenBankWindowMessage(BankPageType.Event));
        game.Settle();
        // The flag is cleared only once the bank window is open, so the lesson is chosen at the
        // trigger but has to wait. The count stays 0 until the window closes, then becomes 1.
        game.Flags().TruckTutorialFinished = false;
        game.Do(game.Get<ITutorialTriggerService>().TruckTutorialTrigger);
        game.Wait(2);
        Assert.Equal(TutorialType.Truck, game.Get<GameState>().CurrentTutorial);
        Assert.Equal(0, game.Flags().TutorialFails);

        game.CloseWindows();
        game.Settle();
        Assert.Equal(1, game.Flags().TutorialFails);
    }

    [Fact]
    public void ATutorialThatIsBrokenOffLeavesTheScreenFreeAndCanBeginAgain()
    {
        using var game = Lessons.Start(6, flags => flags.TruckTutorialFinished = false);
        game.Settle();
        Assert.True(IsBlocked());

        game.Do(game.Get<TutorialRunner>().Skip_DEBUG);
        game.Settle();
        Assert.False(IsBlocked());
        Assert.False(game.Get<GameState>().TutorialIsActive);

        game.Do(game.Get<ITutorialTriggerService>().TruckTutorialTrigger);
        Assert.Equal(TutorialType.Truck, game.Get<GameState>().CurrentTutorial);

        // Both kinds of layer count only while active, since the type pattern binds closer than
        // the && behind it.
        bool IsBlocked() => game.Services.Get<IOverlayController>().TutorialParent.Children.Any(layer => layer is ForcedTap or Veil && layer.Active);
    }

    [Fact]
    public void OneRunsAtATimeAndItsEndIsRemembered()
    {
        using var game = Lessons.Start(5, flags => flags.RoadmapTutorialFinished = flags.MasteringTutorialFinished = false);

        bool hasOpenedPass = false;
        // A second lesson asked for while one runs does not replace it. Its callback runs all the
        // same, so the player still gets to what was tapped.
        game.Do(() => game.Get<ITutorialSystem>().CreateMasteringTutorial(() => hasOpenedPass = true));
        Assert.True(hasOpenedPass);
        Assert.Equal(TutorialType.Roadmap, game.Get<GameState>().CurrentTutorial);

        new Pupil(game).FollowUntil(null);
        using var later = game.RestartAfterCrash();
        Assert.False(later.Get<GameState>().TutorialIsActive);
        Assert.Equal(0, later.Flags().TutorialFails);
    }
}
