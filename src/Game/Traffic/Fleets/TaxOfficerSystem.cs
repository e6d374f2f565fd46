using Ostrevia.Art;

namespace Ostrevia.Game;

public interface ITaxOfficerSystem
{
    /// <summary>
    /// Lets an officer walk from the car into the building and come back with a bag of money. The callback is called when he is back.
    /// </summary>
    void CollectCoins(MapObject car, MapObject house, Action? onCollectingFinish);
}

public sealed class TaxOfficerSystem(IDb db, VirtualObjectPool figures, ITripAnimator tripAnimator) : ITaxOfficerSystem, IOnOwnProfileSystem
{
    const int TAX_OFFICER_ID = 2429;

    readonly List<KeyObject> _walking = [];

    public void CollectCoins(MapObject car, MapObject house, Action? onCollectingFinish)
    {
        var start = car.GetVisualCenter() + FollowPointsPathSequence.Pavement;
        var officer = figures.Take(db.GetEntitiesById(TAX_OFFICER_ID)!, start);
        var bag = (officer.MapObject!.ViewTransform as ModelNode)?.Piece("bag");
        bag?.Active = false;

        var walk = new TaxOfficerPathSequence(officer, start, house.GetVisualCenter() + FollowPointsPathSequence.Pavement);
        walk.OnBackPathStarted += () => bag?.Active = true;
        var sequence = new AnimationSequence { Animations = { walk } };
        sequence.OnFinish += onCollectingFinish;
        sequence.OnFinish += () => Release(officer);
        _walking.Add(officer);
        tripAnimator.Play(officer, sequence);
    }

    public int GetPriority() => VisitOrder.Traffic;

    public Task Load(ILoadingQueue loadingQueue) => Task.CompletedTask;

    /// <summary>
    /// Removes all officers, so that none of them walks through another player's city. Their callbacks are not called any more.
    /// </summary>
    public Task Unload(ILoadingQueue loadingQueue)
    {
        foreach (var officer in _walking.ToArray()) Release(officer);
        return Task.CompletedTask;
    }

    void Release(KeyObject officer)
    {
        tripAnimator.Stop(officer);
        _walking.Remove(officer);
        figures.Release(officer);
    }
}

public static class TaxOfficerSystemRegistrator
{
    public static void AddTaxOfficerSystem(this ServicesSystem services)
    {
        var system = services.New<TaxOfficerSystem>(services.New<VirtualObjectPool>());
        services.Add<ITaxOfficerSystem>(system);
        services.AddToContainer<IOnOwnProfileSystem>(system);
    }
}
