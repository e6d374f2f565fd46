/*
 * Builds the hints of fleet vehicles from live state: each condition asks the flight, runway,
 * tender or inventory services anew when it is called. Taps send messages that lead the player on.
 * An aircraft has a single state at a time, so at most one of its two hints fits.
 */
namespace Ostrevia.Game;

/// <summary>Decides what the player's aircraft and trucks can say.</summary>
public sealed class VehicleBubbles(
    ITransportSystem fleet,
    IFlightDispatcher flightDispatcher,
    IRunwaysSystem runways,
    ITruckTenderService tenders,
    IInventoryService inventory,
    IMessageService messages)
{
    /// <summary>Creates the hints that a vehicle can give. Null when the vehicle does not belong to the fleet.</summary>
    public BubbleInterestPoint? Create(KeyObject speaker, MapObject mapObject)
    {
        if (fleet.GetTransport(speaker) is not { } vehicle) return null;
        // Each transport type other than a truck is treated as an aircraft.
        return vehicle.TransportType is TransportType.Truck ? ForTruck(vehicle, mapObject) : ForAircraft(speaker, mapObject);
    }

    BubbleInterestPoint ForAircraft(KeyObject aircraft, MapObject mapObject)
    {
        return new(
            mapObject,
            new(SpeechIntentType.ReadyToFlight, CanTakeOff, ShowInHangar),
            new(SpeechIntentType.NeedMorePassengers, () => Is(AircraftState.NeedPassengers), () => messages.SendMessage(new GetPassengersRedirectMessage())));

        // The transport is fetched again on each call, so an aircraft that has left the fleet or
        // has no health left gives no hint.
        bool CanTakeOff() =>
            Is(AircraftState.Ready) && fleet.GetTransport(aircraft) is { Health: > 0 } && runways.AllowsRunwayToStartFlight(aircraft.Entity);

        bool Is(AircraftState state) => flightDispatcher.GetAircraftState(aircraft) == state;

        void ShowInHangar()
        {
            // Checks less than CanTakeOff: if the runway became unavailable after the bubble
            // appeared, a tap still opens the window.
            if (Is(AircraftState.Ready)) messages.SendMessage(new OpenFlightWindowOnAircraftMessage(aircraft));
        }
    }

    BubbleInterestPoint ForTruck(Transport truck, MapObject mapObject)
    {
        return new(mapObject, new SpeechIntent(SpeechIntentType.ReadyToRide, CanRide, ShowTenders));

        // Needs a truck in working order, without a tender, and at least one tender whose required
        // items the inventory can supply; an empty list of tenders gives false.
        bool CanRide() =>
            truck.Health > 0
            && tenders.GetTender(truck.KeyObject) is null
            && tenders.Tenders.Any(tender => inventory.CanTakeItems(TransportTools.GetRequirementItems(truck, tender.TenderEntity)));

        void ShowTenders()
        {
            if (CanRide()) messages.SendMessage(new OpenSelectTruckContractWindowMessage(truck));
        }
    }
}
