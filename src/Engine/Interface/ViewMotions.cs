using System.Numerics;

namespace Ostrevia.Engine;

/// <summary>Moves views over time. Each motion belongs to its view, so that all motions of a view can be ended together.</summary>
public static class ViewMotions
{
    public static Motion MoveTo(this View view, Vector2 position, float seconds) =>
        Tweens(view).To(() => view.Position, value => view.Position = value, position, seconds).On(view);

    /// <summary>Moves the view to a point of the screen, wherever its parent is.</summary>
    public static Motion MoveToScreen(this View view, Vector2 point, float seconds) =>
        Tweens(view).To(() => view.ScreenPosition, value => view.ScreenPosition = value, point, seconds).On(view);

    public static Motion ScaleTo(this View view, float scale, float seconds) => view.ScaleTo(new Vector2(scale), seconds);

    public static Motion ScaleTo(this View view, Vector2 scale, float seconds) =>
        Tweens(view).To(() => view.Scale, value => view.Scale = value, scale, seconds).On(view);

    /// <summary>Turns the view to an angle by the shorter way.</summary>
    public static Motion TurnTo(this View view, float degrees, float seconds) =>
        Tweens(view)
            .Along(() => view.Rotation, value => view.Rotation = value, seconds, (from, part) => from + MathF.IEEERemainder(degrees - from, 360) * part)
            .On(view);

    /// <summary>Turns the view by an angle, which may be several turns.</summary>
    public static Motion TurnBy(this View view, float degrees, float seconds) =>
        Tweens(view).Along(() => view.Rotation, value => view.Rotation = value, seconds, (from, part) => from + degrees * part).On(view);

    public static Motion FadeTo(this View view, float opacity, float seconds) =>
        Tweens(view).To(() => view.Opacity, value => view.Opacity = value, opacity, seconds).On(view);

    /// <summary>Ends all motions of the view. The view stays where it is.</summary>
    public static void StopMotions(this View view) => view.Stage?.Tweens.KillAll(view);

    static Tweens Tweens(View view) =>
        view.Stage?.Tweens ?? throw new InvalidOperationException($"{view.GetType().Name} \"{view.Name}\" cannot move before it is on a stage.");
}
