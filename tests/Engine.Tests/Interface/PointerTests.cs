/*
 * Checks which view a press, a click or a drag reaches, and when a click is refused. Hands moves
 * the pointer and runs the frames in between; where a press has to be held, the tests set the
 * buttons of the device themselves and let time pass. Named makes a button that writes its name to
 * the shared list _heard, so the order of that list is the order of the clicks. Several rules
 * depend on time and on pointer movement, so the waits between taps are part of what is tested.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    readonly Stage _stage = new();
    readonly RootCanvas _root;
    readonly Hands _hands;
    readonly List<string> _heard = [];

    public PointerTests()
    {
        _root = _stage.Root.Add(new RootCanvas());
        _hands = new Hands(_stage);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void TheTopmostCanvasTakesTheTapThenTheLatestInTheTree()
    {
        var window = _root.Add(new Canvas { Order = 3, Inset = 0 });
        var over = window.Add(Named("window"));
        _root.Add(Named("below"));
        var latest = _root.Add(Named("hud"));
        var dialog = latest.Add(new Canvas { Order = 301 }).Add(Named("dialog"));

        // The dialog wins with order 301, then the window with order 3. Once the window is at -1,
        // the root canvas comes first, and there the later "hud" wins over "below" until it takes
        // no taps.
        Tap();
        dialog.Active = false;
        Tap();
        window.Order = -1;
        Tap();
        latest.TakesTaps = false;
        Tap();
        window.Order = 5;
        window.Visible = false;
        Tap();

        Assert.Equal(["dialog", "window", "hud", "below", "below"], _heard);
        // A canvas that isn't visible takes no taps, but its content stays switched on.
        Assert.True(over.Active);

        // Taps after a while, because at once it would be the second click of a double one.
        void Tap()
        {
            _hands.Wait(0.5f);
            _hands.Tap(new Vector2(960, 540));
        }
    }

    [Fact]
    public void AClickNeedsPressAndReleaseOnTheSameView()
    {
        var button = _root.Add(Named("click"));
        var resting = button.ScreenBounds;

        _hands.MoveTo(button.ScreenPosition);
        _stage.Device.Buttons = PointerButtons.Left;
        _hands.Wait(0.2f);
        // A pressed button is drawn at 95 percent of its size.
        Assert.Equal(95, button.ScreenBounds.Width, 0.01f);

        _hands.MoveTo(new(10, 10));
        _hands.Wait(0.2f);
        Assert.Equal(resting, button.ScreenBounds);
        // The release comes away from the button, so no click follows although the press began on
        // it.
        _stage.Device.Buttons = PointerButtons.None;
        _hands.Wait(0.1f);
        Assert.Empty(_heard);

        button.Scale = new(2);
        // 90 points from the centre is inside only because the scale makes the half width 100
        // instead of 50.
        _hands.Tap(button.ScreenPosition + new Vector2(90, 0));
        Assert.Equal(["click"], _heard);
    }

    [Fact]
    public void AButtonThatIsHeldAtItsEdgeDoesNotShrinkAwayFromTheClick()
    {
        var button = _root.Add(Named("edge"));
        button.HasSound = false;

        // One point inside the corner. The pressed button shrinks by 2.5 points on each side, away
        // from the pointer, so the click has to go by its size at rest.
        _hands.MoveTo(button.ScreenBounds.Min + Vector2.One);
        _stage.Device.Buttons = PointerButtons.Left;
        _hands.Wait(0.1f);
        _stage.Device.Buttons = PointerButtons.None;
        _hands.Wait(0.1f);

        Assert.Equal(["edge"], _heard);
    }

    [Fact]
    public void AButtonThatTakesThePlaceOfAnotherUnderThePointerGetsNoSecondClick()
    {
        var place = new Vector2(960, 540);
        Button[] rows = [Named("first"), Named("second"), Named("third")];
        foreach (var row in rows)
        {
            row.Size = new(300);
            row.Active = row == rows[0];
            // Each click hides its own row, and the listeners added below show the next one in the
            // same place.
            row.Clicked += () => row.Active = false;
            _root.Add(row);
        }

        rows[0].Clicked += () => rows[1].Active = true;
        rows[1].Clicked += () => rows[2].Active = true;
        _hands.Tap(place);
        // This tap falls on the second row, which has just appeared under a pointer that hasn't
        // moved, so it is dropped.
        _hands.Tap(place);
        Assert.Equal(["first"], _heard);

        // A player who moves the pointer, or waits a moment, means the next tap.
        _hands.Tap(place + new Vector2(0, 120));
        _hands.Wait(0.5f);
        _hands.Tap(place);
        Assert.Equal(["first", "second", "third"], _heard);

        // The same view with something else on it counts as another one.
        rows[2].Active = true;
        _hands.Wait(0.5f);
        // Switching the row off and on again starts its time anew. The wait before that no longer
        // counts, and the tap is dropped.
        rows[2].Active = false;
        rows[2].Active = true;
        _hands.Tap(place);
        Assert.Equal(3, _heard.Count);
    }

    [Theory]
    [InlineData(1, 0, 0)]
    [InlineData(1.6f, 0, 1)]
    [InlineData(0.1f, 400, 1)]
    public void AButtonThatNeedsAimWaitsForAPauseOrForThePointerToComeBack(float pause, float way, int clicks)
    {
        var place = new Vector2(960, 540);
        var button = Named("dear");
        button.NeedsAim = true;
        button.Active = false;
        _root.Add(button);
        _hands.Tap(place);
        button.Active = true;

        // Five seconds pass in all, but each tap starts the pause again, so impatient tapping
        // never gets through.
        for (int i = 0; i < 5; i++)
        {
            _hands.Wait(1);
            _hands.Tap(place);
        }

        Assert.Empty(_heard);
        // A way of 0 leaves the pointer where it is, and then a pause of 1 s is too short while
        // 1.6 s is enough. A way of 400 takes it off the button, and coming back makes even 0.1 s
        // enough.
        _hands.MoveTo(place + new Vector2(way, 0));
        _hands.Wait(pause);
        _hands.Tap(place);
        Assert.Equal(clicks, _heard.Count);
    }

    [Fact]
    public void AClickRunsTheActionThenTheListenersThenTheSound()
    {
        var button = _root.Add(Named("action"));
        button.Clicked += () => _heard.Add("listener");
        _root.ClickHeard += () => _heard.Add("sound");

        // Press clicks without a pointer and still runs action, listener and sound in this order.
        // Without HasSound only the last step is left out.
        button.Press();
        button.HasSound = false;
        _hands.Tap(button);

        Assert.Equal(["action", "listener", "sound", "action", "listener"], _heard);
    }

    [Fact]
    public void ADragThatStartsOnAButtonBelongsToTheViewAroundIt()
    {
        var card = Named("card");
        var zone = _root.Add(new Zone(_heard, card) { Size = new(500) });
        _root.Add(new Zone(_heard) { Size = new(500), Position = new(0, 2000) });

        _hands.Drag(zone, new(100, 0));
        Assert.Equal("began", _heard[0]);
        Assert.Equal("ended", _heard[^1]);
        Assert.DoesNotContain("card", _heard);
        Assert.Equal(new(100, 0), zone.Way);

        _heard.Clear();
        // The zone refuses a way that is more up than sideways, and the release is outside the
        // card, so nobody hears anything. The next way of 9 points is too short for a drag and
        // stays a click on the card.
        _hands.Drag(zone, new(0, 100));
        _hands.Drag(zone, new(9, 0));
        Assert.Equal(["card"], _heard);
    }

    [Fact]
    public void TheWorldKnowsWhatTheInterfaceKeepsFromIt()
    {
        var plates = _root.Add(new Canvas { Covers = Covering.Taps, Inset = 0 });
        plates.Add(new Button { Size = new(100) });
        _root.Add(new Button { Size = new(100), At = Corner.TopLeft });

        var seen = new List<Covering>();
        // The points lie on the button of the canvas that covers only taps, on the button at the
        // top left of the root canvas, and on neither.
        foreach (var point in new Vector2[] { new(960, 540), new(10, 1070), new(500, 500) })
        {
            _hands.MoveTo(point);
            seen.Add(_root.Pointer.Covered);
        }

        Assert.Equal([Covering.Taps, Covering.Everything, Covering.Nothing], seen);
    }

    [Fact]
    public void WhatIsCutOffCannotBeTapped()
    {
        var frame = _root.Add(new View { Clips = true, Size = new(200), Position = new(300, 0) });
        var half = frame.Add(Named("half"));
        half.Position = new(-100, 0);
        var gone = frame.Add(Named("gone"));
        gone.Position = new(-300, 0);

        // The frame begins at x = 1160. The point at 1140 is within the button but outside the
        // frame, where the button is cut off.
        _hands.Tap(new Vector2(960 + 200 - 20, 540));
        Assert.Empty(_heard);
        _hands.Tap(half);
        Assert.Equal(["half"], _heard);
        Assert.False(_hands.Sees(gone));
        Assert.Equal([half], _hands.Buttons());
        Assert.Throws<InvalidOperationException>(() => _hands.Tap(gone));
    }

    [Fact]
    public void ATapOnATextReachesItsButtonUnlessSomethingCoversIt()
    {
        _root.Add(new Button(new Label("Buy")) { Action = () => _heard.Add("bought") });
        _hands.Resize(2560, 1440);

        _hands.Tap("Buy");
        Assert.Equal(["bought"], _heard);

        var cover = _root.Add(new View { Inset = 0, Solid = true, Name = "veil" });
        // The error names the view that is in the way, and for a text that can't be found it names
        // a text that is there.
        Assert.Contains("veil", Assert.Throws<InvalidOperationException>(() => _hands.Tap("Buy")).Message);
        cover.Destroy();
        Assert.Contains("Buy", Assert.Throws<InvalidOperationException>(() => _hands.Tap("Sell")).Message);
    }

    Button Named(string name) => new() { Name = name, Size = new(100), Action = () => _heard.Add(name) };

    sealed class Zone(List<string> heard, params View[] children) : Box(children), IDragged
    {
        /// <summary>
        /// The whole way since the press, not the step of the last frame.
        /// </summary>
        public Vector2 Way { get; private set; }

        public bool TakesDrag(Vector2 way) => Math.Abs(way.X) > Math.Abs(way.Y);
        public void DragBegan(Pointer pointer) => heard.Add("began");
        public void Dragged(Pointer pointer) => Way = pointer.Position - pointer.PressedAt;
        public void DragEnded(Pointer pointer) => heard.Add("ended");
    }
}
