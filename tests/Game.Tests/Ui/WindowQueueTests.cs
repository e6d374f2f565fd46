/*
 * Tests the window queue on a bare stage: which window waits, lies above, covers the city or takes
 * a click, and what is left when one closes early or fails. Tests open windows through Queue, act
 * through Hands, and compare the log in _heard, where a window's UID follows "on" or "off". The
 * order of the log matters as much as its content. Many checks come right after a call with no
 * frame between, so they ask for an effect inside that call. The last test mixes the steps at
 * random and checks the same rules after each.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class WindowQueueTests : IDisposable
{
    readonly WindowStage _windows = new();
    readonly List<string> _heard = [];

    public WindowQueueTests()
    {
        // An "on" is written whenever a window becomes the active one, so it can appear again when
        // the window above it has closed.
        Queue.OnWindowActivated += request => _heard.Add($"on {request.UID}");
        Queue.OnWindowDeactivated += request => _heard.Add($"off {request.UID}");
    }

    WindowQueueController Queue => _windows.Queue;
    Hands Hands => _windows.Hands;

    public void Dispose() => _windows.Dispose();

    [Fact]
    public void WindowsWaitForEachOtherOrLieAboveEachOther()
    {
        var first = Popup(1);
        var second = Popup(2);
        var above = Popup(3);
        Queue.ShowWindow(first);
        Queue.ShowWindow(second);
        Queue.ShowWindowOverTop(above);
        Queue.ShowWindow(Popup(2));
        Hands.Wait(1);
        Assert.True(first.GetView()!.Order < above.GetView()!.Order);
        // A waiting window has no view yet. It gets one when its turn comes.
        Assert.Null(second.GetView());

        Hands.Tap(above.GetView()!.CloseButton!);
        Hands.Wait(1);
        Queue.CloseTopWindow();
        Hands.Wait(1);
        // Window 3 lies over 1, and 1 becomes active again once 3 is gone. Window 2 has waited all
        // along and comes when 1 closes.
        Assert.Equal(["on 1", "on 3", "off 3", "on 1", "off 1", "on 2"], _heard);
        Assert.True(Hands.Sees(second.GetView()!));
    }

    [Theory]
    [InlineData(Quality.High)]
    [InlineData(Quality.Low)]
    public void AButtonBehindAClosingWindowWorksAtOnceButNotWithTheRestOfADoubleClick(Quality quality)
    {
        _windows.Stage.Display.Quality = quality;
        var hud = _windows.Overlay.HUDParent;
        var beside = hud.Add(new Button { At = Corner.BottomLeft, Size = new(200), Action = () => _heard.Add("beside") });
        var popup = Popup(1);
        Queue.ShowWindow(popup);
        Hands.Wait(1);
        // Remembered now, because the later taps go to this spot when the window is closing or
        // gone.
        var cross = popup.GetView()!.CloseButton.ScreenBounds.Centre;
        // Moved by half its size of 100, so that its centre lies exactly below the cross.
        hud.Add(new Button { At = Corner.BottomLeft, Position = cross - new Vector2(50), Size = new(100), Action = () => _heard.Add("below") });

        Hands.Tap(cross);
        Hands.Tap(cross);
        Hands.Tap(beside);
        Hands.Wait(0.5f);
        Hands.Tap(cross);
        // The first tap closes the window. The second, on the same spot, is swallowed as the rest
        // of a double click, while the tap elsewhere counts at once. After half a second the spot
        // is free again and the button below answers.
        Assert.Equal(["on 1", "off 1", "beside", "below"], _heard);
    }

    [Fact]
    public void AWindowThatComesByItselfTakesNoClickThatWasOnItsWay()
    {
        // There it is at once, without a way in that would hold the click back.
        _windows.Stage.Display.Quality = Quality.Low;
        var popup = Popup(1);
        Queue.ShowWindow(popup);
        Hands.Wait(0.1f);
        var cross = popup.GetView()!.CloseButton.ScreenBounds.Centre;
        // Only 0.1 s after the window came unasked, the tap is ignored. Half a second later the
        // same tap closes it.
        Hands.Tap(cross);
        Assert.Equal(["on 1"], _heard);
        Hands.Wait(0.5f);
        Hands.Tap(cross);
        Assert.Equal(["on 1", "off 1"], _heard);

        // What the player has asked for answers at once.
        var opener = _windows.Overlay.HUDParent.Add(new Button { At = Corner.BottomLeft, Size = new(200), Action = () => Queue.ShowWindow(Popup(2)) });
        Hands.Wait(0.5f);
        Hands.Tap(opener);
        // Both popups have the same layout, so the old place of the cross also fits the new one.
        // No wait is needed, because the window came from the player's own tap.
        Hands.Tap(cross);
        Assert.Equal(["on 1", "off 1", "on 2", "off 2"], _heard);
    }

    [Fact]
    public void BehindAFullScreenWindowNothingIsDrawn()
    {
        var popup = Popup(1);
        var full = FullScreen(2);
        var above = Popup(3);
        Queue.ShowWindow(popup);
        Queue.ShowWindowOverTop(full);
        Hands.Wait(1);
        Queue.ShowWindowOverTop(above);
        Hands.Wait(1);
        Assert.False(Hands.Sees(popup.GetView()!));
        // The popup was covered once, by the full-screen window. The popup that opened later above
        // both adds nothing to the count.
        Assert.Equal(1, ((SampleModel)popup.GetModel()).Covered);
        Assert.True(Hands.Sees(above.GetView()!));
        Assert.True(_windows.City.IsCovered);
        Assert.False(_windows.Overlay.HUDParent.Visible);

        // The last popup below the full-screen window goes, and the city stays hidden.
        Queue.CloseWindow(popup);
        Assert.True(_windows.City.IsCovered);
        Queue.CloseWindow(full);
        // The city and the main screen return within the call that closes the full-screen window,
        // although another popup is still open above.
        Assert.False(_windows.City.IsCovered);
        Assert.True(_windows.Overlay.HUDParent.Visible);
        Assert.True(Hands.Sees(above.GetView()!));
    }

    [Fact]
    public void WhoLeavesClosesWhatWasOpenAndNothingThatWaitedOrCame()
    {
        Queue.ShowWindow(Popup(1));
        Queue.ShowWindow(Popup(2));
        Queue.ShowWindowOverTop(Popup(3));
        // Lists the open windows from the top down. Window 2 is still waiting and is not among
        // them.
        var open = Queue.OpenWindows;
        Assert.Equal([3, 1], open.Select(window => window.UID));

        Queue.ShowWindowOverTop(Popup(4));
        Queue.CloseTopWindow();
        Queue.ShowWindow(Popup(5));
        // Drops what was heard while preparing, so that the list below holds nothing but the
        // effects of leaving.
        _heard.Clear();
        Queue.Leave(open);
        // The lower window goes first, so 1 is not activated again on the way. Then 2 has its
        // turn, with 5 still behind it.
        Assert.Equal(["off 1", "off 3", "on 2"], _heard);
        // The windows of this list are closed by now, so leaving with it again must not touch
        // window 2.
        Queue.Leave(open);
        Assert.Equal(2, Queue.TopWindow!.UID);
    }

    [Fact]
    public void AWindowThatClosesAtOnceLeavesNothingBehind()
    {
        var hasty = new HastyModel();
        int told = 0;
        hasty.WindowVisibleReceiver.Setup(_ => told++);
        Queue.ShowWindow(new WindowViewData<SampleWindow, SampleModel, SampleViewModel<SampleWindow>>(hasty));
        Assert.False(Queue.HasWindowsInQueue);
        // What was told during the short opening does not matter. From here on a count above zero
        // would mean that the next window, which is of the same class, still reaches the old
        // model.
        told = 0;
        Queue.ShowWindow(Popup(1));
        Hands.Wait(1);
        Assert.Equal(0, told);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverElseHidesTheMainScreenTheCityComesBack(bool showsItFirst)
    {
        var hud = _windows.Overlay.HUDParent;
        // The test itself is one reason to hide the main screen, and the full-screen window below
        // is another. The screen shows again when both have let go.
        hud.HideFor(this);
        Queue.ShowWindow(FullScreen(1));
        Hands.Wait(1);
        if (showsItFirst) hud.ShowFor(this);
        Assert.True(_windows.City.IsCovered);
        Assert.False(hud.Visible || _windows.Overlay.ShieldsParent.Visible);

        Queue.CloseTopWindow();
        Assert.False(_windows.City.IsCovered);
        // The city returns in both cases, but the main screen stays hidden as long as the test has
        // not called ShowFor.
        Assert.Equal(showsItFirst, hud.Visible);
    }

    [Fact]
    public void AModelThatIsShownTwiceStillCloses()
    {
        var model = new SampleModel();
        Queue.Show<SampleWindow, SampleModel, SampleViewModel<SampleWindow>>(model);
        Queue.Show<SampleWindow, SampleModel, SampleViewModel<SampleWindow>>(model);
        // One closing must be enough. If the second Show had added the model again, the queue
        // would not be empty.
        Queue.CloseTopWindow();
        Assert.False(Queue.HasWindowsInQueue);
    }

    [Fact]
    public void AWindowThatARowClosesWhileItBindsLeavesNobodyListening()
    {
        var model = new ListModel();
        // The first row closes the window as soon as it is subscribed, in the middle of binding.
        // The second row fails the test if binding goes on to it.
        model.Rows.Add(new RowModel(model.CloseWindow));
        model.Rows.Add(new RowModel(() => Assert.Fail("The window is closed.")));
        model.Next.Setup(() => _heard.Add("dead window"));
        Queue.Show<SampleWindow, ListModel, ListViewModel>(model);
        // All subscribing must be balanced by unsubscribing, for the window's model as well as for
        // its rows.
        Assert.Equal(0, model.Listeners);
        Assert.All(model.Rows.CollectionElements, row => Assert.Equal(0, row.Listeners));

        var next = Popup(1);
        Queue.ShowWindow(next);
        Hands.Wait(1);
        Hands.Tap(((SampleWindow)next.GetView()!).Next);
        // There is an "off 0" without an "on 0", because the window closed before it became
        // active. No "dead window" may follow: the button of the next window must not call the old
        // model.
        Assert.Equal(["off 0", "on 1"], _heard);
    }

    [Fact]
    public void AButtonKeepsWhatItsModelLeavesUnsetAlsoAfterAnotherModel()
    {
        var icon = Assets.Picture("symbol_search");
        var button = _windows.Overlay.WindowsParent.Add(Buttons.Green("btn_ok"));
        button.Icon = icon;
        // The look before any model has been bound. Binding a model that sets nothing must give
        // exactly this again.
        var own = (ButtonColour.Green, button.Text, icon);
        Assert.Equal(own, LookWith(new()));

        var other = new UiViewTextButtonModel { Background = { Value = ButtonColour.Red }, Text = { Value = "Sell" }, IconVisibility = { Value = false } };
        // A model that turns the icon off leaves none on the button, and the next empty model must
        // bring it back.
        Assert.Equal((ButtonColour.Red, "Sell", null), LookWith(other));
        Assert.Equal(own, LookWith(new()));

        (ButtonColour, string, Picture?) LookWith(UiViewTextButtonModel model)
        {
            var binder = new UiViewButtonBinder().Setup(model, button);
            binder.Bind();
            // The look is read after unbinding, so what is compared is what the binder leaves on
            // the button.
            binder.Unbind();
            return (button.Colour, button.Text, button.Icon);
        }
    }

    /// <summary>The steps open, cover, close, reopen and fail windows in any order, and go on before they have come or gone.</summary>
    [Fact]
    public void WhateverThePlayerDoesThereIsNeverADeadScreen()
    {
        // The fixed seed makes a failing run repeat itself step by step.
        var random = new Random(5);
        var open = new List<IWindowViewData>();
        IWindowViewData closed = Popup(9);
        Queue.OnWindowDeactivated += request =>
        {
            // A window may report its end once. A second report, or one from an unknown window,
            // finds nothing to remove and fails.
            Assert.True(open.Remove(request));
            // Kept so that a later step can try to close a window that is already closed.
            closed = request;
        };
        for (int step = 0; step < 10_000; step++)
        {
            switch (random.Next(8))
            {
                case < 3 when open.Count < 6:
                    var request = Any(random);
                    // Skips a request whose window name and UID match one that is already open or
                    // waiting, so that the list holds each pair once.
                    if (open.Exists(other => other.WindowPrefabName == request.WindowPrefabName && other.UID == request.UID)) break;
                    // Entered before it is shown, because a broken or failing window may already
                    // be deactivated inside the call, and the handler above expects to find it
                    // here.
                    open.Add(request);
                    if (random.Next(2) == 0) Queue.ShowWindow(request);
                    else Queue.ShowWindowOverTop(request);
                    break;
                case 3:
                    Queue.CloseTopWindow();
                    break;
                case 4 when open.Count > 0:
                    // The choice may fall on a window that is still waiting, not just on one that
                    // is on the screen.
                    Queue.CloseWindow(open[random.Next(open.Count)]);
                    break;
                // One time in three this closes the window that closed last, or popup 9, which was
                // not shown at all. The open ones must stay as they are. Otherwise the next case
                // lets a short frame pass.
                case 5 when random.Next(3) == 0:
                    Queue.CloseWindow(closed);
                    break;
                case 5:
                    _windows.Stage.Frame(0.2f);
                    break;
                case 6 when step % 10 == 0:
                    // Six frames of 0.25 s give 1.5 s, enough for windows to come or go before the
                    // screen as a whole is checked. The other checks run after every step.
                    for (int i = 0; i < 6; i++) _windows.Stage.Frame(0.25f);
                    CheckScreen(open);
                    break;
                case 7:
                    _windows.Stage.Display.Quality = random.Next(2) == 0 ? Quality.Low : Quality.High;
                    break;
            }

            Assert.Same(Queue.FirstWindow, Queue.TopWindow);
            Assert.Equal(open.Count > 0, Queue.HasWindowsInQueue);
        }
    }

    void CheckScreen(List<IWindowViewData> open)
    {
        var shown = _windows.Overlay.WindowsParent.Children.OfType<WindowView>().Where(view => view.Active).ToList();
        // An active view without an open request would be a window that nobody can close any more.
        Assert.All(shown, view => Assert.Contains(open, request => request.GetView() == view));
        bool isCovered = shown.Exists(view => view.IsFulScreen);
        Assert.Equal(isCovered, _windows.City.IsCovered);
        Assert.Equal(!isCovered, _windows.Overlay.HUDParent.Visible);
        // The window on top must be visible and its cross within reach, or the player would be
        // stuck. The check is left out when there is no such window or it has no view.
        if (Queue.TopWindow?.GetView() is { } top) Assert.True(top.IsWindowVisible.Value && Hands.CanTap(top.CloseButton));
    }

    /// <summary>
    /// Of sixteen draws four give a full-screen window, one a window that cannot be built, one a
    /// failing model and ten a popup. The failing ones take UIDs 3 to 5, which keeps them apart
    /// from popups 0 to 2 of the same window class.
    /// </summary>
    static IWindowViewData Any(Random random) => random.Next(16) switch
    {
        < 4 => FullScreen(random.Next(3)),
        4 => new WindowViewData<BrokenWindow, SampleModel, SampleViewModel<BrokenWindow>>(new SampleModel()),
        5 => new WindowViewData<SampleWindow, SampleModel, SampleViewModel<SampleWindow>>(new FailingModel(random), random.Next(3, 6)),
        _ => Popup(random.Next(3)),
    };

    static IWindowViewData Popup(int uid) => new WindowViewData<SampleWindow, SampleModel, SampleViewModel<SampleWindow>>(new SampleModel(), uid);

    static IWindowViewData FullScreen(int uid) => new WindowViewData<SampleFullWindow, SampleModel, SampleViewModel<SampleFullWindow>>(new SampleModel(), uid);

    sealed class BrokenWindow : SampleWindow
    {
        public BrokenWindow() => throw new InvalidOperationException("This window cannot be built.");
    }

    sealed class HastyModel : SampleModel, ISubscribing
    {
        public void Subscribe() => CloseWindow();
        public void Unsubscribe() { }
    }

    sealed class RowModel(Action onSubscribe) : ISubscribing
    {
        public int Listeners { get; private set; }

        public void Subscribe()
        {
            // Runs before the count goes up, so a closing that starts here meets a row that is
            // only half subscribed. A single Unsubscribe, during the call or after it, still
            // brings the count to 0.
            onSubscribe();
            Listeners++;
        }

        public void Unsubscribe() => Listeners--;
    }

    sealed class ListModel : SampleModel, ISubscribing
    {
        public ObservableCollection<RowModel> Rows { get; } = new();
        public int Listeners { get; private set; }

        public void Subscribe() => Listeners++;
        public void Unsubscribe() => Listeners--;
    }

    sealed class RowViewModel : ZCViewBinder<RowModel, View>
    {
        /// <summary>
        /// Rows have nothing to show. They are bound for the sake of their subscribing.
        /// </summary>
        protected override IReadOnlyList<IZCBinder> CreateBinders() => [];
    }

    sealed class ListViewModel : ZCViewBinder<ListModel, SampleWindow>
    {
        protected override IReadOnlyList<IZCBinder> CreateBinders() =>
        [
            new ViewBinder<RowModel, View, RowViewModel>(Model.Rows, new PoolViewProvider<View>(new Row(), () => new())),
            new UiViewButtonBinder().Setup(Model.Next, View.Next),
        ];
    }

    /// <summary>
    /// Throws one time in three when it is covered, subscribed or unsubscribed. It draws from the
    /// same random numbers as the steps, so its failures repeat with the seed too.
    /// </summary>
    sealed class FailingModel(Random random) : SampleModel, ISubscribing
    {
        public override void FullScreenHide() => FailAtTimes();
        public void Subscribe() => FailAtTimes();
        public void Unsubscribe() => FailAtTimes();

        void FailAtTimes()
        {
            if (random.Next(3) == 0) throw new InvalidOperationException("This model has failed.");
        }
    }
}
