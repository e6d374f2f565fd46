/*
 * Checks the window that shows a fleet, for aircraft and for trucks: its cards, buttons, ticket
 * and turning showcase. Open shows it for one vehicle with NotedFleetActions, which notes the
 * calls instead of changing the game, so a test can read which button asked for what. Tests that
 * need a real flight or speed-up open the window by a message instead. Turntable is also tested
 * alone, since its movement depends only on the drag and the time that passes.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class HangarTests
{
    [Fact]
    public void EveryButtonActsOnTheSelectedVehicle()
    {
        using var game = PlayedGame.Start();
        // The truck must not appear among the aircraft's cards. The stand built below adds the
        // null card at the end.
        game.GiveVehicle("husky-pup");
        var first = game.GiveVehicle("dragonfly");
        var second = game.GiveVehicle("kingfisher");
        game.BuildStand(TransportType.Aircraft);
        var actions = new NotedFleetActions();
        var hangar = Open(game, first, actions);
        Assert.Equal([first, second, null], hangar.Transport.Cards.Select(card => card.Transport));

        game.Hands.Tap(hangar.Transport.Cards[1]);
        foreach (string key in (string[])["btn_contract_select", "btn_upgrade", "btn_repair", "btn_reserve", "btn_sell"]) game.Press(key);
        // The window was opened for the first aircraft, so a button that kept the initial vehicle
        // would show up here. The check comes before the empty stand is chosen.
        Assert.All(actions.Calls, call => Assert.Same(second, call.Vehicle));

        game.Hands.Tap(hangar.Transport.Cards[2]);
        Assert.False(game.Sees("btn_sell") || game.Sees("btn_from_storage"));
        game.Press("btn_buy");
        game.Press("btn_from_reserve");
        Assert.Equal(["SelectTrip", "Upgrade", "Repair", "PutInReserve", "Sell", "BuyNew", "OpenReserve"], actions.Calls.Select(call => call.Action));
    }

    [Fact]
    public void ItFollowsAFlightFromItsStartUntilItIsCollected()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        game.CloseWindows();
        game.Send(new OpenFlightWindowMessage());
        var hangar = game.View<HangarWindow3_0>();

        // The hangar is already open, so it has to notice the start by itself.
        game.StartFlight(aircraft);
        game.Settle();
        Assert.True(game.Sees("text_in_flight"));
        Assert.Equal(ButtonColour.Grey, hangar.ButtonsZone.SellButton.Colour);
        string time = hangar.ContractCard.Progress.Text.Text;
        game.Wait(2);
        Assert.NotEqual(time, hangar.ContractCard.Progress.Text.Text);

        // Read before the press, because the button gives way to the one for choosing a contract
        // once the flight is over.
        int price = int.Parse(hangar.ContractCard.SpeedUpButton.Text2);
        int fuel = game.Count(GameConst.AIRCRAFT_OIL_ID);
        game.Press("btn_speed_up");
        Assert.Equal(fuel - price, game.Count(GameConst.AIRCRAFT_OIL_ID));
        Assert.True(game.Hands.Sees($"-{price} Kerosene"));
        Assert.True(game.Sees("btn_contract_select"));
        Assert.Equal(ButtonColour.Red, hangar.ButtonsZone.SellButton.Colour);

        game.Do(() => aircraft.SetHealthPoints(7));
        Assert.True(game.Hands.Sees($"7/{aircraft.MaxHealth}"));
    }

    [Fact]
    public void TheTicketPromisesWhatTheLandingPays()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        var experience = game.Entity(GameConst.EXPERIENCE_ID);
        // The boosts leave the 120 coins as they are and raise experience item by item, 8 to 10
        // and 3 to 4. The ticket must therefore show 10 + 4 = 14.
        var drop = new Drop { Items = [TestItems.Drops(game.Entity("coins"), 120), TestItems.Drops(experience, 8), TestItems.Drops(experience, 3)] };
        var landing = new EventDropProvider(ProviderKey.FromStatic(7), drop, game.Get<IDropRollService>());
        // Added before the start, so that the flight's reward already includes it.
        game.Do(() => game.Get<IDropProviderService>().AddDropProvider(game.Flight("clover-field").FlightEntity, landing));
        foreach (string boost in (string[])["firm-handshake", "golden-logbook"]) game.StartBoost(boost);
        List<(int Item, int Count)> paid = [];
        game.Get<IInventoryEventsDispatcher>().OnItemAdd += (item, count, reason) =>
        {
            if (reason is ClaimDropFlights) paid.Add((item.Id, count));
        };

        var flight = game.StartFlight(aircraft);
        game.CloseWindows();
        game.Send(new OpenFlightWindowMessage());
        game.Settle();
        Assert.True(game.Hands.Sees("120") && game.Hands.Sees("14"));
        game.CloseWindows();
        game.WaitUntil(() => aircraft.Contract.Value != flight);
        Assert.Equal([(GameConst.SOFT_ID, 120), (GameConst.EXPERIENCE_ID, 10), (GameConst.EXPERIENCE_ID, 4)], paid);
    }

    [Fact]
    public void AfterASaleTheSelectionKeepsItsPlace()
    {
        using var game = PlayedGame.Start();
        Transport[] fleet = [game.GiveVehicle("little-sparrow"), game.GiveVehicle("dragonfly"), game.GiveVehicle("kingfisher")];
        var hangar = Open(game, fleet[1]);

        game.Do(() => game.Get<ITransportSeller>().TrySell(fleet[1]));
        game.Settle();
        // The third aircraft moves into the place of the sold second one and becomes selected.
        Assert.Same(fleet[2], hangar.Transport.Cards.Single(card => card.IsSelected).Transport);
        Assert.Equal([fleet[2].KeyObject.Entity], hangar.Showcase.Exhibits.Vehicles);

        // Now the sold aircraft was the last, so the same place holds an empty stand. The
        // selection stays there and doesn't jump back to the first aircraft.
        game.Do(() => game.Get<ITransportSeller>().TrySell(fleet[2]));
        game.Settle();
        Assert.True(game.Sees("text_flights_empty_stand_name"));
        Assert.Empty(hangar.Showcase.Exhibits.Vehicles);
    }

    [Fact]
    public void AVehicleWithoutACardOpensTheFirstCard()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("dragonfly");
        var truck = game.GiveVehicle("husky-pup");
        game.CloseWindows();
        // A truck has no card in the aircraft's window, so the selection falls back to the first
        // card.
        game.Send(new OpenFlightWindowOnAircraftMessage(truck.KeyObject));
        Assert.Same(aircraft, game.View<HangarWindow3_0>().Transport.Cards.Single(card => card.IsSelected).Transport);
    }

    [Fact]
    public void TheShowcaseEndsOnTheLastChoiceAndTurnsWithADrag()
    {
        using var game = PlayedGame.Start();
        Transport[] fleet = [game.GiveVehicle("little-sparrow"), game.GiveVehicle("dragonfly"), game.GiveVehicle("kingfisher")];
        var hangar = Open(game, fleet[0]);
        var stage = hangar.Showcase.Exhibits;

        // The choices follow one another without time to settle, so vehicles of earlier choices
        // must not remain on the stage or arrive late.
        foreach (int card in (int[])[1, 0, 2]) game.Do(hangar.Transport.Cards[card].Press);
        game.Settle();
        Assert.Equal([fleet[2].KeyObject.Entity], stage.Vehicles);

        // By the measure of the theory below, where 100 to the right give -20, these 300 come to
        // about -60.
        game.Hands.Drag(new Vector2(800, 500), new Vector2(1100, 500));
        Assert.True(stage.Yaw < -50);

        // The window is reopened while this change is still going on. The new opening must win,
        // and the turn from the drag must be gone.
        game.Do(hangar.Transport.Cards[1].Press);
        Open(game, fleet[0]);
        Assert.Equal([fleet[0].KeyObject.Entity], stage.Vehicles);
        Assert.Equal(0, stage.Yaw);
    }

    /// <summary>
    /// Sideways movement turns by 0.2 per unit, so 100 gives -20, but the 2 in the second case are
    /// ignored. Upright movement tilts by 0.05 per unit, so 100 gives -5, while 900 would give -45
    /// and stops at -10.
    /// </summary>
    [Theory]
    [InlineData(100, 0, -20, 0)]
    [InlineData(2, 100, 0, -5)]
    [InlineData(50, -100, -10, 5)]
    [InlineData(0, 900, 0, -10)]
    public void ADragTurnsOrTiltsAndThenComesToRest(float x, float y, float yaw, float pitch)
    {
        var table = new Turntable { IsDragged = true };
        table.Drag(new(x, y));
        table.Advance(0.02f);
        Assert.Equal(yaw, table.Yaw, 0.01f);
        Assert.Equal(pitch, table.Pitch, 0.01f);

        table.IsDragged = false;
        // The 200 frames make 4 seconds, enough for the movement to die down. One more step must
        // then change nothing.
        for (int frame = 0; frame < 200; frame++) table.Advance(0.02f);
        float rest = table.Yaw;
        table.Advance(0.02f);
        Assert.Equal((rest, 0), (table.Yaw, table.Pitch));
        // A turn runs on a little in its direction after the release, so it ends below the value
        // at the release. The tilt returns to 0.
        Assert.Equal(yaw != 0, rest < yaw);
    }

    [Fact]
    public void TheGarageCountsCargoAsItComesAndLeadsToTheStorage()
    {
        using var game = PlayedGame.Start();
        Open(game, game.GiveVehicle("husky-pup"));
        game.Give("tomatoes", 5);
        // The label is searched by its new text, so the tap also proves that the count followed
        // the cargo given after the opening.
        game.Hands.Tap($"5/{game.Get<CargoRoom>().Total}");
        game.WaitUntil(() => game.TopWindow is CargoStorageWindow, atMostSeconds: 3);
    }

    [Fact]
    public void AnArrowPointsAtTheButtonThatWasAskedFor()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow");
        game.StartFlight(aircraft);
        game.CloseWindows();
        game.Do(() => game.Get<IFlightWindowController>().ShowWindowWithButtonHighlight(aircraft, HighlightButtonType.SpeedUp));
        game.Settle();
        var button = game.View<HangarWindow3_0>().ContractCard.SpeedUpButton.ScreenBounds;
        // Screen coordinates grow upwards here, so Bottom is the lower limit of the range.
        Assert.InRange(game.View<ArrowController>().Tip!.Value.Y, button.Bottom, button.Top);
    }

    [Theory]
    [InlineData("dragonfly")]
    [InlineData("husky-pup")]
    public void BuyingAStandLeavesForTheShop(string model)
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var window = Open(game, game.GiveVehicle(model));
        game.Press("text_buy_stand");
        game.Settle();
        Assert.NotNull(game.Get<IWindowQueueController>().GetWindowModel<MainShopModel>());
        // The window was fetched before the press, so this looks at the same one and not at a new
        // one.
        Assert.False(window.Active);
    }

    [Fact]
    public void NotificationsAreSeenOverTheHangar()
    {
        using var game = PlayedGame.Start();
        Open(game, game.GiveVehicle("dragonfly"));
        game.Do(() => game.Get<IInGameNotificationsService>().AddNotification(new NotificationProvider("thing_star", "Good news", null)));
        game.WaitUntil(() => game.Hands.Sees("Good news"), atMostSeconds: 15);
    }

    [Fact]
    public void OnlyTheChosenAircraftBoardsAndOnlyAfterTheWindowHasClosed()
    {
        using var game = PlayedGame.Start();
        Transport[] fleet = [game.GiveVehicle("little-sparrow"), game.GiveVehicle("dragonfly")];
        game.CloseWindows();
        var boarded = new List<(Transport, WindowView?)>();
        // Noting the top window at the moment of the call shows whether the selection had already
        // closed; null means that it had.
        game.Send(new SelectAircraftMessage(fleet, aircraft => boarded.Add((aircraft, game.TopWindow))));
        var cards = game.View<SelectAircraftWindow>().Aircrafts.Cards;

        game.Hands.Tap(cards[1]);
        // A tap on a card only selects it and moves the boarding button there. Nothing is reported
        // until that button is pressed.
        Assert.Equal([false, true], cards.Select(card => card.Button.Active));
        game.Press("text_btn_to_board");
        Assert.Equal([(fleet[1], null)], boarded);
    }

    /// <summary>
    /// Windows left open are closed first, so the view returned is the one just shown. The
    /// vehicle's type decides which fleet appears, and without actions of its own a test gets noted
    /// ones.
    /// </summary>
    static FleetWindow Open(PlayedGame game, Transport vehicle, IFleetActions? actions = null)
    {
        game.CloseWindows();
        game.Do(() => game.Get<IFleetWindows>().Show(vehicle.TransportType, actions ?? new NotedFleetActions(), vehicle.KeyObject));
        game.Settle();
        return game.View<FleetWindow>();
    }
}
