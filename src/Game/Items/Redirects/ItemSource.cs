namespace Ostrevia.Game;

/// <summary>A place where the player gets an item.</summary>
/// <param name="Place">
/// the flight, trip, building, aircraft, collection or chest whose name follows that of the kind; null where the kind says everything
/// </param>
/// <param name="Seek">searches for the way again, since for example a trip may have ended</param>
public sealed record ItemSource(string KindKey, Entity? Place, Redirect Redirect, Func<Redirect?> Seek);
