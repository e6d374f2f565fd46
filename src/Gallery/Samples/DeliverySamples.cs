/*
 * Upgrades the unloading station until no upgrade is left, loads a gift into its slots and turns
 * the view to it.
 */
namespace Ostrevia.Gallery;

static class DeliverySamples
{
    [Sample]
    static void FullStation(PlayedGame game)
    {
        var building = game.AtLevel(26).Building("unloading-station");
        while (building.Entity.GetUpgrade() is not null) building = game.Upgrade(building);
        game.Wait(2);
        game.CloseWindows();
        var station = game.Get<IIdleTruckSystem>().Station;
        var trucks = game.Get<IDb>().GetEntitiesByTagId(GameConst.ORDER_TRUCK_TAG_ID);
        // The remainder starts the trucks over when there are more slots: 5 slots and 3 trucks
        // give 0, 1, 2, 0, 1. The lambdas share one slot variable, so Do has to run each before
        // the loop moves on.
        for (int slot = 0; slot < station.Count; slot++) game.Do(() => station.AddGift(trucks[slot % trucks.Count]));
        game.LookAt(building.MapObject!.GetVisualCenter());
    }
}
