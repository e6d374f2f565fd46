namespace Ostrevia.Autoplayer;

/// <summary>A habit that goes to the shop.</summary>
public abstract class Shopping(Player player) : Habit(player)
{
    readonly Shop _shop = player.Game.Get<IShopService>().GetShop(MAIN_STORE_ID)!;
    readonly ShopCardsFilter _filter = player.Game.Services.New<ShopCardsFilter>();

    /// <summary>Those that have a card without a padlock.</summary>
    protected IEnumerable<StorePage.StorePageItem> Offers =>
        _shop.Pages.SelectMany(page => page.Items).Where(offer => IsOpen(offer.GoodsGameItem) && _filter.Filter(offer.GoodsGameItem));

    /// <summary>Goes through tab and page to the card, and gives its price button.</summary>
    protected View FindInShop(StorePage.StorePageItem offer)
    {
        var window = Player.Open<ShopWindow>(Player.Hud.MenuWidget.ShopButton);
        var shown = Player.Model<MainShopModel>();
        var page = _shop.Pages.First(page => page.Items.Contains(offer));
        Select(window.TopButtons, shown.TopButtons, _shop.Categories.First(tab => tab.Subcategories.Contains(page)).Entity);
        Select(window.LeftButtons, shown.LeftButtons, page.Entity);

        var card = shown.Cards.Value.SelectMany(place => place.Cards).First(card => card.Item == offer.GoodsGameItem);
        return Player.ScrollTo(window.Cards.Scroll, () => card.BuyButtonRectTransform.View);
    }

    protected void Buy(StorePage.StorePageItem offer) => Player.Press(FindInShop(offer), Changes(offer.CurrencyGameItem));

    void Select(PoolViewProvider<TabButton> buttons, ObservableCollection<ShopToggleModel> toggles, Entity wanted)
    {
        var (place, toggle) = toggles.CollectionElements.Index().First(shown => shown.Item.Entity == wanted);
        if (!toggle.Tab.IsSelected.Value) Player.Press(buttons.Cards[place], () => toggle.Tab.IsSelected.Value);
    }
}
