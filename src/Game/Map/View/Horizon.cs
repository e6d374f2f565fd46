using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Hides the end of the world. Haze covers the ground beyond the land over which the camera may move, and banks of clouds float above the haze.
/// </summary>
public sealed class Horizon : Node3D
{
    /// <summary>
    /// Distances in units: between two banks of clouds, from the land to the line of the banks, from the ground to the lowest banks, and the
    /// width of the strip in which the banks are scattered around their line.
    /// </summary>
    const float Spacing = 20, Outside = 75, Height = 16, Scatter = 40;

    readonly World _world;

    public Horizon(World world, CameraBounds bounds)
    {
        Name = "horizon";
        _world = world;
        bounds.BoundsChanged += Follow;
    }

    void Follow(Rect land)
    {
        _world.Land = land;
        int bank = 0;
        var edge = land.Grow(Outside);
        Vector2 a = new(edge.Left, edge.Top), b = edge.Max, c = new(edge.Right, edge.Bottom), d = edge.Min;
        foreach (var (from, to) in (ReadOnlySpan<(Vector2, Vector2)>)[(a, b), (b, c), (c, d), (d, a)])
        {
            int count = Math.Max(1, (int)(Vector2.Distance(from, to) / Spacing));
            for (int i = 0; i < count; i++) Place(bank++, Vector2.Lerp(from, to, (float)i / count));
        }

        for (int i = bank; i < Children.Count; i++) Children[i].Active = false;
    }

    /// <summary>
    /// Places a bank of clouds. The number of the bank decides what it looks like. So when the land grows and the bank has to move, it still looks
    /// as before.
    /// </summary>
    void Place(int bank, Vector2 place)
    {
        var chance = new Random(bank);
        var cloud = bank < Children.Count ? (CloudBank)Children[bank] : Add(new CloudBank(bank));
        cloud.Active = true;
        cloud.LocalScale = (1.2f + 2.2f * chance.NextSingle()) * new Vector3(1, 1.3f, 1);
        cloud.LocalRotation = Turn.Yaw(360 * chance.NextSingle());
        cloud.LocalPosition = new Vector3(
            place.X,
            Height,
            place.Y) + Scatter * new Vector3(chance.NextSingle() - 0.5f, 0.5f * chance.NextSingle(), chance.NextSingle() - 0.5f);
    }
}

public static class HorizonInstaller
{
    public static void AddHorizon(this ServicesSystem services)
    {
        var world = services.Get<IMainScene>().World;
        world.Add(services.New<Horizon>());
    }
}
