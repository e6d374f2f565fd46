/*
 * Tells the inventory and the analytics why a count changes, by means of small records that travel
 * with the change, as when DropSystem hands its context on to the inventory service. Each concrete
 * record passes a fixed FlowContextReason down to the base record FlowContext, so a caller picks a
 * reason by picking a type. A record may also carry ids, and may implement the IAnalytic
 * interfaces to supply its own names. A reader takes the broad cause from Reason and tests the
 * context for an interface or a type to learn more. The records hold only data that is set at
 * creation, so they need no order of calls.
 */
using static Ostrevia.Game.FlowContextReason;

namespace Ostrevia.Game;

/// <summary>Why counts of the inventory change. The analytics send these names and numbers: never change them.</summary>
public enum FlowContextReason
{
    /// <summary>
    /// Only the first number is written out, and the others count up from it: ClaimDrop is 9 and
    /// AccelerationGeneration is 10. A member inserted or removed in the middle would shift all
    /// later numbers. No member has the value 0, so an unset reason matches none of them.
    /// </summary>
    Cheat = 1, FinishContract, Sell, StoreBuilding, StartContract, AccelerationBuilding, BuyStore, Chest, ClaimDrop, AccelerationGeneration,
    UpgradeTransport, GuestAircraft, AccelerationFlightContract, Expansion, Order, Level, UseFromWarehouse, AD, AccelerationTransportRepair,
    Collection, CargoStorage, SkipTenderCooldown, Tutorial, StartBuildingContract, BankPurchase, BattlePassReward, Mastering,
    RoadmapAchievement, ReserveSlot, VisitTransportClick, RatingSeasonReward, ClaimGiftFromFriend, AccelerateEventCooldown,
    ClaimTechnicalMessage, EventWriteOff, GuestClick, VisitVehicleClick, OfferRetention, RepairStoreBuildingOnLoad, RewardChain, IdleTruck,
    RatingEvent, RestoreBuyStore, RestoreItemToWarehouse, GetItemFromWarehouse, TakeTokensFromLeaderboard, Fix, OfflineGeneration,
    /// <summary>
    /// OnlineGeneration has the number 49. A new reason belongs after it, where it takes 50 and
    /// leaves the others as they are.
    /// </summary>
    OnlineGeneration,
}

/// <summary>Comes with every change of the inventory, and says why it happens.</summary>
public interface IFlowContext
{
    FlowContextReason Reason { get; }
}

// The interfaces below are for reasons that have their own names in the analytics. For any other reason, the analytics send the name of its
// FlowContextReason.

public interface IAnalyticResourcesContext
{
    string ResourcesActionName { get; }
}

/// <summary>
/// A context of this kind also passes a test for IAnalyticResourcesContext, so code that treats the
/// two differently must test for this one first.
/// </summary>
public interface IAnalyticResourcesAdditionalContext : IAnalyticResourcesContext
{
    string ResourcesAdditionalParameterName { get; }
}

/// <summary>
/// Independent of the resource names, so one context can implement both. A finished quest, for
/// example, gives "reward_quest" for resources but "quest" for experience.
/// </summary>
public interface IAnalyticExperienceContext
{
    string ExperienceSourceName { get; }
    /// <summary>
    /// The records here return the id of what gave the experience: a quest, a flight, a tender or a
    /// collection. The number has a meaning only together with ExperienceSourceName.
    /// </summary>
    int ExperienceDetailsData { get; }
}

public interface IAnalyticItemsContext
{
    string ItemsSourceName { get; }
}

/// <summary>
/// The positional parameter becomes the property that fulfils IFlowContext. As these are records,
/// two contexts of the same type with the same values are equal, so equality can't tell two
/// separate changes apart.
/// </summary>
public abstract record FlowContext(FlowContextReason Reason) : IFlowContext;

