using static Ostrevia.Art.WaypointNames;

namespace Ostrevia.Art;

/// <summary>The ways of the railway. Each line begins and ends so far away that haze hides its ends. No two lines meet.</summary>
public static class RailPlan
{
    /// <summary>The height of the rails, on which the wheels roll.</summary>
    public const float RailTop = 0.16f;

    /// <summary>The x of the lines that run from north to south: the two beside the highway, and the one east of the runways.</summary>
    public const float RightLine = -19.4f, LeftLine = -16, AirportLine = 152;

    /// <summary>The right track comes from the west along the river, passes the town, and goes away beside the highway.</summary>
    public static readonly Way Right = new(12, (-460, -34, RailStart), (RightLine, -34), (RightLine, -380));

    /// <summary>The left track runs beside the right one in the other direction.</summary>
    public static readonly Way Left = new(15.4f, (LeftLine, -380, RailStart), (LeftLine, -30.6f), (-460, -30.6f));

    /// <summary>The airport's line comes from the north along the runways, and goes over the river and past the yard.</summary>
    public static readonly Way Airport = new(0, (AirportLine, 560, RailStart), (AirportLine, -380));

    public static readonly Way[] Lines = [Right, Left, Airport];
}
