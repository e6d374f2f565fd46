namespace Ostrevia.Game;

/// <summary>
/// The size of a building in tiles, how many such buildings may stand in the city, what the player gets for selling the building, and what the
/// building takes from the city.
/// </summary>
public sealed class Building : Record
{
    /// <summary>
    /// How many buildings of this kind and level may stand in the city at once. For an event's building, all its levels count. 0 sets no limit.
    /// </summary>
    [Json("maxCount")] public int MaxCount { get; init; }
    [Json("length")] public int Length { get; init; }
    [Json("width")] public int Width { get; init; }
    [Json("coinRefund")] public int CoinRefund { get; init; }
    [Json("canBeSold")] public bool CanBeSold { get; init; }
    [Json("canBeStored")] public bool CanBeStored { get; init; }

    /// <summary>
    /// The level of the building. 0 for the ground on which a building will stand later, and for a building without levels. Windows do not show
    /// this 0.
    /// </summary>
    [Json("level")] public int Level { get; init; }
    [Json("additionalParams", Optional = true)] public List<AdditionalParam> AdditionalParams { get; init; } = [];

    public sealed class AdditionalParam
    {
        [Json("buildingConsumptionType")] public BuildingConsumptionTypes BuildingConsumptionType { get; init; }
        [Json("value")] public int Value { get; init; }
    }
}

public enum BuildingConsumptionTypes { None, CitizensConsumption, ElectricityConsumption }

/// <summary>The next level of the building.</summary>
public sealed class NextBuildingAfterUpgrade : Record
{
    [Json("itemId")] public Entity GameItem { get; init; } = null!;
}

/// <summary>
/// How long it takes to build this building, or to upgrade to it, and which materials the upgrade needs. The price stands in
/// <see cref="StorePage"/>.
/// </summary>
public sealed class ConstructionRequirements : Record
{
    /// <summary>How long the construction takes, in seconds. Some tutorials shorten this time for a while.</summary>
    [Json("interval")] public int Interval { get; set; }
    [Json("items")] public List<CountedItem> Items { get; init; } = [];
}

/// <summary>
/// What it costs to finish the construction at once. This is the price at the beginning, and it falls with the time that is left.
/// </summary>
public sealed class AccelerationOfConstruction : Record
{
    [Json("items", OddEntries = OddEntry.Refused)] public List<CountedItem> Items { get; init; } = [];
}

/// <summary>The bonuses that the building gives to the buildings around it.</summary>
public sealed class BuildingBonusMetaBeh : Record
{
    [Json("items")] public List<Bonus> Bonuses { get; init; } = [];

    public sealed class Bonus
    {
        [Json("buildingBonusType")] public BuildingBonusTypes BuildingBonusType { get; init; }

        /// <summary>How many tiles beyond the building the bonus reaches on every side.</summary>
        [Json("radius")] public int Radius { get; init; }
        [Json("value")] public float Value { get; init; }
    }
}

public enum BuildingBonusTypes { None, CommercialBonus, ResidentialBonus }

/// <summary>What each star of the building adds to the rewards of its orders, beginning with the first star.</summary>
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

/// <summary>What the building adds to the parameters of the city. A new building adds nothing until it is finished.</summary>
public sealed class GameParamsModifiers : Record
{
    [Json("items", Nullable = true)] public List<Parameter> Parameters { get; init; } = [];

    public sealed class Parameter
    {
        [Json("parameterId")] public GameParamsModifiersTypes ParameterId { get; init; }

        /// <summary>What the building adds: seconds for the two accumulation times, a count for all other parameters.</summary>
        [Json("value")] public int Value { get; init; }
    }
}

/// <summary>The parameters of a city. Each is 0 without buildings.</summary>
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

/// <summary>How many buses or collector cars the building sends out.</summary>
public sealed class IdleBuildingTransportAvailableCountMetaBeh : Record
{
    [Json("count")] public int Count { get; init; }
}

/// <summary>The kinds of delivery trucks that bring gifts from the building.</summary>
public sealed class TruckIdleMetaBeh : Record
{
    [Json("items")] public List<EntityItem> Items { get; init; } = [];
}

public sealed class TruckIdleSlotsMetaBeh : Record
{
    [Json("count")] public int Count { get; init; }
}
