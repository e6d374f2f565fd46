namespace Ostrevia.Game;

/// <summary>The base of components that change the pages of the bank while their offer runs.</summary>
public abstract class CardProviderComponent(Offer offer, IBankCardService cards) : RegisteredOfferComponent(offer), ICardProvider
{
    protected IBankCardService BankCards => cards;

    public override void Start() => cards.AddCardProvider(this);

    public override void Finish() => cards.RemoveCardProvider(this);

    public abstract void UpdatePages(List<BankPage> pages);
}

/// <summary>Adds the card of its record to the bank.</summary>
public class OfferCardComponent(Offer offer, OfferCardRecord record, IBankCardService cards) : CardProviderComponent(offer, cards)
{
    public override void UpdatePages(List<BankPage> pages) => pages.FindPage(record.BankPage)?.Cards.Add(new OfferCard(Offer, record));
}

/// <summary>Adds a card with goods. The player gets all of them when he buys the offer.</summary>
public sealed class OfferGoodsComponent : OfferCardComponent, IOfferBuyComponent, IOfferWithDropComponent
{
    readonly RewardDropContainer _reward;

    public OfferGoodsComponent(Offer offer, OfferCardRecord record, IBankCardService cards, IDropSystem drops) : base(offer, record, cards)
    {
        _reward = new(offer.OfferEntity, drops);
        _reward.AddItemsForDrop(GetGoods(record));
    }

    public void Buy(Entity product) => _reward.GiveReward(new BankPurchaseContext());

    public Entity? GetFirstDropItem() => _reward.GetFirstDropItem();

    static Entity?[] GetGoods(OfferCardRecord record) => record switch
    {
        OfferCardMetaBeh plain => [plain.GoodsGameItem],
        OfferPairCardMetaBeh pair => [pair.LeftGoodsGameItem, pair.RightGoodsGameItem],
        OfferDoubleCardMetaBeh two => [two.BottomGoodsGameItem, two.TopGoodsGameItem],
        OfferTripleCardMetaBeh three => [three.FirstGoodsGameItem, three.SecondGoodsGameItem, three.ThirdGoodsGameItem],
        _ => [],
    };
}

/// <summary>
/// Replaces the packs of one page by those of another page. When the player buys such a pack, he gets its goods from the bank, not from this
/// component.
/// </summary>
public sealed class OfferBankPageReplacementComponent(Offer offer, OfferBankPageReplacementMetaBeh record, IBankCardService cards)
    : CardProviderComponent(offer, cards), ICanBuyComponent
{
    public bool CanBuy(Entity product) => GetPacks(record.OfferPage).Exists(pack => pack.InappEntity == product);

    public override void UpdatePages(List<BankPage> pages)
    {
        if (pages.FindPage(record.BankPage) is not { } page || !record.BankPage.HasBehaviour<BankStorePageMetaBeh>()) return;
        var replaced = GetPacks(record.BankPage);
        page.Cards.RemoveAll(card => card is BankStorePageItemCard && replaced.Exists(pack => pack.SortNumber == card.SortIndex));
        page.Cards.AddRange(GetPacks(record.OfferPage).Select(pack => new BankStorePageItemOfferCard(pack, Offer, record.TimerVisibility)));
    }

    static List<BankStorePageMetaBeh.BankStorePageItem> GetPacks(Entity page) => page.Get<BankStorePageMetaBeh>()?.Items ?? [];
}

/// <summary>
/// Marks an offer as new in the bank when the offer starts. The mark is not saved, so it does not come back when the game is started again.
/// </summary>
public sealed class OfferIndicatorComponent(Offer offer, IBankInvocator bank) : OfferComponent(offer), IStartComponent, IFinishComponent
{
    public void Start() => bank.RaiseOnOfferAddedNew(Offer.OfferEntity);

    public void Finish() => bank.RaiseOnOfferRemoved(Offer.OfferEntity);
}
