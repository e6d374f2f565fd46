namespace Ostrevia.Game;

/// <summary>Opens the windows of the buildings that belong to live events.</summary>
public interface IEventBuildingService
{
    /// <summary>Of an event building that has a next level.</summary>
    void ShowWindow(KeyObject building);

    /// <summary>Of the event to which the camp belongs. Nothing opens unless that runs.</summary>
    void ShowEventWindow(KeyObject camp);

    /// <summary>Takes the price and starts the work. Otherwise it has cost nothing, and the player is told why.</summary>
    /// <returns>true when the upgrade has begun</returns>
    bool UpgradeBuilding(StorePage.StorePageItem item, KeyObject building);
}

public sealed class EventBuildingService(IEventsService events, IMessageService messages, Lazy<IStoreCardBuildingUpgradeService> upgrades)
    : IEventBuildingService
{
    public void ShowWindow(KeyObject building) => messages.SendMessage(new BuildingInfoWindowMapUpgradeMessage(building));

    public void ShowEventWindow(KeyObject camp)
    {
        var owner = events.ActiveEvents.Find(running => running.EventEntity.Get<EventCampMetaBeh>()?.CapmEntity == camp.Entity);
        if (owner is null) Log.Error($"error when try to open event window by click on #{camp.Entity.Id} | {camp.Entity.Name}");
        else owner.OpenWindow(owner.GetFirstTab(), messages);
    }

    public bool UpgradeBuilding(StorePage.StorePageItem item, KeyObject building) => upgrades.Value.TryBuy(item, GameConst.MAIN_STORE_ID, building);
}

public static class EventBuildingServiceRegister
{
    public static void AddEventBuildingService(this ServicesSystem services) => services.Add<IEventBuildingService, EventBuildingService>();
}
