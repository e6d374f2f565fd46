namespace Ostrevia.ContentBuilder;

/// <summary>Checks that players can reach everything which is meant for them, and early enough.</summary>
public sealed class ReachRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    static readonly int[] Items =
    [
        COMMON_ITEM_TAG_ID, CARGO_ITEM_TAG_ID, COLLECTIBLE_ITEM_TAG_ID, CHEST_TAG_ID, ITEM_PACK,
        TIME_LIMITED_BUFF, ANY_PASSENGERS_TAG_ID, EVENT_TOKEN_TAG_ID, TITLE_TAG_ID,
    ];

    /// <summary>Kinds of buildings that only the code puts on the map, and never the player.</summary>
    static readonly int[] PlacedByCode = [TAG_TAXIWAY, FESTIVAL_CAMP_TAG, IDLE_PRODUCTION_TAG_ID, EVENT_SLOT_PRODUCTION_TAG_ID];

    public override void Check()
    {
        foreach (var entity in World.Entities)
        {
            bool built = entity.IsBuilding() && !entity.HasTagFromList(PlacedByCode) && !World.Levels(entity).Any(World.StartCity.ContainsKey);
            bool wanted = built || entity.HasTagFromList(Items) || entity.HasBehaviour<Behavior.Transport>() || entity.HasBehaviour<Quest>()
                || entity.HasBehaviour<Tender>() || entity.HasBehaviour<Drop>();
            if (wanted && Reach[entity] == Reach.Never)
            {
                var (reason, record) = Reach.Explain(entity, Key);
                Refuse(entity, reason, record);
            }

            CheckOrders(entity);
        }
    }

    /// <summary>
    /// Checks that no order asks for something which the player gets only at a higher level than the order itself. Buildings with several
    /// places for orders are left out: their later orders are meant as goals.
    /// </summary>
    void CheckOrders(Entity owner)
    {
        if (Reach[owner] == Reach.Never || owner.Get<SlotListMetaBeh>() is not null) return;
        foreach (var order in owner.GetOrders())
        {
            int open = Math.Max(Reach[owner], order.Get<AccessibilityConditions>()?.Conditions.Max(Reach.Allows) ?? 0);
            foreach (var need in order.Get<RequirementItems>()?.Items ?? [])
                if (Reach[need.GameItem] is < Reach.Never and var level && level > open)
                    Refuse(order, $"asks for {Key(need.GameItem)} from level {open} on, but that comes at level {level}", BehaviorsType.RequirementItems);
        }
    }
}
