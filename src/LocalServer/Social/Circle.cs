namespace Ostrevia.LocalServer;

/// <summary>Everything that has happened between the player and the neighbours. All times are unix times.</summary>
public sealed class Circle
{
    /// <summary>The time at which the player got his first friends among the neighbours; 0 until then.</summary>
    public long OpenedAt { get; set; }

    public long PlayedUntil { get; set; }

    public List<int> Friends { get; init; } = [];
    public List<int> RequestsToPlayer { get; init; } = [];

    /// <summary>The neighbours whom the player has asked to be friends, with the times at which they will accept.</summary>
    public Dictionary<int, long> RequestsByPlayer { get; init; } = [];

    public bool HasAskedAnybody { get; set; }

    /// <summary>The neighbours whom the player has removed or declined, with the times at which this happened last.</summary>
    public Dictionary<int, long> TurnedAway { get; init; } = [];

    public List<Gift> Gifts { get; init; } = [];
    public int LastGiftId { get; set; }

    /// <summary>The friends who still have to answer gifts of the player, each with the time of the first of these gifts.</summary>
    public Dictionary<int, long> GiftsToAnswer { get; init; } = [];

    public List<Letter> Letters { get; init; } = [];
    public List<int> AcceptedLetters { get; init; } = [];

    /// <summary>
    /// For each friend, the stands, trains and cars that this friend has tapped in the player's city. Each of them is a number of 32 bits: the
    /// top four bits are the kind of the thing, and the other bits are its id. The taps are kept until the game confirms that it has received
    /// them.
    /// </summary>
    public Dictionary<int, List<long>> Taps { get; init; } = [];

    public long TapsDeliveredAt { get; set; }
    public long SleeperAwakeUntil { get; set; }

    /// <summary>For each friend the last time of a sign from the player: the new friendship, a gift, or a tap in that friend's city.</summary>
    public Dictionary<int, long> SeenAt { get; init; } = [];
}

public sealed record Gift(int Id, int Sender, long SentAt);

/// <param name="TextKey">the key of the letter's text, which the game looks up</param>
public sealed record Letter(int Id, string TextKey, long SentAt, LetterItem[] Items);

public sealed record LetterItem(int Id, int Count);
