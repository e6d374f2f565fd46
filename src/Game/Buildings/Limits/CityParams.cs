namespace Ostrevia.Game;

/// <summary>The limits of the city: sums over the <see cref="GameParamsModifiers"/> of all finished buildings.</summary>
public interface ICityParams
{
    /// <summary>With the id of the parameter, one of <see cref="GameParamsModifiersTypes"/>.</summary>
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

    /// <summary>0 for an unknown id.</summary>
    int GetParameter(int parameter);
}

/// <summary>Room for everything.</summary>
public sealed class StandInCityParams : ICityParams
{
    public event Action<int> LimitChanged { add { } remove { } }

    public int BuildingPopulationLimit => int.MaxValue;
    public int Electricity => int.MaxValue;
    public int CargoStorageCapacity => int.MaxValue;
    public int AircraftFuelLimit => int.MaxValue;
    public int DieselFuelLimit => int.MaxValue;
    public int MaxPassengers => int.MaxValue;
    public int MaxEngineers => int.MaxValue;
    public int MaxMedics => int.MaxValue;
    public int MaxTourists => int.MaxValue;

    public int GetParameter(int parameter) => 0;
}

public static class CityParamsRegistrator
{
    public static void AddCityParams(this ServicesSystem services) => services.Add<ICityParams, StandInCityParams>();
}
