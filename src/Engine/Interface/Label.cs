using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A text. Where it does not fit into its rectangle it is drawn smaller, so that no language loses a letter.</summary>
public class Label : View
{
    const float SmallestScale = 0.5f;

    readonly TextBlock _block;
    float _scale;

    public Label(string text = "", TextStyle? style = null) => _block = new(text, style ?? new TextStyle(24));

    public string Text
    {
        get => _block.Text;
        set
        {
            if (_block.Text == value) return;
            _block.Text = value;
            TextChanged();
        }
    }

    public TextStyle Style
    {
        get => _block.Style;
        set
        {
            if (_block.Style == value) return;
            _block.Style = value;
            TextChanged();
        }
    }

    /// <summary>Replaces the colours of the style.</summary>
    public Colour? Tint { get; set; }

    /// <summary>Where the text stands in a larger rectangle: 0 at its bottom, 1 at its top.</summary>
    public float AlignY { get; set; } = 0.5f;

    /// <summary>The size of the text, known at once: in one line, or as wide as the label was made.</summary>
    public Vector2 TextSize => Measure(float.IsNaN(OwnSize.X) ? float.PositiveInfinity : OwnSize.X);

    public override bool Shrinks => _block.Style.Wraps || base.Shrinks;

    protected override bool IsSolid => false;

    protected override Vector2 Measure(float width)
    {
        _scale = 0;
        _block.MaxWidth = width;
        var size = _block.Size;
        return new(MathF.Ceiling(size.X), size.Y);
    }

    protected override void Resized()
    {
        base.Resized();
        _scale = 0;
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        if (_block.Text.Length == 0) return;
        FitIn();
        var bounds = Bounds;
        float free = bounds.Height - _block.Size.Y * _scale;
        painter.Pose = Matrix3x2.CreateScale(_scale) * Matrix3x2.CreateTranslation(bounds.Left, bounds.Top - free * (1 - AlignY)) * Pose;
        painter.Draw(_block, Vector2.Zero, Tint);
    }

    void TextChanged()
    {
        _scale = 0;
        ContentChanged();
    }

    /// <summary>Finds the largest scale, at most 1, at which the text fits.</summary>
    void FitIn()
    {
        if (_scale > 0) return;
        var room = Size;
        for (_scale = 1; ; _scale *= 0.95f)
        {
            _block.MaxWidth = room.X / _scale;
            var size = _block.Size * _scale;
            if ((size.X <= room.X + 1 && size.Y <= room.Y + 1) || _scale <= SmallestScale) return;
        }
    }
}
