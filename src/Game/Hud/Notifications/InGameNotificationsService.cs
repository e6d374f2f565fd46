namespace Ostrevia.Game;

public sealed class InGameNotificationsService : IInGameNotificationsService
{
    // The number of seconds in which the service does nothing before its next step: after a notification has appeared, after its time is over,
    // and after something has interrupted it. So a notification stays for three seconds, or longer while the pointer is on it. The next
    // notification follows two seconds later.
    const int WhileShown = 2, AfterTimeout = 1, AfterInterruption = 2;

    readonly IWindowQueueController _windows;
    readonly IHUDController _hud;
    readonly GameState _state;
    readonly NotificationView _view;
    readonly List<INotificationProvider> _waiting = [];
    INotificationProvider? _shown;
    bool _isEnabled = true;
    bool _isLocked;
    int _cooldown;

    public InGameNotificationsService(IOverlayController overlay, IWindowQueueController windows, IHUDController hud, ITimeService time, GameState state)
    {
        _windows = windows;
        _hud = hud;
        _state = state;
        _view = overlay.NotificationParent.Add(new NotificationView());
        _view.Button.Clicked += Redirect;
        time.OnPerSecondUpdate += Beat;
        windows.OnWindowActivated += OnWindowActivated;
    }

    WindowModel? TopWindow => _windows.TopWindow?.GetModel();

    bool MayShow =>
        !_isLocked && _hud.IsVisible && !_state.TutorialIsActive && TopWindow is null or ISettlesNotifications { ShowsNotifications: true };

    public void Lock(bool isLocked) => _isLocked = isLocked;

    public void SetEnable(bool enable)
    {
        _isEnabled = enable;
        if (!enable) Hide(AfterInterruption);
    }

    public void AddNotification(INotificationProvider notificationProvider)
    {
        bool isSettled = TopWindow is ISettlesNotifications window && window.Settles(notificationProvider);
        if (_isEnabled && !isSettled) _waiting.Add(notificationProvider);
    }

    public void RemoveNotifications(Predicate<INotificationProvider> isPointless) => _waiting.RemoveAll(isPointless);

    void Beat()
    {
        if (!_isEnabled) return;
        if (_shown is not null && !_hud.IsVisible) Hide(AfterInterruption);
        else if (_cooldown > 0) _cooldown--;
        else if (_shown is not null && !_view.Root!.Pointer.IsOver(_view)) Hide(AfterTimeout);
        else if (_shown is null && _waiting.Count > 0 && MayShow) ShowNext();
    }

    void ShowNext()
    {
        RemoveNotifications(queued => queued.IsOutdated);
        if (_waiting is not [var next, ..]) return;

        // The notification leaves the queue, together with all others that have the same text and picture. The player would only read the same
        // again.
        RemoveNotifications(queued => queued.NotificationText == next.NotificationText && queued.NotificationIcon == next.NotificationIcon);
        _shown = next;
        _cooldown = WhileShown;
        _view.Show(next);
    }

    void Hide(int cooldown)
    {
        _shown = null;
        _cooldown = cooldown;
        _view.Visibility.SetContent(false);
    }

    void Redirect()
    {
        if (_shown is not { } notification) return;
        Hide(AfterInterruption);
        _windows.CloseTopWindow();
        notification.NotificationRedirect();
    }

    void OnWindowActivated(IWindowViewData window)
    {
        var model = window.GetModel() as ISettlesNotifications;
        if (model is not { ShowsNotifications: true }) Hide(AfterInterruption);
        if (model is not null) RemoveNotifications(model.Settles);
    }
}

/// <summary>
/// Passes all calls on to the real <see cref="IInGameNotificationsService"/>, so that services may ask for it before it is created. Until then,
/// calls are ignored.
/// </summary>
public sealed class InGameNotificationsServiceDummy : IInGameNotificationsService
{
    IInGameNotificationsService? _service;

    public void SetDependency(IInGameNotificationsService service) => _service = service;
    public void Lock(bool isLocked) => _service?.Lock(isLocked);
    public void SetEnable(bool enable) => _service?.SetEnable(enable);
    public void AddNotification(INotificationProvider notificationProvider) => _service?.AddNotification(notificationProvider);
    public void RemoveNotifications(Predicate<INotificationProvider> isPointless) => _service?.RemoveNotifications(isPointless);
}

public static class InGameNotificationsServiceRegister
{
    public static void AddInGameNotificationsServiceDummy(this ServicesSystem services) =>
        services.Add<IInGameNotificationsService>(services.Add(new InGameNotificationsServiceDummy()));

    public static void AddInGameNotificationsService(this ServicesSystem services)
    {
        services.Get<InGameNotificationsServiceDummy>().SetDependency(services.New<InGameNotificationsService>());

        var desk = services.New<NotificationDesk>();
        services.New<BuildingNotificationSender>(desk).Listen();
        services.New<VehicleNotificationSender>(desk).Listen();
        services.New<QuestNotificationSender>(desk).Listen();
        services.New<RewardNotificationSender>(desk).Listen();
        services.New<BattlePassNotificationSender>().Listen();
    }
}
