using MessagePack;

namespace Ostrevia.Game;

[Union(0, typeof(TimeTableStorageV1))]
public interface ITimeTableStorage : IDataContainer;

/// <summary>The timetable of offers and live events that the server sent last.</summary>
[MessagePackObject]
public sealed class TimeTableStorageV1 : BaseStorage<ITimeTableStorage>, ITimeTableStorage
{
    [Key(0)] public List<TimeTableSaveData> TimeTableSaveData = [];
}

[MessagePackObject]
public sealed class TimeTableSaveData
{
    [Key(0)] public int Id;
    [Key(1)] public int Timestart;
    [Key(2)] public int Timefinish;
    [Key(3)] public int Entity_type;
    [Key(4)] public int Entity_id;
    [Key(5)] public int Color;
    [Key(6)] public string? Version;
    [Key(7)] public string? Platform;
}

[Union(0, typeof(OffersStorageV1))]
public interface IOffersStorage : IDataContainer;

[MessagePackObject]
public sealed class OffersStorageV1 : BaseStorage<IOffersStorage>, IOffersStorage
{
    [Key(0)] public List<OfferSaveData> OfferSaveData = [];

    /// <summary>The timetable entries of the offers whose popup has been shown.</summary>
    [Key(1)] public List<int> ShowedPopupWindowOfferIds = [];

    /// <summary>
    /// The day on which <see cref="ShowedPopupWindowOfferIds"/> was last cleared. Only offers without a timer stay in the list, so their popups
    /// do not come again each day.
    /// </summary>
    [Key(2)] public int ShowedOfferPopupWindowsDay;
}

[MessagePackObject]
public sealed class OfferSaveData : IRunSaveData
{
    [Key(0)] public int EntityId { get; set; }
    [Key(1)] public bool IsStarted { get; set; }
    [Key(2)] public bool IsFinished { get; set; }
    [Key(3)] public bool IsPurchased;
    [Key(6)] public int StartId { get; set; }
    [Key(7)] public long StartTime { get; set; }
    [Key(8)] public uint Purchased;
    [Key(9)] public List<int> PurchasedProducts = [];
}

[Union(0, typeof(OfferTriggerStorageV1))]
public interface IOfferTriggerStorage : IDataContainer;

[MessagePackObject]
public sealed class OfferTriggerStorageV1 : BaseStorage<IOfferTriggerStorage>, IOfferTriggerStorage
{
    [Key(0)] public List<TriggerSaveData> TriggerSaveData = [];
}

/// <summary>The session and the day in which a shortage last made an offer appear.</summary>
[MessagePackObject]
public sealed class TriggerSaveData
{
    [Key(0)] public int Id;
    [Key(1)] public int Session;
    [Key(2)] public int Day;
}

[Union(0, typeof(EventsStorageV1))]
public interface IEventsStorage : IDataContainer;

[MessagePackObject]
public sealed class EventsStorageV1 : BaseStorage<IEventsStorage>, IEventsStorage
{
    [Key(0)] public List<EventSaveData> EventSaveData = [];
}

[MessagePackObject]
public sealed class EventSaveData : IRunSaveData
{
    [Key(0)] public int EntityId { get; set; }
    [Key(1)] public bool IsStarted { get; set; }
    [Key(2)] public bool IsFinished { get; set; }
    [Key(5)] public int StartId { get; set; }
    [Key(6)] public long StartTime { get; set; }

    /// <summary>
    /// The latest day that the player has seen of an event whose quests open day by day. The first day is 0. -1 before he has seen any.
    /// </summary>
    [Key(7)] public int SeenDay;
}

[Union(0, typeof(BattlePassStorageV1))]
public interface IBattlePassStorage : IDataContainer;

[MessagePackObject]
public sealed class BattlePassStorageV1 : BaseStorage<IBattlePassStorage>, IBattlePassStorage
{
    [Key(0)] public List<BattlePassSaveData> BattlePassSaveData = [];
}

[MessagePackObject]
public sealed class BattlePassSaveData
{
    [Key(0)] public int BattlePassId;
    [Key(1)] public bool HavePremium;

    /// <summary>
    /// The sort numbers of the groups of rewards that the player has collected. Groups that he has reached, but that hold nothing for him, are
    /// listed too.
    /// </summary>
    [Key(2)] public List<int> CollectedRewards = [];

    /// <summary>The number of tokens at which the way to the next repeated reward begins. 0 until the player has the premium track.</summary>
    [Key(3)] public int EndlessTokenCount;
}

[Union(0, typeof(FestivalSquareStorageV1))]
public interface IFestivalSquareStorage : IDataContainer;

[MessagePackObject]
public sealed class FestivalSquareStorageV1 : BaseStorage<IFestivalSquareStorage>, IFestivalSquareStorage
{
    [Key(0)] public List<FestivalSquareData> FestivalSquareData = [];
}

[MessagePackObject]
public sealed class FestivalSquareData
{
    /// <summary>The id of the square's entity.</summary>
    [Key(0)] public int Id;

    /// <summary>The id of the key object of the festival square. 0 until the square stands.</summary>
    [Key(1)] public int FestivalSquareId;

    /// <summary>The ids of the key objects that the event has placed around the square.</summary>
    [Key(2)] public List<int> Buildings = [];
}

[Union(0, typeof(OfflineGenerationStorageV1))]
public interface IOfflineGenerationStorage : IDataContainer;

/// <summary>The earnings while the player is away: since when they count, and whether they were paid.</summary>
[MessagePackObject]
public sealed class OfflineGenerationStorageV1 : BaseStorage<IOfflineGenerationStorage>, IOfflineGenerationStorage
{
    [Key(0)] public long PauseStartTimeResidential;
    [Key(1)] public long PauseStartTimeCommercial;
    [Key(2)] public bool ResidentialRewardGiven;
    [Key(3)] public bool CommercialRewardGiven;
}
