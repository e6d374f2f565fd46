namespace Ostrevia.Game;

/// <summary>Keeps the latest values, up to a fixed number. Nothing in the game uses this class at present.</summary>
public sealed class RingBuffer<T>(int size)
{
    int _next;

    public int Size => size;

    /// <summary>
    /// All places of the buffer, including those that were never written. The values need not be in the order in which they were added.
    /// </summary>
    public T[] ItemsArray { get; } = new T[size];

    public void Add(T item)
    {
        ItemsArray[_next] = item;
        _next = (_next + 1) % size;
    }

    public void Fill(T value) => Array.Fill(ItemsArray, value);

    public void Clear() => Array.Clear(ItemsArray);
}

/// <summary>Compares two states of a set, such as what the camera sees, and tells what is new and what is gone.</summary>
public sealed class DoubleBuffer<T>
{
    readonly List<T> _added = [];
    readonly List<T> _removed = [];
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

    /// <summary>Lists what is in the front set, but not in the back set. The next call overwrites the list.</summary>
    public List<T> FrontAdded() => Fill(_added, _front.Items, _back.Set);

    /// <summary>Lists what is in the back set, but not in the front set. The next call overwrites the list.</summary>
    public List<T> FrontRemoved() => Fill(_removed, _back.Items, _front.Set);

    static List<T> Fill(List<T> difference, List<T> items, HashSet<T> without)
    {
        difference.Clear();
        foreach (var item in items)
            if (!without.Contains(item)) difference.Add(item);
        return difference;
    }
}
