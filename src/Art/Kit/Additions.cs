namespace Ostrevia.Art;

/// <summary>The parts that an upgrade adds to a building, so that each level has its own outline.</summary>
public sealed partial class Clay
{
    /// <summary>Adds storeys with windows all round under a flat roof. Returns the place on the roof.</summary>
    public Clay Extension(Paint wall, Paint rim, double width, double depth, int storeys = 1, double storey = 1.8)
    {
        var plan = Outline.Rectangle(width, depth, .1, 1);
        Hull(wall, plan, (0, 0), (0, storeys * storey));
        foreach (var (side, length) in Walls(width, depth).All)
        {
            int count = Math.Max(1, (int)(length / 1.7));
            for (int i = 0; i < storeys; i++) side.At(0, (i + .3) * storey).Windows(count, (length - .4) / count, .85, storey * .5, sill: false);
        }

        return At(0, storeys * storey).Parapet(rim, Paints.FlatRoof, plan);
    }

    /// <summary>Adds a round tower under a pointed cap, with a ring of windows at its head.</summary>
    public Clay Turret(Paint wall, Paint roof, double radius, double height)
    {
        Lathe(wall, 14, (radius, 0), (radius, height));
        Lathe(Paints.Trim, 14, 40, (radius, height - 1.45), (radius + .07, height - 1.4), (radius + .07, height - 1.3), (radius, height - 1.25));
        foreach (var side in Ring(5, radius - .02)) side.At(0, height - 1.05).Window(radius * .5, .7, sill: false, cross: false);
        for (double y = height - 3.2; y > 2.5; y -= 2.1)
            foreach (var side in Ring(4, radius - .02, .5)) side.At(0, y).Window(radius * .35, .7, sill: false, cross: false);
        At(0, height).Cone(roof, radius * 1.32, radius * 2.1, 14).At(0, radius * 2.1).Ball(Paints.Yellow.Glossy(.5), radius * .14, 6);
        return this;
    }

    /// <summary>Adds a round room of glass between a floor and a flat roof. Returns the place on the roof.</summary>
    public Clay Lookout(Paint rim, double radius, double height = 1.5)
    {
        Floating(Paints.White, Outline.Circle(radius, 20), (radius * .4, -.4), (0, 0), (0, .25));
        Hull(Paints.Glass.Rising(Paints.DarkGlass.Colour, 0, height), Outline.Circle(radius - .15, 20), (0, .25), (0, height));
        foreach (var post in Ring(10, radius - .13)) post.Block(Paints.Trim, .09, height, .09);
        Floating(rim.Glossy(.2), Outline.Circle(radius + .15, 20), (.2, height - .05), (0, height + .05), (0, height + .25), (.15, height + .35));
        return At(0, height + .35);
    }

    /// <summary>Adds a dome of glass with light ribs.</summary>
    public Clay GlassDome(double radius, double height)
    {
        Dome(Paints.PaleGlass, radius, height, 18).At(0, height - .08).Cylinder(Paints.Trim, radius * .16, .2, sides: 10);
        var arc = Enumerable.Range(0, 6).Select(i => Outline.OnCircle(i / 20.0)).Select(way => (0.0, way.Y * height, way.X * radius)).ToArray();
        foreach (var rib in Ring(6, 0)) rib.Tube(Paints.Trim, .07, arc);
        return this;
    }
}
