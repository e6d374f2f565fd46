/*
 * Condenses the entities of a World into typed plans that can be read without searching the game
 * data again. The constructor of Catalogue first collects prices from the store pages, then builds
 * buildings, vehicles, flights, trips, quests and the rest from tagged or grouped entities. The
 * plan classes call back to the static Gifts and Jobs for their rewards and orders, and Job is the
 * common form for whatever has needs, a duration and gifts. Plans mostly refer to other things by
 * id, not by object.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>
/// As a price, Item is the id of the currency. The default value, with both numbers 0, stands for a
/// thing without a known price.
/// </summary>
public readonly record struct Amount(int Item, int Count);

/// <summary>
/// Chance is a factor, so Count times Chance is the amount to expect on average.
/// </summary>
public readonly record struct Gift(int Item, int Count, float Chance);

/// <summary>Anything that takes time and things and gives others: an order, a trip, a flight, a production.</summary>
public sealed class Job
{
    /// <summary>
    /// An entity need not have all of these behaviors: a missing one gives 0 or an empty array, so
    /// the same class serves orders, player levels, collections and chests.
    /// </summary>
    public Job(Entity entity)
    {
        Id = entity.Id;
        Opens = World.OpensAt(entity);
        Seconds = entity.Get<Generation>()?.Interval ?? 0;
        Needs = [.. entity.Get<RequirementItems>()?.Items.Select(item => new Amount(item.GameItem.Id, item.Count)) ?? []];
        Gives = Catalogue.Gifts(entity);
        Damage = entity.Get<RepairAndDamage>()?.DamageValue ?? 0;
        Hurry = entity.Get<ContractAcceleration>()?.Count ?? 0;
        // Gives must be set before this sum. The switch applies to the item alone and yields its
        // value in coins, by which the expected amount is multiplied. For example, 100 certain
        // coins and 2 experience at a chance of 0.5 are worth 100 + 2 * 0.5 * 45 = 145. Fuel adds
        // nothing, and any item not named here counts as 300.
        Worth = Gives.Sum(gift => gift.Count * gift.Chance * gift.Item switch
        {
            City.Coins => 1,
            City.Experience => 45,
            City.Kerosene or City.Diesel => 0,
            _ => 300,
        });
        Shop = World.WaitsFor(entity, GameConditionType.BuildingBuilt);
    }

    public int Id { get; }
    public int Opens { get; }
    public int Seconds { get; }
    public Amount[] Needs { get; }
    public Gift[] Gives { get; }
    public int Damage { get; }

    /// <summary>What its gifts mean to a player, measured in coins.</summary>
    public double Worth { get; }

    /// <summary>What it costs to end it at once.</summary>
    public int Hurry { get; }

    /// <summary>The shop for which the bureau has this order.</summary>
    public int Shop { get; }
}

/// <summary>
/// The caller supplies the ids of the aircraft for this flight, because they come from the database
/// and not from the entity.
/// </summary>
public sealed class FlightPlan(Entity entity, HashSet<int> planes)
{
    public Job Job { get; } = new(entity);
    public HashSet<int> Planes { get; } = planes;
    public Job[] Orders { get; } = Catalogue.Jobs(entity);
    /// <summary>
    /// Unlike the behaviors that Job reads, this one is required of every flight.
    /// </summary>
    public int[] Stars { get; } = [.. entity.Get<MasteringMetaBeh>()!.Items.Select(star => star.Count)];
}

/// <summary>
/// A trip must have a Tender, whose item is the cargo and serves as the key in Catalogue.Trips.
/// </summary>
public sealed class TripPlan(Entity entity)
{
    public Job Job { get; } = new(entity);
    public Tender Tender { get; } = entity.Get<Tender>()!;
    public int Cargo => Tender.GameItem.Id;
}

public sealed class VehicleType(Entity entity, Amount price)
{
    public int Id => entity.Id;
    public int Opens { get; } = World.OpensAt(entity);
    /// <summary>
    /// Only the count is passed on; the currency is dropped. A vehicle that no store page lists has
    /// the price 0.
    /// </summary>
    public int Price => price.Count;
    public Behavior.Transport Values { get; } = entity.Get<Behavior.Transport>()!;
    public List<TransportUpgrade.Item> Upgrades { get; } = entity.Get<TransportUpgrade>()!.Items;
}

public sealed class BuildingType
{
    /// <summary>
    /// Values must be set before Electricity and Inhabitants, since Uses reads it.
    /// </summary>
    public BuildingType(Entity entity, World world, Amount price)
    {
        Entity = entity;
        Price = price;
        // 0 means that there is no earlier level.
        Previous = world.Previous(entity)?.Id ?? 0;
        InCity = new BuildingTypeResolver().GetBuildingType(entity) is DispatchType.City;
        Values = entity.Get<Building>()!;
        Materials = [.. entity.Get<ConstructionRequirements>()?.Items.Select(item => new Amount(item.GameItem.Id, item.Count)) ?? []];
        Seconds = entity.Get<ConstructionRequirements>()?.Interval ?? 0;
        Jobs = Catalogue.Jobs(entity);
        Gives = Catalogue.Gifts(entity);
        Every = entity.Get<Generation>()?.Interval ?? 0;
        Opens = World.OpensAt(entity);
        Levels = [.. World.Levels(entity).Select(level => level.Id)];
        // Stays empty for anything but a runway, so an empty set does not by itself mean a runway
        // that is too short.
        Admits = entity.HasTag(RUNWAY_TAG_ID) ? [.. World.Group(entity).Select(plane => plane.Id)] : [];
        Electricity = Uses(BuildingConsumptionTypes.ElectricityConsumption);
        Inhabitants = Uses(BuildingConsumptionTypes.CitizensConsumption);
        // The number of the parameter type is the index, and several modifiers of one type add up.
        // This needs enum values that run from 0 without gaps, because the array has just as many
        // places as the enum has values.
        foreach (var parameter in entity.Get<GameParamsModifiers>()?.Parameters ?? []) Adds[(int)parameter.ParameterId] += parameter.Value;
    }

    public Entity Entity { get; }
    public int Id => Entity.Id;
    public int Opens { get; }
    public Amount Price { get; }
    public int Previous { get; }
    public bool InCity { get; }
    public Building Values { get; }
    public Amount[] Materials { get; }
    public int Seconds { get; }
    public Job[] Jobs { get; }
    public Gift[] Gives { get; }
    public int Every { get; }

    /// <summary>This level and all later ones.</summary>
    public int[] Levels { get; }

    /// <summary>The aircraft that a runway is long enough for.</summary>
    public HashSet<int> Admits { get; }

    /// <summary>What it takes from the city.</summary>
    public int Electricity { get; }
    public int Inhabitants { get; }

    /// <summary>What it adds to each of the city's numbers.</summary>
    public int[] Adds { get; } = new int[Enum.GetValues<GameParamsModifiersTypes>().Length];

    /// <summary>With its share of roads.</summary>
    public double Tiles => Values.Width * Values.Length * 1.3;

    /// <summary>
    /// Adds up all entries of the type, and gives 0 when there is none.
    /// </summary>
    int Uses(BuildingConsumptionTypes type) => Values.AdditionalParams.Where(use => use.BuildingConsumptionType == type).Sum(use => use.Value);
}

/// <summary>
/// Describes ordinary quests, returning ones and the tasks of the ranks alike, so each of these
/// entities must have a Quest.
/// </summary>
public sealed class QuestPlan(Entity entity)
{
    public int Id => entity.Id;
    public string Name => entity.Name;
    public int Sort => entity.Sortnum;
    public bool Returns { get; } = entity.HasTag(CYCLE_QUEST_TAG_ID);
    public int Opens { get; } = World.OpensAt(entity);
    public int After { get; } = World.WaitsFor(entity, GameConditionType.QuestComplete);
    public QuestType Type { get; } = entity.Get<Quest>()!.QuestType;
    public Amount[] Tasks { get; } = [.. entity.Get<Quest>()!.Items.Select(item => new Amount(item.GameItem.Id, item.Count))];
    public Gift[] Gives { get; } = Catalogue.Gifts(entity);
}

/// <summary>What the automatic player knows of the game data, sorted as he needs it.</summary>
public sealed class Catalogue
{
    /// <summary>
    /// Price by the id of the goods. It must be filled before buildings and vehicles are made, as
    /// they ask PriceOf.
    /// </summary>
    readonly Dictionary<int, Amount> _prices = [];

    public Catalogue(World world)
    {
        // Must come first, because Vehicles and Kits read this property and not the parameter.
        World = world;
        // TryAdd keeps the first price found, so the pages of the main store win over the shortage
        // store, which is appended last. An item listed at 50 in the former and 80 in the latter
        // costs 50 here.
        foreach (var page in world.Pages(MAIN_STORE_ID).Append(world[ITEM_SHORTAGE_STORE_ID]!))
            foreach (var line in page.Get<StorePage>()?.Items ?? []) _prices.TryAdd(line.GoodsGameItem.Id, new(line.CurrencyGameItem.Id, line.Count));

        Buildings = world.Entities.Where(entity => entity.IsBuilding())
            .ToDictionary(entity => entity.Id, entity => new BuildingType(entity, world, PriceOf(entity.Id)));
        Planes = Vehicles(AIRCRAFT_TAG_ID);
        Trucks = Vehicles(TRUCK_TAG_ID);
        Flights = [.. world.Tagged(FLIGHT_TAG_ID).OrderBy(flight => flight.Sortnum)
            .Select(flight => new FlightPlan(flight, [.. world.Db.AircraftsFlightContainer.GetAircraftsByFlight(flight).Select(plane => plane.Id)]))];
        // Two trips with the same cargo would make ToDictionary throw, so each cargo may have only
        // one.
        Trips = world.Tagged(TENDER_TAG_ID).Select(trip => new TripPlan(trip)).ToDictionary(trip => trip.Cargo);
        // The highest sort number comes first, with ordinary and returning quests mixed. Where
        // numbers are equal, the ordinary ones stay ahead, because the sorting is stable.
        Quests = [.. world.Tagged(QUEST_TAG_ID).Concat(world.Tagged(CYCLE_QUEST_TAG_ID))
            .Select(quest => new QuestPlan(quest)).OrderByDescending(quest => quest.Sort)];
        // The roadmap is a group of ranks, and each rank is in turn a group of tasks with gifts of
        // its own.
        Ranks = [.. World.Group(world[ROADMAP_ID]).Select(rank => (World.Group(rank).Select(task => new QuestPlan(task)).ToArray(), Gifts(rank)))];
        Levels = [.. world.Tagged(PLAYER_LEVELS_TAG_ID).OrderBy(level => level.Sortnum).Select(level => new Job(level))];
        Collections = [.. world.Tagged(COLLECTION_TAG_ID).Select(collection => new Job(collection))];
        Chests = [.. world.Tagged(CHEST_TAG_ID).Select(chest => new Job(chest))];
        // One dictionary for each step of expansion, in order, from item id to the count needed.
        // An item may occur only once within a step.
        Land = [.. world.Tagged(EXPANSION_TAG_ID).OrderBy(step => step.Sortnum)
            .Select(step => step.Get<GroupedRequirementItemsMetaBeh>()!.Items.ToDictionary(item => item.GameItem.Id, item => item.Count))];
        // The argument is the id of an entity with a StorePage, each of whose goods must have a
        // RepairAndDamage.
        AircraftKits = Kits(134);
        TruckKits = Kits(135);
    }

    public World World { get; }
    public Dictionary<int, BuildingType> Buildings { get; }
    public VehicleType[] Planes { get; }
    public VehicleType[] Trucks { get; }
    public FlightPlan[] Flights { get; }

    /// <summary>By the cargo that they bring.</summary>
    public Dictionary<int, TripPlan> Trips { get; }
    public QuestPlan[] Quests { get; }
    public (QuestPlan[] Tasks, Gift[] Gives)[] Ranks { get; }
    public Job[] Levels { get; }
    public Job[] Collections { get; }
    public Job[] Chests { get; }
    public Dictionary<int, int>[] Land { get; }

    /// <summary>Health and price in coins of each repair item, the smallest first.</summary>
    public (int Item, int Health, int Price)[] AircraftKits { get; }
    public (int Item, int Health, int Price)[] TruckKits { get; }

    /// <summary>
    /// Gives the default Amount, not an exception, for an entity that no store page lists.
    /// </summary>
    public Amount PriceOf(int entity) => _prices.GetValueOrDefault(entity);

    public static Gift[] Gifts(Entity entity) => [.. entity.Get<Drop>()?.Items.Select(line => new Gift(line.GameItem.Id, line.Count, line.Chance)) ?? []];

    /// <summary>
    /// Makes new Job objects at each call, so an order that two owners list is two objects with the
    /// same Id.
    /// </summary>
    public static Job[] Jobs(Entity owner) => [.. owner.Get<OrderListMetaBeh>()?.Items.Select(item => new Job(item.GameItem)) ?? []];

    /// <summary>
    /// Sorted by when they open, the earliest first. Needs both World and the prices to be in
    /// place.
    /// </summary>
    VehicleType[] Vehicles(int tag) => [.. World.Tagged(tag).OrderBy(World.OpensAt).Select(vehicle => new VehicleType(vehicle, PriceOf(vehicle.Id)))];

    (int, int, int)[] Kits(int page) =>
        [.. World[page]!.Get<StorePage>()!.Items
            .Select(line => (line.GoodsGameItem.Id, line.GoodsGameItem.Get<RepairAndDamage>()!.DamageValue, line.Count))
            .OrderBy(kit => kit.DamageValue)];
}
