/*
 * Builds a notification whose callback sends OpenFriendWindowMessage; the icon key is read from
 * the quest once, at construction.
 */
namespace Ostrevia.Game;

public sealed class FriendQuestNotification(IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : Notification(null, "text_notification_friend_quest_complete", null, texts, () =>
        messages.SendMessage(new OpenFriendWindowMessage()))
{
    public override string NotificationIcon { get; } = quest.GetIconKey();
}
