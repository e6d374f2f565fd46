/*
 * Announces an event with two buttons: one leads on to the quests, the other only closes the
 * window. The message supplies the event and the first value of FirstShow. The view binder copies
 * the finished model into the view, then binds both buttons.
 */
namespace Ostrevia.Game;

/// <summary>Announces the start of an event that uses the common window for events.</summary>
public sealed class EventStartWindowModel : EventAnnouncementModel, IAnalyticStartEventWindowProvider
{
    readonly IMessageService _messages;

    public EventStartWindowModel(EventStartWindowMessage message, ILocalizationService texts, IMessageService messages) : base(message.GameEvent, texts)
    {
        _messages = messages;
        // Only a picture that was found is turned into scenery; otherwise Icon stays null.
        Icon = Assets.Picture(GameEvent.EventEntity.GetBigSpriteResourceName()) is { } poster ? Scenery.Of(poster) : null;
        FirstShow = message.FirstShow;
    }

    public string EventId => $"{GameEvent.EventEntity.Id}";
    public bool FirstShow { get; private set; }

    public void SetFirstShow(bool firstShow) => FirstShow = firstShow;

    /// <summary>
    /// This message opens above the present window, and its listener ignores it when the event has
    /// finished.
    /// </summary>
    protected override void Proceed() => _messages.SendMessage(new EventWindowMessage(GameEvent, EventWindowTab.Quests));
}

public sealed class EventStartWindow : EventAnnouncementWindow
{
    public readonly TextButton Later = Buttons.White("btn_close");

    public EventStartWindow() : base("btn_proceed")
    {
        // The base constructor has already set the size of Button, so both buttons match.
        Later.MinSize = Button.MinSize;
        Button.Icon = Assets.Picture("symbol_forward");
        Body.Add(new Box(new Row(Later, Button) { Spacing = 24 }));
    }
}

public sealed class EventStartWindowViewModel : ZCViewBinder<EventStartWindowModel, EventStartWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        return [new UiViewButtonBinder().Setup(Model.Button, View.Button), new ButtonBinder(View.Later, Model.CloseReceiver)];
    }
}
