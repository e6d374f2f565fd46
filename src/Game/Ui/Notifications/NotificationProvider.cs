namespace Ostrevia.Game;

/// <summary>A notification. Its icon and text are read when it is shown, not when it is queued.</summary>
public interface INotificationProvider
{
    /// <summary>The key of a picture.</summary>
    string NotificationIcon { get; }

    /// <summary>The translated text. It may contain tags for colours.</summary>
    string NotificationText { get; }

    /// <summary>
    /// Whether the notification is out of date, for example because the player has already collected the reward. An outdated notification is
    /// not shown.
    /// </summary>
    bool IsOutdated => false;

    /// <summary>Leads the player to what the notification is about. Called when he presses its button.</summary>
    void NotificationRedirect();
}

/// <summary>Nothing in the game uses this class at present.</summary>
public sealed class NotificationProvider(string icon, string text, Action? redirect) : INotificationProvider
{
    public string NotificationIcon => icon;
    public string NotificationText => text;

    public void NotificationRedirect() => redirect?.Invoke();
}
