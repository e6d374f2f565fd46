namespace Ostrevia.Playing;

// Brings the player of a played game to other players' cities.
public sealed partial class PlayedGame
{
    /// <summary>
    /// Finds a person's record among the player's friends, the people who ask to be his friends, and the suggested people. For anybody else,
    /// the record holds nothing but the uid.
    /// </summary>
    public FriendInfo Person(int uid)
    {
        var known = Get<IFriendsSystem>().FriendsData;
        return known.Friends.Concat(known.FriendsRequestsToMe).Concat(known.RandomPeople).FirstOrDefault(person => person.Uid == uid) ?? new() { Uid = uid };
    }

    /// <summary>
    /// Visits another player's city. Returns when the player has arrived there, or when the game has told him why he cannot go.
    /// </summary>
    public void Visit(int uid) => Travel(() => Get<IVisitService>().GoToPlayer(Person(uid)));

    public void GoHome() => Travel(Get<IVisitService>().GoBack);

    /// <summary>
    /// Starts a journey to another city and plays until a moment after its end. Meanwhile, other threads make the models for the city.
    /// </summary>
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
