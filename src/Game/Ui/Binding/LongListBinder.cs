using System.Numerics;
using System.Runtime.CompilerServices;

namespace Ostrevia.Game;

/// <summary>Shows a model's items in a long list, and releases the list's cards when the window closes.</summary>
public sealed class LongListBinder<T> : IZCBinder
{
    readonly ValueBinder<IReadOnlyList<T>> _items;
    readonly LongList<T> _list;

    /// <summary>Binds a list that keeps its scroll position when the items change.</summary>
    public LongListBinder(IZCObservable<IReadOnlyList<T>> items, LongList<T> list)
    {
        _items = new(items, shown => list.Items = shown);
        _list = list;
    }

    /// <summary>Binds a row that goes back to its first card when the items change.</summary>
    public LongListBinder(IZCObservable<IReadOnlyList<T>> items, LongCardRow<T> row)
    {
        _items = new(items, row.Show);
        _list = row.List;
    }

    public void Bind() => _items.Bind();

    public void Unbind()
    {
        _items.Unbind();
        _list.Release();
    }
}

public static class BoundCards
{
    /// <summary>
    /// Creates a kind of card with a view model of its own. The view model is bound only while the card is on the screen or near it.
    /// </summary>
    public static CardKind<TModel> Kind<TModel, TView, TViewModel>(Vector2 size, Func<TView> create)
        where TModel : class
        where TView : View
        where TViewModel : ZCViewBinder<TModel, TView>, new() =>
        Kind<TModel, TModel, TView, TViewModel>(size, create);

    /// <summary>Creates a kind of card for a list whose items belong to several classes, each with its own kind of card.</summary>
    public static CardKind<TItem> Kind<TItem, TModel, TView, TViewModel>(Vector2 size, Func<TView> create)
        where TModel : class, TItem
        where TView : View
        where TViewModel : ZCViewBinder<TModel, TView>, new()
    {
        // A kind of card may be kept in a static field, and then several games use it, even at the same time. So this table must not keep the
        // cards of an ended game alive, and must be safe for several threads.
        var viewModels = new ConditionalWeakTable<View, TViewModel>();
        return new(size, create, (card, model) => ViewModelOf(card).Setup((TModel)model!, (TView)card).Bind())
        {
            Release = card => ViewModelOf(card).Unbind(),
        };

        TViewModel ViewModelOf(View card) => viewModels.GetValue(card, _ => new());
    }
}
