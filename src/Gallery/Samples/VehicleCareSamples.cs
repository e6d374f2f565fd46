/*
 * Shows upgrades, repairs and the reserve of aircraft and trucks. The samples give the player a
 * vehicle, change its health or upgrades, and then open the view by a message or through the
 * controller that owns the decision to show it.
 */
namespace Ostrevia.Gallery;

static class VehicleCareSamples
{
    [Sample<TransportUpgradeWindow>]
    static void Aircraft(PlayedGame game)
    {
        var aircraft = game.GiveVehicle("hawk-wanderer");
        aircraft.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        game.Send(new OpenTransportUpgradeWindowMessage(aircraft));
    }

    /// <summary>
    /// Adds upgrades until the vehicle reports its limit, so the sample keeps up when the game data
    /// change the number of steps. The loop relies on each added upgrade bringing that limit
    /// nearer.
    /// </summary>
    [Sample<TransportUpgradeWindow>]
    static void AllUpgrades(PlayedGame game)
    {
        var truck = game.GiveVehicle("husky-pup");
        while (!truck.TransportUpgrades.IsAtLimit) truck.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        game.Send(new OpenTransportUpgradeWindowMessage(truck));
    }

    [Sample<TransportUpgradeWindow>]
    static void Truck(PlayedGame game) => game.Send(new OpenTransportUpgradeWindowMessage(game.GiveVehicle("husky-pup")));

    [Sample<TransportRepairWindow>]
    static void Worn(PlayedGame game)
    {
        var aircraft = game.GiveVehicle("kingfisher");
        aircraft.SetHealthPoints(40);
        game.Give("service-kit", 2);
        // The controller decides whether to show the window, so the worn health must be set
        // beforehand.
        game.Do(() => game.Get<ITransportRepairAndDamageController>().TryShowWindow(aircraft));
    }

    [Sample<NewAttentionPopup>]
    static void BrokenDown(PlayedGame game)
    {
        var truck = game.GiveVehicle("buffalo");
        var repairs = game.Get<ITransportRepairAndDamageController>();
        // Takes as much health as the truck has, which leaves none, whatever its full health is.
        game.Do(() => repairs.TakeHealthPoints(truck, truck.Health));
        game.Do(() => repairs.TryShowPopup(truck));
    }

    [Sample<NewAttentionPopup>]
    static void NoFreeStand(PlayedGame game) => game.Do(() => game.Get<IParkingPopupSystem>().ShowPopupAircraftNoFreeStand());

    [Sample<ReserveWindow>]
    static void Hangar(PlayedGame game)
    {
        // The hangar is upgraded before a vehicle is put in reserve, and windows left by the
        // upgrade are closed before the reserve is opened.
        game.Upgrade(game.Building("reserve-hangar-site"));
        game.CloseWindows();
        var upgrades = game.GiveReservedVehicle("kingfisher").TransportUpgrades;
        upgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        upgrades.AddNextUpgrade(TransportCharacteristic.Fuel);
        game.Send(new OpenReserveWindowMessage(TransportType.Aircraft));
    }

    [Sample<ReserveWindow>]
    static void NoGarage(PlayedGame game) => game.Send(new OpenReserveWindowMessage(TransportType.Truck));
}
