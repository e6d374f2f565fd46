namespace Ostrevia.Game;

/// <summary>The next level beside the present one. The shop also shows a first level here, which has nothing to be compared with.</summary>
public sealed class UpgradeBuildingInfoModel : OfferedBuildingInfoModel
{
    readonly UpgradeBuildingInfoWindowMessage _request;

    public UpgradeBuildingInfoModel(UpgradeBuildingInfoWindowMessage request, BuildingInfoServices services, IGameConditionsService conditions, IDb db)
        : base(services, conditions, db, request.Entity, request.MapObject, request.UpgradeTargetEntity)
    {
        _request = request;

        // A section of the terminal is offered only while it is not built, and then at the terminal's level.
        bool isNew = Target.HasTag(GameConst.TERMINAL_SECTION_TAG_ID);
        NextLevelDescription.Show(Target, isNew);
        Improvements.Show(isNew ? Target : Target.GetPrevUpgrade() ?? request.Entity, Target, services.Consumption.CanConsumeParam);
    }

    protected override IInventoryItem Price => new InventoryItem(_request.CostEntity, _request.CostCount);
    protected override Action<Button>? OnBuy => _request.OnUpgradeButtonClick;

    protected override void Refresh()
    {
        base.Refresh();
        var described = RightPartVisibility.Value ? BuildingEntity : Target;
        BuildingDescription.Level.Value = described.LocalizeLevel(Services.Texts);
        BuildingDescription.Description.Value = described.LocalizeDescriptionEmptyIfNotExist(Services.Texts);
    }

    protected override void ShowUpgradeButton() { }

    /// <summary>Beside the improvements stands the present level, without boosts like them. Otherwise the rest of the next level is told.</summary>
    protected override List<ParametersData> GetParameters()
    {
        if (RightPartVisibility.Value && BuildingEntity != Target) return BuildingEntity.GetBuildingParameters(Services.Texts);
        return Target.GetBuildingParameters(Services.Texts, Services.Consumption.CanConsumeParam)
            .FindAll(line => !Improvements.ImprovementsItem.Value.Any(told => told.Name == line.Name));
    }

    /// <summary>Items are of no use yet while a condition does not hold.</summary>
    protected override void ShowRequirements(List<GameConditionUtility.GameConditionInfo> unmet)
    {
        RequirementsBlock.Show(unmet.Count > 0 ? [] : RequiredItems, unmet);
        RightPartVisibility.Value = RequirementsBlock.Visibility.Value || Improvements.ImprovementsItem.Value.Count > 0;
    }

    /// <summary>It looks like the button that buys, and offers what is missing.</summary>
    protected override bool TryShowFindButton()
    {
        if (_request.OnFindButtonClick is not { } find) return false;
        ButtonBlock.ShowPrice("", Price, _ => Services.Messages.SendMessage(new ItemShortageMessage(RequiredItems, OnRedirectFromInfoButton: Leave)));
        return true;

        void Leave()
        {
            Close();
            find();
        }
    }

    protected override void LeaveToFindItem()
    {
        Close();
        _request.OnInfoButtonRedirect?.Invoke();
    }
}
