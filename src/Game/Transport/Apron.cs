using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>Aircraft, and the cars that serve them, stand at the airport until there are flights. They then make room.</summary>
public static class ApronRegister
{
    const int Stand = 108, GuestLine = 44;

    static readonly (int Model, int Look, float X, float Z, float Heading)[] Parked =
    [
        (5708, 0, 62, Stand, 270), (154, 0, 60, Stand - 9, 100), (163, 0, 70, Stand + 7, 200), (157, 0, 71, Stand - 9, 270),
        (30, 0, 42, GuestLine, 180), (5705, 0, 66, GuestLine, 180), (154, 1, 73, GuestLine + 3, 20), (5703, 0, 114, GuestLine, 180),
        (154, 0, 54, 80, 0), (157, 0, 60, 80, 0), (163, 0, 65, 80, 0), (163, 1, 68, 80, 0),
    ];

    public static void AddParkedAircraft(this ServicesSystem services)
    {
        var world = services.Get<IMainScene>().World;
        foreach (var (model, look, x, z, heading) in Parked)
        {
            var vehicle = world.Add(Models.For(model, look));
            vehicle.LocalPosition = new(x, 0.05f, z);
            vehicle.LocalRotation = Turn.Yaw(heading);
        }
    }
}
