namespace Ostrevia.Game;

/// <summary>
/// Points at a button and presses it for the player's tap, which the arrow has taken. The button is looked up anew each time, since
/// its window may have gone or listed its cards again.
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

    /// <summary>Null while there is none that the player could press.</summary>
    protected abstract Button? FindButton();

    protected virtual void PointAt(Button button)
    {
        ArrowSetTarget(new(-100, 0));
        ArrowButton(ArrowType.Left, button);
    }

    /// <summary>For a button beside one that cancels: a tap on that must not count as a yes.</summary>
    protected void PointAtThisAlone(ArrowType type, Button button)
    {
        ArrowSetTarget(-Service.ArrowServiceUtils.GetButtonOffset(type, button), new(button.Width + Margin, button.Height + Margin));
        ArrowButton(type, button);
    }

    /// <summary>Is to finish the step, now or a moment later.</summary>
    protected virtual void Press(Button button)
    {
        button.Press();
        Finish();
    }
}

/// <summary>Points at a button of the window on top. A window that does not come is asked for twice more, and then the step is passed over.</summary>
public abstract class WindowButtonStep<TWindow>(ServiceContainer service, string stepName) : ButtonStep(service, stepName) where TWindow : WindowView
{
    const float SecondsForWindow = 3;
    const int MostOpenings = 2;

    float _missing;
    int _openings;

    /// <summary>The guide may speak above it for a moment.</summary>
    protected TWindow? Window => Service.WindowQueueController.OpenWindows.FirstOrDefault(open => open.GetView() is not DialogView)?.GetView() as TWindow;

    protected override void DoUpdate()
    {
        base.DoUpdate();
        _missing = Window is null ? _missing + DO_UPDATE_DELAY_TIME : 0;
        if (_missing <= SecondsForWindow) return;
        _missing = 0;

        // The player cannot close another window that has come in between: the screen is blocked.
        if (Service.WindowQueueController.TopWindow is { } other) other.GetModel().Close();
        else if (_openings++ < MostOpenings) OpenAgain();
        else Finish();
    }

    protected sealed override Button? FindButton() => Window is { IsWindowVisible.Value: true } window ? FindButton(window) : null;

    protected abstract Button? FindButton(TWindow window);

    protected abstract void OpenAgain();
}

/// <summary>Points at the button of a celebration once that has come in.</summary>
public abstract class RewardSceneStep<TWindow>(ServiceContainer service, string stepName) : WindowButtonStep<TWindow>(service, stepName)
    where TWindow : RewardSceneWindow
{
    protected override Button? FindButton(TWindow window) => window.IsAnimationCompleted ? window.ButtonOk : null;

    /// <summary>The player has the rewards already, so nothing is lost with the window.</summary>
    protected override void OpenAgain() => Finish();
}
