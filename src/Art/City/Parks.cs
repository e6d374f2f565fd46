/*
 * Builds the city's green places by adding shapes to the Clay that the caller hands in; nothing is
 * returned. The public methods set out a lot with fixed coordinates and pass places on it to
 * private helpers. The pond, the ducks and the play area serve two parks, so a change there shows
 * in both. Calls such as On, At, Turned and Scaled give a place whose coordinates count from the
 * one before, so the order within a chain matters. No state is kept between calls, and variety
 * comes from loop counters.
 */
using System.Numerics;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Places to rest and to play.</summary>
static class Parks
{
    static readonly Paint Way = 0xF3DDB4;

    /// <summary>Builds the central park: a pond with ducks, a bandstand, a playground and a round path.</summary>
    public static void Central(Clay lot)
    {
        // Both bands follow the same curve. The gravel is wider, 1.35 against 1.15, and lies
        // lower, .035 against .05, so it shows as an edge beside the way.
        lot.Loop(Gravel, Path, 1.35, .035).Loop(Way, Path, 1.15, .05);
        for (int i = 0; i < 4; i++)
        {
            var exit = lot.Turned(i * 90);
            // The heights .034 and .051 differ by .001 from those of the round path, because
            // overlapping surfaces at the same height would flicker.
            exit.At(0, .034, 7.9).Patch(Gravel, 1.4, 2);
            exit.At(0, .051, 7.9).Patch(Way, 1.15, 2);
        }

        var pond = lot.On(-2.3, -1.7);
        Pond(pond);
        Ducks(pond.At(-.1, .05, -.5).Part("ducks"));
        Bandstand(lot.On(3.7, 3.3, 22));
        PlayArea(lot.On(4.2, -4));
        lot.On(-5.2, 4.4).FlowerBed(2, 1.3, 26, Rose, White, Coral);
        lot.On(-3, 5).FlowerBed(1.5, 1.1, 18, Yellow, White, Orange);
        lot.On(.4, 4.6).FlowerBed(1.3, 1.2, 18, Lilac, Rose, White);
        lot.On(2, -7.9).FlowerBed(2.1, .9, 18, Yellow, Coral);
        Trees(lot);
        foreach (var (x, z, turn) in ((double, double, double)[])[(-5.4, 6.2, 170), (2.2, 7.2, 190), (7.5, 1.6, 265), (-7.6, -1.5, 85), (-1.2, -7.6, 5), (1.6, -.6, 250)])
            lot.On(x, z, turn).Bench();
        foreach (var (x, z) in ((double, double)[])[(1.1, 7.7), (-7.7, 1.2), (7.7, -1.1), (-1.1, -7.8), (5.6, 5.6), (-5.6, -5.5)]) lot.On(x, z).Lamp(1.7);
        // The person's number comes from x: adding 9 keeps it positive on this lot and the cast
        // drops the fraction, so these four get 7, 9, 2 and 15.
        foreach (var (x, z, turn) in ((double, double, double)[])[(-1.9, 1.9, 180), (.3, 6.6, 90), (-6.4, .6, 10), (6.6, .3, 0)]) lot.On(x, z, turn).Person((int)(x + 9));
        KiteFlyer(lot.On(-.9, 3.6, 140));
        Policeman(lot);

        // The radius swings between 6.25 and 6.95 in four waves. Their number must be whole, or
        // the path would have a step where share 1 meets share 0.
        static Vector2 Path(double share) => Outline.OnCircle(share) * (float)(6.6 + .35 * Math.Sin(share * Math.Tau * 4 + 1));
    }

    /// <summary>Adds the policeman of the park, and the named points between which the game lets him walk.</summary>
    static void Policeman(Clay lot)
    {
        lot.On(0, 8.2).Part("policeman").Person(new Dress(Navy, Navy, Ink));
        (double X, double Z)[] points = [(0, 8.2), (0, 6.6), (-2.6, 6.2), (4.7, 4.7), (6.6, 0), (8.2, 0), (8.2, 2), (4.7, -4.7), (1.6, .4), (0, -6.6), (-4.7, -4.7), (-6.6, 0), (-8.2, 0)];
        // The index becomes the name, from point 0 to point 12, so a pair put into the middle of
        // the list renames those after it. Point 0 is where the policeman stands.
        for (int i = 0; i < points.Length; i++) lot.On(points[i].X, points[i].Z).Part($"point {i}");
    }

