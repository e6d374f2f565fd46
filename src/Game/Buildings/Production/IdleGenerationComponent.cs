namespace Ostrevia.Game;

public sealed record ToyFactoryRecyclingInfoWindowMessage(IdleGenerationComponent Component);

/// <summary>
/// Produces without a pause while there is fuel in the building, even while the game is closed. The fuel for each run is taken when the run
/// ends, and the goods stay in the building until the player claims them.
/// </summary>
public sealed class IdleGenerationComponent(
    KeyObject keyObject,
    BuildingServices services,
    IDb db,
    ILocalizationService texts,
    IInGameNotificationsService notifications) : SingleContractComponent(keyObject, services), IGenerationComponent, IGoodsComponent
{
    readonly MaxFuelCapacityMetaBeh _fuel = keyObject.Entity.Get<MaxFuelCapacityMetaBeh>()!;
    readonly Stash _stash = new(db);

    /// <summary>The end of the present run in unix time. Later runs are counted from this time.</summary>
    long _lastContractFinishTime;

    /// <summary>Raised when the contents of the building or the contract have changed.</summary>
    public event Action? OnIdleGenerationComponentChanged;

    public Entity Order => KeyObject.Entity.GetRecipe()!;
    public ContractAcceleration? Acceleration => Order.Get<ContractAcceleration>();

    /// <summary>The items that one run needs.</summary>
    public List<IInventoryItem> RequirementItems => field ??= Order.GetRequirementItems();

    /// <summary>The items that one run produces.</summary>
    public List<DropItem> DropItems => field ??= Services.DropProviders.GetPreviewDropItems(Order);

    /// <summary>The first item that the building produces. The plate over the building shows this item.</summary>
    public Entity? ShieldItem => DropItems is [var first, ..] ? first.GameItem : null;

    public IEnumerable<Entity> FinishedGoods => _stash.Items.Where(line => line.Count > 0 && IsGoods(line)).Select(line => line.Entity);

    /// <summary>Whether there are finished goods in the building.</summary>
    public bool HaveCompletedContracts => ShieldItem is { } item && _stash.GetItemCount(item) > 0;

    protected override int IdleDeltaTime => Interval;

    int Interval => Math.Max(Order.GetInterval(), 1);

    public void OpenWindow() => Services.Messages.SendMessage(new ToyFactoryRecyclingInfoWindowMessage(this));

    public int GetFuelCapacity() => _fuel.FuelCapacity;

    /// <summary>Returns the fuel in the building. The count of this item follows later changes.</summary>
    public IInventoryItem GetFuelItem() => _stash.GetItem(_fuel.FuelEntity);

    /// <summary>
    /// Returns the finished goods in the building. The count of this item follows later changes. Null when the order produces nothing.
    /// </summary>
    public IInventoryItem? GetClaimItem() => ShieldItem is { } item ? _stash.GetItem(item) : null;

    public int GetCountToClaim() => _stash.Items.Where(IsGoods).Sum(line => line.Count);

    /// <summary>
    /// Puts fuel into the building: the given number, or less when the player has less or the building has too little room. A player without
    /// fuel is shown where to get some.
    /// </summary>
    public void AddFuel(int count)
    {
        var fuel = GetFuelItem();
        int wanted = Math.Min(count, GetFuelCapacity() - fuel.Count);
        if (wanted <= 0) return;

        int amount = Math.Clamp(Services.Inventory.GetItemCount(fuel.Entity), 1, wanted);
        var context = new StartBuildingContractGeneration(KeyObject.Id, KeyObject.Entity.Id);
        if (!Services.Till.TryTake([new InventoryItem(fuel.Entity, amount)], context)) return;

        fuel.Count += amount;
        AutoStart();
        Changed();
    }

    public void AddFuel() => AddFuel(GetFuelCapacity());

    /// <summary>Starts the production. Nothing is produced for the time in which the building stood still.</summary>
    public void AutoStart()
    {
        if (Contract is not null || !Active) return;
        _lastContractFinishTime = Services.Time.NowUtcUnixTime;
        StartContract();
        if (Contract is not null) Changed();
    }

    /// <summary>Pays the finished goods. The fuel stays.</summary>
    public void Claim() => PayOut(IsGoods);

    /// <summary>Pays the finished goods, gives back the fuel, and ends the run.</summary>
    public void ReturnAll()
    {
        if (Release() is { } contract) Services.Contracts.CancelContract(contract);
        ShowWork(false);
        PayOut(_ => true);
    }

    public void CancelContract() => ReturnAll();

    /// <summary>
    /// Empties the building. A festival may end right after a pause of the game, before the contracts were told the time. So the runs of that
    /// pause are counted first.
    /// </summary>
    public void HandOver()
    {
        Contract?.UpdateTime(Services.Time.NowUtcUnixTime);
        ReturnAll();
    }

    public void Accelerate() => Accelerate(Contract, Acceleration);

    /// <summary>Returns the price of finishing the run now. -1 when nothing can be accelerated.</summary>
    public int GetCurrentCostToAccelerate() => Contract is not null && Acceleration?.GameItem is not null ? GetFinishCost(Contract, Acceleration) : -1;

    public override IBuildingComponentData Serialize() => new IdleGenerationComponentData
    {
        StashData = _stash.Serialize(),
        LastContractFinishTime = _lastContractFinishTime,
        Contract = Contract?.Serialize(),
    };

    public override bool TryDeserialize(IBuildingComponentData data)
    {
        if (data is not IdleGenerationComponentData saved) return false;
        _lastContractFinishTime = saved.LastContractFinishTime;
        _stash.Deserialize(saved.StashData);
        if (saved.Contract is { } contract) Restore(contract);
        ShowWork(Contract.IsRunning());
        return true;
    }

    protected override ITimeContract CreateContract() => Services.Contracts.CreateBuildingOrderContract(KeyObject, Order);

    protected override void Complete(bool acceleration)
    {
        var finished = Release()!;
        Produce(finished, runs: 1);
        Services.Contracts.FinishContract(finished);
        if (Active)
        {
            CatchUp();
            StartContract();
        }

        ShowWork(Contract.IsRunning());
        if (Contract is null) notifications.AddNotification(new IdleGenerationContractCompleted(this, texts, Services.Messages));
        Changed();
    }

    /// <summary>
    /// Produces the goods of all runs that have ended since the last counted one, as far as there was fuel for them. After an acceleration, the
    /// saved end of the run lies in the future and is moved back.
    /// </summary>
    void CatchUp()
    {
        int runs = int.CreateSaturating(Math.Floor((double)(Services.Time.NowUtcUnixTime - _lastContractFinishTime) / Interval));
        runs = Math.Min(runs, _stash.CountBatches(RequirementItems));
        if (runs > 0) Produce(CreateContract(), runs);
        _lastContractFinishTime += (long)runs * Interval;
    }

    /// <summary>Starts a run at the end of the last one, so that no second between two runs is lost.</summary>
    void StartContract()
    {
        if (Order.GetInterval() < 1 || _stash.CountBatches(RequirementItems) < 1) return;
        var contract = Hold();
        Services.Contracts.StartContract(contract);
        contract.Start(_lastContractFinishTime);
        _lastContractFinishTime = contract.FinishUtcUnixTime;
        contract.UpdateTime(Services.Time.NowUtcUnixTime);
        ShowWork(true);
    }

    /// <summary>Adds the goods of several runs. The reward is rolled only once, and counts for each of these runs.</summary>
    void Produce(IContract contract, int runs)
    {
        if (!_stash.TryTakeItems(RequirementItems, runs)) return;
        foreach (var item in contract.GetContractRolledDropItems())
            _stash.AddItem(item.GameItem, (long)item.Count * runs);
    }

    void PayOut(Func<IInventoryItem, bool> isPaid)
    {
        List<IInventoryItem> lines = [.. _stash.Items.Where(line => line.Count > 0 && isPaid(line))];
        var drop = lines.ConvertToListDropItem();
        foreach (var line in lines) line.Count = 0;
        Services.Drops.ReturnFrom(KeyObject, drop, new ClaimDropBuildings());
        Changed();
    }

    bool IsGoods(IInventoryItem line) => line.Entity != _fuel.FuelEntity;

    void Changed()
    {
        Services.Storage.SetDirty();
        OnIdleGenerationComponentChanged.CallEach();
    }
}
