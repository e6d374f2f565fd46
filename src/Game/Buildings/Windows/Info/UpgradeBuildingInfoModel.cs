namespace Ostrevia.Game;

/// <summary>
/// Offers a level of a building, and shows what this level changes. From the shop, the window also opens for the first level of a building,
/// which has no level to compare with.
/// </summary>
public sealed class UpgradeBuildingInfoModel : OfferedBuildingInfoModel
{
    /// <summary>The level with which the offered one is compared: itself for a building that is not built yet.</summary>
    readonly Entity _compared;

    public UpgradeBuildingInfoModel(UpgradeBuildingInfoWindowMessage request, BuildingInfoServices services, IGameConditionsService conditions, IDb db)
        : base(services, conditions, db, request.Entity, request.MapObject, request.UpgradeTargetEntity, request.Offer)
    {
        var replaced = Target.GetReplacedLevel();
        _compared = replaced ?? Target;
        NextLevelDescription.Show(Target, isNew: replaced is null);
    }

    /// <summary>
    /// The level that the left part of the window describes. For a building on the map, this is usually the present level. In the shop, and
    /// whenever the window has no right part to list changes and needs, it is the offered level.
    /// </summary>
    Entity Described => RightPartVisibility.Value ? BuildingEntity : Target;

    protected override void Refresh()
    {
        Improvements.Show(_compared, Target, Services.Consumption.CanConsumeParam, Boosts);
        base.Refresh();
        BuildingDescription.Level.Value = Described.LocalizeLevel(Services.Texts);
        BuildingDescription.Description.Value = Described.LocalizeDescriptionEmptyIfNotExist(Services.Texts);
    }

    protected override void ShowUpgradeButton() { }

    /// <summary>
    /// Returns the properties of the described level. For the offered level, properties that stand among the changes are not repeated.
    /// </summary>
    protected override List<ParametersData> GetParameters() => Described != Target
        ? Described.GetBuildingParameters(Services.Texts, boosts: Boosts)
        : Target.GetBuildingParameters(Services.Texts, Services.Consumption.CanConsumeParam, Boosts)
            .FindAll(line => !Improvements.ImprovementsItem.Value.Any(told => told.Name == line.Name));

    /// <summary>
    /// Shows the conditions that do not hold yet. The items are shown only when all conditions hold, since they are of no use before.
    /// </summary>
    protected override void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet)
    {
        RequirementsBlock.Show(unmet.Count > 0 ? [] : RequiredItems, unmet);
        RightPartVisibility.Value = RequirementsBlock.Visibility.Value || Improvements.ImprovementsItem.Value.Count > 0;
    }

    /// <summary>Shows a button that looks like the one for buying, but offers what is missing.</summary>
    protected override void ShowFindButton(Action find) => ShowPriceButton(_ =>
        Services.Messages.SendMessage(new ItemShortageMessage(RequiredItems, OnRedirectFromInfoButton: () => Leave(find))));
}
