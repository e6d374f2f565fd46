namespace Ostrevia.Autoplayer;

/// <summary>
/// Once in a visit the player watches the bank's videos. Spare banknotes go into an offer, once in each of its runs, or into
/// kerosene when the tanks are dry.
/// </summary>
public sealed class Banking(Player player) : Habit(player)
{
    /// <summary>The bank is no part of the player's round before this level.</summary>
    const int FirstLevel = 4;

    /// <summary>Banknotes that are kept back for land, repairs and missing items.</summary>
    const int Savings = 40;

    const int DryTanks = 10;

    readonly HashSet<AdvPlace> _watched = [];
    bool _hasBought;

    IEnumerable<(BankPage Page, IBankCard Card)> Cards => Get<IBankCardService>().GetPages().SelectMany(page => page.Cards, (page, card) => (page, card));

    public override bool TryAct() => Level >= FirstLevel && (TryWatch() || TryBuy());

    bool TryWatch()
    {
        foreach (var (page, card) in Cards)
        {
            if (card is not AdsCard gift || Get<IADSButtonProvider>().GetState(gift.AdvPlace) is not ADSButtonState.Available) continue;
            if (!_watched.Add(gift.AdvPlace)) continue;

            var pack = gift.Behavior.GoodsGameItem!;
            string name = pack.LocalizeName(Get<ILocalizationService>());
            var button = Find(page, shown => shown.Video is not null && shown.Goods[0].Name == name, view => view.Video.Button);
            Player.Open<SponsorWindow>(button);
            Player.Window<AnimatedRewardWindow>();
            return Player.Did("video", pack);
        }

        return false;
    }

    bool TryBuy()
    {
        if (_hasBought) return false;
        foreach (var (page, card) in Cards)
        {
            if (Get<BankProductCatalog>().Find(GetWantedProduct(card)) is not { Currency.Id: HARD_ID } product || product.Price > Banknotes - Savings) continue;
            _hasBought = true;
            Player.Open<AnimatedRewardWindow>(Find(page, shown => shown.Product == product, view => view.Buy.Button));
            return Player.Did("purchase", (card as IBankCardWithOffer)?.Offer.OfferEntity ?? page.PageEntity);
        }

        return false;
    }

    Entity? GetWantedProduct(IBankCard card) => card switch
    {
        IBankCardWithOffer { Offer: var offer } when offer.IsPurchased || offer.OfferEntity.HasBehaviour<TriggerMetaBeh>() => null,
        OfferCard { Offer: var offer } => offer.OfferEntity.Get<InnapEntityMetaBeh>()?.InnapEntity,
        MultipleOfferCard several => several.Component.GetActiveInApps().FirstOrDefault()?.Get<InnapEntityMetaBeh>()?.InnapEntity,
        BankStorePageItemCard { PageItem: var pack } when BankGoodsBuilder.GetFirstItem(pack.GoodsGameItem) is { Id: AIRCRAFT_OIL_ID } =>
            Game.Count(AIRCRAFT_OIL_ID) < DryTanks ? pack.InappEntity : null,
        _ => null,
    };

    /// <summary>Opens the bank through a plus, goes to the page and to the card, and returns the card's button.</summary>
    View Find(BankPage page, Func<BankCardModel, bool> isWanted, Func<BankCardView, View> buttonOf)
    {
        var window = Player.Open<BankWindow>(Player.Hud.ResourcesWidget.Soft.Plus);
        var bank = Player.Model<BankWindowModel>();
        int tab = bank.LeftButtons.CollectionElements.Index().First(shown => shown.Item.Entity == page.PageEntity).Index;
        if (bank.PageId != page.PageEntity.Id) Player.Press(window.LeftButtons.Cards[tab], () => bank.PageId == page.PageEntity.Id);
        return Player.ScrollTo(window.Cards.Scroll, () =>
            All<BankCardView>(window).Where(view => Game.Hands.Sees(view) && isWanted(view.Card!)).Select(buttonOf).FirstOrDefault());
    }
}
