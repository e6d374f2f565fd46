namespace Ostrevia.Game;

/// <summary>What the card records of an offer say, whichever kind it has.</summary>
public static class OfferEntityExtension
{
    /// <summary>Of an offer with several card records, the one that speaks for it.</summary>
    public static BankCardRecord? GetFirstCard(this Entity offer) =>
        (BankCardRecord?)offer.Get<OfferArtCardMetaBeh>()
        ?? (BankCardRecord?)offer.Get<OfferDoubleCardMetaBeh>()
        ?? (BankCardRecord?)offer.Get<OfferPairCardMetaBeh>()
        ?? (BankCardRecord?)offer.Get<OfferCardMetaBeh>()
        ?? offer.Get<OfferTripleCardMetaBeh>();

    public static bool GetTimerVisibility(this Entity offer) =>
        offer.GetFirstCard()?.TimerVisibility ?? offer.Get<OfferBankPageReplacementMetaBeh>()?.TimerVisibility ?? true;

    /// <summary>Where it is sold; none for a gift.</summary>
    public static Entity? GetBankPage(this Entity offer) =>
        offer.GetFirstCard()?.BankPage ?? offer.Get<OfferBankPageReplacementMetaBeh>()?.BankPage ?? FirstPart(offer)?.Get<OfferCardMetaBeh>()?.BankPage;

    static Entity? FirstPart(Entity offer) => offer.HasTag(GameConst.MULTI_OFFER_TAG_ID) ? offer.Get<ItemsGroup>()?.Items.FirstOrDefault()?.GameItem : null;
}
