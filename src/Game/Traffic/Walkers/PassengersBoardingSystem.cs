namespace Ostrevia.Game;

/// <summary>
/// Shows passengers who change from one vehicle or building to another. A short row of figures walks straight from one map object to the other.
/// </summary>
public interface IPassengersBoardingSystem
{
    /// <summary>
    /// Lets passengers walk. At most ten figures are shown. The callback gets both map objects when the last figure has arrived. Without any
    /// passengers, the callback is called at once.
    /// </summary>
    void GoToBoard(int amount, MapObject startPoint, MapObject finishPoint, Action<MapObject, MapObject>? callback = null);

    /// <summary>Removes all figures that come from this map object. Their callbacks are not called any more.</summary>
    void ResetAnimations(MapObject startPoint);
}

public sealed class PassengersBoardingSystem(
    IDb db, VirtualObjectPool figures, ITripAnimator tripAnimator, IPassengersBoardingSystemTutorialProvider lesson, Stage stage)
    : IPassengersBoardingSystem, IOnOwnProfileSystem
{
    const int MAX_AMOUNT = 10;
    const float SecondsApart = 0.3f;

    readonly List<(KeyObject Figure, MapObject From)> _walking = [];

    public void GoToBoard(int amount, MapObject startPoint, MapObject finishPoint, Action<MapObject, MapObject>? callback = null)
    {
        int count = Math.Min(amount, MAX_AMOUNT);
        if (count <= 0) callback?.Invoke(startPoint, finishPoint);

        var start = startPoint.GetMarkerPosition() + FollowPointsPathSequence.Pavement;
        var finish = finishPoint.GetMarkerPosition() + FollowPointsPathSequence.Pavement;
        int arrived = 0;
        var walkers = lesson.ModifyWalkers([.. Enumerable.Range(0, Math.Max(0, count)).Select(_ => GameConst.WalkerIds.Random(stage.Random))]);
        foreach (var (i, walker) in walkers.Index())
        {
            var figure = figures.Take(db.GetEntitiesById(walker)!, start);
            var sequence = new AnimationSequence { Animations = { new FollowPointsPathSequence(figure, [start, finish]) { Delay = i * SecondsApart } } };
            sequence.OnFinish += () =>
            {
                Release(figure, startPoint);
                if (++arrived == count) callback?.Invoke(startPoint, finishPoint);
            };
            _walking.Add((figure, startPoint));
            tripAnimator.Play(figure, sequence);
        }
    }

    public void ResetAnimations(MapObject startPoint) => Reset(_walking.FindAll(walk => walk.From == startPoint));

    public int GetPriority() => VisitOrder.Traffic;

    public Task Load(ILoadingQueue loadingQueue) => Task.CompletedTask;

    /// <summary>Removes all figures, so that none of them walks through another player's city.</summary>
    public Task Unload(ILoadingQueue loadingQueue)
    {
        Reset([.. _walking]);
        return Task.CompletedTask;
    }

    void Reset(List<(KeyObject Figure, MapObject From)> walks)
    {
        foreach (var (figure, from) in walks)
        {
            tripAnimator.Stop(figure);
            Release(figure, from);
        }
    }

    void Release(KeyObject figure, MapObject from)
    {
        _walking.Remove((figure, from));
        figures.Release(figure);
    }
}

public static class PassengersBoardingSystemRegistrator
{
    public static void AddPassengersBoardingSystem(this ServicesSystem services)
    {
        services.Add<IPassengersBoardingSystemTutorialProvider, PassengersBoardingSystemTutorialProvider>();
        var system = services.New<PassengersBoardingSystem>(services.New<VirtualObjectPool>());
        services.Add<IPassengersBoardingSystem>(system);
        services.AddToContainer<IOnOwnProfileSystem>(system);
    }
}
