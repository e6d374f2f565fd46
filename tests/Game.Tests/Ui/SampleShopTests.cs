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
        Hands.Tap("4990");
        Hands.Tap("Large");
        Hands.Wait(1);
        Assert.False(Hands.Sees("Thing 1"));
        Hands.Tap("30");
        Assert.Equal(["Thing 499 is yours", "Thing 3 is yours"], _bought);
    }

    [Fact]
    public void ScrollingTakesNoMemory()
    {
        long taken = 0;
        for (int i = 0; i < 20 && (i < 2 || taken > 0); i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            ScrollThrough();
            taken = GC.GetAllocatedBytesForCurrentThread() - before;

            // Meanwhile the runtime compiles what runs often once more, with care.
            Thread.Sleep(100);
        }

        Assert.Equal(0, taken);
    }

    void ScrollThrough()
    {
        for (float part = 0; part < 1; part += 0.002f)
        {
            Scroll.Part = new(part, 0);
            _windows.Stage.Frame(1 / 60f);
        }
    }
}
