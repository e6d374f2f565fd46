namespace Ostrevia.Game;

/// <summary>Lets the windows of events tell the badges what the player has seen.</summary>
public interface IGameEventAcknowledged
{
    /// <summary>Called when the player sees the quests in the window of an event.</summary>
    void RaiseEventWindowOpenedWithQuests(IGameEvent gameEvent);

    /// <summary>Called when a day is selected, by the player or by the window itself.</summary>
    void RaiseEventWindowOpenedOnDay(IGameEvent gameEvent, int dayIndex);
}

/// <summary>Passes on what happens in events and their windows to badges and notifications. It keeps no state itself.</summary>
public sealed class EventInvocator : IGameEventAcknowledged
{
    /// <summary>Raised when the components of an event were created, before any of them starts.</summary>
    public event Action<IGameEvent>? EventAdded;

    /// <summary>Raised when an event was removed. If the event had started, its components have already finished.</summary>
    public event Action<IGameEvent>? EventRemoved;

    // The next three events are raised for quests of a chain or a pool. The flag of QuestAdded is true for a quest about which the player is
    // not told.
    public event Action<IGameEvent, IGameQuest, bool>? QuestAdded;
    public event Action<IGameEvent, IGameQuest>? QuestCompleted;
    public event Action<IGameEvent, IGameQuest>? QuestRemoved;
    public event Action<IGameEvent>? EventWindowOpenedWithQuests;

    // The next two events are raised for quests that open day by day, with the index of the day.
    public event Action<IGameEvent, IGameQuest, int>? QuestCompletedWithSpecificDay;
    public event Action<IGameEvent, IGameQuest, int>? QuestRewardClaimedWithSpecificDay;
    public event Action<IGameEvent, int>? GameEventDayChanged;
    public event Action<IGameEvent, int>? EventWindowOpenedOnDay;

    public event Action<IGameEvent>? CollectionReadyToClaim;
    public event Action<IGameEvent>? CollectionClaimed;
    public event Action<IGameEvent>? BattlePassNextUnlocked;

    /// <summary>Raised when the pass has no reward that can be collected now.</summary>
    public event Action<IGameEvent>? BattlePassRewardClaimed;

    public void RaiseEventAdded(IGameEvent gameEvent) => EventAdded.CallEach(gameEvent);
    public void RaiseEventRemoved(IGameEvent gameEvent) => EventRemoved.CallEach(gameEvent);

    public void RaiseQuestAdded(IGameEvent gameEvent, IGameQuest quest, bool silent) => QuestAdded.CallEach(gameEvent, quest, silent);
    public void RaiseQuestCompleted(IGameEvent gameEvent, IGameQuest quest) => QuestCompleted.CallEach(gameEvent, quest);
    public void RaiseQuestRemoved(IGameEvent gameEvent, IGameQuest quest) => QuestRemoved.CallEach(gameEvent, quest);
    public void RaiseEventWindowOpenedWithQuests(IGameEvent gameEvent) => EventWindowOpenedWithQuests.CallEach(gameEvent);

    public void RaiseQuestCompletedWithSpecificDay(IGameEvent gameEvent, IGameQuest quest, int dayIndex) =>
        QuestCompletedWithSpecificDay.CallEach(gameEvent, quest, dayIndex);

    public void RaiseQuestRewardClaimedWithSpecificDay(IGameEvent gameEvent, IGameQuest quest, int dayIndex) =>
        QuestRewardClaimedWithSpecificDay.CallEach(gameEvent, quest, dayIndex);

    public void RaiseGameEventDayChanged(IGameEvent gameEvent, int dayIndex) => GameEventDayChanged.CallEach(gameEvent, dayIndex);
    public void RaiseEventWindowOpenedOnDay(IGameEvent gameEvent, int dayIndex) => EventWindowOpenedOnDay.CallEach(gameEvent, dayIndex);

    public void RaiseCollectionReadyToClaim(IGameEvent gameEvent) => CollectionReadyToClaim.CallEach(gameEvent);
    public void RaiseCollectionClaimed(IGameEvent gameEvent) => CollectionClaimed.CallEach(gameEvent);
    public void RaiseBattlePassNextUnlocked(IGameEvent gameEvent) => BattlePassNextUnlocked.CallEach(gameEvent);
    public void RaiseBattlePassRewardClaimed(IGameEvent gameEvent) => BattlePassRewardClaimed.CallEach(gameEvent);
}
