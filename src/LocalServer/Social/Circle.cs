namespace Ostrevia.LocalServer;

/// <summary>What has happened between the player and the neighbours. All times are unix times.</summary>
public sealed class Circle
{
    /// <summary>When the neighbours took notice of the player; 0 until then.</summary>
    public long OpenedAt { get; set; }

    public long PlayedUntil { get; set; }

    public List<int> Friends { get; init; } = [];
    public List<int> RequestsToPlayer { get; init; } = [];

    /// <summary>When each who was asked will accept.</summary>
    public Dictionary<int, long> RequestsByPlayer { get; init; } = [];

    public bool HasAskedAnybody { get; set; }

    /// <summary>When the player last removed or declined each.</summary>
    public Dictionary<int, long> TurnedAway { get; init; } = [];

    public List<Gift> Gifts { get; init; } = [];
    public int LastGiftId { get; set; }

    /// <summary>When each friend got a gift that is not answered yet.</summary>
    public Dictionary<int, long> GiftsToAnswer { get; init; } = [];

    public List<Letter> Letters { get; init; } = [];
    public List<int> AcceptedLetters { get; init; } = [];

    /// <summary>The packed ids of what each friend has tapped, until the game says that it has them.</summary>
    public Dictionary<int, List<long>> Taps { get; init; } = [];

    public long TapsDeliveredAt { get; set; }
    public long SleeperAwakeUntil { get; set; }

    /// <summary>When each last heard from the player: as a new friend, by a gift, or by a tap in that city.</summary>
    public Dictionary<int, long> SeenAt { get; init; } = [];
}

public sealed record Gift(int Id, int Sender, long SentAt);

/// <param name="TextKey">the game has the text</param>
public sealed record Letter(int Id, string TextKey, long SentAt, LetterItem[] Items);

public sealed record LetterItem(int Id, int Count);
