namespace Ostrevia.Game;

/// <summary>What departures and arrivals both ask of the runways.</summary>
static class ChainRunways
{
    /// <summary>Free and suitable. An aircraft that suits neither runway may take the left one: waiting, it would block the airport for ever.</summary>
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
