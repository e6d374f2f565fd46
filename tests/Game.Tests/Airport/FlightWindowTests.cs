/*
 * Plays the airport through its windows, from the choice of a destination and an aircraft over
 * boarding to the claimed reward, and checks the stock, health and flights that result. Tests
 * prepare the game with helpers and services, open a window by a message or a tap on the map, and
 * then press views. PressCard and Press let the game settle after the tap, so the next view can be
 * read at once. SetOrder fixes the order of a destination where exact amounts matter. FlyFull and
 * Settle carry the run through all destinations.
 */
namespace Ostrevia.Game.Tests;

public sealed class FlightWindowTests
{
    /// <summary>
    /// Entity ids of orders that SetOrder puts on clover-field, so that seats and rewards don't
    /// depend on which order was drawn.
    /// </summary>
    const int FirstPassengersOrder = 2441, OrderForAllKinds = 6100, OrderWithSurePanes = 6031;

    [Fact]
    public void FromTheTerminalToTheClaimedOrder()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        // This order takes 20 passengers, so one flight fills it and 5 of the 25 citizens stay
        // behind.
        SetOrder(game, "clover-field", FirstPassengersOrder);
        game.Hold("citizens", 25);
        int kerosene = game.Count("kerosene");

        // The terminal names no aircraft, so SelectAircraftWindow comes between the destination
        // and the boarding. Tests that send an aircraft with the message skip that step.
        game.Tap(game.Get<IMapObjectSystem>().FindByTag(GameConst.TERMINAL_TAG_ID).First());
        PressCard(game, "clover-field");
        Press(game, game.View<SelectAircraftWindow>().Aircrafts.Cards[0].Button);
        Press(game, game.View<OnboardingPassengersPopup>().ButtonOk);
        Assert.Null(game.TopWindow);
        Assert.Equal(5, game.Count("citizens"));
        Assert.Equal(kerosene - 4, game.Count("kerosene"));
        Assert.Equal(aircraft.MaxHealth - 1, aircraft.Health);
        Assert.True(aircraft.Contract.Value!.IsRunning());

        int coins = game.Count("coins");
        game.Send(new OpenSelectFlightWindowMessage());
        // The order is already full although the aircraft is still under way, so the same card now
        // leads to the reward instead of to a flight.
        PressCard(game, "clover-field");
        Assert.IsType<AnimatedRewardWindow>(game.TopWindow, exactMatch: false);
        // The claim goes through OrderRewards directly. The exact sum below would also reveal a
        // second payment.
        game.Do(() => game.Services.New<OrderRewards>().Claim(game.Flight("clover-field")));
        Assert.Equal(coins + 500, game.Count("coins"));

