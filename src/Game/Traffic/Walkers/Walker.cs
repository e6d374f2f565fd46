namespace Ostrevia.Game;

/// <summary>One walk of a citizen from a house to a bus stop, or to a building that trains citizens. Its figure is used again afterwards.</summary>
public sealed class Walker(KeyObject walkerKeyObject, MapObject house, ITripAnimator tripAnimator, WalkerPaths paths)
{
    HashPathData? _way;

    /// <summary>Counts up, so that the answer to an older search is ignored.</summary>
    int _search;

    /// <summary>It has found its first path and leaves the house.</summary>
    public event Action<Walker>? OnStart;

    /// <summary>It has arrived at <see cref="BusStop"/>.</summary>
    public event Action<Walker>? OnFinish;

    /// <summary>No path leads to any of its destinations.</summary>
    public event Action<Walker>? OnLost;

    public KeyObject WalkerKeyObject => walkerKeyObject;
    public MapObject House => house;
    public PassengerType Type { get; } = walkerKeyObject.Entity.GetTypeByCitizenVisualEntity();

    /// <summary>It goes to the nearest of these.</summary>
    public IReadOnlyList<MapObject> Destinations { get; private set; } = [];

    /// <summary>Where the walk ends; null until a path was found.</summary>
    public MapObject? BusStop { get; private set; }

    /// <summary>World units a second.</summary>
    public float Speed { get; private set; } = 3;

    /// <summary>Applies to the paths that are found afterwards.</summary>
    public void SetCustomSpeed(float customSpeed) => Speed = customSpeed;

    /// <summary>Walks on if its way still leads to one of the destinations; otherwise it stands until it has found another.</summary>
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

    /// <summary>Stands still, and raises nothing any more.</summary>
    public void Stop()
    {
        _search++;
        _way = null;
        tripAnimator.Stop(walkerKeyObject);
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
}
