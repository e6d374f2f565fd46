namespace Ostrevia.Game;

/// <summary>Announces the end of each construction.</summary>
public interface IConstructionBuildingSystem
{
    /// <summary>
    /// Raised when the construction of a building has ended. The second value says whether the player has paid to finish the building at once.
    /// </summary>
    event Action<KeyObject, bool> OnConstructionEnd;

    /// <summary>Announces the end of a construction. The building gets its firework as soon as the player sees it.</summary>
    void EndConstruction(KeyObject building, bool acceleration);
}

public sealed class ConstructionBuildingSystem(ConstructionFinishEffectSystem effects) : IConstructionBuildingSystem
{
    public event Action<KeyObject, bool>? OnConstructionEnd;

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
