/*
 * Plays rating races through a running game: every test starts its own PlayedGame, brings a race
 * to life and then checks medals, leaderboard rows, pass levels or payouts. Time is moved by
 * Restart with a span away, and the test goes on with the game that Restart returns. What these
 * tests compare across restarts is therefore what outlives a session: medals, prizes and the race
 * itself.
 */
namespace Ostrevia.Game.Tests;

public class RaceTests
{
    [Theory]
    [InlineData("flight-race")]
    [InlineData("logistics-race")]
    public void EveryFlightBringsMedalsOnce(string name)
    {
        using var game = PlayedGame.Start().AtLevel(7);
        var medal = game.RunEvent(name).EventEntity.Get<RatingTokenMetaBeh>()!.Token;
        var drops = game.Get<IDropProviderService>();
        var flights = game.Get<IDb>().GetEntitiesByTagId(GameConst.FLIGHT_TAG_ID);
        // Assert.Single with a predicate fails on no match as well as on two, so a flight that
        // promised the medal twice would fail here too.
        Assert.All(flights, flight => Assert.Single(drops.GetPreviewDropItems(flight), item => item.GameItem == medal));
    }

    [Fact]
    public void ALandingPutsThePlayerOnTheBoardWhichIsReadOnlyWhileTheWindowIsOpen()
    {
        using var game = PlayedGame.Start().AtLevel(7);
        var race = game.RunEvent("flight-race", top: 100);
        game.Send(new RatingEventWindowMessage(race, EventWindowTab.Rating));
        game.Settle();
        Assert.True(game.Sees("text_pvpevent_rating_requirement"));
        // The first window's model is kept beyond its closing, because the last assertion needs it
        // to show that the landing did not fill it.
        var closed = game.Get<IWindowQueueController>().GetWindowModel<RatingEventWindowModel>()!;
        game.CloseWindows();

        game.StartFlight(game.GiveVehicle("little-sparrow"), "clover-field");
        game.WaitUntil(() => game.Count("flight-medal") > 0);
        game.Settle();
        game.CloseWindows();
        game.Send(new RatingEventWindowMessage(race, EventWindowTab.Rating));
        game.Settle();
        var rows = game.Get<IWindowQueueController>().GetWindowModel<RatingEventWindowModel>()!.RatingsTab.Ranking.Players.CollectionElements;
        Assert.Equal(30, rows.Count);
        Assert.Equal("5", rows.Single(row => row.IsOwn).Score);
        Assert.Empty(closed.RatingsTab.Ranking.Players.CollectionElements);
    }

    [Fact]
    public void TheNextLevelStandsOutAndSoDoesTheOneThatCanBeCollected()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.Send(new RatingEventWindowMessage(game.RunEvent("logistics-race"), EventWindowTab.BattlePass));
        game.Settle();
        var levels = game.Get<IWindowQueueController>().GetWindowModel<RatingEventWindowModel>()!.BattlePassTab!.Rows.CollectionElements;
        // With no medals only index 0 is lit, as the next level. Giving the price of index 2 moves
        // the next level on to index 3, while index 0 stays lit as the one to collect; 1 and 2
        // stay dark.
        Assert.Equal([0], LitLevels());

        game.Give("logistics-medal", levels[2].Level.Price);
        game.Settle();
        Assert.Equal([0, 3], LitLevels());

        IEnumerable<int> LitLevels() => levels.Index().Where(level => level.Item.IsPriceLit.Value).Select(level => level.Index);
    }

    [Fact]
    public void AnAircraftThatCameHomeWhileTheGameWasClosedBringsItsMedals()
    {
        using var game = PlayedGame.Start().AtLevel(7);
        game.RunEvent("flight-race", top: 100);
        game.StartFlight(game.GiveVehicle("little-sparrow"), "clover-field");

        using var later = game.Restart(TimeSpan.FromHours(3));
        // Five medals are what the same flight scores in the landing test, so nothing is lost or
        // doubled by being away.
        later.WaitUntil(() => later.Count("flight-medal") == 5, atMostSeconds: 60);
    }

    [Fact]
    public void ARaceGoesOnWhenTheClockIsSetBackToAnEarlierOne()
    {
        using var game = PlayedGame.Start(new() { Events = true }).AtLevel(7);
        game.Leave(TimeSpan.FromDays(4));
        game.Settle();
        var race = game.Get<IEventsService>().ActiveEvents.Single(running => running.IsRatingEvent()).EventEntity;
        var medal = race.Get<RatingTokenMetaBeh>()!.Token!;
        // Nine times seven days is 63 days. The same span is used negated below, so the last game
        // runs at about the time the first one left.
        var nineTurns = TimeSpan.FromDays(9 * 7);
        using var ahead = game.Restart(nineTurns);
        ahead.Settle();
        ahead.Give(medal.Id, 1);
        ahead.Settle();
        int chests = ahead.Count("captains-chest");

        using var back = ahead.Restart(-nineTurns);
        back.Wait(5);
        Assert.Equal((chests, 1), (back.Count("captains-chest"), back.Count(medal.Id)));
        Assert.NotNull(back.Get<IEventRatingSystem>().GetEventRatingList(back.Event(race.Id)!));
    }

    [Fact]
    public void ARaceThatEndsWhileTheGameIsClosedPaysPlaceAndPassOnce()
    {
        using var game = PlayedGame.Start().AtLevel(7);
        game.RunEvent("contract-race", top: 100);
        game.Give("contract-medal", 180);
        game.Settle();
        // Counted before the race ends, so that 15 + 2 is just what the end adds. The second
        // restart would show a prize that is paid again.
        int notes = game.Count("banknotes");

        using var later = game.Restart(TimeSpan.FromDays(2));
        later.Settle();
        using var again = later.Restart();
        again.Wait(5);
        Assert.Equal((notes + 15 + 2, 1, 0), (again.Count("banknotes"), again.Count("captains-chest"), again.Count("contract-medal")));
    }
}
