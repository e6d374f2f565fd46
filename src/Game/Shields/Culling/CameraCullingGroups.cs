namespace Ostrevia.Game;

/// <typeparam name="TCuller">the layer or the list in which the object shows itself</typeparam>
public interface ICullableObject<in TCuller> : IQuadNode
{
    void Show(TCuller culler);

    /// <summary>Hides the object. This may also be called while it is not shown.</summary>
    void Hide(TCuller culler);

    void Refresh();
}

/// <summary>A group of items. It shows only the items that stand on the visible ground.</summary>
public interface ICameraCullingGroup<in T>
{
    void Add(T item);
    void Remove(T item);

    /// <param name="cullRect">the visible ground</param>
    void Redraw(Rect cullRect);

    /// <summary>Brings the items up to date. Called once in a frame.</summary>
    void Refresh();
}

/// <summary>
/// Shows many items that seldom move. They appear and disappear only in <see cref="Redraw"/>, and cost nothing while they are out of view.
/// </summary>
public sealed class QuadTreeCameraCullingGroup<T, TCuller> : ICameraCullingGroup<T> where T : class, ICullableObject<TCuller>
{
    readonly TCuller _culler;
    readonly QuadTree<T> _map;
    readonly DoubleBuffer<T> _buffer = new();
    readonly Action<T> _addToBuffer;

    public QuadTreeCameraCullingGroup(TCuller culler, Rect fullMap)
    {
        _culler = culler;
        _map = new(fullMap);
        _addToBuffer = _buffer.AddBack;
    }

    public void Add(T item) => _map.Insert(item);

    public void Remove(T item)
    {
        item.Hide(_culler);
        _map.Remove(item);
    }

    public void Redraw(Rect cullRect)
    {
        _buffer.ClearBack();
        _map.Query(cullRect, _addToBuffer);
        _buffer.Switch();
        foreach (var item in _buffer.FrontAdded()) item.Show(_culler);
        foreach (var item in _buffer.FrontRemoved()) item.Hide(_culler);
    }

    public void Refresh()
    {
        // Refreshing an item may add or remove other items, which a foreach loop would not allow.
        for (int i = 0; i < _buffer.Front().Count; i++)
        {
            var item = _buffer.Front()[i];
            var before = item.Position;
            item.Refresh();
            if (item.Position != before && _map.Remove(item)) _map.Insert(item);
        }
    }
}

/// <summary>
/// Shows a few items that move. Each item is checked in every frame, and appears when it has been in view for several frames.
/// </summary>
public sealed class DynamicCameraCullingGroup<T, TCuller>(TCuller culler, Func<T, bool> visibilityCheck) : ICameraCullingGroup<T>
    where T : class, ICullableObject<TCuller>
{
    const int FrameActivationDelay = 3;

    readonly OrderedDictionary<T, int> _framesInView = [];
    Rect _currentCulledRect;

    public void Add(T item) => _framesInView.TryAdd(item, 0);

    public void Remove(T item)
    {
        if (_framesInView.Remove(item)) item.Hide(culler);
    }

    public void Redraw(Rect cullRect) => _currentCulledRect = cullRect;

    public void Refresh()
    {
        for (int i = 0; i < _framesInView.Count; i++)
        {
            var (item, before) = _framesInView.GetAt(i);
            bool isInView = _currentCulledRect.Contains(item.Position) && visibilityCheck(item);
            int frames = isInView ? Math.Min(before + 1, FrameActivationDelay) : 0;
            _framesInView.SetAt(i, frames);
            if (frames == FrameActivationDelay && before < frames) item.Show(culler);
            if (before == FrameActivationDelay && !isInView) item.Hide(culler);
            item.Refresh();
        }
    }
}