    /// <summary>Adds a child with a kite, which flies high above the trees.</summary>
    static void KiteFlyer(Clay ground)
    {
        ground.Person(2, .6);
        var kite = ground.At(.15, .5, .1).Part("kite").Scaled(1.2);
        kite.Tube(Trim, .02, (0, 0, 0), (0, 1.5, 1), (0, 3.6, 1.7));
        // The sail hangs at the last point of the string, so the two must change together.
        var sail = kite.At(0, 3.6, 1.7).Tilted(-35);
        Vector3 top = new(0, .7f, 0), left = new(-.55f, .15f, 0), right = new(.55f, .15f, 0), foot = new(0, -.8f, 0), middle = new(0, .15f, .12f);
        // Four triangles share the middle, which lies .12 in front of the other corners and makes
        // the sail bulge. Their corners run round in the same direction, so that they face the
        // same way.
        sail.Sheet(Red, top, right, middle).Sheet(Yellow, right, foot, middle).Sheet(Red, foot, left, middle).Sheet(Yellow, left, top, middle);
        for (int i = 0; i < 3; i++) sail.At(i % 2 * .12, -1.05 - i * .28).Ball(i % 2 == 0 ? Blue : Yellow, .09, 6);
    }

    static void Trees(Clay lot)
    {
        Paint[] leaves = [0x8CBE5E, 0x6FAE5C, 0xA3C664, 0xFFB9CA, 0x5E9F62];
        for (int i = 0; i < 18; i++)
        {
            var way = Outline.OnCircle(i / 18.0 + .02);
            // Clamping a circle of 10.4 to 7.9 pushes the trees out to the straight edges of the
            // lot.
            double x = Math.Clamp(way.X * 10.4, -7.9, 7.9), z = Math.Clamp(way.Y * 10.4, -7.9, 7.9);
            // Keeps a strip free along both axes, where the four exits lie.
            if (Math.Abs(x) < 1.4 || Math.Abs(z) < 1.4) continue;
            // The remainder runs from 0 to 4, so sizes lie between .5 and .66: i = 1 gives 7 % 5 =
            // 2 and a size of .58.
            var tree = lot.On(x, z, i * 50).Scaled(.5 + i * 7 % 5 * .04);
            // The order of the tests counts: 17 meets both this one and the next, and becomes a
            // poplar.
            if (i % 5 == 2) tree.Poplar(i, 0xB3CD68);
            else if (i % 7 == 3) tree.Pine(i, 0x5C9E78);
            else tree.RoundTree(i, leaves[i % leaves.Length]);
        }
    }

    static void Pond(Clay middle)
    {
        var shore = Enumerable.Range(0, 36).Select(i => Shore(i / 36.0)).ToArray();
        var line = Outline.Through(shore);
        // Each pair is a distance inwards from the shore line and a height. The sand starts .5
        // outside, rises to .09 and dips to -.05 inside, so it passes through the water level and
        // hides the edge of the water.
        middle.Solid(0xE9D3A6, line, 60, false, false, (-.5, 0), (-.15, .09), (.12, .07), (.3, -.05));
        middle.Solid(Water, line, (.1, .03), (.1, .045));
        middle.Solid(new(0x86E0DE, Gloss: .8), line, 60, false, false, (.1, .05), (.5, .052));
        for (int i = 0; i < 15; i++)
        {
            // Fifteen steps of .067 make 1.005, about one turn, so a different number of stones
            // needs a different step.
            var at = Shore(i * .067);
            middle.On(at.X, at.Y, i * 40).Rock(i, .34 + i % 3 * .1);
        }

        for (int i = 0; i < 7; i++)
        {
            // Pulls a point of the shore in to .55, .65 or .75 of its distance from the middle, so
            // the green discs stay on the water if the shore changes.
            var at = Shore(i * .143 + .05) * (.55f + i % 3 * .1f);
            middle.At(at.X, .05, at.Y).Cylinder(0x63B957, .22, .02, sides: 9, bevel: 0);
            if (i % 2 == 0) middle.At(at.X, .12, at.Y).Ball(0xFFB7D0, .09, 6);
        }

        // Planks of .29 at steps of .34 leave gaps of .05. They run from z = 3.05 to 1.01 and so
        // cross the shore, which lies near z = 2.19 here.
        for (int i = 0; i < 7; i++) middle.At(.1, .2, 3.05 - i * .34).Block(Wood, 1, .07, .29);
        foreach (var side in middle.On(.1, 0).Sides)
            foreach (double z in (double[])[2.9, 1.9, 1]) side.On(.5, z).Cylinder(DarkWood, .06, .5, sides: 5, bevel: 0);

        static Vector2 Shore(double share)
        {
            // Two and three whole waves make the shore uneven but let it close after a full turn.
            // At share 0 the radius is 3.3 + .5 * sin(.6), about 3.58.
            double angle = share * Math.Tau, radius = 3.3 + .5 * Math.Sin(angle * 2 + .6) + .35 * Math.Sin(angle * 3);
            return new((float)(radius * Math.Cos(angle)), (float)(radius * .82 * Math.Sin(angle)));
        }
    }

