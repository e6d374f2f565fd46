namespace Ostrevia.Game;

/// <summary>The services of one role, such as all that load at start.</summary>
public interface IServiceContainer<T>
{
    void Add(T item);

    /// <summary>The live list: what is added later appears in it, so copy it where a fixed set is needed.</summary>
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

/// <summary>Takes nothing more once it has been read.</summary>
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

    /// <summary>Puts a service among those of its role; the first one brings the container.</summary>
    public static void AddToContainer<T>(this ServicesSystem services, T item)
    {
        if (!services.Has<IServiceContainer<T>>()) services.AddContainer<T>();
        services.GetContainer<T>().Add(item);
    }
}
