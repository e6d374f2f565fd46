/*
 * Gives a new building a drop of ten, a neighbour bonus of 0.25 and a boost, then compares the
 * full reward with what is paid when the store has room or is full.
 */
namespace Ostrevia.Game.Tests;

public sealed class BuildingRewardTests
{
    [Theory]
    [InlineData("little-cottage", "citizens", BuildingBonusTypes.ResidentialBonus, "housewarming", false, 10 + 3 + 5)]
    [InlineData("little-cottage", "citizens", BuildingBonusTypes.ResidentialBonus, "housewarming", true, 5)]
    [InlineData("flower-stall", "coins", BuildingBonusTypes.CommercialBonus, "market-day", false, 10 + 3 + 5)]
    public void NeighboursAndBoostsEachAddAShareOfThePlainDropAndOnlyTheBoostNeedsNoRoom(
        string key, string item, BuildingBonusTypes bonus, string boost, bool isFull, int paid)
    {
        using var game = PlayedGame.Start();
        var building = game.Build(key);
        building.Entity.Behaviors.Insert(0, new Drop { Items = [new() { GameItem = game.Entity(item), Count = 10, Chance = 1 }] });
        // Writing the bonus works only because the service hands out its own dictionary, hence the
        // cast.
        var bonuses = (Dictionary<BuildingBonusTypes, float>)game.Get<IBuildingBonusService>().GetBonuses(building);
        bonuses[bonus] = 0.25f;
        game.StartBoost(boost);
        game.Hold(item, isFull ? 10_000 : 0);

        var reward = game.Services.New<BuildingRewardComponent>(building);
        // All of it is 10 + 3 + 5, with 2.5 rounded to 3, whether there is room or not; GetDrop
        // keeps just the boost's 5 when full.
        Assert.Equal(18, reward.GetAllDrop().Single().Count);
        Assert.Equal(paid, reward.GetDrop().Single().Count);
    }
}
