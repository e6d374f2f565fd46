namespace Ostrevia.Game;

/// <summary>Shows a building that the player does not own yet, such as a prize.</summary>
public sealed record PreviewBuildingInfoWindowMessage(Entity Entity);

public sealed class PreviewBuildingInfoModel : BuildingInfoModel
{
    public PreviewBuildingInfoModel(PreviewBuildingInfoWindowMessage request, BuildingInfoServices services) : base(services, request.Entity) =>
        ShowPlainReward();
}
