/*
 * Advertises an event with its picture, text, prizes and a running countdown. The model takes
 * these from the event's AdWindowMetaBeh and falls back on the event's own picture and the common
 * text. The view binder fills the view once and then binds the prizes, the countdown and the
 * button, which leads to the event's first tab.
 */
namespace Ostrevia.Game;

/// <summary>Advertises a running event with its prizes and the time that is left.</summary>
public sealed class EventTeaserWindowModel : EventAnnouncementModel
{
    readonly IMessageService _messages;

    public EventTeaserWindowModel(EventTeaserWindowMessage message, ITimeService time, ILocalizationService texts, IMessageService messages)
        : base(message.GameEvent, texts)
    {
        _messages = messages;
        Countdown = new(time, texts);
        // The countdown gets a point in time, not a duration: with 60 left at time 1000 it is set
        // to 1060.
        Countdown.Setup(time.NowUtcUnixTime + GameEvent.LeftTime.Value);

        var advert = GameEvent.EventEntity.Get<AdWindowMetaBeh>();
        Icon = Assets.Picture(advert?.Art ?? GameEvent.EventEntity.GetBigSpriteResourceName());
        // Without an advert the base description stays and Rewards remains empty, which hides the
        // row of prizes.
        if (advert is null) return;
        Description = texts.Localize(advert.DescriptionKey);
        foreach (var prize in advert.Items) Rewards.Add(new RewardElementModel().Setup(prize.GameItem, 1, texts, messages));
    }

    public Countdown Countdown { get; }
    public ObservableCollection<RewardElementModel> Rewards { get; } = new();

    protected override void Proceed()
    {
        // Sent only when the player follows the button, not when the window closes in another way.
        _messages.SendMessage(new InGameAdCompleteSessionMessage());
        GameEvent.OpenWindow(GameEvent.GetFirstTab(), _messages);
    }
}

public sealed class EventTeaserWindow : EventAnnouncementWindow
{
    public readonly RewardRow Rewards = new();
    public readonly Label TimeLeft = Labels.Body(align: TextAlign.Centre);

    public EventTeaserWindow() : base(GameConst.BTN_SHOW_ME) => Body.Add(Rewards, TimeLeft, new Box(Button));
}

public sealed class EventTeaserWindowViewModel : ZCViewBinder<EventTeaserWindowModel, EventTeaserWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders()
    {
        View.Show(Model);
        // Checked once, which is enough because the model's constructor has already added the
        // prizes.
        View.Rewards.Active = Model.Rewards.CollectionElements.Count > 0;
        return
        [
            View.Rewards.BinderOf(Model.Rewards),
            new CountdownBinder().Setup(Model.Countdown, View.TimeLeft),
            new UiViewButtonBinder().Setup(Model.Button, View.Button),
        ];
    }
}
