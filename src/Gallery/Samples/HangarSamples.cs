/*
 * Shows the hangar, the garage and the choice of an aircraft with vehicles that are idle, under
 * way or back. GiveAircraft and SendTruck provide the vehicles, the samples move the clock, and
 * Open sends the message that suits the kind of vehicle. Giving vehicles brings up windows, so
 * these are closed before the sample's own window opens.
 */
namespace Ostrevia.Gallery;

static class HangarSamples
{
    /// <summary>
    /// Index 2 is the upgraded and worn aircraft, so the window has upgrades and damage to show.
    /// </summary>
    [Sample<HangarWindow3_0>]
    static void Idle(PlayedGame game) => Open(game, GiveAircraft(game)[2]);

    [Sample<HangarWindow3_0>]
    static void InFlight(PlayedGame game)
    {
        var aircraft = GiveAircraft(game);
        // The two flights start an hour apart. When the window opens, the first aircraft has been
        // away for 1 h 20 s and the second, which is shown, for 20 s.
        game.StartFlight(aircraft[0]);
        game.Skip(hours: 1);
        game.StartFlight(aircraft[1]);
        game.Skip(seconds: 20);
        Open(game, aircraft[1]);
    }

    [Sample<HangarWindow3_0>]
    static void EmptyStand(PlayedGame game)
    {
        GiveAircraft(game);
        // The stands are built after the aircraft have been given, so that they stay free for the
        // window that asks for an empty one.
        game.BuildStand(TransportType.Aircraft);
        game.BuildStand(TransportType.Aircraft);
        game.AtLevel(4).Wait(3);
        game.CloseWindows();
        game.Do(() => game.Get<IFlightWindowController>().OpenHangarWithEmptyStand());
    }

    [Sample<GarageWindow3_0>]
    static void Trucks(PlayedGame game)
    {
        foreach (string model in (string[])["husky-pup", "buffalo", "buffalo-plains", "prairie-pony", "wild-horse", "rhino", "grand-rhino"])
            game.GiveVehicle(model);
        // Counts on Fleet keeping new vehicles at its end, so that this is the truck given last.
        // It must be a truck, or Open would show the hangar.
        Open(game, game.Fleet[^1]);
    }

    [Sample<GarageWindow3_0>]
    static void OnATrip(PlayedGame game) => Open(game, SendTruck(game));

    [Sample<GarageWindow3_0>]
    static void Arrived(PlayedGame game)
    {
        // SendTruck has already let 20 seconds pass; the further hour is what brings the truck to
        // its destination.
        var truck = SendTruck(game);
        game.Skip(hours: 1);
        Open(game, truck);
    }

    /// <summary>
    /// The range leaves out the first of the three aircraft, so two remain.
    /// </summary>
    [Sample<SelectAircraftWindow>]
    static void Two(PlayedGame game) => game.Send(new SelectAircraftMessage(GiveAircraft(game)[1..], _ => { }));

    [Sample<SelectAircraftWindow>]
    static void Many(PlayedGame game)
    {
        Transport[] aircraft = [.. GiveAircraft(game), game.GiveVehicle("starling-stardust")];
        // GiveAircraft closes the windows itself, but the fourth aircraft is given after that.
        game.CloseWindows();
        game.Send(new SelectAircraftMessage(aircraft, _ => { }));
    }

    /// <summary>Gives three aircraft, the last of them upgraded and worn.</summary>
    static Transport[] GiveAircraft(PlayedGame game)
    {
        Transport[] aircraft = [game.GiveVehicle("little-sparrow"), game.GiveVehicle("kingfisher"), game.GiveVehicle("hawk-wanderer")];
        aircraft[^1].TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        aircraft[^1].TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Fuel);
        // Set after the upgrades, so MaxHealth is read in its final state. The order of the
        // operations matters for whole numbers: 100 * 2 / 3 is 66, while 2 / 3 alone would be 0.
        aircraft[^1].SetHealthPoints(aircraft[^1].MaxHealth * 2 / 3);
        game.CloseWindows();
        return aircraft;
    }

    /// <summary>
    /// Returns a truck that is 20 seconds into its trip.
    /// </summary>
    static Transport SendTruck(PlayedGame game)
    {
        var truck = game.GiveVehicle("husky-pup");
        game.StartTender(truck, "tomatoes");
        game.Skip(seconds: 20);
        return truck;
    }

    static void Open(PlayedGame game, Transport vehicle)
    {
        game.CloseWindows();
        // Whatever is not a truck takes the aircraft branch, so a further transport type would
        // need its own case here.
        if (vehicle.TransportType is TransportType.Truck) game.Send(new OpenTruckContractWindowOnTransportMessage(vehicle.KeyObject));
        else game.Send(new OpenFlightWindowOnAircraftMessage(vehicle.KeyObject));
    }
}
