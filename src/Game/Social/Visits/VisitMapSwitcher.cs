namespace Ostrevia.Game;

/// <summary>
/// Replaces one city by another. The methods do not throw. They return whether all systems have done their work, and log the systems that have
/// failed.
/// </summary>
public interface IVisitMapSwitcher
{
    /// <summary>
    /// Shows another player's city. After a failure, the city on the screen may be incomplete until <see cref="LoadOwn"/> is called.
    /// </summary>
    Task<bool> LoadMap(PlayerMapData city, ILoadingQueue queue);

    /// <summary>Shows the player's own city again. A system that fails does not stop the others.</summary>
    Task<bool> LoadOwn(ILoadingQueue queue);
}

/// <summary>
/// Loads systems in the order of their priorities, the lowest number first, and unloads them in the opposite order. Unloading also calls
/// systems that were not loaded.
/// </summary>
public sealed class VisitMapSwitcher(IServiceContainer<IOnOtherProfileSystem> otherSystems, IServiceContainer<IOnOwnProfileSystem> ownSystems)
    : IVisitMapSwitcher
{
    IEnumerable<IOnOtherProfileSystem> Others => otherSystems.FlushItems().OrderBy(system => system.GetPriority());
    IEnumerable<IOnOwnProfileSystem> Own => ownSystems.FlushItems().OrderBy(system => system.GetPriority());

    public async Task<bool> LoadMap(PlayerMapData city, ILoadingQueue queue)
    {
        bool isFriendGone = await RunAll(Others.Reverse(), queue, system => system.Unload(queue));
        bool isOwnGone = await RunAll(Own.Reverse(), queue, system => system.Unload(queue));
        return isFriendGone && isOwnGone && await RunAll(Others, queue, system => system.Load(city, queue));
    }

    public async Task<bool> LoadOwn(ILoadingQueue queue)
    {
        bool isFriendGone = await RunAll(Others.Reverse(), queue, system => system.Unload(queue));
        return await RunAll(Own, queue, system => system.Load(queue)) && isFriendGone;
    }

    static async Task<bool> RunAll<T>(IEnumerable<T> systems, ILoadingQueue queue, Func<T, Task> run) where T : notnull
    {
        bool hasFailed = false;
        List<T> waiting = [.. systems];
        foreach (var system in waiting) queue.Enqueue(system);
        foreach (var system in waiting)
        {
            try
            {
                await run(system);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{system.GetType().Name}, while the cities were swapped");
                hasFailed = true;
            }

            queue.Dequeue(system);
        }

        return !hasFailed;
    }
}
