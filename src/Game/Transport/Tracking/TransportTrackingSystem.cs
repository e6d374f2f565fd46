using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Follows the trip of each vehicle of the fleet, for the radar and its badges.</summary>
public interface ITransportTrackingSystem
{
    event Action<TrackedTransport> TrackingStarted;
    event Action<TrackedTransport> TrackingEnded;

    /// <summary>When a trip starts, ends or is claimed, and each second while it runs.</summary>
    event Action<TrackedTransport> TrackedTransportChanged;

    /// <summary>Each second, and when a vehicle joins or leaves the fleet.</summary>
    event Action<TrackingState> TrackingStateChanged;

    IReadOnlyList<TrackedTransport> Transports { get; }
    TrackingState State { get; }

    bool TryGet(Transport transport, [NotNullWhen(true)] out TrackedTransport? tracked);
}

/// <summary>Tracks no vehicle. A test may announce some.</summary>
public sealed class StandInTracking : ITransportTrackingSystem
{
    public event Action<TrackedTransport>? TrackingStarted;
    public event Action<TrackedTransport>? TrackingEnded;
    public event Action<TrackedTransport>? TrackedTransportChanged;
    public event Action<TrackingState>? TrackingStateChanged;

    public IReadOnlyList<TrackedTransport> Transports => [];
    public TrackingState State { get; } = new();

    public void RaiseStarted(TrackedTransport tracked) => TrackingStarted.CallEach(tracked);
    public void RaiseEnded(TrackedTransport tracked) => TrackingEnded.CallEach(tracked);
    public void RaiseChanged(TrackedTransport tracked) => TrackedTransportChanged.CallEach(tracked);
    public void RaiseStateChanged() => TrackingStateChanged.CallEach(State);

    public bool TryGet(Transport transport, [NotNullWhen(true)] out TrackedTransport? tracked)
    {
        tracked = null;
        return false;
    }
}

public static class TransportTrackingInstaller
{
    public static void AddTransportTrackingSystem(this ServicesSystem services) => services.Add<ITransportTrackingSystem, StandInTracking>();
}
