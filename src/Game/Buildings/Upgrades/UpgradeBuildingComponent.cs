namespace Ostrevia.Game;

/// <summary>
/// Upgrades a building to its next level. A scaffold hides the building meanwhile. A level without construction time replaces the building at
/// once.
/// </summary>
public sealed class UpgradeBuildingComponent(
    KeyObject keyObject,
    BuildingServices services,
    IViewManager viewManager,
    IUpgradeBuildingSystem upgrades,
    IGameConditionsService conditions,
    ITerminalSectionsSystem terminalSections) : SiteComponent(keyObject, keyObject.Entity.GetUpgrade()!, services, viewManager)
{
    /// <summary>The next level.</summary>
    public Entity UpgradeTarget => Target;

    protected override int IdleDeltaTime => 0;

    /// <summary>Whether an upgrade is running.</summary>
    public bool IsActiveUpgrade() => Contract is not null;

    /// <summary>
    /// Starts the upgrade, and takes the items for it. The shop has already taken the price. The upgrade does not start when items are missing,
    /// or while the building is under construction or already being upgraded.
    /// </summary>
    public void StartContract()
    {
        if (KeyObject.MapObject is null || Services.Components.IsSite(KeyObject)) return;
        if (!Services.Till.TryTake(RequirementItems, new StartBuildingContractUpgrade(KeyObject.Id, KeyObject.Entity.Id))) return;
        if (!Target.HasBehaviour<ConstructionRequirements>())
        {
            ImmediatelyUpgrade();
            return;
        }

        upgrades.StartUpgrade(KeyObject, Target);
        var contract = Hold();
        StopProduction();
        ShowScaffold();
        Services.Contracts.StartContract(contract);
    }

    /// <summary>Upgrades the building at once. This takes neither items nor time.</summary>
    public void ImmediatelyUpgrade() => ImmediatelyUpgradeToTarget(Target);

    /// <summary>Upgrades the building to any level at once. Returns the map object, which now belongs to the new key object.</summary>
    public MapObject? ImmediatelyUpgradeToTarget(Entity target)
    {
        if (KeyObject.MapObject is not { } mapObject) return null;
        upgrades.StartUpgrade(KeyObject, target);
        StopProduction();
        upgrades.Upgrade(KeyObject, target, accelerate: true);
        return mapObject;
    }

    /// <summary>Whether the plate over the building may offer the upgrade.</summary>
    public bool IsShieldVisible()
    {
        var entity = KeyObject.Entity;
        if (entity.HasTag(GameConst.TERMINAL_SECTION_TAG_ID) && !CheckTerminalSection(entity)) return false;
        if (entity.HasTagFromList(GameConst.CARGO_STORAGE_TAG_ID, GameConst.PARKING_TAG_ID) && !CheckPreviousBuildingBuilt(Target)) return false;
        return !Services.Components.HasActiveComponent<ConstructionComponent>(KeyObject)
            && conditions.CheckAccessibilityCondition(Target, GameConditionType.PlayerLevel);
    }

    public bool CheckTerminalSection(Entity section) => terminalSections.IsNextSection(section);

    public bool CheckPreviousBuildingBuilt(Entity entity) => conditions.CheckAccessibilityCondition(entity, GameConditionType.BuildingBuilt);

    public override IBuildingComponentData Serialize() => new UpgradeBuildingComponentData { Contract = Contract?.Serialize() };

    public override bool TryDeserialize(IBuildingComponentData data) => data is UpgradeBuildingComponentData saved && RestoreSite(saved.Contract);

    protected override void End(IContract contract, bool acceleration)
    {
        Services.Contracts.FinishContract(contract);
        upgrades.Upgrade(KeyObject, Target, acceleration);
    }

    void StopProduction() => Services.Components.GetComponents<IGenerationComponent>(KeyObject).ForEach(production => production.CancelContract());
}
