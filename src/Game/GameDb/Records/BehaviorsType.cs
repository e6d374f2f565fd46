/*
 * Maps the record numbers of the built database to C# classes and back. Each enum member except
 * None carries an attribute with its class, and when RecordKind is initialized, reflection turns
 * these attributes into one table. Create goes from a number to a new record by its position in
 * that table, Of goes from a class to its kind through a dictionary, and Layout fetches the keys
 * of the class when they are first needed. Because the position counts, the members must stay in
 * ascending order without a gap, and each number above 0 needs its attribute.
 */
using System.Reflection;

namespace Ostrevia.Game;

/// <summary>
/// The kinds of records. Designers write the name of a member, and the built database contains its number. The attribute of the member names
/// the class of the record.
/// </summary>
public enum BehaviorsType
{
    /// <summary>
    /// Has no attribute, so it gets no RecordKind and takes no place in the table. Create returns
    /// null for it, as it does for negative numbers. It is also the value of a BehaviorsType that
    /// nobody has set.
    /// </summary>
    None = 0,
    /// <summary>
    /// The first kind stands at index 0 of the table, so Create subtracts 1 from the number: 1
    /// reads index 0, and 31 reads index 30. Renumbering a member would make numbers in an already
    /// built database point to another class.
    /// </summary>
    [ImplementationClass(typeof(Generation), "Generation", "Activate components with the specified time interval")]
    Generation = 1,

    [ImplementationClass(typeof(ArtCollectionMetaBeh), "ArtCollection", "Art Collection")]
    ArtCollection = 2,

    [ImplementationClass(typeof(Drop), "Drop", "Item List")]
    Drop = 3,

    [ImplementationClass(typeof(LocalizeKeyContainerMetaBeh), "LocalizeKeyContainer", "Maping object's key to localize key")]
    LocalizeKeyContainer = 4,

    /// <summary>
    /// The member, the class and the name in the attribute all differ here. Code that looks for a
    /// kind by text must know which of them it holds: the member is IconSide, while RecordKind.Name
    /// is "Screen Icon".
    /// </summary>
    [ImplementationClass(typeof(ScreenIcon), "Screen Icon", "Show the icon on HUD")]
    IconSide = 5,

    [ImplementationClass(typeof(RequirementItems), "Requirement Items", "Requirement Items for contract")]
    RequirementItems = 6,

    [ImplementationClass(typeof(ConstructionRequirements), "ConstructionRequirements", "Construction requirements")]
    ConstructionRequirements = 7,

    /// <summary>
    /// The class is not named after the member. RecordKind.Of(typeof(NextBuildingAfterUpgrade))
    /// returns the kind whose Id is Upgrade.
    /// </summary>
    [ImplementationClass(typeof(NextBuildingAfterUpgrade), "Upgrade", "next building")]
    Upgrade = 8,

    [ImplementationClass(typeof(Building), "Building", "Building properties")]
    Building = 9,

    [ImplementationClass(typeof(AccessibilityConditions), "AccessibilityConditions", "Accessibility Conditions")]
    AccessibilityConditions = 10,

    [ImplementationClass(typeof(GameParamsModifiers), "GameParamsModifiers", "Game Parameters Modifiers")]
    GameParamsModifiers = 11,

    [ImplementationClass(typeof(TransportRestrictions), "TransportRestrictions", "Transport Restrictions")]
    TransportRestrictions = 12,

    [ImplementationClass(typeof(StorePage), "Store page", "Items group for sale on store page")]
    StorePage = 13,

    [ImplementationClass(typeof(Quest), "Quest", "Quest behavior")]
    Quest = 14,

    [ImplementationClass(typeof(ContractAcceleration), "ContractAcceleration", "Contract Acceleration for items")]
    ContractAcceleration = 15,

    [ImplementationClass(typeof(ItemsGroup), "ItemsGroup", "Items Group")]
    ItemsGroup = 16,

    [ImplementationClass(typeof(Autocompletion), "Autocompletion", "For contracts that end automatically")]
    Autocompletion = 17,

    [ImplementationClass(typeof(AccelerationOfConstruction), "Acceleration Of Construction", "Acceleration Of Construction")]
    AccelerationOfConstruction = 18,

    [ImplementationClass(typeof(Tender), "Tender", "Tender for truck")]
    Tender = 19,

    [ImplementationClass(typeof(RepairAndDamage), "RepairAndDamage", "Repair and Damage")]
    RepairAndDamage = 20,

