namespace Ostrevia.Game;

/// <summary>Leads the player to a vehicle from the tracking panel.</summary>
/// <param name="OnClose">closes the panel</param>
public sealed record TransportTrackingRedirectMessage(TrackedTransport? Transport, Action? OnClose);
