namespace Ostrevia.Game;

/// <summary>Gives an offer one kind of component, if its entity asks for that.</summary>
public delegate void OfferComponentFactory(Offer offer, ServicesSystem services);

/// <summary>Which records bring which components. An offer asks its components in this order.</summary>
public static class OfferComponentFactories
{
    static readonly OfferComponentFactory[] All =
    [
        With<AccessibilityConditions, OfferAccessibilityConditionsComponent>(),
        With<DisableConditionsMetaBeh, DisableConditionsComponent>(),

        // Cards in the bank, their badge, and the product that buys them
        With<OfferPairCardMetaBeh, OfferGoodsComponent>(),
        With<OfferDoubleCardMetaBeh, OfferGoodsComponent>(),
        With<OfferTripleCardMetaBeh, OfferGoodsComponent>(),
        With<OfferArtCardMetaBeh, OfferCardComponent>(),
        Always<OfferIndicatorComponent>(),
        When<MultiOfferComponent>(offer => offer.OfferEntity.HasTag(GameConst.MULTI_OFFER_TAG_ID)),
        With<OfferCardMetaBeh, OfferGoodsComponent>(),
        With<InnapEntityMetaBeh, InnapEntityComponent>(),

        // Gifts, which bring widgets of their own
        With<OfferDelayedRewardMetaBeh, OfferDelayedRewardComponent>(),
        When<OfferRewardsChainComponent>(offer => offer.OfferEntity.HasBehaviour<RewardsChainTimeBehavior>()),

        // The offer's own end, and pages that it replaces
        With<LifeTimeMetaBeh, OfferLifeTimeComponent>(),
        With<OfferBankPageReplacementMetaBeh, OfferBankPageReplacementComponent>(),

        // The ways in which the player meets it
        When<OfferWidgetComponent>(offer => offer.OfferEntity.HasBehaviour<IconPositionMetaBeh>() && offer.GetComponent<IWidget>() is null),
        With<TriggerMetaBeh, OfferTriggerComponent>(),
        Always<OfferPopupWindowComponent>(),
        When<OfferPopupADComponent>(offer => offer.GetComponent<OfferWidgetComponent>() is { Place: IconPositionType.OfferCarousel }),

        // Times at which no offer starts
        Always<InactiveTutorialConditionsComponent>(),
        Always<VisitConditionsComponent>(),
    ];

    public static void AddComponents(Offer offer, ServicesSystem services)
    {
        foreach (var factory in All) factory(offer, services);
    }

    /// <summary>The component's constructor takes the offer, the record and any services.</summary>
    static OfferComponentFactory With<TRecord, TComponent>() where TRecord : Record where TComponent : OfferComponent => (offer, services) =>
    {
        if (offer.OfferEntity.Get<TRecord>() is { } record) offer.AddComponent(services.New<TComponent>(offer, record));
    };

    /// <summary>The component's constructor takes the offer and any services.</summary>
    static OfferComponentFactory When<TComponent>(Func<Offer, bool> qualifies) where TComponent : OfferComponent => (offer, services) =>
    {
        if (qualifies(offer)) offer.AddComponent(services.New<TComponent>(offer));
    };

    static OfferComponentFactory Always<TComponent>() where TComponent : OfferComponent => When<TComponent>(_ => true);
}
