namespace Ostrevia.Engine;

/// <summary>Shows how much of something there is, on its surface.</summary>
public class Bar : View
{
    Motion? _moving;
    float _part;

    public Picture? Filling { get; set; }

    /// <summary>Between the edge of the surface and the filling.</summary>
    public float Margin { get; set; } = 3;

    /// <summary>Rides at the end of the filling.</summary>
    public Picture? Head { get; set; }

    /// <summary>A smaller part is ignored, until the bar is cleared.</summary>
    public bool OnlyForward { get; set; }

    /// <summary>0 to 1.</summary>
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
        var room = Bounds.Grow(-Margin);
        if (Filling is not null) painter.Draw(Filling, room, fill: Fill.Bar(_part));
        if (Head is null) return;
        var size = Head.Size * (Bounds.Height * 1.6f / Head.Size.Y);
        painter.Draw(Head, new(new(room.Left + room.Width * _part - size.X / 2, room.Centre.Y - size.Y / 2), size));
    }

    void Show(float part)
    {
        if (part >= _part || (!OnlyForward && !float.IsNaN(part))) _part = Math.Clamp(part, 0, 1);
    }
}
