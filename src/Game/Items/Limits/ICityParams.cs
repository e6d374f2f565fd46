namespace Ostrevia.Game;

/// <summary>
/// The limits of the city. Each limit is the sum of the <see cref="GameParamsModifiers"/> of all finished buildings, with or without a road.
/// </summary>
public interface ICityParams
{
    /// <summary>
    /// Raised when a limit has changed. The number is the id of the limit, which is one of <see cref="GameParamsModifiersTypes"/>.
    /// </summary>
    event Action<int> LimitChanged;

    int BuildingPopulationLimit { get; }
    int Electricity { get; }
    int CargoStorageCapacity { get; }
    int AircraftFuelLimit { get; }
    int DieselFuelLimit { get; }
    int MaxPassengers { get; }
    int MaxEngineers { get; }
    int MaxMedics { get; }
    int MaxTourists { get; }

    /// <summary>Returns the limit with this id. The result is 0 for an unknown id.</summary>
    int GetParameter(int parameter);
}

public static class CityParamsExtensions
{
    /// <summary>Returns how much a building adds to a parameter of the city. 0 without a building.</summary>
    public static int GetCityParameter(this Entity? building, GameParamsModifiersTypes type) =>
        building?.Get<GameParamsModifiers>()?.Parameters.Where(parameter => parameter.ParameterId == type).Sum(parameter => parameter.Value) ?? 0;

    /// <summary>Returns how much cargo the city can hold, including what boosts add.</summary>
    public static int GetCargoLimit(this ICityParams city, IBuffSystem buffs) =>
        buffs.Increase(EffectType.CargoStorageIncrease, city.CargoStorageCapacity);
}

/// <summary>
/// The citizens and the electricity that the buildings on the player's land use. A building counts from the moment at which it is placed.
/// </summary>
public interface ICityParamsConsumption
{
    /// <summary>Raised when the buildings use more or less of something. The number is the new sum.</summary>
    event Action<BuildingConsumptionTypes, int> ConsumptionChanged;

    int BuildingPopulationConsumption { get; }
    int ElectricityConsumption { get; }
}
