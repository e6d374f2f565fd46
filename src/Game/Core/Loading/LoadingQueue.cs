namespace Ostrevia.Game;

/// <summary>Counts the work for which the loading screen waits.</summary>
public interface ILoadingQueue
{
    /// <summary>Announces a piece of work. Each call needs a call of <see cref="Dequeue"/> when the work is done.</summary>
    void Enqueue(object item);

    void Dequeue(object item);

    /// <summary>
    /// Returns the progress for the loading screen, from 0 to 1. Finished work counts, and so does the time that has passed. The result is 1
    /// only when nothing is left to do.
    /// </summary>
    float CalculateProgress();
}

public sealed class LoadingQueue(ITimeService timeService) : ILoadingQueue
{
    /// <summary>
    /// The shortest time in seconds for which the screen stays. A screen that appears for only a moment would disturb the player.
    /// </summary>
    const long MINIMUM_LOAD_TIME = 3;

    readonly Dictionary<object, int> _loadingObjects = [];
    readonly long _startTime = timeService.NowUtcUnixTime;

    // The count begins at 1 instead of 0. So 1 means that no work was announced yet.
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
