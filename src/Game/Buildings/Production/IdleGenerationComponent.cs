namespace Ostrevia.Game;

/// <summary>Production that runs as long as the fuel in the building's own stash lasts.</summary>
public abstract class IdleGenerationComponent(KeyObject keyObject, BuildingServices services) : SingleContractComponent(keyObject, services)
{
    /// <summary>What the building makes.</summary>
    public abstract Entity? ShieldItem { get; }

    /// <summary>Goods wait in the stash.</summary>
    public abstract bool HaveCompletedContracts { get; }

    public abstract void OpenWindow();
}
