/*
 * Plays the game through its shop, warehouse and transport systems to check how vehicles get their
 * stands. Each test starts its own PlayedGame, brings the fleet or the buildings to a limit, and
 * then reads the messages on screen, the coins and the fleet. A refused purchase or placement has
 * to show its reason and leave the coins as they were. One test also restarts the game to see that
 * removed building sites come back.
 */
namespace Ostrevia.Game.Tests;

public sealed class StandTests
{
    [Theory]
    [InlineData("dragonfly", "control-tower", "aircraft-stand-2", "text_lvlup_control_tower", "text_no_free_aircraft_stand")]
    [InlineData("husky-pup", "logistics-centre", "truck-stand-2", "text_lvlup_logistics", "text_no_free_truck_stand")]
    public void ASecondVehicleNeedsTheControlBuildingAndThenAStand(string vehicle, string control, string stand, string upgradeKey, string standKey)
    {
        using var game = PlayedGame.Start().AtLevel(8);
        game.Hold(GameConst.SOFT_ID, 1_000_000);
        // One vehicle is given and one is bought, but a single one joins the fleet; the other
        // stays in the warehouse for the two refusals and the final success below.
        game.Give(vehicle);
        game.PressButtonOf(game.ShowInShop(vehicle));
        Assert.Single(game.Fleet);

        TakeFromWarehouse();
        Assert.True(game.Sees(upgradeKey));
        game.Press("btn_show_me");
        game.Settle();
        Assert.True(game.Hands.Sees(game.Card($"{control}-2")));
        game.CloseWindows();
        int coins = game.Count(GameConst.SOFT_ID);
        // The shop may hide the stand or show it with an inactive button; only an active button is
        // pressed. In each case the coins must stay the same until the control building is
        // upgraded.
        if (game.ShowInShop(stand) is { BuyButton.Active: true } tooEarly) game.PressButtonOf(tooEarly);
        Assert.Equal(coins, game.Count(GameConst.SOFT_ID));

        game.Upgrade(game.Building(control));
        TakeFromWarehouse();
        Assert.True(game.Sees(standKey));
        game.CloseWindows();
        game.PressButtonOf(game.ShowInShop(stand));
        TakeFromWarehouse();
        Assert.Equal((2, 0), (game.Fleet.Count, game.Count(vehicle)));

        // Closes the windows first, because a refusal leaves its message open over the warehouse.
        void TakeFromWarehouse()
        {
            game.CloseWindows();
            game.PressButtonOf(game.ShowInWarehouse(vehicle));
        }
    }

    [Theory]
    [InlineData(TransportType.Aircraft, "dragonfly", 6)]
    [InlineData(TransportType.Truck, "husky-pup", 8)]
    public void EachVehicleStandsOnTheStandThatItHolds(TransportType type, string vehicle, int count)
    {
        using var game = PlayedGame.Start();
        for (int i = 0; i < count; i++) game.GiveVehicle(vehicle);

        var stands = game.Get<IParkingSystem>().GetParkingsByTransportType(type);
        // Compares the whole sequence, so six aircraft need exactly the indices 0 to 5 in that
        // order; an extra stand fails as well as a swapped one.
        Assert.Equal(Enumerable.Range(0, count), stands.Select(stand => stand.ParkingIndex));
        Assert.All(stands, stand => Assert.Equal(stand.KeyObject.MapObject!.Transform.Position.Z, stand.Transport!.MapObject!.Transform.Position.Z, 2f));
    }

    [Theory]
    [InlineData("dragonfly", 6, "control-tower", "text_no_free_stand_queue")]
    [InlineData("husky-pup", 8, "logistics-centre", "text_no_free_truck_stand")]
    public void APurchaseBeyondTheLastStandIsRefusedWithAWordAndCostsNothing(string vehicle, int stands, string control, string key)
    {
        using var game = PlayedGame.Start().AtLevel(40);
        // Upgrade returns the building that results, so the loop goes on with that one until
        // GetUpgrade gives null. Only then are the stands themselves the limit.
        for (var building = game.Building(control); building.Entity.GetUpgrade() is not null;) building = game.Upgrade(building);
        for (int i = 0; i < stands; i++) game.GiveVehicle(vehicle);
        // Set after the upgrades and vehicles, so that the balance can be compared with exactly
        // 100,000 at the end.
        game.Hold(GameConst.SOFT_ID, 100_000);
        game.CloseWindows();

        game.PressButtonOf(game.ShowInShop(vehicle));

        Assert.True(game.Sees(key));
        Assert.Equal((stands, 100_000), (game.Fleet.Count, game.Count(GameConst.SOFT_ID)));
    }

    [Fact]
    public void ACityThatLacksTheLastTruckStandsGetsTheirSites()
    {
        using var game = PlayedGame.Start();
        var sites = Sites(game);
        game.Do(() => game.Get<IMapObjectSystem>().Remove(game.Building("truck-stand-7-site")));
        game.Do(() => game.Get<IMapObjectSystem>().Remove(game.Building("truck-stand-8-site")));

        using var later = game.Restart();
        Assert.Equal(sites, Sites(later));

        // Writes each site as id, position and orientation, and sorts the lines so that the order
        // of the search doesn't matter. A site that comes back moved, turned or twice makes the
        // lists differ.
        static List<string> Sites(PlayedGame game) =>
        [
            .. game.Get<IMapObjectSystem>().FindByTag(GameConst.TRUCK_PARKING_TAG_ID)
                .Select(site => $"{site.Entity.Id} {site.MapObject!.Transform.Position} {site.MapObject.Orientation}")
                .Order(),
        ];
    }
}
