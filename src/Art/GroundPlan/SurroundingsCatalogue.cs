/*
 * Fills the catalogue with recipes for the ground and for the scenery around the city. Each recipe
 * joins a name to the methods that shape the model in clay. Surroundings asks for many of these
 * models by the same names, so a name must change in both places.
 */
using Ostrevia.Engine;

namespace Ostrevia.Art;

sealed partial class Catalogue
{
    /// <summary>
    /// The river is at most about 12.3 wide at the bridges, so 19 reaches over both banks.
    /// </summary>
    const float BridgeLength = 19;

    void AddSurroundings()
    {
        // Built in coordinates of the world, so Surroundings places it at 0, 0, like the tracks,
        // depot and harbour.
        Ground("paving", Paving.All);
        Ground("tracks", Railway.Tracks);
        Ground("own lawn", Gardens.OwnLawn);
        Ground("forest track", Paving.ForestTrack);
        Ground("MainRoad", tile => Roads.MainRoad(tile, west: false, east: false));
        Ground("MainRoadWest", tile => Roads.MainRoad(tile, west: true, east: false));
        Ground("MainRoadEast", tile => Roads.MainRoad(tile, west: false, east: true));
        Ground("MainRoadWestEast", tile => Roads.MainRoad(tile, west: true, east: true));

        Scenery("bridge", river => Roads.Bridge(river, BridgeLength));
        Scenery("rail bridge", river => Railway.Bridge(river, BridgeLength));
        Scenery("single crossing", ground => Railway.LevelCrossing(ground, 3));
        // The gap between the two lines widens the single crossing's 3 to 3 + 3.4 = 6.4.
        Scenery("double crossing", ground => Railway.LevelCrossing(ground, 3 + RailPlan.LeftLine - RailPlan.RightLine));
        Scenery("promenade", bank => Gardens.Promenade(bank, 0), bank => Gardens.Promenade(bank, 1));
        Scenery("fountain garden", Gardens.FountainGarden);
        Scenery("car park", Gardens.CarPark);
        Scenery("grove", Gardens.Grove);
        Scenery("windsock", AirportFittings.Windsock);
        Scenery("helipad", AirportFittings.Helipad);
        Scenery("fuel tanks", AirportFittings.FuelTanks);
        Scenery("depot", YardFittings.Depot);
        Scenery("harbour", Harbour.Quays);
    }

    /// <summary>Adds a piece of ground. It is flat and evenly lit, so its long edges need not be cut into shorter ones.</summary>
    void Ground(string name, Action<Clay> method) => _recipes.Add(name, new([method], Plain, Reach: 0.001f, Edge: 10_000) { Shadow = Shadow.None });

    /// <summary>
    /// The order of the methods gives the form numbers, from 0.
    /// </summary>
    void Scenery(string name, params Action<Clay>[] forms) => _recipes.Add(name, new(forms, Plain, Reach: 1.5f, Edge: 6));
}
