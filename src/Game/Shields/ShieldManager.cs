namespace Ostrevia.Game;

/// <summary>Creates the plates of each building and vehicle that appears, and removes its plates when it is gone.</summary>
public interface IShieldManager
{
    /// <summary>Adds the plates of an object. Nothing happens for an object that already has its plates, or that never has any.</summary>
    void AddShield(KeyObject? keyObject);

    void RemoveShield(KeyObject? keyObject);

    ShieldModel? GetModel(KeyObject keyObject);

    /// <summary>Finds the plates of an object that are visible at present.</summary>
    IEnumerable<BaseShieldView> GetShield(KeyObject keyObject);
}

public sealed class ShieldManager(
    IShieldSystem shieldSystem,
    ShieldFactories factories,
    IMapObjectSystem mapObjectSystem,
    ITileMap<MapObject> tileMap,
    IIdleTruckSystem deliveries,
    ICityBusSystem buses,
    ITaxCollectorSystem collectors) : IShieldManager, IShouldInitializeOnGameLoad
{
    readonly Dictionary<KeyObject, ShieldModel> _models = [];

    public int GetPriority() => LoadOrder.Buildings;

    public Task<LoadingState> Load()
    {
        foreach (var building in mapObjectSystem.Buildings) AddShield(building);
        mapObjectSystem.OnKeyObjectUpdate += AddShield;
        mapObjectSystem.OnRemoveKeyObject += RemoveShield;

        // While the player carries a building, it has no plate.
        tileMap.ObjectRemoved += (mapObject, _) => RemoveShield(mapObject.KeyObject);
        tileMap.ObjectPlaced += (mapObject, _) => AddShield(mapObject.KeyObject);

        // Delivery trucks, buses and collector cars may be created after the game has loaded. They are never removed: a visit to another city
        // only hides them and their plates.
        deliveries.OnTruckCreated += truck => AddShield(truck.KeyObject);
        deliveries.Station.OnGiftAdded += AddShield;
        buses.OnCityBusCreated += bus => AddShield(bus.KeyObject);
        collectors.OnBankCollectorCarCreated += car => AddShield(car.KeyObject);
        return Task.FromResult(LoadingState.Loaded);
    }

    public void AddShield(KeyObject? keyObject)
    {
        if (keyObject is null || _models.ContainsKey(keyObject) || factories.Create(keyObject) is not { } model) return;
        _models[keyObject] = model;
        shieldSystem.AddShield(model);
    }

    public void RemoveShield(KeyObject? keyObject)
    {
        if (keyObject is null || !_models.Remove(keyObject, out var model)) return;
        shieldSystem.RemoveShield(model);
        model.Dispose();
    }

    public IEnumerable<BaseShieldView> GetShield(KeyObject keyObject) =>
        from description in GetModel(keyObject)?.Descriptions ?? []
        where description is { Active: true, View: not null }
        select description.View!;

    public ShieldModel? GetModel(KeyObject keyObject) => _models.GetValueOrDefault(keyObject);
}

public static class ShieldInstaller
{
    public static void AddShieldSystem(this ServicesSystem services)
    {
        var views = services.Add(services.Get<IOverlayController>().ShieldsParent.Add(services.New<ShieldViewSystem>()));
        var system = services.Add<IShieldSystem, ShieldSystem>();
        services.GetContainer<ICameraCullable>().Add(system);
        services.Get<Stage>().AfterCamera.Add(system.Refresh);
        services.Get<IMessageService>().AddListener<ActivateDeactivateShieldsMessage>(message => views.Visible = message.Activate);

        services.Add(services.New<CityChanges>());
        services.Add(services.New<BusStops>());
        services.Add(services.New<ShieldFactories>());
        services.AddToLoadSequence(services.Add<IShieldManager, ShieldManager>());
    }
}
