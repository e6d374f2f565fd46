namespace Ostrevia.Game;

/// <param name="FlightId">0 where no destination is chosen</param>
public sealed record OpenSelectFlightWindowMessage(Transport? Transport = null, int FlightId = 0);
