namespace Ostrevia.Playing;

// Shortcuts to guest aircraft.
public sealed partial class PlayedGame
{
    public GuestAircraft Guest(int slot) => Get<IGuestAircraftService>().GuestAircrafts[slot].Value!;

    /// <summary>Accepts the guest of a slot, and plays until it has come so far.</summary>
    public GuestAircraft AcceptGuest(int slot, GuestAircraftState until = GuestAircraftState.Parked)
    {
        WaitUntil(() => Guest(slot) is { State.Value: GuestAircraftState.Approaching });
        var guest = Guest(slot);
        Do(() => Get<IGuestAircraftService>().Accept(guest, null));
        WaitUntil(() => guest.State.Value >= until);
        return guest;
    }
}
