using MessagePack;
using MessagePack.Formatters;

namespace Ostrevia.Game;

[Union(0, typeof(FriendsStorageV1))]
public interface IFriendsStorage : IDataContainer;

[MessagePackObject]
public sealed class FriendsStorageV1 : BaseStorage<IFriendsStorage>, IFriendsStorage
{
    /// <summary>When the counters of the day were last set back.</summary>
    [Key(0)] public long LastSaveTime;

    /// <summary>The friends who received a gift today.</summary>
    [Key(1)] public List<int> FriendsWithGifts = [];

    [Key(2)] public int FreeGiftsAmount;
    [Key(3)] public int FreeVisitsAmount;
    [Key(4)] public List<int> FavouriteFriends = [];

    /// <summary>The day on which each built-in friend's gift was last accepted.</summary>
    [Key(5)] public Dictionary<int, long> DefaultFriendsGifts = [];

    /// <summary>What the server was asked to accept and the player has not got yet.</summary>
    [Key(6)] public List<MailClaimData> MailClaims = [];
}

/// <summary>Gifts of friends, or a letter, and what they hold.</summary>
[MessagePackObject]
public sealed class MailClaimData
{
    [Key(0)] public List<int> Gifts = [];

    /// <summary>0 for gifts.</summary>
    [Key(1)] public int Letter;

    [Key(2)] public List<InventoryItemData> Items = [];
}

[Union(0, typeof(VisitStorageV1))]
public interface IVisitStorage : IDataContainer;

/// <summary>Both dictionaries have the friend's id in digits as their key.</summary>
[MessagePackObject]
public sealed class VisitStorageV1 : BaseStorage<IVisitStorage>, IVisitStorage
{
    /// <summary>The cities that the player has visited today.</summary>
    [Key(0)] public Dictionary<string, VisitData> Visits = [];

    /// <summary>What friends clicked in the player's city and the player has not collected yet.</summary>
    [Key(1)] public Dictionary<string, GuestClickData> GuestClicks = [];

    /// <summary>The server still holds clicks that have arrived, and would deliver them again.</summary>
    [Key(2)] public bool OwesClear;
}

[MessagePackObject]
public struct VisitData
{
    [Key(0)] public List<int> ClickedTransport;

    /// <summary>Every vehicle that can be clicked was clicked.</summary>
    [Key(1)] public bool Completed;

    [Key(2)] public int Day;
    [Key(3)] public int Visited;
}

[MessagePackObject]
public sealed class GuestClickData
{
    /// <summary>The kind of thing clicked in the top four of 32 bits, its id below.</summary>
    [Key(0), MessagePackFormatter(typeof(ListFormatter<long>))]
    public List<long>? Clicks;
}
