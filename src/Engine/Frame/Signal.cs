namespace Ostrevia.Engine;

/// <summary>
/// An event of the engine. It calls its listeners in the order in which they subscribed. A listener may add or remove listeners while it is
/// called. A listener that throws stops none of the others.
/// </summary>
public sealed class Signal<T>
{
    readonly LiveList<Action<T>> _listeners = new();

    public void Add(Action<T> listener) => _listeners.Add(listener);

    public void Remove(Action<T> listener) => _listeners.Remove(listener);

    public void Raise(T value) => _listeners.Each(value, static (listener, value) => listener(value));
}

/// <summary>A <see cref="Signal{T}"/> without any data.</summary>
public sealed class Signal
{
    readonly LiveList<Action> _listeners = new();

    public void Add(Action listener) => _listeners.Add(listener);

    public void Remove(Action listener) => _listeners.Remove(listener);

    public void Raise() => _listeners.Each(0, static (listener, _) => listener());
}

/// <summary>
/// A list that may change while its items are being called. A removed item is no longer called. An added item is called from the next time on.
/// </summary>
public sealed class LiveList<T> where T : class
{
    readonly List<T?> _items = [];
    int _walks;
    bool _holes;

    public void Add(T item) => _items.Add(item);

    public void Remove(T item)
    {
        int at = _items.IndexOf(item);
        if (at < 0) return;
        if (_walks == 0)
        {
            _items.RemoveAt(at);
            return;
        }

        _items[at] = null;
        _holes = true;
    }

    /// <summary>Calls each item. If an item fails, the log says so, and the next item is called.</summary>
    public void Each<TState>(TState state, Action<T, TState> call)
    {
        _walks++;
        int count = _items.Count;
        for (int i = 0; i < count; i++)
        {
            if (_items[i] is not { } item) continue;
            try
            {
                call(item, state);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }

        if (--_walks > 0 || !_holes) return;
        _items.RemoveAll(static item => item is null);
        _holes = false;
    }
}
