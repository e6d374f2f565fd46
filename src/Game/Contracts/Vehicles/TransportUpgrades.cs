namespace Ostrevia.Game;

/// <summary>
/// The abilities of a vehicle that can be upgraded. The values of speed and fuel are shares: 0.1 makes a trip shorter or cheaper by a tenth.
/// The value of cargo is a number: of pieces on a truck, or of seats in an aircraft.
/// </summary>
public enum TransportCharacteristic { Speed, Cargo, Fuel }

/// <summary>The upgrades that a vehicle has, and the abilities that follow from them. Each upgrade is one step for one ability.</summary>
public sealed class TransportUpgrades(Entity vehicle)
{
    readonly List<TransportUpgrade.Item> _upgrades = [];

    /// <summary>
    /// Raised when an upgrade was bought. It is not raised when saved upgrades are restored, since quests count the purchases.
    /// </summary>
    public event Action? OnCharacteristicsUpdated;

    /// <summary>How many upgrades the vehicle may have, over all abilities together.</summary>
    public int MaxUpgradeCount => Math.Max((vehicle.Get<Behavior.Transport>()?.Stars ?? 0) - 1, 0);

    public IReadOnlyList<TransportUpgrade.Item> Upgrades => _upgrades;
    public IReadOnlyList<TransportUpgrade.Item> PossibleUpgrades { get; } = vehicle.Get<TransportUpgrade>()?.Items ?? [];

    /// <summary>How many stars the vehicle has. A new vehicle has one star.</summary>
    public int UpgradesAmount => _upgrades.Count + 1;

    /// <summary>Whether the vehicle already has all the upgrades that it may have.</summary>
    public bool IsAtLimit => _upgrades.Count >= MaxUpgradeCount;

    public static TransportCharacteristic? CharacteristicType(TransportUpgradeTypes kind) => kind switch
    {
        TransportUpgradeTypes.SpeedUpgradeLvl1 or TransportUpgradeTypes.SpeedUpgradeLvl2 => TransportCharacteristic.Speed,
        TransportUpgradeTypes.CargoSizeUpgradeLvl1 or TransportUpgradeTypes.CargoSizeUpgradeLvl2 => TransportCharacteristic.Cargo,
        TransportUpgradeTypes.FuelRequirementsUpgradeLvl1 or TransportUpgradeTypes.FuelRequirementsUpgradeLvl2 => TransportCharacteristic.Fuel,
        _ => null,
    };

    public float GetTransportCharacteristicValue(TransportCharacteristic characteristic) =>
        GetBaseTransportCharacteristicValue(characteristic) + StepsOf(_upgrades, characteristic).Sum(step => step.Value) + GetBonus(characteristic);

    /// <summary>Returns the value of an ability without the vehicle's upgrades and bonuses.</summary>
    public float GetBaseTransportCharacteristicValue(TransportCharacteristic characteristic) =>
        characteristic is TransportCharacteristic.Cargo ? vehicle.Get<Behavior.Transport>()?.Capacity ?? 0 : 0;

    public int GetUpgradeCount(TransportCharacteristic characteristic) => StepsOf(_upgrades, characteristic).Count();

    public TransportUpgrade.Item? GetCurrentUpgrade(TransportCharacteristic characteristic) => StepsOf(_upgrades, characteristic).LastOrDefault();

    /// <summary>
    /// Finds the next upgrade for an ability. Null when there is none. The limit in <see cref="MaxUpgradeCount"/> does not count here.
    /// </summary>
    public TransportUpgrade.Item? GetNextUpgrade(TransportCharacteristic characteristic)
    {
        var current = GetCurrentUpgrade(characteristic)?.TransportUpgradeType ?? TransportUpgradeTypes.None;

        // If two upgrades have the same type, the later one in the list counts.
        return StepsOf(PossibleUpgrades, characteristic)
            .Where(step => step.TransportUpgradeType > current)
            .Reverse()
            .MinBy(step => step.TransportUpgradeType);
    }

    public void AddNextUpgrade(TransportCharacteristic characteristic)
    {
        if (GetNextUpgrade(characteristic) is not { } next) return;
        _upgrades.Add(next);
        OnCharacteristicsUpdated.CallEach();
    }

    /// <summary>Restores saved upgrades. Upgrades that are no longer in the game data are dropped.</summary>
    public void Restore(TransportCharacteristic characteristic, int count)
    {
        for (int taken = 0; taken < count && GetNextUpgrade(characteristic) is { } next; taken++) _upgrades.Add(next);
    }

    static IEnumerable<TransportUpgrade.Item> StepsOf(IEnumerable<TransportUpgrade.Item> steps, TransportCharacteristic characteristic) =>
        steps.Where(step => CharacteristicType(step.TransportUpgradeType) == characteristic);

    float GetBonus(TransportCharacteristic characteristic)
    {
        if (characteristic is TransportCharacteristic.Cargo) return 0;
        var type = characteristic is TransportCharacteristic.Speed ? TransportBonusTypes.SpeedBonus : TransportBonusTypes.FuelBonus;
        return vehicle.Get<TransportBonusMetaBeh>()?.Bonuses.Find(bonus => bonus.TransportBonusType == type)?.Value ?? 0;
    }
}
