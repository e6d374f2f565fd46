namespace Ostrevia.Game;

/// <summary>
/// The abilities of a vehicle that can be upgraded. Speed and fuel are the shares by which a trip gets shorter or cheaper: 0.1 means a tenth.
/// Cargo is a count.
/// </summary>
public enum TransportCharacteristic { Speed, Cargo, Fuel }

/// <summary>The upgrade steps that a vehicle has taken, and the abilities that follow from them.</summary>
public sealed class TransportUpgrades(Entity vehicle)
{
    readonly List<TransportUpgrade.Item> _upgrades = [];

    /// <summary>Raised when a step was bought. Restoring saved steps does not raise it, so that quests can count purchases.</summary>
    public event Action? OnCharacteristicsUpdated;

    /// <summary>How many steps the vehicle may take, over all abilities together.</summary>
    public int MaxUpgradeCount => Math.Max((vehicle.Get<Behavior.Transport>()?.Stars ?? 0) - 1, 0);

    public IReadOnlyList<TransportUpgrade.Item> Upgrades => _upgrades;
    public IReadOnlyList<TransportUpgrade.Item> PossibleUpgrades { get; } = vehicle.Get<TransportUpgrade>()?.Items ?? [];

    /// <summary>How many stars the vehicle has. A new one has one star.</summary>
    public int UpgradesAmount => _upgrades.Count + 1;

    /// <summary>Whether the vehicle may take no more steps.</summary>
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

    /// <summary>An ability without any upgrades and without the bonus of the model.</summary>
    public float GetBaseTransportCharacteristicValue(TransportCharacteristic characteristic) =>
        characteristic is TransportCharacteristic.Cargo ? vehicle.Get<Behavior.Transport>()?.Capacity ?? 0 : 0;

    public int GetUpgradeCount(TransportCharacteristic characteristic) => StepsOf(_upgrades, characteristic).Count();

    public TransportUpgrade.Item? GetCurrentUpgrade(TransportCharacteristic characteristic) => StepsOf(_upgrades, characteristic).LastOrDefault();

    /// <summary>The next step for an ability. Null when there is none. It ignores <see cref="MaxUpgradeCount"/>.</summary>
    public TransportUpgrade.Item? GetNextUpgrade(TransportCharacteristic characteristic)
    {
        var current = GetCurrentUpgrade(characteristic)?.TransportUpgradeType ?? TransportUpgradeTypes.None;

        // Of two steps with the same type, the one that comes last in the list counts.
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

    /// <summary>Restores saved steps, but not more than the model has.</summary>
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
