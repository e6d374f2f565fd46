/*
 * Tests how a saved map turns into standing buildings and roads, and how it is written back. Each
 * test gives TestCity a building storage, and in one case roads, and looks at what stands or is
 * saved. Reload brings up a second city from what the first has saved, so a loss on either way
 * shows in the comparison. Errors that loading reports are named with ExpectError.
 */
using static Ostrevia.Game.Tests.TestCity;

namespace Ostrevia.Game.Tests;

public sealed class MapSaverTests
{
    [Fact]
    public void EverythingStandsAgainAfterARestart()
    {
        using var city = new TestCity(
            new MapStorageV1 { Buildings =
            [
                Placed(3, Flats, 3, 2, Orientation.Turn90),
                Placed(7, Cottage, 0, 0),
                new() { KeyObjectID = 9, EntityID = Tower.Id, Position = (39, 0, 93), Orientation = Orientation.Turn270 },
            ] },
            new RoadsStorageV1 { Roads = [(-1, 0), (0, 5), (0, 5), (1, 5), (-8, 20)] });

        using var later = city.Reload();
        // The tower is saved by its position, so its tile stays at (0, 0) and the next check
        // compares the position.
        Assert.Equal(
            [(3, 5309, 3, 2, 1), (7, 18, 0, 0, 0), (9, 70, 0, 0, 3)],
            later.Saved.Buildings.ConvertAll(data => (data.KeyObjectID, data.EntityID, data.Tile.X, data.Tile.Y, (int)data.Orientation)));
        Assert.Equal((39, 0, 93), later.Saved.Buildings[2].Position);
        // The road at (0, 5) was given twice and comes back once, and the one at (-8, 20) does not
        // come back.
        Assert.Equal([(-1, 0), (0, 5), (1, 5)], later.Storage<RoadsStorageV1>().Roads);
        // The flats count for each of their 6 tiles, the cottage for one and the roads for 3. The
        // tower stands by position and takes no tile.
        Assert.Equal(6 + 1 + 3, later.Map.GetObjects().Count());
        // Turned by 90 degrees, the flats reach from (3, 2) towards smaller x, up to (1, 3).
        Assert.True(later.Map.GetContent((1, 3), out var flats) && flats.KeyObject!.Id == 3);
    }

    [Fact]
    public void WhatThisVersionDoesNotKnowIsKept()
    {
        var unknown = new BuildingData { KeyObjectID = 40, EntityID = 999, Tile = (2, 2), PlaceAsTile = true, Components = [new ConstructionComponentData()] };
        var waiting = Placed(2, Cottage, 1, 1);
        // The empty entry must be dropped without taking the contract beside it along.
        waiting.Components = [new GenerationComponentData { Contract = new ContractData { TimeLeft = 5 } }, null];
        using var city = new TestCity(new MapStorageV1 { Buildings = [unknown, waiting] });
        city.Game.ExpectError("MapObject entity: 999");

        using var later = city.Reload();
        // The unknown building is still in the save, so the second load reports it again.
        later.Game.ExpectError("MapObject entity: 999");
        Assert.Equal([2, 40], later.Saved.Buildings.ConvertAll(data => data.KeyObjectID));
        Assert.Equal(5, Assert.IsType<GenerationComponentData>(Assert.Single(later.Saved.Buildings[0].Components!)).Contract!.Value.TimeLeft);
        Assert.IsType<ConstructionComponentData>(Assert.Single(later.Saved.Buildings[1].Components!));
        // Number 40 belongs to a building that does not stand, but it still counts as used.
        // Otherwise a new building could get the same number as the one that is kept.
        Assert.Equal(41, later.Services.Get<IKeyObjectManager>().CreateKeyObject(Cottage, null).Id);
    }

    [Fact]
    public void OfTwoBuildingsOnOneTileTheSecondGoesToTheWarehouse()
    {
        using var city = new TestCity(new MapStorageV1 { Buildings = [Placed(1, Flats, 0, 0), Placed(2, Cottage, 1, 2), Placed(3, Cottage, 2, 2)] });
        city.Game.ExpectError("Can not find a way to place a building");

        // The flats cover x 0 to 1 and y 0 to 2, so (1, 2) is taken and (2, 2) is free. The
        // building that comes first in the save keeps its place.
        Assert.Equal([1, 3], city.Objects.Buildings.Select(building => building.Id));
        Assert.Equal(1, city.Count(Cottage));
    }

    [Fact]
    public void ABuildingOnLandForSaleWaits()
    {
        using var city = new TestCity(new MapStorageV1 { Buildings = [Placed(1, Flats, 7, 0), Placed(2, Cottage, 7, 4)] });

        // The flats are two tiles wide and reach from x 7 onto 8, while the cottage stays on 7.
        // The flats keep their place in the list and are only disabled.
        Assert.False(city.Objects.Buildings[0].MapObject!.Enabled);
        Assert.True(city.Objects.Buildings[1].MapObject!.Enabled);
    }
}
