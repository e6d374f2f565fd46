using System.Numerics;

namespace Ostrevia.Game;

// What the map needs of areas that are still to be built, under the names that they will have. Each type here goes when
// the real one comes.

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

    public void Upgrade(KeyObject current, Entity next, bool accelerate) => OnUpgrade.CallEach(current, next, accelerate);
}

/// <summary>Knows the ways of all cars.</summary>
public interface IGraphSystem
{
    /// <summary>Puts the ways along these roads in place of those that it had before.</summary>
    void RefreshCityGraph(IRoadsService roads);
}

public interface IClickInstructionSystem
{
    void Enable();
    void Disable();
}

public static class MapStandInsRegister
{
    public static void AddMapStandIns(this ServicesSystem services)
    {
        Log.Info("The map uses stand-ins: buildings stand, but do nothing yet.");
        services.Add<IComponentsService>(new StandInComponents());
        services.Add<IUpgradeBuildingSystem>(new StandInUpgrades());
    }
}
