namespace Ostrevia.Game;

/// <summary>Runs at most one chain for each vehicle.</summary>
public interface ITripsDispatcher
{
    IReadOnlyDictionary<KeyObject, TripChainController> Chains { get; }

    /// <summary>
    /// Starts a chain in the next frame. It replaces the vehicle's present chain, which is stopped. If that one must not be cut short, the new
    /// one is dropped.
    /// </summary>
    void Run(TripChainController chain);

    /// <summary>The chain of a vehicle. One that has finished is still there until the next frame.</summary>
    TripChainController? GetController(KeyObject vehicle);

    /// <summary>Stops the chain of a vehicle, even if it must not be cut short.</summary>
    void Abort(KeyObject vehicle);

    /// <summary>Stops all chains that may be cut short.</summary>
    void SkipAll();
}

public sealed class TripsDispatcher : ITripsDispatcher
{
    readonly Dictionary<KeyObject, TripChainController> _allTripChains = [];

    /// <summary>The chains of this frame. Their callbacks may start and stop others, so the walk uses a copy.</summary>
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
            // A vehicle that has left the map must give up everything that it has reserved.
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
