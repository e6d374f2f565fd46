namespace Ostrevia.Game;

/// <summary>A built stand, and the vehicle that holds it.</summary>
public sealed class ParkingObject(KeyObject keyObject, int parkingIndex, ITripAnimator tripAnimator)
{
    /// <summary>The vehicle or the booking was set, or the stand was released.</summary>
    public event Action? OnChangeTransport;

    /// <summary>The stand's building.</summary>
    public KeyObject KeyObject => keyObject;

    /// <summary>The stand's place among those of its kind, from 0.</summary>
    public int ParkingIndex => parkingIndex;

    /// <summary>Null while the stand is free.</summary>
    public KeyObject? Transport { get; private set; }

    /// <summary>True while the stand is kept for a vehicle that does not stand on it.</summary>
    public bool Booking { get; private set; }

    public bool HasTransport() => Transport is not null;

    /// <summary>Moves an aircraft onto a stand at once, whoever holds that.</summary>
    public static void PutAircraft(KeyObject transport, ParkingObject parkingObject) => transport.UpdatePosition(
        transport.Entity.GetAircraftParkingStartPosition(parkingObject.ParkingIndex), transport.Entity.GetAircraftParkingStartRotation());

    /// <summary>A vehicle that did not hold the stand before is moved onto it, also when it only books it.</summary>
    public void SetTransport(KeyObject transport, bool booking)
    {
        if (Transport != transport) PutOnParking(transport);
        Booking = booking;
        Transport = transport;
        OnChangeTransport.CallEach();
    }

    /// <summary>Only the vehicle that holds the stand can release it.</summary>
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
