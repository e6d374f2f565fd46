/*
 * Checks the buildings of the content: size, tag, model, construction, upgrades, orders and
 * vehicles. Check walks through World.Entities and hands each building to CheckConstruction, to
 * CheckUpgrade if it has a next level, and to CheckWork, which calls CheckOrderShop and CheckRoom
 * where they apply. Rules about whole chains of levels, such as the fleets, come after this loop.
 * Results go out only as problems through Require, Refuse and Complain, and a broken rule seldom
 * ends the checks, so one run can report many problems.
 */
using Ostrevia.Art;

namespace Ostrevia.ContentBuilder;

public sealed class BuildingRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    /// <summary>The sizes of ground for which there is a scaffold. Width and length may be exchanged.</summary>
    static readonly (int, int)[] Scaffolds = [(1, 1), (1, 2), (2, 2), (3, 3), (3, 4), (4, 7), (5, 8)];

    /// <summary>
    /// Kinds of buildings that must not have a next level once they are built: a tap would offer that level instead of opening the building's
    /// own window.
    /// </summary>
    static readonly int[] Finished = [AIRCRAFT_PARKING_TAG_ID, TRUCK_PARKING_TAG_ID, CARGO_STORAGE_TAG_ID, PARKING_TAG_ID];

    /// <summary>Kinds of buildings whose next levels must be sold in the shop.</summary>
    static readonly int[] SoldInShop =
    [
        CITY_HALL_TAG_ID, CONTROL_TOWER_TAG_ID, CARGO_TERMINAL_TAG_ID, AIRCRAFT_PARKING_TAG_ID,
        TRUCK_PARKING_TAG_ID, CARGO_STORAGE_TAG_ID, PARKING_TAG_ID,
    ];

    public override void Check()
    {
        // Such an id has no entity to which a problem could be attached, so only a plain message
        // is possible.
        foreach (int id in World.MissingStart) Complain($"the building {id} stands in the city at the start, but nothing has this id");
        foreach (var entity in World.Entities)
        {
            if (entity.Get<Building>() is not { } building) continue;
            Require(building is { Width: > 0, Length: > 0 }, entity, "a building needs a width and a length", BehaviorsType.Building);
            Require(entity.Tags.Count > 0, entity, "a building needs a tag; the first one says in which zone it stands");
            Require(World.OpensAt(entity) > 0, entity, "a building needs the player level from which it \"opens\"");
            Require(Models.Has(entity.Id), entity, "has no model: a catalogue in src/Art must give it one");
            CheckConstruction(entity, building);
            // The last level of a chain has no upgrade and skips these rules.
            if (entity.GetUpgrade() is { } next) CheckUpgrade(entity, building, next);
            CheckWork(entity);
        }

        foreach (int tag in (int[])[TAX_OFFICE_TAG_ID, BUS_STATION_TAG_ID]) CheckFleet(tag);
        // The first level has index 0 and needs 4 boxes, the third needs 4 * 3 = 12. A level
        // without the record yields null, which equals no number, so it is reported too.
        if (World[SERVICE_TRANSPORT_LOGISTIC] is { } station)
            foreach (var (index, level) in World.Levels(station).Index())
                Require(level.Get<TruckIdleSlotsMetaBeh>()?.Count == 4 * (index + 1), level,
                    $"this level really has {4 * (index + 1)} boxes", BehaviorsType.TruckIdleSlots);
    }

    /// <summary>
    /// Without the record a building takes no time to build, and none of these rules concern it.
    /// </summary>
    void CheckConstruction(Entity entity, Building building)
    {
        if (entity.Get<ConstructionRequirements>() is not { } construction) return;
        // Scaffolds lists the shorter side first, so the size is sorted the same way: 7 x 4
        // becomes (4, 7) and is found, while 3 x 2 becomes (2, 3) and is refused.
        var size = (Math.Min(building.Width, building.Length), Math.Max(building.Width, building.Length));
        Require(construction.Interval > 0, entity, "building takes no time; leave the record out instead", BehaviorsType.ConstructionRequirements);
        Require(Scaffolds.Contains(size), entity,
            $"there is no scaffold of {building.Width} x {building.Length} tiles, so it cannot take time to build", BehaviorsType.ConstructionRequirements);
        Require(entity.Get<AccelerationOfConstruction>() is { Items.Count: > 0 }, entity,
            "its construction cannot be hurried: \"AccelerationOfConstruction\" is missing");
        // Only a building with a level below it may list materials here.
        Require(entity.GetPrevUpgrade() is not null || construction.Items.Count == 0, entity,
            "a new building asks for coins only; materials are for upgrades", BehaviorsType.ConstructionRequirements);
    }

    void CheckUpgrade(Entity entity, Building building, Entity next)
    {
        // The rules below read the next level as a building, so they cannot run if it is none.
        if (!Require(next.Get<Building>() is not null, entity, $"becomes {Key(next)}, which is no building", BehaviorsType.Upgrade)) return;
        // Level 0 is exempt here and in the next rule: a building of a finished kind may lead from
        // level 0 to level 1, but no further.
        Require(building.Level == 0 || !Finished.Any(entity.HasTag), entity,
            "a finished stand, parking or storage has no next level: a tap would offer it in place of its window", BehaviorsType.Upgrade);
        Require(building.Level == 0 || World.OpensAt(next) >= World.OpensAt(entity), next, $"opens before {Key(entity)}, the level below it");
        var after = next.Get<Building>()!;
        // A maxCount of 0 means no limit. A limited level passes only if it cannot be stored.
        Require(after is { MaxCount: 0 } or { CanBeStored: false }, next,
            "no upgrade stops at a limit: with a \"maxCount\", who has more of this level could store them, but not put them up again",
            BehaviorsType.Building);
        // Width and length are compared in their order, unlike for scaffolds: 2 x 3 may not become
        // 3 x 2. Runways may change their size.
        Require(entity.HasTag(RUNWAY_TAG_ID) || (after.Width, after.Length) == (building.Width, building.Length), next,
            $"has another size than {Key(entity)}, the level below it", BehaviorsType.Building);

        // Each page that sells the level counts, so two pages of the shop are already two places.
        int inShop = World.Pages(MAIN_STORE_ID).Count(page => World.Sells(page, next));
        int inWindow = World.Sells(World[ITEM_SHORTAGE_STORE_ID], next) ? 1 : 0;
        // A level that stands in the new city needs no seller, so the rules about selling end
        // here.
        if (World.StartCity.ContainsKey(next)) return;
        // The sum must be exactly 1. One page and the missing-items window together make 2, which
        // is refused like two pages.
        Require(inShop + inWindow == 1, next, inShop + inWindow == 0 ? "nobody can buy this level: it is not \"sold\"" : "is sold in two places");
        Require(inShop == 1 || !SoldInShop.Any(next.HasTag), next, "this level must be sold in the shop, not on missing-items");
    }

    /// <summary>
    /// The tag decides which rules apply. Those after the test for SlotListMetaBeh concern only
    /// buildings with places for orders.
    /// </summary>
    void CheckWork(Entity entity)
    {
        var orders = entity.GetOrders().ToList();
        if (entity.HasTag(RESIDENTIAL_TAG_ID)) GivesOnly(PASSENGERS_ID);
        if (entity.HasTag(COMMERCIAL_TAG_ID)) GivesOnly(SOFT_ID);
        if (entity.HasTagFromList(MANUFACTURING_BUILDING_TAG_ID, CITIZEN_PRODUCTION_BUILDING_TAG_ID))
            Require(orders.Count == 1, entity, $"makes exactly one thing, but lists {orders.Count} orders", BehaviorsType.OrderList);
        // Only the first drop of the first order is looked at. A building without orders yields
        // null and fails.
        if (entity.HasTag(CITIZEN_PRODUCTION_BUILDING_TAG_ID))
            Require(
                orders.FirstOrDefault()?.Get<Drop>()?.Items is [{ GameItem.Id: TOURIST_PASSENGER_ID or ENGINEER_PASSENGER_ID or MEDIC_PASSENGER_ID }, ..],
                entity,
                "a school's order must give tourists, engineers or medics", BehaviorsType.OrderList);
        if (entity.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)) CheckOrderShop(entity);
        if (entity.Get<SlotListMetaBeh>() is not { } slots) return;

        // A count above 0 is a price for the place, which only buildings with this tag may ask.
        Require(entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID) || slots.Items.TrueForAll(slot => slot.Count == 0), entity,
            "only a recycling plant sells places for orders", BehaviorsType.SlotList);
        Require(orders.Count == slots.Items.Count, entity, $"has {slots.Items.Count} places, but {orders.Count} orders", BehaviorsType.SlotList);
        // Each order is compared with the one after it. The sort must rise strictly, except where
        // the same order is repeated: 10, 20, 20 passes only if the last two are one and the same
        // order. With fewer than two orders there is nothing to compare.
        Require(orders.Zip(orders.Skip(1)).All(pair => pair.First == pair.Second || pair.First.Sortnum < pair.Second.Sortnum), entity,
            "its orders must stand in the order of their \"sort\"", BehaviorsType.OrderList);
        // This may be null. Then no order may have a ContractAcceleration item either.
        var paid = entity.Get<ContractAcceleration>()?.GameItem;
        foreach (var order in orders)
            Require(order.Get<ContractAcceleration>()?.GameItem == paid, order,
                $"is hurried with something else than its building ({Key(paid)})", BehaviorsType.ContractAcceleration);
        if (!entity.OverfillsTanks()) CheckRoom(entity, orders);

        // A house only sends out citizens, and a collector car only fetches coins. Anything else would never be paid.
        void GivesOnly(int item) =>
            Require(entity.GetDropLines().ToList() is [{ Count: > 0, Chance: >= 1 } line] && line.GameItem.Id == item, entity,
                $"must give {Key(World[item])} every time, and nothing else", BehaviorsType.Drop);
    }

    /// <summary>
    /// Checks that the goods of each order find room in the city when the building opens. Whatever opens at the same level is still to be built
    /// then.
    /// </summary>
    void CheckRoom(Entity building, List<Entity> orders)
    {
        // FindRoom adds up the best level of each building chain, one building per chain, reached
        // strictly before this level. If a tank holds 50 from level 3 and 80 from level 6, a
        // building that opens at level 6 can count on 50: an order for 50 passes, one for 51 is
        // refused. Items without a limit are skipped.
        int level = Reach[building];
        foreach (var order in orders)
            foreach (var item in order.GetDropLines())
                if (InventoryLimitService.FindLimit(item.GameItem) is { } limit && FindRoom(limit, level) is var room && item.Count > room)
                    Refuse(order, $"gives {item.Count} {Key(item.GameItem)}, but the city has room for {room} when {Key(building)} opens at level {level}",
                        BehaviorsType.Drop);
    }

    /// <summary>Returns the most that a city can have of a parameter when its player has just reached a level.</summary>
    int FindRoom(GameParamsModifiersTypes limit, int level) =>
        World.Entities.Where(building => building.IsBuilding() && building.GetPrevUpgrade() is null)
            .Sum(first => World.Levels(first).Where(each => Reach[each] < level).Select(each => each.GetCityParameter(limit)).DefaultIfEmpty().Max());

    void CheckOrderShop(Entity shop)
    {
        var orders = World.Tagged(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID).SelectMany(bureau => bureau.GetOrders());
        // One order in any bureau is enough, if it waits for this very shop to be built.
        Require(orders.Any(order => World.WaitsFor(order, GameConditionType.BuildingBuilt) == shop.Id), shop,
            "no contract bureau has an order for this shop");
        // The levels must run 1, 2, 3 and so on up to MAX_MASTERING_LEVEL, without gaps or
        // repeats. A missing record gives null, which is not true, and is refused.
        Require(shop.Get<BuildingLevelBonusMetaBeh>()?.Effects.Select(effect => effect.Level)
            .SequenceEqual(Enumerable.Range(1, MAX_MASTERING_LEVEL)) is true, shop,
            "needs one bonus for each of its five stars, in their order", BehaviorsType.BuildingLevelBonus);
        // The record must exist, but an empty list in it passes.
        Require(shop.Get<TruckIdleMetaBeh>()?.Items.TrueForAll(item => item.GameItem.HasTag(ORDER_TRUCK_TAG_ID)) is true, shop,
            "only delivery trucks can call here", BehaviorsType.TruckIdle);
    }

    /// <summary>
    /// Goes up the levels of the stations with this tag. The first must run one vehicle, and no
    /// later one may run fewer than the one before: 1, 2, 2, 3 passes.
    /// </summary>
    void CheckFleet(int tag)
    {
        int before = 0;
        foreach (var station in World.Tagged(tag).Where(station => station.GetPrevUpgrade() is null).SelectMany(World.Levels))
        {
            // A missing record counts as no vehicles.
            int count = station.Get<IdleBuildingTransportAvailableCountMetaBeh>()?.Count ?? 0;
            Require(before == 0 ? count == 1 : count >= before, station,
                before == 0 ? "begins with one vehicle" : "runs fewer vehicles than the level below", BehaviorsType.IdleBuildingTransportAvailableCount);
            // The count is kept even after a failure, so 1, 3, 2, 2 is reported once, at the third
            // level.
            before = count;
        }
    }
}
