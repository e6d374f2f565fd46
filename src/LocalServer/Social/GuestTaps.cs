using static Ostrevia.LocalServer.Neighbours;

namespace Ostrevia.LocalServer;

/// <summary>
/// Friends visit each other's cities and tap stands, trains and cars there. This class invents the taps of the player's friends, and notes in
/// whose city the player has tapped something.
/// </summary>
sealed class GuestTaps(StateFile file, Neighbours neighbours, Contacts contacts)
{
    const int Found = 100;
    const long Train = 1 << 28, FirstCar = 2 << 28;
    const int Cars = 50, FirstAircraftStand = 46, FirstTruckStand = 29;

    Circle Circle => file.State.Circle;

    public object Waiting()
    {
        if (Circle.Taps.Count == 0) LetFriendsTap();
        return new { status = Found, value = Circle.Taps.Select(taps => new { k = taps.Key, v = new { ids = taps.Value } }) };
    }

    public void Clear()
    {
        if (Circle.Taps.Count > 0) Circle.TapsDeliveredAt = neighbours.Now;
        Circle.Taps.Clear();
    }

    public void TapInCityOf(int uid)
    {
        if (uid == Sleeper) Circle.SleeperAwakeUntil = neighbours.Now + Week;
        Circle.SeenAt[uid] = neighbours.Now;
    }

    void LetFriendsTap()
    {
        long pause = neighbours.Now - Circle.TapsDeliveredAt;
        int[] friends = [.. contacts.FriendsAwake];
        if (pause < 30 * Minute || friends.Length == 0) return;

        var chance = neighbours.Chance($"taps {Circle.TapsDeliveredAt}");
        int count = chance.Next(1, pause < 6 * Hour ? 4 : 6);
        long[] things = [FirstAircraftStand, FirstTruckStand, Train, .. Enumerable.Range(0, 3).Select(_ => FirstCar + chance.Next(Cars)).Distinct()];
        chance.Shuffle(things);
        foreach (var taps in things.Take(count).GroupBy(_ => friends[chance.Next(friends.Length)])) Circle.Taps[taps.Key] = [.. taps];
    }
}
