using Ostrevia.Game;

namespace Ostrevia.ContentBuilder;

/// <summary>Everything that players are meant to have or do must be within their reach, and in time.</summary>
public sealed class ReachRules(Content content, World world, Reach reach) : RuleSet(content, world, reach)
{
    static readonly int[] Items =
    [
        GameConst.COMMON_ITEM_TAG_ID, GameConst.CARGO_ITEM_TAG_ID, GameConst.COLLECTIBLE_ITEM_TAG_ID, GameConst.CHEST_TAG_ID, GameConst.ITEM_PACK,
        GameConst.TIME_LIMITED_BUFF, GameConst.ANY_PASSENGERS_TAG_ID, GameConst.EVENT_TOKEN_TAG_ID, GameConst.TITLE_TAG_ID,
    ];

    /// <summary>Code alone puts these on the map.</summary>
    static readonly int[] PlacedByCode = [GameConst.TAG_TAXIWAY, GameConst.FESTIVAL_CAMP_TAG, GameConst.IDLE_PRODUCTION_TAG_ID, GameConst.EVENT_SLOT_PRODUCTION_TAG_ID];

    public override void Check()
    {
        foreach (var entity in World.Entities)
        {
            bool wanted = Items.Any(entity.HasTag) || entity.Get<Behavior.Transport>() is not null || entity.Get<Quest>() is not null || entity.Get<Tender>() is not null
                || entity.Get<Drop>() is not null || (entity.Get<Building>() is not null && !PlacedByCode.Any(entity.HasTag) && !World.Levels(entity).Any(World.StartCity.ContainsKey));
            if (wanted && Reach[entity] == Reach.Never)
            {
                var (reason, record) = Reach.Explain(entity, Key);
                Refuse(entity, reason, record);
            }

            CheckOrders(entity);
        }
    }

    /// <summary>An order must not ask for what comes long after the place that lists it. The further places of a production building may: they are goals.</summary>
    void CheckOrders(Entity owner)
    {
        if (Reach[owner] == Reach.Never || owner.Get<SlotListMetaBeh>() is not null) return;
        foreach (var order in owner.Get<OrderListMetaBeh>()?.Items.Select(item => item.GameItem) ?? [])
        {
            int open = Math.Max(Reach[owner], order.Get<AccessibilityConditions>()?.Conditions.Max(Reach.Allows) ?? 0);
            foreach (var need in order.Get<RequirementItems>()?.Items ?? [])
                if (Reach[need.GameItem] is < Reach.Never and var level && level > open)
                    Refuse(order, $"asks for {Key(need.GameItem)} from level {open} on, but that comes at level {level}", BehaviorsType.RequirementItems);
        }
    }
}
