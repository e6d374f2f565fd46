using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>Where aircraft stand, their noses to the front. They roll in from behind.</summary>
static class Stands
{
    public static void Stand(Clay lot, string name)
    {
        lot.On(0, -2).Paved(24, 28, Apron, ApronJoint);
        var paint = lot.At(0, .05);
        paint.On(0, -3.2).Patch(Yellow, .2, 25.6);
        paint.On(0, 9.6).Patch(Yellow, 2.4, .2);
        foreach (var side in paint.Sides)
        {
            side.On(11.6, 0).Patch(Mark, .14, 23);
            side.On(10.2, 9.4).Patch(Red, .14, 4).On(-.9, -2).Patch(Red, 1.9, .14);
            foreach (double z in (double[])[-9, 7]) side.On(8.8, z).TrafficCone();
        }

        paint.On(4.2, 8.4, 180).GroundText(name, 3.2, Yellow);
        lot.On(-11, 10.8).Floodlight();
    }

    /// <summary>Grass that would love to be an apron.</summary>
    public static void Planned(Clay lot, string name)
    {
        lot.Pegged(20, 20);
        lot.On(-4, 8).Notice(name, Orange);
        lot.On(4, 4).Heap(Gravel, 1.9).On(2.4, -2.6).Heap(Soil, 1.4);
        lot.On(-5, -3, 25).Pallet(Stone).On(1.8, .3).Pallet(Stone);
        lot.On(1, -5, 60).Roller();
        lot.On(-1, 6.6, 200).Person(7);
    }
}

public sealed partial class Clay
{
    public Clay TrafficCone()
    {
        Block(Paints.Orange, .44, .05, .44).Cone(Paints.Orange, .17, .6, 8);
        At(0, .2).Cylinder(Paints.Trim, .125, .14, .09, 8, 0);
        return this;
    }

    /// <summary>A tall mast with three lamps.</summary>
    public Clay Floodlight(double height = 8.5)
    {
        Cylinder(Paints.Metal, .16, height, .1, 8, 0);
        At(0, height - .2).Box(Paints.DarkMetal, 2.4, .16, .5, .04);
        foreach (double x in (double[])[-.8, 0, .8]) At(x, height - .65, -.1, 180).Box(Paints.Trim, .6, .45, .35).At(0, .06, .18).Panel(Paints.Light.Glowing(.7), .48, .34);
        return this;
    }

    /// <summary>A road roller that waits for work.</summary>
    public Clay Roller()
    {
        At(-.65, .55, 1).Turned(90).Forwards.Cylinder(Paints.DarkMetal, .55, 1.3, sides: 16);
        foreach (var side in Sides) side.At(.6, .45, -.8).Wheel(.45, .35);
        At(0, .6, -.4).Box(Paints.Yellow.Glossy(.4), 1.2, .75, 2, .1);
        At(0, 1.3, -.3).Box(Paints.Glass, 1, .7, .9).At(0, .7).Box(Paints.Yellow, 1.2, .1, 1.1, .04);
        return this;
    }
}
