namespace Ostrevia.Game;

/// <summary>One run of an offer or a live event. It keeps the saved state, and leaves each decision to its components.</summary>
public abstract class TimetableRun(Entity entity, IRunSaveData saveData, Action setDirty, ITimeService time)
{
    readonly List<RunComponent> _components = [];
    int _length;

    public Entity Entity => entity;

    /// <summary>In seconds; 0 unless it runs.</summary>
    public ObservableInt LeftTime { get; } = new();

    public bool IsStarted => saveData.IsStarted;
    public bool IsFinished => saveData.IsFinished;
    public bool IsRunning => IsStarted && !IsFinished;

    /// <summary>Unix seconds at which it began for this player.</summary>
    public long StartTime => saveData.StartTime;

    /// <summary>Of its timetable entry; 0 without one.</summary>
    public long FinishTime { get; private set; }

    /// <summary>Seconds until the timetable ends this run, whether or not it has started.</summary>
    public int RunTimeLeft => (int)Math.Max(0, FinishTime - time.NowUtcUnixTime);

    /// <summary>At least half of it is still to come: who begins now can do what it asks for.</summary>
    public bool HasTimeToWin => 2 * (long)RunTimeLeft >= _length;

    public void AddComponent(RunComponent component) => _components.Add(component);

    public T? GetComponent<T>() where T : class => All<T>().FirstOrDefault();

    /// <summary>An entry with another id begins a new run.</summary>
    public void SetTimetable(Timetable timetable)
    {
        if (timetable.id != saveData.StartId) Reset();
        FinishTime = timetable.timefinish;
        _length = timetable.timefinish - timetable.timestart;
        saveData.StartId = timetable.id;
        SetDirty();
    }

    public bool CanStart() => !IsStarted && !IsFinished && All<ICanStartComponent>().All(component => component.CanStart());

    public void Start()
    {
        saveData.IsStarted = true;
        saveData.StartTime = time.NowUtcUnixTime;
        SetDirty();

        // Before the components, so that no card and no popup meets a run with 0 seconds left.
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

        // A component that throws must not keep the later ones from paying their rewards: there is no second finish.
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
