namespace Ostrevia.Game;

/// <summary>Tells the player when a vehicle has come home, and when the order of a destination is filled.</summary>
public sealed class VehicleNotificationSender(
    NotificationDesk desk,
    ITransportSystem fleet,
    IParkingSystem stands,
    IFlightService flights,
    ITruckTenderService tenders,
    ITripAnimationDispatcher trips,
    IHUDController hud,
    ITimeService time)
{
    /// <summary>
    /// What was already announced since the player came back: the models of aircraft, and the goods that trucks have fetched. Only trips that
    /// have ended while he was away count.
    /// </summary>
    readonly HashSet<Entity> _announcedSinceReturn = [];

    long _playerReturnedAt;

    public void Listen()
    {
        flights.OnFlightComplete += flight => desk.Add<AircraftContractNotification>(flight);
        trips.OnAnimationFinished += vehicle =>
        {
            if (fleet.GetTransport(vehicle) is { } transport) OnReturned(transport);
        };

        time.OnEndPause += _ => OnPlayerReturned();

        // Announces vehicles that are already waiting on their stands when the game starts. Vehicles that are still on their way are announced
        // when they arrive.
        hud.HudReady += () =>
        {
            OnPlayerReturned();
            foreach (var transport in fleet.Transports.CollectionElements)
            {
                if (stands.FindParkingWithTransport(transport.KeyObject) is { Booking: false }) OnReturned(transport);
            }
        };
    }

    /// <summary>
    /// Announces a vehicle that has come home. A vehicle is also put on its stand when its trip is claimed or cancelled, but that is not
    /// announced.
    /// </summary>
    void OnReturned(Transport transport)
    {
        if (!transport.Contract.Value.IsCompleted()) return;
        var vehicle = transport.KeyObject;
        if (vehicle.Entity.HasTag(GameConst.AIRCRAFT_TAG_ID))
        {
            if (NoteArrival(vehicle.Entity, transport)) desk.Add<AircraftNotification>(vehicle);
        }
        else if (tenders.GetTender(vehicle) is { } tender && NoteArrival(tender.TenderEntity, transport))
        {
            desk.Add<TruckNotification>(vehicle, tender);
        }
    }

    /// <summary>
    /// Notes an arrival, and returns whether it is worth a notification. After an absence of the player, vehicles come home one by one for
    /// minutes. Then only the first aircraft of each model and the first truck with each kind of goods are announced.
    /// </summary>
    bool NoteArrival(Entity named, Transport transport) =>
        (transport.Contract.Value as ITimeContract)?.FinishUtcUnixTime > _playerReturnedAt || _announcedSinceReturn.Add(named);

    void OnPlayerReturned()
    {
        _playerReturnedAt = time.NowUtcUnixTime;
        _announcedSinceReturn.Clear();
    }
}
