namespace Ostrevia.Game;

/// <summary>All plates over the city go, or come back.</summary>
public sealed record ActivateDeactivateShieldsMessage(bool Activate);
