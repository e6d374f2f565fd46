using static Ostrevia.LocalServer.Neighbours;

namespace Ostrevia.LocalServer;

/// <summary>Gifts between the player and his friends.</summary>
sealed class Gifts(StateFile file, Neighbours neighbours, Contacts contacts)
{
    const int MostInADay = 2;

    Circle Circle => file.State.Circle;

    /// <summary>
    /// Lists the gifts that wait for the player. The game deletes gifts that are a week old, so gifts older than six days are left out.
    /// </summary>
    public object List() => new
    {
        value = Circle.Gifts
            .Where(gift => gift.SentAt >= neighbours.Now - 6 * Day)
            .Select(gift => new { k = gift.Id, v = new { user_id = gift.Sender, ts = gift.SentAt } }),
    };

    public void Send(int uid)
    {
        if (!Circle.Friends.Contains(uid)) throw new RefusedException(403, "not a friend");
        Circle.GiftsToAnswer.TryAdd(uid, neighbours.Now);
        Circle.SeenAt[uid] = neighbours.Now;
    }

    /// <summary>Removes a gift that the player accepts. When this succeeds, the game gives him what the gift holds.</summary>
    public void Accept(int id)
    {
        if (Circle.Gifts.RemoveAll(gift => gift.Id == id) == 0) throw new RefusedException(404, "no such gift");
    }

    public void AcceptAll(int[] ids) => Circle.Gifts.RemoveAll(gift => ids.Contains(gift.Id));

    /// <summary>
    /// Sends the gifts of one day, at most two. First come the friends who have not yet answered a gift that the player sent on an earlier day.
    /// Each other friend sends a gift with a chance of one in three. Friends who are asleep send nothing.
    /// </summary>
    public void SendThoseOfADay(long time)
    {
        long day = time / Day;
        var answering = contacts.FriendsAwake
            .Where(uid => Circle.GiftsToAnswer.TryGetValue(uid, out long got) && got / Day < day)
            .OrderBy(uid => Circle.GiftsToAnswer[uid])
            .ToList();
        var generous = contacts.FriendsAwake
            .Where(uid => neighbours.Chance($"gift {uid} {day}").Next(3) == 0)
            .OrderBy(uid => neighbours.Chance($"turn {uid} {day}").Next());
        foreach (int uid in answering.Union(generous).Take(MostInADay).ToList())
        {
            Circle.Gifts.Add(new(++Circle.LastGiftId, uid, time));
            if (answering.Contains(uid)) Circle.GiftsToAnswer.Remove(uid);
        }

        Circle.Gifts.RemoveAll(gift => gift.SentAt < time - 2 * Week);
    }
}
