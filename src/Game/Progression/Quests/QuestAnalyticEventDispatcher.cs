/*
 * Relays quest news to analytics listeners. Each dispatch method raises the event of the same name
 * at once and stores nothing, so a listener that subscribes later misses what came before. The
 * methods that take an eventId pass it on unchanged beside the quest.
 */
namespace Ostrevia.Game;

/// <summary>Tells the analytics about quests. A quest counts as started when the player asks where it can be done.</summary>
public interface IQuestAnalyticEventDispatcher
{
    event Action<IGameQuest> QuestActivated;
    event Action<IGameQuest> QuestStarted;
    event Action<IGameQuest> QuestRemoved;
    event Action<IGameQuest, int> EventQuestActivated;
    event Action<IGameQuest, int> EventQuestStarted;
    event Action<IGameQuest, int> EventQuestRemoved;

    /// <summary>
    /// QuestSystem calls this for newly offered quests but not for those restored from the save, so
    /// loading a game does not report them again.
    /// </summary>
    void QuestActivatedDispatch(IGameQuest quest);
    /// <summary>
    /// QuestSystem calls this at each redirect, so one quest can be reported as started several
    /// times.
    /// </summary>
    void QuestStartedDispatch(IGameQuest quest);
    /// <summary>
    /// QuestSystem calls this after the quest has left the active list but before it is disposed,
    /// so listeners can still read it.
    /// </summary>
    void QuestRemovedDispatch(IGameQuest quest);
    void EventQuestActivatedDispatch(IGameQuest quest, int eventId);
    void EventQuestStartedDispatch(IGameQuest quest, int eventId);
    void EventQuestRemovedDispatch(IGameQuest quest, int eventId);
}

public sealed class QuestAnalyticEventDispatcher : IQuestAnalyticEventDispatcher
{
    public event Action<IGameQuest>? QuestActivated;
    public event Action<IGameQuest>? QuestStarted;
    public event Action<IGameQuest>? QuestRemoved;
    public event Action<IGameQuest, int>? EventQuestActivated;
    public event Action<IGameQuest, int>? EventQuestStarted;
    public event Action<IGameQuest, int>? EventQuestRemoved;

    public void QuestActivatedDispatch(IGameQuest quest) => QuestActivated.CallEach(quest);
    public void QuestStartedDispatch(IGameQuest quest) => QuestStarted.CallEach(quest);
    public void QuestRemovedDispatch(IGameQuest quest) => QuestRemoved.CallEach(quest);
    public void EventQuestActivatedDispatch(IGameQuest quest, int eventId) => EventQuestActivated.CallEach(quest, eventId);
    public void EventQuestStartedDispatch(IGameQuest quest, int eventId) => EventQuestStarted.CallEach(quest, eventId);
    public void EventQuestRemovedDispatch(IGameQuest quest, int eventId) => EventQuestRemoved.CallEach(quest, eventId);
}
