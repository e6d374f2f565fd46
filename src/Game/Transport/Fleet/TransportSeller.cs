namespace Ostrevia.Game;

/// <summary>Brings vehicles onto their stands, and sells them. Prices are its callers' business; refunds are its own.</summary>
public interface ITransportSeller
{
    /// <summary>A vehicle of the fleet is about to be sold.</summary>
    event Action<Transport> OnTransportSell;

    event Action<Entity> OnTransportSellFromWarehouse;

    /// <summary>Calls one of the three before it returns: with the new vehicle, for want of a free stand, or because the fleet is full.</summary>
    bool Buy(Entity entity, Action<KeyObject, Transport>? purchaseCallback, Action? purchaseFailCallback, Action? maxTransportAmountCallback);

    /// <summary>A trip that the vehicle is on ends unpaid.</summary>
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
        // A vehicle on a trip holds no stand, but needs one to come home to.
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
