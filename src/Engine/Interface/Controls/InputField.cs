using System.Globalization;
using System.Numerics;
using System.Text;

namespace Ostrevia.Engine;

/// <summary>
/// The look of an input field: its surface in three states, the colour of its placeholder, and the colour behind selected text.
/// </summary>
public sealed record InputLook(Picture Usual, Picture Focused, Picture Wrong, Colour Placeholder, Colour Selection);

/// <summary>A line of text that the player types. While it has the focus, no key reaches the game.</summary>
public class InputField : View, IPressed, IDragged, ITyped
{
    const float DoubleClick = 0.4f;

    readonly TextBlock _text = new("", new TextStyle(24) { ReadsTags = false, Wraps = false });
    readonly TextBlock _placeholder;
    readonly InputLook _look;
    string _content = "";
    string _draft = "";
    string _before = "";
    int _caret;
    int _anchor;
    float _shift;
    double _blinksSince;
    double _clickedAt = double.NegativeInfinity;

    public InputField(InputLook look)
    {
        _look = look;
        Surface = look.Usual;
        _placeholder = new("", new TextStyle(24) { Wraps = false, Colour = look.Placeholder });
        Height = 60;
    }

    public string Text
    {
        get => _content;
        set
        {
            if (value == _content) return;
            _text.Text = _content = value;
            _draft = "";
            _caret = _anchor = value.Length;
            Changed.CallEach(value);
        }
    }

    public string Placeholder { get => _placeholder.Text; set => _placeholder.Text = value; }

    /// <summary>The longest text, counted in letters as people count them.</summary>
    public int LongestText { get; set; } = 100;

    public Padding Padding { get; set; } = new(20, 0);

    /// <summary>Whether the field shows that its text is not allowed.</summary>
    public bool IsWrong { get; set; }

    public bool HasFocus => Root?.Keyboard.Focus == this;

    /// <summary>Raised after each change of the text.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised with the final text when the typing has ended.</summary>
    public event Action<string>? Ended;

    /// <summary>Raised when the player has ended the typing with the enter key.</summary>
    public event Action? Submitted;

    string Selected => Text[Math.Min(_caret, _anchor)..Math.Max(_caret, _anchor)];

    /// <summary>Puts the focus on the field and selects all of its text.</summary>
    public void Activate()
    {
        if (Root is null || HasFocus) return;
        Root.Keyboard.Focus = this;
        _before = Text;
        (_anchor, _caret) = (0, Text.Length);
        ShowCaret();
    }

    protected override void SwitchedOff()
    {
        if (HasFocus) Root!.Keyboard.Focus = null;
        base.SwitchedOff();
    }

    Rect ITyped.Caret => CaretStroke.Transform(Pose);

    void ITyped.FocusLost()
    {
        // The last syllable of a Korean word is a draft until the next key. It belongs to the text nevertheless.
        if (_draft.Length > 0) Insert(_draft);
        Ended.CallEach(Text);
    }

    void ITyped.Typed(string text) => Insert(text);

    void ITyped.Drafted(string text)
    {
        if (_caret != _anchor) Insert("");
        _draft = text;
        _text.Text = Text.Insert(_caret, text);
        ShowCaret();
    }

    void ITyped.KeyPressed(Key key, Modifiers with)
    {
        bool whole = with.HasFlag(Modifiers.Control), select = with.HasFlag(Modifiers.Shift);
        switch (key)
        {
            case Key.Left: MoveTo(Next(-1, whole), select); break;
            case Key.Right: MoveTo(Next(1, whole), select); break;
            case Key.Home: MoveTo(0, select); break;
            case Key.End: MoveTo(Text.Length, select); break;
            case Key.Backspace: Delete(-1, whole); break;
            case Key.Delete: Delete(1, whole); break;
            case Key.Enter or Key.PadEnter:
                Root!.Keyboard.Focus = null;
                Submitted.CallEach();
                break;
            case Key.Escape:
                Text = _before;
                Root!.Keyboard.Focus = null;
                break;
            case Key.A when whole: (_anchor, _caret) = (0, Text.Length); break;
            case Key.C when whole && Selected.Length > 0: Stage!.Clipboard.Text = Selected; break;
            case Key.X when whole && Selected.Length > 0:
                Stage!.Clipboard.Text = Selected;
                Insert("");
                break;
            case Key.V when whole: Insert(Stage!.Clipboard.Text); break;
        }

        ShowCaret();
    }

    void IPressed.PointerDown(Pointer pointer)
    {
        if (_draft.Length > 0) return;
        bool again = Stage!.Now - _clickedAt < DoubleClick;
        _clickedAt = Stage.Now;
        Activate();
        if (again) (_anchor, _caret) = (0, Text.Length);
        else MoveTo(IndexAt(pointer), select: false);
    }

