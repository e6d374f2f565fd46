/*
 * Plays the truck lesson from its trigger to its last step in cities that help or hinder it, and
 * checks the gifts, the orders served and the state after a restart. Lessons.Start clears the
 * finished flag and can prepare the city. FollowWithoutLongWait then lets a Pupil tap through and
 * limits the game time that this takes. The helpers at the end shape the land so that a restaurant
 * finds little room or no road.
 */
namespace Ostrevia.Game.Tests;

public sealed class TruckTutorialTests
{
    const int Restaurant = GameConst.ITALIAN_RESTAURANT;

    [Fact]
    public void APupilGetsLandRestaurantAndTruckAndServesTheFirstOrder()
    {
        using var game = Lessons.Start(5, flags => flags.TruckTutorialFinished = false);
        int blocks = game.Get<IExpansionsSystem>().GetAllPurchasedExpansions().Count;
        game.GainLevel();
        // Counted after the level is gained and before the lesson is followed, so the comparison
        // at the end tells whether the lesson cost the player banknotes.
        int banknotes = game.Count(GameConst.HARD_ID);
        // One point short of the next level, the first trip is enough to bring it, and its window
        // has to wait for the end of the lesson.
        game.NearNextLevel(missing: 1);
        FollowWithoutLongWait(game);

        Assert.Equal(blocks + 1, game.Get<IExpansionsSystem>().GetAllPurchasedExpansions().Count);
        Assert.Equal(1, game.Get<IBureauSystem>().TotalOrdersCompleted);
        Assert.True(game.Count(GameConst.HARD_ID) >= banknotes);
        Assert.Equal(180, game.Entity(Restaurant).Get<ConstructionRequirements>()!.Interval);

        // The level that the trip has brought was held back until now.
        game.WaitUntil(() => game.Get<IWindowQueueController>().GetWindowModel<AnimatedLevelWindowModel>() is not null, atMostSeconds: 10);

        // A single restaurant and a single truck after the crash show that the gifts were kept and
        // not given a second time.
        using var later = game.RestartAfterCrash();
        Assert.False(later.Get<GameState>().TutorialIsActive);
        Assert.Single(later.Buildings(Restaurant));
        Assert.Single(later.Fleet);
    }

    /// <summary>
    /// The number is how many orders are complete at the end: 1 where the trip can be played, 0
    /// where the city stands in its way. The lesson must reach the same last step in both cases.
    /// </summary>
    [Theory]
    [InlineData("a slow pupil", 1)]
    [InlineData("a truck", 1)]
    [InlineData("no land to buy", 1)]
    [InlineData("a crowded town below the truck yard", 1)]
    [InlineData("a truck on a trip", 0)]
    [InlineData("a full storage", 0)]
    [InlineData("no diesel", 0)]
    [InlineData("no room", 0)]
    [InlineData("no room at a road", 0)]
    public void ItEndsAndGivesItsGiftsWhateverTheCityHas(string city, int orders)
    {
        using var game = Lessons.Start(6, flags => flags.TruckTutorialFinished = false, Prepare);
        if (city is "a slow pupil")
        {
            // This pupil stops at the named step and lets five minutes pass. A second Pupil takes
            // over from there and measures its time from its own start, so the pause does not
            // count against the limit.
            new Pupil(game).FollowUntil("v2_13_1_click_hangar");
            game.Skip(minutes: 5);
        }

        FollowWithoutLongWait(game);

        Assert.Equal(orders, game.Get<IBureauSystem>().TotalOrdersCompleted);
        // The restaurant may stand in the city or still lie in storage. The sum accepts either,
        // but not both and not none.
        Assert.Equal(1, game.Buildings(Restaurant).Count + game.Count(Restaurant));
        Assert.Single(game.Fleet);
        Assert.False(game.Get<ICityEditorController>().IsActive);

        // Several conditions can apply to one city, and their order matters. "no room at a road"
        // buys all land on offer, paves it, and only then adds land that the paving has not
        // touched.
        void Prepare(PlayedGame grown)
        {
            if (city is "a truck") grown.GiveVehicle(TruckErrand.TRUCK_ID);
            if (city is "a truck on a trip") grown.StartTender(grown.GiveVehicle(TruckErrand.TRUCK_ID), "flour");
            if (city is "a full storage") grown.Give("flour", grown.Get<CargoRoom>().Total);
            if (city is "no diesel")
                grown.Hold("diesel", 0);
            if (city is "no land to buy" or "no room" or "no room at a road")
                while (grown.Get<ExpansionsSystem>().TryGetUpExpansionForBuying(out var tile))
                    grown.Do(() => grown.Get<ExpansionsSystem>().PurchaseExpansion(tile, isPaid: false));
            if (city is "a crowded town below the truck yard")
                foreach (var block in (Tile[])[(0, 2), (0, 3)])
                    grown.Do(() => grown.Get<ExpansionsSystem>().PurchaseExpansion(Expansion.FirstTileOf(block), isPaid: false));
            // The prefix "no room" takes in both "no room" and "no room at a road", but not "no
            // land to buy", whose land stays free.
            if (city.StartsWith("no room") || city.StartsWith("a crowded")) PaveEverySecondRow(grown);
            if (city is "no room at a road") BuyLandWithoutRoad(grown);
        }
    }

