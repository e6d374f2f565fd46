/*
 * Places a fixed set of models in the world of the main scene: the helicopter on the helipad, then
 * one vehicle for each row of the table. The scene is fetched as soon as the method is called, so
 * it must already be available from the services.
 */
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Aircraft, and the cars that serve them, stand at the airport until there are flights. They then make room.</summary>
public static class ApronRegister
{
    /// <summary>
    /// These are Z coordinates. Changing one moves the rows that name it, while rows with a literal
    /// Z stay put.
    /// </summary>
    const int Stand = 108, GuestLine = 42;

    static readonly (int Model, int Look, float X, float Z, float Heading)[] Parked =
    [
        (5708, 0, 60, Stand, 270), (30, 0, 42, GuestLine, 180), (5705, 0, 66, GuestLine, 180), (5703, 0, 114, GuestLine, 180),
        (154, 0, 58.4f, 91.5f, 180), (157, 0, 60.4f, 80, 0), (163, 0, 54.5f, 80, 0),
        (154, 0, 39.3f, 97.5f, 90), (157, 0, 39.2f, 118.5f, 90), (163, 0, 38, 99, 90),
    ];

    public static void AddParkedAircraft(this ServicesSystem services)
    {
        var world = services.Get<IMainScene>().World;
        world.Add(Models.Build("helicopter")).LocalPosition = AirfieldPlan.Helipad.ToX0Y();
        foreach (var (model, look, x, z, heading) in Parked)
        {
            var vehicle = world.Add(Models.For(model, look));
            vehicle.LocalPosition = new(x, 0.05f, z);
            vehicle.LocalRotation = Turn.Yaw(heading);
        }
    }
}
