namespace Ostrevia.Game;

public interface IZCCollectionObserver<in T>
{
    void OnAdd(T element);
    void OnRemove(T element);
}

public interface IZCObservableCollection<T>
{
    IReadOnlyList<T> CollectionElements { get; }
    void AddObserver(IZCCollectionObserver<T> observer);
    void RemoveObserver(IZCCollectionObserver<T> observer);
    void Add(T element);
    void Remove(T element);
    void Clear();
}

/// <summary>
/// A list of models that tells its observers of each change. They hear of an element after it was added or removed. "Remove" tells them of an
/// element even if the list did not contain it. "Clear" tells them of each element before it empties the list.
/// </summary>
public class ObservableCollection<T> : IZCObservableCollection<T>
{
    readonly List<T> _collection = [];
    Observers<IZCCollectionObserver<T>> _observers = new();

    public IReadOnlyList<T> CollectionElements => _collection;

    public void AddObserver(IZCCollectionObserver<T> observer) => _observers.Add(observer);

    public void RemoveObserver(IZCCollectionObserver<T> observer) => _observers.Remove(observer);

    public void Add(T element)
    {
        _collection.Add(element);
        foreach (var observer in _observers.All) observer.OnAdd(element);
    }

    public void Remove(T element)
    {
        _collection.Remove(element);
        foreach (var observer in _observers.All) observer.OnRemove(element);
    }

    /// <summary>
    /// Shows these elements in place of the present ones. The first elements stay as long as they are the same, since the player may just be
    /// pressing the view of one.
    /// </summary>
    public void Replace(IReadOnlyList<T> elements, Func<T, T, bool> isSame)
    {
        int kept = _collection.Zip(elements).TakeWhile(pair => isSame(pair.First, pair.Second)).Count();
        foreach (var gone in _collection[kept..]) Remove(gone);
        foreach (var added in elements.Skip(kept)) Add(added);
    }

    public void Clear()
    {
        foreach (var element in _collection)
            foreach (var observer in _observers.All) observer.OnRemove(element);
        _collection.Clear();
    }
}
