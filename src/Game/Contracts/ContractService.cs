namespace Ostrevia.Game;

/// <summary>
/// Holds every contract from its start until it is claimed, whether it belongs to a building, an aircraft or a truck. There is one event for
/// the start, one for the end of the time, and one for the claim. Once a second the service tells each contract the time.
/// </summary>
public interface IContractService
{
    event Action<KeyObject, IContract> OnContractStart;

    /// <summary>Raised when the time is up. The contract stays until it is claimed.</summary>
    event Action<KeyObject, IContract> OnContractFinish;

    /// <summary>Raised instead of <see cref="OnContractFinish"/> when the work was finished at once, before its time was up.</summary>
    event Action<KeyObject, IContract> OnContractAcceleratedFinish;

    /// <summary>
    /// Raised when the contract was claimed. The contract has left the service, and its reward, if the claim pays one, is already paid.
    /// </summary>
    event Action<KeyObject, IContract> OnContractClaim;

    /// <summary>Raised when the contract was given up. The contract has left the service without paying.</summary>
    event Action<KeyObject, IContract> OnContractCancel;

    /// <summary>
    /// Raised when a saved contract was restored. If its time has run out since it was saved, <see cref="OnContractFinish"/> was raised just
    /// before.
    /// </summary>
    event Action<KeyObject, IContract> OnContractLoaded;

    /// <summary>Returns the first contract of the key object that is a T. Null when there is none.</summary>
    T? GetContract<T>(KeyObject keyObject) where T : class;

    /// <summary>
    /// Returns all contracts of the key object, the oldest first. The list follows later changes, unless the key object has had no contract
    /// yet.
    /// </summary>
    IReadOnlyList<IContract> GetContract(KeyObject keyObject);

    IEnumerable<IContract> GetContracts();

    /// <summary>Returns all contracts that are running.</summary>
    IEnumerable<IContract> GetAllActiveContracts();

    /// <summary>Whether the contract can be started. False when it is running.</summary>
    bool CanStartContract(IContract contract);

    void StartContract(IContract contract);

    /// <summary>
    /// Starts or loads a contract without announcing its start. If the work ends within this call, <see cref="OnContractFinish"/> is raised.
    /// </summary>
    void StartContractImmediately(IContract contract, bool load);

    /// <summary>Takes a saved contract and brings it up to date. If its time has passed, the contract is completed at once.</summary>
    void LoadContract(IContract contract);

    void FreezeContract(IFrozenContract contract);
    void UnfreezeContract(IFrozenContract contract);

    // The following two methods do nothing unless the contract is completed and the service still holds it.

    /// <summary>Pays the reward. Its icons fly from the button.</summary>
    void ClaimDropWindow(IContract contract, View? button, IFlowContext context);

    /// <summary>Pays the reward. Its icons fly from the building or vehicle.</summary>
    void ClaimDropWorld(IContract contract, IFlowContext context);

    /// <summary>Forgets the contracts of a key object that leaves the map. No event is raised.</summary>
    void RemoveAllContracts(KeyObject keyObject);

    // The following methods create contracts that do not run yet. The caller starts them, or restores their saved state and loads them.
    ITimeContract CreateTenderContract(Transport transport, TruckTender tender);
    ITimeContract CreateBuildingContract(KeyObject building);
    ITimeContract CreateBuildingOrderContract(KeyObject building, Entity order);
    ITimeContract CreateAircraftContract(Transport aircraft, Entity flight);

    /// <summary>Creates the contract of a construction. For an upgrade, the target is the next level of the building.</summary>
    ITimeContract CreateConstructionContract(KeyObject building, Entity targetBuilding);

    // The following two methods do nothing for a contract that has left the service.

    /// <summary>
    /// Claims a contract without paying anything. This is for a construction, which has no reward, for production whose goods stay in the
    /// building, and for a truck's trip whose live event is over.
    /// </summary>
    void FinishContract(IContract contract);

    void CancelContract(IContract contract);