// The game itself
public sealed record CheatContext() : FlowContext(Cheat);
public sealed record DebugFlowContext() : FlowContext(Cheat);
public sealed record FixContext() : FlowContext(Fix);
public sealed record TutorialContext() : FlowContext(Tutorial);

// Shop, bank and rewards
public record BuyInStoreContext(int StoreId) : FlowContext(BuyStore);
/// <summary>
/// Not derived from BuyInStoreContext and has its own reason, so neither a test for that type nor
/// one for BuyStore finds a restored purchase.
/// </summary>
public sealed record RestoreBuyInStoreContext(int StoreId) : FlowContext(RestoreBuyStore);
/// <summary>
/// Shares the reason BuyStore with ordinary purchases. Only the type tells them apart, and the id
/// is that of an entity, not a StoreId.
/// </summary>
public sealed record BuyExpansionContext(int EntityId) : FlowContext(BuyStore);
public sealed record BankPurchaseContext() : FlowContext(BankPurchase);
public sealed record OfferRetentionContext() : FlowContext(OfferRetention);
public sealed record ChestFlowContext() : FlowContext(Chest);
public sealed record RewardChainContext() : FlowContext(FlowContextReason.RewardChain);
public sealed record UseFromWarehouseContext() : FlowContext(UseFromWarehouse);
public sealed record ItemsInCargoStorageContext() : FlowContext(CargoStorage);
public sealed record ReserveSlotContext() : FlowContext(FlowContextReason.ReserveSlot);

/// <summary>
/// Still counts as a BuyInStoreContext with the reason BuyStore. It shares its action name with
/// StartBuildingContractUpgrade, so resources spent in either way appear under one name.
/// </summary>
public sealed record BuiInStoreUpgradeContext(int StoreId) : BuyInStoreContext(StoreId), IAnalyticResourcesContext
{
    public string ResourcesActionName => "upgrade_infrastructure";
}

public sealed record WatchADContext() : FlowContext(AD), IAnalyticResourcesContext
{
    public string ResourcesActionName => "ad_watched";
}

// Buildings: Id and MapId are the id of the key object, and EntityId is the id of its entity
public sealed record StoreBuildingInInventoryContext(int Id, int EntityId) : FlowContext(StoreBuilding);
public sealed record EmergencyStoreBuildingInInventoryContext(int Id, int EntityId) : FlowContext(RepairStoreBuildingOnLoad);
/// <summary>
/// The enum name must be written out here, because inside this namespace the bare name means the
/// record itself and hides the member imported by the using line. The same holds for the other
/// records named like their reason.
/// </summary>
public record StartBuildingContract(int Id, int EntityId) : FlowContext(FlowContextReason.StartBuildingContract);
/// <summary>
/// Adds no data and keeps the reason of its base, so only a test for the type tells it from the
/// other building contracts.
/// </summary>
public sealed record StartBuildingContractGeneration(int Id, int EntityId) : StartBuildingContract(Id, EntityId);
public sealed record StartBuildingContractFuelGeneration(int Id, int EntityId) : StartBuildingContract(Id, EntityId);
public sealed record MasteringContent() : FlowContext(Mastering);

public sealed record StartBuildingContractUpgrade(int Id, int EntityId) : StartBuildingContract(Id, EntityId), IAnalyticResourcesContext
{
    public string ResourcesActionName => "upgrade_infrastructure";
}

public sealed record AccelerationGeneration(int MapId) : FlowContext(FlowContextReason.AccelerationGeneration), IAnalyticResourcesContext
{
    public string ResourcesActionName => "speedup_generation";
}

public sealed record AccelerationBuildingContext(int MapId) : FlowContext(AccelerationBuilding), IAnalyticResourcesContext
{
    public string ResourcesActionName => "speedup_building";
}

public sealed record OfflineGenerationContext() : FlowContext(OfflineGeneration), IAnalyticResourcesContext
{
    public string ResourcesActionName => "offline_idle_generation";
}

