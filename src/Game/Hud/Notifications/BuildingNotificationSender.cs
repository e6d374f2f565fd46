namespace Ostrevia.Game;

/// <summary>
/// Tells the player which buildings are finished, which order he can complete, and which order soon runs out. A building that was finished at
/// once is not announced.
/// </summary>
public sealed class BuildingNotificationSender(
    NotificationDesk desk,
    IConstructionBuildingSystem construction,
    IMapObjectSystem map,
    IBureauOrderServiceObserver orderTimes,
    IBureauSystem orders,
    ITruckTenderService tenders)
{
    public void Listen()
    {
        construction.OnConstructionEnd += OnBuilt;
        map.OnUpgradeKeyObject += OnBuilt;
        orderTimes.OnNotify += slot => desk.Add<BureauOrderNotification>(slot, "text_notification_order_time_is_over");
        tenders.OnTenderEnded += (_, _) =>
        {
            if (orders.TryGetReadySlot(out var slot)) desk.Add<BureauOrderNotification>(slot, "text_notification_order_complete");
        };

        void OnBuilt(KeyObject building, bool isAccelerated)
        {
            if (!isAccelerated) desk.Add<BuildingNotification>(building);
        }
    }
}
