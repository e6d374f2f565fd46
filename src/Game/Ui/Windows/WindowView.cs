namespace Ostrevia.Game;

/// <summary>
/// What a window looks like. Its frame brings title, ground and way out; heirs put their parts into <see cref="Body"/>
/// and keep those that the view model binds as fields.
/// </summary>
public abstract class WindowView : Canvas
{
    readonly Frame _frame;

    protected WindowView(Frame frame)
    {
        _frame = Add(frame);
        (Inset, Active) = (0, false);
    }

    /// <summary>From the end of its way in to the start of its way out.</summary>
    public ObservableBool IsWindowVisible { get; } = new();

    public bool IsFulScreen => _frame.IsFullScreen;
    public Button CloseButton => _frame.Close;
    public Label Title => _frame.Title;

    /// <summary>Beside the title.</summary>
    public Image Icon => _frame.Icon;

    public WindowAnimationComponent Animation => _frame.Animation;
    protected Container Body => _frame.Body;

    /// <summary>Keeps the order that it has, whatever lies below.</summary>
    public virtual bool HasOwnOrder => false;

    /// <summary>Off: the window is there, or gone, at once.</summary>
    public bool IsAnimated { get; set; } = true;

    public void Show(Action? onEnd = null)
    {
        if (IsWindowVisible.Value)
        {
            onEnd?.Invoke();
            return;
        }

        (Active, Visible) = (true, true);
        if (!IsAnimated) Animation.InstantShow();
        else Animation.Show(End);
        if (!IsAnimated) End();

        void End()
        {
            IsWindowVisible.Value = true;
            onEnd?.Invoke();
        }
    }

    public void Hide(Action? onEnd = null)
    {
        IsWindowVisible.Value = false;
        if (!IsAnimated || !IsOn) Animation.InstantHide();
        else Animation.Hide(End);
        if (!IsAnimated || !IsOn) End();

        void End()
        {
            Active = false;
            onEnd?.Invoke();
        }
    }
}