    [ImplementationClass(typeof(Behavior.Truck), "Truck", "Truck capacity")]
    Truck = 21,

    [ImplementationClass(typeof(Behavior.Transport), "Transport", "Transport properties")]
    Transport = 22,

    [ImplementationClass(typeof(TransportUpgrade), "Transport Upgrade", "Transport Upgrade")]
    TransportUpgrade = 23,

    [ImplementationClass(typeof(TenderListMetaBeh), "Tender List", "Tender List Beh")]
    TenderList = 24,

    [ImplementationClass(typeof(StandsMetaBeh), "Stands", "Stands")]
    Stands = 25,

    /// <summary>
    /// Acts on the buildings within a radius around the building. BuildingLevelBonus, number 68, is
    /// a separate kind with its own effect types and raises the rewards of the building's own
    /// orders.
    /// </summary>
    [ImplementationClass(typeof(BuildingBonusMetaBeh), "BuildingBonus", "Building Bonus")]
    BuildingBonus = 26,

    [ImplementationClass(typeof(OrderListMetaBeh), "Order List", "Order List")]
    OrderList = 27,

    [ImplementationClass(typeof(CooldownMetaBeh), "Cooldown", "Cooldown for order")]
    Cooldown = 28,

    [ImplementationClass(typeof(BankProductMetaBeh), "BankProduct", "Bank Product Beh")]
    BankProduct = 29,

    [ImplementationClass(typeof(BankStorePageMetaBeh), "Bank Store Page", "Bank Store Page")]
    BankStorePage = 30,

    /// <summary>
    /// A record fresh from Create has an empty list of items, but its BankProduct and CurrencyItem
    /// are null until something fills them, although their types do not admit null.
    /// </summary>
    [ImplementationClass(typeof(BattlePassPageMetaBeh), "BattlePassPage", "Battle Pass Page")]
    BattlePassPage = 31,

    [ImplementationClass(typeof(MasteringMetaBeh), "Mastering", "Mastering Meta Beh")]
    Mastering = 32,

    [ImplementationClass(typeof(OfferPairCardMetaBeh), "OfferPairCard", "OfferPairCard")]
    OfferPairCard = 33,

    [ImplementationClass(typeof(OfferDoubleCardMetaBeh), "OfferDoubleCard", "OfferDoubleCard")]
    OfferDoubleCard = 34,

    [ImplementationClass(typeof(OfferTripleCardMetaBeh), "OfferTripleCard", "OfferTripleCard")]
    OfferTripleCard = 35,

    [ImplementationClass(typeof(OfferArtCardMetaBeh), "OfferArtCard", "OfferArtCard")]
    OfferArtCard = 36,

    [ImplementationClass(typeof(RankingRewardMetaBeh), "RankingReward", "Ranking Reward")]
    RankingReward = 37,

    [ImplementationClass(typeof(OfferCardMetaBeh), "OfferCard", "OfferCard")]
    OfferCard = 38,

    [ImplementationClass(typeof(AdsCardMetaBeh), "AdsCard", "AdsCard")]
    AdsCard = 39,

    [ImplementationClass(typeof(InnapEntityMetaBeh), "InnapEntity", "InnapEntity")]
    InnapEntity = 40,

    [ImplementationClass(typeof(OfferBankPageReplacementMetaBeh), "OfferBankPageReplacement", "OfferBankPageReplacement")]
    OfferBankPageReplacement = 41,

    [ImplementationClass(typeof(DisableConditionsMetaBeh), "DisableConditions", "DisableConditions")]
    DisableConditions = 42,

    [ImplementationClass(typeof(EventCollectionMetaBeh), "Event Collection", "Event Collection")]
    EventCollection = 43,

    [ImplementationClass(typeof(ItemWriteOffListMetaBeh), "ItemWriteOffList", "Item Write Off List")]
    ItemWriteOffList = 44,

    [ImplementationClass(typeof(StorePageModifierMetaBeh), "StorePageModifier", "Store Page Modifier")]
    StorePageModifier = 45,

    [ImplementationClass(typeof(EventDropMetaBeh), "EventDrop", "EventDrop")]
    EventDrop = 46,

    [ImplementationClass(typeof(PlotMetaBeh), "Plot", "Plot")]
    Plot = 47,

    [ImplementationClass(typeof(QuestListMetaBeh), "QuestList", "Quest List")]
    QuestList = 48,

    [ImplementationClass(typeof(TransportBonusMetaBeh), "TransportBonus", "Transport Bonus")]
    TransportBonus = 49,

