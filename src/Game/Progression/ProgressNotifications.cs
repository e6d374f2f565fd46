/*
 * Defines notifications for a finished quest, a new rank and a complete collection. Each gives the
 * base class a caption key and an action that sends the message for the matching window.
 */
namespace Ostrevia.Game;

// The notifications in this file tell the player about his progress.
public sealed class QuestNotification(IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : Notification(null, "text_notification_quest_complete", null, texts, () =>
        messages.SendMessage(new QuestsWindowMessage(quest.Entity.Id)))
{
    public IGameQuest Quest { get; } = quest;
    public override string NotificationIcon { get; } = quest.GetIconKey();
}

public sealed class AchievementNotification(IPlayerData player, ILocalizationService texts, IMessageService messages)
    : Notification(null, "text_notification_new_rank", null, texts, () => messages.SendMessage(new ProfileWindowMessage()))
{
    /// <summary>
    /// Read anew on each access, so it follows a change of avatar, whereas the quest's icon is
    /// fixed at creation.
    /// </summary>
    public override string NotificationIcon => EntityExtension.GetSpriteResourceNameById(player.UserIconId);
}

/// <summary>
/// The picture is the first required item, or null if the collection requires none.
/// </summary>
public sealed class CollectionNotification(Collection collection, ILocalizationService texts, IMessageService messages)
    : Notification(collection.RequireItems.FirstOrDefault()?.GameItem, "text_notification_collection_complete", collection.Entity, texts, () =>
        messages.SendMessage(new CollectionsWindowMessage(collection.Entity.Id)));
