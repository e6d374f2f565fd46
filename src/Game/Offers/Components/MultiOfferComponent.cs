namespace Ostrevia.Game;

/// <summary>
/// Sells several packs separately. Each pack is a product of its own and can be bought once. The offer ends when all packs are sold.
/// </summary>
public sealed class MultiOfferComponent : CardProviderComponent, IOfferBuyComponent, ICanBuyComponent, ICanFinishComponent
{
    readonly List<InAppRewardDropContainer> _rewards = [];

    public MultiOfferComponent(Offer offer, IBankCardService cards, IDropSystem drops) : base(offer, cards)
    {
        foreach (var part in offer.OfferEntity.GetGroup())
        {
            if (part.Get<InnapEntityMetaBeh>() is not { } inApp || part.Get<OfferCardMetaBeh>() is not { } card) continue;
            var reward = new InAppRewardDropContainer(part, inApp.InnapEntity, drops);
            reward.AddItemsForDrop(card.GoodsGameItem);
            _rewards.Add(reward);
        }

        if (_rewards.Count == 0) Log.Error($"The offer {offer.OfferEntity} has no parts to sell.");
    }

    IEnumerable<InAppRewardDropContainer> Unbought => _rewards.Where(reward => !Offer.SaveData.PurchasedProducts.Contains(reward.InAppEntity.Id));

    /// <summary>Returns the packs that the player has not bought yet, in the order of the offer's list.</summary>
    public List<Entity> GetActiveInApps() => [.. Unbought.Select(reward => reward.Provider)];

    public bool CanBuy(Entity product) => Unbought.Any(reward => reward.InAppEntity == product);

    public void Buy(Entity product)
    {
        _rewards.Find(reward => reward.InAppEntity == product)?.GiveReward(new BankPurchaseContext());
        BankCards.RequestUpdatePages();
    }

    public bool CanFinish() => !Unbought.Any();

    public override void UpdatePages(List<BankPage> pages) =>
        pages.FindPage(Unbought.FirstOrDefault()?.Provider.Get<OfferCardMetaBeh>()?.BankPage)?.Cards.Add(new MultipleOfferCard(Offer, this));
}
