/*
 * Checks the plates over the stands of aircraft and trucks through a whole trip: ready, under way,
 * back and free again, and also stands for sale. It also covers the bubbles of vehicles that could
 * leave, which take the place of the plate. Trips are started through the game and shortened by
 * completing them or skipping time. The stand is looked up while the vehicle is parked on it,
 * because StandOf cannot find it during a trip.
 */
namespace Ostrevia.Game.Tests;

public sealed class StandPlateTests
{
    [Fact]
    public void AnAircraftThatIsBackIsAnnouncedAndFreeAgainWithoutATap()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("dragonfly");
        var stand = StandOf(game, aircraft);
        Assert.Equal([ShieldIconKeys.SendAircraft], game.Icons(stand));

        var flight = game.StartFlight(aircraft);
        Assert.Equal([ShieldIconKeys.HourGlass], game.Icons(stand));
        // The camera looks elsewhere while the aircraft returns, so neither a tap nor a look at
        // the stand is needed to free it.
        game.LookAt(game.Building("little-cottage").MapObject!.GetVisualCenter());
        game.Do(() => flight.Complete(acceleration: false));
        game.WaitUntil(() => aircraft.IsFree);

        Assert.Null(game.Get<IAircraftFlightService>().GetFlight(aircraft));
        // The announcement is built from the localized name, so the check does not depend on how
        // the model is called.
        game.WaitUntil(() => game.Hands.Sees($"{aircraft.KeyObject.Entity.LocalizeName(game.Get<ILocalizationService>())} is back."), atMostSeconds: 10);
        game.Settle();
        Assert.Equal([ShieldIconKeys.SendAircraft], game.Icons(stand));
    }

    [Fact]
    public void AStandThatWasBoughtHasItsPlateToo()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        game.GiveVehicle("dragonfly");
        // The first aircraft keeps its own stand, so this one's plate belongs to another stand.
        var second = game.GiveVehicle("dragonfly");
        game.CloseWindows();

        Assert.Equal([ShieldIconKeys.SendAircraft], game.Icons(StandOf(game, second)));
    }

    [Fact]
    public void ATapOnThePlateUnloadsATruckAndTheNextOpensItsGarage()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Get<IGuestClicksSystem>().Deactivate(); // a visiting friend's portrait would take the place of the plate
        var truck = game.GiveVehicle("husky-pup");
        var stand = StandOf(game, truck);
        game.StartTender(truck, "tomatoes");
        game.Skip(hours: 1);
        // The pattern fails both while no stand holds the truck and while its stand is only
        // booked, so the wait ends when the truck has really parked.
        game.WaitUntil(() => game.Get<IParkingSystem>().FindParkingWithTransport(truck.KeyObject) is { Booking: false });
        game.CloseWindows();
        Assert.Equal([ShieldIconKeys.Check], game.Icons(stand));

        game.Hands.Tap(game.Plates(stand).Single());
        game.Settle();
        Assert.True(game.Count("tomatoes") > 0);
        // The first tap only unloads. The garage opens with the second tap, once the truck icon
        // has replaced the check mark.
        Assert.Null(game.TopWindow);

        // Each poll looks at the stand and waits half a second inside Icons. The list pattern asks
        // for the truck icon and no other.
        game.WaitUntil(() => game.Icons(stand) is [ShieldIconKeys.Truck], atMostSeconds: 10);
        game.Hands.Tap(game.Plates(stand).Single());
        game.Settle();
        Assert.IsType<GarageWindow3_0>(game.TopWindow);
    }

    [Fact]
    public void ATruckCanBeUnloadedUnderTheSpeechBubbleOfItsNeighbour()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Get<IGuestClicksSystem>().Deactivate(); // a visiting friend's portrait would take the place of the plate
        var (neighbour, back) = (game.GiveVehicle("husky-pup"), game.GiveVehicle("husky-pup"));
        game.StartTender(back, "tomatoes");
        game.Skip(hours: 1);
        game.WaitUntil(() => game.Get<IParkingSystem>().FindParkingWithTransport(back.KeyObject) is { Booking: false });
        game.CloseWindows();
        var plate = game.Plates(StandOf(game, back)).Single();

        var layer = game.Get<ShieldViewSystem>();
        // The bubble is added by hand, so the test need not wait for the neighbour to speak.
        var bubble = layer.Add(new SpeechIntentView("Ready for a trip!", neighbour.KeyObject.MapObject!, layer));
        game.Wait(1);
        // This makes sure that the bubble really covers the plate's centre; otherwise the tap
        // below would prove nothing.
        Assert.True(bubble.ScreenBounds.Contains(plate.ScreenBounds.Centre));
        game.Hands.Tap(plate);
        game.Settle();

        Assert.True(game.Count("tomatoes") > 0);
    }

    [Fact]
    public void AnAircraftThatCouldFlySaysSoInThePlaceOfItsStandsPlate()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("dragonfly");
        game.Give(GameConst.PASSENGERS_ID, 30);
        game.LookAt(aircraft.KeyObject.MapObject!.GetVisualCenter());

        game.WaitUntil(() => game.Sees(SpeechIntentType.ReadyToFlight), atMostSeconds: 60);
        // The plate makes way while the bubble is on show, and a tap on the bubble leads to the
        // hangar.
        Assert.Empty(game.Icons(StandOf(game, aircraft)));
        game.Press(SpeechIntentType.ReadyToFlight);
        game.Settle();

        Assert.IsType<HangarWindow3_0>(game.TopWindow);
    }

    [Fact]
    public void AnAircraftIsReadyOnlyWhenARunwayIsLongEnoughForIt()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("field-lark");
        game.Give(GameConst.PASSENGERS_ID, 60);
        game.LookAt(aircraft.KeyObject.MapObject!.GetVisualCenter());
        // Running out of time is the expected result here: with enough passengers but too short a
        // runway, no bubble comes within a minute. After the upgrade the same wait succeeds.
        Assert.Throws<TimeoutException>(() => game.WaitUntil(() => game.Sees(SpeechIntentType.ReadyToFlight), atMostSeconds: 60));

        game.Upgrade(game.Building("left-runway"));
        game.WaitUntil(() => game.Sees(SpeechIntentType.ReadyToFlight), atMostSeconds: 60);
    }

    [Fact]
    public void AFreeTruckSaysThatItCouldRide()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.LookAt(game.GiveVehicle("husky-pup").KeyObject.MapObject!.GetVisualCenter());

        game.WaitUntil(() => game.Sees(SpeechIntentType.ReadyToRide), atMostSeconds: 60);
        game.Settle();
        game.Press(SpeechIntentType.ReadyToRide);
        game.Settle();

        // The bubble of a truck leads to the choice of tenders, whereas a tap on its plate opens
        // the garage.
        Assert.IsType<SelectTenderWindow>(game.TopWindow);
    }

    [Fact]
    public void OnlyTheNextStandIsOfferedForSale()
    {
        using var game = PlayedGame.Start().AtLevel(12);
        var stands = game.Get<IParkingSystem>();
        var sites = game.Get<IMapObjectSystem>().FindByTag(GameConst.AIRCRAFT_PARKING_TAG_ID).Where(stands.UnbuiltParking).ToList();

        // CanBuy decides which site is on offer, and the plates must agree: a buy icon where it
        // says yes and no plate elsewhere.
        Assert.All(sites, site => Assert.Equal(stands.CanBuy(site) ? [ShieldIconKeys.Buy] : [], game.Icons(site)));
    }

    /// <summary>
    /// Works only while the vehicle has a stand. During a trip the lookup gives null and this line
    /// throws.
    /// </summary>
    static KeyObject StandOf(PlayedGame game, Transport vehicle) => game.Get<IParkingSystem>().FindParkingWithTransport(vehicle.KeyObject)!.KeyObject;
}
