using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A small motion in a view, which the model starts and ends. The view of a closed window is used again for later windows, and its animations
/// with it.
/// </summary>
public interface IUIAnimation
{
    /// <summary>
    /// Whether the last request was to show the animation. False after a request to hide it, and null before the first request.
    /// </summary>
    bool? IsShown { get; }

    /// <summary>Hides a repeating animation that is shown. Any other animation stays as it is.</summary>
    void EndIfEndless();

    /// <param name="countOfIteration">
    /// how many motions a repeating animation makes, such as 6 for a shine that appears and fades three times; -1 repeats them until the
    /// animation is hidden
    /// </param>
    void Show(Action? callback = null, int countOfIteration = Motion.Endless);

    void Hide(Action? callback = null);
}

/// <summary>The base of all animations. A new request ends the motion of the last request, whose callback is then not called.</summary>
public abstract class UIAnimation(View view) : IUIAnimation
{
    Motion? _running;

    public bool? IsShown { get; private set; }

    /// <summary>Whether the animation repeats its motion while it is shown. Other animations move once and come to rest.</summary>
    protected virtual bool Repeats => false;

    protected View View => view;
    protected Tweens Tweens => view.Stage!.Tweens;

    public void Show(Action? callback = null, int countOfIteration = Motion.Endless)
    {
        IsShown = true;
        Play(() => In(countOfIteration), callback);
    }

    public void Hide(Action? callback = null)
    {
        IsShown = false;
        Play(Out, callback);
    }

    public void EndIfEndless()
    {
        if (Repeats && IsShown is true) Hide();
    }

    protected abstract Motion In(int count);

    protected virtual Motion Out() => Tweens.Call(0, () => { });

    void Play(Func<Motion> begin, Action? callback)
    {
        _running?.Kill();
        _running = view.Stage is null ? null : begin().On(view);
        if (callback is null) return;
        if (_running is null) callback();
        else _running.OnComplete(callback);
    }
}

/// <summary>Lets a view grow quickly when it is shown, and shrink away when it is hidden.</summary>
public sealed class UIAnimationBubble(View view, float durationUp = 0.2f, float durationDown = 0.1f) : UIAnimation(view)
{
    protected override Motion In(int count)
    {
        View.Scale = Vector2.Zero;
        return View.ScaleTo(1, durationUp).Eased(Eases.InOutCubic);
    }

    protected override Motion Out() => View.ScaleTo(0, durationDown).Eased(Eases.InOutCubic);
}

/// <summary>
/// Lets a view grow from its present size when it is shown, and shrink away when it is hidden. This suits views that may be shown again before
/// they are gone.
/// </summary>
public sealed class UIBulletAnimation(View view, float duration = 0.1f) : UIAnimation(view)
{
    protected override Motion In(int count) => View.ScaleTo(1, duration);
    protected override Motion Out() => View.ScaleTo(0, duration);
}

/// <summary>Slides a view in to its place, and out again. Its place is where the view stood when the animation was first used.</summary>
/// <param name="offset">the way from that place to where the view hides</param>
public sealed class UIAnimationSlide(View view, Vector2 offset, float duration = 0.3f) : UIAnimation(view)
{
    Vector2? _rest;

    protected override Motion In(int count)
    {
        _rest ??= View.Position;
        View.Position = _rest.Value + offset;
        return View.MoveTo(_rest.Value, duration);
    }

    protected override Motion Out() => View.MoveTo((_rest ??= View.Position) + offset, duration);
}

/// <summary>Lets a ring of light appear and fade around a button or a card that the player should notice.</summary>
public sealed class UIAnimationShine : UIAnimation
{
    readonly View _light;

    public UIAnimationShine(View button) : base(button) =>
        _light = button.Add(new View { Inset = -10, Surface = Backgrounds.Ring(), Opacity = 0, TakesTaps = false });

    protected override bool Repeats => true;

    protected override Motion In(int count)
    {
        _light.Opacity = 0;
        return _light.FadeTo(1, 0.5f).Eased(Eases.InOutSine).Looped(count, backAndForth: true);
    }

