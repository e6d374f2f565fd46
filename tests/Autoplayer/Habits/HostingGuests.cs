namespace Ostrevia.Autoplayer;

/// <summary>Lets guests land, and takes what they bring.</summary>
public sealed class HostingGuests(Player player) : Habit(player)
{
    /// <summary>Seconds between two guests. They never run out, so a player does not bother more often.</summary>
    const float SecondsBetweenGuests = 120;

    const float SecondsOfWatching = 10;

    double _nextGuest;

    IGuestAircraftService Guests => Get<IGuestAircraftService>();

    public override bool TryAct() => Collect() || Accept();

    bool Collect()
    {
        if (Guests.AcceptedAircrafts.FirstOrDefault(guest => guest.HasDrop) is not { } parked) return false;
        Player.TapPlate(Get<IParkingSystem>().FindParkingWithTransport(parked.KeyObject!)!.KeyObject, () => !parked.HasDrop);
        return Player.Did("guest");
    }

    bool Accept()
    {
        if (Game.Stage.Now < _nextGuest || Guests.AcceptedAircrafts.Any(Guests.IsAircraftInLandingProcess)) return false;
        var (place, slot) = Guests.GuestAircrafts.Index().FirstOrDefault(slot => slot.Item.Value is { } guest && Guests.CanAccept(guest));
        if (slot?.Value is not { } offered) return false;

        var window = Player.Open<GuestPlanesWindow>(Map.FindByTag(RADAR_TAG_ID).First());
        bool isFirst = Guests.IsFirstGuestAircraft;
        Player.Press(window.Cards.Cards[place].AcceptButton, () => Guests.IsAccepted(offered));

        // The very first guest takes the camera along, and the player watches.
        if (isFirst) Game.Wait(SecondsOfWatching);
        _nextGuest = Game.Stage.Now + SecondsBetweenGuests;
        return Player.Did("guest accepted");
    }
}
