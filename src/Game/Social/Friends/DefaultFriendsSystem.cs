namespace Ostrevia.Game;

/// <summary>Knows the built-in friend whom every player has. She is the guide, has a city of her own, and sends one gift a day.</summary>
public interface IDefaultFriendsSystem
{
    event Action OnDataCreated;

    /// <summary>Returns the built-in friends. They are always the same objects.</summary>
    IReadOnlyList<FriendInfo> GetDefaultFriends();

    /// <summary>Creates the gifts of built-in friends that the player has not accepted today.</summary>
    List<GiftInfo> GetDefaultGifts();

    /// <summary>Returns the key of the asset with a built-in friend's city. Null for all other people.</summary>
    string? GetPublicProfile(FriendInfo friend);

    bool IsDefaultFriend(FriendInfo friend) => IsDefaultFriend(friend.Uid);
    bool IsDefaultFriend(int uid);

    /// <summary>Notes that the player has accepted today's gift of a built-in friend. Nothing happens for gifts of other people.</summary>
    void CheckDefaultGift(GiftInfo gift);
}

public sealed class DefaultFriendsSystem : IDefaultFriendsSystem
{
    public const int Orlena = 1;

    const int OrlenaIcon = 2209;
    const string OrlenaCity = "orlena";

    readonly FriendsStorageV1 _storage;
    readonly ITimeService _time;
    readonly List<FriendInfo> _friends = [];

    public DefaultFriendsSystem(IDb db, ILocalizationService texts, IRoadmapServiceData roadmap, FriendsStorageV1 storage, ITimeService time)
    {
        _storage = storage;
        _time = time;
        roadmap.AfterLoad += () => CreateData(db, texts, roadmap);
    }

    public event Action? OnDataCreated;

    long Today => _time.NowUtcUnixTime / ITimeService.DayInSeconds;

    public IReadOnlyList<FriendInfo> GetDefaultFriends() => _friends;

    public List<GiftInfo> GetDefaultGifts() =>
    [
        .. _friends
            .Where(friend => _storage.DefaultFriendsGifts.GetValueOrDefault(friend.Uid, -1) != Today)
            .Select(friend => new GiftInfo { Uid = friend.Uid, ProfileData = friend.ProfileData, ReceivingTime = _time.NowUtcUnixTime }),
    ];

    public string? GetPublicProfile(FriendInfo friend) => IsDefaultFriend(friend.Uid) ? OrlenaCity : null;

    public bool IsDefaultFriend(int uid) => uid == Orlena;

    public void CheckDefaultGift(GiftInfo gift)
    {
        if (!IsDefaultFriend(gift.Uid)) return;
        _storage.DefaultFriendsGifts[gift.Uid] = Today;
        _storage.SetDirty();
    }

    void CreateData(IDb db, ILocalizationService texts, IRoadmapServiceData roadmap)
    {
        var profile = new FriendProfileData
        {
            Name = texts.Localize("text_name_orlena"),
            IconId = OrlenaIcon,
            Level = db.GetEntitiesByTagId(GameConst.PLAYER_LEVELS_TAG_ID).Count,
            Status = roadmap.AllAchievements.Count - 1,
            Population = 2015,
            FlightMastering = 70,
            TruckMastering = 60,
        };
        _friends.Add(new() { Uid = Orlena, ProfileData = profile });
        OnDataCreated.CallEach();
    }
}

public static class DefaultFriendsSystemRegister
{
    public static void AddDefaultFriendsSystem(this ServicesSystem services) => services.Add<IDefaultFriendsSystem, DefaultFriendsSystem>();
}
