namespace Ostrevia.Game;

/// <summary>
/// Starts and ends offers or live events as the timetable says. When something happens that may start or end a run, this class only notes that
/// a check is needed. Late in the frame, all runs are checked together.
/// </summary>
public abstract class TimetableRuns<TRun, TSaved> : IShouldInitializeOnGameLoad
    where TRun : TimetableRun
    where TSaved : class, IRunSaveData, new()
{
    readonly IDb _db;
    bool _isLoaded, _needsTimetable, _needsRefresh;

    protected TimetableRuns(
        IDb db,
        ITimeService time,
        ITimeTableService timetables,
        IGameConditionsService conditions,
        ITutorialSystemEventDispatcher tutorials,
        IVisitServiceProvider visits)
    {
        _db = db;
        Time = time;
        Timetables = timetables;
        time.OnLateUpdate += LateUpdate;
        time.OnPerSecondUpdate += PerSecondUpdate;
        timetables.OnAllTimeTableDataChange += () => _needsTimetable = true;
        timetables.OnTimetableDataChange += _ => _needsTimetable = true;
        conditions.ConditionsMayHaveChanged += Refresh;
        tutorials.OnFinishedTutorial += _ => Refresh();
        visits.OnReturnHome += Refresh;
    }

    protected ITimeService Time { get; }
    protected ITimeTableService Timetables { get; }

    /// <summary>All runs. There is at most one for each entity, since two runs would share their saved state.</summary>
    protected List<TRun> Runs { get; } = [];

    /// <summary>The tag of the entities that this class manages.</summary>
    protected abstract int TagId { get; }

    /// <summary>The saved state, one record for each entity.</summary>
    protected abstract List<TSaved> Saved { get; }

    /// <summary>Whether runs may start and finish at present.</summary>
    protected virtual bool MayChange => true;

    public int GetPriority() => LoadOrder.Events;

    public Task<LoadingState> Load()
    {
        _isLoaded = true;
        return Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>Checks late in this frame which runs start or finish.</summary>
    public void Refresh() => _needsRefresh = true;

    protected IEnumerable<Timetable> PresentEntries =>
        Timetables.GetAllTimetableData().Where(entry => entry.TimePeriodType is TimePeriodType.present).Select(entry => entry.Timetable);

    protected TRun? Find(int entityId) => Runs.Find(run => run.Entity.Id == entityId);

    /// <summary>Finds the timetable entry of a saved run. Null when the timetable no longer contains the run.</summary>
    protected TimetableData? FindEntry(TSaved saved) =>
        Timetables.GetAllTimetableData().FirstOrDefault(entry => entry.Timetable.id == saved.StartId && entry.Timetable.entity_id == saved.EntityId);

    /// <summary>
    /// Whether the timetable has ended a saved run, or no longer contains it. Components may also end a run earlier: see
    /// <see cref="TimetableRun.CanFinish"/>.
    /// </summary>
    protected bool IsOver(TSaved saved) => FindEntry(saved) is not { TimePeriodType: TimePeriodType.present };

    /// <summary>
    /// Creates a run, with its saved state if there is one. Null when the game data no longer contain the entity, or when the entity lacks the
    /// tag.
    /// </summary>
    /// <param name="entry">null for a run that is only created to finish</param>
    protected TRun? Build(int entityId, Timetable? entry)
    {
        if (_db.GetEntitiesById(entityId) is not { } entity || !entity.HasTag(TagId)) return null;
        var saved = Saved.Find(known => known.EntityId == entityId);
        if (saved is null) Saved.Add(saved = new() { EntityId = entityId });

        var run = Create(entity, saved);
        if (entry is not null) run.SetTimetable(entry);
        AddComponents(run);
        return run;
    }

    protected abstract TRun Create(Entity entity, TSaved saved);

    protected abstract void AddComponents(TRun run);

    protected abstract void FollowTimetable();

    /// <returns>true when any run has finished or started</returns>
    protected abstract bool FinishAndStart();

    /// <summary>Announces a change. This is also called after each change of the timetable.</summary>
    protected abstract void AnnounceChange();

    void PerSecondUpdate()
    {
        foreach (var run in Runs)
        {
            run.PerSecondUpdate();
            if (run is { IsRunning: true, LeftTime.Value: 0 }) Refresh();
        }
    }

    /// <summary>
    /// Follows the timetable, and then finishes and starts runs. The list of runs is announced only after that. So a run that has ended while the
    /// game was closed is usually gone before the list is announced.
    /// </summary>
    void LateUpdate()
    {
        if (!_isLoaded) return;
        bool hasChanged = _needsTimetable;
        if (_needsTimetable)
        {
            _needsTimetable = false;
            FollowTimetable();
            Refresh();
        }

        if (_needsRefresh && MayChange)
        {
            _needsRefresh = false;
            hasChanged |= FinishAndStart();
        }

        if (hasChanged) AnnounceChange();
    }
}
