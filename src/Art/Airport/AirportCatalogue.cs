/*
 * Ties the entity numbers of the airport and its yard to the methods that shape their models.
 * AddAirport covers the terminal, the airfield's buildings, the stands and the runways, and
 * AddYard covers the yard, the oil works, the camps and the toy factories. Both hand a builder
 * method to a helper together with its numbers, or a lambda where the builder needs more than the
 * clay, such as a section number or a runway. A number that moves to another call therefore gets
 * another model.
 */
namespace Ostrevia.Art;

sealed partial class Catalogue
{
    void AddAirport()
    {
        Levels(Site.Yard, 3, 4, Terminal.Hall, Plain, 69, 5601, 5602, 5603);
        (int Planned, int[] Levels)[] sections = [(73, [190, 202, 203, 204]), (199, [191, 205, 206, 207]), (200, [192, 208, 209, 210]), (201, [193, 211, 212, 213]), (1385, [1386, 1387, 1388, 1389])];
        for (int i = 0; i < sections.Length; i++)
        {
            // Each pass has its own copy for the lambda below. The lambda would share a captured i
            // with all passes, and i ends at 5. Section 1 is entity 73 while planned, and then
            // 190, 202, 203 and 204.
            int number = i + 1;
            Single(Site.Yard, 3, 4, Terminal.Planned, sections[i].Planned);
            Levels(Site.Yard, 3, 4, (clay, level) => Terminal.Section(clay, number, level), Plain, sections[i].Levels);
        }

        Levels(Site.City, 3, 3, Airfield.ControlTower, Plain, 70, 5604, 5605, 5606, 5607, 5608);
        Single(Site.Middle, 3, 3, Airfield.Radar, 129);
        Single(Site.Yard, 3, 3, Airfield.Hangar, 21);
        Single(Site.Yard, 3, 3, Airfield.PlannedHangar, 78, 1146);
        Levels(Site.Yard, 3, 3, Airfield.ReserveHangar, Plain, 79, 5613, 5614);
        Single(Site.City, 2, 2, Airfield.ServiceYard, 81);
        Single(Site.Yard, 3, 4, Airfield.PlannedParking, 74, 217, 219, 221, 603);
        Numbered(Site.Yard, 3, 4, Airfield.BusParking, 5609, 5610, 5611, 5612, 604);

        Single(Site.Middle, 4, 4, Stands.Stand, 71, 356, 358, 360, 362, 1391, 2357, 2358, 2359, 2360);
        Single(Site.Middle, 4, 4, Stands.Planned, 72, 357, 359, 361, 1390);

        Flat(76, Runways.PlannedRunway, isOutline: true);
        // The row is the runway and the place in it is the level, both from 0, so the order
        // decides the painted names and the length. The last two of each row are long.
        int[][] runways = [[77, 127, 197, 1370], [223, 224, 225, 1371]];
        // Entity 197 has row 0 and place 2, so its model is Runway(clay, 0, 2), and its picture
        // RunwayEnd(clay, 0, 2) has 2 + 2 * 2 = 6 lamps on each side.
        foreach (var (runway, levels) in runways.Index())
            foreach (var (level, entity) in levels.Index())
                Flat(entity, clay => Runways.Runway(clay, runway, level), forPictures: clay => Runways.RunwayEnd(clay, runway, level));

        // The apron's taxiway has several entities, for short and long runways. They look alike: each runway's model has its own taxiways.
        foreach (int taxiway in (int[])[377, 378, 379, 380, 381, 1523, 1524, 1525, 1526]) Flat(taxiway, Runways.Taxiway);
    }

    /// <summary>
    /// A planned building has the same site and measures as the finished one, as with 2 and 1 for
    /// both kinds of stand, so a change of size belongs in both calls.
    /// </summary>
    void AddYard()
    {
        Levels(Site.Middle, 4, 4, Yard.Centre, Plain, 83, 5621, 5622, 5623, 5624);
        Single(Site.Middle, 2, 1, Yard.Stand, 104, 5625, 5626, 5627, 5628, 5629, 5630, 5631);
        Single(Site.Middle, 2, 1, Yard.PlannedStand, 106, 364, 366, 368, 370, 372, 374);
        Levels(Site.Middle, 3, 3, Yard.Bureau, Plain, 111, 150, 5632, 5633);
        Numbered(Site.Yard, 3, 3, Yard.Storage, 109, 286, 287, 727);
        Single(Site.Yard, 3, 3, Yard.PlannedStorage, 108, 285, 382, 383, 384);
        Levels(Site.Middle, 4, 7, Yard.Unloading, Plain, 107, 1594, 1595, 1596);
        Levels(Site.Yard, 3, 3, Yard.Garage, Plain, 678, 5634, 5635);
        Single(Site.Yard, 3, 3, Yard.PlannedGarage, 110);

        Levels(Site.Yard, 4, 4, Oil.Refinery, Plain, 125, 5641, 5642, 5643, 5644, 5645, 5646);
        Single(Site.Middle, 3, 3, Oil.Derrick, 126);

        Single(Site.Middle, 5, 8, Festival.Square, 1979);
        Single(Site.Middle, 5, 8, ScienceCamp.Build, 2202);
        Single(Site.Middle, 5, 8, BusinessCamp.Build, 2809);

        // The ground of the recycling camp also covers the places of the toy factories. The camp counts as paving, so only its avenue takes
        // taps, and taps on the factories reach the factories.
        Add(2002, Building(Site.Middle, 5, 8, [Recycling.Camp], Plain) with { IsPaving = true });
        Levels(Site.Yard, 4, 5, Recycling.Factory, Plain, 1980, 7810, 7811);
        Single(Site.Yard, 4, 5, Festival.PlannedFactory, 1981);
        Levels(Site.Yard, 4, 5, Recycling.ToyFactory, Plain, 1982, 7812);
    }
}
