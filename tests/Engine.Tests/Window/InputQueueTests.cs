/*
 * Checks that input which piles up during one slow frame is handed to the game piece by piece and
 * in order. The tests fill the queue at once, and Play then lets PlayNext pass the next piece to
 * the stage's device before each frame. Buttons, canvases and fields on the root canvas show what
 * arrived.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public sealed class InputQueueTests : IDisposable
{
    readonly Stage _stage = new();
    readonly RootCanvas _root;
    readonly InputQueue _queue = new();

    public InputQueueTests() => _root = _stage.Root.Add(new RootCanvas());

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void ClicksWithinOneSlowFrameReachTheirButtonsAndNotWhatLiesUnderThePointerByNow()
    {
        List<int> clicked = [];
        foreach (int x in (int[])[-300, 0, 300])
            _root.Add(new Button { Size = new(100), Position = new(x, 0), Action = () => clicked.Add(x) });
        Play(frames: 1);

        foreach (int x in (int[])[-300, 0])
        {
            // The canvas has its middle at 960, 540, so the button at -300 is met at 660.
            var place = new Vector2(960 + x, 540);
            _queue.Press(PointerButtons.Left, isDown: true, place);
            _queue.Press(PointerButtons.Left, isDown: false, place);
        }

        // The pointer is already over the third button before the first click is played. That
        // button must stay unclicked, though the pointer ends there.
        _queue.Move(new(960 + 300, 540));
        Play(frames: 5);

        Assert.Equal([-300, 0], clicked);
        Assert.Equal(960 + 300, _stage.Device.Pointer.X);
    }

    [Fact]
    public void AClickRightAfterAKeyReachesWhatTheKeyHasUncovered()
    {
        int clicks = 0;
        _root.Add(new Button { Size = new(100), Action = () => clicks++ });
        var window = _root.Add(new Canvas { Inset = 0, Order = 1, Solid = true });
        // The window covers the button until a frame sees Escape. The click must come in a later
        // frame than the key, or it would hit the window.
        _stage.Update.Add(_ => window.Active &= !_root.Keyboard.IsPressed(Key.Escape));
        Play(frames: 1);

        Touch(Key.Escape);
        _queue.Press(PointerButtons.Left, isDown: true, new(960, 540));
        _queue.Press(PointerButtons.Left, isDown: false, new(960, 540));
        Play(frames: 3);

        Assert.Equal(1, clicks);
    }

    [Fact]
    public void WhatIsTypedWithinOneSlowFrameArrivesInItsOrder()
    {
        var field = _root.Add(new InputField(Controls.InputLook) { Size = new(300, 60) });
        Play(frames: 1);
        field.Activate();

        Touch(Key.A, "a");
        Touch(Key.B, "b");
        Touch(Key.Backspace);
        Touch(Key.C, "c");
        Touch(Key.Left);
        Touch(Key.D, "d");
        Play(frames: 10);

        // The text goes a, ab, a, ac; then Left puts the caret before the c, and d lands between
        // them.
        Assert.Equal("adc", field.Text);
        Assert.Empty(_stage.Device.Held);
    }

    [Fact]
    public void AKeyThatWasOnlyTouchedMovesTheGameForAFrame()
    {
        int frames = 0;
        _stage.Update.Add(_ => frames += _root.Keyboard.IsHeld(Key.W) ? 1 : 0);
        Touch(Key.W);
        Play(frames: 3);
        // Press and release were both queued before any frame, yet the key is held for exactly
        // one.
        Assert.Equal(1, frames);
    }

    void Touch(Key key, string text = "")
    {
        _queue.Press(key, new(key), repeats: false);
        // The text comes between press and release. Keys that type nothing pass an empty one.
        if (text.Length > 0) _queue.Type(new(null, Text: text));
        _queue.LetGo(key);
    }

    void Play(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            _queue.PlayNext(_stage.Device);
            _stage.Frame(0.5f);
        }
    }
}
