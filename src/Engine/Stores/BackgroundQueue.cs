namespace Ostrevia.Engine;

/// <summary>Does work on a thread of its own, one task after the other. The program does not end before all of it is done.</summary>
public sealed class BackgroundQueue
{
    readonly Queue<Action> _waiting = [];
    bool _working;

    public Task<T> Run<T>(Func<T> work)
    {
        var result = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        lock (_waiting)
        {
            _waiting.Enqueue(() =>
            {
                try
                {
                    result.SetResult(work());
                }
                catch (Exception exception)
                {
                    result.SetException(exception);
                }
            });
            if (_working) return result.Task;
            _working = true;
        }

        // The threads of the pool would be stopped when the program ends, so the queue has its own thread.
        new Thread(WorkOff) { Name = "Background queue" }.Start();
        return result.Task;
    }

    /// <summary>Waits until all work is done.</summary>
    public void Finish()
    {
        lock (_waiting)
        {
            if (!_working) return;
        }

        Run(() => true).Wait();
    }

    void WorkOff()
    {
        while (true)
        {
            Action? work;
            lock (_waiting)
            {
                _working = _waiting.TryDequeue(out work);
                if (!_working) return;
            }

            work!();
        }
    }
}
