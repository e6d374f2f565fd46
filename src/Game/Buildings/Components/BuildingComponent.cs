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
    ClaimQuestion ClaimQuestion,
    IMessageService Messages,
    ITimeService Time,
    MapStorageV1 Storage);

/// <summary>
/// The base of most components. A component does not work while its building is a construction site, unless a derived class decides otherwise.
/// </summary>
public abstract class BuildingComponent(KeyObject keyObject, BuildingServices services) : IComponent
{
    public KeyObject KeyObject => keyObject;
    public virtual bool Active => !services.Components.IsSite(keyObject);

    protected BuildingServices Services => services;

    protected void ShowWork(bool isWorking) => keyObject.MapObject?.ShowWork(isWorking);

    /// <summary>
    /// Gives up a production contract, because its building is being removed or upgraded. The player gets the finished goods or the inputs back
    /// even if the city has no room for them, since they already belonged to him.
    /// </summary>
    protected void Settle(IContract contract, List<IInventoryItem> inputs)
    {
        var goods = contract.IsCompleted()
            ? contract.GetContractRolledDropItemsWithoutLimitConstrain()
            : inputs.ConvertToListDropItem();
        services.Contracts.CancelContract(contract);
        services.Drops.ReturnFrom(keyObject, goods, new ClaimDropBuildings());
    }

    /// <summary>Claims finished goods. If there is room for only a part of them, the player is asked first.</summary>
    /// <param name="claim">pays the contract</param>
    protected void ClaimWhenConfirmed(IContract contract, Action claim) =>
        services.ClaimQuestion.Ask(contract.GetContractComponent<IRewardComponent>()?.FindLost() ?? [], () =>
        {
            // After a double click there are two questions. The answer to the first one has already claimed the contract.
            if (services.Contracts.GetContract(keyObject).Contains(contract)) claim();
        });

    /// <summary>Finishes a running production contract at once, if the player can pay the price. The goods can then be claimed.</summary>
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

    /// <summary>
    /// Returns the price of finishing a contract now. The price is 0 when the work of the building cannot be accelerated, and the largest
    /// possible number while there is no contract.
    /// </summary>
    protected static int GetFinishCost(ITimeContract? contract, ContractAcceleration? acceleration) =>
        acceleration?.GameItem is null ? 0 : contract?.GetAccelerationCost(acceleration.Count) ?? int.MaxValue;
}

/// <summary>A component that has one contract at a time, and saves it.</summary>
public abstract class SingleContractComponent(KeyObject keyObject, BuildingServices services)
    : BuildingComponent(keyObject, services), ISavedComponent
{
    /// <summary>The present contract, even if it does not run yet or is already complete. Null when there is none.</summary>
    public ITimeContract? Contract { get; private set; }

    /// <summary>How many seconds the work still needs.</summary>
    public long DeltaTime => Contract is { State.Value: not ContractState.None } contract ? contract.GetDeltaTime(Services.Time) : IdleDeltaTime;

    /// <summary>The value of <see cref="DeltaTime"/> while no work is done.</summary>
    protected abstract int IdleDeltaTime { get; }

    public abstract IBuildingComponentData Serialize();
    public abstract bool TryDeserialize(IBuildingComponentData data);

    protected abstract ITimeContract CreateContract();

    /// <summary>Called when the work of the contract is done.</summary>
    protected abstract void Complete(bool acceleration);

    /// <summary>Creates a new contract, which does not run yet.</summary>
    protected ITimeContract Hold()
    {
        Contract = CreateContract();
        Contract.OnCompleted += OnContractCompleted;
        return Contract;
    }

    /// <summary>Restores a saved contract. A contract whose time has passed is completed within this call.</summary>
    protected void Restore(ContractData saved)
    {
        var contract = Hold();
        contract.Deserialize(saved);
        if (contract.State.Value is ContractState.None) Services.Contracts.StartContract(contract);
        else Services.Contracts.LoadContract(contract);
    }

    /// <summary>Returns the contract and forgets it. The caller has to claim or cancel it. Null when there is none.</summary>
    protected ITimeContract? Release()
    {
        var contract = Contract;
        contract?.OnCompleted -= OnContractCompleted;
        Contract = null;
        return contract;
    }

    void OnContractCompleted(IContract contract, bool acceleration) => Complete(acceleration);
}
