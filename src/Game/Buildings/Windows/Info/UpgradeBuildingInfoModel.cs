namespace Ostrevia.Game;

/// <summary>Shows the next level beside the present one. The shop also shows first levels here, which have nothing to compare with.</summary>
public sealed class UpgradeBuildingInfoModel : OfferedBuildingInfoModel
{
    public UpgradeBuildingInfoModel(UpgradeBuildingInfoWindowMessage request, BuildingInfoServices services, IGameConditionsService conditions, IDb db)
        : base(services, conditions, db, request.Entity, request.MapObject, request.UpgradeTargetEntity, request.Offer)
    {
        // The terminal's sections are offered only while they are not built, and then at the level of the terminal.
        bool isNew = Target.HasTag(GameConst.TERMINAL_SECTION_TAG_ID);
        NextLevelDescription.Show(Target, isNew);
        Improvements.Show(isNew ? Target : Target.GetPrevUpgrade() ?? request.Entity, Target, services.Consumption.CanConsumeParam);
    }

    /// <summary>
    /// The level that the left part describes. With a right part, which lists the changes, it is the present level; otherwise it is the next
    /// one.
    /// </summary>
    Entity Described => RightPartVisibility.Value ? BuildingEntity : Target;

    protected override void Refresh()
    {
        base.Refresh();
        BuildingDescription.Level.Value = Described.LocalizeLevel(Services.Texts);
        BuildingDescription.Description.Value = Described.LocalizeDescriptionEmptyIfNotExist(Services.Texts);
    }

    protected override void ShowUpgradeButton() { }

    /// <summary>
    /// The properties of the present level are shown without boosts, like the changes beside them. Of the next level, only those are shown that
    /// the changes leave out.
    /// </summary>
    protected override List<ParametersData> GetParameters() => Described != Target
        ? Described.GetBuildingParameters(Services.Texts)
        : Target.GetBuildingParameters(Services.Texts, Services.Consumption.CanConsumeParam)
            .FindAll(line => !Improvements.ImprovementsItem.Value.Any(told => told.Name == line.Name));

    /// <summary>While a condition does not hold, the items are of no use yet.</summary>
    protected override void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet)
    {
        RequirementsBlock.Show(unmet.Count > 0 ? [] : RequiredItems, unmet);
        RightPartVisibility.Value = RequirementsBlock.Visibility.Value || Improvements.ImprovementsItem.Value.Count > 0;
    }

    /// <summary>Shows a button that looks like the one for buying, but offers what is missing.</summary>
    protected override void ShowFindButton(Action find) => ShowPriceButton(_ =>
        Services.Messages.SendMessage(new ItemShortageMessage(RequiredItems, OnRedirectFromInfoButton: () => Leave(find))));
}
