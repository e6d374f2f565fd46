using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Moves the cars that serve aircraft on the apron. The paths of several cars may cross, so a car usually sets off only when it will not meet
/// another one.
/// </summary>
public sealed class ApronTraffic
{
    const float LookSeconds = 0.05f, CarWidth = 1.65f;

    /// <summary>
    /// To find out whether two cars would meet, each car counts as a row of circles that are a little wider than the car. These are the
    /// distances of the circles from the middle of the car, in units.
    /// </summary>
    static readonly float[] Circles = [-2, -1, 0, 1, 2];

    /// <summary>All rides, in the order in which they were requested.</summary>
    readonly List<Ride> _rides = [];

    /// <summary>A copy of the rides for the present frame. The end of a ride may begin others, which changes the list of rides.</summary>
    readonly List<Ride> _snapshot = [];

    public ApronTraffic(ITimeService timeService) => timeService.OnAnimationFrameUpdate += Update;

    /// <summary>Lets a car drive after its earlier rides, as soon as the way is clear.</summary>
    public Task Drive(KeyObject car, CarPath path) => Add(new(car, path.Recording));

    /// <summary>
    /// Starts a path at once, without regard to other cars. This is for a tug, which must keep in step with its aircraft, and for a car that
    /// only waits in its place.
    /// </summary>
    public Task DriveAtOnce(KeyObject car, CarPath path) => Add(new(car, path.Recording) { HasBegun = true });

    /// <summary>Moves a car to a place at once. The rides that the car still had to make are dropped, and their tasks never end.</summary>
    public void Put(KeyObject car, Pose pose)
    {
        _rides.RemoveAll(ride => ride.Car == car);
        Place(car, pose);
    }

    static void Place(KeyObject car, Pose pose)
    {
        car.MapObject!.Transform.Position = pose.Position;
        car.MapObject.Transform.Rotation = pose.Rotation;
    }

    Task Add(Ride ride)
    {
        _rides.Add(ride);
        return ride.Arrival.Task;
    }

    void Update(float dt)
    {
        _snapshot.Clear();
        _snapshot.AddRange(_rides);
        foreach (var ride in _snapshot)
        {
            if (!_rides.Contains(ride) || !(ride.HasBegun || MayBegin(ride))) continue;
            ride.HasBegun = true;
            ride.Time += dt;
            Place(ride.Car, ride.Recording.At(ride.Time));
            if (ride.Time < ride.Recording.Duration) continue;

            _rides.Remove(ride);
            ride.Arrival.SetResult();
        }
    }

    bool MayBegin(Ride ride)
    {
        bool isEarlier = true;
        foreach (var other in _rides)
        {
            if (other == ride) isEarlier = false;
            else if (other.Car == ride.Car ? isEarlier : other.HasBegun && WouldMeet(ride, other)) return false;
        }

        return true;
    }

    static bool WouldMeet(Ride ride, Ride other)
    {
        float together = MathF.Min(ride.Recording.Duration, other.Recording.Duration - other.Time);
        for (float time = 0; time < together; time += LookSeconds)
            if (Touch(ride.Recording.At(time), other.Recording.At(other.Time + time))) return true;
        return false;
    }

    static bool Touch(Pose one, Pose other)
    {
        if (Vector3.Distance(one.Position, other.Position) > 2 * Circles[^1] + CarWidth) return false;
        foreach (float onOne in Circles)
            foreach (float onOther in Circles)
                if (Vector3.Distance(Ahead(one, onOne), Ahead(other, onOther)) < CarWidth) return true;
        return false;

        static Vector3 Ahead(Pose pose, float distance) => pose.Position + Vector3.Transform(distance * Vector3.UnitZ, pose.Rotation);
    }

    sealed class Ride(KeyObject car, Recording recording)
    {
        public KeyObject Car => car;
        public Recording Recording => recording;
        public TaskCompletionSource Arrival { get; } = new();
        public bool HasBegun { get; set; }
        public float Time { get; set; }
    }
}
