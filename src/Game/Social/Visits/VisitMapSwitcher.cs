namespace Ostrevia.Game;

/// <summary>Swaps the cities. Neither way throws: each answers whether all systems did their work, and logs those that did not.</summary>
public interface IVisitMapSwitcher
{
    /// <summary>After a failure, parts of the friend's city stand until <see cref="LoadOwn"/>.</summary>
    Task<bool> LoadMap(PlayerMapData city, ILoadingQueue queue);

    /// <summary>A system that fails keeps no other from coming back.</summary>
    Task<bool> LoadOwn(ILoadingQueue queue);
}

/// <summary>Systems load by rising priority and unload the other way round, also when they are not loaded.</summary>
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
