using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Shows how a window appears and disappears. If the direction changes halfway, the new motion begins where the window is, and only the last
/// callback is called. In low quality there is no motion.
/// </summary>
public abstract class WindowAnimationComponent(View view, float duration)
{
    Motion? _running;
    float _part;

    public float Duration { get; set; } = duration;

    protected View View => view;
    protected virtual Ease In => Eases.OutQuad;
    protected virtual Ease Out => Eases.OutQuad;

    public virtual void Show(Action? onComplete = null) => Go(1, In, onComplete);

    public virtual void Hide(Action? onComplete = null) => Go(0, Out, onComplete);

    /// <summary>
    /// Shows one moment of the motion. At 0 the window is gone, at 1 it has arrived. The value may go a little beyond these limits.
    /// </summary>
    protected abstract void Place(float part);

    void Go(float to, Ease ease, Action? onComplete)
    {
        _running?.Kill();
        bool isMoving = Duration > 0 && view is { IsOn: true, Stage.Display.Quality: Quality.High };
        Put(isMoving ? _part : to);
        if (isMoving) _running = view.Stage!.Tweens.To(() => _part, Put, to, Duration).Eased(ease).On(view).OnComplete(() => onComplete?.Invoke());
        else onComplete?.Invoke();
    }

    void Put(float part) => Place(_part = part);
}

public sealed class CanvasGroupAnimationComponent(View group, float duration = 0.2f) : WindowAnimationComponent(group, duration)
{
    protected override void Place(float part) => View.Opacity = part;
}

/// <summary>Makes the window grow a little beyond its size and then shrink to it, while everything around the window fades in.</summary>
public sealed class ScaleShowAnimationComponent(View board, View? around = null, float duration = 0.5f) : WindowAnimationComponent(board, duration)
{
    protected override Ease In => Eases.OutBack;
    protected override Ease Out => Eases.InBack;

    protected override void Place(float part)
    {
        View.Scale = new(Math.Max(0, part));
        if (around is not null) around.Opacity = Math.Clamp(part * 2, 0, 1);
    }
}

/// <summary>
/// Slides a view in from the right, by its own width. The view comes to rest in the place that it had when this animation was created.
/// </summary>
public sealed class SlideInShowAnimationComponent(View board, float duration = 0.5f) : WindowAnimationComponent(board, duration)
{
    readonly Vector2 _rest = board.Position;

    protected override Ease In => Eases.OutBack;
    protected override Ease Out => Eases.InBack;

    protected override void Place(float part)
    {
        View.Position = _rest + new Vector2((1 - part) * View.Width, 0);
        View.Opacity = Math.Clamp(part, 0, 1);
    }
}

/// <summary>Turns the window three times while it grows. No window uses this animation at present.</summary>
public sealed class CrazyAnimationComponent(View board, float duration = 0.5f) : WindowAnimationComponent(board, duration)
{
    protected override Ease In => Eases.InSine;
    protected override Ease Out => Eases.OutSine;

    protected override void Place(float part)
    {
        View.Rotation = 1080 * part;
        View.Scale = new(part);
    }
}
