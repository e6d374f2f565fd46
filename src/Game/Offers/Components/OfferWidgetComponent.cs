/*
 * Registers itself as a widget when the offer starts or is restored from the save, and withdraws
 * when the offer finishes.
 */
namespace Ostrevia.Game;

/// <summary>Shows the offer's card on the main screen. A tap opens the offer in the bank.</summary>
public sealed class OfferWidgetComponent(Offer offer, IWidgetService widgets, IMessageService messages)
    : RegisteredOfferComponent(offer), IWidget
{
    Entity Entity => Offer.OfferEntity;

    /// <summary>
    /// The entity must have this record, as there is no fallback place.
    /// </summary>
    public IconPositionType Place => Entity.Get<IconPositionMetaBeh>()!.IconPosition;
    public IndicatorID IndicatorID => IndicatorID.AlwaysDropped;
    public string Name => Entity.NameKey();
    public string IconPath => Entity.GetSpriteResourceName();
    public string BackgroundPath => OffersBackgrounds.GetBackground(Entity.Id);
    public bool TimerVisibility { get; } = offer.OfferEntity.GetTimerVisibility();
    public ObservableInt TimeLeft => Offer.LeftTime;

    public override void Start() => widgets.AddWidget(this);

    /// <summary>
    /// May come without a Start, when the offer ended before it began.
    /// </summary>
    public override void Finish() => widgets.RemoveWidget(this);

    public void OnButtonClick()
    {
        // The page's id serves as its BankPageType number. Without a page, a tap does nothing.
        if (Entity.GetBankPage() is { } page) messages.SendMessage(new OpenBankWindowMessage((BankPageType)page.Id, Entity.Id));
    }
}
