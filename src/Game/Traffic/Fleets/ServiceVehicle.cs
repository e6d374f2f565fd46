using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A bus or a collector car. It drives laps from its stand over the buildings of its route sheet, loads something at each,
/// delivers all at the stand, and rests for a moment. After a lap that was cut short the next goes on with the buildings that are left.
/// </summary>
public abstract class ServiceVehicle
{
    const float RestSeconds = 3, Acceleration = 1.1f;

    /// <summary>A vehicle that is farther from every road does not drive there over gardens and through houses.</summary>
    const float FarthestFromRoad = 7;

    readonly GraphFollower _follower;

    /// <summary>It goes to none of them again before it has been to all others.</summary>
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
        /// <summary>Until it gets a route sheet.</summary>
        Stands,

        Drives,

        /// <summary>At a building. A new route sheet waits until it has loaded.</summary>
        Loads,

        /// <summary>At home, until the next lap begins by itself.</summary>
        Rests,
    }

    public KeyObject KeyObject { get; }
    public MapObject MapObject => KeyObject.MapObject!;
    public TrafficMapPointData Stand { get; }

    /// <summary>Its route sheet.</summary>
    public IReadOnlyList<MapObject> Houses => _houses;

    /// <summary>It has somewhere to go, and no lap is running.</summary>
    public bool IsFrozen => _houses.Count > 0 && !Services.Animator.HasSequence(KeyObject);

    protected FleetServices Services { get; }

    /// <summary>After so many seconds of a lap it visits no more buildings, and drives home.</summary>
    protected virtual long SecondsOfLoading => long.MaxValue;

    bool IsLate => Services.Time.NowUtcUnixTime - _lapStart > SecondsOfLoading;

    Graph Roads => Services.Graphs.GraphRoad;

    /// <summary>A factor on the time of its laps, from now on.</summary>
    public void SetCustomSpeed(float customSpeed)
    {
        _speed = customSpeed;
        _currentSequence?.UpdateScale = customSpeed;
    }

    /// <summary>Drives on from where it is. One that loads or rests finishes that first.</summary>
    public void SetStops(List<MapObject> routeSheet)
    {
        _houses = routeSheet;
        if (!Services.Animator.HasSequence(KeyObject)) _state = State.Stands;
        if (_state is State.Stands or State.Drives) Drive();
    }

    /// <summary>Stands where it is, with its load, until it gets a route sheet again. Where it was just loading it has to go once more.</summary>
    public void Stop()
    {
        Services.Animator.Stop(KeyObject);
        _follower.LeaveRoad();
        _currentSequence = null;
        _state = State.Stands;
    }

    /// <summary>Begins a lap anew, with all of its buildings before it.</summary>
    public void ForgetVisits()
    {
        _visited.Clear();
        _lapStart = Services.Time.NowUtcUnixTime;
    }

    /// <summary>Goes on with its lap from another place.</summary>
    public void Replace(Vector3 position)
    {
        Stop();
        var nearest = Roads.GetNearest(position)!;
        _follower.Mover.Reset(new() { Position = position }, nearest.Next.FirstOrDefault());
        Drive(nearest);
    }

    /// <summary>The vehicle stands at the building until <paramref name="driveOn"/> is called.</summary>
    protected abstract void Load(MapObject building, Action driveOn);

    /// <summary>Empties the vehicle, and gives what was in it.</summary>
    protected abstract List<DropItem> Unload();

    /// <summary>The player has got this at the end of a lap.</summary>
    protected abstract void Delivered(List<DropItem> load);

    void Drive()
    {
        var heading = _follower.RightOfWay.NextChoice ?? Stand;
        Drive(Roads.GetPointById(heading.Id) ?? Roads.GetNearest(_follower.Mover.Position)!);
    }

    void Drive(TrafficMapPointData start)
    {
        // A new route sheet does not make the lap longer, or a player who keeps building would wait long for the load.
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
            // It was stopped or put elsewhere meanwhile, and has to come again.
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
