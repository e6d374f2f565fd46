using System.Numerics;

namespace Ostrevia.Art;

/// <summary>
/// Adds what a wall has: windows, doors, awnings and steps. The place at which they are added must lie on the wall and look outwards.
/// </summary>
public sealed partial class Clay
{
    const double Frame = .08;

    /// <param name="shutters">the paint of the shutters; null for none</param>
    /// <param name="flowers">the colour of the flowers in a box below; null for none</param>
    public Clay Window(double width, double height, Paint? frame = null, Paint? shutters = null, Paint? flowers = null, bool sill = true, bool cross = true)
    {
        var trim = frame ?? Paints.Trim;
        if (shutters is { } leaves)
            foreach (var side in Sides) side.At(width / 2 + .2, -.04, .03).Plate(leaves, .22, height + .08, .07);
        if (flowers is { } blossoms) At(0, -.22, .16).FlowerBox(width, blossoms);
        if (Far)
        {
            At(0, -Frame, .05).Panel(trim, width + 2 * Frame, height + 2 * Frame);
            return At(0, 0, .09).Pane(width, height, streak: false);
        }

        At(0, height / 2).Upright.Solid(trim, Outline.Rectangle(width + 2 * Frame, height + 2 * Frame), (0, 0), (0, .05), (.02, .07));
        At(0, 0, .075).Pane(width, height);
        if (cross)
        {
            At(0, 0, .09).Bar(trim, .045, height);
            if (height > .6) At(0, height * .58, .09).Bar(trim, width, .045);
        }

        if (sill) At(0, -.13, .06).Block(trim, width + .3, .08, .2);
        return this;
    }

    /// <summary>Adds a row of equal windows. The row reaches equally far to the left and to the right of the place.</summary>
    public Clay Windows(int count, double spacing, double width, double height, Paint? frame = null, Paint? shutters = null, Paint? flowers = null, bool sill = true)
    {
        for (int i = 0; i < count; i++) At((i - (count - 1) / 2.0) * spacing, 0).Window(width, height, frame, shutters, flowers, sill);
        return this;
    }

    /// <summary>Adds a pane of glass that is darker below, with a slanted streak of sky.</summary>
    public Clay Pane(double width, double height, bool streak = true)
    {
        Panel(Paints.Glass.Glossy(.75).Rising(Paints.DarkGlass.Colour, 0, height), width, height);
        if (!streak || Far) return this;

        float slant = (float)(Math.Min(.55, height / width * .5) * width), left = (float)(-.27 * width), thin = (float)(.22 * width), top = (float)height;
        return At(0, 0, .006).Polygon(new(0x73B9CF, Gloss: .75), new(left + thin, 0, 0), new(left + thin + slant, top, 0), new(left + slant, top, 0), new(left, 0, 0));
    }

    /// <param name="canopy">the paint of a little roof above the door; null for none</param>
    /// <param name="step">the height of the doorstep, which lies below the origin of the place; 0 for none</param>
    public Clay Door(Paint paint, double width = .66, double height = 1.15, Paint? canopy = null, double step = 0)
    {
        At(0, height / 2 + .045).Upright.Solid(Paints.Trim, Outline.Rectangle(width + .18, height + .09), (0, 0), (0, .06), (.02, .08));
        At(0, 0, .07).Plate(paint, width, height, .08);
        At(0, height * .55, .115).Plate(Paints.PaleGlass, width * .55, height * .28, .02);
        if (!Far) At(width * .34, height * .45, .13).Ball(Paints.Yellow.Glossy(.5), .04, 6);
        if (step > 0) At(0, -step, .25).Box(Paints.Stone, width + .4, step, .5, .03);
        if (canopy is not { } roof) return this;

        At(0, height + .16).Tilted(18).At(0, 0, .3).Box(roof, width + .5, .08, .62, .03);
        if (Far) return this;
        foreach (var side in Sides) side.At(width / 2 + .12, height * .86, .12).Block(Paints.Trim, .05, .22, .2);
        return this;
    }

