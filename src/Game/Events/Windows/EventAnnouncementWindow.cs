/*
 * Holds what the announcement windows share: a base model, a base view and the registration of
 * both kinds. A derived model may supply a picture and decides in Proceed where the button leads.
 * The base view creates that button, but the derived view has to place it in the body. The derived
 * view binder calls Show once and binds the button itself.
 */
namespace Ostrevia.Game;

/// <summary>Shows an event with a large picture and a button that leads to it. The window closes when the event ends.</summary>
public abstract class EventAnnouncementModel : WindowModel, ISubscribing
{
    readonly IZCBinder _eventEnd;

    protected EventAnnouncementModel(IGameEvent gameEvent, ILocalizationService texts)
    {
        // Prepared here, but in force only between Subscribe and Unsubscribe.
        _eventEnd = gameEvent.LeftTime.WhenOver(CloseWindow);
        GameEvent = gameEvent;
        Caption = gameEvent.EventEntity.LocalizeName(texts);
        Description = texts.Localize("text_event_adv_desc");
        Button.Button.Setup(() =>
        {
            // Closing comes first, so that a window which Proceed requests in turn does not have
            // to wait behind this one.
            CloseWindow();
            Proceed();
        });
    }

    public IGameEvent GameEvent { get; }
    public string Caption { get; }
    /// <summary>
    /// A derived constructor can replace the common text set in the base constructor.
    /// </summary>
    public string Description { get; protected init; }
    public Picture? Icon { get; protected init; }
    public UiViewTextButtonModel Button { get; } = new();

    public void Subscribe() => _eventEnd.Bind();

    public void Unsubscribe() => _eventEnd.Unbind();

    protected abstract void Proceed();
}

public abstract class EventAnnouncementWindow : WindowView
{
    const float PaperWidth = 960, PictureHeight = 494;

    public readonly TextButton Button;
    readonly Image _picture = new() { Height = PictureHeight };
    readonly Label _description = Labels.Body(align: TextAlign.Centre);

    protected EventAnnouncementWindow(string buttonKey) : base(Frames.Popup(width: PaperWidth))
    {
        Button = Buttons.Blue(buttonKey);
        Button.MinSize = new(320, 72);
        Body.Add(_picture, _description);
    }

    public void Show(EventAnnouncementModel model)
    {
        Title.Text = model.Caption;
        _description.Text = model.Description;
        _picture.ShowOrHide(model.Icon);
    }
}

public static class EventAnnouncementRegister
{
    /// <summary>
    /// Neither registration passes a handler for a window already on top, so a repeated message
    /// leaves that window as it is.
    /// </summary>
    public static void AddEventAnnouncementWindows(this ServicesSystem services)
    {
        services.AddEventWindow<EventStartWindowMessage, EventStartWindow, EventStartWindowModel, EventStartWindowViewModel>();
        services.AddEventWindow<EventTeaserWindowMessage, EventTeaserWindow, EventTeaserWindowModel, EventTeaserWindowViewModel>();
    }
}
