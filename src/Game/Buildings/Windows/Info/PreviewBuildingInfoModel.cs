/*
 * Shows the plain reward of the requested building on top of what the base window shows.
 */
namespace Ostrevia.Game;

public sealed class PreviewBuildingInfoModel : BuildingInfoModel
{
    public PreviewBuildingInfoModel(PreviewBuildingInfoWindowMessage request, BuildingInfoServices services) : base(services, request.Entity) =>
        ShowPlainReward();
}
