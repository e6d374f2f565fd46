using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>The player's friends and their gifts. It tells the player itself why something is refused or has failed.</summary>
public interface IFriendsSystem
{
    /// <summary>The lists, the profiles in them, or the favourites.</summary>
    event Action OnFriendsDataChanged;

    event Action OnGiftsDataChanged;

    /// <summary>The server has confirmed a gift to a friend.</summary>
    event Action OnGiftToFriendSent;

    /// <summary>The player has accepted a request.</summary>
    event Action<FriendInfo> OnFriendAdded;

    event Action<FriendInfo> OnFriendRemoved;

    PlayerFriendsData FriendsData { get; }
    PlayerGiftsData GiftsData { get; }

    void AcceptFriendRequest(FriendInfo person);
    void DeclineFriendRequest(FriendInfo person);
    void CancelMyRequestContact(FriendInfo person);
    void RemoveFriend(FriendInfo friend);
    void InviteFriend(FriendInfo person);

    /// <summary>A code that is refused without asking the server calls neither callback.</summary>
    void FindPersonWithPromocode(string promocode, Action<FriendInfo> onSuccess, Action onFail);

    void SetFavouriteFriend(FriendInfo friend, bool isFavourite);

    /// <summary>The first real friend who has no gift from the player today.</summary>
    bool TryFindFriendWithoutGift([NotNullWhen(true)] out FriendInfo? friend);

    void SendGift(FriendInfo friend, Action? onSuccess = null);

    /// <summary>Grants nothing: on true, that is up to the caller.</summary>
    void AcceptGift(GiftInfo gift, Action<bool> onFinish);

    /// <inheritdoc cref="AcceptGift"/>
    void AcceptAllGifts(List<GiftInfo> gifts, Action<bool> onFinish);

    /// <summary>Also true of the built-in friend, who never signs in.</summary>
    bool IsSleepingFriend(FriendInfo friend);

    bool IsDefaultFriend(FriendInfo friend);
}