        // The claim and the flight must both outlast the crash: the order isn't offered for
        // payment again, and the trip still counts once.
        using var later = game.RestartAfterCrash();
        Assert.False(later.Get<IFlightService>().HaveCompletedFlights);
        Assert.Equal(1, later.Get<IAircraftFlightService>().TotalFlightCount());
    }

    [Fact]
    public void EveryDestinationIsFilledAndClaimedWithWhatItsLevelOffers()
    {
        using var game = PlayedGame.Start();
        var conditions = game.Get<IGameConditionsService>();
        var runway = game.Building("left-runway");
        var flights = game.Get<IFlightService>().GetFlights();
        Assert.Equal(20, flights.Count);
        foreach (var flight in flights)
        {
            var destination = flight.FlightEntity;
            // A destination may have several level conditions, and the highest of them is the
            // level at which it opens.
            game.AtLevel(conditions.GetAccessibilityConditions(destination, GameConditionType.PlayerLevel).Max(level => level.ValueIntFirst));
            // Windows that come with a new level would cover the ones pressed below, so they are
            // closed first.
            Settle(game);
            while (runway.Entity.GetUpgrade() is { } longer && conditions.CheckAccessibilityConditions(longer)) runway = game.Upgrade(runway);
            // The runway was lengthened as far as the level allows before this choice. Last then
            // takes the final aircraft in the destination's list whose conditions hold.
            var model = game.Get<IDb>().AircraftsFlightContainer.GetAircraftsByFlight(destination).Last(conditions.CheckAccessibilityConditions);
            var aircraft = game.GiveVehicle(model);
            // Kept from before the flights, because the claim puts a different order into
            // CurrentOrder.
            var order = flight.CurrentOrder!;
            while (!flight.IsComplete()) FlyFull(game, aircraft, flight);

            int coins = game.Count("coins");
            game.Send(new OpenSelectFlightWindowMessage(FlightId: destination.Id));
            PressCard(game, destination);
            Assert.True(game.Count("coins") > coins, $"{destination} has paid nothing.");
            Assert.NotEqual(order.OrderEntity, flight.CurrentOrder!.OrderEntity);
            Settle(game);
            // Without the sale, aircraft from earlier rounds would pile up in the fleet.
            game.Do(() => game.Get<ITransportSeller>().TrySell(aircraft));
        }
    }

    [Fact]
    public void TheListOfDestinationsGoesBackToItsFirstCardAfterAClaim()
    {
        using var game = PlayedGame.Start().AtLevel(20);
        game.FillOrder("snowcap-lodge");
        game.Send(new OpenSelectFlightWindowMessage(FlightId: game.Entity("snowcap-lodge").Id));
        PressCard(game, "snowcap-lodge");
        // The finished animation is awaited, not just the window, before the claim button is
        // pressed.
        game.WaitUntil(() => game.TopWindow is AnimatedRewardWindow { IsAnimationCompleted: true }, atMostSeconds: 10);
        game.Press("btn_claim");
        game.WaitUntil(() => game.TopWindow is SelectFlightWindow2);
        // The window was opened at snowcap-lodge, so a list that stayed there could leave the
        // first card out of reach.
        Assert.True(game.Hands.CanTap(game.View<SelectFlightWindow2>().Cards.Cards[0].Button));
    }

    /// <summary>
    /// The order takes 20 passengers. With 20 citizens one flight fills it and the notice stays
    /// away; with 5 it remains open and the notice appears.
    /// </summary>
    [Theory]
    [InlineData(20, false)]
    [InlineData(5, true)]
    public void TheBoardingSaysWhenTheOrderNeedsAnotherFlight(int citizens, bool leavesOrderOpen)
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        SetOrder(game, "clover-field", FirstPassengersOrder);
        game.Hold("citizens", citizens);
        game.Send(new OpenSelectFlightWindowMessage(aircraft));
        PressCard(game, "clover-field");
        Assert.Equal(leavesOrderOpen, game.Sees("text_boarding_order_open"));
    }

    [Fact]
    public void SeatsGoToTheRowsInTheirOrderUntilThePlayerDealsThemAnew()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        SetOrder(game, "clover-field", OrderForAllKinds);
        game.Hold("citizens", 15);
        game.Hold("tourists", 12);
        game.Send(new OpenSelectFlightWindowMessage(aircraft));
        PressCard(game, "clover-field");
        var popup = game.View<OnboardingPassengersPopup>();
        var rows = popup.Passengers.Cards;
        // The aircraft has 20 seats. The first row takes all 15 citizens, which leaves 5 seats for
        // the 12 tourists and none for the last two rows. Those two offer the find button.
        Assert.Equal("15 5 0 0", OnBoard());
        Assert.Equal([false, false, true, true], rows.Select(row => row.FindButton.Active));

        // With both rows at zero nobody is aboard, so the confirmation is refused: the popup stays
        // on top and a message explains why.
        Press(game, rows[0].MinButton);
        Press(game, rows[1].MinButton);
        Press(game, popup.ButtonOk);
        Assert.Same(popup, game.TopWindow);
        Assert.True(game.Sees("text_onboarding_empty"));

        // The order of these presses decides the result. Tourists go first and take 12 seats, so
        // the citizens get the remaining 20 - 12 = 8. The other way round would give 15 and 5
        // again.
        Press(game, rows[1].MaxButton);
        Press(game, rows[0].MaxButton);
        Assert.Equal("8 12 0 0", OnBoard());
        Press(game, popup.ButtonOk);
        // Progress keeps the order of the popup's rows. Only those aboard leave the stock: 15 - 8
        // = 7 citizens and 12 - 12 = 0 tourists.
        Assert.Equal([8, 12, 0, 0], game.Flight("clover-field").CurrentOrder!.Progress.Select(row => row.CurrentCount));
        Assert.Equal(7, game.Count("citizens"));
        Assert.Equal(0, game.Count("tourists"));

        string OnBoard() => string.Join(' ', rows.Select(row => row.Loaded.Text));
    }

    /// <summary>
    /// There are two ways to have no free aircraft: the owned one doesn't serve the destination, or
    /// it does but is in the air.
    /// </summary>
    [Theory]
    [InlineData("little-sparrow", false)]
    [InlineData("kingfisher", true)]
    public void WithoutAFreeAircraftForTheDestinationThePlayerIsToldSo(string owned, bool isUnderWay)
    {
        using var game = PlayedGame.Start().AtLevel(13);
        var aircraft = game.GiveVehicle(owned);
        if (isUnderWay) game.StartFlight(aircraft, "goldsand-beach");
        // This kingfisher is handed over as an item and not through GiveVehicle, so it must not
        // count as an aircraft that could fly.
        game.Give("kingfisher");
        game.Send(new OpenSelectFlightWindowMessage(FlightId: game.Entity("snowcap-lodge").Id));
        PressCard(game, "snowcap-lodge");
        Assert.True(game.Sees("text_no_suitable_plane_for_flight"));
        game.Press("btn_ok");
        game.Settle();
        Assert.IsType<SelectFlightWindow2>(game.TopWindow);
    }

    [Fact]
    public void ACardCanShowTheRatingOfItsDestination()
    {
        using var game = PlayedGame.Start();
        game.Send(new OpenSelectFlightWindowMessage());
        game.Settle();
        // The rating is opened by running the model's handler inside the game loop, while the way
        // back is tapped on the view.
        game.Do(game.Get<IWindowQueueController>().GetWindowModel<SelectFlightModel2>()!.Cards.CollectionElements[0].OnRatingButtonClick);
        game.Settle();
        var rating = game.View<SelectFlightWindow2>().Cards.Cards[0].RatingStateView;
        Assert.True(rating.IsOn && game.Sees("text_top_empty_desc") && game.Hands.Sees("4-10"));

        Press(game, rating.BackButton);
        Assert.False(rating.IsOn);
    }

    [Fact]
    public void TheGiftBoxOfAnOrderListsEverythingThatItMayPay()
    {
        using var game = PlayedGame.Start();
        SetOrder(game, "clover-field", OrderWithSurePanes);
        // The boost runs before the window is built, so the card and the box must both take it
        // into account.
        game.StartBoost("golden-logbook");
        game.Send(new OpenSelectFlightWindowMessage());
        game.Settle();
        List<TicketFigureView> figures = [];
        game.View<SelectFlightWindow2>().Cards.Cards.Single(card => card.Flight == game.Flight("clover-field")).FindAll(figures);
        // The box for mixed items stands last among the card's visible figures, and pressing it
        // opens the list of possible rewards.
        Press(game, figures.Last(figure => figure.IsOn));

        var box = game.Get<IWindowQueueController>().GetWindowModel<PossibleRewardsModel>()!.Rewards.CollectionElements;
        // The box has no entity to compare with here, so its lines are found by their localized
        // names.
        string panes = game.Entity("window-panes").LocalizeName(game.Get<ILocalizationService>());
        Assert.Equal("2", box.Single(item => item.Name.Value == panes).Count.Value);
        Assert.Equal(7, box.Count);

        var card = game.Get<IWindowQueueController>().GetWindowModel<SelectFlightModel2>()!.Cards.CollectionElements[0].Content.Value;
        // Blank figures are skipped. For the others, Single demands exactly one line of that name
        // in the box, and its count must read the same as on the card.
        Assert.All(
            card.Rewards.Where(figure => figure.Value != ""),
            figure => Assert.Equal(figure.Value, box.Single(item => item.Name.Value == figure.Name).Count.Value));
    }

    [Fact]
    public void ASouvenirComesWithALandingUntilThePlayerHasIt()
    {
        using var game = PlayedGame.Start().AtLevel(7);
        var aircraft = game.GiveVehicle("kingfisher");
        // The count must be 1 after both landings: the first brings the souvenir, the second must
        // not add another.
        for (int landings = 1; landings <= 2; landings++)
        {
            var flight = game.StartFlight(aircraft, "goldsand-beach");
            game.Skip(minutes: 20);
            // The landing is recognised by the aircraft letting go of this contract, since
            // skipping the time alone doesn't show that it was handled.
            game.WaitUntil(() => aircraft.Contract.Value != flight);
            Assert.Equal(1, game.Count("tin-crab"));
        }
    }

    [Fact]
    public void BoardingGoesOnAfterFuelIsBoughtAndTheLastTripIsAccepted()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        // A flight to clover-field wears off one point, so health of 1 makes this the last trip
        // and leaves 0 at the end.
        game.Do(() => aircraft.SetHealthPoints(1));
        game.Hold("kerosene", 0);
        game.Send(new OpenSelectFlightWindowMessage(aircraft));
        PressCard(game, "clover-field");
        // The questions come one after the other: first the fuel, then the last trip, then the
        // boarding. Buying must lead on to the next one without another press on the card.
        Press(game, game.View<ItemShortageWindow>().Items.Cards[0].BuyButton);
        Assert.True(game.Sees("text_last_vehicle_trip"));

        game.Press("btn_continue_anyway");
        game.Settle();
        Press(game, game.View<OnboardingPassengersPopup>().ButtonOk);
        Assert.NotNull(aircraft.Contract.Value);
        Assert.Equal(0, aircraft.Health);
    }

    [Fact]
    public void ARunwayThatAFlightLacksIsShownInTheShop()
    {
        using var game = PlayedGame.Start().AtLevel(13);
        var aircraft = game.GiveVehicle("coast-albatross");
        // The lunch-boxes are provided beforehand, so that the runway is what remains to be
        // bought.
        game.Give("lunch-boxes", 3);
        game.Send(new OpenSelectFlightWindowMessage(FlightId: game.Entity("snowcap-lodge").Id));
        PressCard(game, "snowcap-lodge");
        Press(game, game.View<SelectAircraftWindow>().Aircrafts.Cards[0].Button);

        game.Press("btn_buy");
        game.Settle();
        Assert.IsType<ShopWindow>(game.TopWindow);
        Assert.True(game.Hands.Sees(game.Entity("left-runway-2").LocalizeName(game.Get<ILocalizationService>())));
        // Leaving for the shop must not start the flight.
        Assert.Null(aircraft.Contract.Value);
    }

    [Theory]
    [InlineData("btn_cancel")]
    [InlineData("btn_show_me")]
    public void AnArrivalWithdrawsTheQuestionForFuelAndClosesNothingElse(string answer)
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        var contract = game.StartFlight(aircraft, "clover-field");
        // The fuel is removed after the start, so it is the speed-up that lacks it and raises the
        // question.
        game.Hold("kerosene", 0);
        game.Send(new OpenFlightWindowOnAircraftMessage(aircraft.KeyObject));
        Press(game, game.View<HangarWindow3_0>().ContractCard.SpeedUpButton);
        game.Press(answer);
        game.Settle();

        // The flight lands after the question was answered. An arrival that still tried to close
        // it could take the hangar away instead.
        game.Do(() => contract.Complete(acceleration: false));
        Assert.IsType<HangarWindow3_0>(game.TopWindow);
    }

    [Fact]
    public void AnAircraftIsSoldOnlyAfterItsSpedUpFlightIsCollected()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var aircraft = game.GiveVehicle("little-sparrow");
        var actions = game.Services.New<FleetActions>(FleetActionKind.Aircraft, game.Get<IFlightWindowController>());
        game.StartFlight(aircraft, "clover-field");
        game.Send(new OpenFlightWindowOnAircraftMessage(aircraft.KeyObject));
        var hangar = game.View<HangarWindow3_0>();
        // The flight is neither over nor sped up, so this must collect nothing, and the sale that
        // follows is refused.
        game.Do(() => actions.Collect(aircraft, hangar));
        game.Do(() => actions.Sell(aircraft));
        game.Settle();
        Assert.True(game.Sees("text_aircraft_lock_in_flight"));
        game.Press("btn_ok");
        game.Settle();

        int kerosene = game.Count("kerosene");
        // Both steps run in one go, so the collection must work directly after the speed-up,
        // without a frame between them.
        game.Do(() =>
        {
            actions.Accelerate(aircraft);
            actions.Collect(aircraft, hangar);
        });
        Assert.Equal(kerosene - 3, game.Count("kerosene"));
        Assert.Null(aircraft.Contract.Value);
        Assert.Empty(game.Get<IAircraftFlightService>().GetActiveFlights());

        game.Do(() => actions.Sell(aircraft));
        game.Settle();
        // The last button of the popup is the one that confirms the sale.
        Press(game, game.View<NewAttentionPopup>().Buttons.Cards[^1]);
        Assert.Empty(game.Fleet);
    }

    [Fact]
    public void ThePassengersOfTheFlightThatEarnsTheFirstStarCountThoughTheGameEndsInItsTutorial()
    {
        // The flag is cleared so that the lesson about stars still lies ahead and can interrupt
        // the flight below.
        using var game = Lessons.Start(2, flags => flags.MasteringTutorialFinished = false);
        var aircraft = game.GiveVehicle("little-sparrow");
        var flights = game.Get<IAircraftFlightService>();
        var order = game.Flight("clover-field").CurrentOrder!;
        // Read before the two flights that follow. They are started without passengers, so only
        // the five citizens of the third may lower this number.
        int missing = order.Progress[0].Missing;
        game.Hold("citizens", 5);
        while (flights.GetFlightCount(game.Entity("clover-field").Id) < 2) game.Do(() => flights.StartFlight(aircraft, game.Entity("clover-field")));

        game.Send(new OpenSelectFlightWindowMessage(aircraft));
        PressCard(game, "clover-field");
        Press(game, game.View<OnboardingPassengersPopup>().ButtonOk);
        game.WaitUntil(() => game.Sees("text_mastering_tutorial"), atMostSeconds: 20);

        // The game ends while the lesson is on screen. The five citizens must be gone from the
        // stock and counted in the order, so that they are neither lost nor doubled.
        using var later = game.Restart();
        Assert.Equal(0, later.Count("citizens"));
        Assert.Equal(missing - 5, later.Flight("clover-field").CurrentOrder!.Progress[0].Missing);
    }

    [Theory]
    [InlineData("citizens")]
    [InlineData("tourists")]
    [InlineData("medics")]
    public void TooFewPassengersLeadOutOfTheAirportsWindows(string kind)
    {
        using var game = PlayedGame.Start().AtLevel(22);
        var aircraft = game.GiveVehicle("little-sparrow");
        SetOrder(game, "clover-field", OrderForAllKinds);
        game.Hold("citizens", 0);
        game.Send(new OpenFlightWindowOnAircraftMessage(aircraft.KeyObject));
        Press(game, game.View<HangarWindow3_0>().SelectButton);
        PressCard(game, "clover-field");
        // The popup's cards follow the rows of the order, so the index of the kind in Progress is
        // also the index of its card.
        int place = game.Flight("clover-field").CurrentOrder!.Progress.FindIndex(row => row.ResourceEntity == game.Entity(kind));
        Press(game, game.View<OnboardingPassengersPopup>().Passengers.Cards[place].FindButton);
        game.Settle();

        var queue = game.Get<IWindowQueueController>();
        // A missing model shows that the window is gone from the queue altogether, not just hidden
        // below another one.
        Assert.Null(queue.GetWindowModel<AircraftHangarModel3_0>());
        Assert.Null(queue.GetWindowModel<SelectFlightModel2>());
        Assert.False(game.Sees("text_cannot_complete_action"));
        if (kind != "citizens") Assert.IsType<ShopWindow>(game.TopWindow);
    }

    [Fact]
    public void ThePlusOfThePassengersAlsoClosesTheHangarBelow()
    {
        using var game = PlayedGame.Start();
        game.Send(new OpenFlightWindowOnAircraftMessage(game.GiveVehicle("little-sparrow").KeyObject));
        Press(game, game.View<HangarWindow3_0>().SelectButton);
        // The list of destinations was opened from the hangar, which still waits beneath it. The
        // plus must clear that one too.
        Press(game, game.View<SelectFlightWindow2>().ResourcePanel.Passengers.Passengers.Plus);
        Assert.Null(game.Get<IWindowQueueController>().GetWindowModel<AircraftHangarModel3_0>());
    }

    /// <summary>Provides everything that one flight takes, starts it through the windows, and ends it at once.</summary>
    static void FlyFull(PlayedGame game, Transport aircraft, FlightInfo flight)
    {
        // An order can need more passengers than the aircraft has seats, so one call may leave it
        // open. The caller repeats the flight until it is complete.
        foreach (var row in flight.CurrentOrder!.Progress) game.Hold(row.ResourceEntity, row.Missing);
        foreach (var item in TransportTools.GetRequirementItems(aircraft, flight.FlightEntity)) game.Hold(item.Entity, item.Count);
        game.Send(new OpenSelectFlightWindowMessage(aircraft, flight.FlightEntity.Id));
        PressCard(game, flight.FlightEntity);
        Press(game, game.View<OnboardingPassengersPopup>().ButtonOk);
        // The speed-up has to come first, because a flight that is still under way can't be
        // collected.
        game.Do(() =>
        {
            game.Get<IAircraftFlightService>().AccelerateFlight(aircraft);
            ((IFleetTrips)game.Get<IFlightWindowController>()).Collect(aircraft, new View());
        });
        Settle(game);
    }

    /// <summary>Closes the windows of rewards, stars and new levels. Some of them come a moment later.</summary>
    static void Settle(PlayedGame game)
    {
        // The check follows the wait, so a window that opened in the meantime starts another
        // round. The loop ends when nothing is open after 1.5 seconds.
        do
        {
            game.CloseWindows();
            game.Wait(1.5f);
        }
        while (game.TopWindow is not null);
    }

    static void SetOrder(PlayedGame game, Thing destination, Thing order) =>
        game.Do(() => game.Get<IFlightService>().SetTutorialOrder(game.Entity(destination), game.Entity(order)));

    /// <summary>
    /// Single fails the test if the destination has no card or more than one. The list of
    /// destinations must already be open.
    /// </summary>
    static void PressCard(PlayedGame game, Thing destination) =>
        Press(game, game.View<SelectFlightWindow2>().Cards.Cards.Single(card => card.Flight!.FlightEntity.Id == destination.Id).Button);

    static void Press(PlayedGame game, View button)
    {
        game.Hands.Tap(button);
        game.Settle();
    }
}
