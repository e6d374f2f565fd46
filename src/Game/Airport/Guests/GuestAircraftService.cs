using System.Diagnostics.CodeAnalysis;
using Ostrevia.Art;
using static Ostrevia.Game.GuestAircraftState;

namespace Ostrevia.Game;

/// <summary>Fills four places with guests. A guest whom the player accepts lands, and leaves after its reward was collected.</summary>
public interface IGuestAircraftService
{
    event Action<GuestAircraft> OnAircraftAccepted;
    event Action<GuestAircraft> OnAircraftDropCollected;

    IReadOnlyList<GuestAircraft> AcceptedAircrafts { get; }

    /// <summary>The four places for guests.</summary>
    IReadOnlyList<ObservableValue<GuestAircraft?>> GuestAircrafts { get; }

    /// <summary>Whether the camera may still follow a guest by itself. The camera does this only for the player's first guest.</summary>
    bool IsFirstGuestAircraft { get; }

    bool IsAccepted(GuestAircraft aircraft);
    bool CanAccept(GuestAircraft aircraft);

    /// <summary>
    /// Accepts a guest. The guest lands as soon as a stand and a runway are free. Without a network, nothing happens, and the player is told
    /// why.
    /// </summary>
    void Accept(GuestAircraft aircraft, Action<GuestAircraft>? callback);

    bool IsDeclined(GuestAircraft aircraft);
    bool CanDecline(GuestAircraft aircraft);

    /// <summary>Sends a guest away. Another guest gets the place after <see cref="GuestAircraftSettings.DepartureTimeout"/>.</summary>
    void Decline(GuestAircraft aircraft);

    /// <summary>Notes that the camera must not follow any further guest by itself.</summary>
    void SaveFirstGuestFlight();

    bool TryGetGuestAircraftByKeyObject(KeyObject keyObject, [NotNullWhen(true)] out GuestAircraft? aircraft);

    // Nothing in the game uses the members below.

    /// <summary>Raised in each frame while a guest takes off.</summary>
    event Action<GuestAircraft> OnAircraftTakeOff;

    void OpenWindow();
    void OpenWindowOverTop();

    /// <summary>Whether a guest waits for the player's answer, lands, or stands on its stand.</summary>
    bool IsAircraftInLandingProcess(GuestAircraft? aircraft);

    /// <summary>The time in seconds between the start of the game and its first guests, as the settings give it.</summary>
    float TimeToProduce { get; }
}

/// <summary>The settings in the asset "GuestAircraftSettings".</summary>
/// <param name="DepartureTimeout">the shortest time in seconds between the departure of a guest and the next guest in its place</param>
/// <param name="StartingTimeout">
/// the value of <see cref="IGuestAircraftService.TimeToProduce"/> in seconds; the game itself does not wait for the first guests
/// </param>
public sealed record GuestAircraftSettings(float DepartureTimeout, float StartingTimeout);

