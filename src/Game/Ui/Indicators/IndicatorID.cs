/*
 * Builds the keys under which the badge system and its chains look up a badge's state. An id is
 * nothing but its text, so two calls with the same arguments give equal ids, and no id has to be
 * stored or registered here. Fixed badges take their text from the field's own name, while the
 * methods put a prefix before a number such as an entity id. The prefixes and suffixes keep apart
 * badges that share a number, so a new method needs a pattern that no other method can produce.
 */
namespace Ostrevia.Game;

/// <summary>The name of a badge. Equal names mean the same badge; capital and small letters count as different.</summary>
public readonly record struct IndicatorID(string Name)
{
    /// <summary>
    /// This is an ordinary id with the text "None". It does not equal default(IndicatorID), whose
    /// Name is null.
    /// </summary>
    public static readonly IndicatorID None = new(nameof(None));
    /// <summary>
    /// Since nameof supplies the text, renaming one of these fields also changes its id.
    /// </summary>
    public static readonly IndicatorID MainMenu = new(nameof(MainMenu));
    public static readonly IndicatorID Profile = new(nameof(Profile));
    public static readonly IndicatorID Rating = new(nameof(Rating));
    public static readonly IndicatorID Alliance = new(nameof(Alliance));
    public static readonly IndicatorID Friends = new(nameof(Friends));
    public static readonly IndicatorID MyFriendsTab = new(nameof(MyFriendsTab));
    public static readonly IndicatorID RequestsToMe = new(nameof(RequestsToMe));
    public static readonly IndicatorID FriendsQuest = new(nameof(FriendsQuest));
    public static readonly IndicatorID Settings = new(nameof(Settings));
    public static readonly IndicatorID Mailbox = new(nameof(Mailbox));
    public static readonly IndicatorID Messages = new(nameof(Messages));
    public static readonly IndicatorID Gifts = new(nameof(Gifts));
    public static readonly IndicatorID Radar = new(nameof(Radar));
    public static readonly IndicatorID Collections = new(nameof(Collections));
    public static readonly IndicatorID Bank = new(nameof(Bank));
    public static readonly IndicatorID ChestHud = new(nameof(ChestHud));
    public static readonly IndicatorID QuestBook = new(nameof(QuestBook));
    public static readonly IndicatorID Warehouse = new(nameof(Warehouse));
    public static readonly IndicatorID HudEventPanel = new(nameof(HudEventPanel));
    public static readonly IndicatorID HudSpecialOfferPanel = new(nameof(HudSpecialOfferPanel));

    /// <summary>The id for cards on which no badge ever appears.</summary>
    public static readonly IndicatorID AlwaysDropped = new(nameof(AlwaysDropped));

    public static IndicatorID ForTransport(int trackerId) => new($"TT_{trackerId}");
    public static IndicatorID ForQuest(Entity entity) => new($"GQ_{entity.Id}");
    /// <summary>
    /// Gives the same badge as the overload with the number: entity 5 leads to "INV_5" either way.
    /// </summary>
    public static IndicatorID ForItem(Entity entity) => ForItem(entity.Id);
    public static IndicatorID ForItem(int entityId) => new($"INV_{entityId}");
    public static IndicatorID ForChest(int entityId) => new($"CHEST_{entityId}");
    public static IndicatorID ForCollectableItem(int entityId) => new($"COLLECTION_ITEM_{entityId}");
    public static IndicatorID ForCollection(int entityId) => new($"COLLECTION_{entityId}");
    /// <summary>
    /// Differs from ForCollection for the same entity, so the two badges hold separate states.
    /// </summary>
    public static IndicatorID ForCollectionHidden(int entityId) => new($"COLLECTION_HIDDEN_{entityId}");
    public static IndicatorID ForCollectionTab(int entityId) => new($"COLLECTION_TAB_{entityId}");
    public static IndicatorID ForItemWarehouseStorePage(int pageId) => new($"WH_STORE_PAGE_{pageId}");
    public static IndicatorID ForItemWarehouseStoreTab(int tabId) => new($"WH_STORE_TAB_{tabId}");
    public static IndicatorID ForGameEvent(Entity gameEvent) => new($"EVT_{gameEvent.Id}");
    /// <summary>
    /// The cast puts the number of the part into the text, not its name: event 7 with BattlePass
    /// gives "EVT_7_3". Reordering the enum's members therefore changes these ids.
    /// </summary>
    public static IndicatorID ForGameEvent(Entity gameEvent, GameEventIndicatorChainTag part) => new($"EVT_{gameEvent.Id}_{(int)part}");
    /// <summary>
    /// The word "Day" keeps day 3 of event 7, "EVT_7_Day_3", apart from part 3 of the same event,
    /// "EVT_7_3".
    /// </summary>
    public static IndicatorID ForGameEventWithQuestDay(Entity gameEvent, int day) => new($"EVT_{gameEvent.Id}_Day_{day}");
    public static IndicatorID ForGameEventWithQuestDayHidden(Entity gameEvent, int day) => new($"EVT_{gameEvent.Id}_Day_{day}_Hidden");
    public static IndicatorID ForOffer(Entity offer) => new($"OFFER_{offer.Id}");
    /// <summary>
    /// An offer has a different id here than in ForOffer, so marking one badge leaves the other as
    /// it is.
    /// </summary>
    public static IndicatorID ForBankOffer(Entity offer) => new($"BANK_OFFER_{offer.Id}");
    public static IndicatorID ForBankStoreTab(int tabId) => new($"BANK_STORE_TAB_{tabId}");
    public static IndicatorID ForFriendQuest(int action) => new($"FriendQuest_action_{action}");

    /// <summary>
    /// Replaces the text that a record would generate, "IndicatorID { Name = Radar }", with the
    /// bare "Radar".
    /// </summary>
    public override string ToString() => Name;
}

/// <summary>The badges of an event, for <see cref="IndicatorID.ForGameEvent(Entity, GameEventIndicatorChainTag)"/>.</summary>
public enum GameEventIndicatorChainTag
{
    /// <summary>The badge on the tab with the quests.</summary>
    QuestsAndCollection,

    /// <summary>The badge on the tab with the pass.</summary>
    BattlePassProgress,

    /// <summary>
    /// Has the value 2 by its position, so event 7 gives "EVT_7_2".
    /// </summary>
    Collection,

    /// <summary>The badge that says that a reward of the pass can be collected.</summary>
    BattlePass,

    /// <summary>The badge on the tab with the quests that open day by day.</summary>
    Challenges,
}
