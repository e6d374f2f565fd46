/*
 * Checks that the new city, the first flight, the second diner, the first quest and the truck
 * lesson fit together in ids, prices, rewards and levels. Check first makes sure that the ids in
 * Needed exist, and only then runs CheckLessons, whose methods look things up without testing for
 * null. Parameter and Electricity measure the new city, and Gain measures rewards. Several limits
 * depend on each other across methods, such as the fuel a city can hold and the price of the first
 * trip.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>
/// Checks everything on which the first lessons rely. These lessons lead a new player step by step, and the game would be stuck where something
/// is missing.
/// </summary>
public sealed class FirstSessionRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    const int FirstAircraft = 30, FirstFlight = 48, FirstOrder = 2441, Diner = DINER_ENTITY_ID, ShopsPage = 250;
    const int FirstTruck = 100, FirstTrip = 118, FirstShopOrder = 828, Restaurant = ITALIAN_RESTAURANT;
    const int FirstBoost = 1189, BoostQuest = 1264;

    /// <summary>Tags that only one kind of building may have in a new city. The id of this building stands beside the tag.</summary>
    static readonly (int Tag, int Only)[] OneKind =
    [
        (RESIDENTIAL_TAG_ID, 18), (COMMERCIAL_TAG_ID, Diner), (BUS_STOP_TAG_ID, 2373), (CULTURE_BUILDING_TAG_ID, 64),
    ];

    /// <summary>
    /// An id that the lessons look up with a null-forgiving operator must stand in this list.
    /// Otherwise a missing one would end in an exception instead of a message.
    /// </summary>
    int[] Needed =>
    [
        FirstAircraft,
        FirstFlight,
        FirstOrder,
        Diner,
        ShopsPage,
        FirstTruck,
        FirstTrip,
        FirstShopOrder,
        Restaurant,
        FirstBoost,
        BoostQuest,
        MAIN_STORE_ID,
        .. WalkerIds,
    ];

    public override void Check()
    {
        // All missing ids are gathered into one message.
        int[] missing = [.. Needed.Where(id => World[id] is null)];
        if (missing.Length > 0) Complain($"the first lessons need the ids {string.Join(", ", missing)}, but nothing has them");
        else CheckLessons();
    }

    void CheckLessons()
    {
        CheckCity();
        CheckFlight(World[FirstAircraft]!, World[FirstFlight]!, World[FirstOrder]!);
        CheckDiner(World[Diner]!);
        CheckQuest();
        CheckTruckLesson(World[FirstTruck]!, World[FirstTrip]!, World[FirstShopOrder]!);
    }

    /// <summary>
    /// Each building counts as often as it stands in the city: two that give 20 make 40.
    /// </summary>
    int Parameter(GameParamsModifiersTypes type) =>
        World.StartCity.Sum(building => building.Value * building.Key.GetCityParameter(type));

    /// <summary>
    /// Other kinds of consumption are left out. An entity that is no building uses 0.
    /// </summary>
    static int Electricity(Entity building) =>
        building.Get<Building>()?.AdditionalParams
            .Where(use => use.BuildingConsumptionType is BuildingConsumptionTypes.ElectricityConsumption).Sum(use => use.Value) ?? 0;

    void CheckCity()
    {
        var diner = World[Diner]!;
        // Other buildings may stand in the city as long as they do not carry one of these tags.
        foreach (var (tag, only) in OneKind)
            foreach (var building in World.StartCity.Keys.Where(building => building.HasTag(tag) && building.Id != only))
                Refuse(building, $"stands in the new city; there only {Key(World[only])} may carry this tag");

        // The diner of the lesson comes on top of what the city uses. With 100 made and 90 used, a
        // diner may use 10, but not 11.
        int used = World.StartCity.Sum(building => building.Value * Electricity(building.Key));
        int given = Parameter(GameParamsModifiersTypes.Electricity);
        Require(given >= used + Electricity(diner), diner,
            $"the new city makes {given} electricity and uses {used}: too little for one more diner");
        // The 80 and 300 are also the highest fuel prices that CheckFlight and CheckTruckLesson
        // accept, so change them together. A shortage is reported at the building that gives the
        // most of the parameter, as the city itself has no entity.
        foreach (var (type, least) in ((GameParamsModifiersTypes, int)[])
                 [
                     (GameParamsModifiersTypes.MaxAircraftFuel, 80),
                     (GameParamsModifiersTypes.MaxDieselFuel, 300),
                     (GameParamsModifiersTypes.CargoStorageSize, 1),
                     (GameParamsModifiersTypes.MaxPassengers, 40), (GameParamsModifiersTypes.CoinsAccumulationTime, 1800),
                     (GameParamsModifiersTypes.PassengersAccumulationTime, 1800),
                 ])
            Require(
                Parameter(type) >= least,
                World.StartCity.Keys.MaxBy(building => building.GetCityParameter(type))!,
                $"the new city needs {least} of {type}, but its buildings give {Parameter(type)}");
    }

    void CheckFlight(Entity plane, Entity flight, Entity order)
    {
        // Only flights that this plane may fly compete. The one with the lowest sort must be the
        // first flight, or the lesson would open another.
        var open = World.Tagged(FLIGHT_TAG_ID).Where(other => World.Db.AircraftsFlightContainer.MayFly(plane, other));
        Require(open.MinBy(other => other.Sortnum) == flight && World.OpensAt(flight) == 1, flight,
            "the first lesson opens the first flight of the list, which must be this one");
        // The pattern allows exactly one item, so a second cost is refused even if the kerosene is
        // cheap enough.
        Require(flight.Get<RequirementItems>()?.Items is [{ GameItem.Id: AIRCRAFT_OIL_ID, Count: <= 80 }], flight,
            "a new player has 80 kerosene and nothing else to pay the first flight", BehaviorsType.RequirementItems);
        Require(flight.Get<Generation>()?.Interval is >= 45 and <= 90, flight, "the first flight should take about a minute", BehaviorsType.Generation);
        Require(flight.Get<Drop>() is null, flight, "a reward for the landing would stop the first lesson", BehaviorsType.Drop);

        // A plane without the Transport record has 0 seats, and the rule for the order then fails.
        int seats = plane.Get<Behavior.Transport>()?.Capacity ?? 0;
        Require(order.Get<RequirementItems>()?.Items is [{ GameItem.Id: PASSENGERS_ID, Count: 20 }] && seats >= 20, order,
            "the first order needs the 20 citizens that the player has, all in one flight", BehaviorsType.RequirementItems);
        Require(Gain(order, SOFT_ID) > 0 && Gain(order, EXPERIENCE_ID) <= 10, order,
            "should give coins and at most 10 experience", BehaviorsType.Drop);
        // The order must belong to no owner at all, not just to no flight.
        Require(!World.Entities.Exists(owner => owner.GetOrders().Contains(order)), order,
            "the lesson hands it out: no flight may list it");

        // Ids from 942 to 946 that do not exist are passed over. Those that do must be given by
        // some order of the first flight.
        var souvenirs = flight.GetOrders().SelectMany(each => each.GetDropLines()).Select(line => line.GameItem.Id).ToHashSet();
        for (int id = 942; id <= 946; id++)
            if (World[id] is { } souvenir) Require(souvenirs.Contains(id), souvenir, $"the game looks for it at {Key(flight)}, whose orders do not give it");
    }

    /// <summary>
    /// Adds up all lines for the item, so 4 and 6 experience make 10. Without a drop the result is
    /// 0.
    /// </summary>
    static int Gain(Entity entity, int item) => entity.Get<Drop>()?.Items.Where(line => line.GameItem.Id == item).Sum(line => line.Count) ?? 0;

    void CheckDiner(Entity diner)
    {
        // Only the first card counts. A diner further down the page is refused, whatever its
        // price.
        var line = World[ShopsPage]!.Get<StorePage>()?.Items.FirstOrDefault();
        Require(line is { GoodsGameItem.Id: Diner, CurrencyGameItem.Id: SOFT_ID, Count: <= 10000 }, diner,
            "must be the first card of its page, for at most 10,000 coins");
        // A maxCount of 0 sets no limit, and 2 or more leaves room for the second diner. With 1
        // the lesson could not go on.
        Require(diner.Get<Building>() is { Width: 1, Length: 1, MaxCount: 0 or >= 2 }, diner,
            "the first lesson builds a second one on a single tile", BehaviorsType.Building);
        Require(diner.Get<ConstructionRequirements>() is not null, diner, "the first lesson shows how it is built", BehaviorsType.ConstructionRequirements);
    }

    void CheckQuest()
    {
        var quests = World.Entities.Where(entity => entity.HasTagFromList(QUEST_TAG_ID, CYCLE_QUEST_TAG_ID, FRIEND_QUEST_TAG_ID)).ToList();
        // The highest sort marks the first quest, whereas the first flight is the one with the
        // lowest.
        var first = quests.MaxBy(quest => quest.Sortnum)!;
        // The rules below measure everything against this quest, so they would mean nothing if it
        // were the wrong one.
        if (!Require(first.Get<Quest>() is { QuestType: QuestType.Build, Items: [{ GameItem.Id: Diner, Count: 2 }] } && World.OpensAt(first) == 1, first,
            "the quest with the highest \"sort\" must be the first one: build a second diner, from level 1")) return;
        foreach (var other in quests.Where(quest => quest != first))
            Require(World.OpensAt(other) > 1, other, "no other quest may be open during the first lesson");

        // The lowest row of the player levels holds the experience needed for level 2.
        int level = World.Tagged(PLAYER_LEVELS_TAG_ID).MinBy(row => row.Sortnum)?.Get<RequirementItems>()?.Items[0].Count ?? 0;
        int before = Gain(World[FirstOrder]!, EXPERIENCE_ID);
        // The first order alone must not reach level 2, but order and quest together must. If 20
        // are needed and the order gives 8, the quest must give 12 or more.
        Require(before < level && before + Gain(first, EXPERIENCE_ID) >= level, first,
            $"its experience must bring level 2, for which {level} are needed", BehaviorsType.Drop);
        // WaitsFor may answer 0 or the id of the first quest. A quest that waits for some other
        // quest does not count.
        int[] done = [0, first.Id];
        Require(quests.Exists(quest => World.OpensAt(quest) == 2 && done.Contains(World.WaitsFor(quest, GameConditionType.QuestComplete))), first,
            "a new quest must open after it, at level 2");
    }

    void CheckTruckLesson(Entity truck, Entity trip, Entity order)
    {
        // The level must match exactly: opening earlier is refused as well as opening later.
        foreach (var entity in (Entity[])[truck, World[Restaurant]!])
            Require(World.OpensAt(entity) == TRUCK_APPROPRITE_LEVEL, entity, $"the truck lesson needs it at level {TRUCK_APPROPRITE_LEVEL}");
        // The smallest of the three limits decides. A truck for 50, a trip that brings 40 and a
        // storage for 60 allow a load of 40. A missing record counts as 0, so no order for goods
        // could pass.
        int[] limits = [truck.Get<Behavior.Transport>()?.Capacity ?? 0, trip.Get<Tender>()?.Count ?? 0, Parameter(GameParamsModifiersTypes.CargoStorageSize)];
        int load = limits.Min();
        // The order may ask for one kind of goods only, and it must be the kind that the trip
        // brings.
        Require(order.Get<RequirementItems>()?.Items is [var need] && need.GameItem == trip.Get<Tender>()?.GameItem && need.Count <= load, order,
            $"one trip of {Key(truck)} must bring all that it asks for: at most {load} of {Key(trip.Get<Tender>()?.GameItem)}", BehaviorsType.RequirementItems);
        Require(trip.Get<RequirementItems>()?.Items is [{ GameItem.Id: TRUCK_OIL_ID, Count: <= 300 }], trip,
            "the first trip must be paid with the 300 diesel that a new player has", BehaviorsType.RequirementItems);
    }
}
