/*
 * Checks how popups and panels open, queue and close in a played game, and what the back key, a
 * tap or a drag does to them. A test sends a popup message, or shows a panel through the queue,
 * and then acts with Hands. Back presses the key and lets the screen settle. Tests that need a
 * window halfway through closing use PressKey alone, because the result depends on whether frames
 * pass between two actions.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class PopupTests : IDisposable
{
    readonly PlayedGame _game = PlayedGame.Start();

    Hands Hands => _game.Hands;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void TheBackKeyClosesOneThingAtAPressAndThenAsksWhetherToLeave()
    {
        bool panelIsOpen = true;
        // Answers true once and shuts the panel in the same step. The first call sees true, sets
        // false and returns true. Later calls stop at the left side and return false, so the key
        // press is free for something else.
        _game.Services.Get<ICloseWindowController>().Add(() => panelIsOpen && !(panelIsOpen = false));
        Send(new OkPopupMessage("Under"));
        Send(new OkPopupMessage("Above"));
        _game.Settle();
        Back();
        Assert.True(Hands.Sees("Under") && !Hands.Sees("Above"));
        // Both popups go before the panel is asked, so after two presses it must still be open.
        Back();
        Assert.True(panelIsOpen && !Hands.Sees("Under"));
        Back();
        Assert.False(panelIsOpen);
        // With nothing left to close, the presses turn to the question about leaving. After the
        // third one it must be on the screen, since Press needs its button.
        Back();
        Back();
        Back();
        _game.Press("btn_quit");
        Hands.WaitUntil(() =>
        {
            // The save is written in real time, so the frames wait for it.
            Thread.Sleep(1);
            return _game.Stage.HasQuit;
        });
    }

    [Fact]
    public void WhileAWindowClosesTheBackKeyAndTheCityRest()
    {
        Vector2 building = new(900, 500);
        var queue = _game.Services.Get<IWindowQueueController>();
        Send(new OkPopupMessage("Under"));
        Send(new OkPopupMessage("Above"));
        _game.Settle();
        // No frame passes between this press and the one in Back, so the second press meets a
        // window that is still closing and must not reach the one below.
        Hands.PressKey(Key.Escape);
        Back();
        Assert.True(Hands.Sees("Under"));
        Hands.PressKey(Key.Escape);
        // The tap falls while the last window closes and must open nothing. The same tap opens a
        // window once the screen has settled.
        Hands.Tap(building);
        _game.Settle();
        Assert.False(queue.HasWindowsInQueue);
        Hands.Tap(building);
        Assert.True(queue.HasWindowsInQueue);
    }

    [Fact]
    public void ANoticeThatIsOpenIsNotShownAgain()
    {
        // Five equal messages leave one notice: a single press of the back key clears it, and no
        // copy comes up behind it. Once it is closed, the same text may be shown again.
        for (int i = 0; i < 5; i++) Send(new OkPopupMessage("No room"));
        _game.Settle();
        Back();
        Assert.False(Hands.Sees("No room"));
        Send(new OkPopupMessage("No room"));
        _game.Settle();
        Assert.True(Hands.Sees("No room"));
    }

    [Fact]
    public void AQuestionWaitsForItsButtonWhichClosesItAndThenActs()
    {
        // Starts as true so that the test also fails if the callback does not run. It turns false
        // when the queue is already empty at the moment the button's action is called.
        bool wasOpen = true;
        var queue = _game.Services.Get<IWindowQueueController>();
        Send(new TwoButtonsAttentionPopupMessage("Sure?", new("", () => wasOpen = queue.HasWindowsInQueue), new()));
        _game.Settle();
        var buttons = Hands.Buttons().OfType<TextButton>().Select(button => button.Text);
        Assert.Equal([_game.Text("btn_cancel"), _game.Text("btn_ok")], buttons);
        // A tap beside the question must leave it open, or there would be no button to press
        // afterwards.
        Hands.Tap(new Vector2(200, 500));
        _game.Settle();
        _game.Press("btn_ok");
        Assert.False(wasOpen);
    }

    [Fact]
    public void ACountdownClosesItselfAtItsEndEvenWhenThatIsPast()
    {
        long now = _game.Services.Get<ITimeService>().NowUtcUnixTime;
        // With 62 seconds left the text starts at 1m 2s, and two seconds later it must have moved
        // on. The other popup ends 5 seconds in the past and has to close itself.
        Send(new TimerAttentionPopupMessage("Soon", now + 62, new("Fine")));
        Send(new TimerAttentionPopupMessage("Late", now - 5, new("Fine")));
        _game.Wait(seconds: 2);
        Assert.False(Hands.Sees("Late"));
        Assert.True(Hands.Sees("Soon") && !Hands.Sees("1m 2s"));
        // Together with the 2 seconds above this makes 64, just past the end at 62.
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
        // Pages count from zero, so the third dot leads to page 2.
        Hands.Tap((Button)dots.Children[2]);
        _game.Settle();
        Assert.Equal(2, pages.Page);
        // Pulling the pages to the right goes back by one, from 2 to 1. The dot of the current
        // page is the one whose inner view is enlarged, hence the middle one.
        Hands.Drag(pages, new(400, 0), 0.3f);
        _game.Settle();
        Assert.Equal([false, true, false], dots.Children.Select(dot => ((View)dot.Children[0]).Scale.X > 1));

        int heard = 0;
        pages.PageShown += page => heard = page;
        pages.ScrollTo(2);
        _game.Settle();
        Assert.Equal(2, heard);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(300)]
    public void ATapBesideAPanelClosesItAndADragAlsoMovesTheMap(float way)
    {
        var camera = _game.Services.Get<IMainScene>().World.Camera;
        var queue = _game.Services.Get<IWindowQueueController>();
        queue.Show<SamplePanel, SampleModel, SampleViewModel<SamplePanel>>(new());
        _game.Settle();
        // This point lies on the panel at the right side, so the tap must not close it.
        Hands.Tap(new Vector2(1800, 500));
        Assert.True(queue.HasWindowsInQueue);

        var before = camera.Pivot;
        // With a way of 0 the hand lets go where it pressed, which is a tap. With 300 it is a drag
        // to the left. Both close the panel, but the camera moves for the drag alone.
        Hands.Drag(new Vector2(900, 500), new Vector2(900 - way, 500));
        _game.Settle();
        Assert.Null(queue.GetWindowModel<SampleModel>());
        Assert.Equal(way > 0, before != camera.Pivot);
        Assert.False(queue.HasWindowsInQueue);
    }

    sealed class SamplePanel : SampleWindow
    {
        /// <summary>
        /// Places the text alone. Next is still bound by the view model but is not put on the
        /// panel.
        /// </summary>
        public SamplePanel() : base(Frames.Panel()) => Body.Add(new Box(Text) { At = Corner.Right, Size = new(500, 900), Surface = Backgrounds.Paper() });
    }

    void Back()
    {
        Hands.PressKey(Key.Escape);
        _game.Settle();
    }

    void Send<T>(T message) => _game.Services.Get<IMessageService>().SendMessage(message);
}
