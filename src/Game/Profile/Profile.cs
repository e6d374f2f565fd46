namespace Ostrevia.Game;

/// <summary>
/// A container is the part of the saved state that belongs to one area. Its kind is an empty interface such as IMapStorage. One storage class
/// implements this interface, such as MapStorageV1. The save names both.
/// </summary>
public interface IDataContainer
{
    int GetVersion();

    /// <summary>Returns the kind of the container.</summary>
    Type GetContainerType();

    /// <summary>Must be called after each change. Without this call, the change may not be saved.</summary>
    void SetDirty();

    bool IsDirty();
    void ClearDirty();
}

/// <summary>The base of all storage classes. Its type parameter is the kind of the container.</summary>
public abstract class BaseStorage<T> : IDataContainer where T : IDataContainer
{
    bool _dirty;

    public virtual int GetVersion() => 1;

    public Type GetContainerType() => typeof(T);

    public void SetDirty() => _dirty = true;

    public bool IsDirty() => _dirty;

    public void ClearDirty() => _dirty = false;
}

/// <summary>Everything that is saved of the player's game.</summary>
public sealed class Profile
{
    readonly ProfileContainerLookupTable _lookupTable;
    readonly OrderedDictionary<Type, IDataContainer> _containers = [];

    public Profile(ProfileContainerLookupTable lookupTable, IEnumerable<IDataContainer> containers)
    {
        _lookupTable = lookupTable;
        foreach (var container in containers) _containers.Add(container.GetContainerType(), container);
    }

    /// <summary>Finds the container of a storage class, such as MapStorageV1. The result is always the same object.</summary>
    public T GetContainer<T>() where T : IDataContainer => (T)GetContainer(typeof(T));

    public IDataContainer GetContainer(Type storageClass)
    {
        var kind = _lookupTable.GetContainerType(storageClass);
        return _containers.TryGetValue(kind, out var container)
            ? container
            : throw new InvalidOperationException($"Profile does not container storage for type {kind}");
    }

    /// <summary>Lists all containers in the order in which they are saved.</summary>
    public IEnumerable<IDataContainer> GetContainers() => _containers.Values;
}
