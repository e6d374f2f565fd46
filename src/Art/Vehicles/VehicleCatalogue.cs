/*
 * Registers the recipes for vehicles, people, street tiles, leisure items and scaffolds in the
 * catalogue. A recipe joins one or more modelling methods with a list of colour pairs, and is
 * filed either under an entity number through Add or under a name in _recipes. The helpers at the
 * end differ in how they spread colours: Vehicles gives every entity its own fixed pair, while
 * Traffic gives a single entity the whole list of car colours.
 */
using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

sealed partial class Catalogue
{
    /// <summary>
    /// Shared by the wagons and by all that goes through Traffic, so a change here recolours both.
    /// </summary>
    static readonly (Paint, Paint)[] CarColours = [(Red, White), (Yellow, White), (Sky, White), (Teal, White), (White, Coral), (Orange, White), (Blue, White), (Mint, White), (Coral, White), (0x5A6680, White)];

    void AddVehicles()
    {
        AddAircraft();
        Vehicles(Lorries.Husky, (100, Orange, White), (5721, Sky, Yellow));
        Vehicles(Lorries.Buffalo, (5722, Teal, Coral), (5723, Green, Butter));
        Vehicles(Lorries.Mustang, (5724, Poppy, Chrome), (5725, Navy, Yellow));
        Vehicles(Lorries.Rhino, (5726, Yellow, Slate), (5727, Plum, Orange));

        Vehicles(Cars.Tanker, (154, White, White));
        Vehicles(Cars.ApronBus, (157, Sky, White));
        Vehicles(Cars.Tug, (163, Yellow, White));
        Vehicles(Cars.Collector, (2371, Teal, White));
        Vehicles(road => Cars.Bus(road), (2372, Red, White));
        // Delivery takes a paint besides the livery, and the lambda fixes it. In these three lines
        // it equals the first colour of the livery.
        Vehicles(road => Cars.Delivery(road, Red), (1437, Red, White));
        Vehicles(road => Cars.Delivery(road, Blue), (1349, Blue, White));
        Vehicles(road => Cars.Delivery(road, Green), (1436, Green, White));
        Add(214, new([Trains.Locomotive], [(Teal, Poppy)]) { Shadow = Shadow.Soft });
        // One entity covers four wagon shapes and ten colour pairs, unlike the locomotive, which
        // has one of each.
        Add(215, new([Trains.Coach, Trains.ContainerWagon, Trains.TankWagon, Trains.TimberWagon], CarColours) { Shadow = Shadow.Soft });
        Traffic(Cars.Small, 160);
        Traffic(Cars.Van, 161);
        Traffic(Cars.Taxi, 164);
        Traffic(Cars.Holiday, 165);
        Traffic(Cars.Cabriolet, 166);
        Traffic(Cars.Pickup, 167);

        (int Entity, Paint Paint)[] gifts = [(1676, Yellow), (1677, Red), (1678, Green), (1679, Blue)];
        foreach (var (entity, paint) in gifts) Add(entity, new([ground => Cars.Gift(ground, paint)], Plain));
        int[] citizens = [2412, 2414, 2415, 2416, 2418, 2419, 2421, 2422];
        for (int i = 0; i < citizens.Length; i++)
        {
            // A for loop has one variable i for all its rounds, so a lambda that captured i would
            // see 8 once the loop is over. The copy keeps the number of this round.
            int who = i;
            Add(citizens[i], Walker(ground => Small.Citizen(ground, who)));
        }

        Add(12, Walker(ground => Small.Citizen(ground, 0)));
        Add(2429, Walker(Small.TaxOfficer));
        Add(2437, Walker(Small.Medic));
        Add(2438, Walker(Small.Tourist));
        Add(2439, Walker(Small.Engineer));
        Add(937, new([Ships.Cargo], Plain, 3.5f, 2.5f));
        _recipes.Add("turntable", new([Stands.Turntable], Plain) { Shadow = Shadow.None });
        _recipes.Add("helicopter", new([Helicopter.Build], [(Sky, Red)]) { Shadow = Shadow.Soft });
    }

    void AddStreets()
    {
        // The names come from Roads.Tiles, so a tile added there is registered without a change
        // here.
        foreach (var (name, method) in Roads.Tiles) _recipes.Add(name, new([method], Plain, 1, (float)Clay.Tile) { Shadow = Shadow.None });
        (Paint, Paint)[] bright = [(Coral, Yellow), (Teal, White), (Blue, White), (Yellow, Coral), (Poppy, Mint), (Orange, Sky)];
        _recipes.Add("balloon", new([Leisure.Balloon], bright) { Shadow = Shadow.Soft });
        _recipes.Add("sailboat", new([Leisure.Sailboat], bright) { Shadow = Shadow.None });
        _recipes.Add("jetty", new([Leisure.Jetty], Plain));
        // Three variants of the spot share one recipe and the six bright pairs.
        _recipes.Add("beach spot", new([spot => Leisure.BeachSpot(spot, 0), spot => Leisure.BeachSpot(spot, 2), spot => Leisure.BeachSpot(spot, 6)], bright));
        _recipes.Add("Lock_territory_icon", new([Small.Padlock], Plain));
        _recipes.Add("bits", new([Small.Bits], Plain));

        (int Width, int Length, int Entity)[] scaffolds = [(1, 1, 411), (2, 1, 412), (2, 2, 413), (3, 3, 414), (4, 3, 415), (5, 8, 416), (4, 7, 465)];
        foreach (var (width, length, entity) in scaffolds)
        {
            // The scaffold is drawn with the measures that Front returns, while Single gets the
            // plain width and length. Both variables belong to one round of the loop, so each
            // lambda keeps its own.
            var (across, deep) = Site.City.Front(width, length);
            Single(Site.City, width, length, lot => Scaffolds.Site(lot, across, deep), entity);
        }
    }

    void Vehicles(Action<Clay> method, params (int Entity, Paint First, Paint Second)[] liveries)
    {
        // Makes one recipe per livery, so that the entity decides the colour: Husky gives 100 in
        // orange and white, and 5721 in sky and yellow, both with the same shape.
        foreach (var (entity, first, second) in liveries) Add(entity, new([method], [(first, second)]));
    }

    void Traffic(Action<Clay> method, int entity) => Add(entity, new([method], CarColours) { Shadow = Shadow.Soft });

    /// <summary>
    /// People get the plain colours, so the differences between them have to come from the method.
    /// </summary>
    static Recipe Walker(Action<Clay> method) => new([method], Plain, 1) { Shadow = Shadow.Soft };
}
