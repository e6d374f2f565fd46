/*
 * Keeps the state of the work block in observables, which the binders copy to the view, so callers
 * only ever touch the model. Show sets what stays the same during a piece of work: name, picture
 * and click action. ShowState sets what changes as time passes, and can be called again and again
 * without touching the rest. Only Show makes the block visible, so ShowState alone leaves a hidden
 * block hidden.
 */
namespace Ostrevia.Game;

/// <summary>Shows what a building produces or a school teaches, and how much of it is done.</summary>
public sealed class WorkBlockModel(ILocalizationService texts)
{
    public ObservableBool Visibility { get; } = new();
    public ObservableString Caption { get; } = new();

    /// <summary>A text such as "Ready in" or "In training".</summary>
    public ObservableString Status { get; } = new();

    public ObservableString TimerText { get; } = new();
    public ObservableColor TimerColor { get; } = new(Palette.Ink);
    public ObservableFloat Progress { get; } = new();
    public ObservableSprite Icon { get; } = new();
    /// <summary>
    /// Neither Show nor ShowState resets this or TimerColor, so a value set from outside stays
    /// until it is set again.
    /// </summary>
    public ObservableFloat IconAlpha { get; } = new(1);
    public ObservableColor IconBackColor { get; } = new(WorkRings.Working);
    public UIViewButtonReceiver IconButton { get; } = new();

    /// <param name="work">the entity that gives the name</param>
    /// <param name="product">the entity that gives the picture</param>
    public void Show(Entity work, Entity? product, Action<Button> onIconClick)
    {
        Visibility.Value = true;
        Caption.Value = work.LocalizeName(texts);
        Icon.Value = product?.GetPicture();
        IconButton.Setup(onIconClick);
    }

    /// <summary>
    /// The status arrives as a key and is localized here, whereas the timer must already be
    /// finished text. A completed run, for example, passes a null timer and a progress of 1, which
    /// stands for the full ring.
    /// </summary>
    public void ShowState(string statusKey, string? timer, float progress, Colour disc)
    {
        Status.Value = texts.Localize(statusKey);
        TimerText.Value = timer;
        Progress.Value = progress;
        IconBackColor.Value = disc;
    }
}

public sealed class WorkBlockView : Row
{
    public readonly PictureRing Ring = new(188);
    public readonly Label Caption = Labels.Heading();
    public readonly Label Status = Labels.Second();
    public readonly Label Timer = new("", new(40, TextWeight.Black) { Wraps = false });

    public WorkBlockView()
    {
        Surface = Backgrounds.Well(22);
        Padding = 24;
        Spacing = 24;
        Add(Ring, new Column(Caption, Status, Timer) { Spacing = 4, Grow = 1, Stretch = true });
    }
}

public sealed class WorkBlockViewModel : ZCViewBinder<WorkBlockModel, WorkBlockView>
{
    /// <summary>
    /// The timer goes through ShowOrHide instead of a StringBinder because its text may be null.
    /// </summary>
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new BoolBinder(Model.Visibility, View),
        new StringBinder(Model.Caption, View.Caption),
        new StringBinder(Model.Status, View.Status),
        new ValueBinder<string?>(Model.TimerText, View.Timer.ShowOrHide),
        new StringColorBinder(Model.TimerColor, View.Timer),
        new CircleProgressBinder(Model.Progress, View.Ring.Ring),
        new SpriteBinder(Model.Icon, View.Ring.Icon),
        new FloatBinder(Model.IconAlpha, alpha => View.Ring.Icon.Opacity = alpha),
        new ColorBinder(Model.IconBackColor, View.Ring.Disc),
        new ButtonBinder(View.Ring, Model.IconButton),
    ];
}
