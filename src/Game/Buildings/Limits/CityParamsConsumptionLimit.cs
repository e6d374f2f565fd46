namespace Ostrevia.Game;

/// <summary>Tells whether the city can supply a building. Only electricity can be lacking, never citizens.</summary>
public interface ICityParamsConsumptionLimit
{
    bool CanConsumeParam(BuildingConsumptionTypes param, int value);

    /// <summary>
    /// Whether the city can supply an upgrade to this building. The value is the whole need of the building, but only the difference to the
    /// level below it counts.
    /// </summary>
    bool CanConsumeParam(BuildingConsumptionTypes param, int value, Entity building);

    /// <summary>Finds what the city lacks for the building. Null when the city can supply it.</summary>
    /// <param name="replaced">the level that this building replaces; null for a building that replaces no other</param>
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
