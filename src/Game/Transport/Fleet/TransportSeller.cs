namespace Ostrevia.Game;

/// <summary>
/// Adds bought vehicles to the fleet, and sells vehicles. This class pays the coins for a sold vehicle, but takes no price for a bought one:
/// the caller does that.
/// </summary>
public interface ITransportSeller
{
    /// <summary>Raised before a vehicle of the fleet is sold.</summary>
    event Action<Transport> OnTransportSell;

    event Action<Entity> OnTransportSellFromWarehouse;

    /// <summary>
    /// Adds a vehicle. One of the three callbacks is called at once. The first gets the new vehicle, the second means that no stand is free,
    /// and the third means that the fleet is full.
    /// </summary>
    bool Buy(Entity entity, Action<KeyObject, Transport>? purchaseCallback, Action? purchaseFailCallback, Action? maxTransportAmountCallback);

    /// <summary>Sells a vehicle. If it is on a trip, the trip ends without pay.</summary>
    bool TrySell(Transport transport, Action? callback = null);

    bool TrySellFromWarehouse(Entity entity, Action? callback = null);
}

public sealed class TransportSeller(
    IDb db,
    IInventoryService inventory,
    IParkingSystem stands,
    IMapObjectSystem map,
    IMapObjectDispatcher mapDispatcher,
    ITransportSystem fleet,
    IDropViewService dropViews) : ITransportSeller
{
    public event Action<Transport>? OnTransportSell;
    public event Action<Entity>? OnTransportSellFromWarehouse;

    Entity Coins => db.GetEntitiesById(GameConst.SOFT_ID)!;

    public bool Buy(Entity entity, Action<KeyObject, Transport>? purchaseCallback, Action? purchaseFailCallback, Action? maxTransportAmountCallback)
    {
        // A vehicle on a trip occupies no stand, but will need one when it comes home. So the vehicles are counted, not the free stands.
        var type = fleet.GetTransportType(entity);
        if (fleet.GetTransportAmountByType(type) >= stands.GetParkingsAmount(type))
        {
            maxTransportAmountCallback?.Invoke();
            return false;
        }

        if (stands.GetAvailableParking(entity) is not { KeyObject.MapObject.Transform.Position: var position } stand)
        {
            purchaseFailCallback?.Invoke();
            return false;
        }

        map.Add(entity, position, Orientation.Turn270, isVirtual: false, vehicle =>
        {
            var transport = new Transport(vehicle);
            fleet.AddNewTransport(transport);
            stand.SetTransport(vehicle, booking: false);
            purchaseCallback?.Invoke(vehicle, transport);
        });
        return true;
    }

    public bool TrySell(Transport transport, Action? callback = null)
    {
        var vehicle = transport.KeyObject;
        if (fleet.GetTransport(vehicle) is null) return false;

        OnTransportSell.CallEach(transport);
        Refund(transport.CoinRefund, new SellTransportContext(vehicle.Id, vehicle.Entity.Id));
        stands.FindParkingWithTransport(vehicle)?.Release(vehicle);
        fleet.RemoveTransport(transport);
        if (vehicle.MapObject is { } mapObject) mapDispatcher.DispatchMapObjectRemoved(mapObject);
        callback?.Invoke();
        return true;
    }

    public bool TrySellFromWarehouse(Entity entity, Action? callback = null)
    {
        if (entity.Get<Behavior.Transport>() is not { } model || !inventory.TryTakeItem(entity, 1, new SellFromWarehouseContext(entity.Id))) return false;

        OnTransportSellFromWarehouse.CallEach(entity);
        Refund(model.CoinRefund, new SellFromWarehouseContext(Coins.Id));
        callback?.Invoke();
        return true;
    }

    void Refund(int coins, IFlowContext context)
    {
        inventory.AddItem(Coins, coins, context);
        if (coins > 0) dropViews.WindowDrop([new DropBlank(Coins, coins)]);
    }
}

public static class TransportSellerRegistrator
{
    public static void AddTransportSeller(this ServicesSystem services) => services.Add<ITransportSeller, TransportSeller>();
}
