namespace Ostrevia.Game;

/// <summary>Derives one badge, its target, from others while it is active. Chains must not form a circle.</summary>
public interface IIndicatorChain : IActivatable
{
    string Name { get; }
    IReadOnlyList<IndicatorID> Sources { get; }

    bool IsTarget(IndicatorID id);
}

/// <summary>A chain whose sources come and go.</summary>
public interface IDynamicChain : IIndicatorChain
{
    void AddSource(IndicatorID source);
    void RemoveSource(IndicatorID source);
}

/// <summary>The chains that are at work: adding one activates it, removing it deactivates it.</summary>
public interface IIndicatorChains
{
    IReadOnlyList<IIndicatorChain> Chains { get; }

    void AddChain(IIndicatorChain chain);
    void RemoveChain(IIndicatorChain chain);

    /// <summary>Adds a chain that owns its target and shows on it whatever one of the sources shows.</summary>
    IDynamicChain AddAnyActive(string name, IEnumerable<IndicatorID> sources, IndicatorID target);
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
