using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The buildings of the truck yard: halls with coloured doors, ribbed containers and cranes.</summary>
static class Yard
{
    static readonly Paint[] Boxes = [Coral, Teal, Yellow, Navy, Orange, Green];

    /// <summary>
    /// The logistics centre: a hall with numbered doors, and a glass office on its roof. Every level adds a storey to the office and makes the
    /// antenna longer.
    /// </summary>
    public static void Centre(Clay lot, int level)
    {
        lot.Paved(24, 24, Apron, ApronJoint, 6);
        var hall = lot.On(0, -3.6);
        hall.Shell(Cream, 21, 3.6, 13, .12).At(0, 3.6).Parapet(Orange, FlatRoof, 21, 13, .45);
        for (int i = 0; i < 6; i++) hall.At(i * 3.3 - 8.2, .1, 6.5).RollerDoor(Boxes[i], 2.5, 2.4).At(0, 2.6, .1).Text((i + 1).ToString(), .7, Ink, .06);
        var back = hall.At(0, .1, -6.5, 180);
        back.GlassDoor().At(0, 2.2, .3).Box(Orange, 3.4, .2, 1, .05);
        foreach (var side in back.Sides) side.At(6, 1.3).Windows(3, 2.4, 1.2, 1.1);
        foreach (var side in hall.Sides) side.At(10.5, 1.4, 0, 90).Windows(5, 2.4, 1.2, 1.1);
        var office = hall.At(-4, 3.6, -.6);
        int floors = 1 + level;
        for (int i = 0; i < floors; i++)
        {
            var floor = office.At(0, i * 1.8);
            floor.Box(Glass.Rising(DarkGlass.Colour, 0, 1.4), 8, 1.4, 7, .1).At(0, 1.35).Box(i % 2 == 0 ? White : Orange, 8.6, .45, 7.6, .1);
        }

        office.At(0, floors * 1.8).On(-2, 1).Dish(1).On(4.4, -2).Mast(3 + level);
        hall.At(8.4, 3.7, 4).FanBox(1.6).On(-2.4, 0).FanBox(1.6);
        for (int i = 0; i < 12; i++) hall.At(2.8 + i % 4 * 1.8, 3.66, i / 4 * 2.1 - 4.4).SolarPanel();
        hall.At(-4, 3.66, 4.8).FlowerBed(8, 1.2, 30, Yellow, White, Rose);
        for (int i = 0; i < 5; i++) lot.At(3.4 + i % 3 * 1.5 + i / 3 * .75, .05 + i / 3 * 1.42, 8.6).Container(Boxes[i], 3.9);
        lot.On(-9, 8).Barrels();
        lot.On(-3, 7.6, 190).Person(7);
        foreach (var side in lot.Sides) side.On(11.2, 11).Floodlight(7);
    }

    /// <summary>A marked stand for a truck. Trucks drive in at one end and out at the other.</summary>
    public static void Stand(Clay lane)
    {
        var lot = lane.Turned(180);
        lot.Paved(6, 12, Apron, ApronJoint, 6);
        foreach (var side in lot.At(0, .045).Sides) side.On(2.6, 0).Patch(Yellow, .14, 10.6);
    }

    /// <summary>
    /// The numbers of the stands. They belong to the yard's paving, so that all stands can use the same model. The meadow of a stand that is
    /// still to be built covers its number.
    /// </summary>
    public static void StandNumbers(Clay world)
    {
        for (int stand = 0; stand < RoadPlan.TruckStands; stand++) world.At(44, .046, RoadPlan.TruckStand(stand), 90).GroundText($"{stand + 1}", 2.2, Mark);
    }

    public static void PlannedStand(Clay lane) => lane.Turned(180).Plot(5, 10.6);

