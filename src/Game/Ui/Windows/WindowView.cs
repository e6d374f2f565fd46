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
        Inset = 0;
        Active = false;
    }

    /// <summary>From the end of its way in to the start of its way out.</summary>
    public ObservableBool IsWindowVisible { get; } = new();

    public bool IsFulScreen => _frame.IsFullScreen;
    public Button CloseButton => _frame.Close;
    public DragClose? BesidePanel => _frame.Beside;
    public Label Title => _frame.Title;

    /// <summary>Beside the title.</summary>
    public Image Icon => _frame.Icon;

    /// <summary>Behind a window that fills the screen.</summary>
    public Picture Sky { set => _frame.Ground?.Surface = value; }

    public WindowAnimationComponent Animation => _frame.Animation;
    protected Container Body => _frame.Body;

    /// <summary>Carries the sky of a window that fills the screen; what is added to it lies behind the body.</summary>
    protected View? Ground => _frame.Ground;

    /// <summary>False at low quality: scenes within a window then end as soon as they begin.</summary>
    protected bool IsAnimated => Stage is { Display.Quality: Quality.High };

    /// <summary>Keeps the order that it has, whatever lies below.</summary>
    public virtual bool HasOwnOrder => false;

    /// <summary>The back key first ends a scene that still plays; true when there was one.</summary>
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
        LayOutNow(); // whoever hears that it is visible may measure it
        Animation.Show(() =>
        {
            IsWindowVisible.Value = true;
            onEnd?.Invoke();
        });
    }

    /// <summary>A click on what comes to light behind it already counts.</summary>
    public void Hide()
    {
        IsWindowVisible.Value = false;
        TakesTaps = false;
        Animation.Hide(() => Active = false);
    }
}
