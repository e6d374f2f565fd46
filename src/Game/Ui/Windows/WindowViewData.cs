namespace Ostrevia.Game;

/// <summary>A request for a window. Two requests with the same name and number mean the same window.</summary>
public interface IWindowViewData
{
    int UID { get; }
    string WindowPrefabName { get; }

    WindowView CreateView();
    void SetView(WindowView view);
    WindowView? GetView();
    WindowModel GetModel();
    void Activate();
    void Deactivate();

    // Nothing in the game uses the members below.
    bool IsThisYourModel(WindowModel model);
}

/// <summary>Connects the model, the view and the view model of a window as soon as the queue has a view for it.</summary>
/// <param name="uid">a number that distinguishes several windows of one kind, when they may wait or be open at the same time</param>
public sealed class WindowViewData<TView, TModel, TViewModel>(TModel model, int uid = 0) : IWindowViewData
    where TView : WindowView, new()
    where TModel : WindowModel
    where TViewModel : ZCViewBinder<TModel, TView>, new()
{
    TView? _view;
    IReadOnlyList<IZCBinder> _binders = [];
    bool _isActive;

    public int UID => uid;
    public string WindowPrefabName { get; } = $"Prefabs/UI/Windows/{typeof(TView).Name}";

    public WindowView CreateView() => new TView();

    public void SetView(WindowView view)
    {
        _view = (TView)view;

        // The view model is bound last: it starts the model, which may close the window at once.
        _binders =
        [
            new ButtonBinder(view.CloseButton, model.CloseReceiver),
            new BoolBinder(view.IsWindowVisible, model.WindowVisibleReceiver),
            new TViewModel().Setup(model, _view),
        ];
    }

    public WindowView? GetView() => _view;

    public WindowModel GetModel() => model;

    public void Activate()
    {
        if (_isActive) return;
        _isActive = true;
        foreach (var binder in _binders.TakeWhile(_ => _isActive)) binder.Bind();
    }

    public void Deactivate()
    {
        if (!_isActive) return;
        _isActive = false;
        foreach (var binder in _binders) binder.Unbind();
    }

    public bool IsThisYourModel(WindowModel other) => other == model;
}
