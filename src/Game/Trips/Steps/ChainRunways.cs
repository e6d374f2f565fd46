namespace Ostrevia.Game;

/// <summary>Helps departures and arrivals to reserve and release runways.</summary>
static class ChainRunways
{
    /// <summary>
    /// Whether a runway is free and suits the aircraft. An aircraft that suits neither runway may use the left one, since it would otherwise
    /// block the airport for ever.
    /// </summary>
    public static bool IsOpenFor(this IRunwaysSystem runways, int index, KeyObject aircraft)
    {
        if (!runways.IsFreeRunway(index)) return false;
        return runways.AllowsRunwayToStartFlight(aircraft.Entity) ? runways.IsRunwaySuitableForAircraft(index, aircraft.Entity) : index is IRunwaysSystem.Left;
    }

    public static void ReleaseIfHeld(this IRunwaysSystem runways, int index, KeyObject aircraft)
    {
        if (runways.GetRunway(index)?.Transport == aircraft) runways.ReleaseRunway(index, aircraft);
    }
}
