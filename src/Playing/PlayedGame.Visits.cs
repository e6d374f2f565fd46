namespace Ostrevia.Playing;

// Brings the player of a played game to other players' cities.
public sealed partial class PlayedGame
{
    /// <summary>Finds a person's record in the player's lists. For a stranger it holds nothing but the uid.</summary>
    public FriendInfo Person(int uid)
    {
        var known = Get<IFriendsSystem>().FriendsData;
        return known.Friends.Concat(known.FriendsRequestsToMe).Concat(known.RandomPeople).FirstOrDefault(person => person.Uid == uid) ?? new() { Uid = uid };
    }

    /// <summary>Visits a player. Returns when the player has arrived, or has been told why not.</summary>
    public void Visit(int uid) => Travel(() => Get<IVisitService>().GoToPlayer(Person(uid)));

    public void GoHome() => Travel(Get<IVisitService>().GoBack);

    /// <summary>Plays a journey, whose models are made on other threads, and a moment after it.</summary>
    public void Travel(Func<Task> start)
    {
        Task? journey = null;
        Do(() => journey = start());
        Finish(journey!);
        Wait(Moment);
    }

    /// <summary>Plays a journey that a button has begun.</summary>
    public void WaitForJourney()
    {
        for (double end = Stage.Now + LongestStart; Get<IMainScene>().GameLoader.IsShown; PlayBesideThreads())
            if (Stage.Now > end) throw new TimeoutException("The journey does not end.");
        Wait(Moment);
    }
}
