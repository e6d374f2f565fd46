/*
 * Checks, in a played city with scenery, that the forest named wilderness shrinks when a key
 * object of the longer runway is created, and is full again after a profile load.
 */
namespace Ostrevia.Game.Tests;

public class WildernessTests
{
    [Fact]
    public void TheWoodsMakeRoomForALongerRunway()
    {
        using var city = PlayedGame.Start(new() { Scenery = true });
        var wilderness = city.Services.GetContainer<IShouldInitializeOnGameLoad>().FlushItems().OfType<Wilderness>().Single();
        var forest = city.Services.Get<IMainScene>().World.Children.OfType<Forest>().Single(forest => forest.Name == "wilderness");
        int before = forest.Count;

        var raiser = city.Services.Get<IKeyObjectEventRaiser>();
        raiser.Created(new(1, 0, new Entity { Id = GameConst.DINER_ENTITY_ID }, null));
        Assert.Equal(before, forest.Count);
        raiser.Created(new(2, 0, new Entity { Id = GameConst.LEFT_RUNWAY_LEVEL_3_ID }, null));
        // With 1000 before, 500 to 900 must be left.
        Assert.InRange(forest.Count, before / 2, before - 100);

        city.Stage.RunUntilDone(() => ((IOnOwnProfileSystem)wilderness).Load(null!));
        Assert.Equal(before, forest.Count);
    }
}
