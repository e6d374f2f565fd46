namespace Ostrevia.Game;

/// <summary>Tells which vehicles have come home.</summary>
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
    /// <summary>The aircraft models and tenders whose trips ended while the player was away, and that have been announced since.</summary>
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

        // Vehicles that waited on their stands when the game was closed. Those that have yet to come home are announced when they do.
        hud.HudReady += () =>
        {
            OnPlayerReturned();
            foreach (var transport in fleet.Transports.CollectionElements)
            {
                if (stands.FindParkingWithTransport(transport.KeyObject) is { Booking: false }) OnReturned(transport);
            }
        };
    }

    /// <summary>A vehicle is also put on its stand when its trip is claimed or cancelled. That is no news.</summary>
    void OnReturned(Transport transport)
    {
        if (!transport.Contract.Value.IsCompleted()) return;
        var vehicle = transport.KeyObject;
        if (vehicle.Entity.HasTag(GameConst.AIRCRAFT_TAG_ID))
        {
            if (IsNews(vehicle.Entity, transport)) desk.Add<AircraftNotification>(vehicle);
        }
        else if (tenders.GetTender(vehicle) is { } tender && IsNews(tender.TenderEntity, transport))
        {
            desk.Add<TruckNotification>(vehicle, tender);
        }
    }

    /// <summary>After time away the fleet comes home one by one, for minutes. The first of each name speaks for the others.</summary>
    bool IsNews(Entity named, Transport transport) =>
        (transport.Contract.Value as ITimeContract)?.FinishUtcUnixTime > _playerReturnedAt || _announcedSinceReturn.Add(named);

    void OnPlayerReturned()
    {
        _playerReturnedAt = time.NowUtcUnixTime;
        _announcedSinceReturn.Clear();
    }
}
