namespace Ostrevia.Game;

/// <summary>
/// When a service loads behind the loading screen: by rising numbers, and among equals in no order to rely on. Those that take part in
/// visits, too, have the same number there.
/// </summary>
public static class LoadOrder
{
    /// <summary>Everybody reads it.</summary>
    public const int GameData = -5;

    /// <summary>Needs the game data, but nothing of the city.</summary>
    public const int BeforeCity = -1;

    /// <summary>All that is saved comes back.</summary>
    public const int City = 0;

    /// <summary>Looks over the buildings once they all stand, and follows them from then on: sums, plates, badges.</summary>
    public const int Buildings = 1;

    /// <summary>Cars and trains.</summary>
    public const int Traffic = 2;

    /// <summary>Shows what the city has: the main screen, gifts, and taps of friends on cars.</summary>
    public const int Interface = 3;

    /// <summary>Drives, walks or flies for the buildings.</summary>
    public const int Fleet = 5;

    /// <summary>Woods and meadows around all that is built.</summary>
    public const int Land = 10;

    /// <summary>Trucks that wait for their turn beside the others.</summary>
    public const int Deliveries = 10;

    /// <summary>The tiles on which walkers may go.</summary>
    public const int Pavements = 15;

    /// <summary>Nobody waits for it.</summary>
    public const int Scenery = 20;

    /// <summary>The square must be there before an event puts something onto it.</summary>
    public const int Square = 99;

    /// <summary>Makes up for the time in which the game was closed: events begin and end, and travellers arrive. Quests count that already.</summary>
    public const int Events = 100;

    /// <summary>Who speaks has seen everything.</summary>
    public const int Bubbles = 5000;

    /// <summary>Pays for the time away what the whole city earns.</summary>
    public const int Last = 9999;
}
