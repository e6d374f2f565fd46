namespace Ostrevia.Engine;

/// <summary>The length of a frame, in seconds.</summary>
/// <param name="Delta">the time since the last frame, but never more than a quarter of a second</param>
/// <param name="Smooth">the same time without its small irregularities, for cameras and vehicles</param>
public readonly record struct FrameTime(float Delta, float Smooth);

/// <summary>
/// A running game without its window. It holds the tree of nodes and all motions, and sets the order of the steps in a frame. A window draws a
/// stage in real time; a test plays an hour of it in a second.
/// </summary>
public sealed class Stage : IDisposable
{
    public const float FixedStep = 0.02f;
    const float LongestFrame = 0.25f;
    const double LongestQuit = 10;

    readonly LiveList<IUpdated> _updated = new();
    readonly LiveList<ILateUpdated> _lateUpdated = new();

    Task _asking = Task.CompletedTask;
    Task? _quit;
    float _fixedRest;
    float _smooth = 1 / 60f;

    public Stage(int seed = 1, TimeProvider? clock = null)
    {
        Random = new Random(seed);
        Clock = new SteadyClock(clock ?? TimeProvider.System);
        Tweens = new Tweens(Random);
        Mixer = new Mixer(this);
        Root = new Node { Name = "root" };
        Run(() => Root.Enter(this));
    }

    public Node Root { get; }
    public MainThread Tasks { get; } = new();
    public SteadyClock Clock { get; }
    public Random Random { get; }
    public Tweens Tweens { get; }
    public Mixer Mixer { get; }

    /// <summary>The code of the language that the player's system speaks, such as "de". Without a code, a new player reads English.</summary>
    public string Language { get; init; } = "";

    /// <summary>The state of the window, the pointer and the keys in this frame.</summary>
    public DeviceInput Device { get; } = new();

    public Display Display { get; } = new();
    public Clipboard Clipboard { get; internal set; } = new();

    /// <summary>The desktop around the window. Null without a window.</summary>
    public IDesktop? Desktop { get; set; }

    public long FrameNumber { get; private set; }

    /// <summary>
    /// The length of all frames since the start, in seconds. Each frame counts with its <see cref="FrameTime.Delta"/>, so more time may really
    /// have passed.
    /// </summary>
    public double Now { get; private set; }

    /// <summary>
    /// How long the last frame really took, in seconds. <see cref="FrameTime.Delta"/> has a limit, so that things do not jump after a long
    /// frame.
    /// </summary>
    public float RealFrameSeconds { get; private set; }

    // The phases of a frame, in the order in which they run. Awaits resume between input and the fixed steps; tweens and delayed calls run
    // between update and moving.
    public Signal<FrameTime> Input { get; } = new();
    public Signal<float> Fixed { get; } = new();
    public Signal<FrameTime> Update { get; } = new();
    public Signal<FrameTime> Moving { get; } = new();
    public Signal<FrameTime> CameraUpdate { get; } = new();

    /// <summary>Raised when vehicles and camera stand where they will be drawn: for views that follow a point of the world.</summary>
    public Signal<FrameTime> AfterCamera { get; } = new();
    public Signal<FrameTime> Layout { get; } = new();

    /// <summary>Plays one frame.</summary>
    public void Frame(float seconds)
    {
        RealFrameSeconds = Math.Max(seconds, 0);
        seconds = Math.Clamp(seconds, 0, LongestFrame);
        _smooth += (seconds - _smooth) * 0.2f;
        Now += seconds;
        FrameNumber++;
        var time = new FrameTime(seconds, _smooth);
        var before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Tasks);

        Input.Raise(time);
        Tasks.Pump(seconds);
        RunFixedSteps(seconds);
        Update.Raise(time);
        _updated.Each(time, static (node, time) => node.Update(time));
        Tweens.Advance(seconds);
        Moving.Raise(time);
        _lateUpdated.Each(time, static (node, time) => node.LateUpdate(time));
        CameraUpdate.Raise(time);
        AfterCamera.Raise(time);
        Layout.Raise(time);

        SynchronizationContext.SetSynchronizationContext(before);
    }

    /// <summary>Work that must end before the game does, such as writing a save. Frames go on meanwhile.</summary>
    public List<Func<Task>> BeforeQuit { get; } = [];

    public bool HasQuit => _quit?.IsCompleted ?? false;

    /// <summary>Asked when the player wants to leave. The answer false keeps the game running.</summary>
    public Func<Task<bool>>? MayQuit { get; set; }

    /// <summary>
    /// Tells the game that the player wants to leave. While <see cref="MayQuit"/> has not answered, a second call does nothing.
    /// </summary>
    public void AskToQuit()
    {
        if (_quit is null && _asking.IsCompleted) Run(() => (_asking = Ask()).Forget());

        async Task Ask()
        {
            try
            {
                if (MayQuit is not null && !await MayQuit()) return;
            }
            catch (Exception exception)
            {
                Log.Exception(exception, "Before the end");
            }

            await Quit();
        }
    }

    /// <summary>
    /// Ends the game after all of <see cref="BeforeQuit"/>. Work that fails, or takes longer than ten seconds, does not stop the end. A second
    /// call does no harm.
    /// </summary>
    public Task Quit()
    {
        if (_quit is null) Run(() => _quit = FinishWork());
        return _quit!;

        async Task FinishWork()
        {
            foreach (var work in BeforeQuit.ToArray())
            {
                try
                {
                    var task = work();
                    if (await Task.WhenAny(task, Tasks.Delay(LongestQuit)) != task) throw new TimeoutException("The game does not wait for it any longer.");
                    await task;
                }
                catch (Exception exception)
                {
                    Log.Exception(exception, "Before the end");
                }
            }
        }
    }

    /// <summary>Runs code from outside a frame, so that its awaits resume in the frames of this stage.</summary>
    public void Run(Action action)
    {
        var before = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(Tasks);
        try
        {
            action();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(before);
        }
    }

    /// <summary>Plays frames until a task has ended. Fails when the task takes too long.</summary>
    public void RunUntilDone(Func<Task> start, float atMostSeconds = 60, float frame = 1 / 60f)
    {
        Task? task = null;
        Run(() => task = start());
        double end = Now + atMostSeconds;
        while (!task!.IsCompleted && Now < end) Frame(frame);

        // Other threads need real time, but frames without a window take almost none. So this loop has to wait for the threads.
        for (int i = 0; !task.IsCompleted; i++)
        {
            if (i == 30_000) throw new TimeoutException($"Not done after {atMostSeconds} seconds of frames.");
            Thread.Sleep(1);
            Frame(frame);
        }

        task.GetAwaiter().GetResult();
    }

    public void Dispose() => Run(Root.Destroy);

    /// <summary>The worlds that are switched on.</summary>
    internal List<World> Worlds { get; } = [];

    internal void SwitchOn(Node node)
    {
        if (node is IUpdated updated) _updated.Add(updated);
        if (node is ILateUpdated late) _lateUpdated.Add(late);
    }

    internal void SwitchOff(Node node)
    {
        if (node is IUpdated updated) _updated.Remove(updated);
        if (node is ILateUpdated late) _lateUpdated.Remove(late);
    }

    void RunFixedSteps(float seconds)
    {
        _fixedRest += seconds;
        while (_fixedRest >= FixedStep)
        {
            _fixedRest -= FixedStep;
            Fixed.Raise(FixedStep);
        }
    }
}
