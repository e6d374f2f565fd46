namespace Ostrevia.Game;

/// <summary>Vehicles from the save that are not on a trip, but have no stand. They stay invisible until a stand is free.</summary>
public sealed class HomelessVehicles(ITransportSystem fleet, IParkingSystem stands, ITimeService time)
{
    readonly List<Transport> _waiting = [];

    public void Add(Transport transport) => _waiting.Add(transport);

    /// <summary>Gives stands to the vehicles now, and again each second until all of them have one.</summary>
    public void Park()
    {
        ParkWaiting();
        foreach (var transport in _waiting) Log.Error($"NO PARKING FOR TRANSPORT #{transport.KeyObject.Id}");
        if (_waiting.Count > 0) time.OnPerSecondUpdate += ParkWaiting;
    }

    void ParkWaiting()
    {
        _waiting.RemoveAll(transport =>
            fleet.GetTransport(transport.KeyObject) is null || transport.IsAway || stands.FindParkingWithTransport(transport.KeyObject) is not null);
        foreach (var transport in _waiting.ToList())
        {
            if (stands.FindEmptyParking(transport.TransportType) is not { } stand) continue;
            stand.SetTransport(transport.KeyObject, booking: false);
            transport.KeyObject.MapObject?.SetActive(true);
            _waiting.Remove(transport);
        }

        if (_waiting.Count == 0) time.OnPerSecondUpdate -= ParkWaiting;
    }
}
