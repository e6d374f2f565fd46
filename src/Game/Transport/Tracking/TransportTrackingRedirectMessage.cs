namespace Ostrevia.Game;

/// <summary>Leads to a vehicle of the tracking panel.</summary>
/// <param name="OnClose">closes the panel</param>
public sealed record TransportTrackingRedirectMessage(TrackedTransport? Transport, Action? OnClose);