    [Fact]
    public void ItWaitsWhileThePlayerBuildsAndGivesNoLandMeanwhile()
    {
        using var game = Lessons.Start(5, flags => flags.TruckTutorialFinished = false);
        // The editor is opened before the level is gained, so the lesson is due while the player
        // is busy. Two minutes later it must still be waiting.
        game.Send(new StartCityEditorMoveBuilding(null));
        game.GainLevel();
        game.Wait(minutes: 2);
        Assert.True(game.Get<GameState>().TutorialWaitsForWindows);

        // The lesson's free land must not be on offer while the lesson itself waits.
        game.Send(new BuyExpansionMessage(game.Get<IExpansionsSystem>().GetPurchasableExpansions()[0].Min));
        Assert.False(game.Sees("btn_free"));
        game.CloseWindows();

        game.Press("btn_exit");
        FollowWithoutLongWait(game);
        Assert.Equal(1, game.Get<IBureauSystem>().TotalOrdersCompleted);
    }

    [Fact]
    public void APlayerWithARestaurantIsNotTaught()
    {
        using var game = Lessons.Start(6, flags => flags.TruckTutorialFinished = false, grown => grown.Build(Restaurant));
        game.Settle();
        Assert.True(game.Flags().TruckTutorialFinished);
        // An empty fleet shows that the flag was set without the lesson handing out its truck.
        Assert.Empty(game.Fleet);
    }

    /// <summary>
    /// Roads on the rows with an even Y leave free strips one tile deep: rows 4 and 6 are paved,
    /// row 5 stays open. Tiles that hold a road or an object are left out.
    /// </summary>
    static void PaveEverySecondRow(PlayedGame game)
    {
        var land = game.Get<IExpansionsSystem>();
        var roads = game.Get<IRoadsService>();
        var tiles = land.GetAllPurchasedExpansions().SelectMany(land.GetTiles)
            .Where(tile => tile.Y % 2 == 0 && !roads.HasRoadTile(tile) && game.Get<ITileMap<MapObject>>().CanPlaceOnTile(tile));
        // The query is lazy. Spreading it into a collection runs it to the end before the first
        // road is added, so new roads cannot change what it finds.
        game.Do(() => roads.AddRoads([.. tiles]));
    }

    /// <summary>
    /// Buys the block at (1, 8) and its neighbour one block further along X. The road runs through
    /// the whole depth of the first block, one tile in from its edge.
    /// </summary>
    static void BuyLandWithoutRoad(PlayedGame game) => game.Do(() =>
    {
        var near = Expansion.FirstTileOf((1, 8));
        game.Get<ExpansionsSystem>().PurchaseExpansion(near, isPaid: false);
        game.Get<ExpansionsSystem>().PurchaseExpansion(near + (Expansion.Size, 0), isPaid: false);

        // A road that is joined to nothing keeps the restaurant away from the ends of the others.
        game.Get<IRoadsService>().AddRoads(Enumerable.Range(0, Expansion.Size).Select(y => near + (1, y)));
    });

    /// <summary>
    /// The last step is compared as well as the time, because FollowUntil(null) also returns when
    /// no lesson is running. In that case the list of steps is empty and reading its last entry
    /// throws.
    /// </summary>
    static void FollowWithoutLongWait(PlayedGame game)
    {
        var pupil = new Pupil(game);
        double begin = game.Stage.Now;
        pupil.FollowUntil(null);
        Assert.Equal("v2_14_3_finish_2", pupil.Steps[^1]);
        Assert.InRange(game.Stage.Now - begin, 0, 45);
    }
}
