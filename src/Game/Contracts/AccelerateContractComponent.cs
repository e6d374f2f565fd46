/*
 * Sells the early end of a trip at a price that shrinks with the contract's remaining time; the
 * till takes the payment, and the caller's callback then has to complete the contract.
 */
namespace Ostrevia.Game;

public sealed class AccelerateContractComponent(Entity trip, ITimeContract contract, IInventoryService inventory, Till till)
    : ContractComponent, IAccelerateContractComponent
{
    readonly ContractAcceleration? _acceleration = trip.Get<ContractAcceleration>();

    public bool ExistBeh() => _acceleration is not null;

    public int GetBaseCost() => _acceleration?.Count ?? 0;

    /// <summary>
    /// With a base cost of 10 and 90 of 600 seconds left, 1.5 is rounded up to 2.
    /// </summary>
    public int GetCurrentCost() => contract.GetAccelerationCost(GetBaseCost());

    public Entity? AccelerationItem() => _acceleration?.GameItem;

    public bool CanAccelerate() => AccelerationItem() is { } currency && inventory.CanTakeItem(currency, GetCurrentCost());

    public void Accelerate(Action? callback)
    {
        if (AccelerationItem() is not { } currency) return;
        if (till.TryTake(currency, GetCurrentCost(), new AccelerationFlightContract(contract.KeyObject.Id))) callback?.Invoke();
    }
}
