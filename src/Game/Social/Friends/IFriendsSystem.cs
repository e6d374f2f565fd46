using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>
/// Manages the player's friends and their gifts. If an action is refused or fails, a popup tells the player why. Only a failure to withdraw a
/// request is not shown to him.
/// </summary>
public interface IFriendsSystem
{
    /// <summary>Raised when the lists, the profiles in them or the favourites have changed.</summary>
    event Action OnFriendsDataChanged;

    event Action OnGiftsDataChanged;

    /// <summary>Raised when the server has confirmed a gift to a friend.</summary>
    event Action OnGiftToFriendSent;

    PlayerFriendsData FriendsData { get; }
    PlayerGiftsData GiftsData { get; }

    void AcceptFriendRequest(FriendInfo person);
    void DeclineFriendRequest(FriendInfo person);
    void CancelMyRequestContact(FriendInfo person);
    void RemoveFriend(FriendInfo friend);
    void InviteFriend(FriendInfo person);

    /// <summary>Searches for a person by a friend code. If the code is refused without asking the server, neither callback is called.</summary>
    void FindPersonWithPromocode(string promocode, Action<FriendInfo> onSuccess, Action onFail);

    void SetFavouriteFriend(FriendInfo friend, bool isFavourite);

    /// <summary>Finds the first friend to whom the player has not sent a gift today. The built-in friend does not count.</summary>
    bool TryFindFriendWithoutGift([NotNullWhen(true)] out FriendInfo? friend);

    void SendGift(FriendInfo friend, Action? onSuccess = null);

    /// <summary>
    /// Accepts a gift, and tells <paramref name="onFinish"/> whether that has succeeded. If so, the caller has to give the player what is in
    /// the gift.
    /// </summary>
    void AcceptGift(GiftInfo gift, Action<bool> onFinish);

    /// <inheritdoc cref="AcceptGift"/>
    void AcceptAllGifts(List<GiftInfo> gifts, Action<bool> onFinish);

    /// <summary>Whether a friend has not played for a long time. The built-in friend, who never signs in, does not count as asleep.</summary>
    bool IsSleepingFriend(FriendInfo friend);

    bool IsDefaultFriend(FriendInfo friend);

    // Nothing in the game uses the members below.

    /// <summary>Raised when the player has accepted a request.</summary>
    event Action<FriendInfo> OnFriendAdded;

    event Action<FriendInfo> OnFriendRemoved;
}
