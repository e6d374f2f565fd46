using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A text with its style, broken into lines. It is laid out when somebody asks for its size or draws it, and only after a change. Setting the
/// same text again costs nothing.
/// </summary>
public sealed class TextBlock
{
    const float SmallestScale = 0.5f, SmallerStep = 0.95f;

    readonly List<TextGlyph> _glyphs = [];
    readonly List<TextLine> _lines = [];
    string _text = "";
    TextStyle _style = new(24);
    float _width = float.PositiveInfinity;
    float _height = float.PositiveInfinity;
    float _leastSize;
    bool _isJapanese;
    bool _laidOut;
    Vector2 _size;
    float _scale = 1;

    public TextBlock() { }

    public TextBlock(string text, TextStyle style) => (_text, _style) = (text, style);

    public string Text
    {
        get => _text;
        set => Change(ref _text, value ?? "");
    }

    public TextStyle Style
    {
        get => _style;
        set => Change(ref _style, value);
    }

    /// <summary>
    /// The width within which lines are broken and aligned. If the style does not break lines, a text that is too wide gets smaller letters
    /// instead.
    /// </summary>
    public float MaxWidth
    {
        get => _width;
        set => Change(ref _width, value);
    }

    /// <summary>
    /// The height that the text may have. If a text is too long, its letters get smaller, but never smaller than half their size.
    /// </summary>
    public float MaxHeight
    {
        get => _height;
        set => Change(ref _height, value);
    }

    /// <summary>The size below which letters are hard to read. Smaller letters grow up to this size where there is room.</summary>
    public float LeastSize
    {
        get => _leastSize;
        set => Change(ref _leastSize, value);
    }

    /// <summary>Whether the game speaks Japanese, see <see cref="Display.IsJapanese"/>.</summary>
    public bool IsJapanese
    {
        get => _isJapanese;
        set => Change(ref _isJapanese, value);
    }

    /// <summary>
    /// The width of the longest line and the height of all lines, in points. In a single line, the capitals stand in the middle of the height.
    /// </summary>
    public Vector2 Size
    {
        get
        {
            LayOut();
            return _size;
        }
    }

    /// <summary>By how much the text was made smaller to fit, or larger to be readable. 1 is the size of its style.</summary>
    public float Scale
    {
        get
        {
            LayOut();
            return _scale;
        }
    }

    internal List<TextGlyph> Glyphs
    {
        get
        {
            LayOut();
            return _glyphs;
        }
    }

    internal List<TextLine> Lines => _lines;

    /// <summary>
    /// Returns the place of a caret before this character, in the middle of the line's height. The place is measured from the top left corner
    /// of the text, and y points up. This works only for texts whose style reads no tags.
    /// </summary>
    public Vector2 CaretAt(int index)
    {
        LayOut();
        var (found, on) = (default(TextGlyph) with { Character = -1 }, _lines[0]);
        foreach (var line in _lines)
        {
            for (int i = line.Start; i < line.End; i++)
                if (_glyphs[i].Advance > 0 && _glyphs[i].Character <= index && _glyphs[i].Character > found.Character)
                    (found, on) = (_glyphs[i], line);
        }

        bool atLeft = found.RightToLeft != (found.Character == index);
        float x = found.Character < 0 ? on.X : atLeft ? found.X : found.X + found.Advance;
        return new(x, on.Baseline + on.Size * TextLayout.HalfCapital);
    }

    /// <summary>
    /// Finds the index in the text whose caret is nearest to a point. The point is measured from the top left corner of the text, and y points
    /// up.
    /// </summary>
    public int IndexAt(Vector2 point)
    {
        int nearest = 0;
        float least = float.PositiveInfinity;
        for (int i = 0; i <= _text.Length; i++)
        {
            var way = CaretAt(i) - point;
            float distance = MathF.Abs(way.X) + MathF.Abs(way.Y) * 10;
            if (distance < least) (nearest, least) = (i, distance);
        }

        return nearest;
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _laidOut = false;
    }

    void LayOut()
    {
        if (_laidOut) return;
        _laidOut = true;
        for (float scale = _leastSize / _style.Size; scale > 1; scale *= SmallerStep)
            if (FitsLarger(scale)) return;
        for (float scale = 1; !Fits(scale) && scale * SmallerStep >= SmallestScale;) scale *= SmallerStep;
    }

    /// <summary>Whether larger letters still fit. They must not take another line, for which a card seldom has room.</summary>
    bool FitsLarger(float scale)
    {
        Fits(1);
        int lines = _lines.Count;
        return Fits(scale) && _lines.Count <= lines;
    }

    bool Fits(float scale)
    {
        var layout = TextLayout.Shared;
        var (width, height) = layout.LayOut(_text, _style, _isJapanese, scale, _width, _glyphs, _lines);
        (_size, _scale) = (new(width, height), scale);
        return width <= _width + 1 && height <= _height + 1 && !(layout.HasCutWord && float.IsFinite(_height));
    }
}
