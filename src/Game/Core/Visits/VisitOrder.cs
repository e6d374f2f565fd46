namespace Ostrevia.Game;

/// <summary>When a part of a city comes as the player travels. The parts of the city that is left go the other way round.</summary>
public static class VisitOrder
{
    /// <summary>What stands there.</summary>
    public const int City = 0;

    /// <summary>Whoever goes by the roads of the city, and taps on them.</summary>
    public const int Traffic = 4;

    /// <summary>The taps of friends sit on cars and trains, and are dropped when those are not there.</summary>
    public const int GuestClicks = 6;

    public const int Land = LoadOrder.Land;

    /// <summary>Plates over the cars of a friend's city.</summary>
    public const int CarPlates = 12;

    /// <summary>Taps mean the other city from now on.</summary>
    public const int Taps = 19;

    /// <summary>The own city is whole again, and can be saved.</summary>
    public const int Save = 99;

    /// <summary>Vehicles are put where their trips end while their ways still exist.</summary>
    public const int Trips = 100;

    /// <summary>Closed before anything else goes.</summary>
    public const int Editor = 6000;
}
