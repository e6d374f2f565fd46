using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Connects a part of a model with a part of a view, from <see cref="Bind"/> until <see cref="Unbind"/>.</summary>
public interface IZCBinder
{
    void Bind();
    void Unbind();
}

/// <summary>A model that listens to the game only while it is shown.</summary>
public interface ISubscribing
{
    void Subscribe();
    void Unsubscribe();
}

/// <summary>
/// Passes on each change of a value, but not the value that is there when the binding begins. This suits requests that must not be repeated
/// when a window opens again, such as scrolling to a card.
/// </summary>
public class ObservableBinder<T>(IZCObservable<T> observable, IZCContentReceiver<T> receiver) : IZCBinder, IZCObserver<T>
{
    public ObservableBinder(IZCObservable<T> observable, Action<T> receive) : this(observable, new Receiver<T>(receive)) { }

    public virtual void Bind() => observable.AddObserver(this);

    public void Unbind() => observable.RemoveObserver(this);

    public void Notify(T value) => receiver.SetContent(value);
}

/// <summary>Shows a value at once, and again after each change.</summary>
public class ValueBinder<T>(IZCObservable<T> observable, IZCContentReceiver<T> receiver) : ObservableBinder<T>(observable, receiver)
{
    readonly IZCObservable<T> _observable = observable;

    public ValueBinder(IZCObservable<T> observable, Action<T> receive) : this(observable, new Receiver<T>(receive)) { }

    public override void Bind()
    {
        base.Bind();
        Notify(_observable.Value);
    }
}

/// <summary>
/// A <see cref="ValueBinder{T}"/> for parts that only some windows have. When the value or the part is missing, nothing happens.
/// </summary>
public class MaybeValueBinder<T>(IZCObservable<T>? observable, IZCContentReceiver<T>? receiver) : IZCBinder
{
    readonly ValueBinder<T>? _binder = observable is null || receiver is null ? null : new(observable, receiver);

    public void Bind() => _binder?.Bind();

    public void Unbind() => _binder?.Unbind();
}

/// <summary>
/// Tells a model where a part of its view is while it is shown, so that arrows can point there, and rewards can fly out of it.
/// </summary>
public sealed class UiViewRectTransformProvider
{
    readonly List<View> _bound = [];

    /// <summary>The part of the view that was bound last. Null while no part is bound.</summary>
    public View? View => _bound.Count > 0 ? _bound[^1] : null;

    /// <summary>The middle of the part on the screen. Zero while no part is bound.</summary>
    public Vector2 Position => View?.ScreenBounds.Centre ?? Vector2.Zero;

    /// <summary>Whether a part was ever bound. The player may have left it since then.</summary>
    public bool WasBound { get; private set; }

    internal void Lend(View view)
    {
        _bound.Add(view);
        WasBound = true;
    }

    internal void TakeBack(View view) => _bound.Remove(view);
}

public sealed class UiViewRectTransformBinder(UiViewRectTransformProvider provider, View view) : IZCBinder
{
    public void Bind() => provider.Lend(view);

    public void Unbind() => provider.TakeBack(view);
}

/// <summary>
/// Binds everything that the derived class lists. The list is made anew at each binding. When the binding of one part closes the window, the
/// parts after it are not bound.
/// </summary>
public abstract class BinderContainer : IZCBinder
{
    List<IZCBinder>? _bound;

    protected bool IsBound => _bound is not null;

    public virtual void Bind()
    {
        var bound = _bound = [];
        foreach (var binder in CreateBinders())
        {
            if (_bound != bound) return;
            bound.Add(binder);
            binder.Bind();
        }
    }

    public virtual void Unbind()
    {
        var bound = _bound;
        _bound = null;
        bound?.ForEach(binder => binder.Unbind());
    }

    /// <summary>Creates the binders in the order in which they are bound.</summary>
    protected abstract IReadOnlyList<IZCBinder> CreateBinders();
}

/// <summary>
/// The view model of a window, a card or a button. It only lists which part of the model belongs to which part of the view. After
/// <see cref="BinderContainer.Bind"/>, the view shows all of the model.
/// </summary>
public abstract class ZCViewBinder<TModel, TView> : BinderContainer where TModel : class where TView : class
{
    ISubscribing? _subscribed;

    public TModel Model { get; private set; } = null!;
    public TView View { get; private set; } = null!;

    public ZCViewBinder<TModel, TView> Setup(TModel model, TView view)
    {
        Model = model;
        View = view;
        return this;
    }

    public bool IsYourModel(TModel model) => Model.Equals(model);

    public override void Bind()
    {
        base.Bind();
        if (!IsBound || Model is not ISubscribing model) return;
        try
        {
            model.Subscribe();
        }
        finally
        {
            // A model may close its window in Subscribe. Such a model is unsubscribed only now, when all its listeners are there and can be
            // removed.
            _subscribed = model;
            if (!IsBound) Unsubscribe();
        }
    }

    public override void Unbind()
    {
        base.Unbind();
        Unsubscribe();
    }

    void Unsubscribe()
    {
        var model = _subscribed;
        _subscribed = null;
        model?.Unsubscribe();
    }
}
