using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Things around the city that are only there to be looked at: bathers beside the river, boats, balloons, and an airliner that passes by.
/// </summary>
public sealed class RiverAndSky(World world, ITimeService time) : IShouldInitializeOnGameLoad
{
    const float Beach = -66, BeachEnd = -8, JettyAt = -30;

    /// <summary>The time from one flight of the airliner to the next, and the time that a flight takes, in seconds.</summary>
    const float FlightInterval = 75, FlightSeconds = 34;

    /// <summary>
    /// The lowest heading of the airliner and the range of its headings, in degrees. Every second flight takes the opposite heading instead. On
    /// some other headings, the airliner would meet the aircraft that climb from the runways.
    /// </summary>
    const int FirstHeading = 120, Headings = 70;

    /// <summary>
    /// The height above which the camera must be while the airliner is shown, in units. A lower camera could be in the airliner's way.
    /// </summary>
    const float SafeCameraHeight = 55;

    static readonly Vector3 CityCentre = new(-18, 0, 24);

    readonly List<Node3D> _boats = [], _balloons = [];
    readonly ModelNode _airliner = Models.For(5709);
    float _now = FlightInterval - 8;

    int IShouldInitializeOnGameLoad.GetPriority() => LoadOrder.Scenery;

    Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        for (int i = 0; i < 3; i++)
        {
            _boats.Add(world.Add(Models.Build("sailboat", i)));
            _balloons.Add(world.Add(Models.Build("balloon", i)));
        }

        for (float x = Beach; x < BeachEnd; x += 3.7f)
            if (MathF.Abs(x - JettyAt) > 3) Put(Models.Build("beach spot", (int)-x), x, 1.1f, 165 + 23 * MathF.Sin(x));
        Put(Models.Build("jetty"), JettyAt, 0.2f, 180);

        _airliner.Piece("trails")!.Active = true;
        _airliner.Active = false;
        world.Add(_airliner);
        time.OnAnimationFrameUpdate += Move;
        return Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>Puts something on the north bank, at a distance from the water.</summary>
    void Put(Node3D thing, float x, float distance, float heading)
    {
        float z = WaterPlan.RiverBed(x);
        while (WaterPlan.DistanceToShore(new(x, z)) < distance) z += 0.1f;
        thing.LocalPosition = new(x, 0, z);
        thing.LocalRotation = Turn.Yaw(heading);
        world.Add(thing);
    }

    void Move(float seconds)
    {
        _now += seconds;
        for (int i = 0; i < _boats.Count; i++) Sail(_boats[i], i);
        for (int i = 0; i < _balloons.Count; i++) Drift(_balloons[i], i);
        Fly();
    }

    /// <summary>Lets a boat sail up and down the river. All boats take the same course, at a distance from each other.</summary>
    void Sail(Node3D boat, int number)
    {
        float way = _now * 0.02f + 2.1f * number;
        var (sin, cos) = MathF.SinCos(way);
        float x = -64 + 27 * sin, middle = WaterPlan.RiverBed(x);
        boat.LocalPosition = new(x, -0.42f + 0.05f * MathF.Sin(_now * 1.3f + number), middle + 3 * cos);
        boat.LocalRotation = Turn.Degrees(
            3 * MathF.Sin(_now * 0.9f + number),
            90 + float.RadiansToDegrees(MathF.Atan2(3 * sin, 27 * cos)),
            5 * MathF.Sin(_now * 1.1f + 2 * number));
    }

    void Drift(Node3D balloon, int number)
    {
        var (sin, cos) = MathF.SinCos(_now * 0.008f + 2.2f * number + 1.2f);
        balloon.LocalPosition = CityCentre + new Vector3(
            (62 + 14 * number) * sin,
            17 + 4 * number + 1.2f * MathF.Sin(_now * 0.2f + number),
            (70 + 10 * number) * cos);
        balloon.LocalRotation = Turn.Yaw(_now * 1.5f);
    }

    /// <summary>
    /// Lets the airliner fly over the city, each time on another heading. Every second flight goes in the opposite direction.
    /// </summary>
    void Fly()
    {
        const float half = 330, height = 24;
        float since = _now % FlightInterval;
        _airliner.Active = since < FlightSeconds && world.Camera.Position.Y > SafeCameraHeight;
        if (!_airliner.Active) return;

        int flight = (int)(_now / FlightInterval);
        var turn = Turn.Yaw(FirstHeading + 29 * flight % Headings + 180 * (flight % 2));
        _airliner.LocalPosition = CityCentre + Vector3.Transform(new(12, height, half * (2 * since / FlightSeconds - 1)), turn);
        _airliner.LocalRotation = turn;
    }
}

public static class RiverAndSkyRegister
{
    public static void AddRiverAndSky(this ServicesSystem services) =>
        services.AddToLoadSequence(services.New<RiverAndSky>());
}
