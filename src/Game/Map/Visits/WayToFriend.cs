namespace Ostrevia.Game;

/// <summary>Visits the city of another player.</summary>
public sealed record GoToFriend(FriendInfo Info, Action? OnSuccess = null, Action? OnLoadingComplete = null);

public static class WayToFriend
{
    /// <summary>Leads from a card or row to that player's city. The windows that are open now close only when the visit does begin.</summary>
    public static void GoToFriend(this IMessageService messages, FriendInfo friend, IWindowQueueController windows)
    {
        var open = windows.OpenWindows;
        var arrival = new FocusTargetMessage(GameConst.GuestCameraPosition);
        messages.SendMessage(new GoToFriend(friend, () => windows.Leave(open), () => messages.SendMessage(arrival)));
    }
}
