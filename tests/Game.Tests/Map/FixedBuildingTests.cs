/*
 * Walks over each building that is not placed as a tile and compares where the camera aims, where
 * its marker is and what a ray from above hits, in a new city and in a fully upgraded one. A
 * second test swaps a building's view for a scaffold and checks that it stays in place. The
 * buildings are found anew through FixedBuildings, and UpgradeAll changes them one by one through
 * the upgrade system.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

/// <summary>Tests the buildings of the airport and the yards, which do not stand on tiles.</summary>
public sealed class FixedBuildingTests
{
    const int FirstTaxiway = 377, LastTaxiway = 1526, LargeScaffold = 414, ReserveHangarSite = 78;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCameraAimsAtTheirMiddleAndATapThereMeetsThem(bool isLateCity)
    {
        using var game = PlayedGame.Start();
        if (isLateCity) UpgradeAll(game);

        var buildings = FixedBuildings(game).Where(building => building.Entity.Id is not (FirstTaxiway or LastTaxiway));
        Assert.All(buildings, building =>
        {
            var mapObject = building.MapObject!;
            // The provider is a function that may give null, so it is called here and must have a
            // value.
            var middle = building.GetFocusProvider()()!.Value;
            Assert.Equal(mapObject.GetMarkerPosition(), middle);
            // Only the ground position has to agree; the heights may differ.
            Assert.Equal(middle.ToXZ(), mapObject.GetCameraFocusPosition().ToXZ());
            Assert.Equal(building.Entity.Id, Above(game, middle)?.KeyObject?.Entity.Id);
        });
    }

    [Fact]
    public void AScaffoldStandsOnTheGroundOfItsBuilding()
    {
        using var game = PlayedGame.Start();
        var hangar = FixedBuildings(game).First(building => building.Entity.Id == ReserveHangarSite);
        game.Services.Get<IViewManager>().UpdateView(hangar, $"Prefabs/p{LargeScaffold}");

        // The centre of a collider is local to it and must be turned into world space before the
        // comparison.
        var cover = hangar.MapObject!.ViewTransform!.Find<Collider>()!;
        Assert.InRange(Vector2.Distance(cover.ToWorld(cover.Centre).ToXZ(), hangar.MapObject.GetMarkerPosition().ToXZ()), 0, 0.01f);
    }

    static List<KeyObject> FixedBuildings(PlayedGame game) =>
        [.. game.Services.Get<IMapObjectSystem>().Buildings.Where(building => !building.MapObject!.PlacementData!.PlaceAsTile)];

    static void UpgradeAll(PlayedGame game)
    {
        var upgrades = game.Services.Get<IUpgradeBuildingSystem>();
        var taxiway = FixedBuildings(game).Single(building => building.Entity.Id == FirstTaxiway);
        // The first taxiway goes straight to its last stage, ahead of the loop that takes the
        // other steps one at a time.
        upgrades.Upgrade(taxiway, game.Services.Get<IDb>().GetEntitiesById(LastTaxiway)!, false);
        // The list is read again after each upgrade, because an upgrade can open the next one. The
        // loop ends when no entity has an upgrade left.
        while (FixedBuildings(game).Find(building => building.Entity.GetUpgrade() is not null) is { } next)
            upgrades.Upgrade(next, next.Entity.GetUpgrade()!, false);
    }

    /// <summary>What a tap meets that comes from right above.</summary>
    static MapObject? Above(PlayedGame game, Vector3 place)
    {
        var hits = new List<RayHit>();
        game.Services.Get<IMainScene>().World.Raycast(new(place with { Y = 100 }, -Vector3.UnitY), hits);
        return new RaycastResult(hits, game.Services.Get<IRaycastSystem>().Solvers).TryGet<MapObject>(out var met) ? met : null;
    }
}
