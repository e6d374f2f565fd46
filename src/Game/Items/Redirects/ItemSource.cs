namespace Ostrevia.Game;

/// <summary>One place where the player gets an item.</summary>
/// <param name="Place">the flight, trip, building, aircraft, collection or chest, whose name follows the kind; null where the kind says it all</param>
/// <param name="Seek">looks for the way again: a trip may have ended since</param>
public sealed record ItemSource(string KindKey, Entity? Place, Redirect Redirect, Func<Redirect?> Seek);
