/*
 * Checks that vehicles, their stands and their flights outlast a restart, and that a sale pays
 * once. A test changes a first game, lets it save, and restarts it; the second game, named later,
 * has only what the first left behind. Objects of the first game keep their values and serve as
 * the expectation, but vehicles have to be fetched again from later.Fleet.
 */
namespace Ostrevia.Game.Tests;

public sealed class FleetTests
{
    [Fact]
    public void ACrashKeepsEachVehicleOnItsStand()
    {
        using var game = PlayedGame.Start();
        game.GiveVehicle("dragonfly");
        game.GiveVehicle("husky-pup");
        game.GiveVehicle("buffalo");
        var worn = game.GiveVehicle("kingfisher");
        game.WaitForAutosave();
        worn.SetHealthPoints(7);
        game.WaitForAutosave();
        // This comes after the last autosave and is still part of what is expected, so a crash
        // must not lose changes made since then.
        worn.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Fuel);
        var before = Describe(game);

        using var later = game.RestartAfterCrash();
        Assert.Equal(before, Describe(later));

        // The lines follow the order of the fleet, so a vehicle that changed its place in the list
        // would fail as well.
        static List<string> Describe(PlayedGame game) =>
        [
            .. from vehicle in game.Fleet
            let stand = game.Get<IParkingSystem>().FindParkingWithTransport(vehicle.KeyObject)!
            let place = vehicle.KeyObject.MapObject!.Transform
            select $"{vehicle.KeyObject.Id} {vehicle.Health} {vehicle.TransportUpgrades.UpgradesAmount} {stand.ParkingIndex} {place.Position} {place.Active}",
        ];
    }

    /// <summary>
    /// The crash comes right after the start, during the flight, or during the flight with ten
    /// hours until the game is opened again.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(40, 0)]
    [InlineData(40, 600)]
    public void AFlightGoesOnAfterACrashAndComesHome(int secondsFlown, int minutesAway)
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("dragonfly");
        game.WaitForAutosave();
        var flight = (ITimeContract)game.StartFlight(aircraft);
        game.Wait(secondsFlown);

        using var later = game.RestartAfterCrash(TimeSpan.FromMinutes(minutesAway));
        var restored = later.Fleet.Single();
        // The finish is a point in UTC time, so it must not move, however long the game was
        // closed.
        Assert.Equal(flight.FinishUtcUnixTime, ((ITimeContract)restored.Contract.Value!).FinishUtcUnixTime);
        Assert.NotNull(later.Get<IAircraftFlightService>().GetFlight(restored));

        // Skipping the whole duration ends the flight in each case. The aircraft must then land,
        // and its stand must hold it without being merely booked.
        later.Skip(flight.DurationSeconds);
        later.WaitUntil(() => later.Get<IParkingSystem>().FindParkingWithTransport(restored.KeyObject) is { Booking: false }, 200);
        Assert.True(restored.KeyObject.MapObject!.Transform is { Active: true, Position.Y: > -1 });
    }

    [Fact]
    public void ASaveThatMakesNoSenseLosesNoVehicle()
    {
        using var game = PlayedGame.Start();
        game.GiveVehicle("dragonfly");
        game.GiveVehicle("husky-pup");
        game.WaitForAutosave();
        var storage = game.Storage<TransportStorageV1>();
        var (first, truck) = (storage.Transports[0], storage.Transports[1]);
        truck.ParkingID = null;
        truck.Contract = new() { State = (int)ContractState.InProgress };
        // Both inserts go to index 1, so the saved order is the first aircraft, 901, 900, the
        // truck. 900 claims the first one's stand, and 901 has an entity that does not exist.
        storage.Transports.Insert(1, new() { ID = 900, EntityID = first.EntityID, ParkingID = first.ParkingID, Properties = first.Properties });
        storage.Transports.Insert(1, new() { ID = 901, EntityID = 999_999 });
        game.Stage.RunUntilDone(game.Get<IProfileService>().SaveProfile, atMostSeconds: 0, frame: 0);

        // An autosave would mend the file. So no time passes while it is written, and then the power is cut.
        using var later = game.RestartAfterPowerCut();
        later.ExpectError("NO PARKING FOR TRANSPORT #900");
        later.ExpectError("unknown entity 999999");
        // 901 is not in the fleet. The first aircraft keeps the stand, 900 stays hidden for want
        // of one, and the truck is given a place though its ParkingID was null.
        Assert.Equal([true, false, true], later.Fleet.Select(vehicle => vehicle.KeyObject.MapObject!.IsActive));

        later.BuildStand(TransportType.Aircraft);
        later.WaitForAutosave();
        Assert.True(later.Fleet[1].KeyObject.MapObject!.IsActive);
        // The record that could not be loaded is written back, so saving does not destroy it.
        Assert.Contains(later.Storage<TransportStorageV1>().Transports, saved => saved.ID == 901);
    }

    [Fact]
    public void ASoldVehiclePaysOnceAndFreesItsStand()
    {
        using var game = PlayedGame.Start();
        var seller = game.Get<ITransportSeller>();
        var aircraft = game.GiveVehicle("kingfisher");
        // One aircraft is on a stand and a second in the warehouse, so both ways of selling are
        // tried.
        game.Give("kingfisher");
        game.Hold(GameConst.SOFT_ID, 0);

        for (int click = 0; click < 2; click++)
        {
            game.Do(() => seller.TrySell(aircraft));
            game.Do(() => seller.TrySellFromWarehouse(game.Entity("kingfisher")));
        }

        // Each way is clicked twice but may pay only once: two refunds, not four, from a balance
        // of 0.
        Assert.Equal(2 * aircraft.CoinRefund, game.Count(GameConst.SOFT_ID));
        Assert.Null(aircraft.KeyObject.MapObject);
        Assert.NotNull(game.Get<IParkingSystem>().FindEmptyParking(TransportType.Aircraft));
        using var later = game.RestartAfterCrash();
        Assert.Empty(later.Fleet);
    }
}
