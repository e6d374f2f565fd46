/*
 * Checks the city editor from lifting a building to placing, cancelling, storing or selling it. A
 * test city supplies the map, a control that plays the pointer and the buttons of the editing
 * panel. A test usually holds or builds something, taps a tile, presses a button and waits for the
 * animation. While a building is held, the map's GetTile tells where it hovers, whereas
 * PlacementData keeps the last saved place until Save is pressed. Many checks rest on this
 * difference, and on whether they run before or after the wait.
 */
using System.Numerics;
using static Ostrevia.Game.Tests.TestCity;

namespace Ostrevia.Game.Tests;

public sealed class CityEditorTests : IDisposable
{
    /// <summary>
    /// The flats are two tiles wide and three long, so they cover x 1 to 2 and y 1 to 3. The
    /// cottage takes the single tile (5, 5). The buildings have the ids 1 and 2, so the next one
    /// gets 3.
    /// </summary>
    readonly TestCity _city = new(
        new MapStorageV1 { Buildings = [Placed(1, Flats, 1, 1), Placed(2, Cottage, 5, 5)] },
        new RoadsStorageV1 { Roads = [(-1, 0), (0, 0), (1, 0)] },
        new InventoryStorageV1 { Items = [new() { ID = GameConst.SOFT_ID, Count = 100 }] });

    public void Dispose() => _city.Dispose();

    [Fact]
    public void ANewBuildingIsPaidForWhenItHasLanded()
    {
        int paid = 0;
        // The callback counts the payments and reports success. It must not run before the
        // building has landed.
        _city.Build(Cottage, () => ++paid > 0);
        _city.Control.Tap((6, 2));
        _city.Hud.Save.Press();
        Assert.False(_city.Editor.IsActive);
        // Save ends the editing at once, but until the landing nothing is paid and the new
        // building does not count.
        Assert.Equal((0, 2), (paid, _city.Objects.Buildings.Count));

        _city.Wait(1);
        Assert.Equal(1, paid);
        Assert.True(_city.Map.GetContent((6, 2), out var cottage) && cottage.KeyObject!.Id == 3);
        Assert.Equal(cottage.Transform.Position, TileMap.ToWorld((6, 2)));
    }

    [Fact]
    public void WhoCancelsPaysNothing()
    {
        // The callback throws, so any attempt to charge for a cancelled building would be noticed.
        _city.Build(Cottage, () => throw new InvalidOperationException("Paid."));
        _city.Hud.Cancel.Press();
        _city.Wait(1);

        Assert.False(_city.Editor.IsActive);
        Assert.Equal(2, _city.Objects.Buildings.Count);
        Assert.Equal(2, _city.Services.Get<IMainScene>().World.Children.Count(node => node.Name.StartsWith("[id:")));
    }

    [Fact]
    public void WhatCannotBePaidDoesNotStay()
    {
        // False means that the payment failed. This is only known on landing, when the building
        // has to be taken away again.
        _city.Build(Cottage, () => false);
        _city.Hud.Save.Press();
        _city.Wait(1);

        Assert.Equal(2, _city.Objects.Buildings.Count);
        Assert.Equal(7, _city.Map.GetObjects().Count(standing => standing.KeyObject is not null));
    }

    [Fact]
    public void WithoutRoomThePlayerIsOfferedLand()
    {
        // Two flats side by side cover x 0 to 3 and y 0 to 2 of the only block of land, which
        // leaves no space for a third.
        using var full = new TestCity(
            new ExpansionsStorageV1 { Expansions = [(0, 0)] },
            new MapStorageV1 { Buildings = [Placed(1, Flats, 0, 0), Placed(2, Flats, 2, 0)] });
        full.Build(Flats);

        Assert.False(full.Editor.IsActive);
        full.Wait(1);
        full.Press("btn_show_me");
        full.Wait(1);
        Assert.Contains("text_city_expansion_desc", new Hands(full.Stage).Texts());
    }

