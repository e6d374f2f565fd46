using System.Numerics;

namespace Ostrevia.Game;

// Animations that show something on or beside a view, and do not change the view itself.

/// <summary>
/// Switches on a light, which stays on until the animation is hidden. Nothing else moves: the repetitions only decide when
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
