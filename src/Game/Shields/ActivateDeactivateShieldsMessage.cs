namespace Ostrevia.Game;

/// <summary>Hides all plates over the city, or shows them again.</summary>
public sealed record ActivateDeactivateShieldsMessage(bool Activate);
