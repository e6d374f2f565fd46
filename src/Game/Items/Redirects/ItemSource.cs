namespace Ostrevia.Game;

/// <summary>A place where the player gets an item.</summary>
/// <param name="Place">
/// the flight, trip, building, aircraft, collection, chest or event that gives the item; null where the kind of the place says everything
/// </param>
/// <param name="Seek">searches for the way again, since the first way may be closed by now</param>
public sealed record ItemSource(string KindKey, Entity? Place, Redirect Redirect, Func<Redirect?> Seek);