public sealed class GuestAircraftService(
    IGuestAircraftGenerator generator,
    IGuestAircraftsAnimationDispatcher landings,
    ITransportAnimationDispatcher trips,
    IParkingSystem stands,
    ITraceableService camera,
    IResourceSystem resources,
    IGameLogic gameLogic,
    IMessageService messages,
    ITimeService timeService,
    WaitingRewards rewards,
    TransportStorageV1 storage) : IGuestAircraftService, IShouldInitializeOnGameLoad
{
    /// <summary>
    /// The longest time between the moment when the player accepts the first guest and the beginning of its landing, in seconds. After a longer
    /// time, the camera does not follow the guest. If a stand and a runway are free, the landing begins within a dozen frames.
    /// </summary>
    const int MostSecondsToTrace = 5;

    readonly ObservableValue<GuestAircraft?>[] _slots = [.. Enumerable.Range(0, AirfieldPlan.GuestStands)
        .Select(_ => new ObservableValue<GuestAircraft?>(null))];
    readonly List<GuestAircraft> _acceptedAircrafts = [], _declinedAircrafts = [];
    float _departureTime;

    public event Action<GuestAircraft>? OnAircraftAccepted;
    public event Action<GuestAircraft>? OnAircraftDropCollected;
    public event Action<GuestAircraft>? OnAircraftTakeOff;

    public IReadOnlyList<GuestAircraft> AcceptedAircrafts => _acceptedAircrafts;
    public IReadOnlyList<ObservableValue<GuestAircraft?>> GuestAircrafts => _slots;
    public bool IsFirstGuestAircraft => !storage.FirstGuestFlight;
    public float TimeToProduce { get; private set; }

    async Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        if (await resources.LoadAsync<GuestAircraftSettings>(nameof(GuestAircraftSettings)) is not { } settings) return LoadingState.Failed;
        _departureTime = settings.DepartureTimeout;
        TimeToProduce = settings.StartingTimeout;
        landings.OnStartLandingAnimation += TraceAircraft;
        timeService.OnFrameUpdate += Tick;
        return LoadingState.Loaded;
    }

    public void OpenWindow() => messages.SendMessage(new OpenGuestAircraftWindowMessage());
    public void OpenWindowOverTop() => messages.SendMessage(new OpenGuestAircraftWindowMessage(WindowPlace.OverTop));
    public bool IsAccepted(GuestAircraft aircraft) => _acceptedAircrafts.Contains(aircraft);
    public bool IsDeclined(GuestAircraft aircraft) => _declinedAircrafts.Contains(aircraft);
    public bool CanAccept(GuestAircraft aircraft) => aircraft.State.Value is Approaching;
    public bool CanDecline(GuestAircraft aircraft) => aircraft.State.Value is Approaching;
    public bool IsAircraftInLandingProcess(GuestAircraft? aircraft) => aircraft?.State.Value is >= Approaching and <= Parked;

    public void Accept(GuestAircraft aircraft, Action<GuestAircraft>? callback)
    {
        if (IsAccepted(aircraft)) return;
        if (!gameLogic.HaveInternetConnection())
        {
            messages.SendMessage(new OkPopupKeyMessage("text_no_internet", "no_internet"));
            return;
        }

        OnAircraftAccepted.CallEach(aircraft);
        _acceptedAircrafts.Add(aircraft);
        callback?.Invoke(aircraft);
    }

    public void Decline(GuestAircraft aircraft)
    {
        if (!IsDeclined(aircraft)) _declinedAircrafts.Add(aircraft);
    }

    public void SaveFirstGuestFlight()
    {
        storage.FirstGuestFlight = true;
        storage.SetDirty();
    }

    public bool TryGetGuestAircraftByKeyObject(KeyObject keyObject, [NotNullWhen(true)] out GuestAircraft? aircraft)
    {
        // Plates call this in every frame. A loop allocates no memory, but a lambda would do so each time.
        foreach (var accepted in _acceptedAircrafts)
        {
            aircraft = accepted;
            if (accepted.KeyObject == keyObject) return true;
        }

        aircraft = null;
        return false;
    }

    void Tick(float dt)
    {
        foreach (var slot in _slots)
        {
            if (slot.Value is { } aircraft)
            {
                var before = aircraft.State.Value;
                UpdateAircraftState(aircraft);
                aircraft.TimeInState = aircraft.State.Value == before ? aircraft.TimeInState + dt : 0;
            }

            if (slot.Value is null or { State.Value: Unload }) slot.Value = generator.Produce();
        }
    }

    /// <summary>Moves a guest on to its next state. While the guest lands or takes off, its trip does this instead.</summary>
    void UpdateAircraftState(GuestAircraft aircraft)
    {
        switch (aircraft.State.Value)
        {
            case GuestAircraftState.Load:
                aircraft.State.Value = Approaching;
                break;
            case Approaching when IsAccepted(aircraft):
                generator.Load(aircraft);
                aircraft.State.Value = RequestedLanding;
                break;
            case Approaching when IsDeclined(aircraft):
                aircraft.State.Value = Departed;
                break;
            case RequestedLanding:
                Descend(aircraft);
                break;
            case Parked when aircraft.DropReceived:
                aircraft.State.Value = RequestedDeparture;
                OnAircraftDropCollected.CallEach(aircraft);
                break;
            case RequestedDeparture:
                TakeOff(aircraft);
                break;
            case Takeoff:
                OnAircraftTakeOff.CallEach(aircraft);
                break;
            case Departed when aircraft.TimeInState > _departureTime:
                Forget(aircraft);
                break;
        }
    }

    void Descend(GuestAircraft aircraft)
    {
        var keyObject = aircraft.KeyObject!;
        aircraft.State.Value = StartDescent;
        trips.PlayFinishTrip(keyObject, () =>
        {
            aircraft.State.Value = Parked;
            rewards.Add(aircraft.AircraftEntity);
            stands.FindParkingWithTransport(keyObject)?.SetTransport(keyObject, booking: false);
        });
    }

    void TakeOff(GuestAircraft aircraft)
    {
        aircraft.State.Value = Takeoff;
        trips.PlayStartTrip(aircraft.KeyObject!, () => aircraft.State.Value = Departed);
    }

    void Forget(GuestAircraft aircraft)
    {
        _declinedAircrafts.Remove(aircraft);
        _acceptedAircrafts.Remove(aircraft);
        generator.Demolish(aircraft);
        aircraft.State.Value = Unload;
    }

    void TraceAircraft(KeyObject landing)
    {
        if (!TryGetGuestAircraftByKeyObject(landing, out var aircraft)) return;
        aircraft.State.Value = InLandingProcess;
        if (!IsFirstGuestAircraft) return;

        SaveFirstGuestFlight();
        if (timeService.NowUtcUnixTime - aircraft.ShouldTrace <= MostSecondsToTrace) camera.TraceThis(landing);
    }
}

public static class GuestAircraftServiceInstaller
{
    public static void AddGuestAircraftService(this ServicesSystem services)
    {
        services.AddToLoadSequence(services.Add<IGuestAircraftService, GuestAircraftService>(services.New<GuestAircraftGenerator>()));

        var queue = services.Get<IWindowQueueController>();
        var messages = services.Get<IMessageService>();
        messages.AddListener<OpenGuestAircraftWindowMessage>(message =>
            queue.Show<GuestPlanesWindow, GuestPlanesModel, GuestPlanesViewModel>(services.New<GuestPlanesModel>(), message.Place));
    }
}
