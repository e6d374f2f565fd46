/*
 * Opens, steers and closes the main shop. Each ShowShop method hands an action to Show, which
 * applies it to the open shop, or to a new model before its window is shown. The registration
 * builds the parts that the models share and routes messages to one controller. It has to run
 * before the warehouse is registered, which takes the shop controller from the services.
 */
using System.Numerics;

namespace Ostrevia.Game;

public sealed class ShopController(IWindowQueueController windows, Func<MainShopModel> createModel) : IShopController
{
    /// <summary>The model from the last time when the shop was open. It remembers the page and the scroll position.</summary>
    MainShopModel? _last;

    /// <summary>
    /// Asked anew each time, since _last outlives its window and so cannot tell whether the shop is
    /// open.
    /// </summary>
    MainShopModel? OpenShop => windows.GetWindowModel<MainShopModel>();

    public void ShowShop(Entity entity, bool useArrow) => Show(shop => shop.ShowItem(entity, useArrow));

    public void ShowShop(int tagId, bool useArrow) => Show(shop => shop.ShowItemByTag(tagId, useArrow));

    public void ShowShop(StorePageType type) => Show(shop => shop.OpenPage((int)type));

    public void ShowShop()
    {
        // An open shop keeps its page and scroll position, and Show is not reached.
        if (OpenShop is not null) return;
        Show(shop =>
        {
            // Page ids are entity ids, and StorePageType holds the same numbers. Without an
            // earlier model or page, the residential page opens.
            shop.OpenPage(_last?.Page.Value?.Entity.Id ?? (int)StorePageType.Residential);
            if (_last is not null) shop.CardScrollVector.Value = _last.CardScrollVector.Value;
        });
    }

    public void CloseShop() => OpenShop?.CloseWindow();

    void Show(Action<MainShopModel> steer)
    {
        // The shop takes the place of the warehouse, even when the shop is already open.
        windows.GetWindowModel<WarehouseModel>()?.CloseWindow();
        if (OpenShop is { } open)
        {
            steer(open);
            return;
        }

        var shop = createModel();
        steer(shop);
        // Also runs when the action has chosen a page, so the action relies on this call leaving
        // that page alone.
        shop.OpenFirstPage();
        // Set only after the action has run, because ShowShop() reads the previous model from this
        // field inside its action.
        _last = shop;
        windows.Show<ShopWindow, ShopWindowModel, ShopWindowViewModel>(shop, WindowPlace.InTurn, GameConst.MAIN_STORE_ID);
    }
}

public static class ShopControllerRegister
{
    public static void AddShopController(this ServicesSystem services)
    {
        services.Add(services.New<ShopWindowServices>());
        services.Add(services.New<CardContents>());
        services.Add(services.New<PriceButtons>());
        var cardBuilder = services.New<ShopCardBuilder>(services.New<BuildingCardBuilder>(services.New<UpgradeSites>()));
        var filter = services.New<ShopCardsFilter>();
        var settings = new ShopSettings();
        // CreateModel reads this variable at each call. Models made before loading ends get the
        // defaults, later ones the loaded settings; a null result keeps the defaults.
        services.Get<IResourceSystem>().LoadAsync<ShopSettings>($"ShopSettings/{GameConst.MAIN_STORE_ID}", loaded => settings = loaded ?? settings);

        var shop = services.Add<IShopController>(new ShopController(services.Get<IWindowQueueController>(), CreateModel));
        var messages = services.Get<IMessageService>();
        messages.AddListener<ShowShopEntityMessage>(message => shop.ShowShop(message.Entity, message.UseArrow));
        messages.AddListener<ShowShopEntityByTagMessage>(message => shop.ShowShop(message.TagId, useArrow: false));
        messages.AddListener<CloseShopWindowMessage>(_ => shop.CloseShop());
        messages.AddListener<OpenShopWindowMessage>(message =>
        {
            if (message.Page is { } page) shop.ShowShop(page);
            else shop.ShowShop();
        });

        // Asks for the shop at each opening, so a change of providers shows in the next model, not
        // in an open one. The game data must contain the main shop.
        MainShopModel CreateModel() =>
            services.New<MainShopModel>(services.Get<IShopService>().GetShop(GameConst.MAIN_STORE_ID)!, settings, cardBuilder, filter);
    }
}
