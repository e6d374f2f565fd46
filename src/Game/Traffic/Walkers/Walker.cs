namespace Ostrevia.Game;

/// <summary>
/// The walk of a citizen: from a house to a bus stop or a school, or from a school to a bus stop. After the walk, another citizen uses the same
/// figure.
/// </summary>
public sealed class Walker(KeyObject walkerKeyObject, MapObject house, ITripAnimator tripAnimator, WalkerPaths paths)
{
    HashPathData? _way;

    /// <summary>The number of the latest search for a way. Answers to older searches are ignored.</summary>
    int _search;

    /// <summary>Raised when the walker has found his first way and leaves the house.</summary>
    public event Action<Walker>? OnStart;

    /// <summary>Raised when the walker has arrived at <see cref="BusStop"/>.</summary>
    public event Action<Walker>? OnFinish;

    /// <summary>Raised when no way leads to any of the destinations. The walker then stands still until he gets new ones.</summary>
    public event Action<Walker>? OnLost;

    public KeyObject WalkerKeyObject => walkerKeyObject;
    public MapObject House => house;
    public PassengerType Type { get; } = walkerKeyObject.Entity.GetTypeByCitizenVisualEntity();

    /// <summary>
    /// The possible destinations. The walker goes to the nearest of them, or to one to which a way from his house is already known.
    /// </summary>
    public IReadOnlyList<MapObject> Destinations { get; private set; } = [];

    /// <summary>The building at the end of the way. Null until a way was found.</summary>
    public MapObject? BusStop { get; private set; }

    /// <summary>The speed in units a second.</summary>
    public float Speed { get; private set; } = 3;

    /// <summary>Sets the walker's speed, in units a second. It counts for all ways that are found from now on.</summary>
    public void SetCustomSpeed(float customSpeed) => Speed = customSpeed;

    /// <summary>
    /// Sets new destinations. The walker goes on if his way still leads to one of them. Otherwise he stands still until he has found another
    /// way.
    /// </summary>
    public void UpdatePath(IReadOnlyList<MapObject> destinations)
    {
        Destinations = destinations;
        if (_way is not null && destinations.Contains(_way.FinishMapObject) && paths.IsStillOpen(_way)) return;

        Stop();
        int search = _search;
        if (BusStop is null) paths.Find(house, destinations, Answer);
        else paths.Find(walkerKeyObject.MapObject!.Transform.Position, destinations, Answer);

        void Answer(HashPathData? way)
        {
            if (search != _search) return;
            if (way is null) OnLost.CallEach(this);
            else Walk(way);
        }
    }

    /// <summary>Stops the walker. After this, he raises no events until he gets new destinations.</summary>
    public void Stop()
    {
        _search++;
        _way = null;
        tripAnimator.Stop(walkerKeyObject);
    }

    /// <summary>Stops and hides the walker. After this, he raises no events until he gets new destinations.</summary>
    public void StopWalkerImmideatly()
    {
        Stop();
        walkerKeyObject.MapObject!.Hide();
    }

    void Walk(HashPathData way)
    {
        bool isOnTheWay = BusStop is not null;
        _way = way;
        BusStop = way.FinishMapObject;

        var path = isOnTheWay ? [walkerKeyObject.MapObject!.Transform.Position, .. way.Path] : way.Path;
        var sequence = new AnimationSequence { Animations = { new FollowPointsPathSequence(walkerKeyObject, path) { Speed = Speed, Continues = isOnTheWay } } };
        sequence.OnFinish += () => OnFinish.CallEach(this);
        tripAnimator.Play(walkerKeyObject, sequence);
        if (!isOnTheWay) OnStart.CallEach(this);
    }

    // Nothing in the game uses the method below.

    /// <summary>Ends the walk where the walker is. He counts as arrived, unless there is no destination at all.</summary>
    public void StopWalker()
    {
        Stop();
        BusStop ??= Destinations.FirstOrDefault();
        if (BusStop is not null) OnFinish.CallEach(this);
    }
}
