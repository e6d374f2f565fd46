namespace Ostrevia.Game;

/// <summary>
/// The order in which the parts of a city appear when the player travels. The lowest number comes first. When the player leaves a city, its
/// parts disappear in the opposite order.
/// </summary>
public static class VisitOrder
{
    /// <summary>For everything that stands in the city, for the main screen, and for timed work.</summary>
    public const int City = 0;

    /// <summary>For everything that drives or walks on the roads of the city, and for the things that a visitor can tap.</summary>
    public const int Traffic = 4;

    /// <summary>For the taps that friends leave on cars and trains. The cars and trains must be there first, or the taps are lost.</summary>
    public const int GuestClicks = 6;

    public const int Land = LoadOrder.Land;

    /// <summary>For the plates over cars and trains in a friend's city.</summary>
    public const int CarPlates = 12;

    /// <summary>For the player's taps. From then on they reach the city to which he has travelled.</summary>
    public const int Taps = 19;

    /// <summary>For saving, which must wait until the player's own city is complete again.</summary>
    public const int Save = 99;

    /// <summary>For vehicles that are just leaving or coming home. They skip the rest of the way while their roads still exist.</summary>
    public const int Trips = 100;

    /// <summary>For the editor. It closes before any other part of the city disappears.</summary>
    public const int Editor = 6000;
}
