namespace Ostrevia.Game;

/// <summary>A site: the time that is left, and the price of being done at once. The window closes when the work ends.</summary>
public sealed class ConstructionBuildingInfoModel : BuildingInfoModel
{
    readonly ConstructionStateBuildingWindowModel _state;

    public ConstructionBuildingInfoModel(ConstructionBuildingInfoWindowMessage request, BuildingInfoServices services) : base(services, request.Entity) =>
        _state = new(request.ContractComponent, services, Close, TimerBlock, ButtonBlock);

    protected override void Refresh() => _state.Refresh();
}
