namespace Ostrevia.Game.Tests;

public sealed class ItemWindowTests : IDisposable
{
    const int Crate = 6701, Trunk = 6702, Bricks = 5001, DeliveryTruck = 6501;

    readonly PlayedGame _game = PlayedGame.StartNew().Result;

    public static TheoryData<int, int> Screens => LayoutCheck.Screens;

    IInventoryService Inventory => Get<IInventoryService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ThePlayerOpensHisChestsAndBuysAnother()
    {
        Inventory.AddItem(Crate, 2, new TutorialContext());
        Send(new ChestHudWindowMessage());
        _game.Wait(2);
        _game.Hands.Tap($"{_game.Text("btn_open")} x2");
        Assert.Equal(0, Inventory.GetItemCount(Crate));

        _game.Wait(1);
        _game.Press("btn_skip");
        _game.Wait(1);
        _game.Press("btn_buy_more");
        Assert.Equal((0, 15), (Inventory.GetItemCount(Crate), Inventory.GetItemCount(GameConst.HARD_ID)));

        _game.Wait(12);
        _game.Press("btn_claim");
        _game.Wait(2);
        Assert.False(_game.Hands.Sees($"{_game.Text("btn_open")} x1"));
        Assert.IsType<ChestHubWindow>(Get<IWindowQueueController>().TopWindow!.GetView());
    }

    [Fact]
    public void TheRowOfChestsRestsOnWholeGroups()
    {
        Inventory.AddItem(Crate, 1, new TutorialContext());
        Send(new ChestHudWindowMessage());
        _game.Wait(2);
        var row = _game.Services.Get<IMainScene>().Interface.Find<ChestHubWindow>()!.Row.Scroll;
        float group = row.Width + 24;
        foreach (var (way, rest) in new[] { (-300, group), (200, group), (900, 0), (-1200, group) })
        {
            _game.Hands.Drag(row, new(way, 0), 0.5f);
            _game.Wait(1);
            Assert.Equal(rest, row.Offset.X, 1f);
        }
    }

    [Fact]
    public void MissingItemsAreBoughtAndTheGameGoesOn()
    {
        int done = 0;
        Send(new ItemShortageMessage([Need(Bricks, 4), Need(GameConst.PASSENGERS_ID, 26), Need(GameConst.SOFT_ID, 1)], () => done++));
        _game.Wait(1);
        _game.Hands.Tap("4");
        _game.Wait(0.1f);
        Assert.Equal((4, 16, 0), (Inventory.GetItemCount(Bricks), Inventory.GetItemCount(GameConst.HARD_ID), done));
        _game.Hands.Tap("2");
        _game.Wait(1);
        Assert.Equal((26, 14, 1), (Inventory.GetItemCount(GameConst.PASSENGERS_ID), Inventory.GetItemCount(GameConst.HARD_ID), done));
        Assert.False(Get<IWindowQueueController>().HasWindowsInQueue);
    }

    [Theory]
    [MemberData(nameof(Screens))]
    public void EveryWindowHasRoomForLongTexts(int width, int height)
    {
        ((LocalizationService2)Get<ILocalizationService>()).Lengthen(0.4f);
        _game.Hands.Resize(width, height);
        Inventory.AddItem(Crate, 3, new TutorialContext());
        var contents = Get<IDropProviderService>().GetPreviewDropItems(Item(Trunk));
        Check(new ChestHudWindowMessage());
        Check(new ChestHudWindowMessage(Item(Trunk)));
        Check(new ChestPreviewWindow(Item(Trunk), IsPreview: false));
        Check(new ChestInfoMessage(Item(Trunk)));
        Check(new IdleTruckPossibleRewardWindowMessage(contents, new KeyObject(1, 0, Get<IDb>().GetEntitiesByTagId(DeliveryTruck)[0], null)));
        Check(new ItemShortageMessage([Need(Bricks, 4), Need(GameConst.PASSENGERS_ID, 26)]));
        foreach (var corner in (Rect[])[new(default, new(80)), new(_game.Stage.Device.ScreenSize - new System.Numerics.Vector2(80), new(80))])
        {
            Check(new PossibleRewardsMessage(contents, corner));
            Check(new ItemHintPopupMessage(Item(Bricks), corner));
        }

        Send(new ChestOpenWindow(Item(Crate), 3));
        _game.Wait(12);
        CheckTop();
    }

    void Check<T>(T message)
    {
        Send(message);
        _game.Wait(1);
        CheckTop();
    }

    void CheckTop()
    {
        var queue = Get<IWindowQueueController>();
        LayoutCheck.AssertRight(queue.TopWindow!.GetView()!, _game.Hands);
        queue.CloseTopWindow();
        _game.Wait(1);
    }

    IInventoryItem Need(int id, int count) => new InventoryItem(Item(id), count);

    Entity Item(int id) => Get<IDb>().GetEntitiesById(id)!;

    void Send<T>(T message) => Get<IMessageService>().SendMessage(message);

    T Get<T>() where T : class => _game.Services.Get<T>();
}
