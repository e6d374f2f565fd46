namespace Ostrevia.Game;

/// <summary>Runs at most one chain for each vehicle.</summary>
public interface ITripsDispatcher
{
    IReadOnlyDictionary<KeyObject, TripChainController> Chains { get; }

    /// <summary>
    /// The chain begins in the next frame, in place of the one that its vehicle had, which is stopped. Where that one may not be
    /// skipped, the new one is dropped.
    /// </summary>
    void Run(TripChainController chain);

    /// <summary>A chain that has finished is still there until the next frame.</summary>
    TripChainController? GetController(KeyObject vehicle);

    /// <summary>Stops and drops the vehicle's chain, even one that may not be skipped.</summary>
    void Abort(KeyObject vehicle);

    /// <summary>Stops and drops all chains that may be skipped.</summary>
    void SkipAll();
}

public sealed class TripsDispatcher : ITripsDispatcher
{
    readonly Dictionary<KeyObject, TripChainController> _allTripChains = [];

    /// <summary>Those of this frame: their callbacks run and stop others.</summary>
    readonly List<TripChainController> _snapshot = [];

    public TripsDispatcher(ITimeService timeService) => timeService.OnFrameUpdate += Update;

    public IReadOnlyDictionary<KeyObject, TripChainController> Chains => _allTripChains;

    public void Run(TripChainController chain)
    {
        if (GetController(chain.Vehicle) is { CanSkip: false }) return;
        Abort(chain.Vehicle);
        _allTripChains[chain.Vehicle] = chain;
    }

    public TripChainController? GetController(KeyObject vehicle) => _allTripChains.GetValueOrDefault(vehicle);

    public void Abort(KeyObject vehicle)
    {
        if (GetController(vehicle) is { } chain) Drop(chain);
    }

    public void SkipAll()
    {
        foreach (var chain in _allTripChains.Values.Where(chain => chain.CanSkip).ToList()) Drop(chain);
    }

    void Update(float dt)
    {
        _snapshot.Clear();
        _snapshot.AddRange(_allTripChains.Values);
        foreach (var chain in _snapshot)
        {
            // A vehicle that has left the map must give up its way points.
            if (chain.State is ChainState.Finished || chain.Vehicle.MapObject is null) Drop(chain);
            else if (chain.State is ChainState.Executing) chain.Update(dt);
            else chain.Run();
        }
    }

    void Drop(TripChainController chain)
    {
        if (GetController(chain.Vehicle) == chain) _allTripChains.Remove(chain.Vehicle);
        chain.Stop();
    }
}
