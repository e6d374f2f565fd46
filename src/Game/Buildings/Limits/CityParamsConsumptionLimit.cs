namespace Ostrevia.Game;

/// <summary>Says whether more consumption fits under the city's limit. Citizens always fit; only electricity refuses a building.</summary>
public interface ICityParamsConsumptionLimit
{
    bool CanConsumeParam(BuildingConsumptionTypes param, int value);

    /// <summary>
    /// For a building that the shop sells: a higher level is an upgrade, and counts with what it adds to the level below.
    /// A building from the warehouse replaces nothing, whatever its level: ask <see cref="FindLack"/>.
    /// </summary>
    bool CanConsumeParam(BuildingConsumptionTypes param, int value, Entity building);

    /// <summary>What the city lacks for the building; null when it fits.</summary>
    /// <param name="replaced">the level that goes when this one comes; null for a building that is placed</param>
    BuildingConsumptionTypes? FindLack(Entity building, Entity? replaced = null);
}

public sealed class CityParamsConsumptionLimit(ICityParams cityParams, ICityParamsConsumption consumption) : ICityParamsConsumptionLimit
{
    public bool CanConsumeParam(BuildingConsumptionTypes param, int value) => param switch
    {
        BuildingConsumptionTypes.CitizensConsumption => true,
        BuildingConsumptionTypes.ElectricityConsumption => (long)consumption.ElectricityConsumption + value <= cityParams.Electricity,
        _ => false,
    };

    public bool CanConsumeParam(BuildingConsumptionTypes param, int value, Entity building) =>
        CanConsumeParam(param, Math.Max(value - building.GetPrevUpgrade().GetConsumption(param), 0));

    public BuildingConsumptionTypes? FindLack(Entity building, Entity? replaced = null) => building.Get<Building>()?.AdditionalParams
        .Find(param => !CanConsumeParam(param.BuildingConsumptionType, param.Value - replaced.GetConsumption(param.BuildingConsumptionType)))
        ?.BuildingConsumptionType;
}

public static class RegisterCityParamsConsumptionLimit
{
    public static void AddCityParamsConsumptionLimit(this ServicesSystem services) => services.Add<ICityParamsConsumptionLimit, CityParamsConsumptionLimit>();
}
