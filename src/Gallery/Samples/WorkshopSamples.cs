/*
 * Shows the windows of production buildings, the recycling plant and the toy factory, idle and at
 * work. Build puts up a building and returns its slots component, and StartAll fills the bought
 * slots and opens the window at the end.
 */
namespace Ostrevia.Gallery;

static class WorkshopSamples
{
    /// <summary>
    /// Uses Building, not Build, so it looks up a mall the city already has.
    /// </summary>
    [Sample<ProductionBuildingWindow>]
    static void OnLandForSale(PlayedGame game) => game.Do(game.Component<GenerationSlotsComponent>(game.Building("mall")).OpenWindow);

    [Sample<ProductionBuildingWindow>]
    static void Free(PlayedGame game) => game.Do(Build(game, "mall").OpenWindow);

    [Sample<ProductionBuildingWindow>]
    static void ForCoins(PlayedGame game)
    {
        game.Give("coins", 1_200_000);
        game.Do(Build(game, "car-parts-factory").OpenWindow);
    }

    [Sample<ProductionBuildingWindow>]
    static void Busy(PlayedGame game) => StartAll(game, Build(game, "car-parts-factory"));

    [Sample<RecyclingPlantWindow>]
    static void PlantIdle(PlayedGame game) => game.Do(game.WithRecyclingCamp().RecyclingPlant().OpenWindow);

    [Sample<RecyclingPlantWindow>]
    static void Plant(PlayedGame game)
    {
        var plant = game.WithRecyclingCamp().RecyclingPlant();
        game.Give("banknotes", 100);
        // The second slot must be bought before StartAll, which passes over slots that were not.
        game.Do(() => plant.BuySlot(plant.Slots[1]));
        StartAll(game, plant);
    }

    [Sample<RecyclingToysFactoryWindow>]
    static void ToysIdle(PlayedGame game) => game.Do(game.WithRecyclingCamp().ToyFactory().OpenWindow);

    [Sample<RecyclingToysFactoryWindow>]
    static void ToysWorking(PlayedGame game)
    {
        var factory = game.WithRecyclingCamp().ToyFactory();
        game.Give(RecyclingCamp.Granules, 20);
        game.Do(factory.AddFuel);
        game.Skip(minutes: 42);
        game.CloseWindows();
        // Fuel is added a second time after 42 minutes, so the window shows a factory that has
        // been running and was refilled.
        game.Do(factory.AddFuel);
        game.Do(factory.OpenWindow);
    }

    static GenerationSlotsComponent Build(PlayedGame game, string kind) => game.Component<GenerationSlotsComponent>(game.Build(kind));

    /// <summary>Starts the orders of all open places. When the picture is taken, the first is finished and the others are still being made.</summary>
    static void StartAll(PlayedGame game, GenerationSlotsComponent building)
    {
        foreach (var slot in building.Slots.Where(slot => slot.WasBought))
        {
            // Gives each order just its own needs, so that no slot fails for lack of materials.
            slot.OrderData.RequirementItems.ForEach(item => game.Give(item.Entity, item.Count));
            game.Do(() => building.StartContract(slot));
        }

        game.Skip(minutes: 4);
        // The first slot must be among the bought ones, as its Contract is null otherwise. It is
        // completed by hand, so the result doesn't depend on how long its order takes.
        game.Do(() => building.Slots[0].Contract!.Complete(acceleration: true));
        game.CloseWindows();
        game.Do(building.OpenWindow);
    }
}
