namespace Ostrevia.Game;

/// <summary>Pays the reward that a guest aircraft has brought. Each guest pays once, and then leaves.</summary>
public sealed class GuestAircraftClickChain(
    IGuestAircraftService guests,
    IParkingSystem stands,
    IDropSystem drops,
    IDropProviderService dropProviders,
    WaitingRewards rewards,
    IMessageService messages)
{
    public bool CollectAtStand(KeyObject stand) => stands.GetParkingByKeyObject(stand)?.Transport is { } aircraft && Collect(aircraft);

    /// <summary>Collects the rewards of all parked guests before the game ends, since the guests will be gone at the next start.</summary>
    public void CollectAll()
    {
        foreach (var guest in guests.AcceptedAircrafts.Where(guest => guest.HasDrop).ToArray()) Collect(guest.KeyObject!);
    }

    bool Collect(KeyObject aircraft)
    {
        if (!guests.TryGetGuestAircraftByKeyObject(aircraft, out var guest) || !guest.HasDrop) return false;
        guest.DropReceived = true;
        rewards.Remove(aircraft.Entity);
        drops.DropGuestFlights(dropProviders.GetRolledDropItems(aircraft.Entity), aircraft.MapObject!.Transform.Position, new ClaimDropGuestFlights());
        return messages.Answer(new GuestAircraftQuestMessage(aircraft));
    }
}
