namespace Ostrevia.Game;

/// <summary>Finds the price of the next level of a building on the map, and offers the level in the building's window.</summary>
public sealed class BuildingInfoWindowMapUpgradeMessageListener(IDb db, IStoreCardBuildingUpgradeService upgrades, IMessageService messages)
{
    public void ReceiveMessage(BuildingInfoWindowMapUpgradeMessage message)
    {
        var building = message.Building;
        if (building.Entity.GetUpgrade() is not { } next || FindOffer(next) is not { CurrencyGameItem: { } currency } offer) return;

        // Level 0 of a building is only its ground, such as that of the second runway. The window then shows what will stand there.
        bool isGround = building.Entity.Get<Building>() is { Level: 0 };
        var described = message.CustomEntity ?? (isGround ? next : building.Entity);
        messages.SendMessage(new UpgradeBuildingInfoWindowMessage(described, isGround ? described : next, currency, offer.Count)
        {
            MapObject = isGround ? null : building.MapObject,
            OnFindButtonClick = () => { }, // without an action, the button would be grey while the player lacks items
            OnUpgradeButtonClick = _ => upgrades.TryBuy(offer, GameConst.ITEM_SHORTAGE_STORE_ID, building),
        });
    }

    StorePage.StorePageItem? FindOffer(Entity level) => db.GetMainStorePageItem(level.Id) ?? db.GetStorePageItem(level.Id);
}
