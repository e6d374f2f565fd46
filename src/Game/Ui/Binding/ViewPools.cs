namespace Ostrevia.Game;

/// <summary>Gives views to a list. Some providers create as many as the list needs, others have a fixed number.</summary>
public interface IZCViewProvider<TView> where TView : View
{
    /// <summary>Takes back all views.</summary>
    void Reset();

    /// <summary>Returns a view that is not in use. Null when a fixed set has no more views.</summary>
    TView? GetView();

    void ReturnView(TView card);
}

/// <summary>A fixed set of views. Nothing in the game uses this class at present.</summary>
public sealed class ViewProvider<TView>(params TView[] views) : IZCViewProvider<TView> where TView : View
{
    public void Reset()
    {
        foreach (var view in views) view.Active = false;
    }

    public TView? GetView()
    {
        var free = Array.Find(views, view => !view.Active);
        free?.Active = true;
        return free;
    }

    public void ReturnView(TView card) => card.Active = false;
}

/// <summary>
/// Fills a row, column or grid with views. Views that are given back are hidden, and are later used again in the same order. Each view that is
/// handed out stands last, even if it was used before.
/// </summary>
public sealed class PoolViewProvider<TView>(View parent, Func<TView> create) : IZCViewProvider<TView> where TView : View
{
    readonly List<TView> _cards = [];
    readonly Queue<TView> _pool = [];

    public View Parent => parent;

    /// <summary>The views that are in use.</summary>
    public IReadOnlyList<TView> Cards => _cards;

    public TView GetView()
    {
        if (_pool.TryDequeue(out var card)) card.SiblingIndex = int.MaxValue;
        else card = parent.Add(create());
        _cards.Add(card);
        card.Active = true;
        return card;
    }

    public void ReturnView(TView card)
    {
        if (!_cards.Remove(card)) return;
        card.Active = false;
        _pool.Enqueue(card);
    }

    public void Reset()
    {
        while (_cards.Count > 0) ReturnView(_cards[0]);
    }
}

/// <summary>
/// Shows the elements of a collection, each in a view of its own and through a view model of its own. An element for which the provider has no
/// view is not shown.
/// </summary>
public sealed class ViewBinder<TModel, TView, TViewModel>(IZCObservableCollection<TModel> collection, IZCViewProvider<TView> provider)
    : IZCBinder, IZCCollectionObserver<TModel>
    where TModel : class
    where TView : View
    where TViewModel : ZCViewBinder<TModel, TView>, new()
{
    readonly List<ZCViewBinder<TModel, TView>> _binders = [];
    bool _isBound;

    public void Bind()
    {
        _isBound = true;
        provider.Reset();
        collection.AddObserver(this);
        foreach (var element in collection.CollectionElements.ToArray()) OnAdd(element);
    }

    /// <summary>
    /// Stops following the list. The views stay as they are until the list is bound again, so that a window keeps its look while it closes.
    /// </summary>
    public void Unbind()
    {
        _isBound = false;
        collection.RemoveObserver(this);
        foreach (var binder in _binders) binder.Unbind();
        _binders.Clear();
    }

    public void OnAdd(TModel element)
    {
        if (!_isBound || provider.GetView() is not { } view) return;
        var binder = new TViewModel().Setup(element, view);
        _binders.Add(binder);
        binder.Bind();
    }

    public void OnRemove(TModel element)
    {
        if (_binders.Find(binder => binder.IsYourModel(element)) is not { } binder) return;
        _binders.Remove(binder);
        binder.Unbind();
        provider.ReturnView(binder.View);
    }
}
