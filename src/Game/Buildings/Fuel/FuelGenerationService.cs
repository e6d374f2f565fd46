namespace Ostrevia.Game;

/// <summary>Refills kerosene and diesel up to their limits.</summary>
public interface IFuelGenerationService
{
    /// <summary>Seconds until the next unit of kerosene.</summary>
    long AircraftFuelDeltaTime { get; }

    /// <summary>Seconds until the next unit of diesel.</summary>
    long TruckFuelDeltaTime { get; }

    long GetAircraftFuelTimeToFullTank();
    long GetTruckFuelTimeToFullTank();
}

/// <summary>No fuel is on its way.</summary>
public sealed class StandInFuelGeneration : IFuelGenerationService
{
    public long AircraftFuelDeltaTime => 0;
    public long TruckFuelDeltaTime => 0;

    public long GetAircraftFuelTimeToFullTank() => 0;
    public long GetTruckFuelTimeToFullTank() => 0;
}

public static class FuelGenerationServiceRegister
{
    public static void AddFuelGenerationService(this ServicesSystem services) => services.Add<IFuelGenerationService, StandInFuelGeneration>();
}
