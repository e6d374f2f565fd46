namespace Ostrevia.Game;

/// <summary>The bridge to a service for pushed messages. A desktop has none, so the start ends at its first check and messaging stays off.</summary>
public static class MessagingSDK
{
    public static void Start() => Log.Info("[Messaging] status: not available on a desktop");
}
