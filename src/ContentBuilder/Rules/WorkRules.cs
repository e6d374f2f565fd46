/*
 * Looks for numbers that would make work endless, free, empty or impossible. Check first goes
 * through all entities and sends each behaviour it finds to the matching helper, which needs
 * nothing but that entity. Then come the checks that compare entities with each other: trips with
 * the same cargo, the givers of cargo, the levels of a bureau, and boosts that add up. A behaviour
 * that an entity lacks is no problem in the first pass.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>Checks the amounts, times and chances of all work and of all rewards: orders, trips, drops, boosts and stars.</summary>
public sealed class WorkRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    public override void Check()
    {
        foreach (var entity in World.Entities)
        {
            // An entity without the behaviour passes; one that has it needs an interval above 0.
            Require(entity.Get<Generation>() is null or { Interval: > 0 }, entity, "takes no time", BehaviorsType.Generation);
            Require(entity.Get<LifeTimeMetaBeh>() is null or { Interval: > 0 }, entity, "ends as soon as it begins", BehaviorsType.LifeTime);
            if (entity.Get<Drop>() is { } drop) CheckDrop(entity, drop);
            if (entity.Get<RequirementItems>() is { } needs) CheckNeeds(entity, needs);
            if (entity.Get<MasteringMetaBeh>() is { } stars) CheckStars(entity, stars.Items.ConvertAll(item => item.Count));
            if (entity.Get<BuffMetaBeh>() is { } boost) CheckBoost(entity, boost);
        }

        CheckTrips();
        CheckCargo();
        CheckBureaus();
        foreach (var effect in (EffectType[])[EffectType.KeroseneTimeDecrease, EffectType.DieselTimeDecrease, EffectType.SpecCitizenProductionBoost])
            CheckSum(effect);
    }

    void CheckDrop(Entity entity, Drop drop)
    {
        if (!Require(drop.Items.Count > 0, entity, "gives nothing", BehaviorsType.Drop)) return;
        foreach (var line in drop.Items)
        {
            Require(line.Count > 0, entity, $"gives 0 of {Key(line.GameItem)}", BehaviorsType.Drop);
            Require(line.Chance > 0, entity, $"never gives {Key(line.GameItem)}: its chance is 0", BehaviorsType.Drop);
        }

        // Only certain lines are compared, since they are all given together: 2 and 3 of one item
        // should be a single line of 5. Lines with a chance may repeat an item.
        foreach (var same in drop.Items.Where(line => line.IsCertain).GroupBy(line => line.GameItem).Where(same => same.Count() > 1))
            Refuse(entity, $"gives {Key(same.Key)} in {same.Count()} lines; write the sum", BehaviorsType.Drop);

        int certain = drop.Items.Count(line => line.IsCertain);
        // Fails only when more things are to be picked than are certain and no line with a chance
        // is there to fill the rest. A count of 3 with two certain lines is refused; a third line
        // with a chance makes it pass.
        Require(drop.Count <= certain || certain < drop.Items.Count, entity, $"should pick {drop.Count} things, but only lists {certain}", BehaviorsType.Drop);
    }

    void CheckNeeds(Entity entity, RequirementItems needs)
    {
        // Loyalty levels may ask for 0 of an item, but they still need at least one line.
        bool starting = entity.HasTag(PLAYER_LOYALTY_LEVELS_TAG_ID);
        if (!Require(needs.Items.Count > 0, entity, "asks for nothing", BehaviorsType.RequirementItems)) return;
        foreach (var line in needs.Items)
            Require(line.Count > 0 || starting, entity, $"asks for 0 of {Key(line.GameItem)}", BehaviorsType.RequirementItems);
    }

    void CheckStars(Entity entity, List<int> counts)
    {
        Require(counts.Count is > 0 and <= MAX_MASTERING_LEVEL, entity,
            $"has {counts.Count} stars; 1 to {MAX_MASTERING_LEVEL} are possible", BehaviorsType.Mastering);
        // Compares each star with the next: 5, 10, 10 fails on its second pair. A single star has
        // no pair and passes.
        Require(counts.Zip(counts.Skip(1)).All(pair => pair.First < pair.Second), entity,
            "each star must ask for more than the one before", BehaviorsType.Mastering);
    }

    void CheckBoost(Entity boost, BuffMetaBeh effects)
    {
        Require(effects.Effects.DistinctBy(effect => effect.EffectType).Count() == effects.Effects.Count, boost, "has one effect twice", BehaviorsType.Buff);
        foreach (var effect in effects.Effects)
            Require(effect.EffectType is not (EffectType.None or EffectType.FuelTimeDecrease), boost,
                $"the game cannot show {effect.EffectType}", BehaviorsType.Buff);
    }

    /// <summary>
    /// Takes the worst case, in which all boosts with this effect run at once: 0.5, 0.25 and 0.25
    /// make 1 and are refused, though each alone would pass.
    /// </summary>
    void CheckSum(EffectType type)
    {
        var boosts = World.Entities.Where(entity => entity.Get<BuffMetaBeh>()?.Effects.Exists(effect => effect.EffectType == type) is true).ToList();
        float sum = boosts.Sum(boost => boost.Get<BuffMetaBeh>()!.Effects.Where(effect => effect.EffectType == type).Sum(effect => effect.Value));
        // The count is tested first because boosts[^1] throws on an empty list. The last boost
        // carries the problem, and the message names them all.
        if (boosts.Count > 0) Require(sum < 1, boosts[^1], $"together {Keys(boosts)} take away all of the time ({type})", BehaviorsType.Buff);
    }

    void CheckTrips()
    {
        foreach (var group in World.Entities.Where(trip => trip.Get<Tender>() is not null).GroupBy(trip => trip.Get<Tender>()!.GameItem))
        {
            // GroupBy also gathers the tenders without an item, under a null key. They bring no
            // cargo to compare.
            if (group.Key is not { } cargo) continue;
            // The first trip of a group stays valid, and each later one is refused, so the order
            // of World.Entities decides which is blamed.
            foreach (var trip in group.Skip(1))
                Refuse(trip, $"brings {Key(cargo)} like {Key(group.First())}; of two such trips one is hidden", BehaviorsType.Tender);
            foreach (var trip in group)
            {
                Require(trip.Get<Tender>()!.Count > 0, trip, "brings nothing", BehaviorsType.Tender);
                // Each truck needs more health than the trip's damage. Unlike in the check of
                // flights, a missing RepairAndDamage does not count as 0: a comparison with null
                // is false, so the trip is refused as soon as there is a truck.
                Require(World.Tagged(TRUCK_TAG_ID)
                    .TrueForAll(truck => truck.Get<Behavior.Transport>()?.Health > trip.Get<RepairAndDamage>()?.DamageValue), trip,
                    "wears a truck down in one go", BehaviorsType.RepairAndDamage);
                // The tag is demanded when the trip is tagged as a tender and belongs to no event.
                // The item gets the problem, not the trip. IsEventTrip searches all events and so
                // comes last.
                Require(cargo.HasTag(CARGO_ITEM_TAG_ID) || !trip.HasTag(TENDER_TAG_ID) || IsEventTrip(trip), cargo,
                    $"{Key(trip)} brings it, so it needs the tag \"cargo\"");
            }
        }
    }

    /// <summary>
    /// Checks that cargo comes only from trips, main quests, repeating quests and collections. These ask the player before he loses cargo
    /// because the cargo storage is full.
    /// </summary>
    void CheckCargo()
    {
        foreach (var cargo in World.Tagged(CARGO_ITEM_TAG_ID))
            foreach (var giver in Reach.WaysTo(cargo))
                Require(giver.HasBehaviour<Tender>() || giver.HasTagFromList(QUEST_TAG_ID, CYCLE_QUEST_TAG_ID, COLLECTION_TAG_ID), giver,
                    $"gives {Key(cargo)}, which is lost when the cargo storage is full; only trips, quests and collections may", BehaviorsType.Drop);
    }

    bool IsEventTrip(Entity trip) =>
        World.Tagged(GAME_EVENT_TAG_ID).Exists(live => live.GetTenders().Contains(trip));

    void CheckBureaus()
    {
        foreach (var bureau in World.Tagged(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID))
        {
            // The highest level has no upgrade and nothing to compare with. Comparing neighbours
            // is enough, since a level that keeps all of the one below also keeps what that one
            // kept.
            if (bureau.GetUpgrade() is not { } next) continue;
            // If a level lists A and B and the next lists A and C, then B is lost and the next
            // level is blamed. New entries are allowed.
            var lost = Listed(bureau).Except(Listed(next)).ToList();
            Require(lost.Count == 0, next, $"forgets {Keys(lost)}, which the level below lists");
        }

        static IEnumerable<Entity> Listed(Entity bureau) => bureau.GetTenders().Concat(bureau.GetOrders());
    }
}
