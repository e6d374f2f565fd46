using System.Collections.Concurrent;

namespace Ostrevia.Engine;

/// <summary>Lets every await resume on the thread that runs the frames.</summary>
public sealed class MainThread : SynchronizationContext
{
    readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> _posted = new();
    readonly PriorityQueue<TaskCompletionSource, (double Due, long Order)> _delays = new();
    readonly int _thread = Environment.CurrentManagedThreadId;
    TaskCompletionSource? _nextFrame;
    double _now;
    long _order;

    // A task that nobody awaits would fail in silence, so its failure goes to the log.
    static MainThread() => TaskScheduler.UnobservedTaskException += static (_, failure) =>
    {
        failure.SetObserved();
        Log.Exception(failure.Exception, "Nobody waited for this");
    };

    /// <summary>
    /// Returns a task that ends when <see cref="Pump"/> runs next. Usually that is in the next frame. If this method is called while a frame
    /// reads the input, the task ends in the same frame.
    /// </summary>
    public Task NextFrame() => (_nextFrame ??= new()).Task;

    /// <summary>
    /// Returns a task that ends after this many seconds. The seconds are counted frame by frame, so this time stands still while no frames run.
    /// Even a delay of 0 ends only when <see cref="Pump"/> runs.
    /// </summary>
    public Task Delay(double seconds, CancellationToken cancel = default)
    {
        var source = new TaskCompletionSource();
        if (cancel.CanBeCanceled) cancel.Register(() => source.TrySetCanceled(cancel));
        _delays.Enqueue(source, (_now + Math.Max(0, seconds), _order++));
        return source.Task;
    }

    public override void Post(SendOrPostCallback callback, object? state) => _posted.Enqueue((callback, state));

    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (Environment.CurrentManagedThreadId == _thread) callback(state);
        else throw new NotSupportedException("The main thread is never waited for: use Post.");
    }

    /// <summary>
    /// Runs the work that is due in this frame. Work that is posted meanwhile runs too, up to a limit, so that the frame comes to an end.
    /// </summary>
    internal void Pump(float seconds)
    {
        _now += seconds;
        var ended = _nextFrame;
        _nextFrame = null;
        ended?.SetResult();

        long last = _order;
        while (_delays.TryPeek(out var delay, out var when) && when.Due <= _now && when.Order < last)
        {
            _delays.Dequeue();
            delay.TrySetResult();
        }

        for (int i = 0; i < 100_000 && _posted.TryDequeue(out var work); i++)
        {
            try
            {
                work.Callback(work.State);
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}

public static class TaskExtensions
{
    /// <summary>Lets a task run without a caller that waits for it. If the task fails, the log says so.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }
}
