namespace Ostrevia.Game;

/// <summary>
/// Lets a model start and end an animation of its view. While no animation is bound, nothing happens, and no callback is called.
/// </summary>
public sealed class UIAnimationProvider
{
    public event Action<Action?>? OnShowAnimation;
    public event Action<Action?>? OnHideAnimation;

    public void AnimationShow(Action? callback = null) => OnShowAnimation.CallEach(callback);

    public void AnimationHide(Action? callback = null) => OnHideAnimation.CallEach(callback);
}

public sealed class UIAnimationBinder(UIAnimationProvider provider, IUIAnimation animation) : IZCBinder
{
    public void Bind()
    {
        provider.OnShowAnimation += Show;
        provider.OnHideAnimation += animation.Hide;
    }

    public void Unbind()
    {
        provider.OnShowAnimation -= Show;
        provider.OnHideAnimation -= animation.Hide;
        animation.EndIfEndless();
    }

    void Show(Action? callback) => animation.Show(callback);
}

/// <summary>Plays an animation while a value is true. A second true starts the animation anew; a second false does nothing.</summary>
public sealed class UIAnimationReceiver(IUIAnimation animation) : IZCContentReceiver<bool>
{
    public void SetContent(bool isShown)
    {
        if (isShown) animation.Show();
        else if (animation.IsShown is true) animation.Hide();
    }
}

/// <summary>Plays an animation while a value is true. A repeating animation also ends when the window closes.</summary>
public sealed class AnimatedWhileBinder(IZCObservable<bool> value, IUIAnimation animation) : IZCBinder
{
    readonly BoolBinder _value = new(value, new UIAnimationReceiver(animation));

    public void Bind() => _value.Bind();

    public void Unbind()
    {
        _value.Unbind();
        animation.EndIfEndless();
    }
}

/// <summary>Switches a view on and off, with an animation each time.</summary>
public sealed class AnimatedVisibilityReceiver(View view, IUIAnimation animation) : IZCContentReceiver<bool>
{
    bool _isShown = view.Active && animation.IsShown is not false;

    public void SetContent(bool isShown)
    {
        if (isShown == _isShown) return;
        _isShown = isShown;
        if (isShown)
        {
            view.Active = true;
            animation.Show();
        }
        else
        {
            animation.Hide(() => view.Active = false);
        }
    }
}
