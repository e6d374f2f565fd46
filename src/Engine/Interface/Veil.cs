namespace Ostrevia.Engine;

/// <summary>One colour over all that lies behind, which the pointer does not pass.</summary>
public class Veil(Colour colour) : View
{
    Motion? _fade;

    public Colour Colour { get; set; } = colour;

    protected override bool IsSolid => true;

    /// <summary>In no time it is there at once. A fade that is cut short by another one tells nobody.</summary>
    public void FadeTo(float opacity, float seconds, Action? done = null)
    {
        _fade?.Kill();
        _fade = seconds > 0 ? Stage?.Tweens.To(() => Opacity, value => Opacity = value, opacity, seconds).Eased(Eases.Linear).On(this) : null;
        if (_fade is not null)
        {
            if (done is not null) _fade.OnComplete(done);
            return;
        }

        Opacity = opacity;
        done?.Invoke();
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        painter.Draw(Bounds, Colour);
    }
}
