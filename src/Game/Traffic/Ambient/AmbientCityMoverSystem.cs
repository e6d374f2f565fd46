using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>An ambient car, which drives without any goal. Its id is its place in the list of cars.</summary>
public sealed record RoadVehicleData(int Id, KeyObject KeyObject, GraphFollower Follower)
{
    /// <summary>Whether the car is on its way to the highway.</summary>
    public bool IsLeaving { get; set; }
}

/// <summary>Lets cars drive through the city and over the highway without any goal.</summary>
public sealed class AmbientCityMoverSystem(IDb db, IMapObjectSystem mapObjectSystem, IGraphSystem graphSystem, BusyPoints busyPoints, World world, Stage stage)
{
    public const int MAX_CARS = 50;

    /// <summary>
    /// How many random places are tried at most for a car that appears. A place suits when the car has room there. When a car vanishes in one
    /// place and appears in another, the player must also not see the new place. If no place suits, the last one is taken.
    /// </summary>
    const int MostDraws = 30;

    /// <summary>How far around its place a car needs free ground to appear, in units.</summary>
    const float Room = 4;

    /// <summary>How often a waiting car may choose another way, in seconds.</summary>
    const float SecondsToChoose = 0.5f;

    /// <summary>
    /// The share of the waiting cars that leaves the town while the others choose another way. So streets that are too full become emptier.
    /// </summary>
    const float ShareThatLeaves = 0.12f;

    static readonly int[] Models = [160, 161, 163, 164, 165, 166, 167];

    readonly List<RoadVehicleData> _cars = [];
    float _sinceChoice;

    public IReadOnlyList<RoadVehicleData> Cars => _cars;

    public void CreateCars()
    {
        graphSystem.OnGraphUpdated += ChooseNewWays;
        while (_cars.Count < MAX_CARS)
        {
            var keyObject = mapObjectSystem.AddVirtual(db.GetEntitiesById(Models.Random(stage.Random))!, Vector3.Zero);
            var start = DrawPoint(HasRoom);
            var car = new RoadVehicleData(_cars.Count, keyObject, new(keyObject, busyPoints, speed: 1, acceleration: 1));
            car.Follower.Mover.Reset(start, start.Next[0]);
            car.Follower.FinishPath += () => Jump(car);
            SetOff(car, start);
            _cars.Add(car);
        }
    }

    public void RemoveCars()
    {
        graphSystem.OnGraphUpdated -= ChooseNewWays;
        foreach (var car in _cars)
        {
            car.Follower.LeaveRoad();
            mapObjectSystem.Remove(car.KeyObject);
        }

        _cars.Clear();
    }

    public void Run(float dt)
    {
        _sinceChoice += dt;
        if (_sinceChoice > SecondsToChoose)
        {
            _sinceChoice = 0;
            foreach (var car in _cars) LookForOtherWay(car);
        }

        foreach (var car in _cars) car.Follower.Update(dt);
    }

    /// <summary>
    /// Lets a car that waits for other traffic take another way. A car that is leaving the town or turning keeps its way, unless it belongs to
    /// a ring of vehicles that wait for each other.
    /// </summary>
    void LookForOtherWay(RoadVehicleData car)
    {
        bool isOnHighway = car.Follower.Mover.Position.Z < 0;
        if (isOnHighway) car.IsLeaving = false;

        var way = car.Follower.RightOfWay;
        bool keepsWay = (car.IsLeaving || way.IsTurning) && !way.IsInRing;
        if (way.WaitsFor is null || keepsWay) return;
        if (stage.Random.NextSingle() < ShareThatLeaves) LeaveTown(car);
        else ChooseWay(car);
    }

    /// <summary>Moves a car to another place. This is necessary when its road is gone, or no longer leads to the highway.</summary>
    void Jump(RoadVehicleData car)
    {
        car.Follower.Mover.Vanish();
        SetOff(car, DrawPoint(place => IsOutOfSight(place) && HasRoom(place)));
    }

    /// <summary>Lets all cars choose new ways, since their next turns may lead over roads that are gone.</summary>
    void ChooseNewWays()
    {
        foreach (var car in _cars) ChooseWay(car);
    }

    void ChooseWay(RoadVehicleData car)
    {
        car.IsLeaving = false;
        car.Follower.Follow(car.Follower.RightOfWay.NextChoice!, new TrafficGraphLogic(stage.Random));
    }

    /// <summary>Sends a car out of the town by the shortest way. On the highway, the car again drives without any goal.</summary>
    void LeaveTown(RoadVehicleData car)
    {
        var start = car.Follower.RightOfWay.NextChoice!;
        var wayOut = Astar.FindOpenPath(start, graphSystem.GraphRoad.GetRequiredNode(WaypointNames.CityOut)) ?? [start];
        car.IsLeaving = true;
        car.Follower.Follow(start, new TrafficIteratorPointByPath(wayOut, new TrafficGraphLogic(stage.Random)));
    }

    void SetOff(RoadVehicleData car, TrafficMapPointData point)
    {
        car.IsLeaving = false;
        car.Follower.Follow(point, new TrafficGraphLogic(stage.Random));
        car.Follower.Mover.Speed = point.Speed;
    }

    TrafficMapPointData DrawPoint(Func<Vector3, bool> suits)
    {
        var open = graphSystem.GraphRoad.Nodes.Values
            .Where(point => point is { TransportType: TrafficTransportType.All, Next.Count: > 0 }).ToList();
        var drawn = open.Random(stage.Random);
        for (int draws = 1; draws < MostDraws && !suits(drawn.Position); draws++) drawn = open.Random(stage.Random);
        return drawn;
    }

    bool HasRoom(Vector3 position) => busyPoints.HasRoom(position, Room);

    bool IsOutOfSight(Vector3 position) =>
        !world.Camera.TryGetViewport(position, out var viewport) || viewport is not { X: > -0.1f and < 1.1f, Y: > -0.1f and < 1.1f };
}
