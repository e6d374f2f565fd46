/*
 * Checks the panel that tracks vehicles and the badges that announce arrivals, as a player meets
 * them through the radar button. Tests send vehicles on trips, let time pass, and compare the
 * cards of the panel with the tracking system's state and the lit indicators. The helper that taps
 * the radar button both opens and closes the panel, so each test has to keep count of which of the
 * two it is doing. A badge goes out when the panel closes, not when it opens.
 */
namespace Ostrevia.Game.Tests;

public sealed class TrackingTests
{
    [Fact]
    public void ThePanelListsArrivalsFirstAndClosingItPutsTheirBadgesOut()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        // The first truck stays idle while the others start trips of different lengths, the last
        // one the shortest. The expected order of cards is therefore the reverse of this array:
        // arrived, two under way, idle.
        Transport[] trucks = [.. Enumerable.Range(0, 4).Select(_ => game.GiveVehicle("husky-pup"))];
        game.StartTender(trucks[1], "oak-planks");
        game.StartTender(trucks[2], "flour");
        game.StartTender(trucks[3], "tomatoes");
        game.Settle();
        var state = game.Get<ITransportTrackingSystem>().State;
        Assert.Equal(3, state.ActiveTripsCount);
        // The closest trip has at most 120 seconds left, so the two minutes skipped below end it
        // while the others go on.
        Assert.InRange(state.Closest!.TripTime!.Value, 110, 120);
        Assert.False(IsRadarLit(game));

        game.Skip(minutes: 2);
        game.CloseWindows();
        Assert.True(IsRadarLit(game));
        var cards = TogglePanel(game).Trucks.Cards.Cards;
        Assert.Equal(trucks.Reverse(), cards.Select(card => card.Tracked!.Transport));
        // The second card belongs to a truck that is still under way, so its timer must move
        // within two seconds.
        string time = cards[1].Timer.Text;
        game.Wait(2);
        Assert.NotEqual(time, cards[1].Timer.Text);

        var badge = IndicatorID.ForTransport(cards[0].Tracked!.TrackerID);
        Assert.True(IsLit(game, badge));
        // This second toggle closes the panel, which is what puts out the badge and the radar.
        TogglePanel(game);
        Assert.False(IsLit(game, badge));
        Assert.False(IsRadarLit(game));
    }

    [Fact]
    public void TheLastVehicleTakesItsBadgeAlongAndLeavesTheEmptyState()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var truck = game.GiveVehicle("husky-pup");
        game.CloseWindows();
        game.StartTender(truck, "tomatoes");
        TogglePanel(game);
        game.Skip(minutes: 2);
        Assert.True(IsRadarLit(game));

        // The truck is removed while the panel is open and its arrival badge is still lit, so
        // closing the panel can't be what clears the radar.
        game.Do(() => game.Get<ITransportSystem>().RemoveTransport(truck));
        game.Settle();
        Assert.False(IsRadarLit(game));
        Assert.True(game.Sees("btn_to_garage"));

        game.GiveVehicle("little-sparrow");
        // Badges are looked up by TrackerID, so one left behind under number 1 would light up for
        // this new vehicle.
        Assert.Equal(1, game.Get<ITransportTrackingSystem>().Transports[0].TrackerID);
        Assert.False(IsRadarLit(game));
    }

    [Fact]
    public void TheButtonOfAnIdleTruckOpensItsTendersAndClosesThePanel()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.GiveVehicle("husky-pup");
        game.CloseWindows();
        TogglePanel(game);
        ChooseTripOfTruck(game);
        Assert.False(game.Get<IHUDController>().TransportTrackingPanelIsVisible);
    }

    [Fact]
    public void ThePanelOpensAtTheStartOfItsList()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.GiveVehicle("little-sparrow");
        // Eight trucks below the aircraft make the list long enough to scroll its first card out
        // of reach.
        for (int i = 0; i < 8; i++) game.GiveVehicle("husky-pup");
        game.CloseWindows();
        var panel = TogglePanel(game);
        game.Hands.Drag(panel.ActiveState, new(0, 400));
        // Proves that the drag did scroll; otherwise the check after reopening would pass without
        // testing anything.
        Assert.False(game.Hands.CanTap(panel.Aircrafts.Cards.Cards[0]));
        TogglePanel(game);
        TogglePanel(game);
        Assert.True(game.Hands.CanTap(panel.Aircrafts.Cards.Cards[0]));
    }

    [Fact]
    public void AClickBesideThePanelClosesItAndPressesAPlateButNoButton()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var site = game.Place("canteen-kitchen");
        game.CloseWindows();
        var plate = game.Plates(site).Single();
        TogglePanel(game);
        TapBeside(game.View<MenuWidgetView>().ShopButton);
        Assert.Null(game.TopWindow);
        TogglePanel(game);
        TapBeside(plate);
        Assert.IsType<BuildingInfoWindow>(game.TopWindow);

        // Taps the place where the view is seen, whatever lies on top of it there. The panel has
        // to close both times; the caller then checks whether the tap also reached the view.
        void TapBeside(View view)
        {
            game.Hands.Tap(game.Hands.SeenOf(view).Centre);
            game.Settle();
            Assert.False(game.Get<IHUDController>().TransportTrackingPanelIsVisible);
        }
    }

    [Fact]
    public void ACancelledTripIsNoLongerCounted()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var flight = game.StartFlight(game.GiveVehicle("little-sparrow"));
        game.Do(() => game.Get<IContractService>().CancelContract(flight));
        // Gives the tracking state a little over a second to drop the trip before it is read.
        game.Wait(1.1f);
        Assert.Null(game.Get<ITransportTrackingSystem>().State.Closest);
    }

    [Fact]
    public void ATripThatEndedWhileTheGameWasClosedLightsTheRadar()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.StartTender(game.GiveVehicle("husky-pup"), "tomatoes");
        // The trip for tomatoes takes about two minutes, so it ends well within the hour that the
        // game is closed.
        using var later = game.Restart(TimeSpan.FromHours(1));
        Assert.True(IsRadarLit(later));
    }

    static bool IsLit(PlayedGame game, IndicatorID badge) => game.Get<IIndicatorSystem>().Get(badge).IsShown(IndicatorType.DefaultIndicator);

    static bool IsRadarLit(PlayedGame game) => IsLit(game, IndicatorID.Radar);

    /// <summary>Opens the trips of the first idle truck in the panel.</summary>
    static void ChooseTripOfTruck(PlayedGame game)
    {
        var trucks = game.View<UiViewTransportTrackingPanelContainer>().Trucks.Cards.Cards;
        game.TapAndWait(trucks.First(card => card.TripButton.IsOn).TripButton);
        Assert.IsType<SelectTenderWindow>(game.TopWindow);
    }

    /// <summary>
    /// Each call flips the panel and waits for it to settle. The view is returned after closing
    /// too, which lets a test keep it across several toggles.
    /// </summary>
    static UiViewTransportTrackingPanelContainer TogglePanel(PlayedGame game)
    {
        game.Hands.Tap(game.View<RadarWidgetView>().RadarButton);
        game.Settle();
        return game.View<UiViewTransportTrackingPanelContainer>();
    }
}
