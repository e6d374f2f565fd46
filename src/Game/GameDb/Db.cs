namespace Ostrevia.Game;

/// <summary>
/// The game database: everything that designers decide. It never changes after the start, and its lists are shared:
/// read them, but never add to them.
/// </summary>
public interface IDb
{
    bool IsDbRead { get; }

    /// <summary>Which aircraft may fly which flight.</summary>
    AircraftsFlightContainer AircraftsFlightContainer { get; }

    List<Entity> GetEntities();
    List<Entity> GetEntitiesByTagId(int tagId);
    Entity? GetEntitiesById(int id);

    /// <summary>Words that no player's name may contain.</summary>
    IReadOnlyList<string> GetProfanityFilterListEn();
}
