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
}
