namespace Ostrevia.Game;

/// <summary>Turns a building into its next level. <see cref="SiteComponent.StartContract"/> takes the items that the next level requires.</summary>
public abstract class UpgradeBuildingComponent : SiteComponent
{
    public abstract event Action OnStart;

    /// <summary>The next level.</summary>
    public abstract Entity UpgradeTarget { get; }

    /// <summary>True while the component holds a contract.</summary>
    public abstract bool IsActiveUpgrade();

    /// <summary>Takes no items and no time.</summary>
    public abstract void ImmediatelyUpgrade();

    /// <summary>Takes no items and no time. Gives the map object, which the new key object takes over.</summary>
    public abstract MapObject? ImmediatelyUpgradeToTarget(Entity target);

    public abstract void OpenConstructionWindow();

    /// <summary>True when the plate over the building may offer the upgrade.</summary>
    public abstract bool IsShieldVisible();
}
