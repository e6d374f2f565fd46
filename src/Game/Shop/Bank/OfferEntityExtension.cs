namespace Ostrevia.Game;

/// <summary>Reads the card records of an offer. There are several types of such records.</summary>
public static class OfferEntityExtension
{
    /// <summary>
    /// Finds the card record that decides on an offer's page in the bank, on its timer and on its colour. An offer may have several card
    /// records.
    /// </summary>
    public static BankCardRecord? GetFirstCard(this Entity offer) =>
        (BankCardRecord?)offer.Get<OfferArtCardMetaBeh>()
        ?? (BankCardRecord?)offer.Get<OfferDoubleCardMetaBeh>()
        ?? (BankCardRecord?)offer.Get<OfferPairCardMetaBeh>()
        ?? (BankCardRecord?)offer.Get<OfferCardMetaBeh>()
        ?? offer.Get<OfferTripleCardMetaBeh>();

    public static bool GetTimerVisibility(this Entity offer) =>
        offer.GetFirstCard()?.TimerVisibility ?? offer.Get<OfferBankPageReplacementMetaBeh>()?.TimerVisibility ?? true;

    /// <summary>Finds the page of the bank that sells the offer. Null for an offer that the bank does not sell, such as a gift.</summary>
    public static Entity? GetBankPage(this Entity offer) =>
        offer.GetFirstCard()?.BankPage ?? offer.Get<OfferBankPageReplacementMetaBeh>()?.BankPage ?? FirstPart(offer)?.Get<OfferCardMetaBeh>()?.BankPage;

    static Entity? FirstPart(Entity offer) => offer.HasTag(GameConst.MULTI_OFFER_TAG_ID) ? offer.GetGroup().FirstOrDefault() : null;
}
