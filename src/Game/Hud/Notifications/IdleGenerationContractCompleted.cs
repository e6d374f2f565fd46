/*
 * Takes its picture from the building and its line from a fixed text key, both looked up at each
 * read; a tap sends ShowKeyObjectMessage for the building.
 */
namespace Ostrevia.Game;

/// <summary>The building has used up its fuel.</summary>
public sealed class IdleGenerationContractCompleted(KeyObject building, ILocalizationService texts, IMessageService messages) : INotificationProvider
{
    public string NotificationIcon => building.Entity.GetSpriteResourceName();
    public string NotificationText => texts.Localize("text_notification_factory_production_over");

    public void NotificationRedirect() => messages.SendMessage(new ShowKeyObjectMessage(building));
}
