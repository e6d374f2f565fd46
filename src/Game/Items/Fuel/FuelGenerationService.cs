namespace Ostrevia.Game;

/// <summary>The oil derrick refills kerosene and diesel up to their limits, also while the game is closed.</summary>
public interface IFuelGenerationService
{
    /// <summary>The intervals may have changed.</summary>
    event Action OnGenerationChange;

    FuelGenerationContainer AircraftFuel { get; }
    FuelGenerationContainer TruckFuel { get; }

    /// <summary>Seconds until the next unit of kerosene.</summary>
    long AircraftFuelDeltaTime => AircraftFuel.DeltaTime;

    /// <summary>Seconds until the next unit of diesel.</summary>
    long TruckFuelDeltaTime => TruckFuel.DeltaTime;

    long GetAircraftFuelTimeToFullTank() => AircraftFuel.GetTimeToFullTank();
    long GetTruckFuelTimeToFullTank() => TruckFuel.GetTimeToFullTank();

    void SetGenerationBuilding(KeyObject generationBuilding);

    /// <summary>This building is at work while a tank fills.</summary>
    void SetRefinery(KeyObject refinery);

    /// <summary>The limits are known now, so the time away can be counted.</summary>
    void MapLoaded();
}

public sealed class FuelGenerationService : IFuelGenerationService
{
    readonly FuelGenerationContainer[] _fuels;
    Entity? _derrick;
    KeyObject? _refinery;
    bool _mapLoaded;

    public FuelGenerationService(
        FuelGenerationContainer aircraftFuel,
        FuelGenerationContainer truckFuel,
        ITimeService time,
        IBuffSystem buffs,
        IInventoryEventsDispatcher inventoryEvents)
    {
        AircraftFuel = aircraftFuel;
        TruckFuel = truckFuel;
        _fuels = [aircraftFuel, truckFuel];
        buffs.OnAddBuff += _ => Refresh();
        buffs.OnRemoveBuff += _ => Refresh();
        inventoryEvents.OnItemCountChanged += _ => CheckTanks();
        time.OnPerSecondUpdate += () =>
        {
            // A full tank also gets room by an upgrade of the refinery.
            CheckTanks();
            Generate();
            _refinery?.MapObject?.ShowWork(_fuels.Any(fuel => fuel.IsFilling));
        };
    }

    public event Action? OnGenerationChange;

    public FuelGenerationContainer AircraftFuel { get; }
    public FuelGenerationContainer TruckFuel { get; }

    public void SetGenerationBuilding(KeyObject generationBuilding)
    {
        _derrick = generationBuilding.Entity;
        CatchUp();
    }

    public void SetRefinery(KeyObject refinery) => _refinery = refinery;

    public void MapLoaded()
    {
        _mapLoaded = true;
        CatchUp();
    }

    /// <summary>The time that has passed counts with the intervals that held meanwhile.</summary>
    void CatchUp()
    {
        Generate();
        CheckTanks();
        Refresh();
    }

    void Generate()
    {
        if (!_mapLoaded) return;
        foreach (var fuel in _fuels) fuel.Generate();
    }

    void CheckTanks()
    {
        if (!_mapLoaded) return;
        foreach (var fuel in _fuels) fuel.CheckTank();
    }

    void Refresh()
    {
        if (!_mapLoaded || _derrick is null) return;
        foreach (var fuel in _fuels) fuel.Refresh(_derrick.GetInterval());
        OnGenerationChange.CallEach();
    }
}

public static class FuelGenerationServiceRegister
{
    public static void AddFuelGenerationService(this ServicesSystem services)
    {
        var storage = services.Get<IProfileService>().GetProfile().GetContainer<FuelGenerationStorageV1>();
        var kerosene = services.New<FuelGenerationContainer>(GameConst.AIRCRAFT_OIL_ID, EffectType.KeroseneTimeDecrease, storage.AircraftFuel);
        var diesel = services.New<FuelGenerationContainer>(GameConst.TRUCK_OIL_ID, EffectType.DieselTimeDecrease, storage.TruckFuel);
        services.Add<IFuelGenerationService, FuelGenerationService>(kerosene, diesel);
    }
}
