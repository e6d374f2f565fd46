namespace Ostrevia.Game;

/// <summary>Shows a badge for each vehicle that has arrived. The badge of the radar follows from these badges by itself.</summary>
public sealed class TransportIndicatorsSystem(ITransportTrackingSystem tracking, IDynamicChain chain, IIndicatorSystem indicators)
{
    public void Activate()
    {
        tracking.TrackingStarted += OnTrackingStarted;
        tracking.TrackingEnded += OnTrackingEnded;
        tracking.TrackedTransportChanged += UpdateBadge;
    }

    void OnTrackingStarted(TrackedTransport tracked)
    {
        chain.AddSource(IndicatorID.ForTransport(tracked.TrackerID));
        UpdateBadge(tracked);
    }

    /// <summary>
    /// Removes the badge of a vehicle that has left the fleet. Another vehicle may get its number, and would otherwise get the badge, too.
    /// </summary>
    void OnTrackingEnded(TrackedTransport tracked)
    {
        var id = IndicatorID.ForTransport(tracked.TrackerID);
        chain.RemoveSource(id);
        indicators.Drop(id);
    }

    void UpdateBadge(TrackedTransport tracked)
    {
        var id = IndicatorID.ForTransport(tracked.TrackerID);
        bool hasArrived = tracked.State is TrackedState.Arrived;
        if (hasArrived == indicators.Get(id).IsActive(IndicatorType.DefaultIndicator)) return;
        if (hasArrived) indicators.Raise(id);
        else indicators.Drop(id);
    }
}

public static partial class IndicatorsInstaller
{
    public static void AddTransportIndicators(this ServicesSystem services)
    {
        var chain = services.New<RadarIndicatorChain>();
        services.New<TransportIndicatorsSystem>(chain).Activate();
        services.Get<IIndicatorChains>().AddChain(chain);
    }
}
