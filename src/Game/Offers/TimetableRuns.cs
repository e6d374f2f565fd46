namespace Ostrevia.Game;

/// <summary>
/// Keeps offers or live events in step with the timetable. Whatever may start or end one is only noted at first: late in the frame all
/// are asked at once.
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

    /// <summary>One for an entity at most, for its runs would share their saved state.</summary>
    protected List<TRun> Runs { get; } = [];

    /// <summary>The entities of this kind have it.</summary>
    protected abstract int TagId { get; }

    /// <summary>One for an entity.</summary>
    protected abstract List<TSaved> Saved { get; }

    /// <summary>While false, runs neither start nor finish.</summary>
    protected virtual bool MayChange => true;

    public int GetPriority() => LoadOrder.Events;

    public Task<LoadingState> Load()
    {
        _isLoaded = true;
        return Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>Late in this frame each run is asked whether it starts or finishes.</summary>
    public void Refresh() => _needsRefresh = true;

    protected IEnumerable<Timetable> PresentEntries =>
        Timetables.GetAllTimetableData().Where(entry => entry.TimePeriodType is TimePeriodType.present).Select(entry => entry.Timetable);

    protected TRun? Find(int entityId) => Runs.Find(run => run.Entity.Id == entityId);

    /// <summary>The entry under which a run was saved; null when it has left the timetable.</summary>
    protected TimetableData? FindEntry(TSaved saved) =>
        Timetables.GetAllTimetableData().FirstOrDefault(entry => entry.Timetable.id == saved.StartId && entry.Timetable.entity_id == saved.EntityId);

    /// <summary>The timetable has ended the run or lost it. A run may end earlier by itself: see <see cref="TimetableRun.CanFinish"/>.</summary>
    protected bool IsOver(TSaved saved) => FindEntry(saved) is not { TimePeriodType: TimePeriodType.present };

    /// <summary>The run as it was saved, or a new one. Null when the game data have no such thing any more.</summary>
    /// <param name="entry">null for a run that is only built to finish</param>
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

    /// <returns>whether any did</returns>
    protected abstract bool FinishAndStart();

    /// <summary>Also after each change of the timetable.</summary>
    protected abstract void AnnounceChange();

    void PerSecondUpdate()
    {
        foreach (var run in Runs)
        {
            run.PerSecondUpdate();
            if (run is { IsRunning: true, LeftTime.Value: 0 }) Refresh();
        }
    }

    /// <summary>Listeners hear of both steps at once, so that none meets a run that is back from the save only to finish.</summary>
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
