namespace Ostrevia.Game;

/// <summary>Creates the card for the earnings of an absence, with two ways to get more: a video, or banknotes.</summary>
public sealed class WelcomeBackCards(
    Till till, IADSButtonProvider videos, IMessageService messages, ILocalizationService texts, ITimeService time, IDb db)
{
    /// <summary>The price of doubling the earnings of a card, in banknotes.</summary>
    const int HardPrice = 10;

    const float VideoBonus = 0.5f;
    const float BoughtBonus = 1;

    /// <param name="take">pays the earnings, and a bonus on top; the first argument is the bonus as a share of the earnings</param>
    public WelcomeBackCardMultiItemsModel Create(OfflineOffer offer, Action<float, IFlowContext> take)
    {
        var bonus = offer.GetBonus(VideoBonus)[0];
        var request = new VideoRequest(AdvPlace.OfflineGeneration, bonus.Entity, bonus.Count);
        var video = new VideoButtonModel(request, () => take(VideoBonus, new WatchADContext()), videos, time, texts);
        var card = new WelcomeBackCardMultiItemsModel(offer, video, texts, messages);
        var banknotes = db.GetEntitiesById(GameConst.HARD_ID)!;
        card.BuyButton.SetPrice(banknotes, HardPrice, texts);
        card.BuyButton.Setup(() => till.TakeWhenConfirmed(banknotes, HardPrice, new OfflineGenerationContext(), isStillWanted: () => offer.IsOpen, Double));
        return card;

        void Double() => take(BoughtBonus, new OfflineGenerationContext());
    }
}
