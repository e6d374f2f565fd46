using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A text. Where it does not fit into its rectangle it is drawn smaller, so that no language loses a letter.</summary>
public class Label : View
{
    /// <summary>Smaller letters are hard to read. They grow in a small window, though not further than the layouts have room.</summary>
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

    /// <summary>The text as it is read, without its tags.</summary>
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

    /// <summary>Replaces the colours of the style.</summary>
    public Colour? Tint { get; set; }

    /// <summary>Where the text stands in a larger rectangle: 0 at its bottom, 1 at its top.</summary>
    public float AlignY { get; set; } = 0.5f;

    /// <summary>The size of the text, known at once: in one line, or as wide as the label was made.</summary>
    public Vector2 TextSize => Measure(float.IsNaN(OwnSize.X) ? float.PositiveInfinity : OwnSize.X);

    /// <summary>The size in which its letters are seen, when it had to be made smaller to fit.</summary>
    public float SeenTextSize
    {
        get
        {
            FitInto(Size.X, Size.Y);
            return _block.Style.Size * _block.Scale;
        }
    }

    /// <summary>A line that gives way in a row that is too short, and is drawn smaller then: titles, texts of buttons.</summary>
    public bool Narrows { get; init; }

    public override bool Shrinks => Narrows || _block.Style.Wraps || base.Shrinks;

    protected override bool IsSolid => false;

    /// <summary>The fewer pixels a point has, the more points a letter needs to be read.</summary>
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
