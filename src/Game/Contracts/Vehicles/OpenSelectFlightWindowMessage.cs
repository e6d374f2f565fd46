namespace Ostrevia.Game;

/// <param name="FlightId">the chosen destination; 0 when none is chosen</param>
public sealed record OpenSelectFlightWindowMessage(Transport? Transport = null, int FlightId = 0);
