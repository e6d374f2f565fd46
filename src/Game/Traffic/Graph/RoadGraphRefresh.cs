namespace Ostrevia.Game;

/// <summary>Keeps the graph of the city's roads up to date while traffic drives there. It rests while a friend's city is shown.</summary>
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

    /// <summary>Rebuilds the graph. All ways begin where the highway enters the map.</summary>
    void Refresh()
    {
        if (roadsService.HasRoadTile(RoadTileToTraffic.Entrance)) graphSystem.RefreshCityGraph(new(roadsService.HasRoadTile));
    }
}
