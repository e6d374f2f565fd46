namespace Ostrevia.Game;

/// <summary>A built stand, and the vehicle that occupies it.</summary>
public sealed class ParkingObject(KeyObject keyObject, int parkingIndex, ITripAnimator tripAnimator)
{
    /// <summary>Raised when the stand was given to a vehicle, reserved or released.</summary>
    public event Action? OnChangeTransport;

    /// <summary>The key object of the stand itself.</summary>
    public KeyObject KeyObject => keyObject;

    /// <summary>The number of the stand among the stands of its kind, counted from 0.</summary>
    public int ParkingIndex => parkingIndex;

    /// <summary>The vehicle that occupies the stand or has reserved it. Null while the stand is free.</summary>
    public KeyObject? Transport { get; private set; }

    /// <summary>
    /// Whether the stand is only reserved: its vehicle is still on its way there, or is just leaving. The value means nothing while the stand
    /// is free.
    /// </summary>
    public bool Booking { get; private set; }

    public bool HasTransport() => Transport is not null;

    /// <summary>Moves an aircraft to a stand at once, even if another vehicle occupies that stand.</summary>
    public static void PutAircraft(KeyObject transport, ParkingObject parkingObject) => transport.UpdatePosition(
        transport.Entity.GetAircraftParkingStartPosition(parkingObject.ParkingIndex), transport.Entity.GetAircraftParkingStartRotation());

    /// <summary>
    /// Gives the stand to a vehicle. If the vehicle did not have this stand before, it is moved there at once, even if it only reserves the
    /// stand.
    /// </summary>
    public void SetTransport(KeyObject transport, bool booking)
    {
        if (Transport != transport) PutOnParking(transport);
        Booking = booking;
        Transport = transport;
        OnChangeTransport.CallEach();
    }

    /// <summary>Releases the stand, if it belongs to this vehicle.</summary>
    public void Release(KeyObject transport)
    {
        if (Transport != transport) return;
        Transport = null;
        OnChangeTransport.CallEach();
    }

    void PutOnParking(KeyObject transport)
    {
        if (transport.Entity.HasTag(GameConst.TRUCK_TAG_ID)) tripAnimator.PutTruckOnLastPoint(transport, parkingIndex);
        else PutAircraft(transport, this);
    }
}
