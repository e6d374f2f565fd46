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
/// <param name="InfoButtonPosition">the point of the screen that it opens at</param>
public sealed record ItemHintPopupMessage(Entity Entity, System.Numerics.Vector2 InfoButtonPosition);

/// <summary>Shows what is in a chest.</summary>
/// <param name="IsPreview">it can neither be opened nor bought there</param>
public sealed record ChestPreviewWindow(Entity Entity, bool IsPreview);
