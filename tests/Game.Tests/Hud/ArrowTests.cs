/*
 * Plays the game through PlayedGame and checks when the guiding arrow appears, where its tip
 * points and what takes it away. Arrows are requested through services or messages, or come by
 * themselves to an idle new player. ArrowController.Tip has no value while the arrow is away, so
 * tests wait for the arrow before they read it; a reading taken too early would see the camera or
 * arrow on its way.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class ArrowTests
{
    [Fact]
    public void AForcingArrowTakesEveryTapAndTellsAHitFromAMiss()
    {
        using var game = PlayedGame.Start();
        var arrow = game.Get<IArrowService>();
        var menu = game.View<MenuWidgetView>();
        var heard = new List<string>();
        game.Do(() => arrow.ShowButton(ArrowType.Down, menu.ButtonSettings, () => heard.Add("hit")));
        arrow.SetTargetButtonSize(new(100));
        arrow.HandleMissClick(() => heard.Add("miss"));
        game.Wait(0.1f);
        game.Hands.Tap(menu.BuildingModeButton.ScreenBounds.Centre);
        game.Hands.Tap(menu.ButtonSettings.ScreenBounds.Centre);

        Assert.Equal(["miss", "hit"], heard);
        // The first tap landed on the building mode button, yet the editor stays closed: a forcing
        // arrow swallows taps outside its target and reports them as misses.
        Assert.False(game.Get<ICityEditorController>().IsActive);
    }

    [Fact]
    public void AnIdleNewPlayerIsPointedAtTheFirstQuestUntilAPress()
    {
        using var game = PlayedGame.Start();
        game.Wait(6.5f);
        Assert.True(game.View<QuestsWidgetView>().Quests.FirstRow!.Contains(game.View<ArrowController>().Tip!.Value));

        game.Hands.Tap(game.View<MenuWidgetView>().MenuButton);
        Assert.False(game.Get<IArrowService>().IsArrowActive);
        // The press that ends this arrow still reaches the menu button and folds the menu, unlike
        // a tap under a forcing arrow.
        Assert.False(game.Get<IHUDController>().IsMenuPanelOpened);
    }

    [Fact]
    public void TheArrowOfATaskGoesWhileTheTasksMakeRoom()
    {
        using var game = PlayedGame.Start();
        game.Wait(6.5f);
        var arrow = game.View<ArrowController>();
        // Press is called directly, because a tap by the hand counts as a press of the player and
        // would itself end the idle arrow.
        game.Do(game.View<RadarWidgetView>().RadarButton.Press);
        game.Settle();
        Assert.Null(arrow.Tip);
        game.Do(game.Get<IHUDController>().CloseTransportTrackingPanel);
        game.Settle();
        Assert.NotNull(arrow.Tip);
    }

    [Fact]
    public void ANewPlayerWhoClicksIsNotIdle()
    {
        using var game = PlayedGame.Start();
        // Five clicks three seconds apart span 15 seconds, well over the 6.5 that bring the arrow
        // to an idle player, so each click must start the count again.
        for (int click = 0; click < 5; click++)
        {
            game.Tap(new Tile(-1, 3));
            game.Wait(3);
            Assert.False(game.Get<IArrowService>().IsArrowActive);
        }
    }

    [Fact]
    public void ANaggingArrowComesBackEvenWhenItsOwnerHasHiddenIt()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var arrow = game.Get<IArrowService>();
        game.Do(() => game.Get<IAnnoyingArrowService>().StartAnnoying(ArrowType.Left, () => new Vector2(500), arrow.Hide, startImmediately: true));
        // Hiding the arrow does not stop the nagging: three seconds later it is still away, but by
        // the end of Settle it is back.
        game.Do(arrow.Hide);
        game.Wait(3);
        Assert.False(arrow.IsArrowActive);
        game.Settle();
        Assert.True(arrow.IsArrowActive);
    }

    [Fact]
    public void ShowMePointsAtTheBuildingWhenTheCameraHasArrivedAndAWindowTakesTheArrowAway()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var arrow = game.Get<IArrowService>();
        var stall = game.Build("flower-stall");
        // Looking 20 units to the side makes the camera travel, so the arrow has an arrival to
        // wait for.
        game.LookAt(stall.MapObject!.GetVisualCenter() + new Vector3(20, 0, 0));
        game.Send(new CancelArrowMessage());
        game.Send(new ShowKeyObjectMessage(stall));
        game.WaitUntil(() => arrow.IsArrowActive);
        // The range is 100 to either side of 960, around the middle of the screen, where the
        // camera has brought the stall.
        Assert.InRange(game.View<ArrowController>().Tip!.Value.X, 860, 1060);

        game.Send(new OkPopupMessage("Something else"));
        Assert.False(arrow.IsArrowActive);
    }

    [Fact]
    public void ShowMePointsAtTheRoofOrAtTheUpperEdgeOfThePlate()
    {
        using var game = PlayedGame.Start();
        var cottage = game.Building("little-cottage");
        float tip = PointAt(cottage);
        game.Get<ICameraSystem>().Camera.TryGetScreen(cottage.MapObject!.GetShieldPosition(), out var roof);
        Assert.Equal(roof.Y, tip, tolerance: 1);

        var site = game.Place("little-cottage");
        // The order of the arguments matters: PointAt runs first and moves the camera, and the
        // plate's edge is measured after that. Swapped, the edge would belong to the earlier view.
        Assert.Equal(PointAt(site), game.Get<IShieldManager>().GetShield(site).Single().ScreenBounds.Max.Y, tolerance: 1);

        float PointAt(KeyObject building)
        {
            // Without this, WaitUntil could return at once on the arrow that still shows for the
            // previous building.
            game.Send(new CancelArrowMessage());
            game.Send(new ShowKeyObjectMessage(building));
            game.WaitUntil(() => game.Get<IArrowService>().IsArrowActive, atMostSeconds: 10);
            game.Settle();
            return game.View<ArrowController>().Tip!.Value.Y;
        }
    }

    [Theory]
    [InlineData(ArrowType.Left, 1800, 300)]
    [InlineData(ArrowType.Left, 1800, 1000)]
    [InlineData(ArrowType.Right, 120, 300)]
    public void AnArrowAtTheEdgeOfTheScreenStaysOnIt(ArrowType type, float x, float y)
    {
        using var game = PlayedGame.Start();
        game.Do(() => game.Get<IRedirectsArrowService>().ShowScreenPosition(type, new(x, y)));
        var picture = game.View<ArrowController>().Find<Image>()!;
        // Sampling for 1.5 seconds covers the picture's movement too, not just the place where it
        // first appears.
        for (int step = 0; step < 15; step++)
        {
            game.Wait(0.1f);
            Assert.InRange(picture.ScreenPosition.X, 100, 1820);
            Assert.InRange(picture.ScreenPosition.Y, 100, 1000);
        }
    }

    [Fact]
    public void ShowMeStepsBackUntilTheRoofOfATallBuildingIsInView()
    {
        using var game = PlayedGame.Start(new() { City = KeptCity.Folder, Now = KeptCity.Now });
        game.CloseWindows();
        var tower = game.Get<IMapObjectSystem>().FindByTag(GameConst.CONTROL_TOWER_TAG_ID).First();
        game.Send(new ShowKeyObjectMessage(tower));
        game.WaitUntil(() => game.Get<IArrowService>().IsArrowActive);
        game.Settle();
        Assert.True(game.Get<ICameraSystem>().Camera.TryGetScreen(tower.MapObject!.GetShieldPosition(), out var roof));
        // Y grows upwards, so the limit of 960 fails when the camera stays too close and the roof
        // leaves the view at the top.
        Assert.InRange(roof.Y, 540, 960);
        Assert.InRange(game.View<ArrowController>().Tip!.Value.Y, 540, 860);
    }

    [Fact]
    public void AWindowPointsAtItsOwnButtonUntilTheBackKey()
    {
        using var game = PlayedGame.Start().AtLevel(10);
        game.Settle();
        game.CloseWindows();
        game.Send(new CollectionsWindowMessage(game.Get<ICollectionsService>().Collections[0].Entity.Id, UseArrow: true));
        game.WaitUntil(() => game.Get<IArrowService>().IsArrowActive, atMostSeconds: 3);
        var tip = game.View<ArrowController>().Tip!.Value;
        Assert.Contains(game.Hands.Buttons(), button => button is TextButton && button.Contains(tip));

        game.Hands.PressKey(Key.Escape);
        Assert.False(game.Get<IArrowService>().IsArrowActive);
    }

    [Fact]
    public void WhoOpensAnotherPageGivesUpTheArrowButAButtonThatNeverWasThereIsAnError()
    {
        using var game = PlayedGame.Start().AtLevel(10);
        var asked = game.Hear<ShowArrowOnButtonMessage>();
        game.Do(() => game.Get<IShopController>().ShowShop(game.Entity("bakery"), useArrow: true));
        game.WaitUntil(() => asked.Count > 0, atMostSeconds: 5);
        // The arrow on the bakery's button has already been asked for when another page opens.
        // That must count as giving up, with nothing logged as an error.
        game.Send(new OpenShopWindowMessage(StorePageType.Aircraft));
        Assert.False(game.Get<IArrowService>().IsArrowActive);
        Assert.Empty(game.Log.TakeErrors());

        // The same request with an empty provider has no button to find, and that must log exactly
        // one error.
        game.Send(asked[0] with { RectTransformProvider = new() });
        Assert.Contains("Can't show arrow", Assert.Single(game.Log.TakeErrors()));
    }

    [Theory]
    [InlineData("English")]
    [InlineData("Thai")]
    public void AnArrowWithoutRoomBesideAButtonStillLeavesItsWordsFree(string language)
    {
        using var game = PlayedGame.Start(new() { Language = Locale.All.Single(each => each.Name == language) }).AtLevel(3);
        var school = game.RunEvent("newcomers-school", hours: 300);
        var task = game.Get<IQuestSystem>().GetQuestContainer(school.EventEntity.Id)!.GetActiveQuests().First();
        game.Do(task.Complete);
        game.Send(new StartEventWindowMessage(school, EventWindowTab.BattlePass, GameQuestRedirect: task));
        game.WaitUntil(() => game.Get<IArrowService>().IsArrowActive, atMostSeconds: 3);
        var tip = game.View<ArrowController>().Tip!.Value;
        var button = game.Hands.Buttons().Single(button => button is TextButton && button.Contains(tip));
        // The tip may overlap the button but not its label, whose words change with the language.
        Assert.False(button.Find<Label>()!.Contains(tip));
    }
}
