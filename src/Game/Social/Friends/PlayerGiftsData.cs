namespace Ostrevia.Game;

/// <summary>The gifts that the player can collect, and the gifts that he has sent today.</summary>
public sealed class PlayerGiftsData(ITimeService time, FriendsStorageV1 storage, IDefaultFriendsSystem defaultFriends)
{
    public event Action? OnFreeGiftsAmountChanged;

    /// <summary>The gifts in the order in which they have arrived. Gifts that are too old are included.</summary>
    public List<GiftInfo> Gifts { get; } = [];

    /// <summary>How many gifts the player can still send today.</summary>
    public int FreeGiftsAmount
    {
        get => storage.FreeGiftsAmount;
        set
        {
            storage.FreeGiftsAmount = value;
            storage.SetDirty();
            OnFreeGiftsAmountChanged.CallEach();
        }
    }

    public List<GiftInfo> GetFilteredGifts() => Gifts.FindAll(gift => !IsSpoiledGift(gift));

    /// <summary>
    /// Returns the last second in which a gift can be collected, in unix time. Null for the gift of a built-in friend, which never gets too
    /// old.
    /// </summary>
    public long? GetSpoilTime(GiftInfo gift) => defaultFriends.IsDefaultFriend(gift.Uid) ? null : gift.ReceivingTime + GameConst.GIFT_SPOIL_TIME;

    public bool IsSpoiledGift(GiftInfo gift) => GetSpoilTime(gift) < time.NowUtcUnixTime;

    /// <summary>Whether the player has sent this friend a gift today.</summary>
    public bool HasFriendWithGift(FriendInfo friend) => storage.FriendsWithGifts.Contains(friend.Uid);

    /// <summary>Counts a gift that the player sends.</summary>
    public void AddFriendWithGift(FriendInfo friend)
    {
        storage.FriendsWithGifts.Add(friend.Uid);
        FreeGiftsAmount--;
    }

    /// <summary>Takes back the count of a gift that could not be sent, unless a new day has begun.</summary>
    public void RemoveFriendWithGift(FriendInfo friend)
    {
        if (storage.FriendsWithGifts.Remove(friend.Uid)) FreeGiftsAmount++;
    }

    public void MergeGifts(List<GiftInfo> giftsFromServer)
    {
        foreach (var gift in giftsFromServer)
            if (!Gifts.Exists(known => known.Id == gift.Id)) Gifts.Add(gift);
    }

    /// <summary>
    /// Adds today's gift of each built-in friend. Nothing is added when the player has already collected today's gift, or has not collected an
    /// earlier gift of the same friend yet.
    /// </summary>
    public void AddDefaultGifts()
    {
        foreach (var gift in defaultFriends.GetDefaultGifts())
            if (!Gifts.Exists(known => known.Uid == gift.Uid)) Gifts.Add(gift);
    }
}
