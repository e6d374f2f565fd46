namespace Ostrevia.Game;

/// <summary>An order in a slot of the building is ready.</summary>
public sealed class GenerationSlotContractCompletedNotification(KeyObject building, ILocalizationService texts, IMessageService messages)
    : INotificationProvider
{
    public string NotificationIcon => building.Entity.GetSpriteResourceName();
    public string NotificationText => texts.Localize("text_notification_production_complete");

    public void NotificationRedirect() => messages.SendMessage(new ShowKeyObjectMessage(building));
}
