/*
 * Keeps a list with one TrackedTransport for each vehicle that the fleet has reported, and tells
 * listeners how its trip goes. Activate hooks the class to the fleet, the contracts and the clock,
 * and the list stays empty until then. Fleet events go to Track and Untrack, contract events to
 * OnContractChanged, and the clock to Tick. They all lead to ReadContract, which copies the state
 * of the vehicle's contract into the tracked object, or to UpdateTrackingState, which counts the
 * list anew and raises TrackingStateChanged.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Follows the trip of each vehicle of the fleet, for the tracking panel and its badges.</summary>
public interface ITransportTrackingSystem
{
    event Action<TrackedTransport> TrackingStarted;
    event Action<TrackedTransport> TrackingEnded;

    /// <summary>
    /// Raised when a trip starts, is restored from the save, ends, is claimed or is cancelled, and each second while the trip runs.
    /// </summary>
    event Action<TrackedTransport> TrackedTransportChanged;

    /// <summary>Raised each second, and when a vehicle joins or leaves the fleet.</summary>
    event Action<TrackingState> TrackingStateChanged;

    IReadOnlyList<TrackedTransport> Transports { get; }
    TrackingState State { get; }

    /// <summary>Begins to follow the fleet. It must be called before the fleet is loaded.</summary>
    void Activate();

    bool TryGet(Transport transport, [NotNullWhen(true)] out TrackedTransport? tracked);
}

public sealed class DefaultTransportTrackingSystem(ITransportSystem fleet, IContractService contracts, ITimeService timeService)
    : ITransportTrackingSystem
{
    readonly List<TrackedTransport> _transports = [];
    /// <summary>
    /// IDs of vehicles that have left, given out again before a new number is made. If 1, 2 and 3
    /// are in use and 2 leaves, the next vehicle gets 2 and not 4.
    /// </summary>
    readonly Queue<int> _freeIds = [];
    /// <summary>
    /// The highest ID given out so far. It starts at 0, so the first vehicle gets 1.
    /// </summary>
    int _maxId;

    public event Action<TrackedTransport>? TrackingStarted;
    public event Action<TrackedTransport>? TrackingEnded;
    public event Action<TrackedTransport>? TrackedTransportChanged;
    public event Action<TrackingState>? TrackingStateChanged;

    public IReadOnlyList<TrackedTransport> Transports => _transports;
    /// <summary>
    /// One object for the whole life of the system, changed in place. A listener that keeps it sees
    /// later values, not a snapshot.
    /// </summary>
    public TrackingState State { get; } = new();

    public void Activate()
    {
        fleet.OnTransportAdded += Track;
        fleet.OnTransportRemoved += Untrack;
        contracts.OnContractStart += OnContractChanged;
        contracts.OnContractLoaded += OnContractChanged;
        contracts.OnContractFinish += OnContractChanged;
        contracts.OnContractAcceleratedFinish += OnContractChanged;
        contracts.OnContractClaim += OnContractChanged;
        contracts.OnContractCancel += OnContractChanged;
        timeService.OnPerSecondUpdate += Tick;
    }

    public bool TryGet(Transport transport, [NotNullWhen(true)] out TrackedTransport? tracked)
    {
        tracked = _transports.Find(known => known.Transport == transport);
        return tracked is not null;
    }

    /// <summary>
    /// The aircraft tag is tested first, so it decides when an entity has both tags.
    /// </summary>
    static TrackedCategory CategoryOf(Entity vehicle) =>
        vehicle.HasTag(GameConst.AIRCRAFT_TAG_ID) ? TrackedCategory.Aircrafts
        : vehicle.HasTag(GameConst.TRUCK_TAG_ID) ? TrackedCategory.Trucks
        : TrackedCategory.Other;

    /// <summary>
    /// Does nothing for a vehicle that is known already. The contract is read and the vehicle
    /// listed before TrackingStarted is raised, so a listener gets the right state and finds the
    /// vehicle with TryGet.
    /// </summary>
    void Track(Transport transport)
    {
        if (TryGet(transport, out _)) return;
        var tracked = new TrackedTransport(transport, CategoryOf(transport.KeyObject.Entity))
        {
            TrackerID = _freeIds.TryDequeue(out int id) ? id : ++_maxId,
        };
        ReadContract(tracked);
        _transports.Add(tracked);
        TrackingStarted.CallEach(tracked);
        UpdateTrackingState();
    }

    /// <summary>
    /// The vehicle is off the list and its ID is free before TrackingEnded is raised, so a listener
    /// no longer finds it with TryGet.
    /// </summary>
    void Untrack(Transport transport)
    {
        if (!TryGet(transport, out var tracked)) return;
        _freeIds.Enqueue(tracked.TrackerID);
        _transports.Remove(tracked);
        TrackingEnded.CallEach(tracked);
        UpdateTrackingState();
    }

    /// <summary>
    /// The contract from the event is not used, as Update asks the contract service for the current
    /// one. The totals in State follow with the next tick.
    /// </summary>
    void OnContractChanged(KeyObject owner, IContract contract)
    {
        if (fleet.GetTransport(owner) is { } transport && TryGet(transport, out var tracked)) Update(tracked);
    }

    void Tick()
    {
        // An index is used because listeners run inside the loop. A foreach would throw if one of
        // them changed the list.
        for (int i = 0; i < _transports.Count; i++)
        {
            if (_transports[i].State is TrackedState.InTrip) Update(_transports[i]);
        }

        UpdateTrackingState();
    }

    void Update(TrackedTransport tracked)
    {
        ReadContract(tracked);
        TrackedTransportChanged.CallEach(tracked);
    }

    /// <summary>
    /// Only the first contract counts. With no contract, or one in another state, the vehicle is
    /// Idle. TripTime is set only during a trip whose contract has a time, and is null otherwise.
    /// </summary>
    void ReadContract(TrackedTransport tracked)
    {
        var contract = contracts.GetContract(tracked.Transport.KeyObject) is [var first, ..] ? first : null;
        tracked.State = contract?.State.Value switch
        {
            ContractState.InProgress => TrackedState.InTrip,
            ContractState.Completed => TrackedState.Arrived,
            _ => TrackedState.Idle,
        };
        tracked.TripTime = tracked.State is TrackedState.InTrip && contract is ITimeContract timed ? timed.TimeLeft.Value : null;
    }

    void UpdateTrackingState()
    {
        // A vehicle that has arrived still counts as active. Two under way, one arrived and one
        // idle give 3 active, 1 finished and 4 in total.
        State.ActiveTripsCount = _transports.Count(tracked => tracked.State is not TrackedState.Idle);
        State.FinishedTripsCount = _transports.Count(tracked => tracked.State is TrackedState.Arrived);
        State.TotalTransportCount = _transports.Count;
        // The first arrived vehicle in the list goes before those still under way. Without one,
        // the shortest time left wins, and Closest is null if no vehicle has a time.
        State.Closest = _transports.Find(tracked => tracked.State is TrackedState.Arrived)
            ?? _transports.Where(tracked => tracked.TripTime is not null).MinBy(tracked => tracked.TripTime);
        TrackingStateChanged.CallEach(State);
    }
}

public static class TransportTrackingInstaller
{
    public static void AddTransportTrackingSystem(this ServicesSystem services) => services.Add<ITransportTrackingSystem, DefaultTransportTrackingSystem>();

    public static void ActivateTransportTracking(this ServicesSystem services) => services.Get<ITransportTrackingSystem>().Activate();
}
