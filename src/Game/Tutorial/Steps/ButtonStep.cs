namespace Ostrevia.Game;

/// <summary>
/// Points at a button. The arrow takes the player's tap, and the step then presses the button. The button is searched for again and again,
/// since its window may have closed or created new buttons.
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

    /// <summary>Points at a button that has another button beside it, such as "Cancel". Only taps on the button itself count.</summary>
    protected void PointAtThisAlone(ArrowType type, Button button)
    {
        ArrowSetTarget(-Service.ArrowServiceUtils.GetButtonOffset(type, button), new(button.Width + Margin, button.Height + Margin));
        ArrowButton(type, button);
    }

    /// <summary>Presses the button, and finishes the step. A derived class may finish the step a moment later.</summary>
    protected virtual void Press(Button button)
    {
        button.Press();
        Finish();
    }
}

/// <summary>
/// Points at a button of a window. If the window does not appear, the step tries twice to open it. After that, the step is skipped.
/// </summary>
public abstract class WindowButtonStep<TWindow>(ServiceContainer service, string stepName) : ButtonStep(service, stepName) where TWindow : WindowView
{
    const float SecondsForWindow = 3;
    const int MostOpenings = 2;

    float _missing;

    /// <summary>How often the step has tried to open the window. A step that runs again goes on counting, so that no two steps repeat for ever.</summary>
    int _openings;

    /// <summary>The window. Null while it is not on top. A dialog of the guide above it does not matter.</summary>
    protected TWindow? Window => Service.WindowQueueController.OpenWindows.FirstOrDefault(open => open.GetView() is not DialogView)?.GetView() as TWindow;

    protected override void DoUpdate()
    {
        base.DoUpdate();
        _missing = Window is null ? _missing + DO_UPDATE_DELAY_TIME : 0;
        if (_missing <= SecondsForWindow) return;
        _missing = 0;

        // Another window may have opened meanwhile. The player cannot close it, since the screen is blocked, so the step closes it.
        if (Service.WindowQueueController.TopWindow is { } other) other.GetModel().Close();
        else if (_openings++ < MostOpenings) OpenAgain();
        else Finish();
    }

    protected sealed override Button? FindButton() => Window is { IsWindowVisible.Value: true } window ? FindButton(window) : null;

    protected abstract Button? FindButton(TWindow window);

    protected abstract void OpenAgain();
}

/// <summary>Points at the button of a window with rewards, as soon as the button has appeared.</summary>
public abstract class RewardSceneStep<TWindow>(ServiceContainer service, string stepName) : WindowButtonStep<TWindow>(service, stepName)
    where TWindow : RewardSceneWindow
{
    protected override Button? FindButton(TWindow window) => window.IsAnimationCompleted ? window.ButtonOk : null;

    /// <summary>Finishes the step when the window is gone, since the player already has the rewards.</summary>
    protected override void OpenAgain() => Finish();
}
