/*
 * Builds two indexes in the constructor, from flight to aircraft and from aircraft to flights, and
 * fills both from the same pairs, so that later questions in either direction are plain lookups.
 */
namespace Ostrevia.Game;

/// <summary>Tells which aircraft may fly a flight: those that the flight lists. A flight without a list is open to every aircraft.</summary>
public sealed class AircraftsFlightContainer
{
    readonly Dictionary<Entity, List<Entity>> _aircraftsToFlights = [];
    readonly Dictionary<Entity, List<Entity>> _flightToAircrafts = [];

    public AircraftsFlightContainer(List<Entity> flights, List<Entity> aircrafts)
    {
        // These keys must exist before the flights are read: Checked recognises an aircraft by
        // them, and the loop below adds flights to their lists. A repeated aircraft makes Add
        // throw.
        foreach (var aircraft in aircrafts) _aircraftsToFlights.Add(aircraft, []);
        foreach (var flight in flights)
        {
            var listed = flight.Get<ItemsGroup>()?.Items.ConvertAll(item => item.GameItem);
            // With aircraft A and B, a flight that lists only A gets [A]; a flight whose list is
            // missing or empty gets its own new list [A, B].
            List<Entity> allowed = listed is { Count: > 0 } ? listed.ConvertAll(aircraft => Checked(flight, aircraft)) : [.. aircrafts];
            _flightToAircrafts.Add(flight, allowed);
            foreach (var aircraft in allowed) _aircraftsToFlights[aircraft].Add(flight);
        }
    }

    public List<Entity> GetAircraftsByFlight(Entity? flight) => Find(_flightToAircrafts, flight, "No aircrafts for  flight");

    public List<Entity> GetFlightsByAircraft(Entity? aircraft) => Find(_aircraftsToFlights, aircraft, "No flights for aircraft ");

    /// <summary>
    /// An unknown flight gives false, after Find has logged an error.
    /// </summary>
    public bool MayFly(Entity aircraft, Entity flight) => GetAircraftsByFlight(flight).Contains(aircraft);

    static List<Entity> Find(Dictionary<Entity, List<Entity>> index, Entity? entity, string complaint)
    {
        if (entity is null) return [];
        // Hands out the stored list itself, so a caller that changes it changes the index.
        if (index.TryGetValue(entity, out var found)) return found;
        Log.Error(complaint + entity.Id);
        return [];
    }

    Entity Checked(Entity flight, Entity? aircraft) =>
        aircraft is not null && _aircraftsToFlights.ContainsKey(aircraft) ? aircraft
        : throw new InvalidDataException($"Flight {flight} lists {aircraft?.ToString() ?? "an unknown entity"}, which is no aircraft.");
}
