/*
 * Turns a change of an item's count into events for one or more tables. OnItemChange picks the
 * tables by the item's id and tags, and the context supplies the name of the cause. Events for
 * resources and items go through the delayed storage, which joins those with the same key;
 * experience, banknotes and collections are stored at once. Claimed collections go from the
 * constructor's handler straight to ReportCollection.
 */
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Reports when the count of an item changes, and when the player claims a collection. The <see cref="IFlowContext"/> says why the count has
/// changed. A change without a context is not reported.
/// </summary>
public sealed class InventoryReports
{
    /// <summary>
    /// The keys also decide what OnItemChange keeps out of the items table: an id added here is no
    /// longer reported there.
    /// </summary>
    static readonly Dictionary<int, string> ResourceTypeById = new()
    {
        [AIRCRAFT_OIL_ID] = "fuel_air",
        [TRUCK_OIL_ID] = "fuel_truck",
        [PASSENGERS_ID] = "passengers",
        [SOFT_ID] = "soft",
        [HARD_ID] = "hard",
    };

    readonly IAnalytic _analytic;
    readonly AnalyticDelayedSendStorage _delayed;
    readonly IInventoryService _inventory;
    readonly ICollectionsService _collections;
    readonly IPlayerLevelController _level;

    public InventoryReports(
        IAnalytic analytic,
        AnalyticDelayedSendStorage delayed,
        IInventoryService inventory,
        IInventoryEventsDispatcher changes,
        ICollectionsService collections,
        IPlayerLevelController level)
    {
        _analytic = analytic;
        _delayed = delayed;
        _inventory = inventory;
        _collections = collections;
        _level = level;
        changes.OnItemChanged += OnItemChange;
        collections.OnCollectionClaimed += claimed =>
            ReportCollection(claimed.Entity, "get_reward", collections.IsEventCollection(claimed.Entity.Id, out int eventId) ? eventId : null);
    }

    static string ActionOf(IFlowContext context) => (context as IAnalyticResourcesContext)?.ResourcesActionName ?? $"{context.Reason}";

    /// <summary>
    /// One change can cause several events: HARD_ID goes to resources and banknotes, EXPERIENCE_ID
    /// to experience and resources, and an item outside the dictionary to resources and items. The
    /// collectible tag adds an event for collections.
    /// </summary>
    void OnItemChange(Entity item, int delta, IFlowContext? context)
    {
        if (context is null) return;
        if (item.Id is EXPERIENCE_ID) ReportExperience(delta, context);
        ReportResource(item, delta, context);
        if (item.HasTag(COLLECTIBLE_ITEM_TAG_ID)) ReportCollectible(item, context);
        if (item.Id is HARD_ID) _analytic.Add(PortTable.banknotes, ("delta", delta), ("action", ActionOf(context)));
        if (item.Id is not EXPERIENCE_ID && !ResourceTypeById.ContainsKey(item.Id)) ReportItem(item, delta, context);
    }

    void ReportExperience(int delta, IFlowContext context)
    {
        var named = context as IAnalyticExperienceContext;
        _analytic.Add(
            PortTable.experience,
            ("source", named?.ExperienceSourceName ?? $"{context.Reason}"),
            ("details", named?.ExperienceDetailsData ?? (int)context.Reason),
            ("delta", delta),
            ("level_goal", _level.CurrentLevelTargetExperience),
            ("level_left", _level.CurrentLevelTargetExperience - _level.CurrentLevelReceivedExperience));
    }

    void ReportResource(Entity item, int delta, IFlowContext context)
    {
        string type = ResourceTypeById.GetValueOrDefault(item.Id) ?? $"{item.Id}";
        string action = ActionOf(context);
        string? value = Analytic.UnlessEmpty((context as IAnalyticResourcesAdditionalContext)?.ResourcesAdditionalParameterName);
        // The key ignores the sign, so a gain of 5 and a loss of 3 with the same type, action and
        // value wait as one event with delta 2. The value belongs in the key because joined events
        // keep only the newest fields.
        string key = value is null ? $"resources_{type}_{action}" : $"resources_{type}_{action}_{value}";
        _delayed.Add(key, PortTable.resources, ("resourceType", type), ("delta", delta), ("action", action), ("value_a", value));
    }

    void ReportItem(Entity item, int delta, IFlowContext context)
    {
        string action = delta < 0 ? "spend" : "get";
        // ItemsSourceName counts only if the context does not also implement
        // IAnalyticResourcesContext; otherwise the resource action is the source.
        string source = context is IAnalyticItemsContext named and not IAnalyticResourcesContext ? named.ItemsSourceName : ActionOf(context);
        // The action in the key keeps gains and losses apart. When events are joined, the total is
        // that of the newest change.
        _delayed.Add(
            $"items_{item.Id}_{action}_{source}",
            PortTable.items,
            ("item_id", item.Id),
            ("item_type", item.HasTag(COLLECTIBLE_ITEM_TAG_ID) ? "collection" : "goods"),
            ("delta", delta),
            ("total", _inventory.GetItemCount(item)),
            ("action", action),
            ("source", source));
    }

    void ReportCollectible(Entity item, IFlowContext context) => ReportCollection(
        item,
        context is CollectionRemovedItemContext ? "removed_item" : "get_item",
        _collections.IsEventCollectibleItem(item.Id, out int eventId) ? eventId : null);

    /// <summary>
    /// A null eventId, for a thing that belongs to no event, leaves the field out.
    /// </summary>
    void ReportCollection(Entity thing, string action, int? eventId) =>
        _analytic.Add(PortTable.collections, ("id", thing.Id), ("action", action), ("total", _inventory.GetItemCount(thing)), ("eventId", eventId));
}
