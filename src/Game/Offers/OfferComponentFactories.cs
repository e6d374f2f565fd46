using static Ostrevia.Game.ComponentFactories;

namespace Ostrevia.Game;

/// <summary>
/// Decides which components an offer gets for the records of its entity. The components start in the order of the list below.
/// </summary>
public sealed class OfferComponentFactories(ServicesSystem services)
{
    static readonly ComponentFactory[] All =
    [
        With<AccessibilityConditions, AccessibilityConditionsComponent>(),
        With<DisableConditionsMetaBeh, DisableConditionsComponent>(),

        // Cards in the bank, their badge, and the product that the player buys with the offer
        With<OfferPairCardMetaBeh, OfferGoodsComponent>(),
        With<OfferDoubleCardMetaBeh, OfferGoodsComponent>(),
        With<OfferTripleCardMetaBeh, OfferGoodsComponent>(),
        With<OfferArtCardMetaBeh, OfferCardComponent>(),
        Always<OfferIndicatorComponent>(),
        When<MultiOfferComponent>(offer => offer.Entity.HasTag(GameConst.MULTI_OFFER_TAG_ID)),
        With<OfferCardMetaBeh, OfferGoodsComponent>(),
        With<InnapEntityMetaBeh, InnapEntityComponent>(),

        // Gifts, which bring widgets of their own
        With<OfferDelayedRewardMetaBeh, OfferDelayedRewardComponent>(),
        When<OfferRewardsChainComponent>(offer => offer.Entity.HasBehaviour<RewardsChainTimeBehavior>()),

        // The time at which the offer ends, and the packs that the offer replaces in the bank
        With<LifeTimeMetaBeh, LifeTimeComponent>(),
        With<OfferBankPageReplacementMetaBeh, OfferBankPageReplacementComponent>(),

        // How the player finds the offer
        When<OfferWidgetComponent>(offer => offer.Entity.HasBehaviour<IconPositionMetaBeh>() && offer.GetComponent<IWidget>() is null),
        With<TriggerMetaBeh, OfferTriggerComponent>(),
        Always<OfferPopupWindowComponent>(),
        When<OfferPopupADComponent>(offer => offer.GetComponent<OfferWidgetComponent>() is { Place: IconPositionType.OfferCarousel }),

        // Conditions that delay the start of the offer
        Always<InactiveTutorialConditionsComponent>(),
        Always<VisitConditionsComponent>(),
    ];

    public void AddComponents(Offer offer)
    {
        foreach (var factory in All) factory(offer, services);
    }
}
