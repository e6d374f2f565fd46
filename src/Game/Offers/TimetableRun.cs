namespace Ostrevia.Game;

/// <summary>A run of an offer or a live event. The run keeps the saved state, and leaves all decisions to its components.</summary>
public abstract class TimetableRun(Entity entity, IRunSaveData saveData, Action setDirty, ITimeService time)
{
    readonly List<RunComponent> _components = [];

    public Entity Entity => entity;

    /// <summary>How long the run still lasts, in seconds. 0 when it is not running.</summary>
    public ObservableInt LeftTime { get; } = new();

    public bool IsStarted => saveData.IsStarted;
    public bool IsFinished => saveData.IsFinished;
    public bool IsRunning => IsStarted && !IsFinished;

    /// <summary>The unix time at which the run began for this player.</summary>
    public long StartTime => saveData.StartTime;

    /// <summary>The unix time at which the timetable ends the run. 0 when the timetable has no entry for the run.</summary>
    public long FinishTime { get; private set; }

    /// <summary>How many seconds are left until the timetable ends the run, whether it has started or not.</summary>
    public int RunTimeLeft => (int)Math.Max(0, FinishTime - time.NowUtcUnixTime);

    public void AddComponent(RunComponent component) => _components.Add(component);

    public T? GetComponent<T>() where T : class => All<T>().FirstOrDefault();

    /// <summary>Sets the timetable entry. An entry with another id resets the run.</summary>
    public void SetTimetable(Timetable timetable)
    {
        if (timetable.id != saveData.StartId) Reset();
        FinishTime = timetable.timefinish;
        saveData.StartId = timetable.id;
        SetDirty();
    }

    public bool CanStart() => !IsStarted && !IsFinished && All<ICanStartComponent>().All(component => component.CanStart());

    public void Start()
    {
        saveData.IsStarted = true;
        saveData.StartTime = time.NowUtcUnixTime;
        SetDirty();

        // The remaining time is set before the components start, so that no card or popup sees a run with 0 seconds left.
        UpdateLeftTime();
        foreach (var component in All<IStartComponent>()) component.Start();
    }

    public void Restart()
    {
        if (!IsRunning) return;
        UpdateLeftTime();
        foreach (var component in All<IReStartComponent>()) component.ReStart();
    }

    public bool CanFinish() => IsRunning && All<ICanFinishComponent>().Any(component => component.CanFinish());

    public void Finish()
    {
        if (IsFinished) return;
        saveData.IsFinished = true;
        SetDirty();

        // A component that throws must not stop the others from paying their rewards, since there is no second finish.
        foreach (var component in All<IFinishComponent>().OrderBy(component => component.FinishPriorityIndex)) new Action(component.Finish).CallEach();

        // PerSecondUpdate is not called for a finished run, but an open window must still learn of its end.
        UpdateLeftTime();
    }

    public void PerSecondUpdate()
    {
        foreach (var component in _components) (component as IPerSecondUpdateComponent)?.PerSecondUpdate();
        UpdateLeftTime();
    }

    protected IEnumerable<T> All<T>() => _components.OfType<T>();

    protected void SetDirty() => setDirty();

    protected virtual void Reset()
    {
        saveData.IsStarted = false;
        saveData.IsFinished = false;
    }

    void UpdateLeftTime() => LeftTime.Value = IsRunning ? GetTimeLeft() : 0;

    int GetTimeLeft()
    {
        int seconds = RunTimeLeft;
        foreach (var component in _components)
            if (component is ITimeLeftComponent bound) seconds = Math.Min(seconds, bound.GetTimeLeft());
        return seconds;
    }
}
