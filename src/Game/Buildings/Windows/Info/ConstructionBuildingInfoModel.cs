namespace Ostrevia.Game;

/// <summary>
/// The window of a construction or an upgrade. It shows how much time is left and what it costs to finish at once, and closes when the work
/// ends.
/// </summary>
public sealed class ConstructionBuildingInfoModel : BuildingInfoModel
{
    readonly ConstructionStateBuildingWindowModel _state;

    public ConstructionBuildingInfoModel(ConstructionBuildingInfoWindowMessage request, BuildingInfoServices services) : base(services, request.Entity) =>
        _state = new(request.ContractComponent, services, Close, TimerBlock, ButtonBlock);

    protected override void Refresh() => _state.Refresh();
}
