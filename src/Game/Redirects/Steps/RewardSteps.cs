using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>Steps that lead to what the player can win: from collections, in events and for quests.</summary>
public sealed class RewardSteps(
    IDb db,
    ICollectionsService collections,
    IEventsService events,
    IHUDController hud,
    IShopController shop,
    IMessageService messages,
    ILocalizationService texts)
{
    public Redirect? ItemInCollection(Entity item) =>
        collections.GetFirstCollectionWithThatDropItemId(item.Id)?.CollectionEntity is { } collection ? ShowCollection(collection) : null;

    /// <summary>
    /// Leads to a collection, or to the event to which it belongs. A collection without an event counts as nearer when it is complete.
    /// </summary>
    public Redirect? ShowCollection(Entity collection)
    {
        if (collection.HasTag(EVENT_COLLECTION_TAG_ID))
            return FindEventWith(collection) is { } owner
                ? AtEvent(owner, running => messages.SendMessage(new EventWindowMessage(running, EventWindowTab.Quests, ShowCollection: true)))
                : null;

        bool isComplete = collections.GetCollection(collection.Id) is { Completed: true };
        return new(isComplete ? Ready : Later, () => messages.SendMessage(new CollectionsWindowMessage(collection.Id, UseArrow: true)));
    }

    /// <summary>
    /// Finds the events in which the player can get an item. The item may also be a trip that an event offers. Events that are not running are
    /// included.
    /// </summary>
    public IEnumerable<Entity> FindEvents(Entity item) =>
        new[] { Brings, Offers, Awards, Sells }.SelectMany(has => db.GetEntitiesByTagId(GAME_EVENT_TAG_ID).Where(each => has(each, item))).Distinct();

    /// <summary>
    /// Leads to the window of an event. If the item is a reward of the event's pass, the window opens at the pass. If the event is not running,
    /// a popup names it.
    /// </summary>
    public Redirect AtEvent(Entity kind, Entity item) =>
        AtEvent(kind, running => running.OpenWindow(Awards(kind, item) ? EventWindowTab.BattlePass : EventWindowTab.Quests, messages, item));

    public bool IsSoldByEvent(Entity item) => events.ActiveEvents.Any(running => Sells(running.EventEntity, item));

    /// <summary>
    /// Leads to a quest in the quest book: to the last completed one that the main screen lists, or else to the last one. Null when the main
    /// screen lists none.
    /// </summary>
    public Redirect? LastQuest()
    {
        var listed = hud.GetQuestModels().Select(row => row.Quest).ToList();
        return (listed.FindLast(quest => quest.IsCompleted()) ?? listed.LastOrDefault()) is { } quest ? new(Ready, () => hud.ShowQuest(quest)) : null;
    }

    /// <summary>
    /// Shows an item in the shop while an event sells it there. At other times, a popup names the event. Null when no event sells the item.
    /// Nothing in the game uses this method.
    /// </summary>
    public Redirect? ItemInEventShop(Entity item)
    {
        var sellers = db.GetEntitiesByTagId(GAME_EVENT_TAG_ID).FindAll(each => Sells(each, item));
        var running = sellers.Find(each => events.ActiveEvents.Any(active => active.EventEntity == each));
        return (running ?? sellers.FirstOrDefault()) is { } seller ? AtEvent(seller, _ => shop.ShowShop(item, useArrow: true)) : null;
    }

    static bool Offers(Entity kind, Entity tender) => kind.GetTenders().Contains(tender);

    static bool Awards(Entity kind, Entity item) =>
        kind.Get<BattlePassPageMetaBeh>() is { } pass && pass.Items.Exists(reward => reward.GoodsGameItem == item);

    static bool Sells(Entity kind, Entity item) =>
        kind.Get<StorePageModifierMetaBeh>() is { } additions
        && additions.Items.SelectMany(addition => addition.OfferPage.Get<StorePage>()?.Items ?? []).Any(offer => offer.GoodsGameItem == item);

    /// <summary>Whether an item belongs to the event alone. Such items are taken away when the event ends.</summary>
    static bool Brings(Entity kind, Entity item) => kind.Get<ItemWriteOffListMetaBeh>() is { } own && own.Items.Exists(line => line.GameItem == item);

    Entity? FindEventWith(Entity collection) => db.GetEntitiesByTagId(GAME_EVENT_TAG_ID)
        .Find(each => each.Get<EventCollectionMetaBeh>() is { } chain && chain.Items.Exists(link => link.GameItem == collection));

    Redirect AtEvent(Entity kind, Action<IGameEvent> go)
    {
        if (events.ActiveEvents.FirstOrDefault(each => each.EventEntity == kind) is { } running) return new(Later, () => go(running));
        string name = kind.LocalizeName(texts).Highlight();
        return new(Closed, () => messages.SendMessage(new OkPopupMessage(texts.LocalizeFormat("text_available_during_event", name), "wait_event_redirect")));
    }
}