/// <summary>
/// WaitingRewards also uses this context when it pays untapped rewards at the start of the game, so
/// those count as online generation, not offline.
/// </summary>
public sealed record OnlineGenerationContext() : FlowContext(OnlineGeneration), IAnalyticResourcesContext
{
    public string ResourcesActionName => "online_idle_generation";
}

// Sales
public abstract record SellContext(int Id, int EntityId, string ResourcesActionName) : FlowContext(Sell), IAnalyticResourcesAdditionalContext
{
    public string ResourcesAdditionalParameterName => $"{EntityId}";
}

/// <summary>
/// The base record receives the action name as a constant. SellBuildingContext(12, 340) gives
/// "building_sell" with the additional parameter "340"; the 12 is not part of either name.
/// </summary>
public sealed record SellBuildingContext(int Id, int EntityId) : SellContext(Id, EntityId, "building_sell");
public sealed record SellTransportContext(int Id, int EntityId) : SellContext(Id, EntityId, "vehicle_sell");

/// <summary>
/// Not a SellContext, as it has no Id. To catch all sales, test for the reason Sell rather than for
/// that type.
/// </summary>
public sealed record SellFromWarehouseContext(int EntityId) : FlowContext(Sell), IAnalyticResourcesAdditionalContext
{
    public string ResourcesActionName => "sell_from_warehouse";
    public string ResourcesAdditionalParameterName => $"{EntityId}";
}

// Vehicles, flights and trips
public sealed record StartContractContext(int TransportId, int ContractId) : FlowContext(StartContract);
public sealed record FinishContfactContext(int MapId, int EntityId, int ContractId) : FlowContext(FinishContract);
public sealed record GuestAircraftContext() : FlowContext(FlowContextReason.GuestAircraft);
public sealed record SkipTenderCooldownContract(int TenderId) : FlowContext(SkipTenderCooldown);

public sealed record UpgradeTransportContext(int MapId) : FlowContext(UpgradeTransport), IAnalyticResourcesAdditionalContext
{
    public string ResourcesActionName => "vehicle_upgrade";
    /// <summary>
    /// Sends the MapId, while repairs and sales send the EntityId, so these parameters must not be
    /// compared with each other.
    /// </summary>
    public string ResourcesAdditionalParameterName => $"{MapId}";
}

public sealed record AccelerationTransportRepair(int MapId, int EntityId)
    : FlowContext(FlowContextReason.AccelerationTransportRepair), IAnalyticResourcesAdditionalContext
{
    public string ResourcesActionName => "vehicle_repair";
    public string ResourcesAdditionalParameterName => $"{EntityId}";
}

public sealed record AccelerationFlightContract(int MapId) : FlowContext(FlowContextReason.AccelerationFlightContract), IAnalyticResourcesContext
{
    public string ResourcesActionName => "speedup_trip";
}

public sealed record IdleTruckContext() : FlowContext(FlowContextReason.IdleTruck), IAnalyticResourcesContext
{
    public string ResourcesActionName => "idle_truck";
}

// Finished work
public record ClaimDropContext() : FlowContext(ClaimDrop);
/// <summary>
/// FuelGenerationContainer passes this with each portion it adds. It implements no analytics
/// interface, so the name of the reason, ClaimDrop, stands for it.
/// </summary>
public sealed record ClaimDropFuelGeneration : ClaimDropContext;

public sealed record ClaimDropBuildings : ClaimDropContext, IAnalyticResourcesContext
{
    public string ResourcesActionName => "reward_buildings";
}

public sealed record ClaimDropGuestFlights : ClaimDropContext, IAnalyticResourcesContext
{
    public string ResourcesActionName => "reward_guests_flight";
}

