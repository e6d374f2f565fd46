namespace Ostrevia.Game;

/// <summary>Records of vehicles. This class keeps <see cref="Transport"/> apart from the class of the same name in the running game.</summary>
public static class Behavior
{
    /// <summary>The abilities of a new aircraft or truck.</summary>
    public sealed class Transport : Record
    {
        /// <summary>How many seats the aircraft has, or how much cargo the truck takes.</summary>
        [Json("capacity")] public int Capacity { get; init; }
        [Json("health")] public int Health { get; init; }

        /// <summary>The number of upgrade steps that the vehicle may take, plus one.</summary>
        [Json("stars")] public int Stars { get; init; }

        /// <summary>How long it takes to repair a vehicle that has broken down completely, in seconds.</summary>
        [Json("repairTimeForACompleteBreakdown")] public int RepairTimeForACompleteBreakdown { get; init; }

        /// <summary>
        /// What it costs to repair a broken-down vehicle at once. This is the price at the beginning, and it falls with the time that is left.
        /// </summary>
        [Json("costOfSkipForACompleteBreakdown")] public int CostOfSkipForACompleteBreakdown { get; init; }
        [Json("coinRefund")] public int CoinRefund { get; init; }
        [Json("visual_transport_type")] public VisualTransportType VisualTransportType { get; init; }
    }

    public sealed class Truck : Record
    {
        [Json("capacity")] public int Capacity { get; init; }
    }
}

public enum VisualTransportType { None, Sparrow, Albatross, Starling, Hawk, Husky, Buffalo, Mustang, Rhino }

public enum TransportTypes { None, Planes, Cars, Trains, Ships }

/// <summary>The bonuses of a vehicle: how much faster it is than others, and how much fuel it saves.</summary>
public sealed class TransportBonusMetaBeh : Record
{
    [Json("items")] public List<Bonus> Bonuses { get; init; } = [];

    public sealed class Bonus
    {
        [Json("transport_bonus_type")] public TransportBonusTypes TransportBonusType { get; init; }
        [Json("value")] public float Value { get; init; }
    }
}

public enum TransportBonusTypes { None, SpeedBonus, FuelBonus }

/// <summary>Says whether the <see cref="ItemsGroup"/> of this entity lists aircraft or trucks.</summary>
public sealed class TransportRestrictions : Record
{
    [Json("typeId")] public TransportTypes TypeId { get; init; }
    [Json("value")] public int Value { get; init; }
}

/// <summary>The upgrade steps of a vehicle and their prices.</summary>
public sealed class TransportUpgrade : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("transportUpgradeType")] public TransportUpgradeTypes TransportUpgradeType { get; init; }

        /// <summary>What the upgrade adds: pieces of cargo, or the share by which trips become shorter or need less fuel.</summary>
        [Json("value", JsonForm.FractionOrWhole)] public float Value { get; init; }
        [Json("item_id", Required = true)] public Entity PriceItem { get; init; } = null!;
        [Json("count")] public int Count { get; init; }
    }
}

public enum TransportUpgradeTypes
{
    None,
    CargoSizeUpgradeLvl1,
    CargoSizeUpgradeLvl2,
    SpeedUpgradeLvl1,
    SpeedUpgradeLvl2,
    FuelRequirementsUpgradeLvl1,
    FuelRequirementsUpgradeLvl2,
}

/// <summary>How much health a vehicle loses on a trip, or how much an item gives back to it.</summary>
public sealed class RepairAndDamage : Record
{
    [Json("damageValue")] public int DamageValue { get; init; }
}

/// <summary>
/// The material from which a building makes its goods, and how much of it the building can store. The code calls this material fuel.
/// </summary>
public sealed class MaxFuelCapacityMetaBeh : Record
{
    [Json("fuel_id")] public Entity FuelEntity { get; init; } = null!;
    [Json("count")] public int FuelCapacity { get; init; }
}

/// <summary>The places that a level of the reserve hangar or garage adds. Some cost nothing, and the player can buy the others.</summary>
public sealed class StandsMetaBeh : Record
{
    [Json("countOfFreeStands")] public int CountOfFreeStands { get; init; }
    [Json("items")] public List<CountedItem> Items { get; init; } = [];
}

/// <summary>Trips that bring one kind of cargo. The player can send trucks until their loads add up to <see cref="Count"/> units.</summary>
public sealed class Tender : Record
{
    [Json("itemId")] public Entity GameItem { get; init; } = null!;
    [Json("count")] public int Count { get; init; }

    /// <summary>How long the player has to wait for new trips after he has sent the last truck, in seconds.</summary>
    [Json("cooldown")] public int Cooldown { get; init; }

    /// <summary>What it costs to end this waiting time at once, in banknotes.</summary>
    [Json("cooldownAcceleration")] public int CooldownAcceleration { get; init; }
}

/// <summary>The trips that a contract bureau or an event offers.</summary>
public sealed class TenderListMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}

/// <summary>The orders of a bureau, a building or a flight.</summary>
public sealed class OrderListMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}
