namespace Ostrevia.Game;

/// <summary>Lets any offer open the popup with its own page.</summary>
public sealed class OfferPopupWindowComponent(Offer offer, IMessageService messages, IWindowQueueController queue, GameState state)
    : OfferComponent(offer), IOfferPopupWindowProvider
{
    public bool TimerVisibility => Offer.OfferEntity.GetTimerVisibility();

    bool IsPopupOpen => queue.GetWindowModel<BaseOfferPopupV2WindowModel>() is not null;

    /// <summary>Opens the popup. False when the offer has no page, when such a popup is already open, and during a tutorial.</summary>
    public bool ShowWindow()
    {
        if (IsPopupOpen || state.TutorialIsActive) return false;
        messages.SendMessage(new OfferPopupV2WindowMessageStaticList(Offer));
        return IsPopupOpen;
    }
}

/// <summary>Lets an offer open by itself if its icon stands at <see cref="IconPositionType.OfferCarousel"/>.</summary>
public sealed class OfferPopupADComponent(Offer offer, IInGameAdService ads, IMessageService messages) : RegisteredOfferComponent(offer), IInGameAdProvider
{
    public int AdID => Offer.OfferEntity.Id;
    public int AdPriority => Offer.OfferEntity.GetAdPriority();
    public DisplayFrequencyTypes FrequencyTypes => Offer.OfferEntity.GetAdFrequency();

    public override void Start() => ads.AddAd(this);

    public override void Finish() => ads.RemoveAd(this);

    public void PlayAd()
    {
        if (Offer.LeftTime.Value > 0) messages.SendMessage(new OfferAdPopupV2WindowMessage(Offer));
    }
}

/// <summary>Shows an offer when the player lacks what it sells.</summary>
public sealed class OfferTriggerComponent(Offer offer, TriggerMetaBeh record, IOfferTriggerService triggers)
    : RegisteredOfferComponent(offer), ITriggerReactionProvider
{
    public int TriggerId => Offer.OfferEntity.Id;
    public TriggerTypes TriggerTypes => record.TriggerType;
    public PeriodTypes PeriodTypes => record.PeriodType;

    /// <summary>
    /// Whether the offer must contain the missing item. There are many items for flights and for construction, and an offer contains only some
    /// of them.
    /// </summary>
    bool NeedsMatchingDrop => TriggerTypes is TriggerTypes.NotEnoughFlightItems or TriggerTypes.NotEnoughConstructionItems;

    public override void Start() => triggers.AddReaction(this);

    public override void Finish() => triggers.RemoveReaction(this);

    public bool React(Entity missing) => (!NeedsMatchingDrop || HasDropFor(missing)) && Offer.GetComponent<OfferPopupWindowComponent>()!.ShowWindow();

    bool HasDropFor(Entity item)
    {
        if (Offer.OfferEntity.Get<OfferCardMetaBeh>() is not { GoodsGameItem: var goods })
        {
            Log.Error($"Offer NotEnoughFlightItems must have OfferCardMetaBeh {TriggerId}");
            return false;
        }

        return goods == item || (goods?.Get<Drop>()?.Items.Exists(drop => drop.GameItem == item) ?? false);
    }
}
