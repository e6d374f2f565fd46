namespace Ostrevia.Game;

/// <summary>
/// Opens and closes all windows. A new window either waits until the others have closed, or opens above them. A window that was covered comes
/// back as it was.
/// </summary>
public interface IWindowQueueController
{
    /// <summary>Raised when a window has come to the top, also because the one above it has closed.</summary>
    event Action<IWindowViewData> OnWindowActivated;

    /// <summary>Raised when a window was closed, whether it was ever shown or not.</summary>
    event Action<IWindowViewData> OnWindowDeactivated;

    IWindowViewData? TopWindow { get; }
    IWindowViewData? FirstWindow { get; }
    IWindowViewData? SecondWindow { get; }

    /// <summary>The window that comes after all others that are open or wait for their turn.</summary>
    IWindowViewData? LastWindow { get; }

    bool HasWindowsInQueue { get; }

    /// <summary>
    /// The window on top and those that it covers, the top one first. Windows that still wait for their turn are not among them.
    /// </summary>
    IReadOnlyList<IWindowViewData> OpenWindows { get; }

    /// <summary>Returns a number that no request has had yet. It is for a window that may lie above another window of its kind.</summary>
    int NewUid();

    /// <summary>
    /// Shows a window when all windows before it have closed. A request for a window that is already in the queue is dropped.
    /// </summary>
    void ShowWindow(IWindowViewData request);

    /// <summary>Shows a window at once, above the one that is open.</summary>
    void ShowWindowOverTop(IWindowViewData request);

    IWindowViewData? GetWindowViewData<T>() where T : WindowView;
    T? GetWindowModel<T>(Predicate<T>? isMeant = null) where T : WindowModel;

    /// <summary>Closes a window. Nothing happens when it is closed already.</summary>
    void CloseWindow(IWindowViewData request);

    /// <summary>Asks the window on top to close. The model of the window decides what happens.</summary>
    void CloseTopWindow();

    /// <summary>
    /// Closes the given windows, as far as they are still open. Call this with the windows that were open when the player chose to go
    /// elsewhere. Windows that have opened later stay open, because the player has not seen them yet.
    /// </summary>
    void Leave(IReadOnlyList<IWindowViewData> windows);
}

public sealed class WindowQueueController(Stage stage, World city, IOverlayController overlay) : IWindowQueueController
{
    const int OrderStep = 3;

    readonly List<IWindowViewData> _requests = [];
    readonly List<WindowView> _views = [];
    readonly InputLock _opening = new(stage, overlay.BlockInput);
    readonly InputLock _closing = new(stage, overlay.BlockCity);
    readonly Signal<IWindowViewData> _activated = new();
    readonly Signal<IWindowViewData> _deactivated = new();
    bool _isUpdating;
    bool _coversCity;
    int _lastUid;

    public event Action<IWindowViewData> OnWindowActivated { add => _activated.Add(value); remove => _activated.Remove(value); }
    public event Action<IWindowViewData> OnWindowDeactivated { add => _deactivated.Add(value); remove => _deactivated.Remove(value); }

    public IWindowViewData? TopWindow { get; private set; }
    public IWindowViewData? FirstWindow => _requests.Count > 0 ? _requests[0] : null;
    public IWindowViewData? SecondWindow => _requests.Count > 1 ? _requests[1] : null;
    public IWindowViewData? LastWindow => _requests.LastOrDefault();
    public bool HasWindowsInQueue => _requests.Count > 0;
    public IReadOnlyList<IWindowViewData> OpenWindows => _requests.FindAll(request => request.GetView() is not null);

    /// <summary>Returns negative numbers, since some callers use the positive ids of entities and key objects.</summary>
    public int NewUid() => --_lastUid;

    public void ShowWindow(IWindowViewData request) => Enqueue(request, _requests.Count);

    public void ShowWindowOverTop(IWindowViewData request) => Enqueue(request, 0);

    public IWindowViewData? GetWindowViewData<T>() where T : WindowView => _requests.Find(request => request.GetView() is T);

    public T? GetWindowModel<T>(Predicate<T>? isMeant = null) where T : WindowModel =>
        _requests.Select(request => request.GetModel()).OfType<T>().FirstOrDefault(model => isMeant?.Invoke(model) ?? true);

    public void CloseTopWindow() => TopWindow?.GetModel().Close();

    /// <summary>Closes the covered windows first. Otherwise each of them would come to the top once more.</summary>
    public void Leave(IReadOnlyList<IWindowViewData> windows)
    {
        foreach (var request in windows.Reverse())
            if (_requests.Contains(request)) request.GetModel().Close();
    }

