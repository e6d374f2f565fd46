using static Ostrevia.LocalServer.Neighbours;

namespace Ostrevia.LocalServer;

/// <summary>Keeps the player's friends, and the requests between him and the neighbours.</summary>
sealed class Contacts(StateFile file, Neighbours neighbours)
{
    /// <summary>
    /// How many neighbours can only be found by the friend codes that come in the mail. They are the last ones in the list of neighbours.
    /// </summary>
    public const int Hidden = 3;

    const int Suggested = 8, MostOpenRequests = 2;

    /// <summary>How long a list of suggestions lasts, in seconds. The game asks for a new list at the same interval.</summary>
    const int SuggestionTime = 5 * Minute;

    Circle Circle => file.State.Circle;

    public IEnumerable<int> FriendsAwake => Circle.Friends.Where(uid => !neighbours.IsAsleep(uid));

    public Dictionary<string, object> Lists() => new()
    {
        ["#ZantorCity#approved"] = Rows(Circle.Friends),
        ["#ZantorCity#requestsToMe"] = Rows(Circle.RequestsToPlayer),
        ["#ZantorCity#myRequests"] = Rows(Circle.RequestsByPlayer.Keys),
    };

    /// <summary>
    /// Suggests neighbours whom the player does not know, in the form of a leaderboard. Each list goes on where the last one ended.
    /// </summary>
    public Dictionary<string, object> Suggestions()
    {
        int[] strangers = [.. Strangers(neighbours.Now)];
        long first = neighbours.Now / SuggestionTime * Suggested;
        var rows = Enumerable.Range(0, Math.Min(Suggested, strangers.Length))
            .Select(place => strangers[(first + place) % strangers.Length])
            .ToDictionary(uid => $"{uid}", object (uid) => new { _id = uid });
        rows["endOfList"] = true;
        return rows;
    }

    public void Request(int uid)
    {
        if (!Has(uid)) throw new RefusedException(404, "no such player");
        if (Circle.RequestsToPlayer.Contains(uid)) Approve(uid);
        if (Circle.Friends.Contains(uid)) return;

        int wait = Circle.HasAskedAnybody ? neighbours.Chance($"accept {uid}").Next(10 * Minute, 4 * Hour) : 2 * Minute;
        Circle.RequestsByPlayer.TryAdd(uid, neighbours.Now + wait);
        Circle.HasAskedAnybody = true;
    }

    public void Approve(int uid)
    {
        if (!Circle.RequestsToPlayer.Remove(uid)) throw new RefusedException(404, "no such request");
        Befriend(uid, neighbours.Now);
    }

    /// <summary>Takes back a request. If the neighbour has accepted it in the meantime, the new friendship ends, too.</summary>
    public void Cancel(int uid)
    {
        Circle.RequestsByPlayer.Remove(uid);
        Circle.Friends.Remove(uid);
    }

    /// <summary>Declines a request or ends a friendship. The neighbour does not ask the player again for a week.</summary>
    public void TurnAway(int uid)
    {
        if (Circle.RequestsToPlayer.Remove(uid) || Circle.Friends.Remove(uid)) Circle.TurnedAway[uid] = neighbours.Now;
    }

    public void AcceptRequestsDueAt(long time)
    {
        foreach (int uid in Circle.RequestsByPlayer.Where(request => request.Value <= time).OrderBy(request => request.Value).Select(request => request.Key))
        {
            Circle.RequestsByPlayer.Remove(uid);
            Befriend(uid, time);
        }
    }

    public void AskPlayer(long time)
    {
        if (Circle.RequestsToPlayer.Count < MostOpenRequests) Circle.RequestsToPlayer.AddRange(Strangers(time).TakeLast(1));
    }

    /// <summary>
    /// Lists the neighbours whom the player does not know yet, in an order that changes from day to day. Neighbours who are asleep are left
    /// out. So are those who can only be found by a friend code, and those whom he has turned away in the last week.
    /// </summary>
    IEnumerable<int> Strangers(long time)
    {
        int[] uids = [.. Uids.SkipLast(Hidden)];
        neighbours.Chance($"strangers {time / Day}").Shuffle(uids);
        return uids.Where(uid => !IsInTouch(uid) && !neighbours.IsAsleep(uid) && time >= Circle.TurnedAway.GetValueOrDefault(uid) + Week);
    }

    void Befriend(int uid, long time)
    {
        Circle.Friends.Add(uid);
        Circle.SeenAt[uid] = time;
    }

    bool IsInTouch(int uid) => Circle.Friends.Contains(uid) || Circle.RequestsToPlayer.Contains(uid) || Circle.RequestsByPlayer.ContainsKey(uid);

    static object[] Rows(IEnumerable<int> uids) => [.. uids.Select(uid => new { uid })];
}
