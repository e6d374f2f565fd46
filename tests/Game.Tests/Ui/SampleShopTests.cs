/*
 * Runs the sample shop in a bare window stage, without a whole game, to check buying, listening
 * and memory use in a long row of cards. The constructor opens the shop and waits for it to
 * arrive, so each test starts with the first cards on the screen. The shop's model and the test
 * share one message service, which is how a purchase reaches the list of bought things.
 */
namespace Ostrevia.Game.Tests;

public sealed class SampleShopTests : IDisposable
{
    readonly WindowStage _windows = new();
    readonly MessageService _messages = new();
    readonly WindowViewData<SampleShopWindow, SampleShopModel, SampleShopViewModel> _shop;
    readonly List<string> _bought = [];

    public SampleShopTests()
    {
        _messages.AddListener<OkPopupMessage>(message => _bought.Add(message.Message));
        _shop = new(new SampleShopModel(_messages));
        _windows.Queue.ShowWindow(_shop);
        _windows.Hands.Wait(1);
    }

    Hands Hands => _windows.Hands;
    ScrollView Scroll => ((SampleShopWindow)_shop.GetView()!).Cards.Scroll;

    public void Dispose() => _windows.Dispose();

    [Fact]
    public void FiveHundredCardsScrollAndCanBeBought()
    {
        Scroll.GlideTo(Scroll.Longest);
        Hands.Wait(1);
        // This is the price of Thing 499, whose card is at the far end, so the row must have
        // scrolled there.
        Hands.Tap("4990");
        Hands.Tap("Large");
        Hands.Wait(1);
        Assert.False(Hands.Sees("Thing 1"));
        // This is the price of Thing 3, near the start of the large goods. Its card can be tapped
        // because the row no longer stands at the far end after the change of tab.
        Hands.Tap("30");
        Assert.Equal(["Thing 499 is yours", "Thing 3 is yours"], _bought);
    }

    [Fact]
    public void OnlyGoodsWithACardListenAndNoneAfterTheWindowHasClosed()
    {
        var all = ((SampleShopModel)_shop.GetModel()).Goods.Value;
        Assert.True(all[0].IsListening);
        Scroll.GlideTo(Scroll.Longest);
        Hands.Wait(1);
        Assert.True(all[^1].IsListening);
        // Allows for the last 20 goods, some of which have cards at the end of the row. The 480
        // before them must have gone silent.
        Assert.DoesNotContain(all.SkipLast(20), goods => goods.IsListening);

        // No frame passes between the glide and the closing, so the last card is still seen while
        // the window goes. A second later no goods may listen, whether at the old place or the
        // new.
        Scroll.GlideTo(default);
        _windows.Queue.CloseTopWindow();
        Assert.True(Hands.Sees("Thing 499"));
        Hands.Wait(1);
        Assert.DoesNotContain(all, goods => goods.IsListening);
    }

    [Fact]
    public void ScrollingThroughCardsWithoutViewModelsTakesNoMemory()
    {
        _windows.Queue.CloseTopWindow();
        var card = new CardKind<string>(new(256, 784), () => new Label(), (view, name) => ((Label)view).Text = name);
        var row = _windows.Overlay.WindowsParent.Add(new LongCardRow<string>(_ => card) { Inset = 48 });
        row.Show([.. Enumerable.Range(0, 500).Select(number => $"Thing {number}")]);
        long taken = 0;
        // Runs at least two rounds and then stops after the first one that allocates nothing, or
        // after twenty. Early rounds may still create cards and compile code, so only the last one
        // is judged.
        for (int i = 0; i < 20 && (i < 2 || taken > 0); i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            ScrollThrough(row.Scroll);
            taken = GC.GetAllocatedBytesForCurrentThread() - before;

            // Meanwhile the runtime compiles what runs often once more, with care.
            Thread.Sleep(100);
        }

        Assert.Equal(0, taken);
    }

    void ScrollThrough(ScrollView scroll)
    {
        // About 500 small steps with a frame after each, so the row moves on by roughly one card
        // per frame.
        for (float part = 0; part < 1; part += 0.002f)
        {
            scroll.Part = new(part, 0);
            _windows.Stage.Frame(1 / 60f);
        }
    }
}
