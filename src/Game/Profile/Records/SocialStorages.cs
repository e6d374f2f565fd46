using MessagePack;
using MessagePack.Formatters;

namespace Ostrevia.Game;

[Union(0, typeof(FriendsStorageV1))]
public interface IFriendsStorage : IDataContainer;

[MessagePackObject]
public sealed class FriendsStorageV1 : BaseStorage<IFriendsStorage>, IFriendsStorage
{
    /// <summary>The unix time at which the free gifts and free visits of a day were last refilled.</summary>
    [Key(0)] public long LastSaveTime;

    /// <summary>The friends to whom the player has sent a gift today.</summary>
    [Key(1)] public List<int> FriendsWithGifts = [];

    [Key(2)] public int FreeGiftsAmount;
    [Key(3)] public int FreeVisitsAmount;
    [Key(4)] public List<int> FavouriteFriends = [];

    /// <summary>The day on which the player last accepted a gift, for each built-in friend.</summary>
    [Key(5)] public Dictionary<int, long> DefaultFriendsGifts = [];

    /// <summary>Claims whose contents the player has not received yet. Each claim is saved here before it is sent to the server.</summary>
    [Key(6)] public List<MailClaimData> MailClaims = [];
}

/// <summary>A claim for the gifts of friends or for a letter, with the contents.</summary>
[MessagePackObject]
public sealed class MailClaimData
{
    [Key(0)] public List<int> Gifts = [];

    /// <summary>The id of the letter. 0 for gifts.</summary>
    [Key(1)] public int Letter;

    [Key(2)] public List<InventoryItemData> Items = [];
}

[Union(0, typeof(VisitStorageV1))]
public interface IVisitStorage : IDataContainer;

/// <summary>
/// What the player did in friends' cities, and what friends did in his city. In both dictionaries the key is the id of the friend in digits.
/// </summary>
[MessagePackObject]
public sealed class VisitStorageV1 : BaseStorage<IVisitStorage>, IVisitStorage
{
    /// <summary>Today's visits to friends. A visit counts once the player has collected something in the friend's city.</summary>
    [Key(0)] public Dictionary<string, VisitData> Visits = [];

    /// <summary>What friends have tapped in the player's city, as far as the player has not collected the rewards yet.</summary>
    [Key(1)] public Dictionary<string, GuestClickData> GuestClicks = [];

    /// <summary>Whether the server still holds taps that have already arrived, and would send them again.</summary>
    [Key(2)] public bool OwesClear;
}

[MessagePackObject]
public struct VisitData
{
    [Key(0)] public List<int> ClickedTransport;

    /// <summary>Whether the player has collected something from every vehicle on the friend's stands.</summary>
    [Key(1)] public bool Completed;

    [Key(2)] public int Day;
    [Key(3)] public int Visited;
}

[MessagePackObject]
public sealed class GuestClickData
{
    /// <summary>The things that were tapped. The top four of the 32 bits say what kind of thing it is, and the other bits are its id.</summary>
    [Key(0), MessagePackFormatter(typeof(ListFormatter<long>))]
    public List<long>? Clicks;
}
