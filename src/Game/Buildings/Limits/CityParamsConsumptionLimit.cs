namespace Ostrevia.Game;

/// <summary>Says whether more consumption fits under the city's limit. Citizens always fit; only electricity refuses a building.</summary>
public interface ICityParamsConsumptionLimit
{
    bool CanConsumeParam(BuildingConsumptionTypes param, int value);

    /// <summary>For placing a building that consumes <paramref name="value"/>.</summary>
    bool CanConsumeParam(BuildingConsumptionTypes param, int value, Entity building);
}

/// <summary>Everything fits.</summary>
public sealed class StandInConsumptionLimit : ICityParamsConsumptionLimit
{
    public bool CanConsumeParam(BuildingConsumptionTypes param, int value) => true;
    public bool CanConsumeParam(BuildingConsumptionTypes param, int value, Entity building) => true;
}

public static class RegisterCityParamsConsumptionLimit
{
    public static void AddCityParamsConsumptionLimit(this ServicesSystem services) => services.Add<ICityParamsConsumptionLimit, StandInConsumptionLimit>();
}
