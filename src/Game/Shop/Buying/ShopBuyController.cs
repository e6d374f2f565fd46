namespace Ostrevia.Game;

/// <summary>Sells one kind of goods. A purchase that fails costs the player nothing.</summary>
public interface IBuyComponent
{
    bool CanBuy(StorePage.StorePageItem item);

    /// <param name="window">is closed when the player should see the city, for example to place a building there</param>
    /// <param name="button">the button that was pressed; the goods may fly out of it</param>
    void Buy(WindowModel window, StorePage.StorePageItem item, Button? button);
}

/// <summary>Handles the price buttons of the shop. The first component in the list that can sell the goods sells them.</summary>
public sealed class ShopBuyController(IMessageService messages, IReadOnlyList<IBuyComponent> components)
{
    public void Buy(WindowModel window, StorePage.StorePageItem item, Button? button) =>
        components.First(component => component.CanBuy(item)).Buy(window, item, button);

    public void BuyWithConfirmation(WindowModel window, StorePage.StorePageItem item, Button? button) =>
        messages.ConfirmSpending(item.CurrencyGameItem, item.Count, () => Buy(window, item, button));
}

public static class ShopBuyControllerRegister
{
    /// <summary>
    /// Adds the components that sell goods. Their order matters: a stand is also an upgrade, and an upgrade is also a building.
    /// </summary>
    public static void AddShopBuyController(this ServicesSystem services)
    {
        services.Add(services.New<BuildingDelivery>());
        services.Add(services.New<VehicleDelivery>());
        services.Add(services.New<PackDelivery>());
        services.Add(new ShopBuyController(services.Get<IMessageService>(),
        [
            services.New<ResourceBuyComponent>(),
            services.New<ChestBuyComponent>(),
            services.New<ParkingBuyComponent>(),
            services.New<UpgradeBuildingBuyComponent>(),
            services.New<BuildingBuyComponent>(),
            services.New<TransportBuyComponent>(),
            services.New<BuffBuyComponent>(),
            services.New<OthersBuyComponent>(),
        ]));
    }
}
