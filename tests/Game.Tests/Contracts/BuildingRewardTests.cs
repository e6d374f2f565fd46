namespace Ostrevia.Game.Tests;

public sealed class BuildingRewardTests
{
    [Theory]
    [InlineData(false, 10 + 3 + 5)]
    [InlineData(true, 5)]
    public void NeighboursAndBoostsEachAddAShareOfThePlainDropAndOnlyTheBoostNeedsNoRoom(bool isFull, int citizens)
    {
        using var game = PlayedGame.Start();
        var home = game.Build("little-cottage");
        home.Entity.Behaviors.Insert(0, new Drop { Items = [new() { GameItem = game.Entity("citizens"), Count = 10, Chance = 1 }] });
        var bonuses = (Dictionary<BuildingBonusTypes, float>)game.Get<IBuildingBonusService>().GetBonuses(home);
        bonuses[BuildingBonusTypes.ResidentialBonus] = 0.25f;
        game.Do(() => game.Get<IBuffSystem>().AddBuff(game.Entity("housewarming")));
        game.Hold("citizens", isFull ? 10_000 : 0);

        var reward = game.Services.New<BuildingRewardComponent>(home);
        Assert.Equal(18, reward.GetAllDrop().Single().Count);
        Assert.Equal(citizens, reward.GetDrop().Single().Count);
    }
}
