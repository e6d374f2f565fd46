namespace Ostrevia.Game;

// The components in this file show the event to the player.

/// <summary>Shows the event's card on the main screen.</summary>
public sealed class EventWidgetComponent(GameEvent gameEvent, IWidgetService widgets, IMessageService messages)
    : RegisteredEventComponent(gameEvent), IWidget
{
    public IconPositionType Place => IconPositionType.Event;
    public IndicatorID IndicatorID { get; } = IndicatorID.ForGameEvent(gameEvent.Entity);
    public string Name => Entity.NameKey();
    public string IconPath => Entity.GetSpriteResourceName();
    public string BackgroundPath => OffersBackgrounds.GetBackground(Entity) is { Length: > 0 } own ? own : OffersBackgrounds.GetBackground(Entity.Id);
    public bool TimerVisibility => true;
    public ObservableInt TimeLeft => GameEvent.LeftTime;

    public override void Start() => widgets.AddWidget(this);

    public override void Finish() => widgets.RemoveWidget(this);

    public void OnButtonClick() => GameEvent.OpenWindow(GameEvent.GetFirstTab(), messages);
}

/// <summary>Lets the event's window open by itself, like the windows of offers.</summary>
public sealed class EventStartWindowComponent(GameEvent gameEvent, ShowPriorityMetaBeh record, IInGameAdService ads, IMessageService messages)
    : RegisteredEventComponent(gameEvent), IInGameAdProvider
{
    public int AdID => Entity.Id;
    public int AdPriority => record.Priority;
    public DisplayFrequencyTypes FrequencyTypes => record.DisplayFrequencyType;

    public override void Start() => ads.AddAd(this);

    public override void Finish() => ads.RemoveAd(this);

    public void PlayAd() => GameEvent.OpenWindow(GameEvent.GetFirstTab(), messages, firstShow: true);
}

/// <summary>
/// Builds the event's camp on the festival square. The camp is saved with the map, so it need not be built again when the game is next started.
/// </summary>
public sealed class EventCampComponent(GameEvent gameEvent, EventCampMetaBeh record, IFestivalSquareService squares)
    : EventComponent(gameEvent), IStartComponent, IFinishComponent
{
    public void Start() => squares.ActivateFestivalSquare(record.CapmEntity.Id);

    public void Finish() => squares.DeactivateFestivalSquare(record.CapmEntity.Id);
}
