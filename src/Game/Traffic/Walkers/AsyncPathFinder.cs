namespace Ostrevia.Game;

/// <summary>Spreads the walkers' searches over the frames, so that a whole city can look for new ways without a hitch.</summary>
public interface IAsyncPathFinder
{
    /// <summary>Answers late in this frame or a later one, in the order of asking: the cells to the nearest goal, or null.</summary>
    void FindPath(bool[,] matrix, (int X, int Y) start, IReadOnlyList<(int X, int Y)> goals, Action<List<(int X, int Y)>?> callback);

    /// <summary>Answers all that wait with null.</summary>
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
        // A callback may ask again at once.
        for (int left = _jobs.Count; left > 0; left--) _jobs.Dequeue().Callback.CallEach(null);
    }

    void Search()
    {
        for (int done = 0; done < SearchesInFrame && _jobs.TryDequeue(out var job); done++)
            job.Callback.CallEach(Astar.FindPath(job.Matrix, job.Start, job.Goals));
    }

    sealed record PathFindJob(bool[,] Matrix, (int X, int Y) Start, IReadOnlyList<(int X, int Y)> Goals, Action<List<(int X, int Y)>?> Callback);
}
