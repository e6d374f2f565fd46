namespace Ostrevia.Game;

/// <summary>One of the player's aircraft or trucks. A new vehicle has full health, no contract and no upgrades.</summary>
public sealed class Transport
{
    readonly Behavior.Transport _model;

    public Transport(KeyObject keyObject)
    {
        _model = keyObject.Entity.Get<Behavior.Transport>() ?? new();
        KeyObject = keyObject;
        TransportType = keyObject.Entity.HasTag(GameConst.TRUCK_TAG_ID) ? TransportType.Truck : TransportType.Aircraft;
        TransportUpgrades = new(keyObject.Entity);
        Health = MaxHealth;
        Contract.AddObserver(new DefaultZCObserver<IContract?>(_ => OnChangeContract.CallEach(this)));
    }

    public event Action? OnHealthChanged;
    public event Action<Transport>? OnChangeContract;

    public KeyObject KeyObject { get; }

    /// <summary>
    /// The contract of the present trip, from its start until it is claimed. The contract service sets this value before it announces the
    /// start.
    /// </summary>
    public ObservableValue<IContract?> Contract { get; } = new ObservableContract();

    /// <summary>How much cargo a truck brings from its present trip. 0 when it is on no trip.</summary>
    public int Load => Contract.Value?.GetContractComponent<ITenderRewardComponent>()?.TenderRewardCount ?? 0;

    /// <summary>Whether the vehicle is on no trip. A trip lasts until its reward is collected.</summary>
    public bool IsFree => Contract.Value is null;

    public bool IsAway => Contract.Value?.State.Value is ContractState.InProgress;

    public TransportType TransportType { get; }
    public TransportUpgrades TransportUpgrades { get; }

    /// <summary>The health of the vehicle. At 0 or less the vehicle has broken down.</summary>
    public int Health { get; private set; }

    /// <summary>The end of the repair after a breakdown, in unix time. 0 for a vehicle that works.</summary>
    public long FinishTimeAfterCompleteBreak { get; private set; }

    public int MaxHealth => _model.Health;
    public int Stars => _model.Stars;
    public int RepairTimeForCompleteBreakdown => _model.RepairTimeForACompleteBreakdown;
    public int SkipCostForCompleteBreakdown => _model.CostOfSkipForACompleteBreakdown;
    public int CoinRefund => _model.CoinRefund;
    public int DefaultCapacity => _model.Capacity;

    /// <summary>How much the vehicle carries, with its upgrades.</summary>
    public int Cargo => (int)TransportUpgrades.GetTransportCharacteristicValue(TransportCharacteristic.Cargo);

    public void SetHealthPoints(int points)
    {
        Health = points;
        OnHealthChanged.CallEach();
    }

    public void UpdateTimeAfterCompleteBreak(long time) => FinishTimeAfterCompleteBreak = time;

    public void LoadContract(IContract? contract) => Contract.Value = contract;

    public TransportProperties Serialize() => new()
    {
        Health = Health,
        FinishTime = FinishTimeAfterCompleteBreak,
        SpeedUpgrade = TransportUpgrades.GetUpgradeCount(TransportCharacteristic.Speed),
        CargoUpgrade = TransportUpgrades.GetUpgradeCount(TransportCharacteristic.Cargo),
        FuelUpgrade = TransportUpgrades.GetUpgradeCount(TransportCharacteristic.Fuel),
    };

    public void Deserialize(TransportProperties properties)
    {
        Health = properties.Health;
        FinishTimeAfterCompleteBreak = properties.FinishTime;
        TransportUpgrades.Restore(TransportCharacteristic.Cargo, properties.CargoUpgrade);
        TransportUpgrades.Restore(TransportCharacteristic.Fuel, properties.FuelUpgrade);
        TransportUpgrades.Restore(TransportCharacteristic.Speed, properties.SpeedUpgrade);
    }

    /// <summary>
    /// The contract of a vehicle. Usually, observable values announce a change even when null follows null. This value does not.
    /// </summary>
    sealed class ObservableContract() : ObservableValue<IContract?>(null)
    {
        protected override bool IsNews(IContract? value) => value != Value;
    }
}
