namespace Ostrevia.Game;

/// <summary>Tells the player which quests are done, and that an event has brought new quests.</summary>
public sealed class QuestNotificationSender(NotificationDesk desk, IQuestSystem quests, EventInvocator events, IHUDController hud)
{
    public void Listen()
    {
        ListenToQuests();
        ListenToEvents();
    }

    void ListenToQuests()
    {
        quests.OnQuestCompleted += quest =>
        {
            if (quest.Entity.HasTag(GameConst.FRIEND_QUEST_TAG_ID)) desk.AddDeed<FriendQuestNotification>(quest);
            else desk.AddDeed<QuestNotification>(quest);
        };
        quests.OnQuestRemoved += gone => desk.TakeBack(queued => queued is QuestNotification done && done.Quest.Entity == gone.Entity);
        hud.OnQuestShortPanelOpened += () => desk.TakeBack(queued => queued is QuestNotification);
    }

    void ListenToEvents()
    {
        events.QuestCompleted += (gameEvent, quest) => desk.AddDeed<EventQuestNotification>(gameEvent, quest);
        events.QuestCompletedWithSpecificDay += (gameEvent, quest, _) => desk.AddDeed<StartEventQuestNotification>(gameEvent, quest);
        events.QuestAdded += (gameEvent, quest, silent) =>
        {
            if (silent) return;

            // An event may start with several new quests, and one notification is enough for them.
            desk.TakeBack(queued => queued is EventQuestAddedNotification news && news.Event == gameEvent);
            desk.AddDeed<EventQuestAddedNotification>(gameEvent, quest);
        };
        events.EventRemoved += gone => desk.TakeBack(queued => (queued as EventNotification)?.Event == gone);
    }
}
