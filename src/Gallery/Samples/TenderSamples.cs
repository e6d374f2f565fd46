/*
 * Shows the choice of a tender for a truck, once with tenders partly used and once led to a
 * certain tender.
 */
namespace Ostrevia.Gallery;

static class TenderSamples
{
    [Sample<SelectTenderWindow>]
    static void Early(PlayedGame game)
    {
        var truck = game.AtLevel(6).GiveVehicle("husky-pup");
        var flour = game.Tender("flour");
        game.Tender("tomatoes").OnContractStart(40, 0);
        // Passes the tender's own Remains, so all that is left of the flour is taken, with a time
        // 400 seconds in the past.
        flour.OnContractStart(flour.Remains, game.Get<ITimeService>().NowUtcUnixTime - 400);
        game.Wait(2);
        game.CloseWindows();
        game.Send(new OpenSelectTruckContractWindowMessage(truck));
    }

    [Sample<SelectTenderWindow>(Seconds = 2)]
    static void PointedAt(PlayedGame game)
    {
        var truck = game.AtLevel(10).GiveVehicle("husky-pup");
        game.Upgrade(game.Building("contract-bureau"));
        game.CloseWindows();
        // Wear and upgrades are set before the window opens, so that it shows a used truck.
        truck.SetHealthPoints(2);
        truck.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        truck.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Cargo);
        game.Do(() => game.Get<ITruckContractWindowService>().OpenSelectTender(truck, game.Tender("wool").TenderEntity.Id));
    }
}
