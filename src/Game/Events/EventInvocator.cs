namespace Ostrevia.Game;

/// <summary>What the windows of the events tell the badges.</summary>
public interface IGameEventAcknowledged
{
    /// <summary>The tab of the quests shows them.</summary>
    void RaiseEventWindowOpenedWithQuests(IGameEvent gameEvent);

    /// <summary>The card of a day has been selected.</summary>
    void RaiseEventWindowOpenedOnDay(IGameEvent gameEvent, int dayIndex);
}

/// <summary>Events and their windows announce here what happens, and badges and notifications listen. It keeps no state.</summary>
public sealed class EventInvocator : IGameEventAcknowledged
{
    /// <summary>Its components are built, and none has started.</summary>
    public event Action<IGameEvent>? EventAdded;

    /// <summary>Its components have finished.</summary>
    public event Action<IGameEvent>? EventRemoved;

    // The quests of a chain or a pool. The flag "silent" is true for one that is no news to the player.
    public event Action<IGameEvent, IGameQuest, bool>? QuestAdded;
    public event Action<IGameEvent, IGameQuest>? QuestCompleted;
    public event Action<IGameEvent, IGameQuest>? QuestRemoved;
    public event Action<IGameEvent>? EventWindowOpenedWithQuests;

    // The quests that open day by day. The number is the index of a day.
    public event Action<IGameEvent, IGameQuest, int>? QuestCompletedWithSpecificDay;
    public event Action<IGameEvent, IGameQuest, int>? QuestRewardClaimedWithSpecificDay;
    public event Action<IGameEvent, int>? GameEventDayChanged;
    public event Action<IGameEvent, int>? EventWindowOpenedOnDay;

    public event Action<IGameEvent>? CollectionReadyToClaim;
    public event Action<IGameEvent>? CollectionClaimed;
    public event Action<IGameEvent>? BattlePassNextUnlocked;

    /// <summary>The pass has nothing left to collect.</summary>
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
