using static Ostrevia.LocalServer.Neighbours;

namespace Ostrevia.LocalServer;

/// <summary>
/// Decides what the neighbours do. Before each answer of the server, this class works out what they have done since the last answer.
/// </summary>
sealed class Neighbourhood
{
    const int LevelOfFriends = 4;

    readonly StateFile _file;
    readonly Neighbours _neighbours;

    public Neighbourhood(StateFile file, Neighbours neighbours, Func<Calendar> calendar)
    {
        _file = file;
        _neighbours = neighbours;
        Contacts = new(file, neighbours);
        Gifts = new(file, neighbours, Contacts);
        Mailbox = new(file, neighbours, calendar);
        Taps = new(file, neighbours, Contacts);
    }

    public Contacts Contacts { get; }
    public Gifts Gifts { get; }
    public Mailbox Mailbox { get; }
    public GuestTaps Taps { get; }

    Circle Circle => _file.State.Circle;

    public void CatchUp()
    {
        long now = _neighbours.Now;
        if (_file.State.Founded == 0) _file.State.Founded = now;
        if (Circle.OpenedAt == 0 && _file.State.Level >= LevelOfFriends) Open(now);
        if (Circle.OpenedAt == 0) return;

        // The gifts, letters and new requests of a day all come at one moment in the first hours of that day. So the state has to be written
        // for them only once a day.
        for (long day = Math.Max(Circle.PlayedUntil, now - Week) / Day; day <= now / Day; day++)
        {
            long moment = day * Day + _neighbours.Chance($"moment {day}").Next(4 * Hour);
            if (moment > Circle.PlayedUntil && moment <= now) PlayDay(moment);
        }

        Contacts.AcceptRequestsDueAt(now);
    }

    void Open(long now)
    {
        Circle.OpenedAt = now;
        Circle.PlayedUntil = now;
        Circle.TapsDeliveredAt = now;
        Circle.Friends.AddRange([2001, 2008]);
        Circle.RequestsToPlayer.Add(2005);
        Mailbox.Welcome();
    }

    void PlayDay(long moment)
    {
        Contacts.AcceptRequestsDueAt(moment);
        if ((moment / Day - Circle.OpenedAt / Day) % 3 == 2) Contacts.AskPlayer(moment);
        Gifts.SendThoseOfADay(moment);
        Mailbox.PostThoseOfADay(moment);
        Circle.PlayedUntil = moment;
    }
}
