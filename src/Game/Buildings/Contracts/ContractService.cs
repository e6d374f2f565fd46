namespace Ostrevia.Game;

/// <summary>Holds each contract from its start until it is claimed or cancelled, and updates it once a second.</summary>
public interface IContractService
{
    event Action<KeyObject, IContract> OnContractStart;

    /// <summary>A saved contract is back. One whose time has passed has raised <see cref="OnContractFinish"/> just before.</summary>
    event Action<KeyObject, IContract> OnContractLoaded;

    /// <summary>The contract has left the service, with or without a reward.</summary>
    event Action<KeyObject, IContract> OnContractClaim;

    /// <summary>The time is up. The contract stays until it is claimed.</summary>
    event Action<KeyObject, IContract> OnContractFinish;

    event Action<KeyObject, IContract> OnContractCancel;

    /// <summary>Comes in place of <see cref="OnContractFinish"/> when the player has paid to be done at once.</summary>
    event Action<KeyObject, IContract> OnContractAcceleratedFinish;

    /// <summary>The first contract of the key object that is a T.</summary>
    T? GetContract<T>(KeyObject keyObject) where T : class;

    /// <summary>The live list of the key object's contracts, oldest first.</summary>
    IReadOnlyList<IContract> GetContract(KeyObject keyObject);

    IEnumerable<IContract> GetContracts();

    /// <summary>Those in progress.</summary>
    IEnumerable<IContract> GetAllActiveContracts();

    /// <summary>False for a contract in progress.</summary>
    bool CanStartContract(IContract contract);

    void StartContract(IContract contract);

    /// <summary>Starts or loads a contract without announcing that.</summary>
    void StartContractImmediately(IContract contract, bool load);

    /// <summary>Takes a deserialized contract and brings it up to the present, which may complete it.</summary>
    void LoadContract(IContract contract);

    void FreezeContract(IFrozenContract contract);
    void UnfreezeContract(IFrozenContract contract);

    // Only a completed contract that the service still holds can be claimed; for any other these do nothing.

    /// <summary>Pays the reward, whose icons fly from the button, and finishes the contract.</summary>
    void ClaimDropWindow(IContract contract, View button, IFlowContext context);

    /// <summary>Pays the reward, whose icons fly from the map object, and finishes the contract.</summary>
    void ClaimDropWorld(IContract contract, IFlowContext context);

    /// <summary>Forgets the contracts of a key object that leaves the map; raises nothing.</summary>
    void RemoveAllContracts(KeyObject keyObject);

    // A created contract does not run yet: the caller starts it, or deserializes and loads it.
    ITimeContract CreateTenderContract(Transport transport, TruckTender tender);
    ITimeContract CreateBuildingContract(KeyObject building);
    ITimeContract CreateBuildingOrderContract(KeyObject building, Entity order);
    ITimeContract CreateAircraftContract(Transport aircraft, Entity flight);

    /// <summary>For an upgrade the target is the building's next level.</summary>
    ITimeContract CreateConstructionContract(KeyObject building, Entity targetBuilding);

    /// <summary>Lets the contract go without paying, and raises <see cref="OnContractClaim"/>.</summary>
    void FinishContract(IContract contract);

    void CancelContract(IContract contract);
}

