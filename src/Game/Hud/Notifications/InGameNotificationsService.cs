namespace Ostrevia.Game;

/// <summary>Shows short notifications, one after another, while the player looks at the city.</summary>
public interface IInGameNotificationsService
{
    /// <summary>While locked, notifications wait.</summary>
    void Lock(bool isLocked);

    /// <summary>While not enabled, new notifications are dropped.</summary>
    void SetEnable(bool enable);

    void AddNotification(INotificationProvider notificationProvider);
}

/// <summary>What every user of <see cref="IInGameNotificationsService"/> holds, since many are made before the service. Until then calls are lost.</summary>
public sealed class InGameNotificationsServiceDummy : IInGameNotificationsService
{
    IInGameNotificationsService? _service;

    public void SetDependency(IInGameNotificationsService service) => _service = service;
    public void Lock(bool isLocked) => _service?.Lock(isLocked);
    public void SetEnable(bool enable) => _service?.SetEnable(enable);
    public void AddNotification(INotificationProvider notificationProvider) => _service?.AddNotification(notificationProvider);
}

public static class InGameNotificationsServiceRegister
{
    public static void AddInGameNotificationsServiceDummy(this ServicesSystem services) =>
        services.Add<IInGameNotificationsService>(services.Add(new InGameNotificationsServiceDummy()));
}
