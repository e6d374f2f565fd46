namespace Ostrevia.Game;

/// <summary>The kinds of events. Each has a window of its own.</summary>
public static class GameEventExtensions
{
    public static bool IsPlasticEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.Id == GameConst.PLASTIC_RECYCLING_EVENT_ID;

    public static bool IsSocialRatingEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.Id == GameConst.SCIENCE_EVENT_ID;

    public static bool IsRatingEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.HasBehaviour<RatingTokenMetaBeh>();

    public static bool IsStartEvent(this IGameEvent gameEvent) => gameEvent.EventEntity.HasBehaviour<QuestDaysMetaBeh>();

    public static void OpenWindow(this IGameEvent gameEvent, EventWindowTab tab, IMessageService messages)
    {
        if (gameEvent.IsPlasticEvent()) messages.SendMessage(new PlasticEventWindowMessage(gameEvent, tab));
        else if (gameEvent.IsSocialRatingEvent()) messages.SendMessage(new ScienceEventWindowMessage(gameEvent, tab));
        else if (gameEvent.IsRatingEvent()) messages.SendMessage(new RatingEventWindowMessage(gameEvent, tab));
        else if (gameEvent.IsStartEvent()) messages.SendMessage(new StartEventWindowMessage(gameEvent, tab));
        else messages.SendMessage(new EventWindowMessage(gameEvent, tab));
    }
}
