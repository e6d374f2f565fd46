using MessagePack;
using MessagePack.Formatters;

namespace Ostrevia.Game;

[Union(0, typeof(ProfileIdV1))]
public interface IProfileId : IDataContainer;

/// <summary>Who the player is, and which tutorials are done.</summary>
[MessagePackObject]
public sealed class ProfileIdV1 : BaseStorage<IProfileId>, IProfileId
{
    /// <summary>The id by which everybody knows the player. It is the same as <see cref="GUID"/> until the server gives another one.</summary>
    [Key(0)] public string? ExtID;

    [Key(1)] public int Version;

    /// <summary>The version of the game that has saved the profile last.</summary>
    [Key(2)] public string? AppVersion;

    /// <summary>The unix time at which the profile was created, as text.</summary>
    [Key(3)] public string? FirstLoginTime;

    /// <summary>Whether the first tutorial is still to be finished.</summary>
    [Key(4)] public bool FirstTime;

    [Key(5)] public float RevenueUsd;
    [Key(7)] public string? UserName;

    /// <summary>The id of the avatar's entity. A number from 0 to 4 means that the player has never chosen an avatar.</summary>
    [Key(8)] public int UserIcon;

    [Key(9)] public bool TruckTutorialFinished;
    [Key(10)] public bool InActiveTutorialFinished;
    [Key(11)] public bool MasteringTutorialFinished;
    [Key(12)] public bool CollectionsTutorialFinished;
    [Key(13)] public bool RoadmapTutorialFinished;
    [Key(14)] public int LastSaveNum;

    /// <summary>The id of the installation that has created the profile.</summary>
    [Key(15)] public string? GUID;

    [Key(16)] public int Language;
    [Key(17)] public bool BuffsTutorialFinished;

    /// <summary>The number of the last rank that the player has received.</summary>
    [Key(18)] public int UserStatus;

    [Key(19)] public bool PlasticEventTutorialFinished;

    /// <summary>How many times in a row a tutorial has begun without reaching its end.</summary>
    [Key(20)] public int TutorialFails;

    [Key(21)] public int Population;
    [Key(22)] public int FlightMastering;
    [Key(23)] public int TruckMastering;
    [Key(24)] public bool IdleTutorialForOldPlayersFinished;
    [Key(25)] public bool ContractTutorialForOldPlayersFinished;
    [Key(26)] public bool ExpansionsTutorialForOldPlayersFinished;
}

[Union(0, typeof(TimeStorageV1))]
public interface ITimeStorage : IDataContainer;

[MessagePackObject]
public sealed class TimeStorageV1 : BaseStorage<ITimeStorage>, ITimeStorage
{
    /// <summary>The unix time at which the session began.</summary>
    [Key(0)] public long SessionID;

    [Key(1)] public int SessionNum;

    /// <summary>The time in the game when the city was last saved, in milliseconds since 1970 (UTC).</summary>
    [Key(2)] public long GameDateTime;

    [Key(3)] public float SessionTime;

    /// <summary>
    /// The unix time at which the player last left the game. After a crash, this is the time of the last save. The earnings of his absence
    /// count from here.
    /// </summary>
    [Key(4)] public long PauseStartTime;

    /// <summary>How far the time in the game was ahead of the computer's clock when the city was last saved, in milliseconds.</summary>
    [Key(5)] public long ClockAhead;
}

[Union(0, typeof(SettingsStorageV1))]
public interface ISettingsStorage : IDataContainer;

[MessagePackObject]
public sealed class SettingsStorageV1 : BaseStorage<ISettingsStorage>, ISettingsStorage
{
    [Key(0)] public bool ConfirmPopupsEnabled;
    [Key(1)] public bool VibrationEnabled;
    [Key(2)] public bool NotificationsEnabled;
    [Key(3)] public bool HdEnabled;

    /// <summary>Whether the game shows 30 frames a second instead of 60.</summary>
    [Key(4)] public bool FPS60Disabled;

    [Key(5)] public bool AdvancedAnimationsDisabled;

    /// <summary>Whether the list of quests is open.</summary>
    [Key(6)] public bool QuestsWidgetModelVisibility;
}

[Union(0, typeof(AudioStorageV1))]
public interface IAudioStorage : IDataContainer;

/// <summary>The volumes in the settings, from 0 to 1.</summary>
[MessagePackObject]
public sealed class AudioStorageV1 : BaseStorage<IAudioStorage>, IAudioStorage
{
    [Key(0)] public float MusicVolume;
    [Key(1)] public float SoundVolume;
    [Key(2)] public float MasterVolume;
    [Key(3)] public bool MusicEnabled;
    [Key(4)] public bool SoundEnabled;
    [Key(5)] public bool MasterEnabled;
}

/// <summary>The places where the game offers a reward for a video.</summary>
public enum AdvPlace
{
    None = 0,
    Test = 1,
    ItemShortage = 2,
    BankSoft = 3,
    BankHard = 4,
    ItemInfo = 5,
    BankAircraftOil = 6,
    BankTruckOil = 7,
    RetentionReward = 8,
    OfflineGeneration = 9,
    ShopBuff = 10,
}

