namespace Ostrevia.Game;

/// <summary>Announces the start and the end of each construction.</summary>
public interface IConstructionBuildingSystem
{
    event Action<KeyObject> OnConstructionStart;

    /// <summary>The building, and whether the player has paid to be done at once.</summary>
    event Action<KeyObject, bool> OnConstructionEnd;

    void StartConstruction(KeyObject building);

    /// <summary>The building gets a firework as soon as the camera shows it.</summary>
    void EndConstruction(KeyObject building, bool acceleration);
}

public sealed class ConstructionBuildingSystem(ConstructionFinishEffectSystem effects) : IConstructionBuildingSystem
{
    public event Action<KeyObject>? OnConstructionStart;
    public event Action<KeyObject, bool>? OnConstructionEnd;

    public void StartConstruction(KeyObject building) => OnConstructionStart.CallEach(building);

    public void EndConstruction(KeyObject building, bool acceleration)
    {
        OnConstructionEnd.CallEach(building, acceleration);
        effects.Add(building);
    }
}

public static class ConstructionBuildingSystemRegister
{
    public static void AddConstructionBuildingSystem(this ServicesSystem services) =>
        services.Add<IConstructionBuildingSystem, ConstructionBuildingSystem>(services.New<ConstructionFinishEffectSystem>());
}
