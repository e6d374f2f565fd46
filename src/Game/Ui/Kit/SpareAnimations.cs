using System.Numerics;

namespace Ostrevia.Game;

// Nothing in the game uses the animations in this file at present.

public sealed class UIAnimationFade(View view, float duration = 0.2f) : UIAnimation(view)
{
    protected override Motion In(int count) => View.FadeTo(1, duration);
    protected override Motion Out() => View.FadeTo(0, duration);
}

/// <summary>Makes the view grow for a moment and swing back to its size.</summary>
public sealed class UIAnimationPunchScale(View view, float strength = 1, float duration = 0.25f, int loops = 2) : UIAnimation(view)
{
    protected override Motion In(int count)
    {
        View.Scale = Vector2.One;
        return Tweens.Punch(() => new(View.Scale, 0), scale => View.Scale = new(scale.X, scale.Y), new(strength, strength, 0), duration)
            .Looped(loops)
            .OnKill(() => View.Scale = Vector2.One);
    }
}

/// <summary>Lets the view grow to one size when it is shown, and shrink to another when it is hidden.</summary>
public sealed class UIAnimationResize(View view, Vector2 shown, Vector2 hidden, float duration = 0.3f) : UIAnimation(view)
{
    protected override Motion In(int count) => ResizeTo(shown);
    protected override Motion Out() => ResizeTo(hidden);

    Motion ResizeTo(Vector2 size) => Tweens.To(() => View.Size, value => View.Size = value, size, duration).Eased(Eases.Linear);
}

/// <summary>Shrinks the view as if it were wiped away. Afterwards the view has its full size again, for its next content.</summary>
public sealed class UIAnimationSwipe(View view, float duration = 1) : UIAnimation(view)
{
    protected override Motion In(int count) => View.ScaleTo(0, duration).OnComplete(() => View.Scale = Vector2.One);
}

/// <summary>
/// Switches on a light, which stays on until the animation is hidden. The repetitions cannot be seen: they only decide when
/// <see cref="UIAnimation.Show"/> calls back.
/// </summary>
public sealed class UIAnimationHalo(View halo, float duration = 1) : UIAnimation(halo)
{
    protected override bool Repeats => true;

    protected override Motion In(int count)
    {
        View.Active = true;
        return Tweens.Sequence().Pause(duration).Looped(count);
    }

    protected override Motion Out()
    {
        View.Active = false;
        return base.Out();
    }
}

/// <summary>Marks a task as done.</summary>
public sealed class UIAnimationQuestComplite(View mark) : UIAnimation(mark)
{
    protected override Motion In(int count)
    {
        View.Active = true;
        return base.Out();
    }

    protected override Motion Out()
    {
        View.Active = false;
        return base.Out();
    }
}

/// <summary>Waits until an effect, such as sparks, is over. The effect itself plays while its view is active.</summary>
public sealed class UIAnimationFxEffect(View effect, float duration = 1) : UIAnimation(effect)
{
    const float Margin = 5;

    /// <summary>Puts the effect behind everything in a view, and lets it reach a little beyond the view's edges.</summary>
    public void SetRectTransform(View parent)
    {
        parent.Add(View).SiblingIndex = 0;
        View.Inset = -Margin;
    }

    protected override Motion In(int count) => Tweens.Call(duration, () => { });
}

/// <summary>Lets a view fly from the place of one view to the place of another. The flying view is visible only on its way.</summary>
public sealed class UITransitionAnimation : UIAnimation
{
    readonly View _from, _to;
    readonly float _duration;

    public UITransitionAnimation(View traveller, View from, View to, float duration = 1) : base(traveller)
    {
        (_from, _to, _duration) = (from, to, duration);
        traveller.Active = false;
    }

    protected override Motion In(int count)
    {
        View.ScreenPosition = _from.ScreenBounds.Centre;
        View.Active = true;
        return View.MoveToScreen(_to.ScreenBounds.Centre, _duration).OnComplete(() => View.Active = false);
    }
}

/// <summary>Unrolls the card of a rating: its title grows from a line, then its content slides out below.</summary>
/// <param name="hidden">the place in which the content hides</param>
/// <param name="shown">the place in which the content comes to rest</param>
public sealed class UIAnimationCurtainRatingCard(View card, View title, View content, Vector2 hidden, Vector2 shown, float duration = 1) : UIAnimation(card)
{
    static readonly Vector2 Line = new(0, 1);

    protected override Motion In(int count)
    {
        content.Position = hidden;
        title.Scale = Line;
        return Tweens.Sequence()
            .Append(title.ScaleTo(1, duration))
            .Join(View.FadeTo(1, duration))
            .Append(content.MoveTo(shown, duration).Eased(Eases.Linear));
    }

    protected override Motion Out() => Tweens.Sequence()
        .Append(content.MoveTo(hidden, duration).Eased(Eases.Linear))
        .Append(title.ScaleTo(Line, duration))
        .Join(View.FadeTo(0, duration));
}

/// <summary>Shows the panel of a rating in place of the window's header and of the button that has opened the panel.</summary>
public sealed class UIAnimationCurtainTruckRating(
    View ratingPanel, View background, View windowHeader, View ratingButton, float fade = 0.4f, float scale = 0.2f) : UIAnimation(ratingPanel)
{
    protected override Motion In(int count)
    {
        background.Scale = Vector2.Zero;
        View.Opacity = 0;
        return Turn(isShown: true);
    }

    protected override Motion Out() => Turn(isShown: false);

    Sequence Turn(bool isShown)
    {
        int rating = isShown ? 1 : 0, rest = 1 - rating;
        return Tweens.Sequence()
            .Append(View.FadeTo(rating, fade))
            .Join(windowHeader.FadeTo(rest, fade))
            .Join(ratingButton.FadeTo(rest, fade))
            .Join(background.ScaleTo(rating, scale));
    }
}
