namespace Ostrevia.Game;

/// <summary>The collections of a live event. The player hands them in one after the other, and the last one again and again.</summary>
public sealed class EventCollection : ICollection
{
    readonly List<Entity> _chain;
    readonly IInventoryService _inventory;
    readonly Func<Collection, bool> _claim;
    readonly CollectionStorageV1 _storage;
    readonly EventCollectionSaveData _saveData;

    public EventCollection(Entity entity, EventCollectionMetaBeh record, IInventoryService inventory, Func<Collection, bool> claim, CollectionStorageV1 storage)
    {
        Entity = entity;
        _chain = record.Items.ConvertAll(item => item.GameItem);
        _inventory = inventory;
        _claim = claim;
        _storage = storage;
        _saveData = storage.EventSaveData.Find(saved => saved.EntityId == entity.Id) ?? AddSaveData();

        // The event may have had more collections when the game was saved.
        _saveData.CurrentIndex = Math.Clamp(_saveData.CurrentIndex, 0, Math.Max(0, _chain.Count - 1));
        UpdateCurrentCollection();
    }

    /// <summary>Raised when the player goes on to another collection of the event, with the previous collection and the new one.</summary>
    public event Action<ICollection?, ICollection>? CollectionChanged;

    public event Action? CollectionClaimed;

    /// <summary>The entity of the live event.</summary>
    public Entity Entity { get; }

    public Collection? ActiveCollection { get; private set; }
    public Entity? CollectionEntity => ActiveCollection?.Entity;

    public void UpdateCurrentCollection()
    {
        if (_chain.ElementAtOrDefault(_saveData.CurrentIndex) is not { } current || current == CollectionEntity) return;
        var previous = ActiveCollection;
        ActiveCollection = new(current, _inventory);
        CollectionChanged.CallEach(previous, ActiveCollection);
    }

    public void ClaimCollection()
    {
        if (ActiveCollection is null || !_claim(ActiveCollection)) return;
        if (_saveData.CurrentIndex + 1 < _chain.Count)
        {
            _saveData.CurrentIndex++;
            _storage.SetDirty();
        }

        CollectionClaimed.CallEach();
        UpdateCurrentCollection();
    }

    public bool HasCollection(int collectionId) => _chain.Exists(collection => collection.Id == collectionId);

    public bool HasCollectibleItem(int itemId) =>
        _chain.Exists(collection => collection.Get<RequirementItems>()?.Items.Exists(item => item.GameItem.Id == itemId) ?? false);

    EventCollectionSaveData AddSaveData()
    {
        var saveData = new EventCollectionSaveData { EntityId = Entity.Id };
        _storage.EventSaveData.Add(saveData);
        _storage.SetDirty();
        return saveData;
    }
}
