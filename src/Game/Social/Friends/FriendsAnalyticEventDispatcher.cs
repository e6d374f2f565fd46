/*
 * Relays friend actions to listeners: each method raises the event for its action and passes the
 * friend's id on unchanged. Nothing is stored, so a listener that subscribes late misses earlier
 * actions.
 */
namespace Ostrevia.Game;

/// <summary>Tells the analytics about friends.</summary>
public interface IFriendsAnalyticEventDispatcher
{
    event Action<string> SendRequestEvent;
    event Action<string> AddFriendEvent;
    event Action<string> DeleteFriendEvent;
    event Action<string> SendGiftEvent;
    event Action<string> VisitEvent;

    void SendRequest(string friendId);
    void AddFriend(string friendId);
    void DeleteFriend(string friendId);
    void SendGift(string friendId);
    void Visit(string friendId);
}

public sealed class FriendsAnalyticEventDispatcher : IFriendsAnalyticEventDispatcher
{
    public event Action<string>? SendRequestEvent;
    public event Action<string>? AddFriendEvent;
    public event Action<string>? DeleteFriendEvent;
    public event Action<string>? SendGiftEvent;
    public event Action<string>? VisitEvent;

    /// <summary>
    /// The event is null while it has no subscribers. CallEach is an extension method, so that null
    /// reaches it as an argument instead of throwing at the call.
    /// </summary>
    public void SendRequest(string friendId) => SendRequestEvent.CallEach(friendId);
    public void AddFriend(string friendId) => AddFriendEvent.CallEach(friendId);
    public void DeleteFriend(string friendId) => DeleteFriendEvent.CallEach(friendId);
    public void SendGift(string friendId) => SendGiftEvent.CallEach(friendId);
    public void Visit(string friendId) => VisitEvent.CallEach(friendId);
}
