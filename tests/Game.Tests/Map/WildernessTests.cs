/*
 * Checks that the trees around the city keep clear of roads, rails, water edges, taxiways and
 * buildings. The constructor starts a city with scenery and picks out the system that manages the
 * woods and the forest it plants; xUnit builds a new instance for each test, so trees cut in one
 * are not missing in another. The helpers look for trees by cutting: if the forest's count stays
 * the same, the area was bare.
 */
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public sealed class WildernessTests : IDisposable
{
    readonly PlayedGame _city = PlayedGame.Start(new() { Scenery = true });
    readonly Wilderness _wilderness;
    readonly Forest _forest;

    public WildernessTests()
    {
        _wilderness = _city.Services.GetContainer<IShouldInitializeOnGameLoad>().FlushItems().OfType<Wilderness>().Single();
        _forest = _city.Services.Get<IMainScene>().World.Children.OfType<Forest>().Single(forest => forest.Name == "wilderness");
    }

    public void Dispose() => _city.Dispose();

    [Fact]
    public void TheWoodsMakeRoomForALongerRunway()
    {
        int before = _forest.Count;

        var raiser = _city.Services.Get<IKeyObjectEventRaiser>();
        // A building that is no runway must leave the woods alone.
        raiser.Created(Building(GameConst.DINER_ENTITY_ID));
        Assert.Equal(before, _forest.Count);
        raiser.Upgraded(Building(GameConst.LEFT_RUNWAY_LEVEL_3_ID), Building(GameConst.LEFT_RUNWAY_LEVEL_2_ID), accelerate: false);
        // At least 100 trees have to go, yet no more than about half of the forest.
        Assert.InRange(_forest.Count, before / 2, before - 100);

        // Loading a profile brings the felled trees back, so a city with a short runway does not
        // inherit the gap.
        _city.Stage.RunUntilDone(() => ((IOnOwnProfileSystem)_wilderness).Load(null!));
        Assert.Equal(before, _forest.Count);
    }

    [Fact]
    public void NoTreeStandsOnPavementOrWhereWingsPass()
    {
        AssertNoTreesAlong([.. RoadPlan.Roads, .. RailPlan.Lines], room: 3);
        AssertNoTreesOn([.. AirfieldPlan.Apron, .. RoadPlan.YardPaving, .. WaterPlan.Quays]);
        AssertNoTreesAlong([.. AirfieldPlan.TaxiwaysOf(0, isLong: false), .. AirfieldPlan.TaxiwaysOf(1, isLong: false)], room: 9);

        // The long taxiways are bare only once room has been made for them, so they are checked
        // after this call.
        _wilderness.MakeRoomFor(GameConst.RIGHT_RUNWAY_LEVEL_3_ID);
        AssertNoTreesAlong(AirfieldPlan.TaxiwaysOf(1, isLong: true), room: 9);
    }

    [Fact]
    public void NoTreeGrowsThroughAToyFactory()
    {
        _city.WithRecyclingCamp();
        // The plots are copied to an array first, so that upgrading them cannot disturb the
        // enumeration.
        foreach (var plot in _city.Buildings("toy-factory-plot").ToArray()) _city.Upgrade(plot);
        var factories = _city.Buildings("toy-factory").Select(factory => factory.MapObject!.GetVisualCenter());
        AssertNoTreesOn(factories.Select(middle => new Rect(new(middle.X, middle.Z), default).Grow(5)));
    }

    static KeyObject Building(int entity) => new(entity, 0, new Entity { Id = entity }, null);

    /// <summary>
    /// Lays a square around points along each way. The same number sets the step between points and
    /// the growth of each square, so neighbouring squares leave no gap.
    /// </summary>
    void AssertNoTreesAlong(Way[] ways, float room) =>
        AssertNoTreesOn(ways.SelectMany(way => way.Every(room)).Select(at => new Rect(at.Place, default).Grow(room)));

    void AssertNoTreesOn(IEnumerable<Rect> areas)
    {
        int trees = _forest.Count;
        foreach (var area in areas)
        {
            _forest.Cut(area);
            // The first tree found ends the test, so the count taken at the start holds for every
            // area.
            Assert.True(_forest.Count == trees, $"A tree stands on {area}.");
        }
    }
}
