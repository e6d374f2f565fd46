/*
 * Handles purchases of stands, upgrades, new buildings and vehicles for ShopBuyController, which
 * calls Buy on the first component whose CanBuy accepts the item. Three of the components call
 * CheckPrice first and TryPay only from a callback, once the goods have a place. The upgrade
 * component leaves payment to its service.
 */
using static Ostrevia.Game.StorePage;

namespace Ostrevia.Game;

// The components below sell goods that appear on the map, so the shop closes.

/// <summary>Sells a stand, which is built at once.</summary>
sealed class ParkingBuyComponent(
    Till till,
    IParkingSystem stands,
    IParkingPopupSystem standPopups,
    IComponentsService components,
    IMessageService messages) : IBuyComponent
{
    public bool CanBuy(StorePageItem item) => item.GoodsGameItem.IsStand();

    public void Buy(WindowModel window, StorePageItem item, Button? button)
    {
        if (till.CheckPrice(item)) stands.BuyNextParking(item.GoodsGameItem, Build, Refuse);

        void Build(KeyObject site)
        {
            if (site.MapObject is not { } place || components.GetComponent<UpgradeBuildingComponent>(site) is not { } upgrade)
            {
                Refuse();
                return;
            }

            // Payment waits until the place and its upgrade are known, so a refused site costs
            // nothing. If it fails, the shop stays open and nothing is built.
            if (!till.TryPay(item, new BuiInStoreUpgradeContext(GameConst.MAIN_STORE_ID))) return;
            window.CloseWindow();
            upgrade.ImmediatelyUpgrade();
            messages.SendMessage(new FocusTargetMessage(place.Transform.Position));
        }

        void Refuse() =>
            standPopups.ShowPopupNoFreeStand(item.GoodsGameItem.HasTag(GameConst.TRUCK_PARKING_TAG_ID) ? TransportType.Truck : TransportType.Aircraft);
    }
}

sealed class UpgradeBuildingBuyComponent(IUpgradeBuildingBuyComponentAssistant assistant, IStoreCardBuildingUpgradeService upgrades, IMessageService messages)
    : IBuyComponent
{
    public bool CanBuy(StorePageItem item) => assistant.CanBuy(item);

    public void Buy(WindowModel window, StorePageItem item, Button? button)
    {
        // No building is passed, so the service finds one itself. It also takes the price, and
        // returns it if the work does not start.
        bool hasBegun = upgrades.TryBuy(
            item,
            GameConst.MAIN_STORE_ID,
            closeShopWindow: () => messages.SendMessage(new CloseShopWindowMessage()),
            showShopWindow: () => messages.SendMessage(new OpenShopWindowMessage()));
        if (hasBegun) window.CloseWindow();
    }
}

/// <summary>Sells a new building. The player pays when he has put it down.</summary>
sealed class BuildingBuyComponent(Till till, BuildingDelivery delivery) : IBuyComponent
{
    public bool CanBuy(StorePageItem item) => item.GoodsGameItem.IsBuilding();

    public void Buy(WindowModel window, StorePageItem item, Button? button)
    {
        // Both checks come first because Place closes the shop before the player picks a spot. If
        // TryPay later returns false, the new building disappears.
        if (till.CheckPrice(item) && delivery.CheckConsumption(item.GoodsGameItem))
            delivery.Place(window, item.GoodsGameItem, PlacingType.FromStore, () => till.TryPay(item));
    }
}

sealed class TransportBuyComponent(Till till, VehicleDelivery delivery) : IBuyComponent
{
    public bool CanBuy(StorePageItem item) => item.GoodsGameItem.HasBehaviour<Behavior.Transport>();

    public void Buy(WindowModel window, StorePageItem item, Button? button)
    {
        // Park closes the shop even when no stand is free, but TryPay runs only once the vehicle
        // is parked.
        if (till.CheckPrice(item)) delivery.Park(window, item.GoodsGameItem, onParked: () => till.TryPay(item));
    }
}
