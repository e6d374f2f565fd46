/*
 * Plays through the windows around items in a whole game: chests, their scrolling row, hint
 * bubbles and the shortage window. Tests stock the inventory, send the message that opens a
 * window, let it settle and then act with taps, drags or the wheel. The helpers at the end fetch
 * services by type and turn ids into entities and needed items.
 */
namespace Ostrevia.Game.Tests;

public sealed class ItemWindowTests : IDisposable
{
    const int Crate = 6701, Trunk = 6702, Bricks = 5001;

    readonly PlayedGame _game = PlayedGame.Start();

    IInventoryService Inventory => Get<IInventoryService>();

    /// <summary>
    /// Looked up anew at each use, so a view must be kept in a variable to compare it with a later
    /// one.
    /// </summary>
    WindowView? TopView => _game.Services.Get<IWindowQueueController>().TopWindow?.GetView();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ThePlayerOpensHisChestsAndBuysAnother()
    {
        Inventory.AddItem(Crate, 2, new TutorialContext());
        Send(new ChestHudWindowMessage());
        _game.Settle();
        _game.Hands.Tap($"{_game.Text("btn_open")} x2");
        // The chests leave the inventory when opening starts, not when the reward is claimed.
        Assert.Equal(0, Inventory.GetItemCount(Crate));

        _game.Wait(1);
        Assert.False(_game.Sees("btn_skip"));
        _game.Wait(2);
        _game.Press("btn_skip");
        _game.Settle();
        _game.Press("btn_buy_more");
        // The chest bought here is opened straight away, so the count of crates stays at 0.
        Assert.Equal((0, 15), (Inventory.GetItemCount(Crate), Inventory.GetItemCount(GameConst.HARD_ID)));

        _game.Wait(12);
        _game.Press("btn_claim");
        _game.Settle();
        Assert.False(_game.Hands.Sees($"{_game.Text("btn_open")} x1"));
        Assert.IsType<ChestHudWindow>(Get<IWindowQueueController>().TopWindow!.GetView());
    }

    [Fact]
    public void TheRowOfChestsRestsOnWholeGroups()
    {
        Inventory.AddItem(Crate, 1, new TutorialContext());
        Send(new ChestHudWindowMessage());
        _game.Settle();
        var row = _game.Services.Get<IMainScene>().Interface.Find<ChestHudWindow>()!.Row.Scroll;
        float group = row.Width + 24;
        // Each drag starts where the last one came to rest. From 0, -300 leads on to the next
        // group; 200 is too short to leave it and the row springs back; 900 returns to the start.
        foreach (var (way, rest) in new[] { (-300, group), (200, group), (900, 0), (-1200, group) })
        {
            _game.Hands.Drag(row, new(way, 0), 0.5f);
            _game.Settle();
            Assert.Equal(rest, row.Offset.X, 1f);
        }
    }

    [Fact]
    public void TheWheelAndAFlickLeadFromGroupToGroup()
    {
        Inventory.AddItem(Crate, 1, new TutorialContext());
        Send(new ChestHudWindowMessage());
        _game.Settle();
        var row = ((ChestHudWindow)TopView!).Row.Scroll;
        float group = row.Width + 24;
        foreach (var (notches, rest) in new[] { (-1, group), (1, 0f) })
        {
            _game.Hands.Wheel(row, notches);
            _game.Settle();
            Assert.Equal(rest, row.Offset.X, 1f);
        }

        // Sets the speed directly, as a flick would leave it, from the first group where the wheel
        // has just brought the row.
        row.Speed = new(600, 0);
        _game.Settle();
        Assert.Equal(group, row.Offset.X, 1f);
    }

    [Fact]
    public void AChestIsShownAlsoAboveAnotherOne()
    {
        Inventory.AddItem(Crate, 2, new TutorialContext());
        ShowTwice(new ChestOpenWindow(Item(Crate), 1));
        ShowTwice(new ChestPreviewWindow(Item(Trunk), IsPreview: true));

        // Sends one and the same message twice: the second must open another window of the same
        // type and not reuse the first.
        void ShowTwice<T>(T message) where T : notnull
        {
            Send(message);
            var first = TopView!;
            Send(message);
            Assert.IsType(first.GetType(), TopView);
            Assert.NotSame(first, TopView);
        }
    }

    [Fact]
    public void ATapOnABubbleClosesIt()
    {
        Send(new HintPopupMessage("Bricks", "They are red.", new(new(500, 400), new(100))));
        _game.Settle();
        _game.Hands.Tap(TopView!.Find<Label>()!.ScreenBounds.Centre);
        Assert.Null(TopView);
    }

    [Fact]
    public void LinesOfTheSameItemCountTogether()
    {
        // The two lines need 3 + 3 = 6 together; checked one by one, each would be covered by the
        // 4 held.
        Inventory.AddItem(Bricks, 4, new TutorialContext());
        Send(new ItemShortageMessage([Need(Bricks, 3), Need(Bricks, 3)]));
        _game.Settle();
        Assert.True(_game.Hands.Sees("4 / 6"));
    }

    [Fact]
    public void WithoutAShortageTheGameGoesOnAtOnceAndOnlyOnce()
    {
        int done = 0;
        Inventory.AddItem(Bricks, 8, new TutorialContext());
        Ask();
        Assert.Equal((1, 5), (done, Inventory.GetItemCount(Bricks)));
        Assert.False(Get<IWindowQueueController>().HasWindowsInQueue);

        // The continuation asks again before it takes the bricks, while all 8 are still there.
        // This inner request must not run the continuation, or it would call itself without end.
        // The expected result is one run and 8 - 3 = 5 bricks.
        void Ask() => Send(new ItemShortageMessage([Need(Bricks, 3)], () =>
        {
            done++;
            Ask();
            Inventory.TryTakeItem(Item(Bricks), 3, new TutorialContext());
        }));
    }

    [Fact]
    public void MissingItemsAreBoughtAndTheGameGoesOn()
    {
        int done = 0;
        Send(new ItemShortageMessage([Need(Bricks, 4), Need(GameConst.PASSENGERS_ID, 26), Need(GameConst.SOFT_ID, 1)], () => done++));
        _game.Settle();
        _game.Hands.Tap("4");
        _game.Settle();
        Assert.Equal((4, 16, 0), (Inventory.GetItemCount(Bricks), Inventory.GetItemCount(GameConst.HARD_ID), done));
        // The label is the price: 16 banknotes become 14 and 26 passengers arrive. With that the
        // last gap is closed, so the continuation runs and no window remains; the line for one
        // coin needs no purchase.
        _game.Hands.Tap("2");
        _game.Settle();
        Assert.Equal((26, 14, 1), (Inventory.GetItemCount(GameConst.PASSENGERS_ID), Inventory.GetItemCount(GameConst.HARD_ID), done));
        Assert.False(Get<IWindowQueueController>().HasWindowsInQueue);
    }

    IInventoryItem Need(int id, int count) => new InventoryItem(Item(id), count);

    Entity Item(int id) => Get<IDb>().GetEntitiesById(id)!;

    void Send<T>(T message) => Get<IMessageService>().SendMessage(message);

    T Get<T>() where T : class => _game.Services.Get<T>();
}
