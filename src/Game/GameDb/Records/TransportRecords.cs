namespace Ostrevia.Game;

/// <summary>Records that share their names with the vehicles themselves.</summary>
public static class Behavior
{
    /// <summary>What a new aircraft or truck is able to do.</summary>
    public sealed class Transport : Record
    {
        /// <summary>Seats or cargo.</summary>
        [Json("capacity")] public int Capacity { get; init; }
        [Json("health")] public int Health { get; init; }

        /// <summary>One more than the upgrade steps that the vehicle may take.</summary>
        [Json("stars")] public int Stars { get; init; }

        /// <summary>Seconds.</summary>
        [Json("repairTimeForACompleteBreakdown")] public int RepairTimeForACompleteBreakdown { get; init; }

        /// <summary>The price of skipping all of the repair time.</summary>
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

/// <summary>What sets a vehicle apart from others of its kind.</summary>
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

/// <summary>Says whether the group beside it lists aircraft or trucks.</summary>
public sealed class TransportRestrictions : Record
{
    [Json("typeId")] public TransportTypes TypeId { get; init; }
    [Json("value")] public int Value { get; init; }
}

/// <summary>The upgrade steps of a vehicle with their prices.</summary>
public sealed class TransportUpgrade : Record
{
    [Json("items")] public List<Item> Items { get; init; } = [];

    public sealed class Item
    {
        [Json("transportUpgradeType")] public TransportUpgradeTypes TransportUpgradeType { get; init; }

        /// <summary>Units of cargo, or a fraction of speed or fuel.</summary>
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

/// <summary>The health that a trip costs, or that a repair item gives back.</summary>
public sealed class RepairAndDamage : Record
{
    [Json("damageValue")] public int DamageValue { get; init; }
}

/// <summary>The fuel that a building burns and how much of it its own store holds.</summary>
public sealed class MaxFuelCapacityMetaBeh : Record
{
    [Json("fuel_id")] public Entity FuelEntity { get; init; } = null!;
    [Json("count")] public int FuelCapacity { get; init; }
}

/// <summary>The reserve stands of a hangar or garage: some free ones, then those for sale.</summary>
public sealed class StandsMetaBeh : Record
{
    [Json("countOfFreeStands")] public int CountOfFreeStands { get; init; }
    [Json("items")] public List<CountedItem> Items { get; init; } = [];
}

/// <summary>Cargo that trucks bring in, trip by trip, until the total is reached.</summary>
public sealed class Tender : Record
{
    [Json("itemId")] public Entity GameItem { get; init; } = null!;
    [Json("count")] public int Count { get; init; }

    /// <summary>Seconds of rest after the total was delivered.</summary>
    [Json("cooldown")] public int Cooldown { get; init; }

    /// <summary>Banknotes that end the rest at once.</summary>
    [Json("cooldownAcceleration")] public int CooldownAcceleration { get; init; }
}

/// <summary>The tenders that a contract bureau or an event offers.</summary>
public sealed class TenderListMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}

/// <summary>The orders of a bureau, a building or a flight.</summary>
public sealed class OrderListMetaBeh : Record
{
    [Json("items", OddEntries = OddEntry.LeftOut)] public List<EntityItem> Items { get; init; } = [];
}
