namespace Ostrevia.Game;

/// <summary>Gives ids to key objects, and finds key objects by their ids.</summary>
public interface IKeyObjectManager
{
    /// <summary>
    /// The id for the next saved object: one more than the largest id that is in use or reserved. So an id may be given again after its object
    /// was removed.
    /// </summary>
    int NextId { get; }

    void RemoveKeyObject(KeyObject keyObject);

    /// <summary>
    /// Lists all objects that match. First come the saved objects, then those that are not saved, such as cars in the streets.
    /// </summary>
    List<KeyObject> Where(Func<KeyObject, bool> predicate);

    KeyObject CreateKeyObject(Entity entity, MapObject? mapObject);

    /// <summary>Creates an object from the save, with the id that it had before.</summary>
    KeyObject CreateKeyObject(int keyObjectId, Entity entity);

    /// <summary>Creates an object that is not saved, such as a car in the streets.</summary>
    KeyObject CreateKeyObjectVirtual(Entity entity, MapObject? mapObject);

    /// <summary>Reserves the id of a saved object that this version of the game cannot restore.</summary>
    void Reserve(int keyObjectId);

    /// <summary>Finds a saved object.</summary>
    KeyObject? GetKeyObjectById(int keyObjectId);

    IEnumerable<KeyObject> GetAll();

    /// <summary>Returns all saved objects. This is the list itself, so it also shows later changes.</summary>
    List<KeyObject> GetKeyObjects();

    // Nothing in the game uses the method below.
    bool HasKeyObject(int keyObjectId);
}

public sealed class KeyObjectManager(KeyObjectManagerStorageV1 storage) : IKeyObjectManager
{
    readonly List<KeyObject> _keyObjects = [];
    readonly List<KeyObject> _virtualKeyObjects = [];
    int _virtualId;
    int _largestReserved;

    public int NextId => Math.Max(_largestReserved, _keyObjects.Count > 0 ? _keyObjects.Max(keyObject => keyObject.Id) : storage.MaxId) + 1;

    public void RemoveKeyObject(KeyObject keyObject)
    {
        _virtualKeyObjects.Remove(keyObject);
        _keyObjects.Remove(keyObject);
    }

    public List<KeyObject> Where(Func<KeyObject, bool> predicate) => [.. GetAll().Where(predicate)];

    public KeyObject CreateKeyObject(Entity entity, MapObject? mapObject)
    {
        storage.MaxId = NextId;
        storage.SetDirty();
        return Add(_keyObjects, new(storage.MaxId, 0, entity, mapObject));
    }

    public KeyObject CreateKeyObject(int keyObjectId, Entity entity) => Add(_keyObjects, new(keyObjectId, 0, entity, null));

    public KeyObject CreateKeyObjectVirtual(Entity entity, MapObject? mapObject) =>
        Add(_virtualKeyObjects, new(0, ++_virtualId, entity, mapObject));

    public void Reserve(int keyObjectId) => _largestReserved = Math.Max(_largestReserved, keyObjectId);

    public KeyObject? GetKeyObjectById(int keyObjectId) => _keyObjects.Find(keyObject => keyObject.Id == keyObjectId);

    public bool HasKeyObject(int keyObjectId) => GetKeyObjectById(keyObjectId) is not null;

    public IEnumerable<KeyObject> GetAll() => _keyObjects.Concat(_virtualKeyObjects);

    public List<KeyObject> GetKeyObjects() => _keyObjects;

    static KeyObject Add(List<KeyObject> to, KeyObject keyObject)
    {
        to.Add(keyObject);
        return keyObject;
    }
}

public static class KeyObjectManagerRegister
{
    public static void AddKeyObjectEventDispatcher(this ServicesSystem services)
    {
        var dispatcher = new KeyObjectEventDispatcher();
        services.Add<IKeyObjectEventDispatcher>(dispatcher);
        services.Add<IKeyObjectEventRaiser>(dispatcher);
    }

    public static void AddKeyObjectManager(this ServicesSystem services) => services.Add<IKeyObjectManager, KeyObjectManager>();
}