    protected override Motion Out() => _light.FadeTo(0, 0.1f);
}

/// <summary>Lets a view grow and shrink twice, like a heartbeat. After a pause, the animation begins again, until it is hidden.</summary>
public sealed class UIAnimationScaleUp(View view, float beat = 0.15f, float rest = 2) : UIAnimation(view)
{
    protected override bool Repeats => true;

    protected override Motion In(int count) =>
        Tweens.Sequence().Append(View.ScaleTo(1.25f, beat).Looped(4, backAndForth: true)).Pause(2 * rest).Looped();

    protected override Motion Out() => View.ScaleTo(1, beat);
}

/// <summary>Shakes the view from side to side. Then the view stands where it did before.</summary>
public sealed class UIAnimationShake(View view, float strength = 12, float duration = 0.5f) : UIAnimation(view)
{
    protected override Motion In(int count)
    {
        var rest = View.Position;
        return Tweens.Shake(() => new(rest, 0), place => View.Position = new(place.X, place.Y), new(strength, 0, 0), duration)
            .OnKill(() => View.Position = rest);
    }
}

/// <summary>Turns an hourglass over again and again, with a pause after each turn.</summary>
public sealed class UIAnimationHourGlass(View view, float turn = 0.2f, float rest = 0.8f) : UIAnimation(view)
{
    protected override bool Repeats => true;

    protected override Motion In(int count)
    {
        View.Rotation = 0;
        return Tweens.Sequence().Append(View.TurnBy(-180, turn)).Pause(rest).Looped(count);
    }

    protected override Motion Out() => View.TurnTo(0, 0);
}

/// <summary>Turns the beam of a radar. Two dots light up when the beam passes them.</summary>
public sealed class UIAnimationRadar(View beam, View first, View second, float duration = 4) : UIAnimation(beam)
{
    protected override bool Repeats => true;

    protected override Motion In(int count)
    {
        Rest();
        float quarter = duration / 4;
        Tweens.Sequence().Pause(quarter).Append(first.FadeTo(1, quarter)).Append(first.FadeTo(0, quarter)).Pause(quarter).Looped(count).On(first);
        Tweens.Sequence().Append(second.FadeTo(0, quarter)).Pause(2 * quarter).Append(second.FadeTo(1, quarter)).Looped(count).On(second);
        return View.TurnBy(-360, duration).Eased(Eases.Linear).Looped(count);
    }

    protected override Motion Out()
    {
        Rest();
        return base.Out();
    }

    void Rest()
    {
        first.StopMotions();
        second.StopMotions();
        View.Rotation = first.Opacity = 0;
        second.Opacity = 1;
    }
}

/// <summary>An icon that flies from one view to another.</summary>
public sealed record AnimationContent(View From, View To, Picture? Icon, Action? OnAnimationEnd = null);

/// <summary>Lets an icon fly in an arc whenever the model asks for it. The icon gets smaller on its way.</summary>
public sealed class UIAnimationArcMovement(Image icon, float duration = 0.5f) : IZCContentReceiver<AnimationContent?>
{
    public void SetContent(AnimationContent? content)
    {
        if (content is null || icon.Stage is not { } stage) return;
        var to = content.To.ScreenBounds.Centre;
        icon.StopMotions();
        icon.Picture = content.Icon;
        icon.Active = true;
        icon.Scale = Vector2.One;
        icon.ScreenPosition = content.From.ScreenBounds.Centre;
        icon.ScaleTo(0.2f, duration);
        stage.Tweens.To(() => icon.ScreenPosition.X, x => icon.ScreenPosition = icon.ScreenPosition with { X = x }, to.X, duration)
            .Eased(Eases.OutQuad)
            .On(icon);
        stage.Tweens.To(() => icon.ScreenPosition.Y, y => icon.ScreenPosition = icon.ScreenPosition with { Y = y }, to.Y, duration)
            .Eased(Eases.InQuad)
            .On(icon).OnComplete(() =>
        {
            icon.Active = false;
            content.OnAnimationEnd?.Invoke();
        });
    }
}
