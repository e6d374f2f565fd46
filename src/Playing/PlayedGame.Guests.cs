namespace Ostrevia.Playing;

// Brings guest aircraft to a played game.
public sealed partial class PlayedGame
{
    public GuestAircraft Guest(int slot) => Get<IGuestAircraftService>().GuestAircrafts[slot].Value!;

    /// <summary>Accepts the guest of a slot, and plays until the guest has reached this state.</summary>
    public GuestAircraft AcceptGuest(int slot, GuestAircraftState until = GuestAircraftState.Parked)
    {
        WaitUntil(() => Guest(slot) is { State.Value: GuestAircraftState.Approaching });
        var guest = Guest(slot);
        Do(() => Get<IGuestAircraftService>().Accept(guest, null));
        WaitUntil(() => guest.State.Value >= until);
        return guest;
    }
}
