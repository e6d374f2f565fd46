using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Shows a text. A text that does not fit into its rectangle is drawn smaller, so that nothing is cut off in any language.</summary>
public class Label : View
{
    /// <summary>
    /// Letters of fewer pixels than the first number are hard to read, so they grow in a small window. They never grow beyond the second
    /// number, which is in points, because the layouts have no room for more.
    /// </summary>
    const float LeastPixels = 12, MostPoints = 22.5f;

    readonly TextBlock _block;

    public Label(string text = "", TextStyle? style = null) => _block = new(text, style ?? new TextStyle(24));

    public string Text
    {
        get => _block.Text;
        set
        {
            if (_block.Text == value) return;
            _block.Text = value;
            ContentChanged();
        }
    }

    /// <summary>The text as the player reads it, without its tags.</summary>
    public string PlainText => TextTags.Read(_block.Text, _block.Style, []);

    public TextStyle Style
    {
        get => _block.Style;
        set
        {
            if (_block.Style == value) return;
            _block.Style = value;
            ContentChanged();
        }
    }

    /// <summary>A colour that replaces the colour of the style. Words with a colour of their own keep it.</summary>
    public Colour? Tint { get; set; }

    /// <summary>The height at which the text stands in a taller rectangle: 0 at the bottom, 1 at the top.</summary>
    public float AlignY { get; set; } = 0.5f;

    /// <summary>
    /// The size of the text, which is known even before the layout. The text is measured in one line, or within the width that code has set.
    /// </summary>
    public Vector2 TextSize => Measure(float.IsNaN(OwnSize.X) ? float.PositiveInfinity : OwnSize.X);

    /// <summary>The size of the letters in points, after they were made smaller to fit, or larger to be readable.</summary>
    public float SeenTextSize
    {
        get
        {
            FitInto(Size.X, Size.Y);
            return _block.Style.Size * _block.Scale;
        }
    }

    /// <summary>
    /// Whether the label becomes narrower, with smaller letters, when its row is too short. This suits titles and the texts of buttons.
    /// </summary>
    public bool Narrows { get; init; }

    public override bool Shrinks => Narrows || _block.Style.Wraps || base.Shrinks;

    protected override bool IsSolid => false;

    /// <summary>Adapts the size of the letters to the window: the fewer pixels a point has, the more points a letter needs.</summary>
    internal void FollowScreen()
    {
        float leastSize = Math.Min(LeastPixels / Stage!.Device.PixelsPerPoint, MostPoints);
        if (_block.LeastSize == leastSize) return;
        bool changes = Math.Max(_block.LeastSize, leastSize) > _block.Style.Size;
        _block.LeastSize = leastSize;
        if (changes) ContentChanged();
    }

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        FollowScreen();
    }

    protected override Vector2 Measure(float width)
    {
        FitInto(width, float.PositiveInfinity);
        var size = _block.Size;
        return new(MathF.Ceiling(size.X), size.Y);
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (_block.Text.Length == 0) return;
        var bounds = Bounds;
        FitInto(bounds.Width, bounds.Height);
        float free = bounds.Height - _block.Size.Y;
        painter.Draw(_block, new(bounds.Left, bounds.Top - free * (1 - AlignY)), Tint);
    }

    void FitInto(float width, float height)
    {
        (_block.MaxWidth, _block.MaxHeight) = (width, height);
        _block.IsJapanese = Stage is { Display.IsJapanese: true };
    }
}
