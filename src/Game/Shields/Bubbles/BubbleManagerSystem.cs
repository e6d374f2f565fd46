/*
 * Shows one hint at a time as a speech bubble over an object in the middle of the screen. Loading
 * the player's own city fills the list of speakers and unloading empties it; in between, map and
 * fleet events keep it current. The tick of each frame refreshes which speakers are on screen,
 * removes a bubble whose time is up and, after the cooldown, picks a new hint at random. Tutorials
 * bypass that timing and force a bubble of their own. Both paths go through SpawnBubble and
 * DespawnBubble, which keep the view and the active bubble service in step.
 */
namespace Ostrevia.Game;

/// <summary>Now and then lets a building or a vehicle in the middle of the screen give a hint.</summary>
public interface IBubbleManagerSystem
{
    /// <summary>
    /// Lets the first aircraft ask for passengers. Only a tutorial calls this method, and the tutorial also removes the bubble.
    /// </summary>
    void ForceSpawnTutorialBubble();

    void ForceDeSpawnTutorialBubble();

    /// <summary>
    /// Adds an object that may have a speech bubble. Nothing happens while the player is in another player's city, or for kinds of objects that
    /// never have a bubble.
    /// </summary>
    void AddSpeaker(KeyObject speaker);

    void RemoveSpeaker(KeyObject speaker);
}

public sealed class BubbleManagerSystem(
    SpeechBubbleSystem speakers,
    BubbleProviders providers,
    ShieldViewSystem layer,
    IActiveShieldBubbleService activeBubble,
    IMapObjectSystem mapObjectSystem,
    ICityTrafficSystem traffic,
    ITransportSystem fleet,
    ICityEditorController editor,
    ILocalizationService texts,
    GameState state,
    Stage stage) : IBubbleManagerSystem, IShouldInitializeOnGameLoad, IOnOwnProfileSystem
{
    /// <summary>
    /// Both count in seconds from the moment a hint is picked, so a bubble that stands for 5
    /// seconds is followed by about 15 seconds without one.
    /// </summary>
    const float TimeToShow = 5, TimeToCooldown = 20;

    /// <summary>How many seconds pass until the game looks for a hint again, after no object in the middle of the screen had one.</summary>
    const float TimeToRetry = 1;

    SpeechIntentView? _bubble;
    bool _isAtHome;
    /// <summary>
    /// While this is true, Tick leaves the bubble alone during a tutorial; the city editor still
    /// removes it.
    /// </summary>
    bool _tutorialBubble;
    float _timer;
    float _cooldownTimer;

    public int GetPriority() => LoadOrder.Bubbles;

    public Task<LoadingState> Load()
    {
        // Must be set before the loops, because AddSpeaker ignores each object while it is false.
        _isAtHome = true;
        foreach (var building in mapObjectSystem.Buildings) AddSpeaker(building);
        foreach (var vehicle in fleet.Transports.CollectionElements) AddSpeaker(vehicle.KeyObject);
        foreach (var car in traffic.GetCars()) AddSpeaker(car.KeyObject);
        return Task.FromResult(LoadingState.Loaded);
    }

    public Task Load(ILoadingQueue loadingQueue) => Load();

    public Task Unload(ILoadingQueue loadingQueue)
    {
        _isAtHome = false;
        // The keys are copied first, since RemoveSpeaker changes the dictionary that they come
        // from.
        foreach (var speaker in speakers.Providers.Keys.ToList()) RemoveSpeaker(speaker);
        return Task.CompletedTask;
    }

    public void AddSpeaker(KeyObject speaker)
    {
        if (_isAtHome && providers.Create(speaker) is { } provider) speakers.AddBubble(speaker, provider);
    }

    public void RemoveSpeaker(KeyObject speaker)
    {
        // Has to run before the removal, because Silence finds the speaker's map object through
        // the provider that is removed next.
        Silence(speaker);
        speakers.RemoveBubble(speaker);
    }

    /// <summary>Removes the speech bubble if it belongs to this object.</summary>
    public void Silence(KeyObject speaker)
    {
        if (_bubble?.Speaker == speakers.Providers.GetValueOrDefault(speaker)?.MapObject) DespawnBubble();
    }

    public void ForceSpawnTutorialBubble()
    {
        if (!state.TutorialIsActive) return;
        _tutorialBubble = true;
        // Compares only the type and doesn't ask IsActive, so the bubble appears even when the
        // aircraft needs no passengers at the moment.
        var hints = FindHints(speakers.Providers.Values, intent => intent.Type is SpeechIntentType.NeedMorePassengers);
        if (hints is [var first, ..]) SpawnBubble(first);
    }

    public void ForceDeSpawnTutorialBubble()
    {
        if (_tutorialBubble) DespawnBubble();
        _tutorialBubble = false;
    }

    public void Tick(float seconds)
    {
        // Once the tutorial is over, a forced bubble that is still there falls under the usual
        // time limit below.
        if (!state.TutorialIsActive) _tutorialBubble = false;
        if (editor.IsActive || state.TutorialIsActive)
        {
            if (editor.IsActive || !_tutorialBubble) DespawnBubble();
            return;
        }

        speakers.Refresh();
        _timer += seconds;
        _cooldownTimer += seconds;
        if (_bubble is { } bubble && (_timer > TimeToShow || !bubble.Speaker.Transform.IsOn)) DespawnBubble();
        if (_cooldownTimer > TimeToCooldown) LetSomebodySpeak();
    }

    /// <summary>
    /// Gives one entry per fitting intent, so an object with two fitting intents is in the list
    /// twice.
    /// </summary>
    static List<Hint> FindHints(IEnumerable<BubbleInterestPoint> among, Func<SpeechIntent, bool> fits) =>
        [.. among.SelectMany(provider => provider.Intents.Where(fits).Select(intent => new Hint(provider.MapObject, intent)))];

    void LetSomebodySpeak()
    {
        var hints = FindHints(speakers.OnScreen, intent => intent.IsActive());
        // Without a hint the timer goes back to 20 - 1 = 19, so the next search follows after just
        // over 1 second instead of 20.
        _cooldownTimer = hints.Count > 0 ? 0 : TimeToCooldown - TimeToRetry;
        if (hints.Count > 0) SpawnBubble(hints.Random(stage.Random));
    }

    void SpawnBubble(Hint hint)
    {
        // Comes first because it also clears the active bubble, which would otherwise undo the
        // SetBubble call at the end.
        DespawnBubble();
        _timer = 0;
        _bubble = layer.Add(new SpeechIntentView(texts.Localize(hint.Intent.Type), hint.Speaker, layer) { Action = hint.Intent.ClickAction });
        _bubble.Clicked += DespawnBubble;
        activeBubble.SetBubble(hint.Speaker);
    }

    void DespawnBubble()
    {
        _bubble?.Remove();
        _bubble = null;
        activeBubble.SetBubble(null);
    }

    sealed record Hint(MapObject Speaker, SpeechIntent Intent);
}

