namespace Ostrevia.Game;

/// <summary>Distinguishes the kinds of events, and opens the window that belongs to each kind.</summary>
public static class GameEventExtensions
{
    public static bool IsPlasticEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.Id == GameConst.PLASTIC_RECYCLING_EVENT_ID;

    public static bool IsSocialRatingEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.Id == GameConst.SCIENCE_EVENT_ID;

    public static bool IsRatingEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.HasBehaviour<RatingTokenMetaBeh>();

    public static bool IsStartEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.HasBehaviour<QuestDaysMetaBeh>();

    /// <summary>Returns the tab at which the event's window opens if no other tab is requested.</summary>
    public static EventWindowTab GetFirstTab(this IGameEvent gameEvent) =>
        gameEvent.IsSocialRatingEvent() || gameEvent.IsRatingEvent() ? EventWindowTab.About : EventWindowTab.Quests;

    /// <param name="reward">the reward at which the tab of the pass points; other tabs ignore it</param>
    /// <param name="firstShow">whether the window opens by itself; an event without a window of its own is then only announced</param>
    public static void OpenWindow(this IGameEvent gameEvent, EventWindowTab tab, IMessageService messages, Entity? reward = null, bool firstShow = false)
    {
        if (gameEvent.IsPlasticEvent()) messages.SendMessage(new PlasticEventWindowMessage(gameEvent, tab, reward, firstShow));
        else if (gameEvent.IsSocialRatingEvent()) messages.SendMessage(new ScienceEventWindowMessage(gameEvent, tab, reward, firstShow));
        else if (gameEvent.IsRatingEvent()) messages.SendMessage(new RatingEventWindowMessage(gameEvent, tab, reward, firstShow));
        else if (gameEvent.IsStartEvent()) messages.SendMessage(new StartEventWindowMessage(gameEvent, tab, reward, FirstShow: firstShow));
        else if (firstShow) messages.SendMessage(new EventStartWindowMessage(gameEvent, FirstShow: true));
        else messages.SendMessage(new EventWindowMessage(gameEvent, tab, reward));
    }
}
