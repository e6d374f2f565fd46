using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Announces collections that have become complete, and pays for those that the player hands in.</summary>
public interface ICollectionsService
{
    /// <summary>Raised when the player has handed in a collection, also one of a live event.</summary>
    event Action<Collection> OnCollectionClaimed;

    /// <summary>Raised when a collection has become complete, but not for the collections of live events.</summary>
    event Action<Collection> OnCollectionReadyToClaim;

    /// <summary>All collections except those of live events, in the order of the game data.</summary>
    IReadOnlyList<Collection> Collections { get; }

    /// <summary>
    /// Takes the items, pays the reward, and shows the reward in a window. False when an item is missing: nothing happens then.
    /// </summary>
    bool ClaimCollection(Collection collection, Action? onClaimed = null);

    /// <summary>Hands in everything that is complete in the collections of a live event, and shows all rewards in one window.</summary>
    void ClaimAll(EventCollection collections);

    Collection? GetCollection(int entityId);

    // The method below finds the first collection that may pay this item. Collections of live events come last. Of each event, only the present
    // collection is considered.
    ICollection? GetFirstCollectionWithThatDropItemId(int dropItemId);

    /// <summary>
    /// Returns the id of the collection that was announced last. The result is 0 when there was none, or after <see cref="ClearLatestReady"/>.
    /// </summary>
    int GetLatestReadyToClaimCollection();

    void ClearLatestReady();

    EventCollection? GetEventCollection(Entity eventCollectionEntity);

    /// <summary>Adds the collections of an event. If the save says which of them is the present one, the player goes on from there.</summary>
    void AddEventCollection(Entity? eventCollectionEntity);

    /// <summary>Removes the collections of an event, and forgets their saved position.</summary>
    void RemoveEventCollection(Entity eventCollectionEntity);

    // Whether a collection or an item belongs to a running event. If not, the id of the event is -1.
    bool IsEventCollection(int collectionId, out int eventId);
    bool IsEventCollectibleItem(int itemId, out int eventId);

    // Nothing in the game uses the members below.
    bool TryGetCollection(int entityId, [NotNullWhen(true)] out Collection? collection);
    ICollection? GetFirstCollectionWithThatDropItemTag(int dropItemTag);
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

    /// <summary>Rewards that will be shown together. Null while each reward has its own window.</summary>
    List<DropItem>? _unshown;

    public event Action<Collection>? OnCollectionClaimed;
    public event Action<Collection>? OnCollectionReadyToClaim;

    public IReadOnlyList<Collection> Collections => _collections;
    public IReadOnlyList<EventCollection> EventCollections => _eventCollections;

    public Task<LoadingState> Load()
    {
        _collections.AddRange(from entity in db.GetEntities() where entity.HasTag(GameConst.COLLECTION_TAG_ID) select new Collection(entity, inventory));

        // Collections that were complete before the game was closed have already been announced.
        inventoryEvents.OnInventoryLoaded += () => _latestReady = _collections.FindAll(collection => collection.NeedToNotify()).LastOrDefault();
        inventoryEvents.OnItemAdd += (_, _, _) => AnnounceReadyCollections();
        return Task.FromResult(LoadingState.Loaded);
    }

    public bool ClaimCollection(Collection collection, Action? onClaimed = null)
    {
        int id = collection.Entity.Id;
        if (!inventory.TryTakeItems(collection.RequireItems.ConvertToListItem(), new CollectionRemovedItemContext { CollectionId = id })) return false;
        inventory.AddItem(collection.Entity, 1, new CollectionCompletedContext { CollectionId = id });

        // At the end of an event, nobody has asked the player whether there is room, so the reward is paid in full.
        var reward = drops.GetDropItems(collection.Entity, inFull: _unshown is not null).ConvertToListItem();
        var received = drops.Receive(reward, new CollectionGetItemContext { CollectionId = id }).FindAll(item => item.Count > 0);
        if (_unshown is null) Celebrate(received.ConvertToListDropItem());
        else _unshown.AddRange(received.ConvertToListDropItem());

        onClaimed?.Invoke();
        OnCollectionClaimed.CallEach(collection);
        return true;
    }

    public void ClaimAll(EventCollection collections)
    {
        if (!IsReady()) return;
        _unshown = [];
        while (IsReady()) collections.ClaimCollection();
        Celebrate(_unshown.GetAccumulatedDrop());
        _unshown = null;

        bool IsReady() => collections.ActiveCollection is { Completed: true };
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

    void Celebrate(List<DropItem> reward)
    {
        if (reward.Count > 0) messages.SendMessage(new RewardMessage(reward, RewardContext.Collection));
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
