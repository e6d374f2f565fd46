/*
 * Turns requests about map buildings into window messages, event windows or upgrade purchases,
 * keeping no state between calls.
 */
namespace Ostrevia.Game;

public sealed class EventBuildingService(
    IEventsService events,
    IUpgradeBuildingBuyComponentAssistant assistant,
    IStoreCardBuildingUpgradeService upgrades,
    IMessageService messages) : IEventBuildingService
{
    public void ShowWindow(KeyObject building) => messages.SendMessage(new BuildingInfoWindowMapUpgradeMessage(building));

    public void ShowEventWindow(KeyObject camp)
    {
        // Only running events are searched, so a camp whose event has not started or has finished
        // matches none: the click is logged and no window opens.
        var owner = events.ActiveEvents.Find(running => running.EventEntity.Get<EventCampMetaBeh>()?.CapmEntity == camp.Entity);
        if (owner is null) Log.Error($"error when try to open event window by click on #{camp.Entity.Id} | {camp.Entity.Name}");
        else owner.OpenWindow(owner.GetFirstTab(), messages);
    }

    public void UpgradeBuilding(StorePage.StorePageItem item, KeyObject building)
    {
        if (assistant.CanBuy(item)) upgrades.TryBuy(item, GameConst.ITEM_SHORTAGE_STORE_ID, building);
    }
}

public static class EventBuildingServiceRegister
{
    /// <summary>
    /// No constructor arguments are passed here, so the container has to supply all four services.
    /// </summary>
    public static void AddEventBuildingService(this ServicesSystem services) => services.Add<IEventBuildingService, EventBuildingService>();
}
