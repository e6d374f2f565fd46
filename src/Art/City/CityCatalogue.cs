/*
 * Fills the catalogue with the models of the city when its constructor calls AddCity. Each entry
 * joins a ground size in tiles and a drawing method to entity numbers, and the position of a
 * number in its list is its level. The two City helpers pass their entries on to Levels, which
 * stores one recipe for each number. No model is drawn here: the recipes only keep the methods for
 * later. A number may occur just once in the whole catalogue, because adding a name twice throws.
 */
namespace Ostrevia.Art;

sealed partial class Catalogue
{
    void AddCity()
    {
        // Entity 18 is level 1, 5301 level 2 and 5302 level 3. The loop does by hand what Levels
        // does, because Levels takes one method and these houses have four forms each.
        int[] cottages = [18, 5301, 5302];
        Action<Clay, int>[] forms = [Cottages.Long, Cottages.Winged, Cottages.Bungalow, Cottages.Steep];
        for (int i = 0; i < cottages.Length; i++)
        {
            // The copy is needed because the lambdas run after the loop has ended. Had they used i
            // itself, they would all see its last value, 3.
            int level = i + 1;
            Add(cottages[i], Building(Site.City, 1, 1, [.. forms.Select(form => (Action<Clay>)(lot => form(lot, level)))], HouseColours));
        }

        // The order of the numbers matters here and below: swapping two of them swaps the levels
        // at which they are drawn.
        City(1, 1, Flats.LilacHouse, 5303, 5304, 5305);
        City(2, 1, Flats.TerracedRow, 5306, 5307, 5308);
        // Calls Levels directly, since City would set the plain white pair instead of the house
        // colours.
        Levels(Site.City, 2, 2, Flats.GardenFlats, HouseColours, 5309, 5310, 5311);
        Levels(Site.City, 2, 2, Flats.RiversideFlats, HouseColours, 5312, 5313, 5314);
        Levels(Site.City, 2, 2, Flats.CornerTower, HouseColours, 5315, 5316, 5317);
        Levels(Site.City, 3, 3, Flats.SkyResidence, HouseColours, 5318, 5319, 5320);

        City(1, 1, Shops.Diner, 56, 5401, 5402);
        City(1, 1, Shops.FlowerStall, 5403, 5404, 5405);
        City(1, 1, Shops.Bakery, 5406, 5407, 5408);
        City(2, 1, Shops.Bookshop, 5409, 5410, 5411);
        City(2, 2, Shops.Cinema, 5412, 5413, 5414);
        City(2, 2, Shops.SportsHall, 5415, 5416, 5417);
        City(3, 3, Shops.DepartmentStore, 5418, 5419, 5420);

        City(2, 2, Merchants.Italian, 119);
        City(2, 2, Merchants.Furniture, 226);
        City(2, 2, Merchants.CoffeeHouse, 5451);
        City(2, 1, Merchants.Tailor, 5452);
        City(2, 2, Merchants.HarbourGrill, 5453);
        City(2, 2, Merchants.ChocolateHouse, 5454);
        City(2, 2, Merchants.RadioWorkshop, 5455);
        City(3, 3, Merchants.SilkGallery, 5456);

        City(2, 2, Works.CanteenKitchen, 5501, 5502);
        City(2, 2, Works.BrickYard, 5503, 5504);
        City(2, 2, Works.WeavingMill, 5505, 5506);
        City(2, 2, Works.SoundWorks, 5507, 5508);
        City(2, 2, Works.FirstAidWorks, 5509, 5510);
        City(2, 2, Works.TravelSchool, 5521, 5522, 5523);
        City(2, 2, Works.EngineeringCollege, 5524, 5525, 5526);
        City(2, 2, Works.MedicalSchool, 5527, 5528, 5529);

        City(1, 1, Power.WindTurbine, 86, 5541, 5542);
        City(2, 1, Power.SunField, 5543, 5544, 5545);
        City(2, 2, Power.Biogas, 5546, 5547);
        City(3, 3, Power.WarmSpring, 5548, 5549);
        City(4, 3, Power.SunTower, 5550, 5551);

        City(3, 3, Parks.Central, 64);
        City(1, 1, Parks.LittleFountain, 5561);
        City(2, 1, Parks.Playground, 5562);
        City(2, 2, Recycling.WhaleFountain, 7870);
        City(2, 2, Recycling.BearGarden, 7871);
        City(1, 1, Sights.Monument, 5563);
        City(2, 2, Parks.RoseGarden, 5564);
        City(1, 1, Sights.ClockTower, 5565);
        City(2, 2, Sights.Stage, 5566);
        City(2, 2, Sights.Observatory, 5567);
        City(2, 2, ScienceCamp.Orrery, 8140);
        City(1, 1, ScienceCamp.WavingRobot, 8141);
        City(3, 3, Sights.AviationMuseum, 5568);
        City(4, 3, Parks.BotanicalGarden, 5569);
        City(3, 3, Sights.GreatWheel, 5570);
        City(2, 2, BusinessCamp.PiggyBank, 7552);
        City(2, 2, WiseOwl.Build, 8602);

        City(1, 1, Civic.BusStop, 2373);
        City(3, 3, CityHall.Build, 1, 5571, 5572, 5573, 5574, 5575);
        // These two have their origin at another corner of their ground. The middle of this one
        // lies one tile towards +x and -z, while a city building of 3 by 3 has it one tile towards
        // -x and +z.
        Levels(Site.TaxOffice, 3, 3, Civic.TaxOffice, Plain, 2361, 5576, 5577, 5578);
        Levels(Site.BusStation, 3, 7, Civic.BusStation, Plain, 75, 5579, 5580, 5581);

        City(3, 3, Outskirts.Mall, 2643);
        City(3, 3, Outskirts.SmallRefinery, 2652);
        City(3, 3, Outskirts.CarPartsFactory, 2653);
        City(3, 3, Outskirts.GasStation, 2654);
        City(3, 3, Outskirts.DesignOffice, 2655);
        City(3, 3, Outskirts.ToolFactory, 2656);
        City(3, 3, Outskirts.Laboratory, 2657);
        City(3, 3, Outskirts.Dormitory, 2659);
    }

    void City(int width, int length, Action<Clay, int> method, params int[] levels) => Levels(Site.City, width, length, method, Plain, levels);
    /// <summary>
    /// For methods that know no level. It takes a single number, and the lambda with two parameters
    /// selects the overload above, which passes level 1 that is then dropped.
    /// </summary>
    void City(int width, int length, Action<Clay> method, int entity) => City(width, length, (clay, _) => method(clay), entity);
}
