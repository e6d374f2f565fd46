/*
 * Plays construction in a running city through taps, drags, named buttons and messages, then reads
 * the city, the screen or the building HUD to see what came of it. Each test starts its own
 * `PlayedGame` and disposes it, so no state passes from one to another. An input is mostly
 * followed by `Settle`, because the next step reads what the input has led to. The tests of what
 * lasts go on in a second game from `RestartAfterCrash` and compare it with the first. The helpers
 * at the end look things up afresh on each call, so they follow the current screen and camera.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class PlayedConstructionTests
{
    /// <summary>
    /// Entity id of which the started city holds exactly one building. The `Single` call in the
    /// storing test relies on that.
    /// </summary>
    const int CentralPark = 64;

    [Fact]
    public void ARoadIsLiftedFromUnderABus()
    {
        using var game = PlayedGame.Start();
        var roads = game.Get<IRoadsService>();
        var buses = game.Get<ICityBusSystem>();
        var tile = new Tile(7, 2);
        game.Do(() => roads.AddRoads([tile]));
        // `GetFirstBus` can return null at first. The placement below dereferences its result
        // without a check, so the bus must exist before the test goes on.
        game.WaitUntil(() => buses.GetFirstBus() is not null);
        game.Send(new StartCityEditorRoadBuilding(null));
        game.Settle();
        // The bus is put on the tile only after road mode has settled and right before the tap, so
        // it stands there when the tap lands. The tap aims at the same tile and must reach the
        // road in spite of it.
        game.Do(() => buses.GetFirstBus()!.MapObject.Place(TileMap.ToWorld(tile)));
        game.Hands.Tap(PlaceOf(game, (7, 2)));
        game.Settle();
        Assert.False(roads.HasRoadTile(tile));
    }

    [Fact]
    public void AFinishedBuildingIsCelebratedWhenNoneIsInHandAnyMore()
    {
        using var game = PlayedGame.Start();
        game.Place("canteen-kitchen");
        // The diner is taken in hand before the hour passes, so the kitchen is finished while the
        // hand is full. The window must then stay away until Back empties the hand.
        game.Send(new StartCityEditorMoveBuilding(game.Building("diner").MapObject));
        game.Skip(hours: 1);
        game.Settle();
        Assert.Null(game.TopWindow);
        game.Hands.Tap(Hud(game).Back);
        game.Settle();
        Assert.IsType<BuildingCongratsWindow>(game.TopWindow);
    }

    [Fact]
    public void ANewPlayerLooksAroundMovesABuildingAndLaysARoadWhichLast()
    {
        using var game = PlayedGame.Start();
        var hands = game.Hands;
        var camera = game.Services.Get<ICameraSystem>().Camera;
        Assert.Equal(68, Objects(game).Buildings.Count);
        Assert.True(hands.Sees("10 000") && hands.Sees("20"), "The money is not on the screen.");

        // Both values are kept before any input, since the drag has to change the pivot and the
        // wheel has to raise the distance.
        var (pivot, distance) = (camera.Pivot, camera.Distance);
        hands.Drag(new Vector2(900, 600), new Vector2(1000, 560));
        game.Stage.Device.Wheel = -1;
        game.Settle();
        Assert.True(camera.Pivot != pivot && camera.Distance > distance, "The player cannot look around.");

        game.Press("btn_build");
        game.Settle();
        // The centre is measured before the diner is moved and tapped only after Save. If the tab
        // shifted in between, the tap would miss it and the check of `IsSelected` would fail.
        var roadsTab = Hud(game).Roads.ScreenBounds.Centre;
        hands.Tap(Objects(game).FindByEntityId(GameConst.DINER_ENTITY_ID).Single().MapObject!.Transform);
        game.Settle();
        hands.Tap(PlaceOf(game, (7, 1)));
        game.Settle();
        game.Press("btn_rotate");
        game.Settle();
        hands.Tap(Hud(game).Save);
        game.Settle();
        hands.Tap(roadsTab);
        Assert.True(Hud(game).Roads.IsSelected, "The tab has moved since the player saw it.");
        hands.Tap(PlaceOf(game, (7, 2)));
        game.Settle();
        game.Press("btn_exit");
        game.Settle();

        using var later = game.RestartAfterCrash();
        var diner = Objects(later).FindByEntityId(GameConst.DINER_ENTITY_ID).Single().MapObject!;
        // The tile comes from the tap with the diner in hand and `Turn90` from the single press of
        // the rotate button. A move adds no building, so the count below stays at 68.
        Assert.Equal(((7, 1), Orientation.Turn90), (diner.PlacementData!.Tile, diner.Orientation));
        Assert.True(later.Services.Get<IRoadsService>().GetRoad((7, 2)) is { Active: true });
        Assert.Equal(68, Objects(later).Buildings.Count);
    }

    [Fact]
    public void LandAndAHouseThatThePlayerBuysLast()
    {
        using var game = PlayedGame.Start();
        game.Hands.Tap(PlaceOf(game, (9, 2)));
        game.Settle();
        game.Press("btn_buy");
        game.Settle();
        game.Send(new OpenShopWindowMessage());
        game.Settle();
        game.Hands.Tap("400");
        game.Settle();
        game.Hands.Tap(Hud(game).Save);
        game.Settle();
        // A new game shows 10 000, and the house tapped at 400 leaves 9 600. The land bought
        // before it has not lowered this amount.
        Assert.True(game.Hands.Sees("9 600"), "Nobody has paid for the cottage.");

        using var later = game.RestartAfterCrash();
        Assert.True(later.Services.Get<IExpansionsSystem>().TryToGetPurchasedExpansion((9, 2), out _));
        Assert.Equal(5, Objects(later).FindByEntityId(18).Count());
        // The start count of 68 and the one bought house make 69. With 68 the crash would have
        // lost the purchase.
        Assert.Equal(69, Objects(later).Buildings.Count);
    }

    [Fact]
    public void AStoredParkComesBackFromTheWarehouseAndLasts()
    {
        using var game = PlayedGame.Start();
        game.Press("btn_build");
        game.Settle();
        game.Hands.Tap(Objects(game).FindByEntityId(CentralPark).Single().MapObject!.Transform);
        game.Settle();
        game.Hands.Tap(Hud(game).Store);
        game.Settle();
        game.Press("btn_store");
        game.Settle();
        // The city must be without the park at this point. Otherwise the final check could pass
        // although the park never went through the warehouse.
        Assert.Empty(Objects(game).FindByEntityId(CentralPark));
        game.Press("btn_exit");
        game.Send(new OpenWarehouseWindowMessage(WarehousePageType.CultureBuilding));
        game.Settle();
        game.Press("btn_build");
        game.Settle();
        game.Hands.Tap(Hud(game).Save);
        game.Settle();

        using var later = game.RestartAfterCrash();
        Assert.Single(Objects(later).FindByEntityId(CentralPark));
        Assert.Equal(68, Objects(later).Buildings.Count);
    }

    [Fact]
    public void ABuildingInHandIsRedOnlyWhereItCannotStand()
    {
        using var game = PlayedGame.Start();
        game.Send(new OpenShopWindowMessage());
        game.Settle();
        game.Hands.Tap("400");
        game.Settle();
        var builder = Hud(game).Handle.Builder!;
        // The same mesh node is kept through both moves and the save, so the three checks follow
        // one body: not red where it first appears, red on tile (2, 3), and not red once saved on
        // (0, 2).
        var body = builder.MapObject!.ViewTransform!.Find<MeshNode>()!;
        Assert.False(body.IsRed);

        game.Tap(new Tile(2, 3));
        game.Settle();
        Assert.True(body.IsRed);

        game.Tap(new Tile(0, 2));
        game.Settle();
        game.Hands.Tap(Hud(game).Save);
        game.Settle();
        Assert.False(body.IsRed);
    }

    [Fact]
    public void AClickOnTheRoofOfABuildingInHandMovesNothing()
    {
        using var game = PlayedGame.Start();
        game.Press("btn_build");
        game.Settle();
        var hall = game.Building("city-hall").MapObject!;
        game.Hands.Tap(hall.Transform);
        game.Settle();
        var place = hall.Transform.Position;
        var roof = game.Hands.FreePointOf(hall.Transform)!.Value;
        // A drag that ends where it began is a press and release without movement. The hall must
        // stay in hand and keep its position.
        game.Hands.Drag(roof, roof);
        game.Settle();
        Assert.Equal((hall, place), (Hud(game).Handle.Builder!.MapObject, hall.Transform.Position));
    }

    [Fact]
    public void ABuildingLiftedUnderTheHeadingMovesOnlyWithThePointer()
    {
        using var game = PlayedGame.Start();
        var hall = game.Building("city-hall").MapObject!;
        var (place, centre) = (hall.Transform.Position, hall.GetVisualCenter());
        // The direction from the camera to the hall, flattened to the ground. Looking at a point
        // 70 units nearer to the camera moves the hall up the screen, where the heading covers it.
        var fromCamera = Vector3.Normalize((centre - game.Get<World>().Camera.Position) with { Y = 0 });
        game.LookAt(centre - 70 * fromCamera);
        var roof = game.Hands.FreePointOf(hall.Transform)!.Value;
        game.Hands.MoveTo(roof);
        // The button is set on the device and not released, so the hall is lifted and still held
        // when the pointer moves further down. Until then it must not jump, even though the
        // interface covers the pointer.
        game.Stage.Device.Buttons = PointerButtons.Left;
        game.Wait(2);
        Assert.Equal(Covering.Everything, game.Get<IMainScene>().Interface.Pointer.Covered);
        Assert.Equal((hall, place), (Hud(game).Handle.Builder!.MapObject, hall.Transform.Position));

        game.Hands.MoveTo(roof - new Vector2(0, 300));
        Assert.NotEqual(place, hall.Transform.Position);
    }

    [Fact]
    public void AClickOnTheHandleSaysWhatItIsFor()
    {
        using var game = PlayedGame.Start();
        game.Press("btn_build");
        game.Settle();
        game.Hands.Tap(Objects(game).FindByEntityId(GameConst.DINER_ENTITY_ID).Single().MapObject!.Transform);
        game.Settle();
        game.Hands.Tap(Hud(game).Handle);
        game.Settle();
        Assert.True(game.Hands.Sees("Drag this button to move the building."));
    }

    [Fact]
    public void TheButtonsOfABuildingLowOnTheScreenStandAboveIt()
    {
        using var game = PlayedGame.Start();
        game.Send(new OpenShopWindowMessage());
        game.Settle();
        game.Hands.Tap("400");
        game.Settle();
        var (buttons, builder) = (Hud(game), Hud(game).Handle.Builder!);
        // Screen Y grows downwards, so a smaller value is higher up. At first the top edge of Save
        // lies above the building. Once the camera looks 18 units behind the building, its top
        // must lie no lower than the bottom edge of Save, so the buttons no longer stand wholly
        // above it.
        Assert.True(buttons.Save.ScreenBounds.Top < builder.GetScreenTop()!.Value.Y);

        var place = builder.MapObject!.GetVisualCenter();
        var fromCamera = Vector3.Normalize((place - game.Get<World>().Camera.Position) with { Y = 0 });
        game.LookAt(place + 18 * fromCamera);
        Assert.InRange(builder.GetScreenTop()!.Value.Y, 100, buttons.Save.ScreenBounds.Bottom);
    }

    [Theory]
    [InlineData("Deutsch")]
    [InlineData("Russian")]
    public void TheWordsOfTheTabsStayInASmallWindow(string language)
    {
        using var game = PlayedGame.Start(new() { Language = Locale.All.Single(locale => locale.Name == language) });
        game.Hands.Resize(1000, 640);
        game.Send(new StartCityEditorRoadBuilding(null));
        game.Wait(4);
        // The word is looked up by its text key, so the check holds for either language. The tab
        // must also end before the right edge of the HUD.
        Assert.True(game.Sees("text_buildmode_roads"));
        Assert.True(Hud(game).Roads.ScreenBounds.Right < Hud(game).ScreenBounds.Right);
    }

    static IMapObjectSystem Objects(PlayedGame game) => game.Services.Get<IMapObjectSystem>();

    static BuildingHUDView Hud(PlayedGame game) => game.Services.Get<IMainScene>().Interface.Find<BuildingHUDView>()!;

    static Vector2 PlaceOf(PlayedGame game, Tile tile)
    {
        // A tile that the camera cannot map to the screen fails here, not later as a tap on a
        // meaningless point. The result holds only until the camera moves.
        Assert.True(game.Services.Get<IMainScene>().World.Camera.TryGetScreen(TileMap.ToWorld(tile), out var place));
        return place;
    }
}
