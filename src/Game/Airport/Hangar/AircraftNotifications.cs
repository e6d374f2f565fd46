/*
 * Tells the player about completed flights; each notification carries an action that sends the
 * message for the matching window, and judges from the current game state whether it is outdated.
 */
namespace Ostrevia.Game;

public sealed class AircraftContractNotification(FlightInfo flight, ILocalizationService texts, IMessageService messages)
    : Notification(flight.FlightEntity, "text_notificatin_flight_contract_complete", flight.FlightEntity, texts, () =>
        messages.SendMessage(new OpenSelectFlightWindowMessage(FlightId: flight.FlightEntity.Id)))
{
    public override bool IsOutdated => !flight.IsComplete();
}

public sealed class AircraftNotification(KeyObject aircraft, ITransportSystem fleet, ILocalizationService texts, IMessageService messages)
    : Notification(aircraft.Entity, "text_notification_flight_complete", aircraft.Entity, texts, () =>
        messages.SendMessage(new OpenFlightWindowOnAircraftMessage(aircraft)))
{
    /// <summary>
    /// An aircraft that the fleet no longer knows counts as outdated too, as does one whose
    /// contract is running again.
    /// </summary>
    public override bool IsOutdated => fleet.GetTransport(aircraft) is not { } owned || owned.Contract.Value.IsRunning();
}