    /// <summary>Adds a family of ducks, which swim behind each other in a circle.</summary>
    static void Ducks(Clay middle)
    {
        // Each duck is turned about the middle, moved out by .9 and turned by 90 to look along the
        // circle. The gaps shrink from 55 to 43 to 32 degrees because the last two are smaller; a
        // size below 1 also makes a duck yellow.
        foreach (var (turn, size) in ((double, double)[])[(230, 1.2), (175, 1.2), (132, .7), (100, .7)])
            Duck(middle.Turned(turn).On(0, .9, 90).Scaled(size), size < 1 ? Yellow : White);
    }

    static void Duck(Clay water, Paint feathers)
    {
        water.At(0, .1).Blob(feathers, .32, .24, .52, 0, 0, 1);
        water.At(0, .3, .16).Ball(feathers, .1, 7).At(0, -.03, .12).Block(Orange, .07, .03, .1);
    }

    static void Bandstand(Clay middle)
    {
        middle.Solid(Stone, Outline.Circle(1.9, 8), 30, true, false, (0, 0), (0, .22), (.05, .27), (.3, .27), (.3, .42));
        middle.At(0, .42).Solid(Plaza, Outline.Circle(1.55, 8), (0, 0), (0, .03));
        // The posts start at .4, just inside the base, and end at 1.95, above the roof's edge at
        // 1.88, so no gap shows at either end.
        foreach (var post in middle.At(0, .4).Ring(8, 1.42)) post.Cylinder(White, .07, 1.55, sides: 7, bevel: 0);
        StripedRoof(middle.At(0, 1.88), Coral, 1.85);
    }

    /// <summary>Adds a pointed roof with stripes in two colours, and a golden ball on top.</summary>
    static void StripedRoof(Clay edge, Paint paint, double radius)
    {
        for (int i = 0; i < 8; i++)
        {
            var cloth = i % 2 == 0 ? paint : Trim;
            // One eighth of the roof: a and b lie on the edge, c and d on a ring further up, and
            // drop gives the hanging border. For a radius of 1.85 the ring has a radius of .89 at
            // a height of .61, and the tip is at 1.22. In the last round corner 8 falls on corner
            // 0 and closes the roof. The number of sections must stay even for the stripes to
            // alternate.
            Vector3 a = Rim(i, radius, 0), b = Rim(i + 1, radius, 0), c = Rim(i + 1, radius * .48, radius * .33), d = Rim(i, radius * .48, radius * .33), drop = Vector3.UnitY * .12f;
            edge.Polygon(cloth, b, a, d, c).Polygon(cloth, c, d, new(0, (float)(radius * .66), 0)).Polygon(cloth, a - drop, a, b, b - drop);
        }

        edge.At(0, radius * .7).Ball(Yellow.Glossy(.5), .15, 8);

        static Vector3 Rim(int corner, double radius, double height)
        {
            var way = Outline.OnCircle(corner / 8.0) * (float)radius;
            return new(way.X, (float)height, way.Y);
        }
    }

    public static void LittleFountain(Clay lot)
    {
        lot.Plaza(6, 6);
        lot.At(0, .11).Solid(DarkPlaza, Outline.Circle(2.5, 28), (0, 0), (0, .01));
        lot.At(0, .1).Fountain(1.6);
        foreach (var corner in lot.At(0, .1).Ring(4, 2.9, .5))
        {
            corner.On(0, .1).FlowerBed(1.5, .6, 12, Rose, Yellow, White);
            corner.On(1.5, -.7, 180).Bench();
        }
    }

