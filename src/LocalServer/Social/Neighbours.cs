using System.Security.Cryptography;
using System.Text;

namespace Ostrevia.LocalServer;

/// <summary>The other players: who they are, and what can be seen of them.</summary>
sealed class Neighbours(StateFile file, TimeProvider clock)
{
    public const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, Week = 7 * Day;

    /// <summary>The uid of the neighbour who has not played for days. He plays again once the player taps something in his city.</summary>
    public const int Sleeper = 2004;

    /// <summary>
    /// Friends fall asleep, which means that they stop playing, after this many seconds without a sign from the player. The second number says
    /// how many friends may sleep at a time. Neither number holds for the <see cref="Sleeper"/>.
    /// </summary>
    const int Neglect = Week, MostNeglected = 3;

    const int FirstUid = 2001, LastLevel = 40;

    /// <summary>About the middle of the levels that the neighbours have on the first day.</summary>
    const int MiddleLevel = 12;

    // The neighbours with their first level and their avatar. The server never sends the name of a city, so each neighbour's name contains his
    // town.
    static readonly (string Name, int Level, int Face)[] People =
    [
        ("Mira, Larkfield", 6, 9511), ("Tobin, Mossbrook", 5, 9521), ("Ines, Port Amber", 9, 9519), ("Osk, Drowsy Hollow", 12, 9525),
        ("Wren, Pebbleton", 7, 9517), ("Dario, Sunmere", 14, 9524), ("Lotte, Tulip Bend", 4, 9513), ("Emeka, Kitewood", 8, 9522),
        ("Sana, Bluegate", 16, 9514), ("Piet, Millwater", 11, 9527), ("Yara, Coral Reach", 18, 9512), ("Hugo, Applecombe", 10, 9526),
        ("Nadia, Starling Bay", 13, 9518), ("Ravi, Saffron Hill", 20, 9523), ("Elin, Frostwick", 5, 9513), ("Mateo, Palm Landing", 15, 9524),
        ("Aiko, Lantern Cove", 22, 9511), ("Finn, Otter Creek", 9, 9521), ("Zuri, Goldgrass", 17, 9515), ("Bruno, Copperfold", 6, 9526),
        ("Greta, Windlass", 12, 9516), ("Idris, High Harbour", 24, 9522), ("Poppy, Honeyford", 8, 9517), ("Lasse, Pinecrest", 19, 9529),
        ("Amara, Cloudbridge", 26, 9515), ("Theo, Puddleby", 7, 9528), ("Noor, Mintgarden", 14, 9514), ("Kenji, Heron Point", 21, 9528),
        ("Carla, Lemon Quay", 10, 9519), ("Anton, Silverspan", 28, 9525), ("Maeve, Foxglove", 16, 9518), ("Jonah, Driftwood", 11, 9527),
        ("Livia, Rosemarket", 23, 9512), ("Caspar, Fernhide", 13, 9529), ("Odile, Skyhaven", 30, 9516), ("Milo, Farlight", 18, 9524),
    ];

    public static IReadOnlyList<int> Uids { get; } = [.. Enumerable.Range(FirstUid, People.Length)];

    public long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    ServerState State => file.State;

    public static bool Has(int uid) => uid >= FirstUid && uid < FirstUid + People.Length;

    /// <summary>
    /// Returns the level of a neighbour. It never falls below his level of the first day. Later it rises together with the player's level.
    /// </summary>
    public int Level(int uid)
    {
        int first = People[uid - FirstUid].Level;
        return Math.Clamp(State.Level + (first - MiddleLevel) / 2, first, LastLevel);
    }

    /// <summary>
    /// Whether a neighbour has stopped playing for some time. One neighbour sleeps until the player wakes him. The friends whom the player has
    /// neglected longest sleep, too.
    /// </summary>
    public bool IsAsleep(int uid) => uid == Sleeper ? Now >= State.Circle.SleeperAwakeUntil : Neglected().Contains(uid);

    IEnumerable<int> Neglected() =>
        State.Circle.Friends.Where(uid => uid != Sleeper && Now - SeenAt(uid) > Neglect).OrderBy(SeenAt).Take(MostNeglected);

    long SeenAt(int uid) => State.Circle.SeenAt.GetValueOrDefault(uid, State.Circle.OpenedAt);

    /// <summary>Returns random numbers that are the same for the same player and occasion, however often the game asks.</summary>
    public Random Chance(string occasion) => new(BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes($"{State.Login} {occasion}"))));

    /// <summary>Returns the public cards of the neighbours and of the player himself. Unknown ids are left out.</summary>
    public Dictionary<string, object> UsersInfo(IEnumerable<int> uids) =>
        uids.Distinct().Where(uid => Has(uid) || uid == State.UserId).ToDictionary(uid => $"{uid}", object (uid) => new { friend_info = Info(uid) });

    public object Info(int uid)
    {
        bool isPlayer = uid == State.UserId;
        var card = isPlayer ? State.Card ?? new("", 0, 0, 0, 0, 0) : Card(uid);
        return new
        {
            uid,
            name = card.Name,
            level = isPlayer ? State.Level : Level(uid),
            icon = card.Icon,
            status = card.Status,
            lastLogin = isPlayer ? Now : LastLogin(uid),
            population = card.Population,
            flight_mastering = card.FlightMastering,
            truck_mastering = card.TruckMastering,
        };
    }

    PublicCard Card(int uid)
    {
        int level = Level(uid);
        return new(
            People[uid - FirstUid].Name,
            Icon: People[uid - FirstUid].Face,
            Status: Math.Min(level / 3, 10),
            Population: Math.Min(60 + 40 * level, 2015),
            FlightMastering: Math.Min(2 * level, 70),
            TruckMastering: Math.Clamp(2 * (level - 6), 0, 60));
    }

    /// <summary>
    /// Returns the time at which a neighbour last played. A neighbour who is awake plays every twenty hours, at a time of his own.
    /// </summary>
    long LastLogin(int uid) => IsAsleep(uid) ? Now - 12 * Day : Now - (Now + Chance($"login {uid}").Next(Day)) % (20 * Hour);
}
