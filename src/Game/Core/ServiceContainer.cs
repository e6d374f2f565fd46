namespace Ostrevia.Game;

/// <summary>All services with the same role, such as those that load at the start.</summary>
public interface IServiceContainer<T>
{
    void Add(T item);

    /// <summary>
    /// Returns the list of these services itself. Services that are added later appear in it, too. Copy the list if it must not change.
    /// </summary>
    IEnumerable<T> FlushItems();

    TRef GetRef<TRef>();
}

public class BaseServiceContainers<T> : IServiceContainer<T>
{
    readonly List<T> _list = [];

    public void Add(T item) => _list.Add(item);

    public IEnumerable<T> FlushItems() => _list;

    public TRef GetRef<TRef>()
    {
        foreach (var item in _list)
            if (item is TRef found) return found;
        throw new InvalidOperationException("Type not found in a container");
    }
}

/// <summary>
/// A container that refuses new services after the first call of <see cref="FlushItems"/>. Nothing in the game uses this class at present.
/// </summary>
public sealed class LockableBaseServiceContainers<T>(IServiceContainer<T> inner) : IServiceContainer<T>
{
    bool _locked;

    public void Add(T item)
    {
        if (_locked) throw new InvalidOperationException("Can not add items for locked container");
        inner.Add(item);
    }

    public IEnumerable<T> FlushItems()
    {
        _locked = true;
        return inner.FlushItems();
    }

    public TRef GetRef<TRef>() => inner.GetRef<TRef>();
}

public static class BaseServiceContainerInstaller
{
    public static void AddContainer<T>(this ServicesSystem services) =>
        services.Add<IServiceContainer<T>>(new BaseServiceContainers<T>());

    public static IServiceContainer<T> GetContainer<T>(this ServicesSystem services) =>
        services.Get<IServiceContainer<T>>();

    /// <summary>Adds a service to the container for its role, and creates this container if there is none yet.</summary>
    public static void AddToContainer<T>(this ServicesSystem services, T item)
    {
        if (!services.Has<IServiceContainer<T>>()) services.AddContainer<T>();
        services.GetContainer<T>().Add(item);
    }
}
