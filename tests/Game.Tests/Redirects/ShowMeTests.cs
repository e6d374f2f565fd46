/*
 * Checks where the player ends up after asking to be shown the way to a quest, item, building or
 * vehicle. ShowMeWalk.Follow carries out a request and returns an Ending with its kind, place and
 * detail, while Look reads the ending after the test has acted by hand. Most tests change what the
 * player owns and ask the same thing again, closing windows in between so that an earlier one
 * cannot be taken for the answer. Ask handles quests, Find handles items, and AssertButton checks
 * an arrow on a button.
 */
using static Ostrevia.Playing.EndingKind;

namespace Ostrevia.Game.Tests;

public sealed class ShowMeTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so this game is never shared and
    /// Dispose ends it after the case.
    /// </summary>
    readonly PlayedGame _game = PlayedGame.Start().AtLevel(9);
    readonly ShowMeWalk _walk;

    public ShowMeTests() => _walk = new(_game);

    IRedirectSystem Redirects => _game.Get<IRedirectSystem>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void EveryQuestLeadsToAPlaceThatFits()
    {
        _game.GiveVehicle("little-sparrow");
        _game.GiveVehicle("husky-pup");
        var judge = new ShowMeJudge(_game);
        // A null fault means that the ending fits the goal. Assert.All goes through the whole list
        // and reports each failure, so one bad quest does not hide the others.
        Assert.All(_walk.Quests, goal => Assert.Null(judge.FindFault(goal, _walk.Follow(goal.Ask))));
    }

    [Fact]
    public void ABuildingIsSoughtOnItsSiteThenInTheWarehouseThenInTheShop()
    {
        // The price is written with a no-break space between the digits, and an ordinary space in
        // this text would not match.
        AssertButton<ShopWindow>("4\u00A0200 on Bakery", Ask("good-morning-city"));

        // The quest asks for two bakeries, so the site of the first is not what the player looks for.
        _game.CloseWindows();
        _game.Place("bakery");
        AssertButton<ShopWindow>("4\u00A0200 on Bakery", Ask("good-morning-city"));

        _game.Give("bakery");
        Ask("good-morning-city");
        Assert.NotNull(_game.Get<IWindowQueueController>().GetWindowModel<WarehouseModel>());

        _game.CloseWindows();
        // Now two sites stand, as many bakeries as the quest wants, so the player is led to a site
        // and no longer to the shop or the warehouse.
        _game.Place("bakery");
        Assert.Equal(new(ArrowOnMap, "Bakery"), Ask("good-morning-city"));
    }

    /// <summary>
    /// No cottage is built here, so the test relies on one that the game already has at this level.
    /// </summary>
    [Fact]
    public void ALevelThatNoShopSellsLeadsToTheLevelBefore() => Assert.Equal(new(ArrowOnMap, "Little cottage"), Ask("a-room-under-the-roof"));

    [Fact]
    public void AFullAirportLeadsToTheNextStandThatTheTowerAllows()
    {
        var goals = _game.Services.New<BuildingGoals>(_game.Services.New<OrderSteps>());
        var sparrow = _game.GiveVehicle("little-sparrow").KeyObject.Entity;
        // Null means that there is no stand to lead to. Only the upgraded tower makes the second
        // stand available.
        Assert.Null(goals.BuyParkingForTransport(sparrow));

        _game.Upgrade(_game.Get<IMapObjectSystem>().FindByTag(GameConst.CONTROL_TOWER_TAG_ID).Single());
        _game.CloseWindows();
        // The goal only describes the way, so it has to be handed to the runner to be walked.
        AssertButton<ShopWindow>("Aircraft stand 2", _walk.Follow(() => _game.Services.Get<RedirectRunner>().Run(goals.BuyParkingForTransport(sparrow))));
    }

    [Fact]
    public void AFlightForAnAircraftOfThePlayerIsPreferred()
    {
        _game.AtLevel(30);
        var helper = _game.Get<IRedirectHelper>();
        var flights = _game.Get<IDb>().GetEntitiesByTagId(GameConst.FLIGHT_TAG_ID);
        // Without a vehicle no flight is suitable, yet the single choice still returns one to lead
        // to. With an aircraft the choice must come from the suitable flights, and the last
        // assertion shows that it really changed.
        Assert.Empty(helper.GetAllAppropriateFlightsСonsideringPlayerTransport(flights));
        Assert.True(helper.TryGetFlightСonsideringPlayerTransport(flights, out var without));

        _game.GiveVehicle("little-sparrow");
        var able = helper.GetAllAppropriateFlightsСonsideringPlayerTransport(flights);
        Assert.True(helper.TryGetFlightСonsideringPlayerTransport(flights, out var with));
        Assert.Contains(with, able);
        Assert.DoesNotContain(without, able);
    }

    [Fact]
    public void TheShopShowsItsLastCardAndThenItsFirst()
    {
        AssertButton<ShopWindow>("City boost", _walk.Follow(() => Redirects.UseBuff(_game.Entity("city-boost"))));
        // The shop is still open from the request before, so it has to move from one end of its
        // cards to the other.
        AssertButton<ShopWindow>("on Diner", Ask("a-second-diner"));
    }

    [Fact]
    public void AnOrderQuestLeadsToTheBuildingThatItNames()
    {
        _game.Build("italian-restaurant");
        // The restaurant is the only one of the two that is built. A quest naming the furniture
        // shop must still lead to buying that shop, not to the order that happens to be available.
        AssertButton<ShopWindow>("on Furniture shop", Ask("sit-down-please"));
        AssertButton<CommercialBuildingWithOrderWindow>("", Ask("tables-are-set"));
    }

    [Fact]
    public void AnyOrderLeadsToAShopThatHasOne()
    {
        _game.Build("italian-restaurant");
        // The furniture shop is only a site and has no order to offer, so the quest for any order
        // goes to the restaurant. The quest that names the furniture shop is led to its site.
        _game.Place("furniture-shop");
        AssertButton<CommercialBuildingWithOrderWindow>("", Ask("a-good-name"));
        Assert.Equal("Italian restaurant", _game.View<CommercialBuildingWithOrderWindow>().BuildingName.Text);

        _game.CloseWindows();
        Assert.Equal(new(ArrowOnMap, "Furniture shop"), Ask("sit-down-please"));
    }

    [Fact]
    public void AnItemLeadsToItsFactoryRatherThanToACollection()
    {
        _game.Build("canteen-kitchen");
        Assert.Equal(new(ArrowOnMap, "Canteen kitchen"), Ask("lunch-is-packed"));
    }

    [Fact]
    public void AnItemLeadsToItsSchoolInTheShopAndOnTheMapAlsoAfterAnUpgrade()
    {
        AssertButton<ShopWindow>("on Travel school", Ask("school-geography"));

        _game.CloseWindows();
        _game.Upgrade(_game.Build("travel-school"));
        // The second quest is asked after the school was upgraded, and the school that now stands
        // must still be recognised as the source.
        Assert.Equal(new(ArrowOnMap, "Travel school"), Ask("say-cheese"));
    }

    [Fact]
    public void AFlightIsLedFromTheShopToItsEnd()
    {
        AssertButton<ShopWindow>("on Little Sparrow", Ask("salt-in-the-air"));

        var aircraft = _game.GiveVehicle("little-sparrow");
        AssertButton<SelectFlightWindow2>("on Pebble Bay", Ask("salt-in-the-air"));

        _game.CloseWindows();
        // The aircraft is sent to Clover Field although the quest wants Pebble Bay. With the only
        // aircraft given here away, the way leads to speeding up its present trip.
        _game.StartFlight(aircraft, "clover-field");
        AssertButton<HangarWindow3_0>(_game.Text("btn_speed_up"), Ask("salt-in-the-air"));
    }

    [Fact]
    public void ATruckIsLedFromItsTenderToItsReturn()
    {
        var truck = _game.GiveVehicle("husky-pup");
        AssertButton<SelectTenderWindow>("Flour", Ask("white-gold"));

        _game.CloseWindows();
        _game.StartTender(truck, "flour");
        AssertButton<GarageWindow3_0>(_game.Text("btn_speed_up"), Ask("white-gold"));

        _game.CloseWindows();
        // Skipping the time ends the trip, but the truck still has to drive in and park, which is
        // why the test waits before it expects the arrow on the map.
        _game.Skip(hours: 2);
        _game.WaitUntil(() => _game.Get<IRedirectHelper>().IsParkedTransportWithCompletedContract(truck));
        Assert.Equal(new(ArrowOnMap, "Husky Pup"), Ask("white-gold"));
    }

    [Fact]
    public void ATruckOnItsWayHomeIsShownInTheGarageUntilTheCameraCanReachIt()
    {
        var truck = _game.GiveVehicle("husky-pup");
        _game.StartTender(truck, "flour");
        // The pattern is also true when there is no map object at all, so this waits until the
        // truck has left the map in either way.
        _game.WaitUntil(() => truck.KeyObject.MapObject is not { IsActive: true });
        _game.Skip(hours: 2);
        _game.WaitUntil(() => truck.KeyObject.MapObject is { IsActive: true });
        // The truck is on the map again but the camera cannot follow it yet, so the garage is the
        // fallback. Once CanFollow is true, the same quest leads to the vehicle itself.
        AssertButton<GarageWindow3_0>("", Ask("white-gold"));

        _game.CloseWindows();
        _game.WaitUntil(() => _game.Get<IRedirectHelper>().CanFollow(truck.KeyObject));
        Assert.Equal(new(FollowsVehicle, "Husky Pup"), Ask("white-gold"));
    }

    [Fact]
    public void ATruckThatIsStillLeavingWhenItsTripEndsIsShownInTheGarage()
    {
        var truck = _game.GiveVehicle("husky-pup");
        _game.StartTender(truck, "tomatoes");
        for (int i = 0; i < 3; i++) _game.Skip(seconds: 50);
        // Confirms the rare state that the test is about: the trip is over while the truck can
        // still be followed on its way out. Without this check the garage could appear for another
        // reason.
        Assert.True(truck.Contract.Value.IsCompleted() && _game.Get<IRedirectHelper>().CanFollow(truck.KeyObject));
        AssertButton<GarageWindow3_0>("", _walk.Follow(() => Redirects.FinishTruckTrip(_game.Tender("tomatoes").TenderEntity)));
    }

    [Fact]
    public void ATenderThatCoolsDownHasTheArrowOnItsSpeedUp()
    {
        _game.GiveVehicle("husky-pup");
        var tender = _game.Tender("flour");
        // Starting a contract for all that remains of the tender puts it on cooldown without
        // sending the truck away.
        _game.Do(() => tender.OnContractStart(tender.Remains, _game.Get<ITimeService>().NowUtcUnixTime));
        AssertButton<SelectTenderWindow>(_game.Text("text_tender_cooldown"), Ask("white-gold"));
    }

    [Fact]
    public void TripsLookInTheWarehouseFirstAndUpgradesInTheReserve()
    {
        _game.Upgrade(_game.Building("reserve-hangar-site"));
        _game.GiveReservedVehicle("little-sparrow");
        _game.Give("dragonfly");

        // The warehouse is shown inside the ShopWindow, so the place alone cannot tell it from the
        // shop. The window model on the next line makes the difference.
        Assert.Equal(nameof(ShopWindow), Ask("a-dozen-landings").Place);
        Assert.NotNull(_game.Get<IWindowQueueController>().GetWindowModel<WarehouseModel>());
        // The dragonfly is only in the warehouse and the sparrow in the reserve, so the upgrade
        // quest has to find the latter.
        Assert.Contains("Reserve", Ask("a-little-faster").Place);
    }

    [Fact]
    public void TheWayLeavesTheConstructionMode()
    {
        var editor = _game.Get<ICityEditorController>();
        _game.Send(new StartCityEditorRoadBuilding(null));
        // The mode must be on first, or finding it off at the end would prove nothing.
        Assert.True(editor.IsActive);
        AssertButton<ShopWindow>("on Bakery", _walk.Follow(() => Redirects.BuildBuildingById(_game.Entity("bakery"))));
        Assert.False(editor.IsActive);
    }

    [Fact]
    public void AnUpgradeIsSoughtOnAVehicleWithAStarLeft()
    {
        var (finished, other) = (_game.GiveVehicle("husky-pup"), _game.GiveVehicle("husky-pup"));
        _game.Do(() =>
        {
            while (!finished.TransportUpgrades.IsAtLimit) finished.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        });
        AssertButton<GarageWindow3_0>(_game.Text("btn_upgrade"), _walk.Follow(() => Redirects.UpgradeTransport(_game.Entity("any-truck"))));
        // Both trucks are of the same model and look alike in the ending, so the selected vehicle
        // itself is compared.
        Assert.Equal(other, _game.Get<IWindowQueueController>().GetWindowModel<TruckGarageModel3_0>()!.SelectedTransport);
    }

    [Fact]
    public void ATripIsNotOfferedToABrokenVehicleWhileAnotherIsReady()
    {
        var (broken, other) = (_game.GiveVehicle("husky-pup"), _game.GiveVehicle("husky-pup"));
        // Taking away exactly its whole health breaks the first truck. The tender window looks the
        // same for both, so the model has to show which truck was chosen.
        _game.Do(() => _game.Get<ITransportRepairAndDamageController>().TakeHealthPoints(broken, broken.Health));
        AssertButton<SelectTenderWindow>("Flour", Ask("white-gold"));
        Assert.Equal(other, _game.Get<IWindowQueueController>().GetWindowModel<SelectTenderModel>()!.Truck);
    }

    [Fact]
    public void TheWalkthroughLeadsFromTheRadarToTheAcceptButton()
    {
        var walkthroughs = _game.Get<IComplexRedirectSystem>();
        _game.WaitUntil(() => _game.Guest(0) is { State.Value: GuestAircraftState.Approaching });
        Assert.Equal(new(ArrowOnMap, "Radar"), _walk.Follow(() => walkthroughs.AcceptGuestAircraft()));

        _game.Tap("radar");
        // The walkthrough goes on by itself after the player's tap, so the test only looks and
        // does not ask again.
        AssertButton<GuestPlanesWindow>(_game.Text("btn_accept"), _walk.Look());

        _game.CloseWindows();
        var guest = _game.AcceptGuest(0);
        // After the acceptance, the same request leads to the guest's aircraft on the map and no
        // longer to the radar.
        Assert.Equal(new(ArrowOnMap, guest.AircraftEntity.Name), _walk.Follow(() => walkthroughs.AcceptGuestAircraft()));
    }

    [Fact]
    public void ARowOfTheItemWindowLeadsToItsSource()
    {
        _game.Build("canteen-kitchen");
        var ending = _walk.Follow(() => _game.Get<IMessageService>().SendMessage(new ItemInfoMessage(_game.Entity("lunch-boxes"))));
        Assert.Equal(nameof(ItemInfoWindow), ending.Place);

        // The button is found through its row, by the end of the row's text, and is tapped as a
        // player would do it.
        _game.Hands.Tap(_game.Hands.Buttons().First(button => button.Parent is ItemSourceRow row && row.Find<Label>()!.Text.EndsWith("Canteen kitchen")));
        Assert.Equal(new(ArrowOnMap, "Canteen kitchen"), _walk.Look());
    }

    [Fact]
    public void AWayAfterABreakGoesOnWhenTheWindowsThatComeByThemselvesAreClosed()
    {
        // The earnings and the new buildings are there so that the return from the break brings up
        // windows of its own.
        _game.EarnWhileAway();
        _game.Build("brick-yard");
        _game.Build("italian-restaurant");
        AssertButton<CommercialBuildingWithOrderWindow>("", AskAfterBreak(() => Redirects.CompleteAnyOrder()));
        Assert.Equal(new(ArrowOnMap, "Radar"), AskAfterBreak(() => _game.Get<IComplexRedirectSystem>().AcceptGuestAircraft()));
        _game.Tap("radar");
        AssertButton<GuestPlanesWindow>(_game.Text("btn_accept"), _walk.Look());

        // The upgrade comes right after the request, within the same action, so its window appears
        // over a way that has already begun. The arrow has to be there once that window is gone.
        Assert.Equal(new(ArrowOnMap, "Brickyard"), AskAfterBreak(() =>
        {
            Redirects.FindItem(_game.Entity("bricks"));
            _game.Upgrade(_game.Get<IMapObjectSystem>().FindByTag(GameConst.CONTROL_TOWER_TAG_ID).Single());
        }));

        var radar = _game.Building("radar");
        // A later request replaces the earlier one: after the bricks, the radar is asked for, and
        // so the radar is what the camera must trace.
        AskAfterBreak(() =>
        {
            Redirects.FindItem(_game.Entity("bricks"));
            _game.Get<IWindowQueueController>().CloseTopWindow();
            _game.Get<IMessageService>().SendMessage(new ShowKeyObjectMessage(radar));
        });
        Assert.Equal(radar, _game.Get<ITraceableService>().Traced);
        var hall = _game.Building("city-hall");
        AskAfterBreak(() => _game.Get<IMessageService>().SendMessage(new FollowMessage(hall)));
        Assert.Equal(hall, _game.Get<ITraceableService>().Traced);

        // Who goes elsewhere from such a window gives up the way.
        var endOfEvent = new BattlePassRewardWindowMessage(GameConst.FLIGHTS_BATTLE_PASS, false, [], [], null, () => { });
        AskAfterBreak(() =>
        {
            Redirects.FindItem(_game.Entity("bricks"));
            _game.Get<IMessageService>().SendMessage(endOfEvent with { FinalReward = true, ShowWindowOverTop = false });
        });
        // This button takes the player to the warehouse, so the search for the bricks is over:
        // when the windows are closed, no arrow may come back.
        _game.Press("btn_to_warehouse");
        _game.Wait(1);
        Assert.IsType<ShopWindow>(_game.TopWindow);
        _game.CloseWindows();
        _walk.Look();
        Assert.False(_game.Get<IArrowService>().IsArrowActive);

        // Returns after six minutes away with a window open, then closes it and asks within one
        // action, so that the request meets the windows that come by themselves. Each of these is
        // closed with Escape, with a second's wait for the next. The loop ends at the first other
        // window or at none, so a window that the request opened stays.
        Ending AskAfterBreak(Action ask)
        {
            _game.CloseWindows();
            _game.Send(new ItemInfoMessage(_game.Entity("bricks")));
            _game.Leave(TimeSpan.FromMinutes(6));
            _game.Do(() =>
            {
                _game.Get<IWindowQueueController>().CloseTopWindow();
                ask();
            });
            for (_game.Wait(1); _game.TopWindow is BuildingCongratsWindow or WelcomeBackWindow; _game.Wait(1)) _game.Hands.PressKey(Key.Escape);
            return _walk.Look();
        }
    }

    [Fact]
    public void TheWayToPassengersClosesTheHangarAndLeadsToANewHouse()
    {
        _game.GiveVehicle("little-sparrow");
        _game.Send(new OpenFlightWindowMessage());
        _game.Send(new GetPassengersRedirectMessage());
        // The request for passengers has to close the hangar that was opened just before.
        Assert.Null(_game.Get<IWindowQueueController>().GetWindowViewData<HangarWindow3_0>());
        Assert.Equal(nameof(ShopWindow), Ask("suitcases-packed").Place);
        // Shop and warehouse share one window, so the models tell apart the three stages: buying a
        // house, taking one from the warehouse and finishing the one on its site.
        Assert.NotNull(_game.Get<IWindowQueueController>().GetWindowModel<MainShopModel>());

        _game.Give("little-cottage");
        Ask("suitcases-packed");
        Assert.NotNull(_game.Get<IWindowQueueController>().GetWindowModel<WarehouseModel>());

        _game.CloseWindows();
        _game.Place("little-cottage");
        Assert.Equal(new(ArrowOnMap, "Little cottage"), Ask("suitcases-packed"));
    }

    /// <summary>A flight comes first, then a factory, and a chest last. What the player cannot begin now is passed over.</summary>
    [Fact]
    public void AnItemLeadsToAFlightBeforeItLeadsToAFactory()
    {
        _game.Give("wooden-crate");
        AssertButton<ShopWindow>("Little Sparrow", Find("postcard"));
        AssertButton<ShopWindow>("", Find("control-panels"));
        AssertButton<ShopWindow>("Contract bureau", Find("silk"));
        AssertButton<ShopWindow>("on Canteen kitchen", Find("lunch-boxes"));

        _game.CloseWindows();
        // A kitchen in the warehouse is preferred to buying another one, which was the answer just
        // above.
        _game.Give("canteen-kitchen");
        Find("lunch-boxes");
        Assert.NotNull(_game.Get<IWindowQueueController>().GetWindowModel<WarehouseModel>());

        _game.CloseWindows();
        _game.Build("brick-yard");
        Assert.Equal(new(ArrowOnMap, "Brickyard"), Find("bricks"));

        // The item is the same as before and the brickyard still stands. Only the aircraft is new,
        // and it is enough to put a flight ahead of the factory.
        _game.GiveVehicle("little-sparrow");
        AssertButton<SelectFlightWindow2>("", Find("bricks"));

        _game.CloseWindows();
        AssertButton<SelectFlightWindow2>("on Clover Field", Find("postcard"));
    }

    [Fact]
    public void TheItemsWindowListsTheSamePlacesAndMarksTheLockedOnesBelow()
    {
        _game.Build("brick-yard");
        _game.Send(new ItemInfoMessage(_game.Entity("bricks")));
        var rows = _game.Get<IWindowQueueController>().GetWindowModel<ItemInfoWindowModel>()!.Sources.CollectionElements;
        Assert.EndsWith("Brickyard", rows[0].Description);
        // False sorts before true and OrderBy keeps the order of equals, so this holds exactly
        // when no locked row stands above an open one.
        Assert.Equal(rows.OrderBy(row => row.IsLocked), rows);
        Assert.Contains(rows, row => row.IsLocked && row.Needs.StartsWith(_game.Text("text_required_level")));
        Assert.Distinct(rows.Select(row => row.Description));
    }

    [Fact]
    public void ATaskForAnyOfAGroupLeadsToOneWithAnOrderThenToOneThatStands()
    {
        // This test needs a higher level and uses a game and a walk of its own. The local Ask
        // hides the one of the class, which would ask in the other game.
        using var game = PlayedGame.Start().AtLevel(17);
        var walk = new ShowMeWalk(game);
        AssertButton<ShopWindow>("on Italian restaurant", Ask());
        game.CloseWindows();
        game.Build("coffee-house");
        game.Upgrade(game.Building("contract-bureau"));
        AssertButton<CommercialBuildingWithOrderWindow>("", Ask());
        // The Italian restaurant was the one to buy, but as soon as the coffee house stands with
        // an order, it is the better answer for the group.
        Assert.Equal("Coffee house", game.View<CommercialBuildingWithOrderWindow>().BuildingName.Text);

        Ending Ask() => walk.Follow(() => game.Get<IRedirectSystem>().RedirectQuest(game.Entity("something-smells-good").Get<Quest>()!));
    }

    [Fact]
    public void AChestOnSaleIsOfferedRatherThanAnEvent() =>
        Assert.Equal(nameof(ChestHudWindow), _walk.Follow(() => Redirects.FindChest(_game.Entity("travel-trunk"))).Place);

    [Fact]
    public void CoinsComeFromAnAircraftThatIsBackOrFromGuests()
    {
        // The aircraft has not flown, so there is nothing to collect from it, and the request
        // passes on to the guests.
        _game.GiveVehicle("little-sparrow");
        Assert.Equal(new(ArrowOnMap, "Radar"), _walk.Follow(() => Redirects.GetCoins()));
    }

    [Fact]
    public void ANewLevelComesFromTheLastQuestOfTheMainScreen()
    {
        var last = _game.Get<IHUDController>().GetQuestModels()[^1].Quest.Entity;
        Assert.Contains(last.Name, _walk.Follow(() => Redirects.LevelUpRedirect()).Detail);
    }

    [Fact]
    public void ATrackingCardOpensAWindowOrShowsTheTruckThatIsBack()
    {
        var truck = _game.GiveVehicle("husky-pup");
        int closed = 0;
        Assert.Equal(nameof(SelectTenderWindow), Track(TrackedState.Idle).Place);

        _game.CloseWindows();
        _game.StartTender(truck, "flour");
        _game.WaitUntil(() => truck.KeyObject.MapObject is not { IsActive: true });
        Assert.Equal(nameof(GarageWindow3_0), Track(TrackedState.InTrip).Place);

        _game.CloseWindows();
        _game.Skip(hours: 2);
        _game.WaitUntil(() => truck.KeyObject.MapObject is { IsActive: true });
        _game.CloseWindows();
        // The state says that the truck has arrived, but it has not parked yet, so the garage is
        // still shown. The next request, made after the wait, has the same state and leads to the
        // map.
        Assert.Equal(nameof(GarageWindow3_0), Track(TrackedState.Arrived).Place);

        _game.CloseWindows();
        _game.WaitUntil(() => _game.Get<IRedirectHelper>().IsParkedTransportWithCompletedContract(truck));
        Assert.Equal(new(ArrowOnMap, "Husky Pup"), Track(TrackedState.Arrived));
        // Four requests hand in the callback and three calls are expected. Only the total is
        // checked here, not which request made them.
        Assert.Equal(3, closed);

        Ending Track(TrackedState state) =>
            _walk.Follow(() => _game.Get<IMessageService>().SendMessage(
                new TransportTrackingRedirectMessage(new(truck, TrackedCategory.Trucks) { State = state }, () => closed++)));
    }

    [Fact]
    public void TheWalkthroughPointsAtTheGuestsCardAgainAfterItIsAccepted()
    {
        _game.Do(_game.Get<IGuestAircraftService>().SaveFirstGuestFlight);
        _game.WaitUntil(() => _game.Guest(0) is { State.Value: GuestAircraftState.Approaching });
        _walk.Follow(() => _game.Get<IComplexRedirectSystem>().AcceptGuestAircraft());
        _game.Tap("radar");
        _walk.Look();

        _game.Press("btn_accept");
        _game.Wait(seconds: 0.2f);
        // Look is used without a new request, because the arrow has to return by the walkthrough
        // itself.
        var ending = _walk.Look();
        AssertButton<GuestPlanesWindow>("", ending);
        // The window and the kind of ending are the same before and after the acceptance, so only
        // the missing button text shows that the arrow has moved on.
        Assert.DoesNotContain(_game.Text("btn_accept"), ending.Detail);
    }

    /// <summary>The right runway opens at level 15, but the next level of the left one is enough for this guest.</summary>
    [Fact]
    public void AGuestThatNoRunwaySuitsLeadsToTheRunwayThatIsOpen()
    {
        _game.AtLevel(14);
        var row = Redirects.FindSources(_game.Entity("theatre-mask")).Single(row => row.Place == _game.Entity("theatre-charter"));
        // The charter counts as something for later at level 14, and following its row must
        // nevertheless lead to what can be bought now.
        Assert.Equal(Nearness.Later, row.Redirect.Nearness);
        AssertButton<ShopWindow>("on Left runway", _walk.Follow(() => Redirects.Follow(row)));
    }

    [Fact]
    public void ATrucksTrackingCardNamesItsLevelBeforeThat()
    {
        using var young = PlayedGame.Start().AtLevel(5);
        young.Send(new TransportTrackingRedirectMessage(new(young.GiveVehicle("husky-pup"), TrackedCategory.Trucks), OnClose: null));
        // At level 5 the player is one level short, so the message names level 6 and the missing
        // OnClose must not matter.
        Assert.True(young.Hands.Sees(young.Get<ILocalizationService>().LocalizeFormat("text_available_from_lvl", 6)));
    }

    [Fact]
    public void BeforeTrucksComeTheirCargoIsListedWithTheNeededLevel()
    {
        using var young = PlayedGame.Start().AtLevel(3);
        var tomatoes = young.Tender("tomatoes").RewardEntity;
        young.Send(new ItemInfoMessage(tomatoes));
        var row = Assert.Single(young.Get<IWindowQueueController>().GetWindowModel<ItemInfoWindowModel>()!.Sources.CollectionElements);
        Assert.True(row.IsLocked);
        // The space before the digit keeps a level such as 16 from matching.
        Assert.EndsWith(" 6", row.Needs);

        young.Press(GameConst.BTN_SHOW_ME);
        Assert.True(young.Hands.Sees(young.Get<ILocalizationService>().LocalizeFormat("text_available_from_lvl", 6)));
    }

    [Theory]
    [InlineData(QuestType.Build, Toast)]
    [InlineData(QuestType.FriendTrainClick, Toast)]
    [InlineData(QuestType.SendGift, ArrowOnButton)]
    [InlineData(QuestType.AcceptGuestPlane, ArrowOnMap)]
    public void AQuestWithoutItemsIsAnsweredAndAnnounced(QuestType type, EndingKind expected)
    {
        int announced = 0;
        _game.Get<IRedirectEventDispatcher>().OnRedirectQuestEvent += () => announced++;
        // These quests have a type and nothing else. Whether the answer is a message or an arrow,
        // the redirect must be announced exactly once.
        Assert.Equal(expected, _walk.Follow(() => Redirects.RedirectQuest(new() { QuestType = type })).Kind);
        Assert.Equal(1, announced);
    }

    static void AssertButton<TWindow>(string text, Ending ending)
    {
        // The window is compared by its simple type name, as that is what an Ending holds for its
        // place.
        Assert.Equal((ArrowOnButton, typeof(TWindow).Name), (ending.Kind, ending.Place));
        Assert.Contains(text, ending.Detail);
    }

    Ending Find(Thing item) => _walk.Follow(() => Redirects.FindItem(_game.Entity(item)));

    /// <summary>
    /// The entity must carry a Quest record, so this works for names of quests only.
    /// </summary>
    Ending Ask(Thing quest) => _walk.Follow(() => Redirects.RedirectQuest(_game.Entity(quest).Get<Quest>()!));
}
