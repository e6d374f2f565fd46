using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Stops the traffic, the houses, the bus and the collector car for the first tutorial, so that the player sees only what the guide explains.
/// Later steps let them go on, one after another.
/// </summary>
public sealed class FirstTutorialScene(
    ICityTrafficSystem traffic,
    IBubbleManagerSystem bubbles,
    IComponentsService components,
    IGraphSystem graphs,
    BusyPoints busyPoints)
{
    /// <summary>The tags of two points of the road. While they are closed, the bus and the collector car stop before them.</summary>
    public static readonly string BUS_NODE_TO_LOCK_TAG = new SubTile((2, 2), SubTilePos.BR).Tag, TAX_NODE_TO_LOCK_TAG = WaypointNames.TaxOut;

    bool _hadTraffic;

    /// <summary>The player's first aircraft. Null until the player has it.</summary>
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
