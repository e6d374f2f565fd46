/*
 * Builds the models that stand around the runway, each from its own static method that gets a clay
 * with its origin in the middle of the lot, +z to the front. The methods keep no state: they lay
 * the ground first and then place shapes at offsets from it. Where a level is passed, it decides
 * which parts appear and how large they are. Both hangar methods share Barrel, which draws the
 * hall and leaves its two ends to OpenGate and BackWall, while ControlTower leaves the glass top
 * to Cabin. The part of Clay at the end adds a group of barrels for the hangars.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The buildings around the airfield: control tower, radar, hangars, and yards for service cars and buses.</summary>
static class Airfield
{
    /// <summary>
    /// Holds the same colour value as the private Wall of Terminal. The two are separate fields, so
    /// change both to keep the buildings alike.
    /// </summary>
    static readonly Paint Wall = 0xFBF3E4;

    /// <summary>
    /// The control tower: a slim neck under a glass cabin. It grows with each level, and gains a wing, a gallery, a second wing with a radar, a
    /// second cabin and fins, one after the other.
    /// </summary>
    public static void ControlTower(Clay lot, int level)
    {
        lot.Slab(Lawn, 17.8, .06, 17.8, 1, .03);
        lot.At(0, .05).Slab(Stone, 8, .25, 8, 1.2).On(0, 4).Path(4.8, 1.4);
        var foot = lot.At(0, .25);
        foot.Slab(Wall, 5.4, 2.1, 5, .8, .12);
        foreach (var (wall, _) in foot.Walls(5.4, 5).All) wall.At(0, .75).Windows(3, 1.5, .8, .8);
        foot.At(0, .05, 2.5).Door(Teal, .85, 1.4, Teal);
        foot.Hull(Coral, Outline.Rectangle(5.4, 5, .8, 5), (.02, 1.92), (-.06, 1.96), (-.06, 2.14), (.05, 2.16));
        // Measured from the top of the foot: 7.1 on level 1, 13.6 on level 6. Neck, rings,
        // gallery, cabin and fins are placed from it. The neck needs it above 5.2, or its points
        // at 3 and height - 2.2 would swap their order.
        double height = 5.8 + level * 1.3;
        var neck = foot.At(0, 2);
        neck.Lathe(White.Glossy(.15), 20, (1.75, 0), (1.35, 1), (1.12, 3), (1.12, height - 2.2), (1.5, height - 1), (2.5, height));
        // The whole-number division adds a ring on each odd level from 3 on: two rings on levels 1
        // and 2, three on 3 and 4, four on 5 and 6. They hang down from the top in steps of 1.4,
        // and the highest ends below the place where the neck widens.
        for (int i = 0; i < 1 + (level + 1) / 2; i++) neck.At(0, height - 3.4 - i * 1.4).Lathe(Coral.Glossy(.2), 20, 40, (1.14, 0), (1.18, .05), (1.18, .75), (1.14, .8));
        // From level 5 on the cabin sits 2 higher, which makes room for the second cabin that is
        // put on the neck at height - .1 below.
        Cabin(neck.At(0, height + (level > 4 ? 2 : 0)));
        if (level > 1) foot.On(4.5, -.6).Extension(Wall, Coral, 4, 4, level > 3 ? 2 : 1, 2).Dish(1.1);
        if (level > 2) neck.At(0, 3).Lookout(Teal, 2.1, 1.2);
        if (level > 3) foot.On(-4.5, -.6).Extension(Wall, Coral, 4, 4, 2, 2).At(0, 1.3).Ball(White.Glossy(.3), 1.5, 16);
        if (level > 4) neck.At(0, height - .1).Lookout(Coral, 3.5, 1.8);
        // The fins start 2 below the neck's origin, at the bottom of the foot, and lean in from
        // 4.6 to 2.2 off the axis. They end at height - .2, just under the second cabin, which
        // exists on every level that has fins.
        if (level > 5)
            foreach (var fin in neck.Ring(4, 0, .5)) fin.Tube(Yellow.Glossy(.4), .32, (0, -2, 4.6), (0, 3, 2.9), (0, height * .6, 2.2), (0, height - .2, 3));
        foreach (var corner in lot.Ring(4, 10, .5)) corner.Scaled(.62).RoundTree(level + 3, 0x8CBE5E).On(2, -2).Bush(4, 0x6FAE5C);
        lot.On(-4.6, 4.6).FlowerBed(2.6, 1.2, 22, Rose, Yellow);
        lot.On(4.6, 4.6).FlowerBed(2.6, 1.2, 22, Rose, White);
    }

    /// <summary>
    /// The origin is the middle of the underside. The first number of each pair draws the outline
    /// in, and a negative one pushes it out. So the floor starts with a radius of 2.75 - .25 = 2.5,
    /// the same as the top of the neck.
    /// </summary>
    static void Cabin(Clay floor)
    {
        floor.Floating(White.Glossy(.15), Outline.Circle(2.75, 24), (.25, 0), (0, .12), (0, .42), (.08, .5));
        floor.At(0, .95).Tilted(0).Torus(Metal, 2.65, .045, 24, 4);
        foreach (var post in floor.At(0, .48).Ring(16, 2.65)) post.Block(Metal, .04, .5, .04);
        // The glass leans outwards from 2 to 2.42. The eight posts below follow it a little
        // further out, from 2.02 to 2.45, and share its half step of rotation, so they cover its
        // corners. Change both together.
        floor.Solid(Glass.Rising(DarkGlass.Colour, .45, 2.15), Outline.Circle(2, 8, .5), 20, false, false, (0, .45), (-.42, 2.15));
        foreach (var post in floor.Ring(8, 0, .5)) post.Tube(Trim, .075, (0, .45, 2.02), (0, 2.15, 2.45));
        floor.Floating(White.Glossy(.2), Outline.Circle(2.85, 24), (.3, 2.1), (0, 2.22), (0, 2.42), (.15, 2.52));
        var roof = floor.At(0, 2.5);
        roof.Cylinder(Coral.Glossy(.2), 1.5, .45, sides: 20, bevel: .1);
        roof.At(-.5, .9, -.3).Ball(White.Glossy(.4), .62, 14);
        roof.At(.75, .4, .3).Mast(2.6);
    }

    /// <summary>The radar: a white ball on a little house, and a dish that turns.</summary>
    public static void Radar(Clay lot)
    {
        lot.Slab(Lawn, 17.8, .06, 17.8, 1, .03);
        var house = lot.At(-2.4, .05, -1.6);
        house.Slab(Stone, 7, .2, 7, .6).At(0, .15).Slab(Wall, 5.4, 2.3, 5, .4, .08);
        foreach (var (wall, _) in house.At(0, .9).Walls(5.4, 5).All) wall.Windows(2, 2.2, .8, .8);
        house.At(0, .2, 2.5).Door(Navy, .8, 1.3, Navy);
        house.At(0, 2.4).Cylinder(Coral, 1.9, .5, sides: 18).At(0, 2.6).Ball(White.Glossy(.3), 2.5, 20);
        var mast = lot.On(4.8, 2.6);
        mast.Cylinder(Stone, 1.1, .35, sides: 14).At(0, .3).Lathe(White, 12, (.55, 0), (.35, .6), (.28, 4.4));
        // The head is a named part of its own with its origin on the axis of the mast, so that it
        // can turn without the mast. What should turn must be added to this clay, not to the mast.
        var dish = mast.At(0, 4.8).Part("dish");
        dish.Box(DarkMetal, .5, .4, .5).At(0, .3, .2).Tilted(12).Solid(Coral.Glossy(.3), Outline.Rectangle(4.4, .16, .05, 1), (.5, 0), (0, .4), (0, 1.1), (.5, 1.5));
        lot.Fence(-8.5, 8.5, 8.5, 8.5, 0xDDE3E6).Fence(8.5, 8.5, 8.5, -8.5, 0xDDE3E6).Fence(-8.5, -8.5, -8.5, 8.5, 0xDDE3E6).Fence(-8.5, -8.5, 8.5, -8.5, 0xDDE3E6);
        lot.On(-2.4, 2.2).Path(5.4, 1.2);
        lot.On(6, -6).Scaled(.6).Pine(3, 0x5C9E78).On(-3, 1).Pine(5, 0x4B8E74);
        lot.On(1, 6).FlowerBed(3, 1, 24, Yellow, White);
    }

    /// <summary>A hangar: a barrel roof, and a gate that opens towards the apron.</summary>
    public static void Hangar(Clay lot)
    {
        lot.Paved(18, 18, Apron, ApronJoint, 6);
        Barrel(lot.On(0, -.8), 16.4, 14.4, Teal, "1");
        lot.On(-6.6, 8).Barrels();
        lot.On(5, 7.6, 160).Person(7);
    }

    /// <summary>
    /// Level 1 has one wide hall, and higher levels have two narrow ones side by side. The colour
    /// is taken by level - 1, so a level above 3 would run past the end of the array.
    /// </summary>
    public static void ReserveHangar(Clay lot, int level)
    {
        lot.Paved(18, 18, Apron, ApronJoint, 6);
        Paint[] roofs = [Navy, Plum, Coral];
        if (level < 2) Barrel(lot.On(0, -.8), 14, 13, roofs[0], "R");
        else foreach (var side in (Clay[])[lot.On(-4.4, -.8), lot.On(4.4, -.8)]) Barrel(side, 8.6, 13.6, roofs[level - 1], "R");
        if (level > 2) lot.On(0, -4.6).Extension(Wall, Coral, 2.6, 2.6, 4, 1.9).At(0, .6).Lookout(Coral, 2.2).Mast(2);
        lot.On(7.4, 8).Barrels();
    }

    public static void PlannedHangar(Clay lot) => lot.Plot(16, 16);

    /// <summary>
    /// One curve serves the roof, the ribs and the gables, so a change to it keeps them fitting
    /// together.
    /// </summary>
    static void Barrel(Clay hall, double width, double depth, Paint roof, string sign)
    {
        // The curve has 21 points in steps of 9 degrees, from the right over the top to the left.
        // A width of 16.4 gives a half of 8.2 and a rise of 4.824, so the ridge lies at 6.624.
        double half = width / 2, wall = 1.8, rise = 2.2 + width * .16;
        (double X, double Z)[] arc = [.. Enumerable.Range(0, 21).Select(i => (Math.Cos(i * Math.PI / 20) * half, wall + Math.Sin(i * Math.PI / 20) * rise))];
        hall.Box(Stone, width + .6, .16, depth + .4);
        // The outline runs up the outside and back along the inside, which is narrower and .28
        // lower. The reversal keeps it a single closed band; without it, the line would cross
        // itself.
        var shell = Outline.Polygon(0, 1, [(half, 0), .. arc, (-half, 0), (-half * .955, 0), .. arc.Reverse().Select(p => (p.X * .955, p.Z - .28)), (half * .955, 0)]);
        hall.Upright.Solid(roof.Glossy(.25), shell, 20, true, true, (0, -depth / 2), (0, depth / 2));
        for (int i = 0; i < 5; i++)
        {
            // Dividing by 4.0 keeps the fraction. With a depth of 14.4, the ribs lie at -6.7,
            // -3.35, 0, 3.35 and 6.7. Their outline is .07 larger than the shell, so they stand
            // out from the roof.
            double z = (i / 4.0 - .5) * (depth - 1);
            hall.Upright.Solid(Trim.Glossy(.2), shell, 20, true, true, (-.07, z - .2), (-.07, z + .2));
        }

        // Lies .01 above the stone base, so that the two surfaces do not flicker through each
        // other.
        hall.At(0, .17).Patch(0x9AA3B8, width - 1, depth - .4);
        foreach (double end in (double[])[0, 180])
        {
            // Turning comes before moving, so +z points out of the hall at both ends and the same
            // offsets serve front and back.
            var gate = hall.On(0, 0, end).On(0, depth / 2 - .35);
            // Fills the arch above the doors. Only points higher than .42 of the rise remain,
            // numbers 3 to 17 of the curve, fitted to the inside of the shell and measured from
            // the top of the doors.
            gate.At(0, wall + rise * .42).Upright.Solid(Trim, Outline.Polygon(0, 1, [.. arc.Where(p => p.Z > wall + rise * .42).Select(p => (p.X * .955, p.Z - .28 - wall - rise * .42))]), 20, true, true, (0, 0), (0, .2));
            if (end == 0) OpenGate(gate, width, wall + rise * .42);
            else BackWall(gate, width * .9, wall + rise * .42, roof);
            gate.At(0, wall + rise * .6, .2).Forwards.Cylinder(Yellow, .62, .1, sides: 20);
            // The letters are .72 high, so starting .36 below the middle of the disc centres them.
            // They lie .03 in front of its face.
            gate.At(0, wall + rise * .6 - .36, .33).Text(sign, .72, Ink, .06);
        }
    }

    static void OpenGate(Clay gate, double width, double height)
    {
        foreach (var side in gate.Sides)
            for (int i = 0; i < 2; i++)
            {
                // The second leaf stands further in and .22 behind the first, more than the .16 of
                // a leaf's thickness, so they overlap like open sliding doors. The middle 56
                // percent of the width stays free.
                var leaf = side.At(width * (.41 - i * .055), .15, -i * .22);
                leaf.Box(i == 0 ? 0xE9EEF2 : 0xDCE3EA, width * .15, height, .16, .03).At(0, 2.3, .085).Panel(Glass, width * .1, .5);
            }
    }

    static void BackWall(Clay wall, double width, double height, Paint door)
    {
        wall.Block(Trim, width, height, .4);
        wall.At(0, .15, .2).Door(door, 1, 1.6, door);
        // The count is rounded down for each side: the widths 14.76, 12.6 and 7.74 that Barrel
        // passes give 3, 2 and 1 windows.
        foreach (var side in wall.Sides) side.At(width * .27, 1.1, .2).Windows((int)(width / 4.6), 1.7, 1.1, 1.2);
    }

    /// <summary>
    /// The yard of the service cars: coloured doors under a green roof. The service cars that several stands share wait behind the building and
    /// to its left.
    /// </summary>
    public static void ServiceYard(Clay lot)
    {
        const double width = 7.2, depth = 9.6, height = 2.9;
        lot.Paved(12, 12, Apron, ApronJoint, 6);
        var house = lot.On(2.1, -.4);
        house.Shell(Wall, width, height, depth).At(0, height).Parapet(Coral, GreenRoof, width, depth, .35);
        var walls = house.At(0, .1).Walls(width, depth);
        // The second step starts from the first door, so the doors lie at -1.7 and 1.7. The next
        // line does the same with 2.2.
        walls.Back.Clay.On(-1.7, 0).RollerDoor(Blue, 2.5, 2.1).On(3.4, 0).RollerDoor(Teal, 2.5, 2.1);
        walls.Left.Clay.On(-2.2, 0).RollerDoor(Yellow, 2.5, 2.1).On(4.4, 0).RollerDoor(Red, 2.5, 2.1);
        walls.Right.Clay.At(0, 1).Windows(4, 2.1, 1.1, 1);
        walls.Front.Clay.Door(Teal, .85, 1.4, Coral);
        // The remainder gives the column and the whole-number division the row: three panels at z
        // -2.6 and three at -.6, which leaves the front of the roof to the fan.
        for (int i = 0; i < 6; i++) house.At(i % 3 * 1.7 - 1.7, height + .06, i / 3 * 2 - 2.6).SolarPanel();
        house.At(1.6, height + .06, 2.8).FanBox(1.3);
        lot.On(-3, -4.6, 190).Person(7);
    }

    /// <summary>A roof over benches, and painted places for buses.</summary>
    public static void BusParking(Clay lot, int number)
    {
        lot.Paved(24, 18, Apron, ApronJoint, 6);
        lot.On(0, -5.6).Box(Pavement, 22, .14, 5.6, .05);
        var shelter = lot.At(0, .12, -5.8);
        foreach (double x in (double[])[-8, -4, 0, 4, 8]) shelter.On(x, -1).Cylinder(DarkMetal, .1, 3, sides: 8, bevel: 0);
        shelter.At(0, 3).ArcRoof(Yellow.Glossy(.3), 19, 4.4, .1, .9, .1, .16);
        foreach (double x in (double[])[-6.5, -2, 2, 6.5]) shelter.On(x, -1.2).Scaled(1.4, 1, 1).Bench(x > 0 ? Coral : Wood);
        shelter.At(9.8, 0, .6).Box(Teal, 1.7, 2.1, 1.7, .08).At(0, .9, .86).Pane(1.2, .7).At(0, .95).Awning(Teal, 1.7, .7, 5, .25);
        lot.At(-9.6, .1, -3).Text(number.ToString(), 1.6, Yellow, .25);
        for (int i = 0; i < 3; i++) lot.At(i * 7 - 7, .045, 3.6).Patch(Mark, .12, 9).On(3, 0).GroundText("BUS", 1.5, Mark);
        // Adding the number of the parking gives each one a different run of people.
        for (int i = 0; i < 5; i++) lot.At(i * 2.1 - 5, .12, -4.2 + i % 2 * .6, i * 80).Person(i + number);
        lot.At(10.6, .1, 8).Lamp(2.6).On(-21, 0).Lamp(2.6);
        if (number > 1) lot.At(7, .12, -3.4).FlowerBed(4, .7, 28, Rose, Yellow, White);
    }

    public static void PlannedParking(Clay lot) => lot.On(0, -.6).Plot(22, 15);
}

public sealed partial class Clay
{
    /// <summary>Barrels in three colours.</summary>
    public Clay Barrels()
    {
        Paint[] paints = [Paints.Blue, Paints.Coral, Paints.Yellow];
        // Places the barrels at (0, 0), (.75, 0) and (0, .7). Each is .68 wide, so they stand
        // close without touching.
        for (int i = 0; i < paints.Length; i++) On(i % 2 * .75, i / 2 * .7).Cylinder(paints[i].Glossy(.3), .34, .85, sides: 12, bevel: .05);
        return this;
    }
}
