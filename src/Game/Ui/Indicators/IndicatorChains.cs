namespace Ostrevia.Game;

/// <summary>Derives one badge, the target, from other badges while the chain is active. Chains must not form a circle.</summary>
public interface IIndicatorChain : IActivatable
{
    IReadOnlyList<IndicatorID> Sources { get; }

    // Nothing in the game uses the members below.
    string Name { get; }

    bool IsTarget(IndicatorID id);
}

/// <summary>A chain whose sources may change.</summary>
public interface IDynamicChain : IIndicatorChain
{
    void AddSource(IndicatorID source);
    void RemoveSource(IndicatorID source);
}

/// <summary>Keeps the chains that are at work. Adding a chain activates it, and removing it deactivates it.</summary>
public interface IIndicatorChains
{
    void AddChain(IIndicatorChain chain);
    void RemoveChain(IIndicatorChain chain);

    /// <summary>
    /// Adds a chain whose target shows a marker while any of the sources shows this marker. The chain locks the target, so that no other code
    /// raises or drops its markers.
    /// </summary>
    IDynamicChain AddAnyActive(string name, IEnumerable<IndicatorID> sources, IndicatorID target);

    // Nothing in the game uses the members below.
    IReadOnlyList<IIndicatorChain> Chains { get; }
}

public sealed class IndicatorChains(IIndicatorSystem system, IIndicatorLocker locker) : IIndicatorChains
{
    readonly List<IIndicatorChain> _chains = [];

    public IReadOnlyList<IIndicatorChain> Chains => _chains;

    public void AddChain(IIndicatorChain chain)
    {
        _chains.Add(chain);
        chain.Activate();
    }

    public void RemoveChain(IIndicatorChain chain)
    {
        if (_chains.Remove(chain)) chain.Deactivate();
    }

    public IDynamicChain AddAnyActive(string name, IEnumerable<IndicatorID> sources, IndicatorID target)
    {
        var chain = new IndicatorChainAnyActive(name, system, locker, sources, target);
        AddChain(chain);
        return chain;
    }
}