    /// <summary>
    /// The contract bureau, which has the orders of restaurants and shops, and the trips for trucks. A giant letter stands on its roof, and
    /// glass tubes for letters run down its side walls.
    /// </summary>
    public static void Bureau(Clay lot, int level)
    {
        lot.Plaza(18, 18);
        var house = lot.At(0, .08, -2.2);
        int floors = 1 + level;
        house.Storeys(Butter, GreenRoof, Outline.Rectangle(13.6, 8.6, 1.6, 5), floors, 1.9, Plum);
        foreach (var (wall, length) in house.Walls(13.6, 8.6).All) wall.WindowRows(floors, 1.9, (int)(length / 2) - 1, 1.85, .95, 1.05, frame: White);
        var porch = house.On(0, 4.6);
        porch.Box(Trim, 4.4, 3.3, 1.6, .1).At(0, .15, .8).GlassDoor();
        porch.At(0, 2.3, .82).Text("JOBS", .75, Plum, .1);
        double top = floors * 1.9;
        Letter(house.At(0, top + .1, 0).Scaled(1.5 + level * .12));
        foreach (var side in house.At(0, top).Sides)
            side.Tube(Glass, .32, (3.4, 0, -2), (3.4, 1.5, -2), (5.4, 1.5, -2), (6.4, 1.1, -2), (6.9, .2, -2), (6.9, -top + .4, -2));
        for (int i = 0; i < 5; i++) lot.On(i * 1.5 - 3, 5.4 + i % 2, i * 70).Person(i);
        foreach (var side in lot.Sides) side.On(6.4, 7).FlowerBed(3, 1.4, 26, Lilac, Yellow, White).On(1.6, -3).Lamp();
    }

    /// <summary>An envelope with a heart as its seal.</summary>
    static void Letter(Clay roof)
    {
        var letter = roof.At(0, .35).Tilted(-12);
        roof.Cylinder(DarkMetal, .3, .5, sides: 10);
        letter.Box(White, 2.8, 1.8, .22, .05);
        letter.At(0, 0, .12).Upright.Solid(Trim.Mixed(DarkPlaza, .5), Outline.Polygon(0, 1, (-1.35, 1.75), (0, .7), (1.35, 1.75)), (0, 0), (0, .06));
        letter.At(0, .45, .2).Scaled(.36).Do(seal => GiantThings.Heart(seal, Red.Glossy(.4)));
    }

    /// <summary>A storage hall with an arched roof and large doors, and goods in front. Its number decides its colour.</summary>
    public static void Storage(Clay lot, int number)
    {
        lot.Paved(18, 18, Apron, ApronJoint, 6);
        var paint = Boxes[(number - 1) % Boxes.Length];
        var hall = lot.On(0, -1.8);
        hall.Shell(Cream, 15.6, 3.4, 12.6, .12);
        hall.At(0, 3.2).ArcRoof(paint.Glossy(.25), 16.4, 13.8, .1, 3.6, .1, .35);
        foreach (var side in hall.Sides) side.At(7.8, 3.3, 0, 90).Upright.Solid(Cream, Outline.Polygon(0, 1, (-6.3, 0), (6.3, 0), (4.4, 1.1), (2, 1.65), (-2, 1.65), (-4.4, 1.1)), (0, -.25), (0, 0));
        foreach (double x in (double[])[-4.6, 0, 4.6]) hall.At(x, .1, 6.3).RollerDoor(paint, 3.2, 2.6);
        var walls = hall.At(0, .1).Walls(15.6, 12.6);
        foreach (var (wall, length) in (Wall[])[walls.Right, walls.Back, walls.Left])
        {
            wall.RollerDoor(paint, 3, 2.5);
            foreach (var side in wall.Sides) side.At(length * .31, 1.3).Windows(2, 1.8, 1.1, 1.1);
        }

        foreach (var wall in (Wall[])[walls.Right, walls.Left]) wall.Clay.At(0, 3.2).Text(number.ToString(), 1.2, paint, .12);
        foreach (var side in hall.At(0, 3.2).Sides) side.On(7, 0).ArcRoof(Trim, .9, 13.9, .1, 3.6, .1, .42);
        for (int i = -1; i <= 1; i++) hall.At(i * 4, 4.85).Slab(Trim, 2.2, .75, 4.4, .4, .08).At(0, .1).Slab(PaleGlass, 1.8, .72, 4, .3, .1);
        for (int i = 0; i < 6; i++) lot.At(i % 3 * 1.25 - 7.4, .05 + i / 3 * .75, 6.4 + i % 2 * .3, i * 7).Box(i % 2 == 0 ? Wood : Boxes[i], 1.1, .75, 1, .04);
        lot.On(3, 6.6, 140).Forklift(paint);
        lot.On(6, 7, 200).Person(7);
    }

    public static void PlannedStorage(Clay lot) => lot.Plot(16, 16);