public static class SpeechBubbleInstaller
{
    public static void AddSpeechBubbleFilterSystem(this ServicesSystem services) => services.Add<IActiveShieldBubbleService, ActiveShieldBubbleService>();

    public static void AddSpeechBubbleSystem(this ServicesSystem services)
    {
        var providers = services.New<BubbleProviders>(services.New<VehicleBubbles>());
        var manager = services.Add<IBubbleManagerSystem, BubbleManagerSystem>(services.New<SpeechBubbleSystem>(), providers);
        services.AddToLoadSequence(manager);
        services.GetContainer<IOnOwnProfileSystem>().Add(manager);
        services.Get<ITimeService>().OnFrameUpdate += manager.Tick;

        var buildings = services.Get<IMapObjectSystem>();
        buildings.OnKeyObjectUpdate += manager.AddSpeaker;
        buildings.OnRemoveKeyObject += manager.RemoveSpeaker;

        var fleet = services.Get<ITransportSystem>();
        fleet.OnTransportAdded += vehicle => manager.AddSpeaker(vehicle.KeyObject);
        fleet.OnTransportRemoved += vehicle => manager.RemoveSpeaker(vehicle.KeyObject);
        // A vehicle that sets off loses its bubble at once but stays a speaker, so it can give
        // hints again later.
        services.Get<IAircraftFlightService>().OnFlightStarted += (aircraft, _) => manager.Silence(aircraft.KeyObject);
        services.Get<ITruckTenderService>().OnTenderStarted += (truck, _) => manager.Silence(truck.KeyObject);
    }
}
