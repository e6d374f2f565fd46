namespace Ostrevia.Game;

/// <summary>
/// Keeps offers or live events in step with the timetable. Whatever may start or end one is only noted at first: late in the frame all
/// are asked at once.
/// </summary>
public abstract class TimetableRuns<TRun> : IShouldInitializeOnGameLoad where TRun : TimetableRun
{
    bool _isLoaded, _needsTimetable, _needsRefresh;

    protected TimetableRuns(
        ITimeService time,
        ITimeTableService timetables,
        IGameConditionsService conditions,
        ITutorialSystemEventDispatcher tutorials,
        IVisitServiceProvider visits)
    {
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

    /// <summary>While false, runs neither start nor finish.</summary>
    protected virtual bool MayChange => true;

    public int GetPriority() => 100;

    public Task<LoadingState> Load()
    {
        _isLoaded = true;
        return Task.FromResult(LoadingState.Loaded);
    }

    /// <summary>Late in this frame each run is asked whether it starts or finishes.</summary>
    public void Refresh() => _needsRefresh = true;

    protected TRun? Find(int entityId) => Runs.Find(run => run.Entity.Id == entityId);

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
