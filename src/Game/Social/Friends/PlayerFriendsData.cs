namespace Ostrevia.Game;

/// <summary>
/// The player's friends, the friend requests, and the people whom the server suggests. The lists come from the servers. Only the favourites and
/// the number of free visits are saved.
/// </summary>
public sealed class PlayerFriendsData
{
    readonly FriendsStorageV1 _storage;
    readonly IFriendsAnalyticEventDispatcher _analytics;
    readonly IDefaultFriendsSystem _defaultFriends;
    bool _firstRun = true;

    public PlayerFriendsData(FriendsStorageV1 storage, IFriendsAnalyticEventDispatcher analytics, IDefaultFriendsSystem defaultFriends)
    {
        _storage = storage;
        _analytics = analytics;
        _defaultFriends = defaultFriends;
        defaultFriends.OnDataCreated += () => Friends.AddRange(defaultFriends.GetDefaultFriends());
    }

    public event Action? OnFreeVisitsAmountChanged;

    /// <summary>The time at which the lists will be fetched again, in unix time.</summary>
    public long NextFriendListUpdateTime { get; set; }

    /// <summary>The player's friends. The guide counts among them.</summary>
    public List<FriendInfo> Friends { get; } = [];

    /// <summary>People whom the server suggests.</summary>
    public List<FriendInfo> RandomPeople { get; } = [];

    public List<FriendInfo> FriendsRequestsToMe { get; } = [];
    public List<FriendInfo> FriendsRequestsMy { get; } = [];

    public IEnumerable<FriendInfo> Everybody => [.. Friends, .. FriendsRequestsToMe, .. FriendsRequestsMy, .. RandomPeople];

    public int FreeVisitsAmount
    {
        get => _storage.FreeVisitsAmount;
        set
        {
            _storage.FreeVisitsAmount = value;
            _storage.SetDirty();
            OnFreeVisitsAmountChanged.CallEach();
        }
    }

    public bool IsFriend(int uid) => Friends.Holds(uid);

    /// <summary>Whether the player has asked somebody to be a friend, and has no answer yet.</summary>
    public bool IsAsked(int uid) => FriendsRequestsMy.Holds(uid);

    /// <summary>Whether somebody has asked the player to be a friend, and has no answer yet.</summary>
    public bool HasAsked(int uid) => FriendsRequestsToMe.Holds(uid);

    public bool IsDefaultFriend(FriendInfo? friend) => friend is not null && _defaultFriends.GetDefaultFriends().Contains(friend);
    public IEnumerable<FriendInfo> GetRealFriends() => Friends.Where(friend => !IsDefaultFriend(friend));
    public bool HasFavouriteFriend(FriendInfo? friend) => friend is not null && _storage.FavouriteFriends.Contains(friend.Uid);

    public void AddFavouriteFriend(FriendInfo friend)
    {
        if (HasFavouriteFriend(friend)) return;
        _storage.FavouriteFriends.Add(friend.Uid);
        _storage.SetDirty();
    }

    public void RemoveFavouriteFriend(FriendInfo friend)
    {
        if (_storage.FavouriteFriends.Remove(friend.Uid)) _storage.SetDirty();
    }

    /// <summary>Adds the friends from the server's list. Requests that were accepted are removed from the requests.</summary>
    public void UnionFriends(List<FriendInfo> friends)
    {
        ReportAddedOrRemovedFriends(friends);
        Friends.Merge(friends);
        FriendsRequestsMy.RemoveAll(person => friends.Holds(person.Uid));
        FriendsRequestsToMe.RemoveAll(person => friends.Holds(person.Uid));
        if (_storage.FavouriteFriends.RemoveAll(uid => !IsFriend(uid)) > 0) _storage.SetDirty();
    }

    /// <summary>
    /// Tells the analytics who is new in the server's list, and who is missing there. A missing friend is reported at each refresh, since he
    /// stays among the player's friends until the game ends.
    /// </summary>
    void ReportAddedOrRemovedFriends(List<FriendInfo> serverFriends)
    {
        if (!_firstRun)
        {
            foreach (var added in serverFriends.DistinctBy(friend => friend.Uid).Where(friend => !IsFriend(friend.Uid))) _analytics.AddFriend(added.UidText);
            foreach (var removed in GetRealFriends().Where(friend => !serverFriends.Holds(friend.Uid))) _analytics.DeleteFriend(removed.UidText);
        }

        _firstRun = false;
    }

    // Nothing in the game uses the method below.

    /// <summary>
    /// Whether this object is one of the friends. A person from a rating is another object, even if he is a friend. So he must be searched for
    /// by his id.
    /// </summary>
    public bool IsFriend(FriendInfo? friend) => friend is not null && Friends.Contains(friend);
}

/// <summary>Methods for lists in which each player occurs once.</summary>
public static class FriendLists
{
    public static bool Holds(this List<FriendInfo> people, int uid) => people.Exists(person => person.Uid == uid);

    public static void RemoveUid(this List<FriendInfo> people, int uid) => people.RemoveAll(person => person.Uid == uid);

    /// <summary>Adds people who are not in the list yet. People who are already there stay as they are.</summary>
    public static void Merge(this List<FriendInfo> people, IEnumerable<FriendInfo> others)
    {
        foreach (var other in others)
            if (!people.Holds(other.Uid)) people.Add(other);
    }
}
