namespace Ostrevia.Game;

/// <summary>What all buildings of the city have room for.</summary>
public interface ICityParams
{
    event Action<int> LimitChanged;

    int CargoStorageCapacity { get; }
    int AircraftFuelLimit { get; }
    int DieselFuelLimit { get; }
    int MaxPassengers { get; }
    int MaxEngineers { get; }
    int MaxMedics { get; }
    int MaxTourists { get; }
}

/// <summary>Room for everything.</summary>
public sealed class StandInCityParams : ICityParams
{
    public event Action<int> LimitChanged { add { } remove { } }

    public int CargoStorageCapacity => int.MaxValue;
    public int AircraftFuelLimit => int.MaxValue;
    public int DieselFuelLimit => int.MaxValue;
    public int MaxPassengers => int.MaxValue;
    public int MaxEngineers => int.MaxValue;
    public int MaxMedics => int.MaxValue;
    public int MaxTourists => int.MaxValue;
}

public static class CityParamsRegistrator
{
    public static void AddCityParams(this ServicesSystem services) => services.Add<ICityParams, StandInCityParams>();
}
