/*
 * Presents a building on offer, with its cost and the callbacks of whoever opened the window. The
 * message packs cost and callbacks into one offer, and the model passes this to its base class.
 * The overrides then decide how limits, requirements and the button for finding items appear.
 */
namespace Ostrevia.Game;

/// <summary>Offers a new building: what it produces, what it needs, and its price.</summary>
public sealed record StoreBuildingInfoWindowMessage(Entity Entity, Entity CostEntity, int CostCount)
{
    public Action? OnInfoButtonRedirect { get; init; }
    public Action? OnFindButtonClick { get; init; }
    public Action<Button>? OnBuildButtonClick { get; init; }

    public BuildingOffer Offer => new(new InventoryItem(CostEntity, CostCount), OnBuildButtonClick, OnFindButtonClick, OnInfoButtonRedirect);
}

public sealed class StoreBuildingInfoModel : OfferedBuildingInfoModel
{
    /// <summary>
    /// The building is its own target and has no place, since it is not on the map yet.
    /// </summary>
    public StoreBuildingInfoModel(StoreBuildingInfoWindowMessage request, BuildingInfoServices services, IGameConditionsService conditions, IDb db)
        : base(services, conditions, db, request.Entity, place: null, request.Entity, request.Offer) => ShowPlainReward();

    protected override List<ParametersData> GetParameters() => GetParametersWithLimits();

    protected override void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet)
    {
        RequirementsBlock.Show(RequiredItems, unmet);
        // A reward alone is enough to keep the right part open.
        RightPartVisibility.Value = RequirementsBlock.Visibility.Value || RewardBlock.BlockVisibility.Value;
    }

    protected override void ShowFindButton(Action find) => ButtonBlock.ShowWay("btn_get_items", _ => find());
}
