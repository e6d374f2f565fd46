namespace Ostrevia.Game;

/// <summary>
/// Lets a badge follow several others, which are its sources. The badge shows a marker while any source shows this marker. The marker counts as
/// seen when the player has seen it on all active sources, and is off when no source is active.
/// </summary>
/// <param name="locker">reserves the badge for this chain; null lets others change the badge, too</param>
public class IndicatorChainAnyActive(string name, IIndicatorSystem system, IIndicatorLocker? locker, IEnumerable<IndicatorID> sources, IndicatorID target)
    : IDynamicChain
{
    readonly List<IndicatorID> _sources = [.. sources];

    public string Name => name;
    public IReadOnlyList<IndicatorID> Sources => _sources;
    public bool IsActive { get; private set; }

    public bool IsTarget(IndicatorID id) => id == target;

    public void Activate()
    {
        if (IsActive) return;
        IsActive = true;
        system.Changed += OnChanged;
        UpdateState();
    }

    /// <summary>Ends the chain. The badge keeps its last state.</summary>
    public void Deactivate()
    {
        IsActive = false;
        system.Changed -= OnChanged;
        locker?.Unlock(target, this);
    }

    public void AddSource(IndicatorID source)
    {
        if (_sources.Contains(source)) return;
        _sources.Add(source);
        UpdateState();
    }

    public void RemoveSource(IndicatorID source)
    {
        if (_sources.Remove(source)) UpdateState();
    }

    void OnChanged(IndicatorID id)
    {
        if (_sources.Contains(id)) UpdateState();
    }

    void UpdateState()
    {
        if (!IsActive) return;
        locker?.Unlock(target, this);
        UpdateMarker(IndicatorType.DefaultIndicator);
        UpdateMarker(IndicatorType.GiftIndicator);
        locker?.Lock(target, this);
    }

    void UpdateMarker(IndicatorType marker)
    {
        bool isActive = false;
        bool isShown = false;
        foreach (var source in _sources)
        {
            var state = system.Get(source);
            isActive |= state.IsActive(marker);
            isShown |= state.IsShown(marker);
        }

        if (!isActive) system.Drop(target, marker);
        else if (isShown || !system.Get(target).IsActive(marker)) system.Raise(target, marker);
        if (!isShown && system.Get(target).IsShown(marker)) system.Acknowledge(target, marker);
    }
}

/// <summary>The chain for the radar. It does not lock the badge, since a press on the radar button marks the badge as seen.</summary>
public sealed class RadarIndicatorChain(IIndicatorSystem system) : IndicatorChainAnyActive("Radar Chain", system, null, [], IndicatorID.Radar);
