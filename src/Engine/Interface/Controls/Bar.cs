using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>A bar that shows how much of something there is.</summary>
public class Bar : View
{
    readonly float _inset;
    Motion? _moving;
    Image? _head;
    float _part;

    /// <param name="inset">how far the filling lies inside the track, in points</param>
    public Bar(Picture track, Picture filling, float inset = 0) => (Surface, Filling, _inset) = (track, filling, inset);

    public Picture Filling { get; set; }
    public Colour Tint { get; set; } = Colour.White;

    /// <summary>A picture at the end of the filling, such as an aircraft. It moves with the filling.</summary>
    public Image Head => _head ??= Add(new Image { At = Corner.Left, Pivot = Corner.Middle, Rotation = -45, Solid = false });

    /// <summary>Whether the bar never goes back: it then ignores a smaller share than the one it shows, until it is cleared.</summary>
    public bool OnlyForward { get; set; }

    /// <summary>How much of the bar is filled, from 0 to 1.</summary>
    public float Part
    {
        get => _part;
        set
        {
            _moving?.Kill();
            Show(value);
        }
    }

    public void Clear()
    {
        _moving?.Kill();
        _part = 0;
        PlaceHead();
    }

    public void MoveTo(float part, float seconds = 0.4f)
    {
        _moving?.Kill();
        _moving = Stage?.Tweens.To(() => _part, Show, part, seconds).On(this);
        if (_moving is null) Show(part);
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        painter.Draw(Filling, Bounds.Grow(-_inset), Tint, Fill.Bar(_part));
    }

    protected override void Resized()
    {
        base.Resized();
        PlaceHead();
    }

    void Show(float part)
    {
        if (part >= _part || (!OnlyForward && !float.IsNaN(part))) _part = Math.Clamp(part, 0, 1);
        PlaceHead();
    }

    void PlaceHead()
    {
        if (_head is null) return;
        _head.Size = new(Height * 1.8f);
        _head.Position = new Vector2(Width * _part, 0);
    }
}
