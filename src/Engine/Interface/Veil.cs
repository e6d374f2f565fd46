namespace Ostrevia.Engine;

/// <summary>Covers everything behind it with one colour, and stops the pointer.</summary>
public class Veil(Colour colour) : View
{
    Motion? _fade;

    public Colour Colour { get; set; } = colour;

    protected override bool IsSolid => true;

    /// <summary>
    /// Changes the opacity slowly, or at once when the time is 0 seconds. "done" is called at the end, but not if another fade begins before
    /// that.
    /// </summary>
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
