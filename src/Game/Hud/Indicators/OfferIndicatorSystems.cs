namespace Ostrevia.Game;

/// <summary>
/// Marks each new offer in the bank, its page and the button of the bank. The mark of an offer disappears when the offer is over, or when the
/// player has closed the bank. On most cards, the info button removes the mark, too.
/// </summary>
public sealed class BankIndicatorSystem(IDb db, IIndicatorSystem indicators, IIndicatorChains chains, IBankInvocator bank) : IndicatorRaiser
{
    readonly HashSet<Entity> _allOffers = [];

    protected override void Activate()
    {
        var offersByPage = db.GetEntitiesByTagId(GameConst.TARGET_ACTION_TAG_ID).ToLookup(offer => offer.GetBankPage());
        var pages = db.GetEntitiesById(GameConst.BANK_STORE_ID).GetGroup().ToList();
        foreach (var page in pages)
        {
            _allOffers.UnionWith(offersByPage[page]);
            chains.AddAnyActive($"Bank Chain tabs {page.Id}", offersByPage[page].Select(IndicatorID.ForBankOffer), IndicatorID.ForBankStoreTab(page.Id));
        }

        chains.AddAnyActive("Bank Main Chain", pages.Select(page => IndicatorID.ForBankStoreTab(page.Id)), IndicatorID.Bank);
        bank.OnOfferAddedNew += Raise;
        bank.OnOfferRemoved += Acknowledge;
        bank.OnEntityInformed += Acknowledge;
        bank.OnWindowClosed += () => indicators.AcknowledgeAll(_allOffers.Select(IndicatorID.ForBankOffer));
    }

    void Raise(Entity offer)
    {
        if (_allOffers.Contains(offer)) indicators.Raise(IndicatorID.ForBankOffer(offer));
    }

    void Acknowledge(Entity offer) => indicators.Acknowledge(IndicatorID.ForBankOffer(offer));
}

/// <summary>Marks an offer's card on the main screen with a gift while the player can collect the next reward of the offer's chain.</summary>
public sealed class OfferIndicatorSystem(IIndicatorSystem indicators, IIndicatorChains chains, IOfferInvocator offers) : IndicatorRaiser
{
    protected override void Activate()
    {
        var panel = chains.AddAnyActive("OfferPanel Chain", [], IndicatorID.HudSpecialOfferPanel);
        offers.OfferRewardChainAdded += offer => panel.AddSource(IndicatorID.ForOffer(offer));
        offers.OfferRewardChainRemoved += offer => panel.RemoveSource(IndicatorID.ForOffer(offer));
        offers.OfferRewardCanClaimed += offer => indicators.Raise(IndicatorID.ForOffer(offer), IndicatorType.GiftIndicator);
        offers.OfferRewardClaimed += offer => indicators.Acknowledge(IndicatorID.ForOffer(offer), IndicatorType.GiftIndicator);
    }
}