    /// <summary>Adds a striped cloth above a shop window. The cloth hangs from the origin of the place.</summary>
    public Clay Awning(Paint paint, double width, double depth = .95, int stripes = 9, double drop = .4, double hem = .13)
    {
        var top = new Vector3(0, 0, .02f);
        var edge = new Vector3(0, (float)-drop, (float)depth);
        var low = edge - Vector3.UnitY * (float)hem;
        var left = Vector3.UnitX * (float)(-width / 2);
        var step = Vector3.UnitX * (float)(width / stripes);
        for (int i = 0; i < stripes; i++)
        {
            var (a, b) = (left + step * i, left + step * (i + 1));
            var cloth = i % 2 == 0 ? paint : Paints.Trim;
            Polygon(cloth, b + edge, b + top, a + top, a + edge).Polygon(cloth, b + low, b + edge, a + edge, a + low);
        }

        var below = Vector3.UnitY * .05f;
        Polygon(paint, left + top - below, -left + top - below, -left + edge - below, left + edge - below);
        foreach (var side in Sides) side.Polygon(paint, edge - left, low - left, top - left - Vector3.UnitY * (float)hem, top - left);
        return this;
    }

    /// <summary>Adds the front of a shop: a large pane in a coloured wall, with a door beside it.</summary>
    public Clay ShopFront(Paint paint, double width, double height = 1.7)
    {
        At(0, 0, .02).Box(paint, width, height, .12, .03);
        double pane = width * .5, door = .75;
        At(-width * .17, .25, .1).Pane(pane, height - .55).At(0, 0, .015).Bar(Paints.Trim, .05, height - .55);
        At(width * .31, .08, .1).Pane(door, height - .35).At(0, 0, .015).Bar(Paints.Trim, .05, height - .35);
        return this;
    }

    /// <summary>
    /// Adds steps that lead down to the front. The place lies behind the top step, at the height of the ground on which the steps stand.
    /// </summary>
    public Clay Steps(Paint paint, double width, int count, double rise = .13, double run = .3)
    {
        for (int i = 0; i < count; i++) At(0, 0, (count - i) * run / 2).Box(paint, width + (count - 1 - i) * .12, rise * (i + 1), run * (count - i), .02);
        return this;
    }

    public Clay Column(Paint paint, double radius, double height)
    {
        double plate = radius * 2.7, thick = radius * .6;
        Box(paint, plate, thick, plate, .03);
        Lathe(paint, 12, 40, (radius * 1.2, thick), (radius, radius * 1.1), (radius * .86, height - radius * 1.2), (radius * 1.25, height - thick));
        At(0, height - thick).Box(paint, plate, thick, plate, .03);
        return this;
    }

    /// <summary>
    /// Adds a thin board to a wall. The simpler form of the model, which is shown from far away, has only the face of the board.
    /// </summary>
    void Plate(Paint paint, double width, double height, double depth)
    {
        if (Far) On(0, depth / 2).Panel(paint, width, height);
        else Block(paint, width, height, depth);
    }

    /// <summary>Adds a thin strip that stands out from a wall.</summary>
    Clay Bar(Paint paint, double width, double height) => At(0, 0, .005).Block(paint, width, height, .03);

    Clay FlowerBox(double width, Paint blossoms)
    {
        Box(Paints.Wood, width + .1, .16, .2, .03);
        if (Far) return At(0, .16).Block(blossoms, width, .1, .16);
        for (int i = 0; i < 4; i++)
        {
            double x = (i - 1.5) * width / 3.6;
            At(x, .2, .02).Ball(i % 2 == 0 ? blossoms : 0xFFE9A8, .085, 6).At(.07, -.04, -.03).Ball(Paints.Leaf, .08, 5);
        }

        return this;
    }
}
