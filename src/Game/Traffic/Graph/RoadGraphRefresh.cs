namespace Ostrevia.Game;

/// <summary>Rebuilds the graph of the city's roads after each change of the roads. It stops while another player's city is shown.</summary>
public interface IRoadGraphRefresh : IActivatable;

public sealed class RoadGraphRefresh(IRoadsService roadsService, IGraphSystem graphSystem) : IRoadGraphRefresh
{
    public bool IsActive { get; private set; }

    public void Activate()
    {
        if (IsActive) return;
        IsActive = true;
        roadsService.OnRoadAdded += Refresh;
        roadsService.OnRemoveRoad += Refresh;
        Refresh();
    }

    public void Deactivate()
    {
        IsActive = false;
        roadsService.OnRoadAdded -= Refresh;
        roadsService.OnRemoveRoad -= Refresh;
    }

    /// <summary>
    /// Rebuilds the graph. The graph contains all roads that can be reached from the entrance of the city. Nothing happens while the entrance
    /// has no road.
    /// </summary>
    void Refresh()
    {
        if (roadsService.HasRoadTile(RoadTileToTraffic.Entrance)) graphSystem.RefreshCityGraph(new(roadsService.HasRoadTile));
    }
}
