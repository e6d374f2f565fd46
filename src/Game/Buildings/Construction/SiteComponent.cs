namespace Ostrevia.Game;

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
