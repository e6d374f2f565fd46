namespace Ostrevia.Game;

/// <summary>Brings the roads to the city's traffic while it drives there; not while a friend's city is shown.</summary>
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

    /// <summary>All ways begin where the highway enters the map.</summary>
    void Refresh()
    {
        if (roadsService.HasRoadTile(RoadTileToTraffic.Entrance)) graphSystem.RefreshCityGraph(new(roadsService.HasRoadTile));
    }
}
