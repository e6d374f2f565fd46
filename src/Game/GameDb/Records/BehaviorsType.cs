using System.Collections.Frozen;
using System.Reflection;

namespace Ostrevia.Game;

/// <summary>The kinds of records by their numbers in the database, each with its class and what editors call it.</summary>
public enum BehaviorsType
{
    None = 0,
    Generation = 1,

    ArtCollection = 2,

    [ImplementationClass(typeof(Drop), "Drop", "Item List")]
    Drop = 3,

    LocalizeKeyContainer = 4,

    IconSide = 5,

    RequirementItems = 6,

    ConstructionRequirements = 7,

    Upgrade = 8,

    Building = 9,

    AccessibilityConditions = 10,

    GameParamsModifiers = 11,

    TransportRestrictions = 12,

    StorePage = 13,

    Quest = 14,

    ContractAcceleration = 15,

    ItemsGroup = 16,

    Autocompletion = 17,

    AccelerationOfConstruction = 18,

    Tender = 19,

    RepairAndDamage = 20,

    Truck = 21,

    Transport = 22,

    TransportUpgrade = 23,

    TenderList = 24,

    Stands = 25,

    BuildingBonus = 26,

    OrderList = 27,

    Cooldown = 28,

    BankProduct = 29,

    BankStorePage = 30,

    BattlePassPage = 31,

    Mastering = 32,

    OfferPairCard = 33,

    OfferDoubleCard = 34,

    OfferTripleCard = 35,

    OfferArtCard = 36,

    RankingReward = 37,

    OfferCard = 38,

    AdsCard = 39,

    InnapEntity = 40,

    OfferBankPageReplacement = 41,

    DisableConditions = 42,

    EventCollection = 43,

    ItemWriteOffList = 44,

    StorePageModifier = 45,

    EventDrop = 46,

    Plot = 47,

    QuestList = 48,

    TransportBonus = 49,

    LifeTime = 50,

    OfferDiscountForExpansion = 51,

    InfiniteBattlePass = 52,

    Buff = 53,

    IconPosition = 54,

    OfferDelayedReward = 55,

    DropConditional = 56,

    RewardsChainTimeBehavior = 57,

    TruckIdle = 58,

    Rarity = 59,

    TruckIdleSlots = 60,

    Art = 61,

    QuestDays = 62,

    ImageTabGroup = 63,

    RatingToken = 64,

    MaxFuelCapacity = 65,

    EventCamp = 66,

    SlotList = 67,

    BuildingLevelBonus = 68,

    CurrencyExchange = 69,

    GroupedRequirementItems = 70,

    RatingTokenSocial = 71,

    Droppable = 72,

    ShowPriority = 73,

    AdWindow = 74,

    BattlePassAd = 75,

    BattlePassAdTriple = 76,

    IdleBuildingTransportAvailableCount = 77,

    OfferAutoPrice = 78,

    Trigger = 79,
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class ImplementationClassAttribute(Type targetType, string name, string description) : Attribute
{
    public Type TargetType { get; } = targetType;
    public string Name { get; } = name;
    public string Description { get; } = description;
}

/// <summary>What is known of a kind of records before any record is read.</summary>
public sealed class RecordKind
{
    static readonly FrozenDictionary<BehaviorsType, RecordKind> ById = (
        from field in typeof(BehaviorsType).GetFields(BindingFlags.Static | BindingFlags.Public)
        let declared = field.GetCustomAttribute<ImplementationClassAttribute>()
        where declared is not null
        select new RecordKind((BehaviorsType)field.GetRawConstantValue()!, declared)).ToFrozenDictionary(kind => kind.Id);

    static readonly FrozenDictionary<Type, RecordKind> ByClass = ById.Values.ToFrozenDictionary(kind => kind.Class);

    RecordKind(BehaviorsType id, ImplementationClassAttribute declared) =>
        (Id, Class, Name, Description) = (id, declared.TargetType, declared.Name, declared.Description);

    public static IEnumerable<RecordKind> All => ById.Values.OrderBy(kind => kind.Id);

    public BehaviorsType Id { get; }
    public Type Class { get; }
    public string Name { get; }
    public string Description { get; }

    /// <summary>The keys of such a record.</summary>
    public RecordLayout Layout => RecordLayout.Of(Class);

    public static RecordKind Of(Type recordClass) => ByClass[recordClass];

    /// <summary>An empty record of this kind; null for a number that no kind has.</summary>
    public static IBehavior? Create(BehaviorsType id) =>
        ById.TryGetValue(id, out var kind) ? (IBehavior)Activator.CreateInstance(kind.Class)! : null;
}
