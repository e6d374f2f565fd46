using Ostrevia.Engine;

namespace Ostrevia.Art;

/// <summary>The parts of larger houses and of factories, such as storeys, balconies, large doors, chimneys and tanks.</summary>
public sealed partial class Clay
{
    /// <summary>A box of walls on a plinth.</summary>
    public Clay Shell(Paint wall, double width, double height, double depth, double bevel = .08)
    {
        Box(Paints.DarkStone, width + .1, .3, depth + .1);
        At(0, .2).Box(wall, width, height - .2, depth, bevel);
        return this;
    }

    /// <summary>Storeys of walls with bands between them, under a flat roof with a rim.</summary>
    public Clay Storeys(Paint wall, Paint roof, Outline plan, int count, double height, Paint? band = null)
    {
        var trim = band ?? Paints.Trim;
        double top = count * height;
        Hull(Paints.DarkStone, plan, (-.06, 0), (-.06, .3), (0, .36));
        Hull(wall, plan, (0, .3), (0, top));
        for (int i = 1; i < count; i++) Hull(trim, plan, (0, i * height - .12), (-.07, i * height - .08), (-.07, i * height + .02), (0, i * height + .06));
        At(0, top).Parapet(trim, roof, plan, .4);
        return this;
    }

    /// <summary>Windows in rows one above the other, up to the roof.</summary>
    /// <param name="from">the lowest storey that has windows</param>
    public Clay WindowRows(int storeys, double storey, int count, double spacing, double width = .66, double height = .85, int from = 0, Paint? frame = null)
    {
        for (int i = from; i < storeys; i++) At(0, i * storey + .5).Windows(count, spacing, width, height, frame);
        return this;
    }

    /// <summary>A tall window behind a balustrade.</summary>
    public Clay Balcony(Paint rail, Paint? flowers = null)
    {
        At(0, .22).Window(.85, 1.15, sill: false);
        At(0, -.02, .36).Box(Paints.Trim, 1.3, .12, .75, .03);
        At(0, .08, .7).Box(rail, 1.3, .46, .07, .02);
        foreach (var side in Sides) side.At(.62, .08, .38).Box(rail, .07, .46, .66, .02);
        if (flowers is { } blossoms && !Far)
            for (int i = 0; i < 4; i++) At(i * .27 - .4, .56, .7).Ball(blossoms, .12, 5);
        return this;
    }

    /// <summary>The roof of a factory, in the form of saw teeth. The glass of each tooth looks to the front.</summary>
    public Clay SawRoof(Paint paint, double width, double depth, int teeth, double rise = 1)
    {
        double tooth = depth / teeth;
        for (int i = 0; i < teeth; i++)
        {
            var place = On(0, (i + .5) * tooth - depth / 2);
            place.Sideways.Floating(paint, Outline.Polygon(0, 1, (-tooth / 2, 0), (tooth / 2, 0), (tooth / 2, rise)), (0, -width / 2), (0, width / 2));
            place.At(0, .12, tooth / 2 + .01).Pane(width - .4, rise - .25, streak: false);
        }

        return this;
    }

    /// <summary>A large door that rolls up, with ribs and a strip of glass.</summary>
    public Clay RollerDoor(Paint paint, double width, double height)
    {
        Box(Paints.Trim, width + .4, height + .25, .16, .04);
        At(0, 0, .06).Box(paint, width, height, .12, .03);
        if (!Far)
            for (double y = .3; y < height - .2; y += .45) At(0, y, .12).Block(paint.Mixed(0xFFFFFF, .35), width - .2, .05, .03);
        At(0, height * .66, .135).Panel(Paints.Glass, width * .7, height * .15);
        return this;
    }

    /// <summary>A tall chimney with two coloured rings. It steams while the building is at work.</summary>
    public Clay Smokestack(Paint paint, Paint ring, double height, double radius = .35)
    {
        Lathe(paint, 14, (radius * 1.25, 0), (radius, height * .5), (radius * .9, height), (radius * .7, height), (radius * .65, height * .95));
        foreach (double share in (double[])[.72, .88]) At(0, height * share).Lathe(ring, 14, (radius * 1.0, 0), (radius * .98, height * .07));
        At(0, height).Scaled(2 * radius + .4).Part("steam", Material.Cloud, off: true).Smoke();
        return this;
    }

    /// <summary>A round tank with a band of colour and a lid.</summary>
    public Clay Tank(Paint paint, Paint band, double radius, double height)
    {
        Lathe(paint, 22, 40, (radius, 0), (radius, height), (radius - .08, height + .08), (0, height + radius * .22));
        At(0, height * .62).Lathe(band, 22, 40, (radius + .02, 0), (radius + .03, .02), (radius + .03, height * .16), (radius + .02, height * .16 + .02));
        At(0, height + radius * .2).Cylinder(Paints.Metal, .14, .12, sides: 8);
        return this;
    }
}