    /// <summary>
    /// Kept apart from the effects it limits: a boost has its effects in a Buff record and its
    /// duration in a LifeTime record on the same entity.
    /// </summary>
    [ImplementationClass(typeof(LifeTimeMetaBeh), "LifeTime", "Life Time")]
    LifeTime = 50,

    [ImplementationClass(typeof(OfferDiscountForExpansionMetaBeh), "OfferDiscountForExpansion", "Offer Discount For Expansion")]
    OfferDiscountForExpansion = 51,

    [ImplementationClass(typeof(InfiniteBattlePassMetaBeh), "InfiniteBattlePass", "Infinite Battle Pass")]
    InfiniteBattlePass = 52,

    /// <summary>
    /// The attribute calls this kind "TimeLimitedBuff", but BuffMetaBeh holds only effects and no
    /// duration. Without a LifeTime record on the same entity, the boost does not end by itself.
    /// </summary>
    [ImplementationClass(typeof(BuffMetaBeh), "TimeLimitedBuff", "Time Limited Buff")]
    Buff = 53,

    [ImplementationClass(typeof(IconPositionMetaBeh), "IconPosition", "Icon Position")]
    IconPosition = 54,

    [ImplementationClass(typeof(OfferDelayedRewardMetaBeh), "OfferDelayedReward", "Offer Delayed Reward")]
    OfferDelayedReward = 55,

    [ImplementationClass(typeof(DropConditionalMetaBeh), "DropConditional", "Drop Conditional")]
    DropConditional = 56,

    [ImplementationClass(typeof(RewardsChainTimeBehavior), "Rewards Chain Time Behavior", "For rewards chain time beh")]
    RewardsChainTimeBehavior = 57,

    [ImplementationClass(typeof(TruckIdleMetaBeh), "TruckIdle", "Truck Idle")]
    TruckIdle = 58,

    [ImplementationClass(typeof(RarityMetaBeh), "Rarity", "Rarity")]
    Rarity = 59,

    /// <summary>
    /// Holds only a count. The kinds of trucks are listed in the TruckIdle record, number 58.
    /// </summary>
    [ImplementationClass(typeof(TruckIdleSlotsMetaBeh), "TruckIdleSlots", "Truck Idle Slots")]
    TruckIdleSlots = 60,

    [ImplementationClass(typeof(ArtMetaBeh), "Art", "Art extension")]
    Art = 61,

    [ImplementationClass(typeof(QuestDaysMetaBeh), "QuestDays", "Quest Days")]
    QuestDays = 62,

    [ImplementationClass(typeof(ImageTabGroupMetaBeh), "ImageTabGroup", "Image Tab Group")]
    ImageTabGroup = 63,

    [ImplementationClass(typeof(RatingTokenMetaBeh), "RatingToken", "Rating Token")]
    RatingToken = 64,

    [ImplementationClass(typeof(MaxFuelCapacityMetaBeh), "MaxFuelCapacity", "Max Fuel Capacity")]
    MaxFuelCapacity = 65,

    [ImplementationClass(typeof(EventCampMetaBeh), "EventCamp", "Event camp")]
    EventCamp = 66,

    [ImplementationClass(typeof(SlotListMetaBeh), "Slot List", "Slot List")]
    SlotList = 67,

    [ImplementationClass(typeof(BuildingLevelBonusMetaBeh), "BuildingLevelBonus", "Building Level Bonus")]
    BuildingLevelBonus = 68,

    [ImplementationClass(typeof(CurrencyExchangeMetaBeh), "CurrencyExchange", "Currency Exchange")]
    CurrencyExchange = 69,

    [ImplementationClass(typeof(GroupedRequirementItemsMetaBeh), "Grouped Requirement Items", "Grouped Requirement Items for contract")]
    GroupedRequirementItems = 70,

    [ImplementationClass(typeof(RatingTokenSocialMetaBeh), "RatingTokenSocial", "Rating Token Social")]
    RatingTokenSocial = 71,

    [ImplementationClass(typeof(DroppableMetaBeh), "Droppable", "Droppable for chest")]
    Droppable = 72,

    [ImplementationClass(typeof(ShowPriorityMetaBeh), "ShowPriority", "Show Priority")]
    ShowPriority = 73,

    [ImplementationClass(typeof(AdWindowMetaBeh), "AdWindow", "Ad Window")]
    AdWindow = 74,

    [ImplementationClass(typeof(BattlePassAdMetaBeh), "BattlePassAd", "Battle Pass Ad")]
    BattlePassAd = 75,

