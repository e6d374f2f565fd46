/*
 * Covers upgrading buildings: what it costs, what can refuse it, how it ends and how levels are
 * linked. Upgrades begin either through the store card service, wrapped by Buy, or straight on
 * UpgradeBuildingComponent. The outcome is read from stock counts, city parameters and the entity
 * on the map, in part after a restart.
 */
namespace Ostrevia.Game.Tests;

public sealed class UpgradeTests
{
    [Fact]
    public void AnUpgradeIsPaidOnceAndEndsWhileTheGameIsClosed()
    {
        using var game = PlayedGame.Start();
        var cottage = game.Build("little-cottage");
        // Leaves one cottage in the city, so that finding none later proves this one was upgraded.
        // The spread copies the matches into an array before the first removal changes the city.
        Array.ForEach([.. game.Buildings("little-cottage").Where(other => other != cottage)], game.Get<IMapObjectSystem>().Remove);
        game.Give("coins", 2000);
        game.Give("bricks", 4);
        game.Give("beams", 2);
        var before = (Coins: game.Count("coins"), Bricks: game.Count("bricks"));

        var told = game.Hear<ToastMessage>();
        Assert.True(Buy(game, "little-cottage-2", 600));
        Assert.False(Buy(game, "little-cottage-2", 600));
        Assert.Equal(game.Text("text_building_is_site"), Assert.Single(told).Text);
        // Two attempts, one payment: 600 coins as the price and 2 bricks as required items. The
        // refused second try must take nothing.
        Assert.Equal((before.Coins - 600, before.Bricks - 2), (game.Count("coins"), game.Count("bricks")));

        using var later = game.RestartAfterCrash(TimeSpan.FromMinutes(3));
        later.Wait(2);
        Assert.Empty(later.Buildings("little-cottage"));
        Assert.False(later.Get<IComponentsService>().IsSite(later.Building("little-cottage-2")));
        // The finished upgrade must not leave a contract behind whose building is no longer on the
        // map.
        Assert.DoesNotContain(later.Get<IContractService>().GetContracts(), contract => contract.KeyObject.MapObject is null);
    }

    [Fact]
    public void ThePriceMustLeaveTheRequiredItemsOver()
    {
        using var game = PlayedGame.Start();
        game.Build("little-cottage");
        game.Give("bricks", 2);
        game.Give("beams");
        int bricks = game.Count("bricks");

        // The price would leave a single brick, but the upgrade itself needs two. Price and
        // requirements therefore have to be checked together before anything is taken.
        Assert.False(Buy(game, "little-cottage-2", bricks - 1, currency: "bricks"));
        Assert.Equal(bricks, game.Count("bricks"));
    }

    [Fact]
    public void AnUpgradeNeedsOnlyTheElectricityThatItAddsAndAStoredBuildingAllOfIt()
    {
        using var game = PlayedGame.Start();
        // Adds kitchens until less than 9 units of electricity are free, so the full need of the
        // next level no longer fits, but the difference to the level it replaces does.
        var limit = game.Get<ICityParamsConsumptionLimit>();
        while (limit.CanConsumeParam(BuildingConsumptionTypes.ElectricityConsumption, 9)) game.Build("canteen-kitchen");

        Assert.Null(limit.FindLack(game.Entity("canteen-kitchen-2"), replaced: game.Entity("canteen-kitchen")));
        Assert.Equal(BuildingConsumptionTypes.ElectricityConsumption, limit.FindLack(game.Entity("canteen-kitchen-2")));
        Assert.True(limit.CanConsumeParam(BuildingConsumptionTypes.CitizensConsumption, 1_000_000));
    }

    [Fact]
    public void EveryBuildingOfANewPlayerCanBeTakenThroughAllItsLevels()
    {
        using var game = PlayedGame.Start();
        var components = game.Get<IComponentsService>();
        int fuelLimit = game.Get<ICityParams>().AircraftFuelLimit;

        // Queries the components again each round, because a finished upgrade may bring a
        // component for the next level. The loop ends once no building has a further level.
        while (components.GetAllComponentsOfType<UpgradeBuildingComponent>() is [var upgrade, ..])
        {
            var mapObject = upgrade.KeyObject.MapObject!;
            upgrade.RequirementItems.ForEach(item => game.Give(item.Entity, item.Count));
            game.Do(upgrade.StartContract);
            game.Do(upgrade.FinishAcceleration);
            // The map object stays the same through an upgrade; its key object must now carry the
            // target entity.
            Assert.Same(upgrade.UpgradeTarget, mapObject.KeyObject!.Entity);
        }

        // Taken after all upgrades and compared after a restart, to show that the sums over the
        // buildings come out the same when the city is loaded.
        int[] limits = Limits(game);
        Assert.True(game.Get<ICityParams>().AircraftFuelLimit > fuelLimit);
        using var later = game.Restart();
        Assert.Equal(limits, Limits(later));

        static int[] Limits(PlayedGame city) =>
            [.. Enumerable.Range(0, 13).Select(city.Get<ICityParams>().GetParameter), city.Get<ICityParamsConsumption>().ElectricityConsumption];
    }

    [Fact]
    public void AChainListsTheOtherLevelsNearestFirst()
    {
        using var game = PlayedGame.Start();
        var chains = game.Get<IUpgradeCache>();

        // The level asked for is left out of its own chain. Being listed does not imply Contains:
        // 125 is in the list, yet Contains is false for it.
        Assert.Equal([5641, 125, 5643, 5644, 5645, 5646], chains.GetUpgradesChainFor(5642));
        Assert.False(chains.Contains(125));
        Assert.True(chains.Contains(5646));
    }

    /// <summary>
    /// Puts together a store card with the level as goods and the price as its count, then tries to
    /// buy it. The closure carries the result out of Do, and false means that no upgrade began.
    /// </summary>
    static bool Buy(PlayedGame game, Thing level, int price, string currency = "coins")
    {
        var card = new StorePage.StorePageItem { GoodsGameItem = game.Entity(level), CurrencyGameItem = game.Entity(currency), Count = price };
        bool hasBegun = false;
        game.Do(() => hasBegun = game.Get<IStoreCardBuildingUpgradeService>().TryBuy(card, 0));
        return hasBegun;
    }
}
