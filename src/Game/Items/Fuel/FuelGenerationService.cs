namespace Ostrevia.Game;

/// <summary>Lets the oil derrick fill the tanks for kerosene and diesel, even while the game is closed.</summary>
public interface IFuelGenerationService
{
    /// <summary>Raised when fuel may come faster or more slowly than before.</summary>
    event Action OnGenerationChange;

    FuelGenerationContainer AircraftFuel { get; }
    FuelGenerationContainer TruckFuel { get; }

    /// <summary>How many seconds are left until the next kerosene comes.</summary>
    long AircraftFuelDeltaTime => AircraftFuel.DeltaTime;

    /// <summary>How many seconds are left until the next diesel comes.</summary>
    long TruckFuelDeltaTime => TruckFuel.DeltaTime;

    long GetAircraftFuelTimeToFullTank() => AircraftFuel.GetTimeToFullTank();
    long GetTruckFuelTimeToFullTank() => TruckFuel.GetTimeToFullTank();

    void SetGenerationBuilding(KeyObject generationBuilding);

    /// <summary>Sets the refinery. Its model shows that it works while a tank fills.</summary>
    void SetRefinery(KeyObject refinery);

    /// <summary>Adds the fuel for the time in which the game was closed. Call this when the limits of the tanks are known.</summary>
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
            // The tanks are checked here, too, because an upgrade of the refinery gives a full tank new room.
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

    /// <summary>Adds the fuel that was produced until now, and only then changes the intervals.</summary>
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
