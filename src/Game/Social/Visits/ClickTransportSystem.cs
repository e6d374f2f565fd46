namespace Ostrevia.Game;

/// <param name="GuestID">the id of the entity whose drop the vehicle has paid</param>
public readonly record struct ClickTransportInfo(PlayerID Info, int TransportID, int GuestID);

/// <summary>Knows from which vehicles in friends' cities the player has collected something today.</summary>
public interface IClickTransportSystem
{
    event Action<ClickTransportInfo> TransportClicked;

    /// <summary>Notes that the player has collected something from a vehicle. The visit to the friend must already be counted.</summary>
    /// <param name="vehicles">how many vehicles stand in the friend's city</param>
    void ClickTransport(PlayerID id, int transportId, int guestId, int vehicles);

    bool IsClicked(PlayerID id, int transportId);

    /// <summary>
    /// Forgets that the player has visited a friend today, so that he can collect from all of the friend's vehicles again. Nothing in the game
    /// uses this method.
    /// </summary>
    void Reset(PlayerID id);
}

public sealed class ClickTransportSystem(VisitStorageV1 storage) : IClickTransportSystem
{
    public event Action<ClickTransportInfo>? TransportClicked;

    public void ClickTransport(PlayerID id, int transportId, int guestId, int vehicles)
    {
        var visit = storage.Visits[id.ID];
        visit.ClickedTransport = [.. visit.ClickedTransport ?? [], transportId];
        visit.Completed |= visit.ClickedTransport.Count == vehicles;
        storage.Visits[id.ID] = visit;
        storage.SetDirty();
        TransportClicked.CallEach(new ClickTransportInfo(id, transportId, guestId));
    }

    public bool IsClicked(PlayerID id, int transportId) => storage.Visits.GetValueOrDefault(id.ID).ClickedTransport?.Contains(transportId) ?? false;

    public void Reset(PlayerID id)
    {
        if (storage.Visits.Remove(id.ID)) storage.SetDirty();
    }
}
