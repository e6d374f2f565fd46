namespace Ostrevia.Game;

/// <summary>The connection to a service that sends messages to the player's device. There is none for desktops, so it stays off.</summary>
public static class MessagingSDK
{
    public static void Start() => Log.Info("[Messaging] status: not available on a desktop");
}
