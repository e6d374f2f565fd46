namespace Ostrevia.Game;

/// <summary>The two runways, and who occupies them.</summary>
public interface IRunwaysSystem
{
    /// <summary>The first that is built, not being upgraded and not occupied.</summary>
    bool TryGetFreeRunway(out int runwayIndex, out int runwayLevel);

    Runway? GetRunway(int index);
    Runway? GetRunwayByTransport(KeyObject keyObject);

    /// <summary>True when either runway serves such an aircraft.</summary>
    bool AllowsRunwayToStartFlight(Entity aircraft);

    bool IsRunwaySuitableForAircraft(int runway, Entity aircraft);

    /// <summary>The right runway before the left one, built or not.</summary>
    Runway? GetLastPotentialRunwayForAircraft(Entity aircraft);

    /// <summary>-1 for a runway that is not built.</summary>
    int GetRunwayLevel(int runwayNumber);

    Entity? GetRunwayNextLevelEntity(int runwayNumber);
}
