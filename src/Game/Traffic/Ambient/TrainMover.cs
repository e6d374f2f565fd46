using System.Numerics;

namespace Ostrevia.Game;

/// <summary>A locomotive and its carts. The id is the train's place in the list of trains.</summary>
public sealed class TrainData(int trainId, KeyObject locomotive, List<Node3D> carts)
{
    const float WaitingSeconds = 10;

    /// <summary>
    /// The distance between the middle of the locomotive and the middle of the first cart, and the distance between two carts, in units.
    /// </summary>
    const float FirstCart = 6, NextCart = 5.1f;

    /// <summary>The distance between the middle of a cart and its wheels, in units. Both pairs of wheels stay on the rails in a bend.</summary>
    const float HalfWheelbase = 1.5f;

    TrainRails _rails = null!;
    float _speed, _acceleration, _cooldown;

    public int TrainID => trainId;
    public KeyObject KeyObject => locomotive;
    public IReadOnlyList<Node3D> Carts => carts;

    /// <summary>The number of the line on which the train runs. -1 before its first run.</summary>
    public int RailIndex { get; private set; } = -1;

    /// <summary>How far the locomotive is from the start of its line, in units.</summary>
    public float Distance { get; private set; }

    /// <summary>
    /// Whether the player has collected the reward of the train during this run. He can do so only while he visits a friend.
    /// </summary>
    public bool Collected { get; internal set; }

    public bool Finished => Distance >= _rails.Distance;

    /// <summary>Whether the train has waited long enough at the end of its line.</summary>
    internal bool IsRested => _cooldown < 0;

    internal void Start(TrainRails rails, int railIndex)
    {
        _rails = rails;
        _speed = _acceleration = Distance = 0;
        _cooldown = WaitingSeconds;
        RailIndex = railIndex;
        Collected = false;
        Run(0);
    }

    internal void Run(float dt)
    {
        Distance += _speed * dt;
        var point = _rails.GetPoint(Distance);
        _speed += (point.Speed - _speed) * Math.Min(1, _acceleration * dt);
        _acceleration += (point.SpeedChangeRate - _acceleration) * Math.Min(1, dt);
        if (Finished) _cooldown -= dt;

        // The model of the locomotive faces backwards.
        Place(locomotive.MapObject!.Transform, Distance, facing: -1);
        for (int i = 0; i < carts.Count; i++) Place(carts[i], Distance - FirstCart - NextCart * i, facing: 1);
    }

    void Place(Node3D wagon, float distance, int facing)
    {
        wagon.Position = _rails.GetPosition(distance);
        wagon.LookAlong(facing * (_rails.GetPosition(distance + HalfWheelbase) - _rails.GetPosition(distance - HalfWheelbase)));
    }
}

/// <summary>
/// Moves the trains. Each train runs along a line that no other train uses, waits at its end, and then starts again on a free line. There are
/// more lines than trains.
/// </summary>
public sealed class TrainMover(IDb db, IMapObjectSystem mapObjectSystem, IViewManager viewManager, IGraphSystem graphSystem, World world, Stage stage)
{
    const int MAX_TRAINS = 2, FewestCarts = 4, MostCarts = 7;
    const float SecondsBetweenTrains = 10;

    readonly List<TrainData> _trains = [];
    TrainRails[] _rails = [];
    float _sinceLastTrain;

    public IReadOnlyList<TrainData> Trains => _trains;

    /// <summary>Creates the first train. The second train follows later.</summary>
    public void Start()
    {
        _rails = [new(graphSystem.GraphRail1), new(graphSystem.GraphRail2), new(graphSystem.GraphRail3)];
        CreateTrain();
    }

    public void RemoveTrains()
    {
        foreach (var train in _trains)
        {
            mapObjectSystem.Remove(train.KeyObject);
            foreach (var cart in train.Carts) cart.Destroy();
        }

        _trains.Clear();
    }

    public void Run(float dt)
    {
        foreach (var train in _trains)
        {
            train.Run(dt);
            if (train.IsRested) StartOnFreeLine(train);
        }

        _sinceLastTrain += dt;
        if (_trains.Count is > 0 and < MAX_TRAINS && _sinceLastTrain >= SecondsBetweenTrains) CreateTrain();
    }

    /// <summary>Returns the number of any line, whether a train runs on it or not. Nothing in the game uses this method.</summary>
    public int GetRandomRail() => stage.Random.Next(_rails.Length);

    void CreateTrain()
    {
        var cart = db.GetEntitiesById(GameConst.TRAFFIC_TRAINCART_ID)!;
        List<Node3D> carts = [];
        for (int left = stage.Random.Next(FewestCarts, MostCarts + 1); left > 0; left--)
            if (viewManager.CreateView(cart.GetEntityPrefabName(), cart, stage.Random.Next()) is { } view) carts.Add(world.Add(view));

        var train = new TrainData(_trains.Count, mapObjectSystem.AddVirtual(db.GetEntitiesById(GameConst.TRAFFIC_TRAIN_ID)!, Vector3.Zero), carts);
        _trains.Add(train);
        _sinceLastTrain = 0;
        StartOnFreeLine(train);
    }

    void StartOnFreeLine(TrainData train)
    {
        var taken = _trains.Where(other => other != train).Select(other => other.RailIndex);
        int line = Enumerable.Range(0, _rails.Length).Except(taken).ToList().Random(stage.Random);
        train.Start(_rails[line], line);
    }
}
