using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Keeps four guests on offer, and sees the accepted ones in and out.</summary>
public interface IGuestAircraftService
{
    event Action<GuestAircraft> OnAircraftAccepted;
    event Action<GuestAircraft> OnAircraftDropCollected;
    event Action<GuestAircraft> OnAircraftTakeOff;

    IReadOnlyList<GuestAircraft> AcceptedAircrafts { get; }

    /// <summary>The four slots.</summary>
    IReadOnlyList<ObservableValue<GuestAircraft?>> GuestAircrafts { get; }

    /// <summary>True until the player has accepted one.</summary>
    bool IsFirstGuestAircraft { get; }

    void OpenWindow();
    void OpenWindowOverTop();
    bool IsAccepted(GuestAircraft aircraft);
    bool CanAccept(GuestAircraft aircraft);
    void Accept(GuestAircraft aircraft, Action<GuestAircraft>? callback);

    /// <summary>From its approach until it is parked, both included.</summary>
    bool IsAircraftInLandingProcess(GuestAircraft? aircraft);

    bool TryGetGuestAircraftByKeyObject(KeyObject keyObject, [NotNullWhen(true)] out GuestAircraft? aircraft);
}
