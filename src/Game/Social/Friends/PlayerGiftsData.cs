namespace Ostrevia.Game;

/// <summary>The gifts that wait for the player, and those that the player has sent today.</summary>
public sealed class PlayerGiftsData
{
    readonly ITimeService _time;
    readonly FriendsStorageV1 _storage;
    readonly IDefaultFriendsSystem _defaultFriends;

    public PlayerGiftsData(ITimeService time, FriendsStorageV1 storage, IDefaultFriendsSystem defaultFriends)
    {
        _time = time;
        _storage = storage;
        _defaultFriends = defaultFriends;
    }

    public event Action? OnFreeGiftsAmountChanged;

    /// <summary>In the order of their arrival, spoiled ones too.</summary>
    public List<GiftInfo> Gifts { get; } = [];

    /// <summary>How many the player may still send today.</summary>
    public int FreeGiftsAmount
    {
        get => _storage.FreeGiftsAmount;
        set
        {
            _storage.FreeGiftsAmount = value;
            _storage.SetDirty();
            OnFreeGiftsAmountChanged.CallEach();
        }
    }

    public List<GiftInfo> GetFilteredGifts() => Gifts.FindAll(gift => !IsSpoiledGift(gift));

    /// <summary>The last second in which it can be collected; null for the gift of a built-in friend, which keeps.</summary>
    public long? GetSpoilTime(GiftInfo gift) => _defaultFriends.IsDefaultFriend(gift.Uid) ? null : gift.ReceivingTime + FriendsConst.GIFT_SPOIL_TIME;

    public bool IsSpoiledGift(GiftInfo gift) => GetSpoilTime(gift) < _time.NowUtcUnixTime;

    /// <summary>Whether the player has sent this friend a gift today.</summary>
    public bool HasFriendWithGift(FriendInfo friend) => _storage.FriendsWithGifts.Contains(friend.Uid);

    /// <summary>Uses up one of the day's gifts.</summary>
    public void AddFriendWithGift(FriendInfo friend)
    {
        _storage.FriendsWithGifts.Add(friend.Uid);
        FreeGiftsAmount--;
    }

    /// <summary>Gives it back, unless a new day has begun meanwhile.</summary>
    public void RemoveFriendWithGift(FriendInfo friend)
    {
        if (_storage.FriendsWithGifts.Remove(friend.Uid)) FreeGiftsAmount++;
    }

    public void MergeGifts(List<GiftInfo> giftsFromServer)
    {
        foreach (var gift in giftsFromServer)
            if (!Gifts.Exists(known => known.Id == gift.Id)) Gifts.Add(gift);
    }

    /// <summary>Today's gift of each built-in friend, unless an older one still waits.</summary>
    public void AddDefaultGifts()
    {
        foreach (var gift in _defaultFriends.GetDefaultGifts())
            if (!Gifts.Exists(known => known.Uid == gift.Uid)) Gifts.Add(gift);
    }
}
