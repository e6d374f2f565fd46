namespace Ostrevia.Game;

/// <summary>A quest with its tasks.</summary>
public sealed class Quest : Record
{
    [Json("items", Nullable = true)] public List<CountedItem> Items { get; init; } = [];
    [Json("TitleLocalizationKey", JsonForm.TextKey)] public string TitleLocalizationKey { get; init; } = "";
    [Json("DescriptionLocalizationKey", JsonForm.TextKey)] public string DescriptionLocalizationKey { get; init; } = "";
    [Json("questType")] public QuestType QuestType { get; init; }

    /// <summary>The character who gives the quest. A quest without a character is not listed on the main screen.</summary>
    [Json("characterId")] public CharacterId CharacterId { get; init; }
}

public enum QuestType
{
    None,
    Build,
    Collect,
    AcceptGuestPlane,
    StartFlight,
    CompleteFlight,
    CompleteOrder,
    CollectionComplete,
    BuyPlane,
    CollectWithStorage,
    FriendTransportClick,
    CountOfAircraft,
    CountOfTruck,
    BuildingContractClicked,
    FriendTrafficCarClick,
    FriendTrainClick,
    BuffUse,
    UpgradeTransport,
    SendGift,
    LevelUp,
}

public enum CharacterId { None, Pilot, Stewardess, Logist, Administrator }

/// <summary>A pool of quests, of which some are open at a time. After each quest, its place stays empty for a while.</summary>
public sealed class QuestListMetaBeh : Record
{
    /// <summary>How long the place stays empty after a quest, in seconds.</summary>
    [Json("cooldown_timer")] public int CooldownTimer { get; init; }

    /// <summary>The item with which the player can pay to end the waiting time of a place.</summary>
    [Json("skip_item_id")] public Entity? SkipItem { get; init; }
    [Json("count_skip_item")] public int CountSkipItem { get; init; }
    [Json("items")] public List<QuestListItem> Items { get; init; } = [];

    public sealed class QuestListItem
    {
        [Json("item", Required = true)] public Entity Item { get; init; } = null!;
    }
}

/// <summary>Quests that follow one another.</summary>
public sealed class PlotMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}

/// <summary>The days of an event, and the quests of each day.</summary>
public sealed class QuestDaysMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.Refused)] public List<QuestDaysItem> Items { get; init; } = [];

    public sealed class QuestDaysItem
    {
        [Json("sort_number", Sorts = true)] public int SortNumber { get; init; }

        /// <summary>
        /// The time at which this day can open, in seconds after the opening time of the previous day. For the first day, the seconds count
        /// from the start of the event.
        /// </summary>
        [Json("length")] public int Length { get; init; }
        [Json("quests")] public List<QuestElement> Quests { get; init; } = [];
    }

    public sealed class QuestElement
    {
        [Json("quest_id", Required = true)] public Entity Quest { get; init; } = null!;
    }
}

/// <summary>How many flights to a destination, or completed orders of a building, earn each of its stars.</summary>
public sealed class MasteringMetaBeh : Record
{
    /// <summary>The reward that comes with each star.</summary>
    [Json("currency_item_id")] public Entity CurrencyItem { get; init; } = null!;
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        /// <summary>How many flights or orders this star needs, counted from the beginning, not from the star before.</summary>
        [Json("count")] public int Count { get; init; }
    }
}
