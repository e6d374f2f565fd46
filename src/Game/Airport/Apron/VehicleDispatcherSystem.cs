namespace Ostrevia.Game;

/// <summary>The tankers, buses and tugs that serve an aircraft before it leaves. Stands without a terminal section share one pack of them.</summary>
public interface IVehicleDispatcherSystem
{
    IEnumerable<KeyObject> Busses { get; }
    IEnumerable<KeyObject> Tankers { get; }
    IEnumerable<KeyObject> Tractors { get; }

    void CreatePrepareFlightAnimation(int parkingIndex, MapObject aircraft, Action callback);

    /// <summary>Waits its turn for the shared pack.</summary>
    void CreatePrepareFlightAnimationWithSharedTransport(int parkingIndex, MapObject aircraft, Action callback);

    /// <summary>The tug pushes the aircraft back and goes home.</summary>
    void CreateSecondTractorAnimation(int parkingIndex, bool withSection, Action? callback);

    /// <summary>Ends the service of this stand, or its wait. Other stands are not disturbed.</summary>
    void ResetAnimation(bool hasSection, int parkingIndex);

    void CreateGuestPrepareFlightAnimation(int guestParkingIndex, MapObject aircraft, Action callback, bool gaz, bool bus);
    void CreateGuestSecondTractorAnimation(int guestParkingIndex, Action? callback);
    void ResetGuestAnimation(int guestParkingIndex);
}
