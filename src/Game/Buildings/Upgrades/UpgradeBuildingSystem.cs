namespace Ostrevia.Game;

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

public static class UpgradeBuildingSystemRegister
{
    public static void AddUpgradeBuildingSystem(this ServicesSystem services) => services.Add<IUpgradeBuildingSystem, StandInUpgrades>();
}