    void IPressed.PointerUp(Pointer pointer) { }
    void IDragged.DragBegan(Pointer pointer) { }

    void IDragged.Dragged(Pointer pointer)
    {
        if (_draft.Length == 0) MoveTo(IndexAt(pointer), select: true);
    }

    void IDragged.DragEnded(Pointer pointer) { }

    protected override void Paint(Painter painter)
    {
        bool focused = HasFocus;
        _text.IsJapanese = _placeholder.IsJapanese = Stage!.Display.IsJapanese;
        painter.Draw(IsWrong ? _look.Wrong : focused ? _look.Focused : Surface, Bounds);
        var clip = painter.Clip;
        painter.ClipTo(Room.Grow(2));
        var corner = Corner(_text);
        if (focused) PaintSelection(painter, corner);
        if (_draft.Length > 0) painter.Draw(Underline(corner), _text.Style.Colour);
        if (_text.Text.Length > 0) painter.Draw(_text, corner);
        else painter.Draw(_placeholder, Corner(_placeholder));
        if (focused && (Stage!.Now - _blinksSince) % 1 < 0.5) painter.Draw(CaretStroke, _text.Style.Colour);
        painter.Clip = clip;
    }

    void PaintSelection(Painter painter, Vector2 corner)
    {
        if (_caret == _anchor) return;
        float from = _text.CaretAt(_anchor).X, to = _text.CaretAt(_caret).X;
        painter.Draw(Stroke(corner.X + Math.Min(from, to), Math.Abs(to - from)), _look.Selection);
    }

    Rect CaretStroke => Stroke(Corner(_text).X + _text.CaretAt(ShownCaret).X - 1, 3);

    /// <summary>The index in the shown text at which the caret stands: behind the draft of an input method.</summary>
    int ShownCaret => _caret + _draft.Length;

    Rect Underline(Vector2 corner)
    {
        float from = _text.CaretAt(_caret).X, to = _text.CaretAt(ShownCaret).X;
        return new(Stroke(corner.X + Math.Min(from, to), 0).Min, new(Math.Abs(to - from), 2));
    }

    Rect Stroke(float x, float width)
    {
        float height = _text.Style.Size * 1.2f;
        return new(x, Bounds.Centre.Y - height / 2, width, height);
    }

    Rect Room => new(Bounds.Min + new Vector2(Padding.Left, Padding.Bottom), Vector2.Max(Vector2.Zero, Size - new Vector2(Padding.Width, Padding.Height)));

    /// <summary>Returns the upper left corner of the text, which is moved so that the caret can be seen.</summary>
    Vector2 Corner(TextBlock text) => new(Room.Left - _shift, Room.Centre.Y + text.Size.Y / 2);

    int IndexAt(Pointer pointer) => _text.IndexAt(FromScreen(pointer.Position) - Corner(_text));

    void Insert(string typed)
    {
        int from = Math.Min(_caret, _anchor), to = Math.Max(_caret, _anchor);
        var clean = new StringBuilder();
        foreach (var letter in typed.EnumerateRunes())
            if (!Rune.IsControl(letter)) clean.Append(letter);

        _draft = "";
        string added = clean.ToString(), rest = Text[..from] + Text[to..];
        int room = LongestText - new StringInfo(rest).LengthInTextElements;
        var letters = new StringInfo(added);
        if (letters.LengthInTextElements > room) added = room > 0 ? letters.SubstringByTextElements(0, room) : "";
        Text = Text[..from] + added + Text[to..];
        _text.Text = Text;
        _caret = _anchor = Math.Min(from + added.Length, Text.Length);
        ShowCaret();
    }

    void Delete(int way, bool whole)
    {
        if (_caret == _anchor) _anchor = Next(way, whole);
        Insert("");
    }

    void MoveTo(int place, bool select)
    {
        _caret = place;
        if (!select) _anchor = place;
        ShowCaret();
    }

    /// <summary>
    /// Returns the next place in one direction that lies between two letters, or between two words. A letter that consists of several
    /// characters is never torn apart.
    /// </summary>
    int Next(int way, bool whole)
    {
        int place = _caret;
        do
        {
            int[] starts = StringInfo.ParseCombiningCharacters(Text);
            place = way > 0
                ? Array.Find(starts, start => start > place) is var next and > 0 ? next : Text.Length
                : Math.Max(0, Array.FindLast(starts, start => start < place));
        }
        while (whole && place > 0 && place < Text.Length && !(Text[place - 1] == ' ' && Text[place] != ' '));

        return place;
    }

    void ShowCaret()
    {
        _blinksSince = Stage?.Now ?? 0;
        float caret = _text.CaretAt(ShownCaret).X, room = Room.Width;
        _shift = Math.Clamp(_shift, caret - room, caret);
        _shift = Math.Clamp(_shift, 0, Math.Max(0, _text.Size.X - room));
    }
}
