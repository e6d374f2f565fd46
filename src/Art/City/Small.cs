using Ostrevia.Engine;
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Walkers, chests and signs, and the small things that effects throw into the air.</summary>
static class Small
{
    static readonly Paint Black = 0x3A2C2C, Brown = 0x6B4328, Blond = 0xE0A850, Jeans = 0x4A5B86;

    public static void Citizen(Clay ground, int who) => ground.Person(who);

    /// <summary>The tax officer, with a hat, a dark suit, and a money bag that can be hidden.</summary>
    public static void TaxOfficer(Clay ground)
    {
        ground.Person(new Dress(Navy, Black, Ink));
        ground.At(0, .93).Cylinder(Ink, .24, .04, sides: 12, bevel: 0).Cylinder(Ink, .15, .17, sides: 12);
        var bag = ground.At(.26, .2, .08).Part("bag");
        bag.Lathe(0xC99A5B, 9, (0, 0), (.13, .03), (.15, .14), (.05, .26), (.09, .33)).At(0, .06, .14).Forwards.Cylinder(Yellow.Glossy(.6), .06, .02, sides: 8, bevel: 0);
    }

    public static void Medic(Clay ground)
    {
        ground.Person(new Dress(White, Brown, White));
        ground.At(.26, .18).Box(Red, .2, .18, .26, .04).At(0, .05, .135).Scaled(.045).Do(plate => GiantThings.Plus(plate, White));
    }

    public static void Tourist(Clay ground)
    {
        ground.Person(new Dress(Orange, Blond, Sky));
        ground.At(0, .9).Cylinder(Butter, .28, .03, sides: 12, bevel: 0).Dome(Butter, .17, .14, 10);
        ground.At(0, .36, -.2).Box(Teal, .28, .36, .16, .06);
        ground.At(0, .55, .16).Box(Ink, .14, .1, .08, .02);
    }

    public static void Engineer(Clay ground)
    {
        ground.Person(new Dress(Blue, Black, Jeans));
        ground.At(0, .86).Dome(Yellow.Glossy(.3), .19, .17, 10).Cylinder(Yellow.Glossy(.3), .22, .03, sides: 12, bevel: 0);
        ground.At(.27, .3).Tilted(0, 20).Cylinder(Chrome, .025, .32, sides: 5, bevel: 0).At(0, .3).Block(Chrome, .09, .07, .04);
    }

    static (Paint Body, Paint Band) Chest(int kind) => kind switch
    {
        0 => (Wood, DarkWood), 1 => (0xB5673E, Sky), 2 => (Teal, Chrome), 3 => (Plum, Yellow.Glossy(.6)), 4 => (Navy, Yellow.Glossy(.6)), 5 => (0x6FC6F2, 0xFFF3B0),
        _ => (Red, White),
    };

    public static void ClosedChest(Clay ground, int kind)
    {
        ChestBottom(ground, kind);
        ChestLid(ground.At(0, .95, -.65), kind);
    }

    /// <summary>The box of a chest, which is open and lit from inside.</summary>
    public static void ChestBottom(Clay ground, int kind)
    {
        var (body, band) = Chest(kind);
        ground.Solid(body.Glossy(.2), Outline.Rectangle(2, 1.3, .1), 40, false, false, (.05, 0), (0, .05), (0, .95), (.1, .95), (.12, .2)).At(0, .2).Slab(Yellow.Glowing(.9), 1.84, .3, 1.14, .04);
        foreach (var side in ground.Sides)
            foreach (double z in (double[])[-.62, .62]) side.On(.68, z).Box(band, .2, .98, .16, .03);
        ground.At(0, .1).Hull(band, Outline.Rectangle(2.05, 1.35, .1), (.03, 0), (0, .03), (0, .2), (.03, .23));
        ground.At(0, .6, .68).Box(Yellow.Glossy(.6), .42, .4, .1, .04).At(0, .12, .06).Block(Ink, .09, .16, .01);
    }

    /// <summary>The lid of a chest. Its origin is its back edge, because it turns about that edge.</summary>
    public static void ChestLid(Clay hinge, int kind)
    {
        var (body, band) = Chest(kind);
        var lid = hinge.On(0, .65);
        var arc = Outline.Polygon(0, 1, [.. Enumerable.Range(0, 11).Select(i => (Math.Cos(i * Math.PI / 10) * .65, Math.Sin(i * Math.PI / 10) * .55))]);
        lid.Sideways.Solid(body.Glossy(.2), arc, 30, true, true, (0, -1), (0, 1));
        foreach (double x in (double[])[-.68, .68]) lid.Sideways.Solid(band, arc, 30, true, true, (-.03, x - .1), (-.03, x + .1));
        lid.At(0, -.02, .66).Box(Yellow.Glossy(.6), .42, .26, .1, .04);
    }

    /// <summary>A round sign with a padlock that stands on land for sale.</summary>
    public static void Padlock(Clay ground)
    {
        ground.Cylinder(White, .14, 2.2, sides: 8);
        var disc = ground.At(0, 3.4);
        disc.Forwards.At(0, -.2).Cylinder(Blue.Glossy(.3), 1.5, .4, sides: 28, bevel: .1);
        foreach (double turn in (double[])[0, 180])
        {
            var face = disc.Turned(turn).At(0, 0, .2);
            face.At(0, -.75).Box(Yellow.Glossy(.5), 1.2, .95, .24, .12).At(0, .3, .13).Forwards.Cylinder(Ink, .13, .02, sides: 10, bevel: 0);
            face.Tube(White.Glossy(.4), .1, (-.36, .1, .05), (-.36, .45, .05), (-.2, .72, .05), (.2, .72, .05), (.36, .45, .05), (.36, .1, .05));
        }
    }

    /// <summary>
    /// The small things that effects throw into the air: a pebble, a puff of dust, a spark and a streak of air. Each effect gives them its own
    /// colour.
    /// </summary>
    public static void Bits(Clay air)
    {
        air.Blob(First, 1, .8, 1, .2, detail: 1);
        air.Part("puff", Material.Cloud).Blob(First.Glowing(.7), 1, .85, 1, .08);
        air.Part("spark", Material.Glow).Blob(First.Glowing(1), 1, 1, 1, 0, detail: 1);
        air.Part("streak", Material.Glow).Block(First.Glowing(.7), .12, .06, 1);
    }
}
