namespace Ostrevia.Game;

// The messages by which any part of the game opens a window or asks for an action. Each area adds its own in its own
// folder; these are for all.

/// <summary>Whether the game waits for something outside it.</summary>
public sealed record WaitScreenBlockMessages(bool WaitScreenIsActive);

public sealed class Listener<T>(Action<T> receive) : IListener<T>
{
    public void ReceiveMessage(T message) => receive(message);
}

public static class MessageServiceExtensions
{
    /// <summary>For those who listen as long as the game runs.</summary>
    public static void AddListener<T>(this IMessageService messages, Action<T> receive) => messages.AddListener(new Listener<T>(receive));
}

/// <summary>Explains an item in a bubble.</summary>
/// <param name="Beside">what it explains, on the screen</param>
public sealed record ItemHintPopupMessage(Entity Entity, Rect Beside);

/// <summary>Shows what is in a chest.</summary>
/// <param name="IsPreview">it can neither be opened nor bought there</param>
public sealed record ChestPreviewWindow(Entity Entity, bool IsPreview);

/// <summary>Shows what an item is for and where there is more of it.</summary>
/// <param name="OnRedirectButtonClick">the player goes there: close the window that has asked</param>
public sealed record ItemInfoMessage(Entity Item, Action? OnRedirectButtonClick = null);

/// <summary>Tells the player that the money is short, and leads to where there is more.</summary>
/// <param name="OnOkButtonClicked">the player goes there</param>
public sealed record NotEnoughCurrencyMessage(Entity Entity, Action? OnOkButtonClicked = null);
