namespace Ostrevia.Game;

/// <summary>A built stand, and the vehicle that occupies it.</summary>
public sealed class ParkingObject(KeyObject keyObject, int parkingIndex, ITripAnimator tripAnimator)
{
    /// <summary>Raised when the vehicle or the reservation was set, or the stand was released.</summary>
    public event Action? OnChangeTransport;

    /// <summary>The key object of the stand itself.</summary>
    public KeyObject KeyObject => keyObject;

    /// <summary>The number of the stand among those of its kind, counted from 0.</summary>
    public int ParkingIndex => parkingIndex;

    /// <summary>The vehicle that occupies the stand. Null while it is free.</summary>
    public KeyObject? Transport { get; private set; }

    /// <summary>Whether the stand is only reserved for a vehicle that does not stand there.</summary>
    public bool Booking { get; private set; }

    public bool HasTransport() => Transport is not null;

    /// <summary>Moves an aircraft to a stand at once, whoever occupies it.</summary>
    public static void PutAircraft(KeyObject transport, ParkingObject parkingObject) => transport.UpdatePosition(
        transport.Entity.GetAircraftParkingStartPosition(parkingObject.ParkingIndex), transport.Entity.GetAircraftParkingStartRotation());

    /// <summary>
    /// Gives the stand to a vehicle. A vehicle that did not have it before is moved there, even when it only reserves the stand.
    /// </summary>
    public void SetTransport(KeyObject transport, bool booking)
    {
        if (Transport != transport) PutOnParking(transport);
        Booking = booking;
        Transport = transport;
        OnChangeTransport.CallEach();
    }

    /// <summary>Releases the stand, if this vehicle has it.</summary>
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
