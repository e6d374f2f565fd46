using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A bus or a collector car. It drives in laps: from its stand to the buildings on its route sheet, where it loads something, and back to the
/// stand, where it delivers everything and rests for a moment. If a lap was cut short, the next lap goes on with the remaining buildings.
/// </summary>
public abstract class ServiceVehicle
{
    const float RestSeconds = 3, Acceleration = 1.1f;

    /// <summary>
    /// The greatest distance from which a vehicle still drives back to a road, in units. From further away, it would drive through gardens and
    /// houses. So it disappears and appears again on the road.
    /// </summary>
    const float FarthestFromRoad = 7;

    readonly GraphFollower _follower;

    /// <summary>The buildings that the vehicle has already visited. It does not come to them again before it has been to all others.</summary>
    readonly HashSet<MapObject> _visited = [];

    List<MapObject> _houses = [];
    FollowAlotPointsSequenceWithCash? _currentSequence;
    float _speed = 1;
    long _lapStart;
    State _state;

    protected ServiceVehicle(FleetServices services, KeyObject keyObject, TrafficMapPointData stand, float halfLength)
    {
        Services = services;
        KeyObject = keyObject;
        Stand = stand;
        _lapStart = services.Time.NowUtcUnixTime;
        _follower = new(keyObject, services.BusyPoints, speed: 1, Acceleration) { HalfLength = halfLength };
        _follower.Mover.Reset(stand, stand.Next.FirstOrDefault());
    }

    enum State
    {
        /// <summary>The vehicle waits until it gets a route sheet.</summary>
        Stands,

        Drives,

        /// <summary>The vehicle loads something at a building. If it gets a new route sheet, it finishes loading first.</summary>
        Loads,

        /// <summary>The vehicle is at home, and begins its next lap by itself.</summary>
        Rests,
    }

    public KeyObject KeyObject { get; }
    public MapObject MapObject => KeyObject.MapObject!;
    public TrafficMapPointData Stand { get; }

    /// <summary>The buildings on the route sheet.</summary>
    public IReadOnlyList<MapObject> Houses => _houses;

    /// <summary>Whether the vehicle has buildings to visit, but is not on a lap.</summary>
    public bool IsFrozen => _houses.Count > 0 && !Services.Animator.HasSequence(KeyObject);

    /// <summary>Whether the vehicle stands at a building, where it loads something.</summary>
    public bool IsLoading => _state is State.Loads;

    protected FleetServices Services { get; }

    /// <summary>How long the vehicle goes on visiting buildings in a lap, in seconds. After this time it drives home.</summary>
    protected virtual long SecondsOfLoading => long.MaxValue;

    bool IsLate => Services.Time.NowUtcUnixTime - _lapStart > SecondsOfLoading;

    Graph Roads => Services.Graphs.GraphRoad;

    /// <summary>Sets how many times faster than usual the vehicle drives its laps.</summary>
    public void SetCustomSpeed(float customSpeed)
    {
        _speed = customSpeed;
        _currentSequence?.UpdateScale = customSpeed;
    }

    /// <summary>
    /// Gives the vehicle a new route sheet. If the vehicle is loading or resting, it finishes that first. Then it drives on from where it is.
    /// </summary>
    public void SetStops(List<MapObject> routeSheet)
    {
        _houses = routeSheet;
        if (!Services.Animator.HasSequence(KeyObject)) _state = State.Stands;
        if (_state is State.Stands or State.Drives) Drive();
    }

    /// <summary>
    /// Lets the vehicle wait where it is until it gets a route sheet again. It keeps its load. If it was just loading, it has to visit that
    /// building again.
    /// </summary>
    public void Stop()
    {
        Services.Animator.Stop(KeyObject);
        _follower.LeaveRoad();
        _currentSequence = null;
        _state = State.Stands;
    }

    /// <summary>
    /// Forgets which buildings the vehicle has visited. The next time it sets off, it drives to all buildings on its route sheet.
    /// </summary>
    public void ForgetVisits()
    {
        _visited.Clear();
        _lapStart = Services.Time.NowUtcUnixTime;
    }

    /// <summary>Moves the vehicle to another place. It goes on with its lap from there.</summary>
    public void Replace(Vector3 position)
    {
        Stop();
        var nearest = Roads.GetNearest(position)!;
        _follower.Mover.Reset(new() { Position = position }, nearest.Next.FirstOrDefault());
        Drive(nearest);
    }

    /// <summary>Loads at a building. The vehicle stands there until <paramref name="driveOn"/> is called.</summary>
    protected abstract void Load(MapObject building, Action driveOn);

    /// <summary>Empties the vehicle, and returns what was in it.</summary>
    protected abstract List<DropItem> Unload();

    /// <summary>Called when the player has received the load of a lap.</summary>
    protected abstract void Delivered(List<DropItem> load);

    void Drive()
    {
        var heading = _follower.RightOfWay.NextChoice ?? Stand;
        Drive(Roads.GetPointById(heading.Id) ?? Roads.GetNearest(_follower.Mover.Position)!);
    }

    void Drive(TrafficMapPointData start)
    {
        // Visits that the vehicle has already made count towards the length of the lap, even if their buildings are no longer on the route
        // sheet. Otherwise each new route sheet could make the lap longer, and a player who keeps building would wait too long for the load.
        var buildings = IsLate ? [] : _houses.Except(_visited).Take(_houses.Count - _visited.Count);
        _currentSequence = new FollowAlotPointsSequence(_follower, Roads, start, buildings, Stand) { UpdateScale = _speed };
        var first = _currentSequence.FirstPoint;
        if (first != _follower.RightOfWay.NextChoice && Vector3.Distance(first.Position, _follower.Mover.Position) > FarthestFromRoad) _follower.Mover.Vanish();

        _currentSequence.OnFinishPoint += Visit;
        _currentSequence.OnFinishRaice += FinishLap;
        var lap = new AnimationSequence { Animations = { _currentSequence, new DelaySequence(RestSeconds) } };
        lap.OnFinish += Drive;
        _state = State.Drives;
        Services.Animator.Play(KeyObject, lap);
    }

    void Visit(MapObject building)
    {
        var (sequence, routeSheet) = (_currentSequence!, _houses);
        _state = State.Loads;
        sequence.Pause(true);
        Load(building, () =>
        {
            // The vehicle was stopped or moved while it was loading, so it has to visit this building again.
            if (sequence != _currentSequence) return;

            _visited.Add(building);
            bool hasNewRoute = _houses != routeSheet;
            if (hasNewRoute || IsLate)
            {
                Drive();
                return;
            }

            _state = State.Drives;
            sequence.Pause(false);
        });
    }

    void FinishLap()
    {
        _state = State.Rests;
        if (!IsLate) _visited.Clear();
        _lapStart = Services.Time.NowUtcUnixTime;
        var load = Unload();
        if (load.Count == 0) return;
        Services.Drops.DropWorld(load, MapObject.Transform.Position, new OnlineGenerationContext());
        Delivered(load);
    }
}
