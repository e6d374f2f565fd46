namespace Ostrevia.Game;

/// <summary>
/// The connection to a service that sends messages to the player's device. No such service exists for desktops, so the connection stays off.
/// </summary>
public static class MessagingSDK
{
    public static void Start() => Log.Info("[Messaging] status: not available on a desktop");
}
