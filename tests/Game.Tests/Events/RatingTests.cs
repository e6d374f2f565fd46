/*
 * Covers the leaderboards of flights, buildings and events: how the player gets onto one, how its
 * windows lead on, and how prizes arrive when a week or a race closes. Most tests score points in
 * a PlayedGame, move time with Skip or Restart, and read the result from IRatingSystem or
 * IEventRatingSystem. The two tests about answers need no game and feed JSON text straight to
 * WeekRatingJsonParser. MadeUpEvent stands for a race wherever the test must control the event
 * itself.
 */
namespace Ostrevia.Game.Tests;

public sealed class RatingTests
{
    static readonly TimeSpan Week = TimeSpan.FromDays(7);

    [Fact]
    public void TheTrophyOfAFlightOpensItsRatingWithThePlayerInView()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        game.StartFlight(aircraft);
        var flight = game.Get<IAircraftFlightService>().GetFlight(aircraft)!;
        // The first flight is ended directly, which earns the trophy. A second aircraft is then
        // sent on the same flight, so its card can be found by the flight's id.
        game.Do(() => game.Get<IAircraftFlightService>().EndFlight(aircraft));
        game.Settle();
        game.StartFlight(game.GiveVehicle("little-sparrow"), flight);

        game.Send(new OpenSelectFlightWindowMessage(FlightId: flight.Id));
        List<FlightCardView2> cards = [];
        game.TopWindow!.FindAll(cards);
        // Single also demands that just one card offers a rating, since only one flight has been
        // scored.
        game.Hands.Tap(cards.Single(card => card.RatingButton.Active).RatingButton);
        game.Settle();
        var rows = game.View<RatingsWindow>().Ranking.Players.Cards;
        Assert.Equal(30, rows.Count);
        Assert.True(game.Hands.Sees(game.Get<IPlayerData>().UserName));
        Assert.Equal(1, game.Get<IRatingSystem>().GetRatingList(flight.Id)!.Ratings[game.Get<IPlayerData>().UserId].Counter);
    }

    [Fact]
    public void ARowOfARestaurantsRatingLeadsToThatPlayersCity()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        game.Score(restaurant.Entity, 30);
        game.Tap(restaurant);
        game.Hands.Tap(game.View<CommercialBuildingWithOrderWindow>().RatingButton);
        game.Settle();

        // The rewards of a festival wait behind the restaurant's window, and must not go unseen.
        var lastRewards = new BattlePassRewardWindowMessage(0, false, [], [], null, () => { }) { FinalReward = true, ShowWindowOverTop = false };
        game.Send(lastRewards);

        // GetRanking()[1] is the second entry of the list, not the player with id 1. The visit at
        // the end is compared with the Uid of this same row.
        var second = game.Get<IRatingSystem>().GetRatingList(restaurant.Entity.Id)!.GetRanking()[1].Row.PlayerData;
        game.Hands.Tap(second.ProfileData.Name);
        game.WaitForJourney();
        Assert.Equal(second.Uid, game.Get<IVisitService>().CurrentFriend?.Uid);
        // The reward message was sent with ShowWindowOverTop = false while the restaurant's window
        // was open, so it had to wait. Finding it on top after the journey proves that leaving for
        // another city did not drop it.
        Assert.IsType<BattlePassRewardWindow>(game.TopWindow);
        game.CloseWindows();
    }

    [Fact]
    public void ARatingIsReadWhenAWindowOpensItAndAtMostOnceInFiveSeconds()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var restaurant = game.Build("italian-restaurant");
        game.Tap(restaurant);
        var panel = game.Get<IWindowQueueController>().GetWindowModel<CommercialBuildingWithOrderWindowModel>()!.RatingStateModel;
        // The first call scores 1 and reads 1. The second brings the score to 2, but comes about a
        // second later, within the five seconds, and so still shows 1. After six more seconds the
        // third call brings it to 3 and reads afresh.
        Assert.Equal("1", ScoreAndOpen());
        Assert.Equal("1", ScoreAndOpen());
        game.Wait(6);
        Assert.Equal("3", ScoreAndOpen());

        // Adds one point, opens the panel again and gives it a second to receive its rows. The
        // returned text is what the panel shows, which may lag behind the true score.
        string ScoreAndOpen()
        {
            game.Score(restaurant.Entity, 1);
            game.Do(() => panel.Show(restaurant.Entity));
            game.Wait(1);
            return panel.RatingCards.CollectionElements.Single(row => row.IsOwn).RatingPoints;
        }
    }

    [Fact]
    public void AnEmptyRatingLeadsToItsFlight()
    {
        using var game = PlayedGame.Start();
        game.GiveVehicle("little-sparrow");
        game.Hands.Tap(game.View<HUDView>().MenuWidget.RatingButton);
        game.Settle();
        game.Press("btn_rating_flight");
        game.Settle();
        // IsNotType also passes when there is no window at all, so the NotNull check after it is
        // needed to prove that the button led somewhere.
        Assert.IsNotType<RatingsWindow>(game.TopWindow);
        Assert.NotNull(game.TopWindow);
    }

    [Fact]
    public void EachWeeklyPrizeArrivesOnceAndIsClaimedOnce()
    {
        using var game = PlayedGame.Start();
        game.Score("storm-cape", 21);
        game.Score("italian-restaurant", 10);
        game.Score("furniture-shop", 3);

        // Three weeks pass but three prizes are expected, one for each rating scored: the weeks
        // without a score add none.
        using var later = game.Restart(away: 3 * Week);
        later.Wait(6);
        var ratings = later.Get<IRatingSystem>();
        var prizes = ratings.GetActiveRewards();
        Assert.Equal([13, 6, 1], prizes.Select(prize => prize.Place));

        int claims = 0;
        // The same prize is accepted twice. The callback tells whether the claim counted, and only
        // a true raises claims, so a second success would make it 2.
        for (int tap = 0; tap < 2; tap++) later.Do(() => ratings.AcceptRatingReward(prizes[1], isAccepted => claims += isAccepted ? 1 : 0));
        Assert.Equal(1, claims);

        using var last = later.Restart(away: Week);
        last.Wait(6);
        // The claimed sixth place stays away after the restart, while the two unclaimed prizes
        // remain. Their order differs from the earlier list, so code should not take it as fixed.
        Assert.Equal([1, 13], last.Get<IRatingSystem>().GetActiveRewards().Select(prize => prize.Place));
        // 24 * 24 hours are 24 days, after which the two unclaimed prizes are no longer offered.
        last.Skip(hours: 24 * 24);
        Assert.Empty(last.Get<IRatingSystem>().GetActiveRewards());
    }

    [Fact]
    public void AClockThatIsSetBackPaysNoWeekAgain()
    {
        using var game = PlayedGame.Start();
        game.Score("storm-cape", 21);
        // Counted from the start, the clock goes to week 1, back to week 0 and then on to week 2.
        // The first week thus closes twice by the clock, and the score of 1 in between must not
        // earn its first place again.
        using var later = game.Restart(away: Week);
        later.Wait(4);

        using var earlier = later.Restart(away: -Week);
        earlier.Score("storm-cape", 1);
        using var last = earlier.Restart(away: 2 * Week);
        last.Wait(4);
        Assert.Single(last.Get<IRatingSystem>().GetActiveRewards(), prize => prize.Place == 1);
    }

    [Fact]
    public void WeeksCloseWhileTheGameStaysOpen()
    {
        using var game = PlayedGame.Start();
        // No prize is claimed in the loop, so they add up: one after the first week, two after the
        // second. The score has to come before the skip to fall into the week that closes.
        for (int week = 1; week <= 2; week++)
        {
            game.Score("storm-cape", 1);
            game.Skip(hours: 7 * 24);
            game.Settle();
            Assert.Equal(week, game.Get<IRatingSystem>().GetActiveRewards().Count);
        }
    }

    [Fact]
    public void APlaceThatTheServerRefusesIsNotForgotten()
    {
        using var game = PlayedGame.Start();
        var race = new MadeUpEvent(game.Entity("storm-cape"), game.Now.ToUnixTimeSeconds());
        var records = game.Storage<RatingsStorageV1>().EventRatings;
        // The record is written straight into storage, as if the race had been joined earlier.
        // FinishEvent then meets an event that is not known, and the record must still be there
        // afterwards.
        records.Add(new() { GameEventId = race.EventEntity.Id, WeekTableIndex = 1, FinishTime = (int)race.FinishTime });
        game.Do(() => game.Get<IEventRatingSystem>().FinishEvent(race));
        game.Settle();
        Assert.Single(records);
    }

    [Fact]
    public void TwoRacesAtOnceKeepTheirOwnScoresAndEachPaysOnce()
    {
        using var game = PlayedGame.Start();
        var ratings = game.Get<IEventRatingSystem>();
        var prizes = game.Entity("weekly-prizes").Get<RankingRewardMetaBeh>()!;
        MadeUpEvent[] races = [Begin("storm-cape", tokens: 500), Begin("italian-restaurant", tokens: 7)];
        game.Settle();
        // An update is asked for both races before either score is read, so a score that leaked
        // from one to the other would show as something else than 500 and 7.
        foreach (var race in races) game.Do(() => ratings.RequestUpdateEventsRating(race));
        game.Settle();
        Assert.Equal([500, 7], races.Select(race => ratings.GetEventRatingList(race)!.Ratings[game.Get<IPlayerData>().UserId].Counter));

        int notes = game.Count("banknotes");
        // A MadeUpEvent lasts 24 hours from its StartTime, so 25 hours put both races past their
        // FinishTime.
        game.Skip(hours: 25);
        // Concat runs through both races twice, and the second round must pay nothing. The 4 + 1
        // banknotes and the single trunk are the sum for the two races.
        foreach (var race in races.Concat(races)) game.Do(() => ratings.FinishEvent(race));
        game.Settle();
        Assert.Equal((notes + 4 + 1, 1), (game.Count("banknotes"), game.Count("travel-trunk")));

        // The event's entity takes the lender's id but carries only the prizes as behavior. The
        // local function reads ratings and prizes from the test, so both must be set before the
        // first call.
        MadeUpEvent Begin(Thing lender, int tokens)
        {
            game.Schedule(lender);
            var race = new MadeUpEvent(new() { Id = lender.Id, Behaviors = [prizes] }, game.Now.ToUnixTimeSeconds());
            game.Do(() => ratings.AddEventRatingToken(race, tokens));
            return race;
        }
    }

    /// <summary>
    /// The second answer is merged into the first: row 2 rises from 5 to 40 and keeps its name, row
    /// 1 stays although it is not mentioned, and "nobody" gets no row. Row 4 is a bare number and
    /// still gets one, at the end. Reading stops at endOfList, so 5 is never added. Rows 2 and 3
    /// share place 1, and the next place is 3, not 2.
    /// </summary>
    [Fact]
    public void AnAnswerKeepsKnownRowsAndProfilesAndEqualScoresShareAPlace()
    {
        var rating = new WeekRating();
        Read("""{ "1": { "counter": { "value_total": 10 } }, "2": { "counter": { "value_total": 5 } } }""");
        rating.Ratings["2"].PlayerData.ProfileData.Name = "Wren";
        Read(
            """
            { "2": { "counter": { "value_total": 40 } }, "nobody": {}, "3": { "counter": { "value_total": 40 } }, "4": 7,
              "endOfList": true, "5": { "counter": { "value_total": 99 } } }
            """);
        Assert.Equal([(1, 2), (1, 3), (3, 1), (4, 4)], rating.GetRanking().Select(entry => (entry.Place, entry.Row.PlayerData.Uid)));
        Assert.Equal("Wren", rating.Ratings["2"].PlayerData.ProfileData.Name);

        // Wraps the rows in the "result" object that the parser expects. The two dollar signs make
        // {{rows}} the inserted value and leave single braces as plain JSON.
        void Read(string rows)
        {
            PlainJson.TryParseObject($$"""{ "result": {{rows}} }""", out var answer);
            WeekRatingJsonParser.Parse(answer, rating.Ratings);
        }
    }

    [Fact]
    public void AnAnswerAlsoTellsToWhichRatingItsRowsBelong()
    {
        // Row 1 carries the whole set of fields, row 2 is a bare number that must fall back to
        // zeros and empty texts, and row 3 stands behind endOfList and must not be read.
        PlainJson.TryParseObject(
            """
            { "result": {
                "1": { "counter": { "value_total": 10 }, "self": true, "idx": 3, "__leaderboardGroup": { "value_total": 2 },
                       "$": { "tableIndex": 70, "table": "week", "mode": "48", "group": "2" }, "_id": 1 },
                "2": 7, "endOfList": true, "3": {} } }
            """,
            out var answer);
        Dictionary<string, RatingInfo2> rows = [];
        Assert.True(WeekRatingJsonParser.Parse2(answer, rows));
        Assert.Equal(["1", "2"], rows.Keys);
        // PlayerData is taken from the row itself, so the comparison is about the remaining
        // values: the score from counter, the place from idx, and the table and mode from "$".
        Assert.Equal(new(rows["1"].PlayerData, 10, Self: true, Place: 3, LeaderGroupId: 2, TableIndex: 70, "week", "48"), rows["1"]);
        Assert.Equal(new(rows["2"].PlayerData, 0, Self: false, Place: 0, LeaderGroupId: 0, TableIndex: 0, "", ""), rows["2"]);
    }

    [Fact]
    public void TheSeasonCanBeAskedForWithoutAScore()
    {
        using var game = PlayedGame.Start();
        game.Score("storm-cape", 1);
        var storage = game.Storage<RatingsStorageV1>();
        List<RatingSeason> seasons = [];
        int failures = 0;
        // The known table answers through seasons.Add and the unknown one through the failure
        // callback, so one entry in each shows that neither request called both.
        foreach (string table in (string[])["week", "no such table"])
            game.Do(() => game.Get<IRatingSystem>().GetStats(new(table, "48"), seasons.Add, () => failures++));
        game.Settle();
        // The score given at the start leaves one group in LeaderGroupIdByFlightId, which Single
        // relies on.
        Assert.Equal(new(storage.FinishTime, storage.WeekTableIndex, storage.LeaderGroupIdByFlightId.Values.Single()), Assert.Single(seasons));
        Assert.Equal(1, failures);
    }
}
