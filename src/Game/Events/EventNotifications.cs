namespace Ostrevia.Game;

/// <summary>
/// A notification about a quest of an event. If the notification is still shown after the end of the event, a tap on it opens no window.
/// </summary>
public abstract class EventNotification(IGameEvent gameEvent, IGameQuest quest, string textKey, ILocalizationService texts, Action redirect)
    : Notification(null, textKey, null, texts, redirect)
{
    public IGameEvent Event { get; } = gameEvent;
    public override string NotificationIcon { get; } = quest.GetIconKey();
}

public sealed class EventQuestAddedNotification(IGameEvent gameEvent, IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : EventNotification(gameEvent, quest, "text_notification_new_quest", texts, () => gameEvent.OpenWindow(EventWindowTab.Quests, messages));

public sealed class EventQuestNotification(IGameEvent gameEvent, IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : EventNotification(gameEvent, quest, "text_notification_quest_complete", texts, () => gameEvent.OpenWindow(EventWindowTab.Quests, messages));

public sealed class StartEventQuestNotification(IGameEvent gameEvent, IGameQuest quest, ILocalizationService texts, IMessageService messages)
    : EventNotification(gameEvent, quest, "text_notification_quest_complete", texts, () =>
        messages.SendMessage(new StartEventWindowMessage(gameEvent, EventWindowTab.Quests, GameQuestRedirect: quest)));
