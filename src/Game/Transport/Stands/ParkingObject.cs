namespace Ostrevia.Game;

/// <summary>A built stand, and the vehicle that holds it.</summary>
public sealed class ParkingObject(KeyObject keyObject, int parkingIndex)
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

    public void SetTransport(KeyObject transport, bool booking)
    {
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
}
