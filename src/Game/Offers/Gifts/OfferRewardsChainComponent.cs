/*
 * Ties an offer to the reward chain that is stored under the id of the offer's entity. ReStart
 * attaches to the chain and registers the widget and the ad; Finish takes all of this back. In
 * between, each second refreshes the time left and the badge, and each change of the current gift
 * either claims the offer or refreshes at once. A click on the widget and the ad both open the
 * window with the chain's gifts.
 */
namespace Ostrevia.Game;

/// <summary>
/// Runs a chain of gifts while the offer runs. In the next run, the chain goes on with the first gift that the player has not taken. When he has
/// taken the last gift, the offer ends and never starts again.
/// </summary>
public sealed class OfferRewardsChainComponent(
    Offer offer,
    IOfferService offers,
    IRewardChainService chains,
    IWidgetService widgets,
    IInGameAdService ads,
    IOfferInvocator badges,
    IMessageService messages,
    ITimeService time)
    : OfferGiftComponent(offer, time), ICanStartComponent, IStartComponent, IReStartComponent, IFinishComponent, IPerSecondUpdateComponent, ICanClaimComponent,
        IWidget, IInGameAdProvider
{
    IRewardChain? _chain;

    public IconPositionType Place => IconPositionType.SpecialOffer;
    public IndicatorID IndicatorID { get; } = IndicatorID.ForOffer(offer.OfferEntity);
    public string Name => Entity.NameKey();
    public string BackgroundPath => OffersBackgrounds.GetWidgetBackground(OfferCardBackgroundType.Green);
    public bool TimerVisibility => TimeLeft.Value > 0;

    public int AdID => Entity.Id;
    public int AdPriority => Entity.GetAdPriority();
    public DisplayFrequencyTypes FrequencyTypes => Entity.GetAdFrequency();

    public bool CanStart() => !chains.HasFinished(Entity.Id);

    public void Start() => ReStart();

    public void ReStart()
    {
        AttachToChain();
        widgets.AddWidget(this);
        ads.AddAd(this);
        badges.RaiseOfferRewardChainAdded(Entity);
        // The event reports later changes only, so the first call is made by hand. It fills in the
        // time without a second's delay, or claims the offer if the chain is already finished.
        OnCurrentRewardChange();
    }

    public void Finish()
    {
        ads.RemoveAd(this);
        // Detaching comes before RemoveChain, so the removal cannot call back into this component.
        // With _chain null, PerSecondUpdate does nothing and CanClaim is false.
        DetachFromChain();
        chains.RemoveChain(Entity.Id);
        widgets.RemoveWidget(this);
        badges.RaiseOfferRewardChainRemoved(Entity);
    }

    public void PerSecondUpdate()
    {
        if (_chain is null) return;
        CountDownTo(_chain.CurrentRewardTime);
        // One of the two events goes out on each update, not just on a change.
        // RaiseOfferRewardClaimed also stands for waiting: it is raised while, say, 5 seconds are
        // left.
        if (TimeLeft.Value == 0) badges.RaiseOfferRewardCanClaimed(Entity);
        else badges.RaiseOfferRewardClaimed(Entity);
    }

    public bool CanClaim() => _chain is { Finished: true };

    public void OnButtonClick() => PlayAd();

    public void PlayAd() => messages.SendMessage(new RetentionBoxWindowMessage(Offer));

    void AttachToChain()
    {
        // Without this, a second ReStart would leave the handler attached twice or on an old
        // chain.
        DetachFromChain();
        chains.CreateChain(Entity, Entity.Id);
        _chain = chains.GetChain(Entity.Id);
        _chain?.OnCurrentRewardChange += OnCurrentRewardChange;
    }

    void DetachFromChain()
    {
        _chain?.OnCurrentRewardChange -= OnCurrentRewardChange;
        _chain = null;
    }

    void OnCurrentRewardChange()
    {
        if (CanClaim()) offers.ClaimOffer(Offer);
        else PerSecondUpdate();
    }
}
