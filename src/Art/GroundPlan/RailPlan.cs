namespace Ostrevia.Art;

/// <summary>The railway. Each line begins and ends beyond the haze, and no two of them meet.</summary>
public static class RailPlan
{
    /// <summary>The height of the rails, on which the wheels roll.</summary>
    public const float RailTop = 0.16f;

    /// <summary>Where the lines run from north to south: the two beside the highway, and the one east of the runways.</summary>
    public const float RightLine = -19.4f, LeftLine = -16, AirportLine = 152;

    /// <summary>From the west along the river, past the town, and away beside the highway.</summary>
    public static readonly Way Right = new(12, (-460, -34, "ENTER"), (RightLine, -34), (RightLine, -380));

    /// <summary>The track beside it, in the other direction.</summary>
    public static readonly Way Left = new(15.4f, (LeftLine, -380, "ENTER"), (LeftLine, -30.6f), (-460, -30.6f));

    /// <summary>From the north along the runways, over the river and past the yard.</summary>
    public static readonly Way Airport = new(0, (AirportLine, 560, "ENTER"), (AirportLine, -380));

    public static readonly Way[] Lines = [Right, Left, Airport];
}