    public void CloseWindow(IWindowViewData request)
    {
        if (!_requests.Remove(request)) return;
        if (TopWindow == request) TopWindow = null;
        ((Action)request.Deactivate).CallEach();
        _deactivated.Raise(request);
        if (request.GetView() is { Active: true } view)
        {
            _opening.Remove(view);
            _closing.Add(view);
            view.Hide(() => _closing.Remove(view));
            overlay.TakeSecondClick();
        }

        CoverCity();
        Update();
    }

    void Enqueue(IWindowViewData request, int place)
    {
        if (_requests.Exists(other => other.WindowPrefabName == request.WindowPrefabName && other.UID == request.UID))
        {
            Log.Info($"Same window({request.WindowPrefabName} {request.UID}) already in group. Change window Group or UID ");
            return;
        }

        request.GetModel().SetupDefault(this, request);
        _requests.Insert(place, request);
        Update();
    }

    /// <summary>
    /// Opening a window may open or close other windows, which calls this method again. The loop that already runs then takes care of them.
    /// </summary>
    void Update()
    {
        if (_isUpdating) return;
        _isUpdating = true;
        while (FirstWindow is { } next && next != TopWindow) Open(next);
        _isUpdating = false;
    }

    void Open(IWindowViewData request)
    {
        TopWindow = request;
        try
        {
            if (request.GetView() is null) request.SetView(GetFreeView(request));
            request.Activate();
            if (TopWindow == request) Show(request, request.GetView()!);
        }
        catch (Exception exception)
        {
            Log.Exception(exception, $"{request.WindowPrefabName} cannot be shown");
            CloseWindow(request);
        }
    }

    void Show(IWindowViewData request, WindowView view)
    {
        if (!view.Active)
        {
            BringToFront(view);
            overlay.TakeLateClick();
        }

        _opening.Add(view);
        view.Show(() =>
        {
            _opening.Remove(view);
            CoverCity();
        });
        _activated.Raise(request);
    }

    /// <summary>Finds a view that no window uses and that has left the screen, or creates a new one.</summary>
    WindowView GetFreeView(IWindowViewData request)
    {
        var free = _views.Find(view => view.Name == request.WindowPrefabName && !view.Active && !_requests.Exists(other => other.GetView() == view));
        if (free is not null) return free;
        var view = request.CreateView();
        view.Name = request.WindowPrefabName;
        _views.Add(overlay.WindowsParent.Add(view));
        return view;
    }

    void BringToFront(WindowView view)
    {
        if (view.HasOwnOrder) return;
        int highest = LayerOrder.Windows;
        foreach (var other in _views)
            if (other is { Active: true, HasOwnOrder: false, Order: { } order }) highest = Math.Max(highest, order);
        view.Order = highest + OrderStep;
    }

    /// <summary>
    /// Stops drawing everything that lies behind a window that fills the screen: other windows, the main screen and the city. Without such a
    /// window, everything is drawn again.
    /// </summary>
    void CoverCity()
    {
        int cover = int.MinValue;
        foreach (var request in _requests)
            if (request.GetView() is { IsFulScreen: true, IsWindowVisible.Value: true, Order: { } order }) cover = Math.Max(cover, order);

        foreach (var request in _requests.ToArray())
            if (request.GetView() is { } view) Cover(request.GetModel(), view, view.Order < cover);

        SetCityCovered(cover > int.MinValue);
    }

    void SetCityCovered(bool isCovered)
    {
        if (isCovered == _coversCity) return;
        _coversCity = isCovered;
        if (isCovered)
        {
            city.Cover(this);
            overlay.HUDParent.HideFor(this);
            overlay.ShieldsParent.HideFor(this);
        }
        else
        {
            city.Uncover(this);
            overlay.HUDParent.ShowFor(this);
            overlay.ShieldsParent.ShowFor(this);
        }
    }

    static void Cover(WindowModel model, WindowView view, bool isCovered)
    {
        if (view.Visible != isCovered) return;
        view.Visible = !isCovered;
        Action tell = isCovered ? model.FullScreenHide : model.FullScreenShow;
        tell.CallEach();
    }

    /// <summary>Keeps input away while windows move.</summary>
    sealed class InputLock(Stage stage, Action<bool> block)
    {
        /// <summary>The time in seconds after which input works again, even if a window still moves.</summary>
        const float Longest = 2;

        readonly HashSet<WindowView> _moving = [];
        Motion? _end;

        public void Add(WindowView view)
        {
            if (!_moving.Add(view)) return;
            block(true);
            _end?.Kill();
            _end = stage.Tweens.Call(Longest, () =>
            {
                _moving.Clear();
                block(false);
            });
        }

        public void Remove(WindowView view)
        {
            if (!_moving.Remove(view) || _moving.Count > 0) return;
            _end?.Kill();
            block(false);
        }
    }
}

public static class WindowQueueSystemRegister
{
    public static void AddWindowQueueSystem(this ServicesSystem services) =>
        services.Add<IWindowQueueController, WindowQueueController>();
}