public sealed record ClaimDropQuest : ClaimDropContext, IAnalyticResourcesContext, IAnalyticExperienceContext
{
    /// <summary>
    /// Set through an object initializer: with QuestId = 7, ExperienceDetailsData is 7. The
    /// compiler does not demand it, and an omitted id is reported as 0. FlightId, TenderId and
    /// CollectionId work the same way.
    /// </summary>
    public int QuestId { get; init; }
    public string ResourcesActionName => "reward_quest";
    public string ExperienceSourceName => "quest";
    public int ExperienceDetailsData => QuestId;
}

public sealed record ClaimDropFlights : ClaimDropContext, IAnalyticResourcesContext, IAnalyticExperienceContext
{
    public int FlightId { get; init; }
    public string ResourcesActionName => "reward_flight";
    public string ExperienceSourceName => "flights";
    public int ExperienceDetailsData => FlightId;
}

public sealed record ClaimDropTender : ClaimDropContext, IAnalyticResourcesContext, IAnalyticExperienceContext
{
    public int TenderId { get; init; }
    public string ResourcesActionName => "reward_tender";
    public string ExperienceSourceName => "tenders";
    public int ExperienceDetailsData => TenderId;
}

// Progress
public sealed record RoadmapContext() : FlowContext(FlowContextReason.RoadmapAchievement);
public sealed record BattlePassContent() : FlowContext(FlowContextReason.BattlePassReward);
public sealed record AccelerateEventCooldownContext() : FlowContext(AccelerateEventCooldown);
public sealed record EventWriteOffContext() : FlowContext(EventWriteOff);
public sealed record RatingRewardContent() : FlowContext(RatingSeasonReward);
public sealed record RatingEventContext() : FlowContext(RatingEvent);

public sealed record OrderContext() : FlowContext(Order), IAnalyticItemsContext
{
    public string ItemsSourceName => "bureau";
}

/// <summary>
/// The parameter Level hides the enum member of the same name, so the reason needs its full name.
/// NewLevelContext(5) has the Level 5 and the reason number 16.
/// </summary>
public sealed record NewLevelContext(int Level) : FlowContext(FlowContextReason.Level), IAnalyticItemsContext
{
    public string ItemsSourceName => "levelUpWindow";
}

/// <summary>
/// The three records derived from this share the reason and both names, so only their type shows
/// which step of handing in a collection is meant.
/// </summary>
public abstract record CollectionContext() : FlowContext(FlowContextReason.Collection), IAnalyticResourcesContext, IAnalyticExperienceContext
{
    public int CollectionId { get; init; }
    public string ResourcesActionName => "reward_collection";
    public string ExperienceSourceName => "reward_collection";
    public int ExperienceDetailsData => CollectionId;
}

/// <summary>The reason when the items of a collection are taken away.</summary>
public sealed record CollectionRemovedItemContext : CollectionContext;

/// <summary>
/// The reason when a collection itself is added to the inventory. The count of the collection there says how often the player has handed it in.
/// </summary>
public sealed record CollectionCompletedContext : CollectionContext;

/// <summary>The reason when the reward of a collection is paid.</summary>
public sealed record CollectionGetItemContext : CollectionContext;

// Friends
public sealed record VisitTransportClickContext() : FlowContext(VisitTransportClick);
public sealed record VisitVehicleClickContext() : FlowContext(VisitVehicleClick);
public sealed record GuestClickContext() : FlowContext(GuestClick);
public sealed record ClaimGiftFromFriendContent() : FlowContext(ClaimGiftFromFriend);
public sealed record ClaimTechnicalMessageContent() : FlowContext(ClaimTechnicalMessage);
/// <summary>
/// Like the two records below, it carries no data, so the reason alone describes the change.
/// Renaming the record leaves that reason's name untouched.
/// </summary>
public sealed record SocialEventRestoreItemToWareHouseContext() : FlowContext(RestoreItemToWarehouse);
public sealed record SocialEventGetItemFromWareHouseContext() : FlowContext(GetItemFromWarehouse);
public sealed record SocialEventTakeTokensFromLeaderboardContext() : FlowContext(TakeTokensFromLeaderboard);
