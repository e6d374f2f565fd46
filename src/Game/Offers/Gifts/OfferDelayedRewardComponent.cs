namespace Ostrevia.Game;

/// <summary>A gift that the player can claim some time after the offer has started.</summary>
public sealed class OfferDelayedRewardComponent(
    Offer offer,
    OfferDelayedRewardMetaBeh record,
    IWidgetService widgets,
    IOfferService offers,
    IDropSystem drops,
    IMessageService messages,
    ITimeService time)
    : OfferGiftComponent(offer, time), IStartComponent, IReStartComponent, IFinishComponent, IPerSecondUpdateComponent, ICanClaimComponent, IClaimComponent,
        ICanStartComponent, IWidget
{
    const int LeastSecondsToClaim = 15 * 60;

    public IconPositionType Place => Entity.Get<IconPositionMetaBeh>()?.IconPosition ?? IconPositionType.OfferCarousel;
    public IndicatorID IndicatorID => IndicatorID.AlwaysDropped;
    public string Name => record.Title;
    public string BackgroundPath => OffersBackgrounds.GetWidgetBackground(record.CardBackgroundType);
    public bool TimerVisibility => true;

    /// <summary>
    /// Whether the offer can start. When the offer ends, the gift disappears. So the offer only starts when there is enough time left to wait
    /// for the gift and to claim it.
    /// </summary>
    public bool CanStart() => Offer.RunTimeLeft >= record.DelayTime + LeastSecondsToClaim;

    public void Start()
    {
        PerSecondUpdate();
        widgets.AddWidget(this);
    }

    public void ReStart() => Start();

    public void Finish() => widgets.RemoveWidget(this);

    public void PerSecondUpdate() => CountDownTo(Offer.SaveData.StartTime + record.DelayTime);

    public bool CanClaim() => TimeLeft.Value == 0 && !Offer.IsPurchased;

    public void Claim()
    {
        var reward = new RewardDropContainer(Entity, drops);
        reward.AddItemsForDrop(Entity);
        reward.GiveReward(new OfferRetentionContext());
    }

    public void OnButtonClick() => messages.SendMessage(new OfferRetentionWindowMessage(Offer, TimeLeft, () => offers.ClaimOffer(Offer)));
}
