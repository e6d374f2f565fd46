namespace Ostrevia.Game;

/// <summary>
/// Keeps the state of all badges. Each badge has two markers: a red dot and a gift. The state is not saved. An <see cref="IIndicatorChain"/>
/// can lock the badge that it derives from others. A locked badge ignores raising, acknowledging and dropping.
/// </summary>
public interface IIndicatorSystem
{
    /// <summary>Raised when a badge has changed. Listeners may change other badges.</summary>
    event Action<IndicatorID> Changed;

    /// <summary>Finds the state of a badge. The returned object follows all later changes of the badge.</summary>
    IReadOnlyIndicatorState Get(IndicatorID id);

    /// <summary>Notes that the player has seen a marker. The marker stays active, but is no longer shown.</summary>
    void Acknowledge(IndicatorID id, IndicatorType indicatorType = IndicatorType.DefaultIndicator);

    /// <summary>Shows a marker, even if the player has already seen it.</summary>
    void Raise(IndicatorID id, IndicatorType indicatorType = IndicatorType.DefaultIndicator);

    /// <summary>Removes a marker, since its reason is gone.</summary>
    void Drop(IndicatorID id, IndicatorType indicatorType = IndicatorType.DefaultIndicator);

    /// <summary>Removes both markers, since the thing with the badge is gone. This works even for a locked badge.</summary>
    void Destroy(IndicatorID id);

    // Nothing in the game uses the members below.

    /// <summary>The badges that have a state.</summary>
    IEnumerable<IndicatorID> Indicators { get; }
}

public sealed class IndicatorSystem(IIndicatorLocker locker) : IIndicatorSystem
{
    readonly Dictionary<IndicatorID, IndicatorState> _indicators = [];

    public event Action<IndicatorID>? Changed;

    public IEnumerable<IndicatorID> Indicators => _indicators.Keys;

    public IReadOnlyIndicatorState Get(IndicatorID id) => StateOf(id);

    public void Acknowledge(IndicatorID id, IndicatorType indicatorType)
    {
        if (locker.IsLocked(id)) return;
        StateOf(id).SetAcknowledge(indicatorType);
        Changed.CallEach(id);
    }

    public void Raise(IndicatorID id, IndicatorType indicatorType)
    {
        if (locker.IsLocked(id) || StateOf(id).IsShown(indicatorType)) return;
        StateOf(id).SetActive(true, indicatorType);
        Changed.CallEach(id);
    }

    public void Drop(IndicatorID id, IndicatorType indicatorType)
    {
        if (locker.IsLocked(id) || !StateOf(id).IsActive(indicatorType)) return;
        StateOf(id).SetActive(false, indicatorType);
        Changed.CallEach(id);
    }

    /// <summary>Removes both markers, but keeps the state object, because models hold it and the badge may come back.</summary>
    public void Destroy(IndicatorID id)
    {
        if (!_indicators.TryGetValue(id, out var state)) return;
        state.SetActive(false, IndicatorType.DefaultIndicator);
        state.SetActive(false, IndicatorType.GiftIndicator);
        Changed.CallEach(id);
    }

    IndicatorState StateOf(IndicatorID id) => _indicators.TryGetValue(id, out var state) ? state : _indicators[id] = new();
}

public static class IndicatorSystemExtensions
{
    /// <summary>Notes that the player has seen the red dots of these badges.</summary>
    public static void AcknowledgeAll(this IIndicatorSystem system, IEnumerable<IndicatorID> ids)
    {
        foreach (var id in ids)
            if (system.Get(id).IsShown(IndicatorType.DefaultIndicator)) system.Acknowledge(id);
    }

    // Nothing in the game uses the method below.

    /// <summary>
    /// Shows a marker, unless the red dot of the badge is active. So a red dot that the player has already seen does not appear again.
    /// </summary>
    public static void RaiseIfDropped(this IIndicatorSystem system, IndicatorID id, IndicatorType indicatorType = IndicatorType.DefaultIndicator)
    {
        if (!system.Get(id).Active) system.Raise(id, indicatorType);
    }
}

public static partial class IndicatorsInstaller
{
    public static void AddIndicators(this ServicesSystem services)
    {
        services.Add<IIndicatorLocker, IndicatorLocker>();
        services.Add<IIndicatorSystem, IndicatorSystem>();
        services.Add<IIndicatorChains, IndicatorChains>().AddAnyActive("Mailbox Chain", [IndicatorID.Gifts, IndicatorID.Messages], IndicatorID.Mailbox);
    }
}
