using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The gardens and lawns in and around the city, the promenade, and the car park.</summary>
static class Gardens
{
    public const float PromenadeLength = 12;

    /// <summary>A stretch of paving along x, with benches that look at the water in front.</summary>
    public static void Promenade(Clay bank, int form)
    {
        bank.At(0, .01).Paved(PromenadeLength, 3, Plaza, DarkPlaza, 1.5);
        var paving = bank.At(0, .045);
        foreach (var side in paving.Sides) side.On(3, 1.1).Bench(form == 0 ? Wood : Teal);
        paving.On(0, 1.25).Lamp().On(6, 0).Lamp();
        bank.On(0, -2.2).BrightBed(4, .9, form == 0 ? Rose : Coral, Yellow, White);
        paving.On(form * 5 - 3, -.2, 90).Person(form * 3).On(.6, .1).Person(form * 3 + 1);
        if (form == 1) paving.On(-4.2, -.5).Parasol(Coral);
    }

    /// <summary>A garden with paths round a fountain, flowers, blossoming trees and a café.</summary>
    public static void FountainGarden(Clay lot)
    {
        var paths = lot.At(0, .02);
        paths.Patch(Plaza, 2, 34).Patch(Plaza, 23, 2);
        paths.On(0, 17).Cylinder(Plaza, 2.2, .02, sides: 20, bevel: 0).On(0, 1.4, 180).Bench();
        lot.Cylinder(DarkPlaza, 5, .04, sides: 28, bevel: 0).Cylinder(Plaza, 4.6, .05, sides: 28, bevel: 0).Fountain(2.1);
        foreach (var place in lot.At(0, .05).Ring(4, 3.9, .5)) place.Turned(180).Bench().On(1.2, -.3).Lamp();
        foreach (var (i, corner) in lot.Ring(4, 6.2, .5).Index()) corner.BrightBed(4, 1.2, i % 2 == 0 ? Rose : Coral, Yellow, White);
        foreach (var side in lot.Sides)
        {
            side.Hedge(1.5, 7, 1.5, 14.6).Hedge(1.5, -7, 1.5, -9);
            side.On(5, 9).Scaled(.7).RoundTree(3, 0xFFB3C6);
            side.On(5.4, 14).Scaled(.8).RoundTree(5, 0x8CBE5E);
            side.On(7.4, -5.4).Scaled(.65).RoundTree(8, 0xA3C664);
        }

        var terrace = lot.On(0, -13).Plaza(15, 7, corner: 1.5).At(0, .1);
        var kiosk = terrace.On(4.6, -.4, 270);
        kiosk.Shell(Mint, 3.6, 2, 3).At(0, 2).HipRoof(Terracotta, 3.6, 3, 1.1);
        kiosk.At(0, .15, 1.5).ShopFront(Teal, 2.8, 1.4).At(0, 1.5).Awning(Coral, 3.2);
        foreach (var (wall, _) in kiosk.At(0, .7).Walls(3.6, 3).All[1..]) wall.Window(.9, .8, flowers: Rose);
        Paint[] parasols = [Coral, Yellow, Teal, Sky];
        for (int i = 0; i < parasols.Length; i++) terrace.On(-5.6 + i * 1.7, i % 2 * 3 - 1.5).Parasol(parasols[i]).On(.9, .5, i * 100).Person(i);
        for (int i = 0; i < 3; i++) paths.On(i * .6 - .6, 5.6 + i * 3.4, i * 170).Person(i + 4);
    }

    /// <summary>Two rows of parked cars between hedges.</summary>
    public static void CarPark(Clay lot)
    {
        lot.Paved(26, 17, Asphalt, Highway, 13);
        Paint[] paints = [Red, White, Sky, Yellow, Teal, Coral, Mint, Navy];
        foreach (double end in (double[])[0, 180])
        {
            var row = lot.On(0, 0, end).On(0, 5.6);
            for (int i = 0; i <= 12; i++) row.At(i * 2 - 12, .045).Patch(Mark, .1, 4);
            for (int i = 0; i < 12; i++)
                if (i is not (5 or 6) && (i * 5 + (int)end) % 7 > 1) row.On(i * 2 - 11, i % 3 * .1, i % 2 * 180).ParkedCar(paints[(i * 3 + (int)end) % paints.Length]);
            row.Hedge(-12.6, 2.7, -1.6, 2.7).Hedge(1.6, 2.7, 12.6, 2.7);
            foreach (var side in row.Sides) side.On(12.9, 1).Scaled(.6).RoundTree(3, 0x8CBE5E);
        }

        foreach (var side in lot.Sides) side.On(11.6, 0).Lamp(2.6);
    }

    public static void Grove(Clay ground)
    {
        Paint[] leaves = [0x8CBE5E, 0x6FAE5C, 0xA3C664, 0xFFB3C6];
        for (int i = 0; i < 5; i++) ground.Turned(i * 137.5).On(0, 1 + i * .9).Scaled(.75 + i * 3 % 4 * .08).RoundTree(i, leaves[i % leaves.Length]);
        ground.On(-2.8, -2.6).Scaled(.8).Poplar(4, 0xB3CD68);
        ground.On(3.4, -2).Scaled(.85).Pine(6, 0x5C9E78);
        for (int i = 0; i < 4; i++) ground.Turned(i * 95 + 30).On(0, 4.9).Bush(i, leaves[i % 3]);
        ground.On(2.4, 4.4).BrightBed(2, 1, Yellow, White, Rose);
    }

    /// <summary>A flower bed with very large blossoms, so that they can be seen even from high above the town.</summary>
    public static Clay BrightBed(this Clay ground, double width, double depth, params Paint[] blossoms)
    {
        const double size = 2.4;
        ground.Scaled(size, 1.6, size).FlowerBed(width / size, depth / size, (int)(width * depth * 6), blossoms);
        return ground;
    }

    /// <summary>The lawn of a block of land that the player owns. It is mown in squares, so that the player sees the tiles.</summary>
    public static void OwnLawn(Clay block)
    {
        const int tiles = 4;
        Paint light = new(0x7DB25C, Soft: .1), dark = new(0x6FA656, Soft: .1);
        for (int x = 0; x < tiles; x++)
            for (int z = 0; z < tiles; z++)
                block.At((x - 1.5) * Clay.Tile, .008, (z - 1.5) * Clay.Tile).Patch((x + z) % 2 == 0 ? light : dark, Clay.Tile, Clay.Tile);
    }
}

public sealed partial class Clay
{
    /// <summary>A parked car. The cars that drive are separate models.</summary>
    internal Clay ParkedCar(Paint paint)
    {
        var glossy = paint.Glossy(.55);
        Floating(glossy, Outline.Rectangle(1.12, 2.3, .3, 2), (.08, .15), (0, .3), (0, .5), (.1, .62));
        At(0, .6, -.12).Hull(Paints.Glass, Outline.Rectangle(.96, 1.4, .24, 2), (0, 0), (.13, .35));
        On(0, -.12).Solid(glossy, Outline.Rectangle(.96, 1.4, .24, 2), (.11, .94), (.2, 1.03));
        foreach (double z in (double[])[-.7, .7]) At(0, 0, z).Block(Paints.Rubber, 1.1, .45, .45);
        return this;
    }
}
