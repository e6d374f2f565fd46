namespace Ostrevia.Game;

/// <summary>The next level beside the present one. The shop also shows a first level here, which has nothing to be compared with.</summary>
public sealed class UpgradeBuildingInfoModel : OfferedBuildingInfoModel
{
    public UpgradeBuildingInfoModel(UpgradeBuildingInfoWindowMessage request, BuildingInfoServices services, IGameConditionsService conditions, IDb db)
        : base(services, conditions, db, request.Entity, request.MapObject, request.UpgradeTargetEntity, request.Offer)
    {
        // A section of the terminal is offered only while it is not built, and then at the terminal's level.
        bool isNew = Target.HasTag(GameConst.TERMINAL_SECTION_TAG_ID);
        NextLevelDescription.Show(Target, isNew);
        Improvements.Show(isNew ? Target : Target.GetPrevUpgrade() ?? request.Entity, Target, services.Consumption.CanConsumeParam);
    }

    /// <summary>Stands at the left: the present level beside improvements or needs of the next, or else the next level itself.</summary>
    Entity Described => RightPartVisibility.Value ? BuildingEntity : Target;

    protected override void Refresh()
    {
        base.Refresh();
        BuildingDescription.Level.Value = Described.LocalizeLevel(Services.Texts);
        BuildingDescription.Description.Value = Described.LocalizeDescriptionEmptyIfNotExist(Services.Texts);
    }

    protected override void ShowUpgradeButton() { }

    /// <summary>The present level without boosts, like the improvements beside it; of the next level what those do not tell.</summary>
    protected override List<ParametersData> GetParameters() => Described != Target
        ? Described.GetBuildingParameters(Services.Texts)
        : Target.GetBuildingParameters(Services.Texts, Services.Consumption.CanConsumeParam)
            .FindAll(line => !Improvements.ImprovementsItem.Value.Any(told => told.Name == line.Name));

    /// <summary>Items are of no use yet while a condition does not hold.</summary>
    protected override void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet)
    {
        RequirementsBlock.Show(unmet.Count > 0 ? [] : RequiredItems, unmet);
        RightPartVisibility.Value = RequirementsBlock.Visibility.Value || Improvements.ImprovementsItem.Value.Count > 0;
    }

    /// <summary>It looks like the button that buys, and offers what is missing.</summary>
    protected override void ShowFindButton(Action find) => ButtonBlock.ShowPrice("", Price, _ =>
        Services.Messages.SendMessage(new ItemShortageMessage(RequiredItems, OnRedirectFromInfoButton: () => Leave(find))));
}
