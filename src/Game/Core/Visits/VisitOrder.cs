namespace Ostrevia.Game;

/// <summary>
/// The order in which the parts of a city appear when the player travels: the lowest number first. The parts of the city that the player leaves
/// go in the opposite order.
/// </summary>
public static class VisitOrder
{
    /// <summary>For everything that stands in the city.</summary>
    public const int City = 0;

    /// <summary>For everything that follows the roads of the city, and for taps on it.</summary>
    public const int Traffic = 4;

    /// <summary>For the taps that friends leave on cars and trains. They are lost when those are not there yet.</summary>
    public const int GuestClicks = 6;

    public const int Land = LoadOrder.Land;

    /// <summary>For the plates over the cars of a friend's city.</summary>
    public const int CarPlates = 12;

    /// <summary>For taps, which concern the other city from now on.</summary>
    public const int Taps = 19;

    /// <summary>For saving. The player's own city is complete again at this point.</summary>
    public const int Save = 99;

    /// <summary>For vehicles under way: they are moved to the end of their trips while their roads still exist.</summary>
    public const int Trips = 100;

    /// <summary>For the editor, which closes before anything else goes.</summary>
    public const int Editor = 6000;
}
