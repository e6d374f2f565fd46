/*
 * Plays taps, drags and keys against sliders, bars, input fields, drop-downs and toggles, and
 * checks what they report. The constructor gives each test its own stage, canvas and hands, and
 * Dispose ends the stage. Input takes effect when a frame runs: some tests fill the device's lists
 * and step the stage themselves, where entries stay until they are cleared.
 */
using System.Numerics;

namespace Ostrevia.Engine.Tests;

public sealed class WidgetTests : IDisposable
{
    readonly Stage _stage = new();
    readonly RootCanvas _root;
    readonly Hands _hands;

    public WidgetTests()
    {
        _root = _stage.Root.Add(new RootCanvas());
        _hands = new Hands(_stage);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void ASliderReportsWhatThePlayerChanges()
    {
        var slider = _root.Add(new Slider(new Bar(Bars.Track, Bars.Fill(BarColour.Blue)), Controls.SliderKnob) { Width = 440, Most = 10 });
        var heard = new List<float>();
        slider.Changed += heard.Add;

        // Show is silent and setting the same value again is no change. 50 is cut to 10 and
        // reported; 11 is cut to the same 10, so nothing more is heard.
        slider.Show(5);
        slider.Value = 5;
        slider.Value = 50;
        slider.Value = 11;
        Assert.Equal([10], heard);

        _hands.Tap(slider);
        Assert.Equal(5, slider.Value, 0.01f);
        _hands.Drag(slider, new(100, 300));
        // 100 points sideways add 2.5, so the range of 10 spans 400 of the 440 points. The 300
        // points upwards do not count.
        Assert.Equal(7.5f, slider.Value, 0.01f);
        _hands.Drag(slider, new(1000, 0));
        Assert.Equal(10, slider.Value);
    }

    [Fact]
    public void ABarThatOnlyGoesForwardHoldsItsHighestValue()
    {
        var bar = _root.Add(new Bar(Bars.Track, Bars.Fill(BarColour.Green)) { OnlyForward = true });
        var seen = new List<float>();
        // 0.3 would go back and NaN is no number, so both leave 0.5 in place; 1.7 is cut to 1.
        foreach (float part in new[] { 0.5f, 0.3f, float.NaN, 1.7f })
        {
            bar.Part = part;
            seen.Add(bar.Part);
        }

        // After clearing, a value below the old highest one is accepted again.
        bar.Clear();
        bar.Part = 0.3f;
        Assert.Equal([0.5f, 0.5f, 0.5f, 1], seen);
        Assert.Equal(0.3f, bar.Part);
    }

    [Fact]
    public void AnInputFieldTakesAnyScriptAndKeepsKeysFromTheGame()
    {
        var field = _root.Add(new InputField(Controls.InputLook) { Size = new(300, 60), LongestText = 8 });
        var heard = new List<string>();
        field.Changed += heard.Add;
        field.Ended += text => heard.Add("= " + text);

        _hands.Tap(field);
        // The last sign is one symbol to the reader but several chars in the string, and a single
        // Backspace must remove it whole.
        _hands.Type("año🧑🏽");
        _stage.Device.Pressed.Add(Key.W);
        _stage.Frame(0.01f);
        // While the field has the focus, the game must not see W as pressed, although the device
        // reports it.
        Assert.False(_root.Keyboard.IsPressed(Key.W));

        _hands.PressKey(Key.Backspace);
        _hands.PressKey(Key.Left);
        // The caret stands between ñ and o, so this selects ñ; it is copied and pasted at the end,
        // giving "añoñ".
        _hands.PressKey(Key.Left, Key.LeftShift);
        _hands.PressKey(Key.C, Key.LeftControl);
        _hands.PressKey(Key.End);
        _hands.PressKey(Key.V, Key.LeftControl);
        _stage.Clipboard.Text = "1\n2345678";
        // The line break is dropped and the paste is cut at 8 characters, so 1234 still fits and
        // 5678 does not.
        _hands.PressKey(Key.V, Key.LeftControl);
        _hands.Tap(new Vector2(10, 10));

        Assert.Equal("añoñ1234", field.Text);
        Assert.Equal("= añoñ1234", heard[^1]);
        _hands.PressKey(Key.Escape);
        Assert.Equal("añoñ1234", field.Text);

        field.Activate();
        // The first letter after Activate replaces the whole text.
        _hands.Type("x");
        Assert.Equal("x", field.Text);
        bool gameHears = false;
        // Listens inside the frame, because the Escape that leaves the field must stay hidden from
        // the game in that same frame.
        _stage.Update.Add(_ => gameHears |= _root.Keyboard.IsPressed(Key.Escape));
        _hands.PressKey(Key.Escape);
        Assert.False(gameHears);
        // Escape brings back the text from before the editing began.
        Assert.Equal("añoñ1234", field.Text);
        Assert.False(field.HasFocus);
    }

    [Fact]
    public void AnInputMethodWorksOnItsTextInTheField()
    {
        var field = _root.Add(new InputField(Controls.InputLook) { Size = new(300, 60) });
        var heard = new List<string>();
        field.Changed += heard.Add;
        Assert.Null(_stage.Display.Caret);

        _hands.Tap(field);
        _hands.Type("山");
        var caret = _stage.Display.Caret!.Value;
        Assert.True(field.ScreenBounds.Contains(caret.Centre));

        Draft("k");
        Draft("か");
        Draft("かわ");
        // The caret moves on with the draft, although the draft is not reported as a change.
        Assert.True(_stage.Display.Caret!.Value.Left > caret.Left);
        _hands.Type("川");
        Draft("ha");
        Draft("");
        // Drafts raise no Changed: the typed sign takes the place of its draft, and an empty draft
        // removes "ha".
        Assert.Equal(["山", "山川"], heard);

        // The last syllable stays a draft until the player goes on to something else.
        Draft("김");
        _hands.Tap(new Vector2(10, 10));
        Assert.Equal("山川김", field.Text);
        Assert.Null(_stage.Display.Caret);

        void Draft(string text)
        {
            _stage.Device.Typed.Add(new(null, Text: text, IsDraft: true));
            _stage.Frame(0.01f);
            _stage.Device.Typed.Clear();
        }
    }

    [Fact]
    public void AHeldKeyRepeatsOnlyForTyping()
    {
        var field = _root.Add(new InputField(Controls.InputLook) { Size = new(300, 60) });
        _stage.Device.Typed.Add(new(Key.Backspace));
        _stage.Frame(0.01f);
        // An entry in Typed is text input; the game's pressed keys come from elsewhere.
        Assert.False(_root.Keyboard.IsPressed(Key.Backspace));

        _stage.Device.Typed.Clear();
        _hands.Tap(field);
        _hands.Type("abc");
        _stage.Device.Typed.Add(new(Key.Backspace));
        _stage.Frame(0.01f);
        // The entry is still in the list, so a second frame deletes a second letter: "abc", "ab",
        // "a".
        _stage.Frame(0.01f);
        Assert.Equal("a", field.Text);
    }

    [Fact]
    public void ADropDownOpensOverItsWindowAndClosesOnATapElsewhere()
    {
        string chosen = "";
        var panel = new Column(new Button(new Label("Deutsch")) { Action = () => chosen = "de" });
        var list = _root.Add(new DropDown(new Button(new Label("English")), panel) { Size = new(200, 60) });
        _root.Add(new Button(new Label("Below")) { Size = new(300, 60), Position = new(0, -70), Action = () => chosen = "below" });

        _hands.Tap("English");
        _hands.Tap("Deutsch");
        Assert.Equal("de", chosen);
        // A choice inside the panel does not close it; a tap outside does.
        Assert.True(list.IsOpen);

        _hands.Tap(new Vector2(10, 10));
        Assert.False(list.IsOpen);
        _hands.Tap("Below");
        Assert.Equal("below", chosen);
    }

    [Fact]
    public void ASwitchedOffButtonTakesTheTapAndDoesNothing()
    {
        int clicks = 0;
        var behind = _root.Add(new Button { Size = new(200), Action = () => clicks += 100 });
        var toggle = _root.Add(new Toggle(Controls.ToggleOn, Controls.ToggleOff) { Size = new(84, 46) });
        toggle.Action = () => clicks += toggle.Checked ? 1 : 10;

        _hands.Tap(toggle);
        _hands.Tap(toggle);
        toggle.Enabled = false;
        _hands.Tap(toggle);

        // The first two taps add 1 and 10. Had the third gone through to the button behind, there
        // would be 100 more.
        Assert.Equal(11, clicks);
        Assert.True(behind.Enabled);
    }
}
