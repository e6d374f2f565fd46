namespace Ostrevia.Game;

/// <summary>
/// Lets vehicles leave and come home. The steps of one departure or one return are a chain, and a vehicle has at most one chain at a time.
/// </summary>
public interface ITripsDispatcher
{
    /// <summary>
    /// Stops the present chain of a vehicle, and starts the new one at the next <see cref="ITimeService.OnFrameUpdate"/>. If the present chain
    /// must not be cut short, the new chain is dropped instead.
    /// </summary>
    void Run(TripChainController chain);

    /// <summary>Returns the chain of a vehicle. A chain that has finished is still returned until the next frame.</summary>
    TripChainController? GetController(KeyObject vehicle);

    /// <summary>Stops the chain of a vehicle, even if it must not be cut short.</summary>
    void Abort(KeyObject vehicle);

    /// <summary>Stops all chains that may be cut short.</summary>
    void SkipAll();

    // Nothing in the game uses the member below.
    IReadOnlyDictionary<KeyObject, TripChainController> Chains { get; }
}

public sealed class TripsDispatcher : ITripsDispatcher
{
    readonly Dictionary<KeyObject, TripChainController> _allTripChains = [];

    /// <summary>The chains of this frame. While the chains run, they may start and stop other chains, so the loop uses this copy.</summary>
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
