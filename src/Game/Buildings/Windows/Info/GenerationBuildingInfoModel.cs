namespace Ostrevia.Game;

/// <summary>
/// The window of a building that produces by itself. The window shows how far the present run is and what it brings, and has a button to finish
/// or collect the run.
/// </summary>
public sealed class GenerationBuildingInfoModel : BuildingInfoModel
{
    readonly GenerationComponent _component;
    readonly GenerationStateBuildingWindowModel _state;

    public GenerationBuildingInfoModel(GenerationBuildingInfoWindowMessage request, BuildingInfoServices services, IInventoryLimitService limits)
        : base(services, request.Component.KeyObject.Entity, request.Component.KeyObject.MapObject)
    {
        _component = request.Component;
        _state = new(_component, services, limits, Close, RewardBlock, ButtonBlock);
        if (services.Drops.GetPreviewDropItems(BuildingEntity) is [{ GameItem: var product }, ..])
            Work.Show(product, product, button => services.Messages.Explain(product, button));
    }

    protected override void Refresh()
    {
        base.Refresh();
        RightPartVisibility.Value = _component.Contract is not null;
        if (_component.Contract is { } contract) ShowRun(contract);
        _state.RefreshButton();
    }
}