    /// <summary>
    /// Its class does not derive from that of BattlePassAd, so code that looks for one of the two
    /// windows does not find the other.
    /// </summary>
    [ImplementationClass(typeof(BattlePassAdTripleMetaBeh), "BattlePassAdTriple", "Battle Pass Ad Triple")]
    BattlePassAdTriple = 76,

    [ImplementationClass(typeof(IdleBuildingTransportAvailableCountMetaBeh), "IdleBuildingTransportAvailableCount", "Idle Building Transport Available Count")]
    IdleBuildingTransportAvailableCount = 77,

    [ImplementationClass(typeof(OfferAutoPriceMetaBeh), "OfferAutoPrice", "Offer Auto Price")]
    OfferAutoPrice = 78,

    /// <summary>
    /// The last kind: the table has 79 entries, and Create returns null from 80 on. A new kind goes
    /// below this one with the number 80 and an attribute. If it took 81 instead, the table would
    /// have 80 entries, so Create would answer 80 with the new class and 81 with null.
    /// </summary>
    [ImplementationClass(typeof(TriggerMetaBeh), "Trigger", "Trigger")]
    Trigger = 79,
}

/// <summary>
/// Enum members are fields, hence the target. A member can carry the attribute only once, which
/// lets RecordKind read it as a single value.
/// </summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ImplementationClassAttribute(Type targetType, string name, string description) : Attribute
{
    /// <summary>
    /// The compiler checks only that the class exists. Create also needs it to implement IBehavior
    /// and to have a public constructor without parameters, or it throws at run time.
    /// </summary>
    public Type TargetType { get; } = targetType;
    public string Name { get; } = name;
    public string Description { get; } = description;
}

/// <summary>Describes a kind of record: its number, its class, its name and its keys.</summary>
public sealed class RecordKind
{
    /// <summary>
    /// Static and Public leave out the instance field in which an enum stores its value, and the
    /// where clause leaves out None. GetRawConstantValue returns the number as a boxed int, which
    /// unboxes directly to the enum because int is its underlying type.
    /// </summary>
    static readonly RecordKind[] Kinds = [..
        from field in typeof(BehaviorsType).GetFields(BindingFlags.Static | BindingFlags.Public)
        let declared = field.GetCustomAttribute<ImplementationClassAttribute>()
        where declared is not null
        select new RecordKind((BehaviorsType)field.GetRawConstantValue()!, declared)];

    /// <summary>
    /// Must stay below Kinds, because static fields are initialized in the order of the text and
    /// this one reads the table. Two members with the same class would make ToDictionary throw, and
    /// RecordKind could then not be used at all.
    /// </summary>
    static readonly Dictionary<Type, RecordKind> ByClass = Kinds.ToDictionary(kind => kind.Class);

    /// <summary>
    /// Private, so the table holds the only instances. Each kind therefore exists once, and the
    /// layout it remembers serves all callers.
    /// </summary>
    RecordKind(BehaviorsType id, ImplementationClassAttribute declared)
    {
        Id = id;
        Class = declared.TargetType;
        Name = declared.Name;
        Description = declared.Description;
    }

    /// <summary>All kinds in the order of their numbers, which run from 1 without a gap.</summary>
    public static IReadOnlyList<RecordKind> All => Kinds;

    public BehaviorsType Id { get; }
    /// <summary>
    /// Serves as the key for Of, as the class that Create instantiates and as the source of Layout.
    /// </summary>
    public Type Class { get; }
    /// <summary>
    /// Comes from the attribute and may contain spaces, as in "Order List" for OrderList. It need
    /// not match the name of the enum member.
    /// </summary>
    public string Name { get; }
    public string Description { get; }

    /// <summary>The keys of a record of this kind.</summary>
    public RecordLayout Layout => field ??= RecordLayout.Of(Class);

    /// <summary>
    /// Finds only the exact class named in an attribute. A base class such as Record, a derived
    /// class or any other class without a kind throws KeyNotFoundException, whereas Create answers
    /// an unknown number with null.
    /// </summary>
    public static RecordKind Of(Type recordClass) => ByClass[recordClass];

    /// <summary>Creates an empty record of a kind. Null when no kind has this number.</summary>
    public static IBehavior? Create(BehaviorsType id) =>
        id > 0 && (int)id <= Kinds.Length ? (IBehavior)Activator.CreateInstance(Kinds[(int)id - 1].Class)! : null;
}
