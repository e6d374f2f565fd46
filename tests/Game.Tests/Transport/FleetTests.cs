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
        worn.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Fuel);
        var before = Describe(game);

        using var later = game.RestartAfterCrash();
        Assert.Equal(before, Describe(later));

        static List<string> Describe(PlayedGame game) =>
        [
            .. from vehicle in game.Fleet
            let stand = game.Get<IParkingSystem>().FindParkingWithTransport(vehicle.KeyObject)!
            let place = vehicle.KeyObject.MapObject!.Transform
            select $"{vehicle.KeyObject.Id} {vehicle.Health} {vehicle.TransportUpgrades.UpgradesAmount} {stand.ParkingIndex} {place.Position} {place.Active}",
        ];
    }

    [Fact]
    public void ASoldVehiclePaysOnceAndFreesItsStand()
    {
        using var game = PlayedGame.Start();
        var seller = game.Get<ITransportSeller>();
        var aircraft = game.GiveVehicle("kingfisher");
        game.Give("kingfisher");
        game.Hold(GameConst.SOFT_ID, 0);

        for (int click = 0; click < 2; click++)
        {
            game.Do(() => seller.TrySell(aircraft));
            game.Do(() => seller.TrySellFromWarehouse(game.Entity("kingfisher")));
        }

        Assert.Equal(2 * aircraft.CoinRefund, game.Count(GameConst.SOFT_ID));
        Assert.Null(aircraft.KeyObject.MapObject);
        Assert.NotNull(game.Get<IParkingSystem>().FindEmptyParking(TransportType.Aircraft));
        using var later = game.RestartAfterCrash();
        Assert.Empty(later.Fleet);
    }
}
