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

public sealed class EventsService : IEventsService, IShouldInitializeOnGameLoad
{
    readonly ServicesSystem _services;
    readonly IDb _db;
    readonly ITimeService _time;
    readonly ITimeTableService _timetables;
    readonly EventsStorageV1 _storage;
    readonly EventInvocator _hub;
    readonly GameState _state;

    /// <summary>One for an entity at most, for its runs would share their saved state.</summary>
    readonly List<GameEvent> _events = [];

    bool _isLoaded, _needsRefresh, _needsTimetable;

    public EventsService(
        ServicesSystem services,
        IDb db,
        ITimeService time,
        ITimeTableService timetables,
        EventsStorageV1 storage,
        EventInvocator hub,
        GameState state,
        IGameConditionsService conditions,
        ITutorialSystemEventDispatcher tutorials,
        IVisitServiceProvider visits)
    {
        _services = services;
        _db = db;
        _time = time;
        _timetables = timetables;
        _storage = storage;
        _hub = hub;
        _state = state;
        time.OnLateUpdate += LateUpdate;
        time.OnPerSecondUpdate += PerSecondUpdate;
        timetables.OnAllTimeTableDataChange += () => _needsTimetable = true;
        timetables.OnTimetableDataChange += _ => _needsTimetable = true;
        conditions.ConditionsMayHaveChanged += Refresh;
        tutorials.OnFinishedTutorial += _ => Refresh();
        visits.OnReturnHome += Refresh;
    }

    public event Action? OnEventsChange;

    public List<IGameEvent> ActiveEvents => [.. _events.Where(gameEvent => gameEvent.IsRunning)];

    public int GetPriority() => 100;

    public Task<LoadingState> Load()
    {
        _isLoaded = true;
        return Task.FromResult(LoadingState.Loaded);
    }

    public IGameEvent? GetGameEvent(Entity? eventEntity) => eventEntity is null ? null : Find(eventEntity.Id);

    GameEvent? Find(int entityId) => _events.Find(gameEvent => gameEvent.Entity.Id == entityId);

    void Refresh() => _needsRefresh = true;

    void PerSecondUpdate()
    {
        foreach (var gameEvent in _events)
        {
            gameEvent.PerSecondUpdate();
            if (gameEvent is { IsRunning: true, LeftTime.Value: 0 }) Refresh();
        }
    }

    /// <summary>Listeners hear of both steps at once, so that none meets an event that is back from the save only to finish.</summary>
    void LateUpdate()
    {
        if (!_isLoaded) return;
        bool hasChanged = _needsTimetable;
        if (_needsTimetable) FollowTimetable();
        if (_needsRefresh && !_state.TutorialIsActive) hasChanged |= FinishAndStart();
        if (hasChanged) OnEventsChange.CallEach();
    }

    void FollowTimetable()
    {
        _needsTimetable = false;
        Refresh();
        foreach (var saved in _storage.EventSaveData.ToList()) Follow(saved);
        foreach (var entry in _timetables.GetAllTimetableData().Where(entry => entry.TimePeriodType is TimePeriodType.present)) Join(entry);
    }

    /// <summary>A saved run that has not finished comes back even when it is over, so that it pays.</summary>
    void Follow(EventSaveData saved)
    {
        var entry = _timetables.GetAllTimetableData().FirstOrDefault(data => data.Timetable.id == saved.StartId && data.Timetable.entity_id == saved.EntityId);
        if (Find(saved.EntityId) is { } live)
        {
            Bind(live, entry);
        }
        else if (saved is { IsStarted: true, IsFinished: false })
        {
            AddEvent(saved.EntityId, entry)?.Restart();
        }
        else if (entry is null)
        {
            _storage.EventSaveData.Remove(saved);
            _storage.SetDirty();
        }
    }

    /// <summary>A run that its lifetime has finished stays finished while its entry lasts.</summary>
    void Join(TimetableData entry)
    {
        var run = entry.Timetable;
        bool isDone = _storage.EventSaveData.Exists(saved => saved.EntityId == run.entity_id && saved.StartId == run.id && saved.IsFinished);
        if (!isDone && Find(run.entity_id) is null) AddEvent(run.entity_id, entry);
    }

    static void Bind(GameEvent gameEvent, TimetableData? entry)
    {
        gameEvent.Period = entry?.TimePeriodType ?? TimePeriodType.past;
        if (entry is not null) gameEvent.SetTimetable(entry.Timetable);
    }

    GameEvent? AddEvent(int entityId, TimetableData? entry)
    {
        if (_db.GetEntitiesById(entityId) is not { } entity || !entity.HasTag(GameConst.GAME_EVENT_TAG_ID)) return null;
        var saved = _storage.EventSaveData.Find(known => known.EntityId == entityId);
        if (saved is null) _storage.EventSaveData.Add(saved = new() { EntityId = entityId });

        var gameEvent = new GameEvent(entity, saved, _storage, _time);
        Bind(gameEvent, entry);
        EventComponentFactories.AddComponents(gameEvent, _services);
        _events.Add(gameEvent);
        _hub.RaiseEventAdded(gameEvent);
        return gameEvent;
    }

    /// <summary>All finish before any starts: a festival must clear the square for the next one.</summary>
    bool FinishAndStart()
    {
        _needsRefresh = false;
        var over = _events.FindAll(gameEvent => gameEvent.Period is TimePeriodType.past || gameEvent.CanFinish());
        over.ForEach(RemoveEvent);

        // The next run of one of them may be present already.
        if (over.Count > 0) FollowTimetable();

        var due = _events.FindAll(gameEvent => gameEvent.Period is TimePeriodType.present && gameEvent.CanStart());
        foreach (var gameEvent in due) gameEvent.Start();
        return over.Count + due.Count > 0;
    }

    /// <summary>One that never started has nothing to pay, and takes nothing from the player.</summary>
    void RemoveEvent(GameEvent gameEvent)
    {
        if (gameEvent.IsStarted) gameEvent.Finish();
        _events.Remove(gameEvent);
        _hub.RaiseEventRemoved(gameEvent);
    }
}

public static class EventsServiceRegister
{
    public static void AddEventsService(this ServicesSystem services) => services.AddToLoadSequence(services.Add<IEventsService, EventsService>());
}
