namespace Ostrevia.Game;

/// <summary>Lends out items. The item that was returned first is lent first. When no item is free, a new one is made.</summary>
public class PoolWithCreatorAndCleaner<T>(Func<T> creator, Action<T>? cleaner = null) where T : class
{
    readonly Queue<T> _free = [];

    public T Get() => _free.TryDequeue(out var item) ? item : creator();

    public void Return(T item)
    {
        if (!_free.Contains(item)) _free.Enqueue(item);
    }

    public void Clear()
    {
        while (_free.TryDequeue(out var item)) cleaner?.Invoke(item);
    }
}

public class ObjectPoolWithCreator<T>(Func<T> creator) : PoolWithCreatorAndCleaner<T>(creator, static node => node.Destroy()) where T : Node;

public sealed class ObjectPool<T>(Node parent) : ObjectPoolWithCreator<T>(() => parent.Add(new T())) where T : Node, new();

public interface IPool<T>
{
    void Return(T item);
}

/// <summary>
/// Lends out items. The item that was returned last is lent first. When no item is free, a new one is made. Disposing of the loan returns the
/// item.
/// </summary>
public sealed class Pool<T>(Func<T> create, Action<T> onAcquire, Action<T> onRelease) : IPool<T> where T : class
{
    readonly Stack<T> _free = [];

    public PooledInstance<T> Get(out T item)
    {
        if (!_free.TryPop(out item!)) item = create();
        onAcquire(item);
        return new PooledInstance<T>(item, this);
    }

    public void Return(T item)
    {
        if (_free.Contains(item)) return;
        onRelease(item);
        _free.Push(item);
    }
}

/// <summary>The loan of an item. The item can be returned only once, because it may belong to somebody else afterwards.</summary>
public sealed class PooledInstance<T>(T item, IPool<T> pool) : IDisposable
{
    IPool<T>? _pool = pool;

    public void Dispose()
    {
        _pool?.Return(item);
        _pool = null;
    }
}
