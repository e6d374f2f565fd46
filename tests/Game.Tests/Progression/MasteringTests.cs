/*
 * Checks the stars a flight earns as its number of starts grows, and that a tutorial puts them off
 * without losing them. CountStarts reports a new total for the flight, and the mastering service
 * answers with tokens and a star window.
 */
namespace Ostrevia.Game.Tests;

public sealed class MasteringTests
{
    [Fact]
    public void StarsThatWereDueInATutorialComeTogetherAfterIt()
    {
        using var game = PlayedGame.Start();
        var flight = game.Entity("storm-cape");
        var mastering = game.Get<IMasteringService>().GetMastering(flight)!;
        // Index 2 lies two steps above the first level, so two stars are due by then.
        int starts = mastering.Levels[2].StartCount;
        game.Get<GameState>().TutorialIsActive = true;
        CountStarts(game, flight, starts);
        Assert.Equal(0, game.Count(mastering.Token!));

        game.Get<GameState>().TutorialIsActive = false;
        // Ending the tutorial alone is not what the test relies on; the next reported start brings
        // both stars in one window, so one animation is counted.
        CountStarts(game, flight, starts + 1);
        int arrived = 0;
        var window = game.Get<IWindowQueueController>().GetWindowModel<MasteringStarWindowModel>()!;
        window.StarAnimationCompleted += () => arrived++;
        game.Press("btn_coongrats");
        game.Do(window.Close);
        game.Wait(2);
        Assert.Equal(1, arrived);
        Assert.Null(game.TopWindow);

        using var later = game.RestartAfterCrash();
        CountStarts(later, flight, starts + 2);
        // Another start after the restart must not pay the two stars again.
        Assert.Equal(2, later.Count(mastering.Token!));
    }

    static void CountStarts(PlayedGame game, Entity flight, int count)
    {
        game.Do(() => ((StandInAircraftFlights)game.Get<IAircraftFlightService>()).RaiseFlightCountChange(flight.Id, count));
        game.Wait(1);
    }
}
