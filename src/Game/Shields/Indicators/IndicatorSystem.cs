namespace Ostrevia.Game;

/// <summary>The state of every badge; none is saved. A badge that a chain has locked ignores raising, acknowledging and dropping.</summary>
public interface IIndicatorSystem
{
    /// <summary>Listeners may change other badges.</summary>
    event Action<IndicatorID> Changed;

    /// <summary>Those that have a state.</summary>
    IEnumerable<IndicatorID> Indicators { get; }

    /// <summary>The live state.</summary>
    IReadOnlyIndicatorState Get(IndicatorID id);

    /// <summary>The player has seen it: the marker stays active, but is no longer shown.</summary>
    void Acknowledge(IndicatorID id, IndicatorType indicatorType = IndicatorType.DefaultIndicator);

    /// <summary>Shows the marker, also one that was seen before.</summary>
    void Raise(IndicatorID id, IndicatorType indicatorType = IndicatorType.DefaultIndicator);

    /// <summary>The reason for the marker is gone.</summary>
    void Drop(IndicatorID id, IndicatorType indicatorType = IndicatorType.DefaultIndicator);

    /// <summary>What the badge belonged to is gone: both markers go out, even of a locked badge.</summary>
    void Destroy(IndicatorID id);
}

/// <summary>No badge is ever lit.</summary>
public sealed class StandInIndicators : IIndicatorSystem
{
    readonly IndicatorState _off = new();

    public event Action<IndicatorID> Changed { add { } remove { } }

    public IEnumerable<IndicatorID> Indicators => [];

    public IReadOnlyIndicatorState Get(IndicatorID id) => _off;
    public void Acknowledge(IndicatorID id, IndicatorType indicatorType) { }
    public void Raise(IndicatorID id, IndicatorType indicatorType) { }
    public void Drop(IndicatorID id, IndicatorType indicatorType) { }
    public void Destroy(IndicatorID id) { }
}

public static partial class IndicatorsInstaller
{
    public static void AddIndicators(this ServicesSystem services) => services.Add<IIndicatorSystem, StandInIndicators>();
}
