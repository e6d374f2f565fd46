namespace Ostrevia.Game;

/// <summary>A notification about a building. When the building is gone, the notification is outdated, and a tap on it does nothing.</summary>
public abstract class NotificationOfBuilding(KeyObject building, string textKey, Entity? named, ILocalizationService texts, Action show)
    : Notification(building.Entity, textKey, named, texts, () =>
    {
        if (building.MapObject is not null) show();
    })
{
    public override bool IsOutdated => building.MapObject is null;
}

public sealed class BuildingNotification(KeyObject building, ILocalizationService texts, ITraceableService tracing, IMarkerSystem markers)
    : NotificationOfBuilding(building, "text_notification_building_built", building.Entity, texts, () =>
    {
        tracing.TraceThis(building);
        markers.MarkKeyObjectWithFirework(building);
    });

public sealed class GenerationSlotContractCompletedNotification(GenerationSlotsComponent slots, ILocalizationService texts, IMessageService messages)
    : NotificationOfBuilding(slots.KeyObject, "text_notification_production_complete", null, texts, () =>
        messages.SendMessage(new ShowKeyObjectMessage(slots.KeyObject, ArrowType.None)))
{
    public override bool IsOutdated => base.IsOutdated || !slots.NeedClaim;
}

public sealed class IdleGenerationContractCompleted(IdleGenerationComponent production, ILocalizationService texts, IMessageService messages)
    : NotificationOfBuilding(production.KeyObject, "text_notification_factory_production_over", null, texts, () =>
        messages.SendMessage(new ShowKeyObjectMessage(production.KeyObject)))
{
    public override bool IsOutdated => base.IsOutdated || production.Contract is not null;
}

/// <summary>Tells the player that an order of a restaurant or shop can be completed, or that its time is nearly over.</summary>
public sealed class BureauOrderNotification(BureauOrderSlot slot, string textKey, IBureauSystem bureau, ILocalizationService texts, IMessageService messages)
    : Notification(slot.Building.Entity, textKey, null, texts, () =>
        messages.SendMessage(new OpenCommercialContractBuildingWithOrderWindowMessage(slot.Order.Entity.Id)))
{
    public override bool IsOutdated => bureau.GetSlot(slot.Building) != slot;
}
