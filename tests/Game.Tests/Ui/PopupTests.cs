using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class PopupTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.StartNew().Result;

    Hands Hands => _game.Hands;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheBackKeyClosesOneThingAtAPressAndThenAsksWhetherToLeave()
    {
        bool panelIsOpen = true;
        _game.Services.Get<ICloseWindowController>().Add(() => panelIsOpen && !(panelIsOpen = false));
        Send(new OkPopupMessage("Under"));
        Send(new OkPopupMessage("Above"));
        _game.Wait(1);
        Back();
        Assert.True(Hands.Sees("Under") && !Hands.Sees("Above"));
        Back();
        Assert.True(panelIsOpen && !Hands.Sees("Under"));
        Back();
        Assert.False(panelIsOpen);
        Back();
        Back();
        Back();
        _game.Press("btn_quit");
        Hands.WaitUntil(() =>
        {
            // The save is written in real time.
            Thread.Sleep(1);
            return _game.Stage.HasQuit;
        });
    }

    [Fact]
    public void AButtonClosesThePopupAndThenActs()
    {
        bool wasOpen = true;
        var queue = _game.Services.Get<IWindowQueueController>();
        Send(new TwoButtonsAttentionPopupMessage("Sure?", new("", () => wasOpen = queue.HasWindowsInQueue), new()));
        _game.Wait(1);
        var buttons = Hands.Buttons().OfType<TextButton>().Select(button => button.Text);
        Assert.Equal([_game.Text("btn_cancel"), _game.Text("btn_ok")], buttons);
        _game.Press("btn_ok");
        Assert.False(wasOpen);
    }

    [Fact]
    public void ACountdownClosesItselfAtItsEndEvenWhenThatIsPast()
    {
        long now = _game.Services.Get<ITimeService>().NowUtcUnixTime;
        Send(new TimerAttentionPopupMessage("Soon", now + 62, new("Fine")));
        Send(new TimerAttentionPopupMessage("Late", now - 5, new("Fine")));
        _game.Wait(seconds: 2);
        Assert.False(Hands.Sees("Late"));
        Assert.True(Hands.Sees("Soon") && !Hands.Sees("1m 2s"));
        _game.Wait(seconds: 62);
        Assert.False(_game.Services.Get<IWindowQueueController>().HasWindowsInQueue);
    }

    [Fact]
    public void DotsFollowThePagesAndLeadToThem()
    {
        var pages = new PagedScrollView(new Row([.. Enumerable.Range(0, 3).Select(_ => new View { Size = new(600, 200) })]))
        {
            Size = new(600, 200),
            At = Corner.Middle,
        };
        var dots = new PageDots(pages) { At = Corner.Bottom };
        var layer = _game.Services.Get<IOverlayController>().TutorialParent;
        layer.Add(pages);
        layer.Add(dots);
        _game.Wait(0.1f);
        Hands.Tap((Button)dots.Children[2]);
        _game.Wait(2);
        Assert.Equal(2, pages.Page);
        Hands.Drag(pages, new(400, 0), 0.3f);
        _game.Wait(2);
        Assert.Equal([false, true, false], dots.Children.Select(dot => ((View)dot.Children[0]).Scale.X > 1));
    }

    [Fact]
    public void ADragBesideAPanelClosesItAndMovesTheMap()
    {
        var camera = _game.Services.Get<IMainScene>().World.Camera;
        _game.Services.Get<IWindowQueueController>().ShowWindow(new WindowViewData<SamplePanel, SampleModel, SamplePanelViewModel>(new SampleModel()));
        _game.Stage.Root.Find<SamplePanel>()!.Beside.TakeOverDrag = _game.Services.Get<IPlayerControl>().TakeOverDrag;
        _game.Wait(1);
        var before = camera.Pivot;
        Hands.Drag(new Vector2(900, 500), new Vector2(600, 500));
        _game.Wait(1);
        Assert.False(_game.Services.Get<IWindowQueueController>().HasWindowsInQueue);
        Assert.NotEqual(before, camera.Pivot);
    }

    sealed class SamplePanel : WindowView
    {
        public readonly DragClose Beside = new();

        public SamplePanel() : base(Frames.Panel()) => Body.Add(Beside);
    }

    sealed class SamplePanelViewModel : ZCViewBinder<SampleModel, SamplePanel>
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders() => [new ButtonBinder(View.Beside, Model.CloseReceiver)];
    }

    void Back()
    {
        Hands.PressKey(Key.Escape);
        _game.Wait(1);
    }

    void Send<T>(T message) => _game.Services.Get<IMessageService>().SendMessage(message);
}
