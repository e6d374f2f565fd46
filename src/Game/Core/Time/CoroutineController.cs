namespace Ostrevia.Game;

/// <summary>
/// Runs work that takes many frames, for services that are not called in each frame. Nothing in the game uses this interface.
/// </summary>
public interface ICoroutineController
{
    /// <summary>Starts the work at once.</summary>
    void RunCoroutine(Func<Task> routine);

    /// <summary>Starts the work when all work that was queued before has ended.</summary>
    void RunCoroutineQueue(Func<Task> routine);
}

public sealed class CoroutineController(Stage stage) : ICoroutineController
{
    readonly Queue<Func<Task>> _coroutinesQueue = [];
    bool _running;

    public void RunCoroutineQueue(Func<Task> routine)
    {
        _coroutinesQueue.Enqueue(routine);
        if (!_running) RunCoroutine(RunQueue);
    }

    public void RunCoroutine(Func<Task> routine) => stage.Run(() => Run(routine).Forget());

    async Task RunQueue()
    {
        _running = true;
        while (_coroutinesQueue.TryDequeue(out var routine)) await Run(routine);
        _running = false;
    }

    static async Task Run(Func<Task> routine)
    {
        try
        {
            await routine();
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}

public static class CoroutineControllerRegister
{
    public static void AddCoroutineController(this ServicesSystem services) =>
        services.Add<ICoroutineController, CoroutineController>();
}
