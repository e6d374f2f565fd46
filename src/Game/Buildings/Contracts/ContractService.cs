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

    /// <summary>Those of the items of which the player has too few.</summary>
    List<IInventoryItem> GetMissingRequirementsItems(IEnumerable<IInventoryItem> requirementsItems);

    void StartContract(IContract contract);

    /// <summary>Starts or loads a contract without announcing that.</summary>
    void StartContractImmediately(IContract contract, bool load);

    /// <summary>Takes a deserialized contract and brings it up to the present, which may complete it.</summary>
    void LoadContract(IContract contract);

    void FreezeContract(IFrozenContract contract);
    void UnfreezeContract(IFrozenContract contract);

    /// <summary>Pays the reward, whose icons fly from the button, and finishes the contract.</summary>
    void ClaimDropWindow(IContract contract, Button button, IFlowContext context);

    /// <summary>Pays the reward, whose icons fly from the map object, and finishes the contract.</summary>
    void ClaimDropWorld(IContract contract, IFlowContext context);

    void ClaimWithoutDropAnimation(IContract contract);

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

/// <summary>Holds no contract and pays nothing; it only announces what it is told.</summary>
public sealed class StandInContracts : IContractService
{
    public event Action<KeyObject, IContract>? OnContractStart;
    public event Action<KeyObject, IContract>? OnContractLoaded;
    public event Action<KeyObject, IContract>? OnContractClaim;
    public event Action<KeyObject, IContract>? OnContractFinish;
    public event Action<KeyObject, IContract>? OnContractCancel;
    public event Action<KeyObject, IContract>? OnContractAcceleratedFinish;

    public T? GetContract<T>(KeyObject keyObject) where T : class => null;
    public IReadOnlyList<IContract> GetContract(KeyObject keyObject) => [];
    public IEnumerable<IContract> GetContracts() => [];
    public IEnumerable<IContract> GetAllActiveContracts() => [];
    public bool CanStartContract(IContract contract) => true;
    public List<IInventoryItem> GetMissingRequirementsItems(IEnumerable<IInventoryItem> requirementsItems) => [];

    public void StartContract(IContract contract)
    {
        contract.OnCompleted += (_, isPaid) => (isPaid ? OnContractAcceleratedFinish : OnContractFinish).CallEach(contract.KeyObject, contract);
        OnContractStart.CallEach(contract.KeyObject, contract);
    }

    public void StartContractImmediately(IContract contract, bool load) { }
    public void LoadContract(IContract contract) => OnContractLoaded.CallEach(contract.KeyObject, contract);
    public void FreezeContract(IFrozenContract contract) { }
    public void UnfreezeContract(IFrozenContract contract) { }
    public void ClaimDropWindow(IContract contract, Button button, IFlowContext context) => FinishContract(contract);
    public void ClaimDropWorld(IContract contract, IFlowContext context) => FinishContract(contract);
    public void ClaimWithoutDropAnimation(IContract contract) => FinishContract(contract);
    public void RemoveAllContracts(KeyObject keyObject) { }
    public ITimeContract CreateTenderContract(Transport transport, TruckTender tender) => new TimeContract(transport.KeyObject, 0);
    public ITimeContract CreateBuildingContract(KeyObject building) => new TimeContract(building, 0);
    public ITimeContract CreateBuildingOrderContract(KeyObject building, Entity order) => new TimeContract(building, 0);
    public ITimeContract CreateAircraftContract(Transport aircraft, Entity flight) => new TimeContract(aircraft.KeyObject, 0);
    public ITimeContract CreateConstructionContract(KeyObject building, Entity targetBuilding) => new TimeContract(building, 0);
    public void FinishContract(IContract contract) => OnContractClaim.CallEach(contract.KeyObject, contract);
    public void CancelContract(IContract contract) => OnContractCancel.CallEach(contract.KeyObject, contract);
}

public static class ContractRegister
{
    public static void AddContractService(this ServicesSystem services) => services.Add<IContractService, StandInContracts>();
}
