namespace Ostrevia.Game;

/// <summary>
/// Finds ways for walkers. The searches are distributed over several frames, so that the game does not stutter when everybody in the city needs
/// a new way.
/// </summary>
public interface IAsyncPathFinder
{
    /// <summary>
    /// Finds the way to the nearest goal. The callback is called at the end of this frame or in a later frame. Requests are answered in their
    /// order. The answer is null when there is no way. Requests that still wait when <see cref="Clear"/> is called are answered with null at
    /// once.
    /// </summary>
    void FindPath(bool[,] matrix, (int X, int Y) start, IReadOnlyList<(int X, int Y)> goals, Action<List<(int X, int Y)>?> callback);

    /// <summary>Answers all waiting requests with null.</summary>
    void Clear();
}

public sealed class AsyncPathFinder : IAsyncPathFinder
{
    const int SearchesInFrame = 4;

    readonly Queue<PathFindJob> _jobs = [];

    public AsyncPathFinder(ITimeService timeService) => timeService.OnLateUpdate += Search;

    public void FindPath(bool[,] matrix, (int X, int Y) start, IReadOnlyList<(int X, int Y)> goals, Action<List<(int X, int Y)>?> callback) =>
        _jobs.Enqueue(new(matrix, start, goals, callback));

    public void Clear()
    {
        // A callback may send a new request at once. So only the requests that are waiting now are answered.
        for (int left = _jobs.Count; left > 0; left--) _jobs.Dequeue().Callback.CallEach(null);
    }

    void Search()
    {
        for (int done = 0; done < SearchesInFrame && _jobs.TryDequeue(out var job); done++)
            job.Callback.CallEach(Astar.FindPath(job.Matrix, job.Start, job.Goals));
    }

    sealed record PathFindJob(bool[,] Matrix, (int X, int Y) Start, IReadOnlyList<(int X, int Y)> Goals, Action<List<(int X, int Y)>?> Callback);
}