    public static void Playground(Clay lot)
    {
        lot.Slab(Lawn, 11.8, .07, 5.8, .5, .03);
        PlayArea(lot.At(-2.8, .06));
        var merry = lot.At(2, .06, .2);
        merry.Cylinder(Coral, 1.1, .12, sides: 18).At(0, .1).Cylinder(Yellow, .8, .06, sides: 18);
        foreach (var handle in merry.Ring(6, .9)) handle.Tube(Blue, .04, (0, .1, 0), (0, .7, 0), (0, .7, -.4));
        // The wooden profile goes up, .18 inwards and down again, which leaves a frame open in the
        // middle. Its opening is 2.2 - .36 = 1.84 wide, less than the sand's 1.9, so the edge of
        // the sand is hidden in the wood.
        lot.At(4.6, .06, -.6).Solid(Sand, Outline.Rectangle(1.9, 1.9), (0, 0), (0, .1)).Hull(Wood, Outline.Rectangle(2.2, 2.2, .1), (0, 0), (0, .25), (.18, .25), (.18, .05));
        lot.On(4.3, -.4, 60).Person(2, .6);
        lot.On(2.2, .9, 200).Person(5, .65);
        foreach (var side in lot.Sides) side.On(5.1, 2).Scaled(.45).RoundTree(6, 0x6FAE5C);
        lot.On(.2, -2.3).Bench();
        lot.Hedge(-5.6, -2.75, 5.6, -2.75);
        // The fence stops at -.6 and starts again at .6, which leaves an entrance 1.2 wide.
        lot.Fence(-5.7, 2.75, -.6, 2.75).Fence(.6, 2.75, 5.7, 2.75);
    }

    /// <summary>Adds a climbing tower with a slide, and swings.</summary>
    static void PlayArea(Clay ground)
    {
        ground.Slab(0xF0CE8E, 4.2, .06, 3.6, 1.2, .03);
        var tower = ground.On(-.9, .2, 30);
        foreach (var side in tower.Sides)
            foreach (double z in (double[])[-.4, .4]) side.On(.4, z).Cylinder(Blue, .05, 1.9, sides: 6, bevel: 0);
        tower.At(0, .95).Box(Yellow, .95, .08, .95, .03);
        tower.At(0, 1.85).Floating(Red.Glossy(.1), Outline.Rectangle(1.15, 1.15), (0, 0), (.57, .55));
        // With a tilt of 31 degrees, half the length of 1.75 spans about .45 in height and .75 in
        // depth. The slide thus runs from the platform at .95 down to about .05; a new height or
        // length needs a new angle.
        tower.At(0, .5, 1.2).Tilted(31).Box(Green.Glossy(.3), .55, .07, 1.75, .02);
        var swings = ground.On(1.1, -.5, 70);
        foreach (var side in swings.Sides)
        {
            side.Tube(Red, .05, (.9, 0, .4), (.9, 1.5, 0), (.9, 0, -.4));
            // The ropes start inside the seat at .4 and are 1.1 long, so they reach the bar at
            // 1.5.
            foreach (double x in (double[])[.25, .55]) side.At(x, .4).Block(Trim, .02, 1.1, .02);
            side.At(.4, .37).Block(Yellow, .4, .05, .2);
        }

        swings.Tube(Red, .05, (-.95, 1.5, 0), (.95, 1.5, 0));
        ground.On(.3, .9, 10).Person(2, .55);
        ground.On(1.4, .8, 200).Person(5, .55);
    }