[Union(0, typeof(AdvStorageV1))]
public interface IAdvStorage : IDataContainer;

[MessagePackObject]
public sealed class AdvStorageV1 : BaseStorage<IAdvStorage>, IAdvStorage
{
    [Key(0)] public Dictionary<AdvPlace, AdvData> Items = [];

    /// <summary>The day on which the counters were last set to 0.</summary>
    [Key(1)] public int LastViewingAdsDay;

    /// <summary>How many videos the player has watched on that day, at all places together.</summary>
    [Key(2)] public int CommonCounter;
}

[MessagePackObject]
public sealed class AdvData
{
    [Key(0)] public int Counter;

    /// <summary>The unix time until which the place offers no video.</summary>
    [Key(1)] public long Cooldown;
}

[Union(0, typeof(AnalyticsStorageV1))]
public interface IAnalyticsStorage : IDataContainer;

/// <summary>
/// Events that are still to be sent to the analytics. Two files contain such a storage. In the profile, it keeps the events that wait for
/// others to join them. In a file of its own, it keeps the finished packs.
/// </summary>
[MessagePackObject]
public sealed class AnalyticsStorageV1 : BaseStorage<IAnalyticsStorage>, IAnalyticsStorage
{
    /// <summary>The packs, the oldest first.</summary>
    [Key(0)] public List<AnalyticEventPack> Packs = [];

    [Key(1)] public List<AnalyticDelayedEvent> DelayedEvents = [];
}

[MessagePackObject]
public sealed class AnalyticEventPack
{
    [Key(0)] public List<AnalyticEvent> Events = [];
}

[MessagePackObject]
public struct AnalyticEvent
{
    [Key(1), MessagePackFormatter(typeof(DictionaryFormatter<string, object?>))]
    public Dictionary<string, object?>? Data;

    [Key(2)] public int TableId;
}

/// <summary>An event that waits a few seconds, so that later events with the same key can join it.</summary>
[MessagePackObject]
public sealed class AnalyticDelayedEvent
{
    [Key(0)] public string? Key;

    /// <summary>How many seconds the event still waits.</summary>
    [Key(1)] public int SendTime;

    [Key(2), MessagePackFormatter(typeof(DictionaryFormatter<string, object?>))]
    public Dictionary<string, object?>? Data;

    [Key(3)] public int TableId;
}

[Union(0, typeof(InGameAdStorageV1))]
public interface IInGameAdStorage : IDataContainer;

[MessagePackObject]
public sealed class InGameAdStorageV1 : BaseStorage<IInGameAdStorage>, IInGameAdStorage
{
    [Key(0)] public List<InGameAdData> InGameAdData = [];
}

/// <summary>
/// How often the window of an offer or a live event opened by itself, and when it last did. When the player opens it from the main screen, that
/// does not count.
/// </summary>
[MessagePackObject]
public sealed class InGameAdData
{
    [Key(0)] public int Id;
    [Key(1)] public int ShowCount;
    [Key(2)] public int Day;
    [Key(3)] public long LastShownTime;
}

[Union(0, typeof(RateUsStorageV1))]
public interface IRateUsStorage : IDataContainer;

[MessagePackObject]
public sealed class RateUsStorageV1 : BaseStorage<IRateUsStorage>, IRateUsStorage
{
    [Key(0)] public int LevelToShow;
    [Key(1)] public bool Enabled;
    [Key(2)] public bool Rated;
    [Key(3)] public long LastShowedUtcUnixTime;
    [Key(4)] public int ShowDelayInSeconds;

    /// <summary>How many stars the player has given, from 1 to 5. 0 means none yet.</summary>
    [Key(5)] public int Rate;
}

[Union(0, typeof(InventoryStorageV1))]
public interface IInventoryStorage : IDataContainer;

[MessagePackObject]
public sealed class InventoryStorageV1 : BaseStorage<IInventoryStorage>, IInventoryStorage
{
    /// <summary>The items that the player has. Each entity occurs once.</summary>
    [Key(0)] public List<InventoryItemData> Items = [];

    /// <summary>
    /// The citizens who were on their way to the terminal or to a school or waited there, and the coins in the collector cars. The player gets them
    /// at the next start.
    /// </summary>
    [Key(1)] public List<InventoryItemData> OnTheWay = [];

    /// <summary>The ids of the guest aircraft and delivery trucks whose rewards waited for a tap. The next start pays these rewards.</summary>
    [Key(2)] public List<int> WaitingForTap = [];

    /// <summary>Whether the window of the player's latest level has not opened yet. If the game ends before that, the next start opens it.</summary>
    [Key(3)] public bool HasUnseenLevel;
}

[MessagePackObject]
public struct InventoryItemData
{
    [Key(0)] public int ID;
    [Key(1)] public int Count;
}
