namespace Ostrevia.Game;

/// <summary>Announces the start and the end of each upgrade.</summary>
public interface IUpgradeBuildingSystem
{
    /// <summary>
    /// Raised when an upgrade has ended, with the building and its new level. The last value is true when the player has paid to finish at
    /// once, or when the upgrade takes no time. The map then replaces the building's key object by a new one.
    /// </summary>
    event Action<KeyObject, Entity, bool> OnUpgrade;

    event Action<KeyObject, Entity> OnStartUpgrade;

    void StartUpgrade(KeyObject current, Entity next);
    void Upgrade(KeyObject current, Entity next, bool accelerate);

    /// <summary>Returns the entity itself and all later levels.</summary>
    List<Entity> GetDbUpgrades(Entity entity);
}

public sealed class UpgradeBuildingSystem : IUpgradeBuildingSystem
{
    public event Action<KeyObject, Entity, bool>? OnUpgrade;
    public event Action<KeyObject, Entity>? OnStartUpgrade;

    public void StartUpgrade(KeyObject current, Entity next) => OnStartUpgrade.CallEach(current, next);

    public void Upgrade(KeyObject current, Entity next, bool accelerate) => OnUpgrade.CallEach(current, next, accelerate);

    public List<Entity> GetDbUpgrades(Entity entity) => [entity, .. entity.GetUpgrades()];
}

public static class UpgradeBuildingSystemRegister
{
    public static void AddUpgradeBuildingSystem(this ServicesSystem services) => services.Add<IUpgradeBuildingSystem, UpgradeBuildingSystem>();
}
