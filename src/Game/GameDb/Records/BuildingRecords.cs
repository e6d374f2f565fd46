namespace Ostrevia.Game;

/// <summary>A building's size in tiles, how many may stand, what selling it pays and what it takes from the city.</summary>
public sealed class Building : Record
{
    /// <summary>0 sets no limit.</summary>
    [Json("maxCount")] public int MaxCount { get; init; }
    [Json("length")] public int Length { get; init; }
    [Json("width")] public int Width { get; init; }
    [Json("coinRefund")] public int CoinRefund { get; init; }
    [Json("canBeSold")] public bool CanBeSold { get; init; }
    [Json("canBeStored")] public bool CanBeStored { get; init; }

    /// <summary>Shown when it is above 0.</summary>
    [Json("level")] public int Level { get; init; }
    [Json("additionalParams", Optional = true)] public List<AdditionalParam> AdditionalParams { get; init; } = [];

    public sealed class AdditionalParam
    {
        [Json("buildingConsumptionType")] public BuildingConsumptionTypes BuildingConsumptionType { get; init; }
        [Json("value")] public int Value { get; init; }
    }
}

public enum BuildingConsumptionTypes { None, CitizensConsumption, ElectricityConsumption }

/// <summary>What the building becomes when it is upgraded.</summary>
public sealed class NextBuildingAfterUpgrade : Record
{
    [Json("itemId")] public Entity GameItem { get; init; } = null!;
}

/// <summary>What it costs to build this, or to upgrade to it, and how long that takes.</summary>
public sealed class ConstructionRequirements : Record
{
    /// <summary>Seconds. The tutorial shortens it for a while.</summary>
    [Json("interval")] public int Interval { get; set; }
    [Json("items")] public List<CountedItem> Items { get; init; } = [];
}

/// <summary>What it costs to finish the construction at once while all of its time remains.</summary>
public sealed class AccelerationOfConstruction : Record
{
    [Json("items", OddEntries = OddEntry.Refused)] public List<CountedItem> Items { get; init; } = [];
}

/// <summary>What the building adds to its neighbours.</summary>
public sealed class BuildingBonusMetaBeh : Record
{
    [Json("items")] public List<Bonus> Bonuses { get; init; } = [];

    public sealed class Bonus
    {
        [Json("buildingBonusType")] public BuildingBonusTypes BuildingBonusType { get; init; }

        /// <summary>Tiles beyond the building's own on every side.</summary>
        [Json("radius")] public int Radius { get; init; }
        [Json("value")] public float Value { get; init; }
    }
}

public enum BuildingBonusTypes { None, CommercialBonus, ResidentialBonus }

/// <summary>What each mastering level of the building adds to its orders, in the order of the levels.</summary>
public sealed class BuildingLevelBonusMetaBeh : Record
{
    [Json("items")] public List<Effect> Effects { get; init; } = [];

    public sealed class Effect
    {
        [Json("effect_type")] public BuildingLevelBonusTypes EffectType { get; init; }
        [Json("value")] public float Value { get; init; }
        [Json("level")] public int Level { get; init; }
    }
}

public enum BuildingLevelBonusTypes { None, IncreaseSoftFromContract, IncreaseExpFromContract }

/// <summary>What the building adds to the city while it stands.</summary>
public sealed class GameParamsModifiers : Record
{
    [Json("items", Nullable = true)] public List<Parameter> Parameters { get; init; } = [];

    public sealed class Parameter
    {
        [Json("parameterId")] public GameParamsModifiersTypes ParameterId { get; init; }

        /// <summary>Seconds for the two accumulation times, else a count.</summary>
        [Json("value")] public int Value { get; init; }
    }
}

/// <summary>The city's own numbers; each begins at 0.</summary>
public enum GameParamsModifiersTypes
{
    None,
    Electricity,
    BuildingPopulationLimit,
    Stands,
    MaxAircraftFuel,
    MaxDieselFuel,
    CargoStorageSize,
    MaxPassengers,
    CoinsAccumulationTime,
    PassengersAccumulationTime,
    MaxTourists,
    MaxEngineers,
    MaxMedics,
}

/// <summary>How many buses or collector cars the building runs.</summary>
public sealed class IdleBuildingTransportAvailableCountMetaBeh : Record
{
    [Json("count")] public int Count { get; init; }
}

/// <summary>The idle trucks that the building may send out.</summary>
public sealed class TruckIdleMetaBeh : Record
{
    [Json("items")] public List<EntityItem> Items { get; init; } = [];
}

public sealed class TruckIdleSlotsMetaBeh : Record
{
    [Json("count")] public int Count { get; init; }
}
