using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>The steps that lead to what is won: in collections, in events and by quests.</summary>
public sealed class RewardSteps(
    IDb db,
    IRedirectHelper helper,
    ICollectionsService collections,
    IEventsService events,
    IDropProviderService drops,
    IHUDController hud,
    IMessageService messages,
    ILocalizationService texts)
{
    /// <summary>Of the chests that may hold the item, the first that a running event offers, or else the last.</summary>
    public Entity? FindChestWith(Entity item)
    {
        var chests = db.GetEntitiesByTagId(CHEST_TAG_ID).FindAll(chest => drops.FindPreviewDrop(chest, item) is not null);
        return chests.Find(IsChestFromActiveEvent) ?? chests.LastOrDefault();
    }

    public Action? ItemInCollection(Entity item) =>
        collections.GetFirstCollectionWithThatDropItemId(item.Id)?.CollectionEntity is { } collection ? ShowCollection(collection) : null;

    public Action? ShowCollection(Entity collection)
    {
        if (!collection.HasTag(EVENT_COLLECTION_TAG_ID)) return Send(new CollectionsWindowMessage(collection.Id, UseArrow: true));

        var owners = db.GetEntitiesByTagId(GAME_EVENT_TAG_ID)
            .FindAll(each => each.Get<EventCollectionMetaBeh>() is { } chain && chain.Items.Exists(link => link.GameItem == collection));
        return FindActive(owners) is { } running ? Send(new EventWindowMessage(running, EventWindowTab.Quests, ShowCollection: true)) : TellToWait(owners);
    }

    public Action? ItemInEventBattlePass(Entity item)
    {
        var awarding = helper.FindEventsWithEntityInBattlePass(item);
        return FindActive(awarding) is { } running ? () => running.OpenWindow(EventWindowTab.BattlePass, messages, item) : TellToWait(awarding);
    }

    /// <summary>Experience comes from quests: shows the last one of the tracker that is completed, or else its last one.</summary>
    public Action? LevelUp()
    {
        var quests = hud.GetQuestModels().Select(row => row.Quest).ToList();
        return (quests.FindLast(each => each.IsCompleted()) ?? quests.LastOrDefault()) is { } quest ? () => hud.ShowQuest(quest) : null;
    }

    bool IsChestFromActiveEvent(Entity chest) =>
        FindActive([.. helper.FindEventsWithEntityInBattlePass(chest), .. helper.FindEventsWithEntityInStore(chest)]) is not null;

    IGameEvent? FindActive(List<Entity> kinds) =>
        kinds.SelectMany(kind => events.ActiveEvents.Where(running => running.EventEntity == kind)).FirstOrDefault();

    Action? TellToWait(List<Entity> kinds)
    {
        if (kinds is not [var first, ..]) return null;
        string name = first.LocalizeName(texts).Highlight();
        return Send(new OkPopupMessage(texts.LocalizeFormat("text_available_during_event", name), "wait_event_redirect"));
    }

    Action Send<T>(T message) => () => messages.SendMessage(message);
}
