namespace Ostrevia.Game;

/// <summary>Opens the window that describes a building in the warehouse and offers to place it.</summary>
public sealed record WarehouseBuildingInfoWindowMessage(Entity Entity, Action OnBuildButtonClick);

public sealed class WarehouseBuildingInfoModel : BuildingInfoModel
{
    public WarehouseBuildingInfoModel(WarehouseBuildingInfoWindowMessage request, BuildingInfoServices services) : base(services, request.Entity)
    {
        ShowPlainReward();
        ButtonBlock.Show("btn_lc_build", ButtonColour.Orange, _ =>
        {
            Close();
            request.OnBuildButtonClick();
        });
    }

    protected override List<ParametersData> GetParameters() => GetParametersWithLimits();
}
