namespace Ostrevia.Game;

/// <summary>Starts and ends live events as the timetable says.</summary>
public interface IEventsService
{
    /// <summary>Raised when an event has started or finished, and when the timetable has changed.</summary>
    event Action OnEventsChange;

    /// <summary>The running events, as a new list.</summary>
    List<IGameEvent> ActiveEvents { get; }

    // Nothing in the game uses the members below.

    /// <summary>Returns the event of an entity. The event may still wait for its start.</summary>
    IGameEvent? GetGameEvent(Entity? eventEntity);

    /// <summary>Checks late in this frame which events start or finish.</summary>
    void Refresh();
}

public sealed class EventsService(
    EventComponentFactories components,
    IDb db,
    EventsStorageV1 storage,
    EventInvocator hub,
    GameState state,
    ITimeService time,
    ITimeTableService timetables,
    IGameConditionsService conditions,
    ITutorialSystemEventDispatcher tutorials,
    IVisitServiceProvider visits) : TimetableRuns<GameEvent, EventSaveData>(db, time, timetables, conditions, tutorials, visits), IEventsService
{
    public event Action? OnEventsChange;

    public List<IGameEvent> ActiveEvents => [.. Runs.Where(gameEvent => gameEvent.IsRunning)];

    protected override bool MayChange => !state.TutorialIsActive;
    protected override int TagId => GameConst.GAME_EVENT_TAG_ID;
    protected override List<EventSaveData> Saved => storage.EventSaveData;

    public IGameEvent? GetGameEvent(Entity? eventEntity) => eventEntity is null ? null : Find(eventEntity.Id);

    protected override void FollowTimetable()
    {
        foreach (var saved in Saved.ToList()) Follow(saved);
        foreach (var entry in PresentEntries) Join(entry);
    }

    /// <summary>
    /// Ends events and starts others. All events that are over finish before any other starts, since a festival must clear the square for the
    /// next one.
    /// </summary>
    protected override bool FinishAndStart()
    {
        var over = Runs.FindAll(gameEvent => IsOver(gameEvent.SaveData) || gameEvent.CanFinish());
        if (!over.TrueForAll(gameEvent => gameEvent.HasCountedLast()))
        {
            Refresh();
            return false;
        }

        over.ForEach(RemoveEvent);

        // The next run of the same event may already be due.
        if (over.Count > 0) FollowTimetable();

        var due = Runs.FindAll(gameEvent => gameEvent.CanStart());
        foreach (var gameEvent in due) gameEvent.Start();
        return over.Count + due.Count > 0;
    }

    protected override void AnnounceChange() => OnEventsChange.CallEach();

    protected override GameEvent Create(Entity entity, EventSaveData saved) => new(entity, saved, storage, Time);

    protected override void AddComponents(GameEvent gameEvent) => components.AddComponents(gameEvent);

    /// <summary>
    /// Brings a saved run up to date with the timetable. A run that has started and not finished is restored even if its time is over, so that
    /// it pays its rewards. Any other run is forgotten when it is no longer in the timetable.
    /// </summary>
    void Follow(EventSaveData saved)
    {
        var entry = FindEntry(saved)?.Timetable;
        if (Find(saved.EntityId) is { } live)
        {
            if (entry is not null) live.SetTimetable(entry);
        }
        else if (saved is { IsStarted: true, IsFinished: false })
        {
            state.RestartsEvent = true;
            AddEvent(saved.EntityId, entry)?.Restart();
            state.RestartsEvent = false;
        }
        else if (entry is null)
        {
            Saved.Remove(saved);
            storage.SetDirty();
        }
    }

    /// <summary>Adds the run of a timetable entry. A run that has ended early does not start again while the same entry lasts.</summary>
    void Join(Timetable entry)
    {
        bool isDone = Saved.Exists(saved => saved.EntityId == entry.entity_id && saved.StartId == entry.id && saved.IsFinished);
        if (!isDone && Find(entry.entity_id) is null) AddEvent(entry.entity_id, entry);
    }

    GameEvent? AddEvent(int entityId, Timetable? entry)
    {
        if (Build(entityId, entry) is not { } gameEvent) return null;
        Runs.Add(gameEvent);
        hub.RaiseEventAdded(gameEvent);
        return gameEvent;
    }

    /// <summary>
    /// Removes an event. Only an event that has started is finished: it pays its rewards, and takes its items back from the player.
    /// </summary>
    void RemoveEvent(GameEvent gameEvent)
    {
        if (gameEvent.IsStarted) gameEvent.Finish();
        Runs.Remove(gameEvent);
        hub.RaiseEventRemoved(gameEvent);
    }
}

public static class EventsServiceRegister
{
    public static void AddEventsService(this ServicesSystem services) =>
        services.AddToLoadSequence(services.Add<IEventsService, EventsService>(new EventComponentFactories(services)));
}