    /// <summary>The unloading station: a crane on legs over the places where delivery trucks leave their boxes.</summary>
    public static void Unloading(Clay lot, int level)
    {
        lot.Paved(42, 24, Apron, ApronJoint, 6);
        for (int i = 0; i < level * 4; i++)
        {
            var (along, forwards) = UnloadingPlan.Place(i);
            var place = lot.At(along, .045, forwards);
            place.Patch(Yellow.Mixed(Apron, .2), 3, 3).At(0, .002).Patch(Apron, 2.6, 2.6);
        }

        var crane = lot.On(1, -.6);
        foreach (var side in crane.Sides)
            foreach (double z in (double[])[-5, 5]) side.On(15.4, z).Box(Coral, .9, 7, .9, .08).Box(DarkMetal, 1.3, .6, 1.8, .08);
        foreach (double z in (double[])[-5, 5]) crane.At(0, 7, z).Box(Coral, 32, 1, .9, .1);
        foreach (var side in crane.Sides) side.At(15.4, 7).Box(Coral, .9, .9, 10, .08);
        var trolley = crane.At(-5, 7.9).Part("trolley");
        trolley.Box(Yellow, 2, .5, 11, .08).At(0, .4).Box(White, 1.7, 1, 1.7, .1).At(0, .3, .86).Panel(Glass, 1.3, .5);
        var hook = trolley.Part("hook");
        foreach (var side in hook.Sides) side.At(.5, -3).Cylinder(DarkMetal, .05, 3, sides: 5, bevel: 0);
        hook.At(0, -3.3).Box(DarkMetal, 1.6, .3, 1, .05);
        UnloadingHouses.Build(lot.On(0, -8.8), level);
        lot.On(19.6, 11).Floodlight(7.5).On(-39, 0).Floodlight(7.5);
        lot.On(-14, -3, 160).Person(7);
        lot.On(16, 9, 250).Forklift(Yellow);
    }

    /// <summary>The garage for trucks in reserve: a row of gates under arched roofs, and a moon on top.</summary>
    public static void Garage(Clay lot, int level)
    {
        lot.Paved(18, 18, Apron, ApronJoint, 6);
        int bays = 2 + level;
        double bay = 16.0 / bays;
        for (int i = 0; i < bays; i++)
        {
            var hall = lot.On((i - (bays - 1) / 2.0) * bay, -2.2);
            hall.Shell(Cream, bay - .1, 3.4, 12, .08).At(0, 3.3, 0, 90).ArcRoof(Boxes[i % 6].Glossy(.2), 12.6, bay, 0, 2, 0, .25);
            hall.At(0, .1, 6).RollerDoor(Boxes[i % 6], bay - 1.1, 2.7);
            hall.At(0, 1.4, -6, 180).Window(1.2, 1);
        }

        foreach (var side in lot.Sides) side.At(8, 1.4, -2.2, 90).Windows(4, 2.6, 1.2, 1);
        var moon = lot.At(0, 4.6, -2).Scaled(1.3);
        moon.Cylinder(DarkMetal, .18, 1, sides: 8);
        moon.At(0, 1).Upright.Floating(Yellow.Glowing(.25), Outline.Through(Crescent()), (.05, -.2), (0, -.15), (0, .15), (.05, .2));
        lot.On(-7.6, 7.4).Barrels();
        lot.On(7, 7, 200).Person(7);

        static IEnumerable<System.Numerics.Vector2> Crescent()
        {
            for (int i = 0; i <= 12; i++) yield return new System.Numerics.Vector2(0, 1.1f) + Outline.OnCircle(.2 + i * .6 / 12) * 1.1f;
            for (int i = 11; i > 0; i--) yield return new System.Numerics.Vector2(.42f, 1.1f) + Outline.OnCircle(.27 + i * .46 / 12) * .93f;
        }
    }

