/*
 * Builds one small scene for each kind of goods on the ground that the caller passes in.
 * CoffeeBeans and Flour share Sack, which returns the middle of its opening, so what they add
 * there is measured from the opening and not from the ground. Things with a flat front are turned
 * by ToCamera first, and their details are then placed relative to the turned front.
 */
using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Cargo and souvenirs. Their forms are simple, so that one recognises them in small pictures.</summary>
static class Wares
{
    /// <summary>The angle in degrees by which flat things are turned, so that they face the camera that takes their picture.</summary>
    const double ToCamera = -30;

    static readonly Paint Oak = 0xDDA562, Bean = new(0x6E3F24, Gloss: .45), Copper = new(0xE07B3C, Gloss: .6);

    public static void Planks(Clay ground)
    {
        for (int layer = 0; layer < 4; layer++)
            for (int i = 0; i < 2; i++)
            {
                // The two tones alternate like a chessboard, so neighbouring planks can be told
                // apart.
                var wood = (layer + i) % 2 == 0 ? Oak : Oak.Mixed(DarkWood, .35);
                // The remainder shifts each plank by -.16, 0 or .16, so the ends do not line up.
                // In layer 0 the two planks get -.16 and .16.
                ground.At((layer + i * 2) % 3 * .16 - .16, layer * .27, i * .66 - .33).Box(wood, 2.7, .23, .6, .03);
            }

        // The stack is 3 * .27 + .23 = 1.04 high and 1.26 deep; the straps are slightly larger in
        // both directions, so they enclose it.
        foreach (var side in ground.Sides) side.On(.7, 0).Box(Teal, .16, 1.07, 1.32, .02);
    }

    public static void CoffeeBeans(Clay ground)
    {
        var top = Sack(ground.On(.2, -.3), 0xD9B47C, Bean);
        // The beans wind down from the top of the filling: bean 0 lies .05 from the middle at .36,
        // bean 11 about .55 from it at .12.
        for (int i = 0; i < 12; i++) CoffeeBean(top.Turned(i * 137.5).At(0, .36 - i * .022, .05 + i * .045, i * 50).Scaled(.42));
        CoffeeBean(ground.At(-.95, .42, .45, -60).Tilted(40));
        CoffeeBean(ground.At(0, .42, 1, 0).Tilted(40));
    }

    public static void Flour(Clay ground)
    {
        Sack(ground, Cream, 0xFFFFFF).At(.2, .1).Tilted(0, -35).Cylinder(Wood, .1, .9);
        // Forwards makes the round plate face the front, and the tilt by -90 sets the place
        // upright again for the ear of grain. The ear stands at .1, just in front of the plate,
        // which is .08 thick.
        var label = ground.Turned(ToCamera).At(0, .7, .84).Forwards.Cylinder(Navy, .46, .08, sides: 16).Tilted(-90).At(0, -.32, .1);
        label.Block(Yellow, .04, .6, .04);
        foreach (var side in label.Sides)
            for (int i = 0; i < 3; i++) side.At(.1, .2 + i * .16).Tilted(0, -40).Blob(Yellow, .1, .22, .06, 0, 0, 1);
    }

    public static void CopperWire(Clay ground)
    {
        foreach (double y in (double[])[0, 1.4]) ground.At(0, y).Cylinder(Slate, y > 0 ? .8 : 1, .16, sides: 20);
        ground.At(0, 1.55).Cylinder(Ink, .22, .02, bevel: 0);
        // The rings run from .26 to 1.31, between the two discs of the reel.
        for (int i = 0; i < 6; i++) ground.At(0, .26 + i * .21).Torus(Copper, .72, .12, 20, 6);
        ground.Tube(Copper, .1, (.3, .3, .7), (-.5, .25, 1.1), (-1.1, .2, 1), (-1.4, .5, .6));
    }