    /// <summary>Builds the rose garden: hedges in squares, a pergola and many roses.</summary>
    public static void RoseGarden(Clay lot)
    {
        lot.Slab(Lawn, 11.8, .07, 11.8, .5, .03);
        lot.At(0, .075).Patch(Way, 1.4, 11.6).Patch(Way, 11.6, 1.4);
        // The round place lies a little above the two paths and covers the square where they cross
        // at equal height.
        lot.At(0, .08).Solid(Way, Outline.Circle(2.1, 24), (0, 0), (0, .01)).Fountain(1.1);
        Paint[] roses = [Rose, Red, White, Coral];
        for (int i = 0; i < 4; i++)
        {
            // Turning first and then moving out puts one bed in each quarter. Its hedges run from
            // 1 to 5.4, clear of the paths, which reach .7 from the axes.
            var bed = lot.At(0, .05, 0, i * 90).On(3.2, 3.2);
            bed.Hedge(-2.2, -2.2, 2.2, -2.2, .4, .3).Hedge(2.2, -2.2, 2.2, 2.2, .4, .3).Hedge(2.2, 2.2, -2.2, 2.2, .4, .3).Hedge(-2.2, 2.2, -2.2, -2.2, .4, .3);
            bed.FlowerBed(3.4, 3.4, 60, roses[i], roses[i].Mixed(White, .3));
            bed.Scaled(.42).RoundTree(i, i % 2 == 0 ? 0xFFB3C6 : 0x8CBE5E);
        }

        foreach (double z in (double[])[-5, -4, 4, 5]) Arch(lot.On(0, z));
        lot.On(-2, 1.1, 100).Person(4);
        lot.On(1.9, -1.3, 250).Bench();
    }

    static void Arch(Clay path)
    {
        path.Tube(White, .06, (-.8, 0, 0), (-.8, 1.4, 0), (-.45, 1.85, 0), (.45, 1.85, 0), (.8, 1.4, 0), (.8, 0, 0));
        // The sine lifts the balls from 1.45 at the ends to 1.95 in the middle, so they follow the
        // bend of the tube.
        for (int i = 0; i < 7; i++) path.At(-.8 + i * .27, 1.45 + .5 * Math.Sin(i * Math.PI / 6), 0).Ball(i % 3 == 0 ? Red : i % 3 == 1 ? Leaf : Rose, .17, 6);
    }

    /// <summary>Builds the botanical garden: a palace of glass, with flower beds and a pond in front.</summary>
    public static void BotanicalGarden(Clay lot)
    {
        lot.Slab(Lawn, 17.8, .07, 23.8, .8, .03);
        lot.At(0, .08).Patch(Way, 2, 23.4);
        var palace = lot.On(0, -5);
        palace.Solid(Stone, Outline.Rectangle(14, 7, 2.6, 6), (0, 0), (0, .5), (.05, .55));
        palace.Hull(PaleGlass, Outline.Rectangle(13.6, 6.6, 2.5, 6), (0, .5), (0, 2.6), (.5, 3.6), (1.6, 4.3), (3.2, 4.6));
        // Heights add up along the chain: the drum stands at 3.6, the dome at 5.6 and the ball at
        // 7.8.
        palace.At(0, 3.6).Cylinder(PaleGlass, 2.9, 2, sides: 20).At(0, 2).Dome(PaleGlass, 2.9, 2.2, 20).At(0, 2.2).Ball(Yellow.Glossy(.6), .25, 8);
        foreach (var (wall, length) in palace.Walls(13.7, 6.7).All)
            for (double x = 2.7 - length / 2; x <= length / 2 - 2.6; x += 1.2) wall.At(x, .5).Block(Trim, .09, 2.1, .09);
        // The lower band follows the rectangle where the glass starts to lean in, the upper one
        // the round seam between drum and dome.
        foreach (double y in (double[])[2.55, 5.5]) palace.At(0, y).Hull(Trim, y < 3 ? Outline.Rectangle(13.8, 6.8, 2.6, 6) : Outline.Circle(2.98, 20), (.05, 0), (0, .03), (0, .16), (.05, .2));
        palace.At(0, 0, 3.5).Box(Trim, 2.6, 2.7, .9, .1).At(0, .2, .46).Pane(1.8, 2.1);
        var pond = lot.At(4.4, .07, 6);
        Pond(pond);
        Ducks(pond.At(-.1, .05, -.5));
        // Integer division gives two rows of three beds. Three is odd, so the colours alternate
        // between the rows as well.
        for (int i = 0; i < 6; i++) lot.On(-7 + i % 3 * 2.4, 3 + i / 3 * 4).FlowerBed(1.7, 2.8, 34, i % 2 == 0 ? Rose : Yellow, White, Lilac);
        // The step of -14 is taken after scaling by .7, so the second poplar stands 9.8 behind the
        // first.
        foreach (var side in lot.Sides) side.On(7.6, 10.6).Scaled(.7).Poplar(3, 0xB3CD68).On(0, -14).Poplar(5, 0xB3CD68);
    }
}
