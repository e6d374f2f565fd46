namespace Ostrevia.Game;

// What the map needs of areas that are still to be built, under the names that they will have. Each type here goes when
// the real one comes.

/// <summary>A model whose work can be seen: wheels that turn, smoke that rises.</summary>
public interface IMapObjectAnimator
{
    void Stop();
    void Play();
}

/// <summary>Names the parts of a building's model that short scenes move.</summary>
public interface IBuildingAnimation : IDisposable
{
    Node3D? GetAnimatedTransform(int index);
}

public static class CameraBounds
{
    public readonly record struct MapObjectPlacedOnMap(MapObject MapObject, ITileMap TileMap);
    public readonly record struct ExpansionPlacedOnMap(Expansion Expansion, ITileMap TileMap);
}

/// <summary>A part of what a building does.</summary>
public interface IComponent
{
    bool Active { get; }
}

public interface IGenerationComponent
{
    void AutoStart();
}

/// <summary>A part whose state is saved with its building.</summary>
public interface ISavedComponent : IComponent
{
    IBuildingComponentData Serialize();

    /// <summary>False when the state is that of another part.</summary>
    bool TryDeserialize(IBuildingComponentData data);
}

/// <summary>Work at the building itself; while it goes on a scaffold stands in its place.</summary>
public abstract class SiteComponent : ISavedComponent
{
    public abstract bool Active { get; }
    public abstract void AfterLoad();
    public abstract IBuildingComponentData Serialize();
    public abstract bool TryDeserialize(IBuildingComponentData data);
}

public abstract class ConstructionComponent : SiteComponent
{
    public abstract void AutoStart();
}

public abstract class UpgradeBuildingComponent : SiteComponent;

public interface IComponentsService
{
    void CreateCityComponents(KeyObject keyObject);
    void CreateAirportComponents(KeyObject keyObject);
    T? GetComponent<T>(KeyObject keyObject) where T : class;
    List<T> GetComponents<T>(KeyObject keyObject) where T : class;
    void RemoveAllComponents(KeyObject keyObject);
}

public sealed class StandInComponents : IComponentsService
{
    public void CreateCityComponents(KeyObject keyObject) { }
    public void CreateAirportComponents(KeyObject keyObject) { }
    public T? GetComponent<T>(KeyObject keyObject) where T : class => null;
    public List<T> GetComponents<T>(KeyObject keyObject) where T : class => [];
    public void RemoveAllComponents(KeyObject keyObject) { }
}

public interface IUpgradeBuildingSystem
{
    /// <summary>A building becomes another one; true when the player has paid to be done at once.</summary>
    event Action<KeyObject, Entity, bool> OnUpgrade;

    void Upgrade(KeyObject current, Entity next, bool accelerate);
}

public sealed class StandInUpgrades : IUpgradeBuildingSystem
{
    public event Action<KeyObject, Entity, bool>? OnUpgrade;

    public void Upgrade(KeyObject current, Entity next, bool accelerate) => OnUpgrade?.Invoke(current, next, accelerate);
}

/// <summary>Why a count of the inventory changes.</summary>
public interface IFlowContext;

public sealed record StoreBuildingInInventoryContext(int Id, int EntityId) : IFlowContext;
public sealed record EmergencyStoreBuildingInInventoryContext(int Id, int EntityId) : IFlowContext;
public sealed record BuyExpansionContext(int EntityId) : IFlowContext;

public interface IInventoryService
{
    void AddItem(Entity entity, int count, IFlowContext context);
    int GetItemCount(Entity entity);
    bool TryTakeItem(Entity entity, int count, IFlowContext flowContext);
}

/// <summary>Counts in the save itself.</summary>
public sealed class StandInInventory(InventoryStorageV1 storage) : IInventoryService
{
    public void AddItem(Entity entity, int count, IFlowContext context)
    {
        storage.SetDirty();
        int at = storage.Items.FindIndex(item => item.ID == entity.Id);
        if (at < 0) storage.Items.Add(new() { ID = entity.Id, Count = count });
        else storage.Items[at] = storage.Items[at] with { Count = storage.Items[at].Count + count };
    }

    public int GetItemCount(Entity entity) => storage.Items.Find(item => item.ID == entity.Id).Count;

    public bool TryTakeItem(Entity entity, int count, IFlowContext flowContext)
    {
        if (count < 0 || GetItemCount(entity) < count) return false;
        AddItem(entity, -count, flowContext);
        return true;
    }
}

public static class MapStandInsRegister
{
    public static void AddMapStandIns(this ServicesSystem services)
    {
        Log.Info("The map uses stand-ins: buildings stand, but do nothing yet.");
        services.Add<IEventProducer<CameraBounds.MapObjectPlacedOnMap>>(new BaseEventProducer<CameraBounds.MapObjectPlacedOnMap>());
        services.Add<IEventProducer<CameraBounds.ExpansionPlacedOnMap>>(new BaseEventProducer<CameraBounds.ExpansionPlacedOnMap>());
        services.Add<IInventoryService>(new StandInInventory(services.Get<IProfileService>().GetProfile().GetContainer<InventoryStorageV1>()));
        services.Add<IComponentsService>(new StandInComponents());
        services.Add<IUpgradeBuildingSystem>(new StandInUpgrades());
    }
}