    /// <summary>Three striped blankets, folded.</summary>
    public static void Blankets(Clay ground)
    {
        Paint[] wool = [Navy, Butter, Coral];
        for (int i = 0; i < wool.Length; i++)
        {
            var blanket = ground.At(0, i * .5, 0, i * 7 - 7);
            foreach (double y in (double[])[0, .24]) blanket.At(0, y).Box(wool[i], 2.1, .27, 1.6, .13);
            // This rounded piece is as high as both layers together and joins them at the front,
            // which makes the fold.
            blanket.On(0, .6).Box(wool[i], 2.1, .51, .55, .24);
            // The stripes are closed outlines around the whole blanket, about .01 larger on every
            // side, so they lie just outside the wool.
            foreach (double x in (double[])[-.7, -.45, .45, .7])
                blanket.At(x, -.01, .04).Sideways.At(0, 0, .265).Floating(Trim, Outline.Rectangle(1.7, .53, .22), (0, -.05), (0, .05));
        }
    }

    /// <summary>A postcard of sun, sea and a sail, with a stamp in the corner.</summary>
    public static void Postcard(Clay ground)
    {
        var card = ground.At(0, .2, 0, ToCamera).Tilted(-28, 6).Box(White, 2.7, 1.9, .06, .02);
        // The three panels share one foot, and each is .01 in front of the last. The lower ones
        // therefore cover the foot of those behind, and the sea shows only between .22 and .62.
        card.At(0, .14, .04).Panel(Sky, 2.42, 1.62).On(0, .01).Panel(Blue, 2.42, .62).On(0, .01).Panel(Sand, 2.42, .22);
        card.At(.75, 1.35, .04).Forwards.Cylinder(Yellow.Glowing(.3), .27, .02, sides: 16, bevel: 0);
        card.At(.05, .55, .06).Upright.Solid(Red, Outline.Polygon(0, 1, (-.3, 0), (.3, 0), (.45, .18), (-.45, .18)), (0, 0), (0, .02));
        card.At(.05, .78, .06).Upright.Solid(White, Outline.Polygon(0, 1, (-.35, 0), (.35, 0), (-.1, .75)), (0, 0), (0, .02));
        card.At(-.9, 1.08, .06).Panel(White, .55, .62).At(0, .07, .01).Panel(Coral, .41, .48);
    }

    public static void Mittens(Clay ground)
    {
        // The mirror image is taken after the turn, so the pair is symmetrical as seen by the
        // camera and both thumbs point inwards.
        foreach (var side in ground.Turned(ToCamera).Tilted(-28).Sides)
        {
            var mitten = side.At(.62, .15).Tilted(0, -14);
            mitten.At(0, 1.15).Blob(Red.Softly(.4), 1, 1.7, .5, 0).At(-.42, -.12, .06).Tilted(0, 32).Blob(Red.Softly(.4), .4, .85, .36, 0);
            mitten.Box(White, .92, .5, .56, .2);
            // Each bar is turned about the middle of the star and then lowered by half its length,
            // so the three bars cross at their centres and make six arms.
            for (int i = 0; i < 3; i++) mitten.At(0, 1.25, .24).Tilted(0, i * 60).At(0, -.25).Block(White, .07, .5, .04);
        }
    }

    /// <summary>An open sack with a rolled rim. Returns the middle of its opening. The filling rises a little above that place.</summary>
    static Clay Sack(Clay ground, Paint cloth, Paint filling)
    {
        // The rim hides the upper edge of the cloth, and its radius of .72 leaves room for the
        // filling of .68.
        ground.Lathe(cloth, 18, (.6, 0), (.86, .2), (.9, .7), (.72, 1.35)).At(0, 1.38).Torus(cloth.Mixed(Wood, .25), .72, .16, 18, 8);
        return ground.At(0, 1.38).Dome(filling, .68, .38);
    }

    static void CoffeeBean(Clay place)
    {
        // Two halves side by side leave a furrow along the bean. The lighter mixture sets single
        // beans off from the filling of the sack.
        foreach (var half in place.Sides) half.On(.15, 0).Blob(Bean.Mixed(Wood, .25), .46, .44, 1, 0);
    }
}
