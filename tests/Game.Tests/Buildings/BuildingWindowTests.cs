/*
 * Opens the windows of buildings in a running game, works them as a player would, and checks
 * stock, components, window models and the window on top. The tests follow a building from its
 * site through production, boosts and upgrades to its sale or storage. Each starts a game of its
 * own, so stock and level are set anew. Press settles the game before each button, and
 * OfferTurbine leads three of the tests to the same upgrade offer.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class BuildingWindowTests
{
    [Fact]
    public void ASiteIsFinishedForThePriceOfTheMomentAndNotWithoutIt()
    {
        using var game = PlayedGame.Start();
        // Place leaves a site whose construction still runs, while Build, used by other tests,
        // gives a finished building.
        var site = game.Component<ConstructionComponent>(game.Place("canteen-kitchen"));
        game.Do(site.OpenWindow);
        // Two banknotes do not cover the price at the start, so the first press must leave the
        // site at work.
        game.Hold("banknotes", 2);
        Press(game, "btn_speed_up");
        Assert.True(site.Active);

        game.CloseWindows();
        game.Do(site.OpenWindow);
        // The window stays open while 11 minutes pass, so its button has to follow the falling
        // price. At 1 banknote the purchase succeeds and leaves 2 - 1 = 1.
        game.Skip(minutes: 11);
        Assert.Equal("1", game.Get<IWindowQueueController>().GetWindowModel<ConstructionBuildingInfoModel>()!.ButtonBlock.ComplexButton.Text2.Value);
        Press(game, "btn_speed_up");
        Assert.False(site.Active);
        Assert.Equal(1, game.Count("banknotes"));
        Assert.IsType<BuildingCongratsWindow>(game.TopWindow);
    }

    [Fact]
    public void TheWindowOfASiteClosesWhenTheWorkEndsAndAPowerPlantIsNotCelebrated()
    {
        using var game = PlayedGame.Start();
        game.Tap(game.Place("wind-turbine"));
        Assert.IsType<BuildingInfoWindow>(game.TopWindow);
        // Twenty seconds outlast the construction. A top window of null then shows both that the
        // window closed by itself and that no congratulation took its place.
        game.Skip(seconds: 20);
        game.Settle();
        Assert.Null(game.TopWindow);
    }

    [Theory]
    [InlineData("wind-turbine", typeof(BuildingInfoWindow))]
    [InlineData("mall", typeof(ProductionBuildingWindow))]
    public void ADragBesideTheWindowOfABuildingClosesItAndMovesTheMap(string kind, Type window)
    {
        using var game = PlayedGame.Start();
        game.Tap(game.Build(kind));
        game.Settle();
        Assert.IsType(window, game.TopWindow);

        var camera = game.Get<ICameraSystem>().Camera;
        // Taken after the window has opened, so that only the drag can account for a different
        // pivot.
        var before = camera.Pivot;
        // One gesture that starts beside the window has to do both: close it and move the map. No
        // second drag is made.
        game.Hands.Drag(new Vector2(40, 500), new(160, 300), seconds: 0.5f);
        Assert.Null(game.TopWindow);
        Assert.NotEqual(before, camera.Pivot);
    }

    [Fact]
    public void AnOrderIsStartedHurriedAndCollectedWithOneButton()
    {
        using var game = PlayedGame.Start();
        game.Give("tomatoes", 8);
        // Flour and banknotes are enough for one hurried order and no more, so both end at 0 and
        // the next start runs short.
        game.Give("flour", 6);
        game.Hold("banknotes", 3);
        game.Do(game.Component<ManufacturingComponent>(game.Build("canteen-kitchen")).OpenWindow);

        game.Settle();
        // The ring opens a view of the possible rewards above the window. Escape takes away only
        // that view, and the order goes on in the window below.
        game.Hands.Tap(game.View<BuildingInfoWindow>().Work.Ring);
        game.Settle();
        var goods = game.View<PossibleRewardsView>();
        Assert.Equal((2, false), (goods.Items.Cards.Count, goods.Description.Active));
        game.Hands.PressKey(Key.Escape);

        Assert.Equal("8", game.View<BuildingInfoWindow>().ActionButton.Text2);
        // The three keys follow one order through its phases: 6 flour go in at the start, 3
        // banknotes pay for the hurry, and 4 lunch boxes come out.
        Press(game, "btn_start", "btn_speed_up", "btn_claim");
        Assert.Equal((0, 0, 4), (game.Count("flour"), game.Count("banknotes"), game.Count("lunch-boxes")));

        Press(game, "btn_start");
        Assert.IsType<ItemShortageWindow>(game.TopWindow);
    }

    [Fact]
    public void ADoubleClickThatMakesTheWindowSmallerDoesNotLeaveIt()
    {
        using var game = PlayedGame.Start();
        game.Hold("coins", 5000);
        game.TapPlate(game.Build("brick-yard"));
        // The point is found once and used for both taps, with no settling between them. The first
        // tap shrinks the window, so the second may land where the button no longer is, and must
        // not count as a tap outside.
        var start = game.Hands.FreePointOf(game.View<BuildingInfoWindow>().ActionButton)!.Value;
        game.Hands.Tap(start);
        game.Hands.Tap(start);
        game.Settle();
        Assert.Equal(game.Entity("brick-yard").LocalizeName(game.Get<ILocalizationService>()), game.TopWindow?.Title.Text);
    }

    [Fact]
    public void ARunThatEndsBeforeThePlayersEyesCanBeCollected()
    {
        using var game = PlayedGame.Start();
        var works = game.Component<GenerationComponent>(game.Build("biogas-works"));
        // Starting from none leaves room for the yield, and makes the count at the end show what
        // the run brought.
        game.Hold("diesel", 0);
        game.Tap(works.KeyObject);
        Assert.False(game.Sees("btn_collect"));

        // The run ends while its window is open, so the collect button, not there a moment ago,
        // has to appear without reopening.
        game.Skip(minutes: 30);
        Press(game, "btn_collect");
        // Collecting also starts the next run.
        Assert.True(works.Contract.IsRunning());
        Assert.InRange(game.Count("diesel"), 12, int.MaxValue);
    }

    [Fact]
    public void GoodsThatFindNoRoomWaitUntilThereIsSome()
    {
        using var game = PlayedGame.Start();
        var works = game.Component<GenerationComponent>(game.Build("biogas-works"));
        game.Skip(minutes: 31);
        // So much diesel leaves no room for the yield. Collecting then changes nothing, and the
        // run stays completed instead of losing its goods.
        game.Hold("diesel", 10_000);
        game.Tap(works.KeyObject);
        Press(game, "btn_collect");
        Assert.True(works.Contract.IsCompleted());

        // With the store emptied the same finished run can be collected, and only then does the
        // next one start.
        game.Hold("diesel", 0);
        game.Settle();
        game.Do(works.OpenWindow);
        Press(game, "btn_collect");
        Assert.True(works.Contract.IsRunning());
        Assert.InRange(game.Count("diesel"), 12, int.MaxValue);
    }

    [Fact]
    public void ATapOnASchoolShowsItsTrainingAndTheWindowLeadsToTheNextLevel()
    {
        using var game = PlayedGame.Start().AtLevel(40);
        game.Tap(game.Build("travel-school"));
        Assert.True(game.View<BuildingInfoWindow>().Work.Active);

        Press(game, "btn_upgrade");
        game.Settle();
        // The building and its offer share the view BuildingInfoWindow, so the type of the model
        // tells which of the two is open.
        Assert.NotNull(game.Get<IWindowQueueController>().GetWindowModel<UpgradeBuildingInfoModel>());
    }

    [Fact]
    public void ABuildingInAChestIsPreviewedAboveTheChest()
    {
        using var game = PlayedGame.Start();
        var chest = game.Entity("travel-trunk");
        var contents = chest.Get<Drop>()!.Items;
        // The contents are replaced in the entity itself. One sure item leaves the preview a
        // single cell, which must be the bakery.
        contents.Clear();
        contents.Add(new() { GameItem = game.Entity("bakery"), Count = 1, Chance = 1 });
        game.Send(new ChestPreviewWindow(chest, IsPreview: true));
        game.Settle();
        // Remembered to show after Escape that the building's window lay above the chest and did
        // not replace it.
        var preview = game.TopWindow;

        game.Do(game.View<DropItemBigView>().Cell.Press);
        game.Settle();
        Assert.Equal("Bakery", Assert.IsType<BuildingInfoWindow>(game.TopWindow).Title.Text);
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        Assert.IsType(preview!.GetType(), game.TopWindow);
    }

    [Fact]
    public void ABoughtBoostTakesBothOffersAwayAtOnce()
    {
        using var game = PlayedGame.Start();
        var school = game.Component<PassengerConversionComponent>(game.Build("travel-school"));
        game.Hold("banknotes", 30);
        game.Do(school.OpenWindow);
        var booster = game.View<BuildingInfoWindow>().Booster;

        game.Do(booster.ButtonBuy.Press);
        Assert.False(booster.ButtonsBlock.Active);
        // The second press comes when the offers are already gone and must buy nothing: 30 - 12 =
        // 18 banknotes, the price of one boost.
        game.Do(booster.ButtonBuy.Press);
        Assert.NotNull(school.Buff);
        Assert.Equal(18, game.Count("banknotes"));
    }

    /// <summary>
    /// 900 coins and one bolt are exactly the price. The other two rows lack a single coin or the
    /// bolt, and then the item that is there must not be taken either.
    /// </summary>
    [Theory]
    [InlineData(900, 1, true)]
    [InlineData(899, 1, false)]
    [InlineData(900, 0, false)]
    public void AnUpgradeTakesAllOrNothing(int coins, int bolts, bool starts)
    {
        using var game = PlayedGame.Start().AtLevel(4);
        var turbine = OfferTurbine(game, coins, bolts);
        game.Hands.Tap(game.View<BuildingInfoWindow>().ActionButton);

        Assert.Equal(starts, game.Component<UpgradeBuildingComponent>(turbine).Active);
        Assert.Equal(starts ? (0, 0) : (coins, bolts), (game.Count("coins"), game.Count("steel-bolts")));
        // A started upgrade leaves no window open, while a refused one still has a window on top.
        Assert.Equal(starts, game.TopWindow is null);
    }

    [Fact]
    public void TheLastMissingItemLeadsBackToAnOfferThatBuys()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        var turbine = OfferTurbine(game, coins: 900, bolts: 0);
        var button = game.View<BuildingInfoWindow>().ActionButton;
        game.Hands.Tap(button);
        Assert.IsType<ItemShortageWindow>(game.TopWindow);

        // The missing bolt arrives while the shortage window is on top. The offer below has to
        // come back by itself, because the same button is tapped again without opening anything.
        game.Give("steel-bolts");
        game.Settle();
        game.Hands.Tap(button);
        Assert.True(game.Component<UpgradeBuildingComponent>(turbine).Active);
    }

    [Fact]
    public void ASchoolSaysWhyItsGraduateStays()
    {
        using var game = PlayedGame.Start();
        var school = game.Component<PassengerConversionComponent>(game.Build("travel-school"));
        // So many tourists leave no room for the graduate. The run ends during the skip but cannot
        // hand over its result, and the window gives the reason in place of a timer and a booster.
        game.Give("tourists", 1000);
        game.Do(school.StartContract);
        game.Skip(minutes: 30);
        game.Do(school.OpenWindow);
        game.Settle();

        var work = game.View<BuildingInfoWindow>().Work;
        Assert.Equal("There is no room for more Tourists.", work.Status.Text);
        Assert.False(work.Timer.Active);
        Assert.False(game.View<BuildingInfoWindow>().Booster.Active);
    }

    [Theory]
    [InlineData("left-runway", "left-runway-2")]
    [InlineData("left-runway-2", "left-runway-3")]
    [InlineData("right-runway", "right-runway-2")]
    public void TheOfferOfARunwayTellsThatMoreAircraftCanUseIt(string runway, string next)
    {
        using var game = PlayedGame.Start();
        // The message opens the offer for any pair of entities, with no such runway standing at
        // that level. The price of 1 coin plays no part in what is checked.
        game.Send(new UpgradeBuildingInfoWindowMessage(game.Entity(runway), game.Entity(next), game.Entity("coins"), 1));
        var lines = game.Get<IWindowQueueController>().GetWindowModel<UpgradeBuildingInfoModel>()!.Improvements.ImprovementsItem.Value;

        var types = Assert.Single(lines, line => line.Name == game.Text("text_param_aircraft_types"));
        // Compared as numbers, since as text "10" would come before "9".
        Assert.True(int.Parse(types.NextValue) > int.Parse(types.CurrentValue));
    }

    [Theory]
    [InlineData("tourists")]
    [InlineData("engineers")]
    [InlineData("medics")]
    [InlineData("diesel")]
    public void WhatOnlyABuildingMakesNamesItAsItsSource(string item)
    {
        using var game = PlayedGame.Start();
        // One building among the sources is enough; the item may have others beside it.
        Assert.Contains(game.Get<IRedirectSystem>().FindSources(game.Entity(item)), source => source.Place!.IsBuilding());
    }

    /// <summary>
    /// The two values are compared as the player reads them, units included. A higher level may
    /// take longer and still be better: the brick yard goes from 6 bricks in 20 minutes, 0.3 a
    /// minute, to 14 in 25, which is 0.56.
    /// </summary>
    [Theory]
    [InlineData("little-cottage", "Inhabitants", "2", "3")]
    [InlineData("little-cottage", "New citizen every", "50s", "37s")]
    [InlineData("brick-yard", "Bricks", "6 / 20m", "14 / 25m")]
    [InlineData("contract-bureau", "Truck trips", "3", "6")]
    [InlineData("control-tower", "Stands allowed", "+1", "+2")]
    [InlineData("reserve-hangar", "Spaces", "2", "5")]
    public void TheOfferOfALevelTellsWhatItBrings(string kind, string name, string now, string next)
    {
        using var game = PlayedGame.Start();
        game.Send(new UpgradeBuildingInfoWindowMessage(game.Entity(kind), game.Entity(kind).GetUpgrade()!, game.Entity("coins"), 1));
        var lines = game.Get<IWindowQueueController>().GetWindowModel<UpgradeBuildingInfoModel>()!.Improvements.ImprovementsItem.Value;

        Assert.Contains(lines, line => (line.Name, line.CurrentValue, line.NextValue) == (name, now, next));
        // The size has no place among the improvements, whatever the building.
        Assert.DoesNotContain(lines, line => line.Name == game.Text("text_param_size"));
    }

    [Theory]
    [InlineData("little-cottage", "text_generation_time")]
    [InlineData("diner", "text_income")]
    public void ABuildingAndItsOfferedLevelAreShownWithTheSameBoosts(string kind, string key)
    {
        using var game = PlayedGame.Start().AtLevel(10);
        var building = game.Build(kind);
        string plain = ReadPresentValue();
        game.StartBoost("city-boost");
        // Shows that the boost reaches the value at all. Without this, the comparisons in
        // ReadPresentValue could agree on a number that ignores it.
        Assert.NotEqual(plain, ReadPresentValue());

        // Reads the value in three places, the building's window, the description in the offer and
        // the present value among the improvements, and demands that they agree. Called before and
        // during the boost, it catches an offer that leaves the boost out: that would pass the
        // first time and fail the second.
        string ReadPresentValue()
        {
            string name = game.Text(key);
            game.Tap(building);
            // Has to be read before the upgrade button is pressed, because the offer then takes
            // over the window.
            string value = Open<BuildingInfoModel>().BuildingDescription.Parameters.Value.Single(line => line.Name == name).Value;
            Press(game, "btn_upgrade");
            var offer = Open<UpgradeBuildingInfoModel>();
            Assert.Equal(value, offer.BuildingDescription.Parameters.Value.Single(line => line.Name == name).Value);
            Assert.Equal(value, offer.Improvements.ImprovementsItem.Value.Single(line => line.Name == name).CurrentValue);
            game.CloseWindows();
            return value;
        }

        T Open<T>() where T : BuildingInfoModel => game.Get<IWindowQueueController>().GetWindowModel<T>()!;
    }

    [Fact]
    public void TheOfferOfEveryLevelFitsTheScreen()
    {
        using var game = PlayedGame.Start().AtLevel(40);
        // Goes through the data instead of a list of names, so a building added later is checked
        // as well.
        foreach (var building in game.Get<IDb>().GetEntities().Where(entity => entity.IsBuilding() && entity.GetUpgrade() is not null))
        {
            game.Send(new UpgradeBuildingInfoWindowMessage(building, building.GetUpgrade()!, game.Entity("coins"), 1));
            game.Settle();
            var window = game.View<BuildingInfoWindow>();
            // The close button stands for the whole window: if it cannot be reached with a tap,
            // the window does not fit.
            Assert.True(game.Hands.CanTap(window.CloseButton), $"{building} is too high");
            // Inactive cells take up no space, so they do not count towards the five that a row
            // holds.
            Assert.True(window.RequirementsBlock.RequiredItems.Children.Count(cell => cell.Active) <= 5, $"{building} needs more than a row holds");
            game.CloseWindows();
        }
    }

    [Fact]
    public void ALevelThatIsTooLowHidesThePriceAndAMissingBuildingLeadsToTheShop()
    {
        using var game = PlayedGame.Start();
        var offer = new BuildingInfoWindowMapUpgradeMessage(game.Building("bus-parking-3-site"));
        game.Send(offer);
        Assert.False(game.View<BuildingInfoWindow>().ActionButton.Active);

        game.CloseWindows();
        // The same offer is sent again at level 25. Now the button is there, but a required
        // building is missing, so it leads to the shop.
        game.AtLevel(25).Send(offer);
        Press(game, "btn_show_me");
        Assert.IsType<ShopWindow>(game.TopWindow);
    }

    /// <summary>
    /// Selling brings 150 coins and stores nothing, storing brings no coins and one turbine, so
    /// each row also rules out the other outcome.
    /// </summary>
    [Theory]
    [InlineData("btn_sell", 150, 0)]
    [InlineData("btn_store", 0, 1)]
    public void ABuildingLeavesTheMapOnlyAfterTheQuestion(string key, int refund, int stored)
    {
        using var game = PlayedGame.Start();
        var turbine = game.Build("wind-turbine");
        var map = game.Get<ITileMap<MapObject>>();
        // Kept while the building still stands, to ask at the end whether its ground is free.
        var tile = map.GetTile(turbine.MapObject!)!.Value;
        // From an empty purse the final count is the refund itself.
        game.Hold("coins", 0);
        game.Tap(turbine);

        Press(game, key, "btn_cancel");
        Assert.NotNull(turbine.MapObject);

        // The key is pressed twice because the question's confirming button bears the same one:
        // the first press asks, the second agrees. With btn_cancel in its place above, the
        // building stayed.
        Press(game, key, key);
        Assert.Equal((refund, stored), (game.Count("coins"), game.Count("wind-turbine")));
        Assert.False(map.GetContent(tile, out _));
        Assert.Null(game.TopWindow);
    }

    [Theory]
    [InlineData("btn_sell", "text_commerce_sell_inquiry")]
    [InlineData("btn_store", "text_move_to_storage_inquiry")]
    public void WhoWouldLoseStarsIsWarned(string key, string warning)
    {
        using var game = PlayedGame.Start();
        var restaurant = game.Build(GameConst.ITALIAN_RESTAURANT);
        game.Send(new BuildingInfoWindowMessage(restaurant.Entity, restaurant.MapObject));
        Press(game, key);
        // Only the part after the last "? " of the text is compared, and only with the end of the
        // message, so the question before it may differ.
        Assert.EndsWith(game.Text(warning).Split("? ")[^1], game.View<NewAttentionPopup>().Message.Text);
    }

    [Fact]
    public void OnlyWhoSellsDuringAnUpgradeIsWarnedThatItsPriceIsLost()
    {
        using var game = PlayedGame.Start().AtLevel(4);
        // A site still under construction gets the ordinary question. The other one is kept for a
        // finished building whose upgrade is running.
        Assert.Equal(Expect("text_building_sell_confirm"), AskToSell(game.Place("wind-turbine")));

        var upgraded = OfferTurbine(game, coins: 900, bolts: 1);
        // The stock covers the price exactly, so this tap starts the upgrade that the second
        // question depends on.
        game.Hands.Tap(game.View<BuildingInfoWindow>().ActionButton);
        Assert.Equal(Expect("text_building_sell_in_upgrade"), AskToSell(upgraded));

        // Both questions name the same refund of 150, in the highlighted form in which the window
        // shows it.
        string Expect(string key) => game.Get<ILocalizationService>().LocalizeFormat(key, "150".Highlight());

        // Reaches the question through the buttons shown while a building is being moved, then
        // cancels both the question and the move. Nothing is sold, so it can be called again for
        // another building.
        string AskToSell(KeyObject building)
        {
            game.Do(() => game.Get<IBuildingEditSystem>().StartMoving(building.MapObject!));
            game.Do(game.View<BuildingHUDView>().Sell.Press);
            string question = game.View<NewAttentionPopup>().Message.Text;
            Press(game, "btn_cancel");
            game.Do(game.View<BuildingHUDView>().Cancel.Press);
            return question;
        }
    }

    [Fact]
    public void ACongratulationWaitsForTheTutorialComesOnceAndSurvivesItsBuilding()
    {
        using var game = PlayedGame.Start();
        var state = game.Get<GameState>();
        var tutorials = game.Get<ITutorialSystemEventDispatcher>();
        var school = game.Place("travel-school");
        // With a tutorial under way the finished construction must not open its window, which the
        // null below confirms.
        state.CurrentTutorial = TutorialType.Buffs;
        game.Do(game.Component<ConstructionComponent>(school).FinishAcceleration);
        Assert.Null(game.TopWindow);

        // Cleared before the event goes out, so that whoever hears it finds no tutorial running
        // any more.
        state.CurrentTutorial = null;
        game.Do(() => tutorials.DispatchTutorialFinished(TutorialType.First));
        // The school leaves the map before its congratulation is confirmed, so the window must not
        // need the building to be there.
        game.Store(school);
        Press(game, "btn_ok");
        // A second end of a tutorial must not bring the same congratulation again.
        game.Do(() => tutorials.DispatchTutorialFinished(TutorialType.First));
        Assert.Null(game.TopWindow);
    }

    /// <summary>
    /// Leaves the upgrade offer of a new turbine on top and returns the turbine. The stock is set
    /// after building, so that it is exact when the offer opens: beams suffice in each case, and
    /// the caller decides whether coins or bolts fall short. Its callers start at level 4.
    /// </summary>
    static KeyObject OfferTurbine(PlayedGame game, int coins, int bolts)
    {
        var turbine = game.Build("wind-turbine");
        game.Hold("beams", 2);
        game.Hold("steel-bolts", bolts);
        game.Hold("coins", coins);
        game.Tap(turbine);
        Press(game, "btn_upgrade");
        game.Settle();
        return turbine;
    }

    /// <summary>Presses buttons with time between them, because windows take no taps while they come and go.</summary>
    static void Press(PlayedGame game, params string[] keys)
    {
        foreach (string key in keys)
        {
            game.Settle();
            game.Press(key);
        }
    }
}
