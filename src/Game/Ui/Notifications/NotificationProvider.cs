namespace Ostrevia.Game;

/// <summary>One notification. Icon and text are read when it is shown, not when it is queued.</summary>
public interface INotificationProvider
{
    /// <summary>The key of a picture.</summary>
    string NotificationIcon { get; }

    /// <summary>Translated already; it may hold colour tags.</summary>
    string NotificationText { get; }

    /// <summary>The player has dealt with it while it waited for its turn, so it is passed over.</summary>
    bool IsOutdated => false;

    /// <summary>What the "show" button does.</summary>
    void NotificationRedirect();
}

public sealed class NotificationProvider(string icon, string text, Action? redirect) : INotificationProvider
{
    public string NotificationIcon => icon;
    public string NotificationText => text;

    public void NotificationRedirect() => redirect?.Invoke();
}
