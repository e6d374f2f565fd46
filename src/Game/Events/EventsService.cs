namespace Ostrevia.Game;

/// <summary>Keeps the live events in step with the timetable.</summary>
public interface IEventsService
{
    /// <summary>An event has started or finished.</summary>
    event Action OnEventsChange;

    /// <summary>Those that have started and not finished, in a new list.</summary>
    List<IGameEvent> ActiveEvents { get; }

    /// <summary>Also one that waits for its start.</summary>
    IGameEvent? GetGameEvent(Entity? eventEntity);
}

public sealed class EventsService(
    ServicesSystem services,
    IDb db,
    EventsStorageV1 storage,
    EventInvocator hub,
    GameState state,
    ITimeService time,
    ITimeTableService timetables,
    IGameConditionsService conditions,
    ITutorialSystemEventDispatcher tutorials,
    IVisitServiceProvider visits) : TimetableRuns<GameEvent>(time, timetables, conditions, tutorials, visits), IEventsService
{
    public event Action? OnEventsChange;

    public List<IGameEvent> ActiveEvents => [.. Runs.Where(gameEvent => gameEvent.IsRunning)];

    protected override bool MayChange => !state.TutorialIsActive;

    public IGameEvent? GetGameEvent(Entity? eventEntity) => eventEntity is null ? null : Find(eventEntity.Id);

    protected override void FollowTimetable()
    {
        foreach (var saved in storage.EventSaveData.ToList()) Follow(saved);
        foreach (var entry in Timetables.GetAllTimetableData().Where(entry => entry.TimePeriodType is TimePeriodType.present)) Join(entry);
    }

    /// <summary>All finish before any starts: a festival must clear the square for the next one.</summary>
    protected override bool FinishAndStart()
    {
        var over = Runs.FindAll(gameEvent => gameEvent.Period is TimePeriodType.past || gameEvent.CanFinish());
        over.ForEach(RemoveEvent);

        // The next run of one of them may be present already.
        if (over.Count > 0) FollowTimetable();

        var due = Runs.FindAll(gameEvent => gameEvent.Period is TimePeriodType.present && gameEvent.CanStart());
        foreach (var gameEvent in due) gameEvent.Start();
        return over.Count + due.Count > 0;
    }

    protected override void AnnounceChange() => OnEventsChange.CallEach();

    /// <summary>A saved run that has not finished comes back even when it is over, so that it pays.</summary>
    void Follow(EventSaveData saved)
    {
        var entry = Timetables.GetAllTimetableData().FirstOrDefault(data => data.Timetable.id == saved.StartId && data.Timetable.entity_id == saved.EntityId);
        if (Find(saved.EntityId) is { } live)
        {
            Bind(live, entry);
        }
        else if (saved is { IsStarted: true, IsFinished: false })
        {
            state.RestartsEvent = true;
            AddEvent(saved.EntityId, entry)?.Restart();
            state.RestartsEvent = false;
        }
        else if (entry is null)
        {
            storage.EventSaveData.Remove(saved);
            storage.SetDirty();
        }
    }

    /// <summary>A run that its lifetime has finished stays finished while its entry lasts.</summary>
    void Join(TimetableData entry)
    {
        var run = entry.Timetable;
        bool isDone = storage.EventSaveData.Exists(saved => saved.EntityId == run.entity_id && saved.StartId == run.id && saved.IsFinished);
        if (!isDone && Find(run.entity_id) is null) AddEvent(run.entity_id, entry);
    }

    static void Bind(GameEvent gameEvent, TimetableData? entry)
    {
        gameEvent.Period = entry?.TimePeriodType ?? TimePeriodType.past;
        if (entry is not null) gameEvent.SetTimetable(entry.Timetable);
    }

    GameEvent? AddEvent(int entityId, TimetableData? entry)
    {
        if (db.GetEntitiesById(entityId) is not { } entity || !entity.HasTag(GameConst.GAME_EVENT_TAG_ID)) return null;
        var saved = storage.EventSaveData.Find(known => known.EntityId == entityId);
        if (saved is null) storage.EventSaveData.Add(saved = new() { EntityId = entityId });

        var gameEvent = new GameEvent(entity, saved, storage, Time);
        Bind(gameEvent, entry);
        EventComponentFactories.AddComponents(gameEvent, services);
        Runs.Add(gameEvent);
        hub.RaiseEventAdded(gameEvent);
        return gameEvent;
    }

    /// <summary>One that never started has nothing to pay, and takes nothing from the player.</summary>
    void RemoveEvent(GameEvent gameEvent)
    {
        if (gameEvent.IsStarted) gameEvent.Finish();
        Runs.Remove(gameEvent);
        hub.RaiseEventRemoved(gameEvent);
    }
}

public static class EventsServiceRegister
{
    public static void AddEventsService(this ServicesSystem services) => services.AddToLoadSequence(services.Add<IEventsService, EventsService>());
}
