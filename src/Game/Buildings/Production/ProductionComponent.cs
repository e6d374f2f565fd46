namespace Ostrevia.Game;

/// <summary>The base of components that produce one run at a time. The production stands still while no road leads to the building.</summary>
/// <param name="recipe">the entity whose records say what a run needs and how long it takes: the building itself, or its order</param>
public abstract class ProductionComponent(KeyObject keyObject, Entity recipe, BuildingServices services)
    : SingleContractComponent(keyObject, services), IGenerationComponent, IDependentOnRoadsComponent
{
    public bool Frozen { get; private set; }
    public Generation Generation { get; } = recipe.Get<Generation>() ?? new();
    public ContractAcceleration? Acceleration { get; } = recipe.Get<ContractAcceleration>();
    public List<IInventoryItem> RequirementItems { get; } = recipe.GetRequirementItems();

    protected Entity Recipe => recipe;
    protected override int IdleDeltaTime => Generation.Interval;

    /// <summary>Whether a run could start, provided that the player has the inputs.</summary>
    protected bool IsIdle => Contract is null && !Frozen && !Services.Components.IsSite(KeyObject);

    public virtual void AutoStart() { }

    public abstract void CancelContract();

    public virtual void Freeze() => SetFrozen(true);

    public virtual void UnFreeze() => SetFrozen(false);

    protected override ITimeContract CreateContract() => Services.Contracts.CreateBuildingOrderContract(KeyObject, recipe);

    protected override void Complete(bool acceleration) => ShowWork();

    protected void Run()
    {
        Services.Contracts.StartContract(Hold());
        ShowWork();
    }

    protected bool RestoreRun(ContractData? saved)
    {
        if (saved is not { } contract) return true;
        Restore(contract);

        // A saved contract may be frozen although its building has a road, or the other way round. This corrects the contract.
        SetFrozen(Frozen);
        return true;
    }

    protected void ShowWork() => ShowWork(Contract.IsRunning() && !Frozen);

    void SetFrozen(bool frozen)
    {
        Frozen = frozen;
        Services.Contracts.SetFrozen(Contract, frozen);
        ShowWork();
    }
}

/// <summary>
/// The base of components that keep their goods until the player claims them. A run may need inputs, and can be accelerated if the recipe
/// allows that.
/// </summary>
public abstract class GoodsProductionComponent(KeyObject keyObject, Entity recipe, BuildingServices services)
    : ProductionComponent(keyObject, recipe, services), IGoodsComponent
{
    public IEnumerable<Entity> FinishedGoods => Contract.IsCompleted() ? Services.DropProviders.GetPreviewDropItems(Recipe).Select(item => item.GameItem) : [];

    /// <summary>Takes the inputs and starts a run, or tells the player what is missing.</summary>
    public void StartContract()
    {
        if (Frozen) Services.Refusals.TellNoRoad();
        else if (IsIdle && Services.Till.TryTake(RequirementItems, new StartBuildingContractGeneration(KeyObject.Id, KeyObject.Entity.Id))) Run();
    }

    /// <inheritdoc cref="BuildingComponent.GetFinishCost"/>
    public int GetFinishCost() => GetFinishCost(Contract, Acceleration);

    /// <summary>Returns the price of finishing the run now. Null when no run is in progress, or when the run cannot be accelerated.</summary>
    public IInventoryItem? GetFinishPrice() =>
        Contract.IsRunning() && Acceleration?.GameItem is { } currency ? new InventoryItem(currency, GetFinishCost()) : null;

    public void Accelerate() => Accelerate(Contract, Acceleration);

    public override void CancelContract() => HandOver();

    public void HandOver()
    {
        if (Release() is { } contract) Settle(contract, RequirementItems);
        ShowWork();
    }
}

public static class GoodsExtensions
{
    /// <summary>
    /// Finds an item that explains why a claim would bring nothing: the city is full of everything that would be paid. Null when there is room
    /// for something, or when nothing would be paid.
    /// </summary>
    public static Entity? FindFullItemIfNoneFits(this IInventoryLimitService limits, List<DropItem> drop) =>
        drop.TrueForAll(item => limits.IsLimitReached(item.GameItem)) ? drop.FirstOrDefault()?.GameItem : null;
}