public sealed class ContractService(
    ContractFactory factory,
    ContractTimeUpdater timeUpdater,
    IDropSystem dropSystem,
    IUISoundsSystem sounds) : IContractService, IOnOwnProfileSystem
{
    readonly Dictionary<KeyObject, List<IContract>> _contracts = [];

    public event Action<KeyObject, IContract>? OnContractStart;
    public event Action<KeyObject, IContract>? OnContractLoaded;
    public event Action<KeyObject, IContract>? OnContractClaim;
    public event Action<KeyObject, IContract>? OnContractFinish;
    public event Action<KeyObject, IContract>? OnContractCancel;
    public event Action<KeyObject, IContract>? OnContractAcceleratedFinish;

    public T? GetContract<T>(KeyObject keyObject) where T : class => GetContract(keyObject).FirstOf<T>();

    public IReadOnlyList<IContract> GetContract(KeyObject keyObject) => _contracts.TryGetValue(keyObject, out var held) ? held : Array.Empty<IContract>();

    public IEnumerable<IContract> GetContracts() => _contracts.Values.SelectMany(held => held);

    public IEnumerable<IContract> GetAllActiveContracts() => GetContracts().Where(contract => contract.IsRunning());

    public bool CanStartContract(IContract contract)
    {
        if (contract.IsRunning()) Log.Warning("Contract already in progress");
        return !contract.IsRunning();
    }

    public void StartContract(IContract contract)
    {
        if (!CanStartContract(contract)) return;
        StartContractImmediately(contract, load: false);
        OnContractStart.CallEach(contract.KeyObject, contract);
    }

    public void StartContractImmediately(IContract contract, bool load)
    {
        if (!_contracts.TryGetValue(contract.KeyObject, out var held)) _contracts[contract.KeyObject] = held = [];
        if (!held.Contains(contract)) held.Add(contract);
        contract.OnCompleted -= AnnounceFinish;
        contract.OnCompleted += AnnounceFinish;

        if (contract is not ITimeContract timed) return;
        if (load) timeUpdater.LoadContract(timed);
        else timeUpdater.StartContract(timed);
    }

    public void LoadContract(IContract contract)
    {
        StartContractImmediately(contract, load: true);
        OnContractLoaded.CallEach(contract.KeyObject, contract);
    }

    public void FreezeContract(IFrozenContract contract) => contract.Freeze();

    public void UnfreezeContract(IFrozenContract contract)
    {
        contract.Unfreeze();
        timeUpdater.StartAfterUnfreezing(contract);
    }

    public void ClaimDropWindow(IContract contract, View button, IFlowContext context) =>
        Claim(contract, drop => dropSystem.DropWindow(drop, button, context));

    public void ClaimDropWorld(IContract contract, IFlowContext context) => Claim(contract, drop => dropSystem.DropFrom(contract.KeyObject, drop, context));

    public void RemoveAllContracts(KeyObject keyObject)
    {
        if (!_contracts.Remove(keyObject, out var held)) return;
        foreach (var contract in held.OfType<ITimeContract>()) timeUpdater.RemoveContract(contract);
        held.Clear();
    }

    public ITimeContract CreateTenderContract(Transport transport, TruckTender tender) => factory.CreateTenderContract(transport, tender);
    public ITimeContract CreateBuildingContract(KeyObject building) => factory.CreateBuildingContract(building);
    public ITimeContract CreateBuildingOrderContract(KeyObject building, Entity order) => factory.CreateOrderContract(building, order);
    public ITimeContract CreateAircraftContract(Transport aircraft, Entity flight) => factory.CreateAircraftContract(aircraft, flight);

    public ITimeContract CreateConstructionContract(KeyObject building, Entity targetBuilding) =>
        ContractFactory.CreateConstructionContract(building, targetBuilding);

    public void FinishContract(IContract contract)
    {
        Remove(contract);
        OnContractClaim.CallEach(contract.KeyObject, contract);
        PlayCollectSound(contract.KeyObject.Entity);
    }

    public void CancelContract(IContract contract)
    {
        Remove(contract);
        OnContractCancel.CallEach(contract.KeyObject, contract);
    }

    Task IOnOwnProfileSystem.Load(ILoadingQueue loadingQueue)
    {
        timeUpdater.Resume();
        return Task.CompletedTask;
    }

    Task IOnOwnProfileSystem.Unload(ILoadingQueue loadingQueue)
    {
        timeUpdater.Halt();
        return Task.CompletedTask;
    }

    int IOnOwnProfileSystem.GetPriority() => 0;

    void AnnounceFinish(IContract contract, bool acceleration)
    {
        contract.OnCompleted -= AnnounceFinish;
        (acceleration ? OnContractAcceleratedFinish : OnContractFinish).CallEach(contract.KeyObject, contract);
    }

    /// <summary>The contract leaves the service before it pays, so that nothing pays twice.</summary>
    void Claim(IContract contract, Action<List<DropItem>> pay)
    {
        if (!contract.IsCompleted() || !Remove(contract)) return;
        if (contract.GetContractComponent<IRewardComponent>() is { } reward) pay(reward.GetDrop());
        FinishContract(contract);
    }

    bool Remove(IContract contract)
    {
        if (contract is ITimeContract timed) timeUpdater.RemoveContract(timed);
        return _contracts.TryGetValue(contract.KeyObject, out var held) && held.Remove(contract);
    }

    void PlayCollectSound(Entity entity)
    {
        if (entity.HasTag(GameConst.RESIDENTIAL_TAG_ID)) sounds.PlayCollectResidential();
        else if (entity.HasTag(GameConst.COMMERCIAL_TAG_ID)) sounds.PlayCollectCommercial();
        else if (entity.HasTagFromList(GameConst.AIRCRAFT_TAG_ID, GameConst.TRUCK_TAG_ID)) sounds.PlayCollectTransport();
    }
}

public static class ContractRegister
{
    public static void AddContractService(this ServicesSystem services)
    {
        var service = services.Add<IContractService, ContractService>(services.New<ContractFactory>(), services.New<ContractTimeUpdater>());
        services.AddToContainer<IOnOwnProfileSystem>(service);
    }
}
