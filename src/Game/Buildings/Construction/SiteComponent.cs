namespace Ostrevia.Game;

/// <summary>Work at the building itself, a construction or an upgrade. While it is active a scaffold stands in the building's place.</summary>
public abstract class SiteComponent : IContractComponent, IAfterLoadComponent, ISavedComponent
{
    public abstract event Action OnCompleted;

    public abstract KeyObject KeyObject { get; }
    public abstract bool Active { get; }
    public abstract ITimeContract? Contract { get; }
    public abstract long DeltaTime { get; }
    public abstract List<IInventoryItem> RequirementItems { get; }

    public abstract void StartContract();

    /// <summary>Shows the time that is left and offers to end it.</summary>
    public abstract void OpenWindow();

    /// <summary>The price of the time that is left; null when no work runs or it cannot be accelerated.</summary>
    public abstract List<IInventoryItem>? GetCurrentCostToAccelerate();

    public abstract bool CanAccelerate();

    /// <summary>Takes the price and ends the work; does nothing when the player cannot pay.</summary>
    public abstract void Accelerate();

    /// <summary>Ends the work without taking a price.</summary>
    public abstract void FinishAcceleration();

    public abstract void AfterLoad();
    public abstract IBuildingComponentData Serialize();
    public abstract bool TryDeserialize(IBuildingComponentData data);
}
