namespace Ostrevia.Game;

/// <summary>
/// The order in which services load behind the loading screen. The lowest number comes first, and services with the same number load in any
/// order. Some of these services also take part in visits. If such a service has only one method GetPriority, its number counts in
/// <see cref="VisitOrder"/>, too.
/// </summary>
public static class LoadOrder
{
    /// <summary>For the game data, which all other services read.</summary>
    public const int GameData = -5;

    /// <summary>For services that need the game data, but nothing of the city.</summary>
    public const int BeforeCity = -1;

    /// <summary>For everything that comes back from the save.</summary>
    public const int City = 0;

    /// <summary>For services that begin when the city has come back from the save, such as plates, badges, boosts and the career.</summary>
    public const int Buildings = 1;

    /// <summary>For cars and trains.</summary>
    public const int Traffic = 2;

    /// <summary>
    /// For what shows the state of the city: the main screen, chains of gifts, and the taps that friends have left on things of the city.
    /// </summary>
    public const int Interface = 3;

    /// <summary>For the buses, the collector cars and the citizens who walk, and for the destinations of flights.</summary>
    public const int Fleet = 5;

    /// <summary>For the woods and meadows around everything that is built.</summary>
    public const int Land = 10;

    /// <summary>For delivery trucks, which load after the vehicles of <see cref="Fleet"/>.</summary>
    public const int Deliveries = 10;

    /// <summary>For the tiles on which people may walk.</summary>
    public const int Pavements = 15;

    /// <summary>For scenery. No other service waits for it.</summary>
    public const int Scenery = 20;

    /// <summary>For the festival square, which must be there before an event puts something onto it.</summary>
    public const int Square = 99;

    /// <summary>
    /// For what happened while the game was closed: events begin and end, travellers arrive, and rewards that waited in the city are paid.
    /// Quests have loaded before, so they count what the player receives here.
    /// </summary>
    public const int Events = 100;

    /// <summary>For speech bubbles. What people say depends on everything else.</summary>
    public const int Bubbles = 5000;

    /// <summary>For the reward for the time away, which depends on the whole city.</summary>
    public const int Last = 9999;
}
