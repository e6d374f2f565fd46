/*
 * Turns the wish to visit a friend into a GoToFriend message with two callbacks: one closes the
 * top window, the other sends a FocusTargetMessage that points at the guest camera position.
 */
namespace Ostrevia.Game;

public interface IGoToFriendSystem
{
    /// <summary>The window on top closes only when the visit does begin.</summary>
    void TryGoToFriend(FriendInfo friend);
}

public sealed class GoToFriendSystem(IMessageService messages, IWindowQueueController windows) : IGoToFriendSystem
{
    public void TryGoToFriend(FriendInfo friend) =>
        messages.SendMessage(new GoToFriend(friend, windows.CloseTopWindow, () => messages.SendMessage(new FocusTargetMessage(GameConst.GuestCameraPosition))));
}

public static class GoToFriendSystemRegister
{
    public static void AddGoToFriendSystem(this ServicesSystem services) => services.Add<IGoToFriendSystem, GoToFriendSystem>();
}
