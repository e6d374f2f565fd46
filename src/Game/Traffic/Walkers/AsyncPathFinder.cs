namespace Ostrevia.Game;

/// <summary>Distributes the searches of walkers over several frames, so that a whole city can look for new ways without a hitch.</summary>
public interface IAsyncPathFinder
{
    /// <summary>
    /// Finds the way to the nearest goal. The answer comes late in this frame or in a later one, in the order of the questions. Null means that
    /// there is no way.
    /// </summary>
    void FindPath(bool[,] matrix, (int X, int Y) start, IReadOnlyList<(int X, int Y)> goals, Action<List<(int X, int Y)>?> callback);

    /// <summary>Answers all waiting questions with null.</summary>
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
        // A callback may ask again at once, so only the present questions are answered.
        for (int left = _jobs.Count; left > 0; left--) _jobs.Dequeue().Callback.CallEach(null);
    }

    void Search()
    {
        for (int done = 0; done < SearchesInFrame && _jobs.TryDequeue(out var job); done++)
            job.Callback.CallEach(Astar.FindPath(job.Matrix, job.Start, job.Goals));
    }

    sealed record PathFindJob(bool[,] Matrix, (int X, int Y) Start, IReadOnlyList<(int X, int Y)> Goals, Action<List<(int X, int Y)>?> Callback);
}
