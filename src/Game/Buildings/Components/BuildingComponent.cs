namespace Ostrevia.Game;

/// <summary>The services that nearly every component needs.</summary>
public sealed record BuildingServices(
    IComponentsService Components,
    IContractService Contracts,
    IInventoryService Inventory,
    IDropProviderService DropProviders,
    IDropSystem Drops,
    Till Till,
    Refusals Refusals,
    IMessageService Messages,
    ITimeService Time,
    MapStorageV1 Storage);

/// <summary>A component that rests while its building is a site, unless it says otherwise.</summary>
public abstract class BuildingComponent(KeyObject keyObject, BuildingServices services) : IComponent
{
    public KeyObject KeyObject => keyObject;
    public virtual bool Active => !services.Components.IsSite(keyObject);

    protected BuildingServices Services => services;

    protected void ShowWork(bool isWorking) => keyObject.MapObject?.ShowWork(isWorking);

    /// <summary>
    /// Gives up a production contract, since its building is leaving or upgraded. What it holds was the player's already, and is no
    /// payment: finished goods or the inputs go back whatever the room.
    /// </summary>
    protected void Settle(IContract contract, List<IInventoryItem> inputs)
    {
        var goods = contract.IsCompleted()
            ? contract.GetContractRolledDropItemsWithoutLimitConstrain()
            : inputs.ConvertToListDropItem();
        services.Contracts.CancelContract(contract);
        services.Drops.ReturnFrom(keyObject, goods, new ClaimDropBuildings());
    }

    /// <summary>Sells the rest of a running production contract, which then waits to be claimed.</summary>
    protected void Accelerate(ITimeContract? contract, ContractAcceleration? acceleration)
    {
        if (acceleration is not { GameItem: { } currency } || !contract.IsRunning()) return;
        services.Till.TakeWhenConfirmed(
            currency,
            contract.GetAccelerationCost(acceleration.Count),
            new AccelerationGeneration(keyObject.Id),
            isStillWanted: () => contract.IsRunning(),
            paid: () => contract.Complete(acceleration: true));
    }

    /// <summary>0 where nothing can be accelerated; the largest number while there is no contract.</summary>
    protected static int GetFinishCost(ITimeContract? contract, ContractAcceleration? acceleration) =>
        acceleration?.GameItem is null ? 0 : contract?.GetAccelerationCost(acceleration.Count) ?? int.MaxValue;
}

/// <summary>A component that holds one contract at a time, and saves it.</summary>
public abstract class SingleContractComponent(KeyObject keyObject, BuildingServices services)
    : BuildingComponent(keyObject, services), ISavedComponent
{
    /// <summary>Null while no work runs.</summary>
    public ITimeContract? Contract { get; private set; }

    /// <summary>The seconds that the work still needs.</summary>
    public long DeltaTime => Contract is { State.Value: not ContractState.None } contract ? contract.GetDeltaTime(Services.Time) : IdleDeltaTime;

    /// <summary>What the work consumes.</summary>
    public abstract List<IInventoryItem> RequirementItems { get; }

    /// <summary>What <see cref="DeltaTime"/> says while no work runs.</summary>
    protected abstract int IdleDeltaTime { get; }

    public abstract IBuildingComponentData Serialize();
    public abstract bool TryDeserialize(IBuildingComponentData data);

    protected abstract ITimeContract CreateContract();

    /// <summary>The held contract has completed.</summary>
    protected abstract void Complete(bool acceleration);

    /// <summary>Holds a new contract, which does not run yet.</summary>
    protected ITimeContract Hold()
    {
        Contract = CreateContract();
        Contract.OnCompleted += OnContractCompleted;
        return Contract;
    }

    /// <summary>Holds a saved contract. One whose time has passed completes within this call.</summary>
    protected void Restore(ContractData saved)
    {
        var contract = Hold();
        contract.Deserialize(saved);
        if (contract.State.Value is ContractState.None) Services.Contracts.StartContract(contract);
        else Services.Contracts.LoadContract(contract);
    }

    /// <summary>Forgets the contract; the caller finishes or cancels it.</summary>
    protected ITimeContract? Release()
    {
        var contract = Contract;
        contract?.OnCompleted -= OnContractCompleted;
        Contract = null;
        return contract;
    }

    void OnContractCompleted(IContract contract, bool acceleration) => Complete(acceleration);
}
