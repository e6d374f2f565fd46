using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Chooses new guests at random, and creates and removes their map objects.</summary>
public interface IGuestAircraftGenerator
{
    /// <summary>Chooses a guest. Null while no runway suits any guest.</summary>
    GuestAircraft? Produce();

    /// <summary>Creates the key object of a guest. At first the guest is below the ground, where the player cannot see it.</summary>
    void Load(GuestAircraft aircraft);

    void Demolish(GuestAircraft aircraft);
}

public sealed class GuestAircraftGenerator(IDb db, IMapObjectSystem map, IRunwaysSystem runways, Stage stage) : IGuestAircraftGenerator
{
    static readonly Vector3 BelowTheGround = new(0, -25, 0);

    public GuestAircraft? Produce()
    {
        var flights = db.GetEntitiesByTagId(GameConst.FLIGHT_TAG_ID);
        var kinds = db.GetEntitiesByTagId(GameConst.GUEST_AIRCRAFT_TAG_ID).FindAll(runways.AllowsRunwayToStartFlight);
        if (flights.Count == 0 || kinds.Count == 0) return null;

        var flight = flights.Random(stage.Random);
        return new(kinds.Random(stage.Random), flight);
    }

    public void Load(GuestAircraft aircraft)
    {
        aircraft.KeyObject = map.AddVirtual(aircraft.AircraftEntity, BelowTheGround);
        aircraft.KeyObject.MapObject!.Transform.Name = $"[GuestPlane:{aircraft.AircraftEntity.Name}]";
    }

    public void Demolish(GuestAircraft aircraft) => map.Remove(aircraft.KeyObject);
}
