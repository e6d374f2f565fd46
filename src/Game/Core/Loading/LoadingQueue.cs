namespace Ostrevia.Game;

/// <summary>Counts the work that the loading screen waits for.</summary>
public interface ILoadingQueue
{
    /// <summary>Announces a piece of work of this object; each needs its own <see cref="Dequeue"/>.</summary>
    void Enqueue(object item);

    void Dequeue(object item);

    /// <summary>From 0 to 1; 1 only when nothing is in flight.</summary>
    float CalculateProgress();
}

public sealed class LoadingQueue(ITimeService timeService) : ILoadingQueue
{
    /// <summary>Seconds. A screen that only flashes up would be worse than none.</summary>
    const long MINIMUM_LOAD_TIME = 3;

    readonly Dictionary<object, int> _loadingObjects = [];
    readonly long _startTime = timeService.NowUtcUnixTime;

    // One more than there are: finished work alone never fills the bar.
    int _totalObjectsToLoad = 1;
    int _loadedObjects;

    public void Enqueue(object item)
    {
        _totalObjectsToLoad++;
        _loadingObjects[item] = _loadingObjects.GetValueOrDefault(item) + 1;
    }

    public void Dequeue(object item)
    {
        if (!_loadingObjects.TryGetValue(item, out int count))
            throw new InvalidOperationException("Trying to dequeue object that is not in the queue, enqueue/dequeue calls should be balanced");

        _loadedObjects++;
        if (count > 1) _loadingObjects[item] = count - 1;
        else _loadingObjects.Remove(item);
    }

    public float CalculateProgress()
    {
        if (_totalObjectsToLoad == 1) return 0;
        long time = timeService.NowUtcUnixTime - _startTime;
        if (_loadingObjects.Count == 0 && time > MINIMUM_LOAD_TIME) return 1;
        float loaded = (float)_loadedObjects / _totalObjectsToLoad;
        float elapsed = Math.Min((float)time / MINIMUM_LOAD_TIME, 1);
        return 0.9f * 0.5f * (loaded + elapsed);
    }
}
