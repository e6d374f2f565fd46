namespace Ostrevia.Game;

/// <summary>Offers a new building: what it produces, what it needs, and its price.</summary>
public sealed record StoreBuildingInfoWindowMessage(Entity Entity, Entity CostEntity, int CostCount)
{
    public Action? OnInfoButtonRedirect { get; init; }
    public Action? OnFindButtonClick { get; init; }
    public Action<Button>? OnBuildButtonClick { get; init; }
}

public sealed class StoreBuildingInfoModel : OfferedBuildingInfoModel
{
    readonly StoreBuildingInfoWindowMessage _request;

    public StoreBuildingInfoModel(StoreBuildingInfoWindowMessage request, BuildingInfoServices services, IGameConditionsService conditions, IDb db)
        : base(services, conditions, db, request.Entity, place: null, request.Entity)
    {
        _request = request;
        ShowPlainReward();
    }

    protected override IInventoryItem Price => new InventoryItem(_request.CostEntity, _request.CostCount);
    protected override Action<Button>? OnBuy => _request.OnBuildButtonClick;

    protected override List<ParametersData> GetParameters() => GetParametersWithLimits();

    protected override void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet)
    {
        RequirementsBlock.Show(RequiredItems, unmet);
        RightPartVisibility.Value = RequirementsBlock.Visibility.Value || RewardBlock.BlockVisibility.Value;
    }

    protected override bool TryShowFindButton()
    {
        if (_request.OnFindButtonClick is not { } find) return false;
        ButtonBlock.Show("btn_get_items", ButtonColour.Orange, _ => find(), "symbol_search");
        return true;
    }

    protected override void LeaveToFindItem()
    {
        Close();
        _request.OnInfoButtonRedirect?.Invoke();
    }
}