    // Nothing in the game uses the members below.

    /// <summary>Lists the requirements that the player cannot pay, each with its full count.</summary>
    List<IInventoryItem> GetMissingRequirementsItems(IEnumerable<IInventoryItem> requirementsItems);

    /// <summary>
    /// Pays the reward without showing it. Does nothing unless the contract is completed and the service still holds it.
    /// </summary>
    void ClaimWithoutDropAnimation(IContract contract);
}

public sealed class ContractService(
    ContractFactory factory,
    ContractTimeUpdater timeUpdater,
    IDropSystem dropSystem,
    IInventoryService inventory,
    IUISoundsSystem sounds) : IContractService, IOnOwnProfileSystem
{
    readonly Dictionary<KeyObject, List<IContract>> _contracts = [];

    public event Action<KeyObject, IContract>? OnContractStart;
    public event Action<KeyObject, IContract>? OnContractFinish;
    public event Action<KeyObject, IContract>? OnContractAcceleratedFinish;
    public event Action<KeyObject, IContract>? OnContractClaim;
    public event Action<KeyObject, IContract>? OnContractCancel;
    public event Action<KeyObject, IContract>? OnContractLoaded;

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
        contract.Holder = AnnounceFinish;
        contract.GetContractComponent<VehicleComponent>()?.Vehicle.LoadContract(contract);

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

    public void ClaimDropWindow(IContract contract, View? button, IFlowContext context) =>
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
    public ITimeContract CreateBuildingOrderContract(KeyObject building, Entity order) => factory.CreateBuildingOrderContract(building, order);
    public ITimeContract CreateAircraftContract(Transport aircraft, Entity flight) => factory.CreateAircraftContract(aircraft, flight);

    public ITimeContract CreateConstructionContract(KeyObject building, Entity targetBuilding) =>
        ContractFactory.CreateConstructionContract(building, targetBuilding);

    public void FinishContract(IContract contract)
    {
        if (Release(contract)) AnnounceClaim(contract);
    }

    public void CancelContract(IContract contract)
    {
        if (Release(contract)) OnContractCancel.CallEach(contract.KeyObject, contract);
    }

    public List<IInventoryItem> GetMissingRequirementsItems(IEnumerable<IInventoryItem> requirementsItems) => inventory.GetMissingItems(requirementsItems);

    public void ClaimWithoutDropAnimation(IContract contract) =>
        Claim(contract, drop => dropSystem.Receive(drop.ConvertToListItem(), new ClaimDropFuelGeneration()));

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

    int IOnOwnProfileSystem.GetPriority() => VisitOrder.City;

    /// <summary>Announces that the work of a contract has ended. This happens only once, even if the contract is completed again.</summary>
    void AnnounceFinish(IContract contract, bool acceleration)
    {
        contract.Holder = null;
        (acceleration ? OnContractAcceleratedFinish : OnContractFinish).CallEach(contract.KeyObject, contract);
    }

    /// <summary>Claims a contract and pays its reward. The contract leaves the service before it pays, so that it cannot pay twice.</summary>
    void Claim(IContract contract, Action<List<DropItem>> pay)
    {
        if (!contract.IsCompleted() || !Release(contract)) return;
        pay(contract.GetContractRolledDropItems());
        AnnounceClaim(contract);
    }

    /// <summary>Removes a contract from the service. False when the service does not hold it.</summary>
    bool Release(IContract contract)
    {
        if (!_contracts.TryGetValue(contract.KeyObject, out var held) || !held.Remove(contract)) return false;
        if (contract is ITimeContract timed) timeUpdater.RemoveContract(timed);
        contract.Holder = null;
        contract.GetContractComponent<VehicleComponent>()?.Vehicle.LoadContract(null);
        return true;
    }

    void AnnounceClaim(IContract contract)
    {
        OnContractClaim.CallEach(contract.KeyObject, contract);
        PlayCollectSound(contract.KeyObject.Entity);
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