    [Fact]
    public void ATapBringsTheNearestSideOfABuildingThere()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        // The tile lies to the right of the flats, so their right side goes to x = 5 and their
        // base to 4. Their y range already includes 2, so it stays. The next tap falls on ground
        // they now cover and moves nothing.
        _city.Control.Tap((5, 2));
        Assert.True(_city.Map.Tiles.TryGetTile(flats.Transform.Position, out var tile) && tile == (4, 1));
        _city.Control.Tap((5, 3));
        Assert.True(_city.Map.Tiles.TryGetTile(flats.Transform.Position, out tile) && tile == (4, 1));

        _city.Hud.Save.Press();
        Assert.Equal((4, 1), flats.PlacementData!.Tile);
        Assert.False(_city.Map.GetContent((1, 1), out _));
        // Saving a moved building leaves the editor open for the next one, unlike saving a new
        // building.
        Assert.True(_city.Editor.IsActive);
    }

    [Fact]
    public void ALiftedBuildingIsOverItsNewTileAtOnce()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        // The wait lets the lifting finish, so the height of 5 is complete. After the tap a single
        // frame must be enough, with no glide from the old tile.
        _city.Wait(1);
        _city.Control.Tap((5, 2));
        _city.Stage.Frame(1 / 60f);
        Assert.Equal(TileMap.ToWorld((4, 1)) + new Vector3(0, 5, 0), flats.ViewTransform!.Position);
    }

    [Fact]
    public void ADraggedBuildingMovesOnlyWhenThePointerLeavesItsGround()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        // The flats shift just far enough to have the pointer above them again. At (3, 2) it is
        // one tile beyond their right side, so x becomes 2. At (2, 3) it is still above them. At
        // (1, 7) their far end must reach y = 7, so y becomes 5.
        _city.Control.PointAt((1, 3));
        Assert.True(_city.Control.Grasp(flats));

        // The flats are two tiles wide and three tiles long.
        Assert.Equal([(1, 1), (2, 1), (2, 1), (1, 1), (1, 5)], new Tile[] { (2, 1), (3, 2), (2, 3), (1, 3), (1, 7) }.Select(BaseTileAfter));
        _city.Control.LetGo(flats);
        // After letting go, the pointer no longer moves the building.
        Assert.Equal((1, 5), BaseTileAfter((6, 6)));

        Tile BaseTileAfter(Tile pointer)
        {
            _city.Control.PointAt(pointer);
            _city.Wait(0.05f);
            return _city.Map.GetTile(flats)!.Value;
        }
    }

    [Fact]
    public void ABuildingDraggedByItsHandleDoesNotTremble()
    {
        var cottage = _city.Building(2).MapObject!;
        _city.Control.Hold(cottage);
        _city.Control.Position = new(7, 3);
        _city.Hud.Handle.Builder!.StartDrag();

        // From the middle of one tile to the next it is 60 points. The next tile is taken at 40, and given back 40 points from there.
        Assert.Equal([5, 5, 4, 4, 4, 5], new[] { 0, 39, 41, 25, 21, 19 }.Select(TileAfter));
        _city.Hud.Handle.Builder.StopDrag();
        Assert.Equal(5, TileAfter(300));

        // Moving the pointer right lowers x. At 41 the cottage takes tile 4, whose middle is at
        // 60. At 21 the pointer is 39 from there and the tile is kept; at 19 it is 41 away and
        // tile 5 returns.
        int TileAfter(int points)
        {
            _city.Control.Position = new(7 + points, 3);
            _city.Wait(0.05f);
            return _city.Map.GetTile(cottage)!.Value.X;
        }
    }

    [Fact]
    public void ABuildingThatIsHeldStillStaysWhereItWasCarried()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        _city.Control.Tap((5, 1));
        // Holding a building that is already held must not put it back at its starting place.
        _city.Control.Hold(flats);
        _city.Hud.Save.Press();
        Assert.Equal((4, 1), flats.PlacementData!.Tile);

        // After the save the same gesture lifts it again, which frees its ground.
        _city.Control.Hold(flats);
        Assert.False(_city.Map.GetContent((4, 1), out _));
    }

    [Fact]
    public void ACancelledMoveLeavesNothingBehind()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        _city.Control.Tap((6, 6));
        _city.Hud.Turn.Press();
        _city.Hud.Cancel.Press();
        _city.Wait(1);

        Assert.Equal((TileMap.ToWorld((1, 1)), Orientation.NoTurn), (flats.Transform.Position, flats.Orientation));
        // The view has its own offset, turn and scale for the animation. All of them must be back
        // at rest after the landing, or the model would stand askew on the right tile.
        Assert.Equal(
            (Vector3.Zero, Quaternion.Identity, Vector3.One),
            (flats.ViewTransform!.LocalPosition, flats.ViewTransform.LocalRotation, flats.ViewTransform.LocalScale));
        // (2, 3) is the far corner of the flats, so finding them there shows that their whole
        // ground was taken again.
        Assert.True(_city.Map.GetContent((2, 3), out var standing) && standing == flats);
    }

    [Fact]
    public void ABuildingLiftedAgainBeforeItHasLandedKeepsNoArrows()
    {
        var flats = _city.Building(1).MapObject!;
        _city.Control.Hold(flats);
        _city.Hud.Save.Press();
        // This is too short for the landing to finish, so the second lift interrupts it. The
        // arrows of the first lift must not be left over.
        _city.Wait(0.05f);
        _city.Control.Hold(flats);
        _city.Wait(1);
        _city.Hud.Save.Press();
        _city.Wait(2);

        Assert.Null(flats.Transform.Find<GroundArrows>());
    }

    [Fact]
    public void ATakenTileIsRefusedWithAWord()
    {
        _city.Control.Hold(_city.Building(2).MapObject!);
        // A tap on a tile carries the held cottage there, even onto the flats. The refusal comes
        // with Save, and the editing goes on.
        _city.Control.Tap((1, 1));
        _city.Hud.Save.Press();
        _city.Wait(0.5f);

        Assert.Contains("text_toaster_cant_build", new Hands(_city.Stage).Texts());
        Assert.True(_city.Editor.IsActive);
    }

    [Fact]
    public void ANewBuildingCannotTakeThePlaceOfAnother()
    {
        _city.Build(Cottage);
        // With a new building in hand, a tap on another one does not switch to it but is refused
        // at once.
        _city.Control.Tap(_city.Building(1).MapObject!);
        _city.Wait(0.5f);

        Assert.Contains("text_toaster_cant_build", new Hands(_city.Stage).Texts());
    }

    [Fact]
    public void ARingClosesOverABuildingThatIsHeld()
    {
        var ring = _city.Services.Get<IMainScene>().Interface.Find<LongTapProgressView>()!;
        var flats = _city.Building(1).MapObject!;
        _city.Control.Press(flats, 0.5f);
        Assert.True(ring is { Active: true, Opacity: 0.5f, Fill.Part: 0.5f });
        // The ring is drawn on the screen above the middle of the building. In this test city one
        // unit of ground is ten points.
        Assert.Equal(flats.GetRotationCenter().ToXZ() * 10, ring.ScreenPosition);

        _city.Wait(0.2f);
        // A press that has not been completed must not lift the building.
        Assert.Equal(Vector3.Zero, flats.ViewTransform!.LocalPosition);
        _city.Control.Press(flats, 0);
        Assert.False(ring.Active);

        _city.Control.Press(flats, 1);
        _city.Control.Hold(flats);
        Assert.False(ring.Active);
        // Once the building is held, further pressing shows no ring.
        _city.Control.Press(flats, 0.5f);
        Assert.False(ring.Active);
    }

    [Theory]
    [InlineData("btn_store", 100, 1)]
    [InlineData("btn_sell", 150, 0)]
    public void ABuildingGoesToTheWarehouseOrIsSold(string button, int coins, int stored)
    {
        _city.Control.Hold(_city.Building(2).MapObject!);
        (button == "btn_sell" ? _city.Hud.Sell : _city.Hud.Store).Press();
        _city.Wait(1);
        // The first button only asks. The building stays in the city until the answer is
        // confirmed.
        Assert.Equal(2, _city.Objects.Buildings.Count);
        _city.Press(button);

        // A save does not wait for the building to have flown away.
        _city.Save();
        // The sale adds 50 to the 100 coins at the start, while storing leaves the coins alone and
        // puts one cottage into the inventory.
        Assert.Equal((coins, stored), (_city.Count(Coins), _city.Count(Cottage)));
        Assert.Equal(1, Assert.Single(_city.Saved.Buildings).KeyObjectID);
        Assert.False(_city.Map.GetContent((5, 5), out _));
    }

    [Fact]
    public void TheNextBuildingIsOneTapAway()
    {
        var (flats, cottage) = (_city.Building(1).MapObject!, _city.Building(2).MapObject!);
        _city.Control.Hold(cottage);
        _city.Control.Tap((6, 5));
        // Tapping another building saves the held one where it hovers and lifts the other in the
        // same step.
        _city.Control.Tap(flats);
        Assert.Equal((6, 5), cottage.PlacementData!.Tile);
        Assert.False(_city.Map.GetContent((1, 1), out _));

        // This also holds for the building that has just come down.
        _city.Hud.Save.Press();
        // The flats are still coming down after a quarter of a second, and even then a tap must
        // lift them again.
        _city.Wait(0.25f);
        _city.Control.Tap(flats);
        _city.Wait(1);
        _city.Hud.Turn.Press();
        _city.Control.Tap(cottage);
        Assert.False(_city.Map.GetContent((6, 5), out _));
        // Closing the window while the cottage is in the air must return it to its tile, as the
        // next check shows.
        _city.Services.Get<ICityEditorController>().CloseWindow();
        Assert.True(_city.Map.GetContent((6, 5), out _));
        Assert.False(_city.Editor.IsActive);
    }

    [Fact]
    public void RoadsMayBeLaidWhileABuildingWaits()
    {
        _city.Build(Cottage);
        // The second press must not leave the road mode, or the taps below would move the cottage.
        _city.Hud.Roads.Press();
        _city.Hud.Roads.Press();
        _city.Control.Tap((2, 0));
        _city.Control.Tap((3, 0));
        // A tap on an existing road removes it, so (0, 0) disappears. The tile (1, 1) lies under
        // the flats and gets no road.
        _city.Control.Tap((0, 0));
        _city.Control.Tap((1, 1));
        Assert.Equal([(-1, 0), (1, 0), (2, 0), (3, 0)], _city.Roads.GetAllRoadsTiles().ConvertAll(tile => (tile.X, tile.Y)));

        _city.Hud.Buildings.Press();
        _city.Hud.Save.Press();
        _city.Wait(1);
        Assert.Equal(3, _city.Objects.Buildings.Count);
    }

    [Fact]
    public void ABuildingMayBeUpgradedInTheAir()
    {
        var flats = _city.Building(1);
        _city.Control.Hold(flats.MapObject!);
        _city.Control.Tap((5, 1));
        // The flats hover at (4, 1) but were not saved there. After the reload they have the new
        // kind and still stand at (1, 1).
        _city.Services.Get<IUpgradeBuildingSystem>().Upgrade(flats, TallFlats, false);
        using var later = _city.Reload();

        Assert.Equal([(5310, 1, 1), (18, 5, 5)], later.Saved.Buildings.ConvertAll(data => (data.EntityID, data.Tile.X, data.Tile.Y)).OrderDescending());
    }

    [Fact]
    public void ABuildingIsCarriedAcrossAFullMap()
    {
        var land = from x in Enumerable.Range(0, 10) from y in Enumerable.Range(0, 10) select (x, y);
        // Every fourth row stays free, so 40 columns of 30 cottages make 1200 buildings, which
        // makes a slow search for room noticeable.
        var tiles = from x in Enumerable.Range(0, 40) from y in Enumerable.Range(0, 40) where y % 4 > 0 select (x, y);
        using var full = new TestCity(
            new ExpansionsStorageV1 { Expansions = [.. land.OrderBy(block => block.x + block.y)] },
            new MapStorageV1 { Buildings = [.. tiles.Select((tile, i) => Placed(i + 1, Cottage, tile.x, tile.y))] });
        var cottage = full.Building(700).MapObject!;
        full.Control.Hold(cottage);
        full.Control.Grasp(cottage);

        // A thousand frames of one sixtieth of a second are about 17 seconds of dragging, one
        // point sideways per frame and up to 300 points up and down.
        for (int i = 0; i < 1000; i++)
        {
            full.Control.Position = new(-i, 300 * MathF.Sin(i / 50f));
            full.Stage.Frame(1 / 60f);
        }

        Assert.NotEqual(cottage.PlacementData!.Tile, full.Map.GetTile(cottage)!.Value);
    }
}
