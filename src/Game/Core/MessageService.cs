namespace Ostrevia.Game;

public interface IListener<T>
{
    void ReceiveMessage(T message);
}

/// <summary>
/// Sends a request for a window or an action to the code that provides it. When <see cref="SendMessage"/> returns, all listeners for exactly
/// this type of message have received it. If a listener throws, the error is logged, and the other listeners and the sender go on.
/// </summary>
public interface IMessageService
{
    void AddListener<T>(IListener<T> listener);
    void RemoveListener<T>(IListener<T> listener);
    void SendMessage<T>(T message);
}

/// <summary>A message that only tells what has happened. It is no error when nobody listens.</summary>
public interface INews;

public sealed class MessageService : IMessageService
{
    // These arrays are never changed, but replaced by new ones. So listeners can be added or removed while a message is being sent.
    readonly Dictionary<Type, Array> _listeners = [];

    public void AddListener<T>(IListener<T> listener) => _listeners[typeof(T)] = (IListener<T>[])[.. Listeners<T>(), listener];

    public void RemoveListener<T>(IListener<T> listener)
    {
        var listeners = Listeners<T>();
        int at = Array.IndexOf(listeners, listener);
        if (at >= 0) _listeners[typeof(T)] = (IListener<T>[])[.. listeners[..at], .. listeners[(at + 1)..]];
    }

    public void SendMessage<T>(T message)
    {
        var listeners = Listeners<T>();
        if (listeners.Length == 0 && message is not INews) Log.Warning($"Nobody hears the message {typeof(T).Name}.");
        foreach (var listener in listeners)
        {
            try
            {
                listener.ReceiveMessage(message);
            }
            catch (Exception exception)
            {
                Log.Exception(exception, $"A listener of {typeof(T).Name}");
            }
        }
    }

    IListener<T>[] Listeners<T>() => _listeners.TryGetValue(typeof(T), out var listeners) ? (IListener<T>[])listeners : [];
}

public sealed class Listener<T>(Action<T> receive) : IListener<T>
{
    public void ReceiveMessage(T message) => receive(message);
}

public static class MessageServiceExtensions
{
    /// <summary>Adds a listener that stays for the whole run of the game.</summary>
    public static void AddListener<T>(this IMessageService messages, Action<T> receive) => messages.AddListener(new Listener<T>(receive));
}

public static class MessageServiceRegister
{
    public static void AddMessageService(this ServicesSystem services) => services.Add<IMessageService>(new MessageService());
}
