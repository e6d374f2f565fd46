namespace Ostrevia.Game;

/// <summary>
/// The view of a window. Its frame brings the title, the background and the button that closes the window. Derived classes put their parts into
/// <see cref="Body"/>. They have a field for each part that the view model binds.
/// </summary>
public abstract class WindowView : Canvas
{
    readonly Frame _frame;

    protected WindowView(Frame frame)
    {
        _frame = Add(frame);
        Inset = 0;
        Active = false;
    }

    /// <summary>Whether the window is fully visible: true from the end of its appearance until it begins to disappear.</summary>
    public ObservableBool IsWindowVisible { get; } = new();

    public bool IsFulScreen => _frame.IsFullScreen;
    public Button CloseButton => _frame.Close;
    public DragClose? BesidePanel => _frame.Beside;
    public Label Title => _frame.Title;

    /// <summary>The icon beside the title.</summary>
    public Image Icon => _frame.Icon;

    /// <summary>The picture behind a window that fills the screen.</summary>
    public Picture Sky { set => _frame.Ground?.Surface = value; }

    public WindowAnimationComponent Animation => _frame.Animation;
    protected Container Body => _frame.Body;

    /// <summary>The view that shows the sky of a window that fills the screen. What is added to it lies behind the body.</summary>
    protected View? Ground => _frame.Ground;

    /// <summary>Whether the scenes within the window are played. In low quality, scenes end as soon as they begin.</summary>
    protected bool IsAnimated => Stage is { Display.Quality: Quality.High };

    /// <summary>Whether the window sets its drawing order itself. Other windows are drawn in the order in which they were opened.</summary>
    public virtual bool HasOwnOrder => false;

    /// <summary>Ends a scene that is still playing, and returns true if there was one. The back key then leaves the window open.</summary>
    public virtual bool TrySkip() => false;

    public void Show(Action? onEnd = null)
    {
        if (IsWindowVisible.Value)
        {
            onEnd?.Invoke();
            return;
        }

        Active = true;
        Visible = true;
        TakesTaps = true;
        LayOutNow(); // listeners may measure the window as soon as they hear that it is visible
        Animation.Show(() =>
        {
            IsWindowVisible.Value = true;
            onEnd?.Invoke();
        });
    }

    /// <summary>Hides the window. From now on a click reaches whatever appears behind it.</summary>
    public void Hide(Action? onEnd = null)
    {
        IsWindowVisible.Value = false;
        TakesTaps = false;
        Animation.Hide(() =>
        {
            Active = false;
            onEnd?.Invoke();
        });
    }
}
