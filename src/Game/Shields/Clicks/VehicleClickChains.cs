namespace Ostrevia.Game;

/// <summary>Answers taps on the player's aircraft and trucks, and on their stands.</summary>
public sealed class VehicleClickChains(
    IMessageService messages,
    IParkingSystem stands,
    ITransportSystem fleet,
    IContractService contracts,
    ReturnedFlights flights,
    ITruckTenderService tenders,
    ICargoStorageController cargoStorage,
    IFlightWindowController hangar,
    ITruckContractWindowService garage)
{
    /// <summary>
    /// Claims the flight of an aircraft that has just come back. If the player does not tap, the flight is claimed by itself a moment later.
    /// </summary>
    public bool FinishFlight(KeyObject stand) => FindParked(stand) is { } aircraft && flights.TryClaim(aircraft);

    /// <summary>Unloads a truck that is back on its stand. If there is too little room, the player is asked first.</summary>
    public bool FinishTender(KeyObject stand)
    {
        if (FindParked(stand) is not { } parked || tenders.GetTender(parked) is not { } tender) return false;
        if (fleet.GetTransport(parked) is not { Contract.Value: { } trip } truck || !trip.IsCompleted()) return false;
        if (cargoStorage.CheckCargoStorageEnoughPlaceOnFinishContract(truck, tender, callback: null, Claim)) Claim();
        return true;

        void Claim() => contracts.ClaimDropWorld(trip, new ClaimDropTender { TenderId = tender.TenderEntity.Id });
    }

    /// <summary>
    /// Opens the hangar and selects the aircraft of the stand. If the stand has no aircraft, the hangar opens at an empty stand.
    /// </summary>
    public bool OpenHangarAtStand(KeyObject stand)
    {
        if (FindVehicle(stand) is { } aircraft) return ShowInHangar(aircraft);
        hangar.OpenHangarWithEmptyStand();
        return true;
    }

    /// <summary>Opens the garage and selects the truck of the stand. If the stand has no truck, the garage opens at an empty stand.</summary>
    public bool OpenGarageAtStand(KeyObject stand)
    {
        if (FindVehicle(stand) is { } truck) return ShowInGarage(truck);
        garage.ShowWindowWithEmptyStand();
        return true;
    }

    public bool ShowInHangar(KeyObject aircraft) => IsOnItsStand(aircraft) && messages.Answer(new OpenFlightWindowOnAircraftMessage(aircraft));

    public bool ShowInGarage(KeyObject truck) => IsOnItsStand(truck) && messages.Answer(new OpenTruckContractWindowOnTransportMessage(truck));

    bool IsOnItsStand(KeyObject vehicle) => stands.FindParkingWithTransport(vehicle) is not null;

    KeyObject? FindVehicle(KeyObject stand) =>
        stands.GetParkingByKeyObject(stand)?.Transport is { } vehicle ? fleet.GetTransport(vehicle)?.KeyObject : null;

    /// <summary>
    /// Finds the vehicle that stands on a stand. Null when the stand is empty, and while its vehicle is still on its way there or just leaving.
    /// </summary>
    KeyObject? FindParked(KeyObject stand) => stands.GetParkingByKeyObject(stand) is { Booking: false } place ? place.Transport : null;
}
