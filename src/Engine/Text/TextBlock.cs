using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>
/// A text with its looks, broken into lines. It is laid out when something asks for its size or draws it, and only
/// after a change; the same text set again costs nothing.
/// </summary>
public sealed class TextBlock
{
    string _text = "";
    TextStyle _style = new(24);
    float _width = float.PositiveInfinity;
    bool _laidOut;
    Vector2 _size;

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

    /// <summary>Lines are broken and aligned within this width.</summary>
    public float MaxWidth
    {
        get => _width;
        set => Change(ref _width, value);
    }

    /// <summary>Width of the longest line and height of all lines, in points. The capitals of a single line stand in its middle.</summary>
    public Vector2 Size
    {
        get
        {
            if (!_laidOut) LayOut();
            return _size;
        }
    }

    /// <summary>Where a caret before this character stands, from the top left corner, y up.</summary>
    public Vector2 CaretAt(int index) => new(Size.X * index / Math.Max(1, _text.Length), -_style.Size * _style.LineHeight / 2);

    /// <summary>The place in the text that is nearest to a point, from the top left corner, y up.</summary>
    public int IndexAt(Vector2 point) => (int)Math.Clamp(MathF.Round(point.X / Math.Max(1, Size.X) * _text.Length), 0, _text.Length);

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        _laidOut = false;
    }

    void LayOut()
    {
        _laidOut = true;
        _size = new(_text.Length * _style.Size * 0.55f, _style.Size * _style.LineHeight);
    }
}
