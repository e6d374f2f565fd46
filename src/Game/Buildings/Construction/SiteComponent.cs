namespace Ostrevia.Game;

/// <summary>Opens the window of a construction or an upgrade.</summary>
/// <param name="Entity">the entity that is being built</param>
public sealed record ConstructionBuildingInfoWindowMessage(Entity Entity, SiteComponent ContractComponent);

/// <summary>
/// The base for work on the building itself: a construction or an upgrade. Meanwhile a scaffold stands in the place of the building.
/// </summary>
/// <param name="target">the entity that the building will be afterwards</param>
public abstract class SiteComponent(KeyObject keyObject, Entity target, BuildingServices services, IViewManager viewManager)
    : SingleContractComponent(keyObject, services)
{
    /// <summary>
    /// Whether the work comes from the save, and the rest of the city may not be restored yet. Such work does not end before
    /// <see cref="AfterLoad"/> is called, even if its time has passed.
    /// </summary>
    bool _waitsForAfterLoad;

    public override bool Active => Contract is not null;
    public List<IInventoryItem> RequirementItems { get; } = target.GetConstructionItems();

    protected Entity Target => target;

    /// <summary>Opens a window that shows how much time is left and offers to finish at once. Nothing happens when there is no work.</summary>
    public void OpenWindow()
    {
        if (Contract is not null) Services.Messages.SendMessage(new ConstructionBuildingInfoWindowMessage(target, this));
    }

    /// <summary>Returns the price of the remaining time. Null when there is no work, or when it cannot be accelerated.</summary>
    public List<IInventoryItem>? GetCurrentCostToAccelerate() =>
        Contract is { } contract && target.Get<AccelerationOfConstruction>() is { } acceleration
            ? [.. acceleration.Items.Select(item => new InventoryItem(item.GameItem, contract.GetAccelerationCost(item.Count)))]
            : null;

    /// <summary>Whether the player can pay the present price.</summary>
    public bool CanAccelerate() => GetCurrentCostToAccelerate() is { } price && Services.Inventory.CanTakeItems(price);

    /// <summary>Takes the present price and finishes the work, or tells the player what is missing.</summary>
    public void Accelerate()
    {
        if (!Contract.IsRunning() || GetCurrentCostToAccelerate() is not { } price) return;
        if (Services.Till.TryTake(price, new AccelerationBuildingContext(KeyObject.Id))) FinishAcceleration();
    }

    /// <summary>Finishes the work without taking a price.</summary>
    public void FinishAcceleration()
    {
        _waitsForAfterLoad = false;
        Contract?.Complete(acceleration: true);
    }

    /// <summary>Called in the first second after the whole map was restored.</summary>
    public void AfterLoad()
    {
        _waitsForAfterLoad = false;
        if (Contract.IsCompleted()) Complete(acceleration: false);
    }

    protected override ITimeContract CreateContract() => Services.Contracts.CreateConstructionContract(KeyObject, target);

    /// <summary>Called when the work is over. The component no longer has its contract.</summary>
    protected abstract void End(IContract contract, bool acceleration);

    protected override void Complete(bool acceleration)
    {
        if (!_waitsForAfterLoad && Release() is { } contract) End(contract, acceleration);
    }

    protected bool RestoreSite(ContractData? saved)
    {
        if (saved is not { } contract) return true;
        _waitsForAfterLoad = true;
        ShowScaffold();
        Restore(contract);
        return true;
    }

    protected void ShowScaffold()
    {
        if (KeyObject.MapObject is not { Size: var size }) return;
        viewManager.UpdateView(KeyObject, $"{GameConst.PREFAB_NAME}{ConstructionPrefabsHelper.GetConstructionIdByBuildingSize(size.X, size.Y)}");
    }

    protected void ShowTarget() => viewManager.UpdateView(KeyObject, target.GetEntityPrefabName());
}

public static class SiteExtensions
{
    /// <summary>Whether the building is under construction or being upgraded.</summary>
    public static bool IsSite(this IComponentsService components, KeyObject building) =>
        components.HasActiveComponent<ConstructionComponent>(building) || components.HasActiveComponent<UpgradeBuildingComponent>(building);

    /// <summary>Whether a restaurant or shop with orders is built, and a road leads to it. An upgrade does not close it.</summary>
    public static bool IsOpen(this IComponentsService components, KeyObject restaurant) =>
        !components.HasActiveComponent<ConstructionComponent>(restaurant) && components.HasActiveComponent<CommercialComponent>(restaurant);

    /// <summary>Opens the window of the construction or upgrade of a building. False when the building has neither.</summary>
    public static bool OpenSite(this IComponentsService components, KeyObject building)
    {
        var site = components.GetComponents<SiteComponent>(building).Find(work => work.Active);
        site?.OpenWindow();
        return site is not null;
    }
}
