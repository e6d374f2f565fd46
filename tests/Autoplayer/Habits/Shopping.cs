using System.Numerics;

namespace Ostrevia.Autoplayer;

/// <summary>A habit for which the player goes to the shop.</summary>
public abstract class Shopping(Player player) : Habit(player)
{
    readonly Shop _shop = player.Game.Get<IShopService>().GetShop(MAIN_STORE_ID)!;
    readonly ShopCardsFilter _filter = player.Game.Services.New<ShopCardsFilter>();

    /// <summary>The offers that have a card without a padlock.</summary>
    protected IEnumerable<StorePage.StorePageItem> Offers =>
        _shop.Pages.SelectMany(page => page.Items).Where(offer => IsOpen(offer.GoodsGameItem) && _filter.Filter(offer.GoodsGameItem));

    /// <summary>Goes through tab and page to the card of an offer, and returns its price button.</summary>
    protected View FindInShop(StorePage.StorePageItem offer) =>
        FindCard<MainShopModel>(Player.Hud.MenuWidget.ShopButton, _shop, _shop.Pages.First(page => page.Items.Contains(offer)), offer.GoodsGameItem);

    /// <summary>Goes to the card of a stored thing, and returns the button that uses it.</summary>
    protected View FindInWarehouse(Entity thing)
    {
        var warehouse = Shop.Of(Game.Entity(WAREHOUSE_ID));
        int pageId = Get<WarehouseSettings>().PageOf(thing)!.PageId;
        return FindCard<WarehouseModel>(Player.Hud.MenuWidget.WarehouseButton, warehouse, warehouse.Pages.First(page => page.Entity.Id == pageId), thing);
    }

    protected void Buy(StorePage.StorePageItem offer) => Player.Press(FindInShop(offer), Changes(offer.CurrencyGameItem));

    /// <summary>Whether a thing is a boost, and no other boost with its effect is running.</summary>
    protected bool IsFreeBoost(Entity thing) => Get<IBuffSystem>().IsBuff(thing) && Get<IBuffSystem>().GetSameEffectBuff(thing) is null;

    /// <summary>Confirms the place that the construction mode proposes.</summary>
    protected void PutDown(Entity building)
    {
        int before = Map.GetBuildingGroupCont(building);
        WaitForCamera();
        Player.Press(Game.View<BuildingHUDView>().Save, () => Map.GetBuildingGroupCont(building) > before);
    }

    /// <summary>Waits for the camera, which may have a long way to the building. The button hangs below that.</summary>
    void WaitForCamera()
    {
        var camera = Get<ICameraSystem>().Camera;
        Vector3 before;
        do
        {
            before = camera.Pivot;
            Game.Wait(1);
        }
        while (camera.Pivot != before);
    }

    View FindCard<TModel>(View menuButton, Shop shop, Subcategory page, Entity thing) where TModel : ShopWindowModel
    {
        var window = Player.Open<ShopWindow>(menuButton);
        var shown = Player.Model<TModel>();
        Select(window.TopButtons, shown.TopButtons, shop.Categories.First(tab => tab.Subcategories.Contains(page)).Entity);
        Select(window.LeftButtons, shown.LeftButtons, page.Entity);

        var card = shown.Cards.Value.SelectMany(place => place.Cards).First(card => card.Item == thing);
        return Player.ScrollTo(window.Cards.Scroll, () => card.BuyButtonRectTransform.View);
    }

    void Select(PoolViewProvider<TabButton> buttons, ObservableCollection<ShopToggleModel> toggles, Entity wanted)
    {
        var (place, toggle) = toggles.CollectionElements.Index().First(shown => shown.Item.Entity == wanted);
        if (!toggle.Tab.IsSelected.Value) Player.Press(buttons.Cards[place], () => toggle.Tab.IsSelected.Value);
    }
}
