namespace Ostrevia.Game;

/// <summary>
/// Points at a button. The arrow takes the player's tap, and the step then presses the button itself. The button is searched for anew each
/// time, since its window may have closed or created its cards again.
/// </summary>
public abstract class ButtonStep(ServiceContainer service, string stepName) : BaseTutorialStep(service, stepName)
{
    const float Margin = 24;

    Button? _button;
    bool _isPressed;

    protected override void Exec()
    {
        _button = null;
        _isPressed = false;
    }

    protected override void DoUpdate()
    {
        var button = _isPressed ? null : FindButton();
        if (button == _button) return;
        ArrowHide();
        _button = button;
        if (button is not null) PointAt(button);
    }

    protected override void Click()
    {
        if (FindButton() is not { } button) return;
        _isPressed = true;
        ArrowHide();
        Press(button);
    }

    /// <summary>Finds the button. Null while there is none that the player could press.</summary>
    protected abstract Button? FindButton();

    protected virtual void PointAt(Button button)
    {
        ArrowSetTarget(new(-100, 0));
        ArrowButton(ArrowType.Left, button);
    }

    /// <summary>Points at a button beside another one that cancels. A tap on that one must not count as a yes.</summary>
    protected void PointAtThisAlone(ArrowType type, Button button)
    {
        ArrowSetTarget(-Service.ArrowServiceUtils.GetButtonOffset(type, button), new(button.Width + Margin, button.Height + Margin));
        ArrowButton(type, button);
    }

    /// <summary>Presses the button. It has to finish the step, now or a moment later.</summary>
    protected virtual void Press(Button button)
    {
        button.Press();
        Finish();
    }
}

/// <summary>
/// Points at a button of the window on top. If that window does not appear, it is asked for twice more, and then the step is skipped.
/// </summary>
public abstract class WindowButtonStep<TWindow>(ServiceContainer service, string stepName) : ButtonStep(service, stepName) where TWindow : WindowView
{
    const float SecondsForWindow = 3;
    const int MostOpenings = 2;

    float _missing;
    int _openings;

    /// <summary>The window. The guide may speak above it for a moment, so it need not be on top.</summary>
    protected TWindow? Window => Service.WindowQueueController.OpenWindows.FirstOrDefault(open => open.GetView() is not DialogView)?.GetView() as TWindow;

    protected override void DoUpdate()
    {
        base.DoUpdate();
        _missing = Window is null ? _missing + DO_UPDATE_DELAY_TIME : 0;
        if (_missing <= SecondsForWindow) return;
        _missing = 0;

        // The player cannot close another window that has opened meanwhile, since the screen is blocked. So the step does it.
        if (Service.WindowQueueController.TopWindow is { } other) other.GetModel().Close();
        else if (_openings++ < MostOpenings) OpenAgain();
        else Finish();
    }

    protected sealed override Button? FindButton() => Window is { IsWindowVisible.Value: true } window ? FindButton(window) : null;

    protected abstract Button? FindButton(TWindow window);

    protected abstract void OpenAgain();
}

/// <summary>Points at the button of a celebration, as soon as the button has appeared.</summary>
public abstract class RewardSceneStep<TWindow>(ServiceContainer service, string stepName) : WindowButtonStep<TWindow>(service, stepName)
    where TWindow : RewardSceneWindow
{
    protected override Button? FindButton(TWindow window) => window.IsAnimationCompleted ? window.ButtonOk : null;

    /// <summary>The player already has the rewards, so nothing is lost when the window is gone.</summary>
    protected override void OpenAgain() => Finish();
}
