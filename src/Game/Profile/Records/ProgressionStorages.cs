using MessagePack;
using MessagePack.Formatters;

namespace Ostrevia.Game;

[Union(0, typeof(QuestsStorageV1))]
public interface IQuestsStorage : IDataContainer;

[MessagePackObject]
public sealed class QuestsStorageV1 : BaseStorage<IQuestsStorage>, IQuestsStorage
{
    [Key(0)] public List<QuestData> ActiveQuests = [];

    /// <summary>The quests whose reward the player has claimed. Quests that repeat are removed when a new round begins.</summary>
    [Key(1)] public List<int> CompletedQuests = [];

    [Key(2)] public int LastFriendQuestId;

    /// <summary>Until this time, no friend gives a quest.</summary>
    [Key(3)] public long QuestCooldownFinishTime;

    [Key(4)] public List<QuestsChainData> QuestsChains = [];
    [Key(5)] public List<QuestsPoolData> QuestsPools = [];
    [Key(6)] public List<QuestContainerData> QuestContainers = [];
}

/// <summary>A quest with the progress of its tasks. The id 0 means that there is no quest.</summary>
[MessagePackObject]
public struct QuestData
{
    [Key(0), MessagePackFormatter(typeof(ListFormatter<TaskData>))]
    public List<TaskData>? Tasks;

    [Key(1)] public int ID;
}

[MessagePackObject]
public struct TaskData
{
    /// <summary>The id of the item that the task counts. For a task without an item it is <see cref="GameConst.ANY_ID"/>.</summary>
    [Key(0)] public int ID;

    [Key(1)] public int Progress;
}

/// <summary>Quests that follow one another.</summary>
[MessagePackObject]
public sealed class QuestsChainData
{
    [Key(0)] public int QuestsChainId;
    [Key(1)] public QuestData ActiveQuest;
    [Key(2)] public List<int> CompletedQuests = [];
}

/// <summary>A pool of quests, of which a few are open at a time.</summary>
[MessagePackObject]
public sealed class QuestsPoolData
{
    [Key(0)] public int QuestsPoolId;
    [Key(1)] public List<QuestPoolSlotData> PoolSlots = [];
    [Key(2)] public List<int> CompletedQuests = [];
}

[MessagePackObject]
public sealed class QuestPoolSlotData
{
    /// <summary>Until this time, the slot gets no new quest.</summary>
    [Key(0)] public long QuestCooldownFinishTime;

    [Key(1)] public QuestData ActiveQuest;
}

/// <summary>The quests of a live event that brings new quests day by day.</summary>
[MessagePackObject]
public sealed class QuestContainerData
{
    [Key(0)] public int ContainerId;
    [Key(1)] public List<QuestData> ActiveQuests = [];
    [Key(2)] public List<int> CompletedQuests = [];
}

[Union(0, typeof(RoadmapStorageV1))]
public interface IRoadmapStorage : IDataContainer;

[MessagePackObject]
public sealed class RoadmapStorageV1 : BaseStorage<IRoadmapStorage>, IRoadmapStorage
{
    /// <summary>The id of the last rank whose reward the player has received. 0 means none.</summary>
    [Key(0)] public int LastReceivedAchievementId;

    [Key(1)] public List<QuestData> TargetRoadmapTasks = [];
}

[Union(0, typeof(BuffStorageV1))]
public interface IBuffStorage : IDataContainer;

[MessagePackObject]
public sealed class BuffStorageV1 : BaseStorage<IBuffStorage>, IBuffStorage
{
    [Key(0)] public List<TimeBuffData> Buffs = [];
    [Key(1)] public List<ConstantBuffData> InfiniteBuffs = [];
}

[MessagePackObject]
public sealed class TimeBuffData
{
    [Key(0)] public int EntityID;
    [Key(1)] public long StartTime;
    [Key(2)] public long EndTime;
}

[MessagePackObject]
public sealed class ConstantBuffData
{
    [Key(0)] public int EntityID;
}

[Union(0, typeof(RatingsStorageV1))]
public interface IRatingsStorage : IDataContainer;

[MessagePackObject]
public sealed class RatingsStorageV1 : BaseStorage<IRatingsStorage>, IRatingsStorage
{
    /// <summary>The player's group in each of this week's ratings. The key is the id of a destination, or of a building with orders.</summary>
    [Key(0)] public Dictionary<int, int> LeaderGroupIdByFlightId = [];

    /// <summary>The time at which this week's ratings end.</summary>
    [Key(1)] public int FinishTime;

    /// <summary>Ratings of past weeks whose reward is still to be claimed.</summary>
    [Key(2)] public List<RatingRewardSaveData> RatingRewards = [];

    [Key(3)] public int WeekTableIndex;
    [Key(4)] public List<EventRatingSaveData> EventRatings = [];

    /// <summary>
    /// How many tokens the player has bought for his team in the run of the event that began at <see cref="PaidRunStart"/>. The number is saved
    /// before the server counts the tokens, so that a power cut loses none of them.
    /// </summary>
    [Key(5)] public int PaidTokens;

    [Key(6)] public long PaidRunStart;
}

[MessagePackObject]
public sealed class RatingRewardSaveData
{
    [Key(0)] public int FlightId;
    [Key(1)] public int GroupId;

    /// <summary>The place in the rating, counted from 1. -1 until it is known.</summary>
    [Key(2)] public int PlaceNum;

    /// <summary>The time at which the final places arrived. 0 until then.</summary>
    [Key(3)] public long ReceivingTS;

    [Key(4)] public int WeekTableIndex;
}

/// <summary>The rating of a live event in which the player takes part.</summary>
[MessagePackObject]
public sealed class EventRatingSaveData
{
    [Key(0)] public int GameEventId;
    [Key(1)] public int GroupId;
    [Key(2)] public int WeekTableIndex;
    [Key(3)] public int FinishTime;

    // Nothing in the game uses the fields below.
    [Key(4)] public int PlaceNum;
    [Key(5)] public long ReceivingTS;
}

[Union(0, typeof(RewardChainStorageV1))]
public interface IRewardChainStorage : IDataContainer;

[MessagePackObject]
public sealed class RewardChainStorageV1 : BaseStorage<IRewardChainStorage>, IRewardChainStorage
{
    [Key(0)] public List<RewardChainData> RewardChains = [];
}

/// <summary>
/// A chain of rewards, of which the player claims one after the other. When all were claimed, the reward and the times are -1.
/// </summary>
[MessagePackObject]
public struct RewardChainData
{
    [Key(0)] public int Id;
    [Key(1)] public int EntityId;
    [Key(2)] public int CurrentReward;
    [Key(3)] public long StartTime;
    [Key(4)] public long ClaimTime;
    [Key(5)] public bool Finished;
}

[Union(0, typeof(CollectionStorageV1))]
public interface ICollectionStorage : IDataContainer;

[MessagePackObject]
public sealed class CollectionStorageV1 : BaseStorage<ICollectionStorage>, ICollectionStorage
{
    [Key(0)] public List<EventCollectionSaveData> EventSaveData = [];
}

[MessagePackObject]
public sealed class EventCollectionSaveData
{
    [Key(0)] public int EntityId;

    /// <summary>Which of the event's collections comes next, counted from 0.</summary>
    [Key(1)] public int CurrentIndex;
}
