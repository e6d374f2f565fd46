using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>The stands of aircraft. An aircraft rolls onto its stand from behind, and its nose points to the front.</summary>
static class Stands
{
    public static void Stand(Clay lot)
    {
        lot.Paved(24, 24, Apron, ApronJoint, 6);
        var paint = lot.At(0, .05);
        paint.On(0, -1.2).Patch(Yellow, .2, 21.6);
        paint.On(0, 9.6).Patch(Yellow, 2.4, .2);
        foreach (var side in paint.Sides)
        {
            side.On(11.6, 0).Patch(Mark, .14, 23);
            side.On(10.2, 9.4).Patch(Red, .14, 4).On(-.9, -2).Patch(Red, 1.9, .14);
            side.On(11, -10.6).TrafficCone();
        }

        lot.On(-11, 10.8).Floodlight();
        paint.On(-10.9, 3.6).LuggageTrain().On(0, -6).BoardingStairs();
    }

    /// <summary>The numbers of the stands. They belong to the apron, so that all stands are one model and are drawn together.</summary>
    public static void Numbers(Clay world)
    {
        for (int stand = 0; stand < AirfieldPlan.Stands; stand++) Number(world.On(60, AirfieldPlan.StandLine(stand), 270), $"{stand + 1}");
        for (int stand = 0; stand < AirfieldPlan.GuestStands; stand++) Number(world.On(AirfieldPlan.GuestStandLine(stand), 42, 180), $"G{stand + 1}");

        static void Number(Clay lot, string name) => lot.At(4.2, .05, 8.4, 180).GroundText(name, 3.2, Yellow);
    }

    /// <summary>The turntable on which hangar and garage show a vehicle. Its lamps show that it turns.</summary>
    public static void Turntable(Clay floor)
    {
        floor.Torus(Yellow, 10.4, .2, 96, 8, .6);
        foreach (var lamp in floor.Ring(24, 11.1)) lamp.Dome(Blue.Glowing(.5), .16, .16, 10);
    }

    /// <summary>A stand that is still to be built: an island of grass in the apron. The front stays free for the terminal's bridge.</summary>
    public static void Planned(Clay lot) => lot.On(0, -3, 180).Plot(20, 16);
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
}
