namespace Ostrevia.Game;

/// <summary>Holds the city still for the first tutorial, so that nothing moves but what a step is about, and lets it go piece by piece.</summary>
public sealed class FirstTutorialScene(
    ICityTrafficSystem traffic,
    IBubbleManagerSystem bubbles,
    IComponentsService components,
    IGraphSystem graphs,
    BusyPoints busyPoints)
{
    /// <summary>Points of the road. The bus and the collector car stop before theirs while it is locked.</summary>
    public const string BUS_NODE_TO_LOCK_TAG = "2_2_BR", TAX_NODE_TO_LOCK_TAG = "tax_out";

    bool _hadTraffic;

    /// <summary>The player's first aircraft; null until it has been bought.</summary>
    public Transport? Aircraft { get; set; }

    public void StopCityTraffic()
    {
        _hadTraffic = traffic.IsActive;
        foreach (var car in traffic.GetCars()) bubbles.RemoveSpeaker(car.KeyObject);
        traffic.Deactivate();
        traffic.Unload().Forget();
        busyPoints.Clear();
    }

    public async Task StartCityTraffic()
    {
        busyPoints.Clear();
        if (!_hadTraffic) return;
        await traffic.Load();
        traffic.Activate();
        foreach (var car in traffic.GetCars()) bubbles.AddSpeaker(car.KeyObject);
    }

    public void FreezeHouses() => components.GetAllComponentsOfType<IdleResidentialComponent>().ForEach(house => house.Freeze());

    public void UnfreezeHouses() => components.GetAllComponentsOfType<IdleResidentialComponent>().ForEach(house => house.UnFreeze());

    public void Lock(string nodeTag)
    {
        if (graphs.GraphRoad.GetNodeByTag(nodeTag) is { } node) busyPoints.TryTake(this, node.Id);
    }

    public void Release(string nodeTag)
    {
        if (graphs.GraphRoad.GetNodeByTag(nodeTag) is { } node) busyPoints.Release(this, node.Id);
    }
}