    /// <summary>
    /// The site of the garage before it is built: a crane, a digger and a concrete mixer. The game turns a digger about the digger's own z
    /// axis, so this axis points up.
    /// </summary>
    public static void PlannedGarage(Clay lot)
    {
        lot.Slab(Kerb, 17.4, .05, 17.4, 1.2, .02).Slab(Gravel, 16.8, .06, 16.8, .9, .02);
        lot.On(-2, -3).Box(Stone, 7, .5, 6, .05).At(0, .5).Scaffold(6.6, 3.6, 5.6);
        foreach (double x in (double[])[-4.6, -2, .6]) lot.At(x, .5, -3).Block(Cream, .5, 2.6, .5);
        lot.On(-5.6, 4.6).Heap(Sand, 1.7);

        lot.On(5.6, -5.4).Box(Stone, 1.8, .4, 1.8).At(0, .3).Lattice(.6, 8.4);
        var crane = lot.At(5.6, 8.9, -5.4).Tilted(-90).Part("crane").Tilted(90);
        crane.Box(Yellow, .9, .9, .9, .08).At(0, .4, .46).Panel(Glass, .6, .4);
        crane.At(0, .7, -2.6).Tilted(90).Lattice(.42, 9.4);
        crane.At(0, .7, -2.2).Box(Stone, .8, .8, .9);
        var hook = crane.At(0, .6, 6.2).Tilted(90).Part("hook").Tilted(-90);
        hook.At(0, -3.4).Cylinder(DarkMetal, .035, 3.4, sides: 4, bevel: 0).At(0, -.35).Box(Red, .35, .4, .3, .06);

        var digger = lot.At(1.4, .75, 4.6).Tilted(-90).Part("excavator").Tilted(90);
        foreach (var side in digger.At(0, -.75).Sides) side.On(.62, 0).Box(Rubber, .42, .55, 2.2, .16);
        digger.At(0, -.15).Box(Yellow.Glossy(.3), 1.4, .7, 1.9, .12).At(.3, .65, .3).Box(Glass, .75, .75, .9, .06).At(0, .72).Box(Yellow, .85, .1, 1, .04);
        var arm = digger.At(-.35, .4, .9).Part("excavator arm");
        arm.Tube(Yellow, .15, (0, 0, 0), (0, 1.5, 1.1), (0, 1.1, 2.3));
        arm.At(0, 1.1, 2.3).Part("excavator bucket").At(0, -.75, .1).Box(DarkMetal, .7, .6, .6, .12);

        var lorry = lot.On(6.2, 2.2, 200).Part("cement lorry");
        foreach (var side in lorry.Sides)
            foreach (double z in (double[])[-1.5, -.8, 1.3]) side.At(.55, .3, z).Wheel(.3, .24);
        lorry.At(0, .4).Box(DarkMetal, 1, .2, 4.2, .04).At(0, .1, 1.5).Box(Orange.Glossy(.4), 1.25, 1.15, 1.1, .14).At(0, .55, .56).Panel(Glass, 1, .45);
        var drum = lot.On(6.2, 2.2, 200).At(0, 1.25, -.55).Tilted(-70).Part("cement mixer");
        drum.At(0, -1.2).Lathe(White, 14, (.3, 0), (.68, .6), (.72, 1.2), (.34, 2.3), (.28, 2.3));
        for (int i = 0; i < 3; i++) drum.Turned(i * 120).At(0, -.3, .66).Tilted(0, 20).Block(Orange, .16, .9, .08);
    }
}

public sealed partial class Clay
{
    /// <summary>A ribbed container, whose length runs from back to front.</summary>
    public Clay Container(Paint paint, double length = 3.5, double width = 1.36, double height = 1.42)
    {
        Box(paint.Glossy(.15), width, height, length, .04);
        if (Far) return this;
        int ribs = (int)(length / .35);
        foreach (var side in Sides)
            for (int i = 0; i < ribs; i++) side.At(width / 2, .12, .25 - length / 2 + i * (length - .4) / ribs).Block(paint.Glossy(.15), .05, height - .24, .14);
        return this;
    }

    public Clay Forklift(Paint paint)
    {
        foreach (var side in Sides)
            foreach (double z in (double[])[-.45, .45]) side.At(.38, .2, z).Wheel(.2, .16);
        At(0, .2).Box(paint.Glossy(.4), .8, .5, 1.3, .08);
        foreach (var side in Sides)
        {
            side.At(.3, .1, .75).Block(Paints.DarkMetal, .08, 1.6, .1);
            side.At(.22, .12, 1.1).Block(Paints.DarkMetal, .12, .05, .7);
            side.At(.34, .7, -.3).Block(Paints.DarkMetal, .06, .85, .06);
        }

        At(0, .17, 1.1).Box(Paints.Wood, .8, .6, .7);
        At(0, 1.5, -.1).Box(paint, .8, .07, .9, .03);
        return this;
    }
}
