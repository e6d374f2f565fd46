using static Ostrevia.Art.Paints;

namespace Ostrevia.Art;

/// <summary>
/// The row of houses behind the unloading station's crane. The levels add a shed, silos and a tower, and each adds a storey to the office.
/// </summary>
static class UnloadingHouses
{
    /// <param name="row">the middle of a strip that is 42 units long and 6 deep</param>
    public static void Build(Clay row, int level)
    {
        var office = row.On(-17.4, .2);
        office.Shell(Cream, 6, 3, 5).At(0, 3).Parapet(Coral, GreenRoof, 6, 5);
        office.At(0, .2, 2.5).Door(Coral, .8, 1.4, Teal).At(-1.9, .6).Window(.9, 1).At(3.8, 0).Window(.9, 1);
        foreach (var side in office.Sides) side.At(3, .8, 0, 90).Windows(2, 2, .9, 1);
        office.At(0, .8, -2.5, 180).Windows(3, 1.8, .9, 1);
        if (level > 1) office.At(0, 3).Extension(Cream, Coral, 5.2, 4.2, level - 1, 2);

        if (level > 1) Shed(row.On(-6, 0));
        else Containers(row.On(-6, 0), Teal, Yellow, Navy);
        if (level > 2) Silos(row.On(7, 0));
        else Containers(row.On(7, 0), Coral, Navy, Orange);
        if (level > 3) row.On(17.4, 0).Extension(Cream, Coral, 3, 3, 5, 2.2).At(0, .6).Lookout(Coral, 2.6).Mast(3);
        else Containers(row.On(17, 0), Green, Coral, Teal);
    }

    /// <summary>Adds containers that lie along the crane's beam. If they lay across the beam, its shadow would make them look broken.</summary>
    static void Containers(Clay place, Paint lower, Paint upper, Paint beside)
    {
        place.At(0, .05, .9, 90).Container(lower, 5.4).At(0, 1.44).Container(upper, 5.4);
        place.At(0, .05, -1.2, 90).Container(beside, 5.4);
    }

    static void Shed(Clay place)
    {
        place.GableBody(Cream, 13, 4.8, 4, 1.5).At(0, 4).GableRoof(Teal.Glossy(.1), 13, 4.8, 1.5);
        foreach (double turn in (double[])[0, 180])
            for (int i = -1; i <= 1; i++) place.Turned(turn).At(i * 4, .05, 2.4).RollerDoor(i == 0 ? Yellow : Teal, 2.8, 2.7);
    }

    static void Silos(Clay place)
    {
        for (int i = -1; i <= 1; i++) place.On(i * 3.9, 0).Tank(White, Orange, 1.8, 9);
        place.At(0, 9.4).Box(Orange, 9, .7, 1, .08);
    }
}
