namespace Ostrevia.Game;

/// <summary>Takes the player to the city of another player.</summary>
public sealed record GoToFriend(FriendInfo Info, Action? OnSuccess = null, Action? OnLoadingComplete = null);

public static class WayToFriend
{
    /// <summary>
    /// Takes the player to another player's city, after a tap on that player in a window. The windows that are open now close only when the
    /// visit really begins.
    /// </summary>
    public static void GoToFriend(this IMessageService messages, FriendInfo friend, IWindowQueueController windows)
    {
        var open = windows.OpenWindows;
        var arrival = new FocusTargetMessage(GameConst.GuestCameraPosition);
        messages.SendMessage(new GoToFriend(friend, () => windows.Leave(open), () => messages.SendMessage(arrival)));
    }
}
