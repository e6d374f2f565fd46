using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Announces the collections that have become complete, and pays for those that are handed in.</summary>
public interface ICollectionsService
{
    /// <summary>Also for the collections of live events.</summary>
    event Action<Collection> OnCollectionClaimed;

    /// <summary>Not for the collections of live events.</summary>
    event Action<Collection> OnCollectionReadyToClaim;

    /// <summary>In the order of the database.</summary>
    IReadOnlyList<Collection> Collections { get; }

    /// <summary>Takes the items and shows the reward in its window. False, and nothing happens, while an item is missing.</summary>
    bool ClaimCollection(Collection collection, Action? onClaimed = null);

    /// <summary>Claims each set of a live event that is complete, and shows all rewards in one window.</summary>
    void ClaimAll(EventCollection collections);

    Collection? GetCollection(int entityId);
    bool TryGetCollection(int entityId, [NotNullWhen(true)] out Collection? collection);

    // By what a collection may pay. Those of live events come last, and only their active ones.
    ICollection? GetFirstCollectionWithThatDropItemId(int dropItemId);
    ICollection? GetFirstCollectionWithThatDropItemTag(int dropItemTag);

    /// <summary>The id of the collection that was announced last; 0 for none.</summary>
    int GetLatestReadyToClaimCollection();

    void ClearLatestReady();

    EventCollection? GetEventCollection(Entity eventCollectionEntity);

    /// <summary>Goes on at the saved position, if there is one.</summary>
    void AddEventCollection(Entity? eventCollectionEntity);

    /// <summary>Forgets the saved position, too.</summary>
    void RemoveEventCollection(Entity eventCollectionEntity);

    // The id of the event is -1 when no running event has the collection or needs the item.
    bool IsEventCollection(int collectionId, out int eventId);
    bool IsEventCollectibleItem(int itemId, out int eventId);
}

public sealed class CollectionsService(
    IDb db,
    IInventoryService inventory,
    IInventoryEventsDispatcher inventoryEvents,
    IMessageService messages,
    IUISoundsSystem sounds,
    IDropSystem drops,
    CollectionStorageV1 storage) : ICollectionsService, IShouldInitializeOnGameLoad
{
    readonly List<Collection> _collections = [];
    readonly List<EventCollection> _eventCollections = [];

    Collection? _latestReady;

    /// <summary>Rewards that are to be shown together; none while each has its own window.</summary>
    List<DropItem>? _unshown;

    public event Action<Collection>? OnCollectionClaimed;
    public event Action<Collection>? OnCollectionReadyToClaim;

    public IReadOnlyList<Collection> Collections => _collections;
    public IReadOnlyList<EventCollection> EventCollections => _eventCollections;

    public Task<LoadingState> Load()
    {
        _collections.AddRange(from entity in db.GetEntities() where entity.HasTag(GameConst.COLLECTION_TAG_ID) select new Collection(entity, inventory));

        // Those that were complete before the game was closed have been announced then.
        inventoryEvents.OnInventoryLoaded += () => _latestReady = _collections.FindAll(collection => collection.NeedToNotify()).LastOrDefault();
        inventoryEvents.OnItemAdd += (_, _, _) => AnnounceReadyCollections();
        return Task.FromResult(LoadingState.Loaded);
    }

    public bool ClaimCollection(Collection collection, Action? onClaimed = null)
    {
        int id = collection.Entity.Id;
        if (!inventory.TryTakeItems(collection.RequireItems.ConvertToListItem(), new CollectionRemovedItemContext { CollectionId = id })) return false;
        inventory.AddItem(collection.Entity, 1, new CollectionCompletedContext { CollectionId = id });

        // At the end of an event nobody was asked whether there is room.
        var reward = drops.GetDropItems(collection.Entity, inFull: _unshown is not null).ConvertToListItem();
        var received = drops.Receive(reward, new CollectionGetItemContext { CollectionId = id }).FindAll(item => item.Count > 0);
        if (_unshown is null) Show(received.ConvertToListDropItem());
        else _unshown.AddRange(received.ConvertToListDropItem());

        onClaimed?.Invoke();
        OnCollectionClaimed.CallEach(collection);
        return true;
    }

    public void ClaimAll(EventCollection collections)
    {
        _unshown = [];
        while (collections.ActiveCollection is { Completed: true }) collections.ClaimCollection();
        Show(_unshown.GetAccumulatedDrop());
        _unshown = null;
    }

    public Collection? GetCollection(int entityId) => _collections.Find(collection => collection.Entity.Id == entityId);

    public bool TryGetCollection(int entityId, [NotNullWhen(true)] out Collection? collection)
    {
        collection = GetCollection(entityId);
        return collection is not null;
    }

    public ICollection? GetFirstCollectionWithThatDropItemId(int dropItemId) => FindByReward(item => item.GameItem.Id == dropItemId);

    public ICollection? GetFirstCollectionWithThatDropItemTag(int dropItemTag) => FindByReward(item => item.GameItem.HasTag(dropItemTag));

    public int GetLatestReadyToClaimCollection() => _latestReady?.Entity.Id ?? 0;

    public void ClearLatestReady() => _latestReady = null;

    public EventCollection? GetEventCollection(Entity eventCollectionEntity) => _eventCollections.Find(kept => kept.Entity.Id == eventCollectionEntity.Id);

    public void AddEventCollection(Entity? eventCollectionEntity)
    {
        if (eventCollectionEntity?.Get<EventCollectionMetaBeh>() is not { } record || GetEventCollection(eventCollectionEntity) is not null) return;
        _eventCollections.Add(new(eventCollectionEntity, record, inventory, collection => ClaimCollection(collection), storage));
    }

    public void RemoveEventCollection(Entity eventCollectionEntity)
    {
        _eventCollections.RemoveAll(kept => kept.Entity.Id == eventCollectionEntity.Id);
        storage.EventSaveData.RemoveAll(saved => saved.EntityId == eventCollectionEntity.Id);
        storage.SetDirty();
    }

    public bool IsEventCollection(int collectionId, out int eventId) => TryFindEvent(kept => kept.HasCollection(collectionId), out eventId);

    public bool IsEventCollectibleItem(int itemId, out int eventId) => TryFindEvent(kept => kept.HasCollectibleItem(itemId), out eventId);

    void Show(List<DropItem> reward)
    {
        if (reward.Count == 0) return;
        messages.SendMessage(new RewardMessage(reward, RewardContext.Collection, IsGreat: true));
        sounds.PlayCollectCollection();
    }

    bool TryFindEvent(Predicate<EventCollection> matches, out int eventId)
    {
        var found = _eventCollections.Find(matches);
        eventId = found?.Entity.Id ?? -1;
        return found is not null;
    }

    ICollection? FindByReward(Predicate<DropItem> matches) =>
        _collections.Concat<ICollection>(_eventCollections).FirstOrDefault(kept => kept.CollectionEntity?.Get<Drop>()?.Items.Exists(matches) ?? false);

    void AnnounceReadyCollections()
    {
        foreach (var collection in _collections.Where(collection => collection.NeedToNotify()))
        {
            _latestReady = collection;
            OnCollectionReadyToClaim.CallEach(collection);
        }
    }
}

public static class CollectionsServiceRegister
{
    public static void AddCollectionsService(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<ICollectionsService, CollectionsService>());
}
