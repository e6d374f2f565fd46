namespace Ostrevia.Game;

/// <summary>The citizens and the electricity that the buildings use. A building counts from the moment when it is placed.</summary>
public interface ICityParamsConsumption
{
    /// <summary>With the kind of consumption and its new sum.</summary>
    event Action<BuildingConsumptionTypes, int> ConsumptionChanged;

    int BuildingPopulationConsumption { get; }
    int ElectricityConsumption { get; }
}

/// <summary>The city uses nothing.</summary>
public sealed class StandInConsumption : ICityParamsConsumption
{
    public event Action<BuildingConsumptionTypes, int> ConsumptionChanged { add { } remove { } }

    public int BuildingPopulationConsumption => 0;
    public int ElectricityConsumption => 0;
}

public static class RegisterCityParamsConsumption
{
    public static void AddCityParamsConsumption(this ServicesSystem services) => services.Add<ICityParamsConsumption, StandInConsumption>();
}
