namespace Ostrevia.Game;

/// <param name="ID">the id of a friend, in digits</param>
public readonly record struct PlayerID(string ID);

/// <summary>Decides whom the player can visit. Nothing in the game asks this at present.</summary>
public interface IVisitConstraint
{
    /// <summary>Whether the player has collected nothing from the friend today, or already everything.</summary>
    bool CanVisit(PlayerID id);
}

/// <summary>Knows from which friends the player has collected something today.</summary>
public interface IVisitCountSystem : IVisitConstraint
{
    /// <summary>Raised at each <see cref="Visit"/>, with the number of free visits that are left.</summary>
    event Action<PlayerID, int> OnVisitCounted;

    bool IsVisited(PlayerID id);

    /// <summary>
    /// Returns how many free visits are left today. Each friend from whom the player has collected something today uses one up, even if the
    /// player has paid for the visit.
    /// </summary>
    int GetVisitsLeft();

    void Visit(PlayerID id);

    /// <summary>Forgets the visits of earlier days.</summary>
    void Reset();

    // Nothing in the game uses the member below.

    /// <summary>Whether the player has collected something from all vehicles on the friend's stands today.</summary>
    bool IsVisitCompleted(PlayerID id);
}

public sealed class VisitCountSystem(VisitStorageV1 storage, ITimeService time) : IVisitCountSystem
{
    public event Action<PlayerID, int>? OnVisitCounted;

    public bool IsVisited(PlayerID id) => storage.Visits.GetValueOrDefault(id.ID).Visited != 0;

    public int GetVisitsLeft() => Math.Max(0, FriendsConst.MAX_VISITS_AMOUNT - storage.Visits.Values.Count(visit => visit.Visited == 1));

    public void Visit(PlayerID id)
    {
        var visit = storage.Visits.GetValueOrDefault(id.ID, new() { ClickedTransport = [], Day = time.GetDay() });
        storage.Visits[id.ID] = visit with { Visited = 1 };
        storage.SetDirty();
        OnVisitCounted.CallEach(id, GetVisitsLeft());
    }

    public void Reset()
    {
        foreach (var (id, visit) in storage.Visits)
            if (visit.Day != time.GetDay()) storage.Visits.Remove(id);
        storage.SetDirty();
    }

    public bool CanVisit(PlayerID id) => !storage.Visits.TryGetValue(id.ID, out var visit) || visit.Completed;

    public bool IsVisitCompleted(PlayerID id) => storage.Visits.GetValueOrDefault(id.ID).Completed;
}

public static class VisitStorageExtension
{
    public static PlayerID IntoPlayerID(this FriendInfo friendInfo) => new(friendInfo.UidText);

    /// <summary>Whether the player has collected something from all vehicles on this friend's stands today.</summary>
    public static bool CheckFriendVisited(this VisitStorageV1 storage, FriendInfo friendInfo) =>
        storage.Visits.GetValueOrDefault(friendInfo.UidText).Completed;
}
