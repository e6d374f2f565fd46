namespace Ostrevia.Game;

/// <summary>The latest so many values.</summary>
public sealed class RingBuffer<T>(int size)
{
    int _next;

    public int Size => size;

    /// <summary>The slots in their own order, also those that were never written.</summary>
    public T[] ItemsArray { get; } = new T[size];

    public void Add(T item)
    {
        ItemsArray[_next] = item;
        _next = (_next + 1) % size;
    }

    public void Fill(T value) => Array.Fill(ItemsArray, value);

    public void Clear() => Array.Clear(ItemsArray);
}

/// <summary>Tells what came and what went between two states of a set, such as what the camera sees.</summary>
public sealed class DoubleBuffer<T>
{
    readonly List<T> _difference = [];
    (List<T> Items, HashSet<T> Set) _front = ([], []);
    (List<T> Items, HashSet<T> Set) _back = ([], []);

    public List<T> Front() => _front.Items;

    public void AddBack(T item)
    {
        _back.Items.Add(item);
        _back.Set.Add(item);
    }

    public void ClearBack()
    {
        _back.Items.Clear();
        _back.Set.Clear();
    }

    public void Switch() => (_front, _back) = (_back, _front);

    /// <summary>Holds until this or <see cref="FrontRemoved"/> is asked again.</summary>
    public List<T> FrontAdded() => Difference(_front.Items, _back.Set);

    /// <summary>Holds until this or <see cref="FrontAdded"/> is asked again.</summary>
    public List<T> FrontRemoved() => Difference(_back.Items, _front.Set);

    List<T> Difference(List<T> items, HashSet<T> without)
    {
        _difference.Clear();
        foreach (var item in items)
            if (!without.Contains(item)) _difference.Add(item);
        return _difference;
    }
}
