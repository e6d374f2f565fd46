/*
 * Sells a building for its CoinRefund, paid into the inventory as the item GameConst.SOFT_ID. A
 * building in the city goes through TrySell, which pays, raises OnSell and then announces the
 * removal; one in the warehouse goes through TrySellFromWarehouse. TrySell does not touch the tile
 * map: MoveBuilder and BuildingInfoContainer free the tiles before they call it.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ostrevia.Game;

/// <summary>Sells buildings of the city and of the warehouse.</summary>
public interface ICityBuilderSeller
{
    event Action<KeyObject> OnSell;
    event Action<Entity> OnSellFromWarehouse;

    bool CanSell([NotNullWhen(true)] MapObject? mapObject);
    bool TrySell(MapObject mapObject);
    bool TrySellFromWarehouse(Entity entity);
    int GetPrice(MapObject? mapObject);
}

public sealed class BuildingSeller(IInventoryService inventory, IDb db, IMapObjectDispatcher dispatcher, IDropViewService dropViewService) : ICityBuilderSeller
{
    public event Action<KeyObject>? OnSell;
    public event Action<Entity>? OnSellFromWarehouse;

    public bool CanSell([NotNullWhen(true)] MapObject? mapObject) =>
        mapObject?.KeyObject is { MapObject: not null } building && building.Entity.Get<Building>() is { CanBeSold: true };

    public bool TrySell(MapObject mapObject)
    {
        if (!CanSell(mapObject)) return false;
        var building = mapObject.KeyObject!;
        int refund = Refund(building.Entity, new SellBuildingContext(building.Id, building.Entity.Id));
        // The visual centre is read before the removal is announced; a refund of 0 shows no coins.
        if (refund > 0) dropViewService.WorldDrop(mapObject.GetVisualCenter(), Coins(refund));
        OnSell.CallEach(building);
        dispatcher.DispatchMapObjectRemoved(mapObject);
        return true;
    }

    public bool TrySellFromWarehouse(Entity entity)
    {
        // The building is taken before it is paid for, so that two quick clicks sell it only once.
        if (entity.Get<Building>() is not { CanBeSold: true }) return false;
        if (!inventory.TryTakeItem(entity, 1, new SellFromWarehouseContext(entity.Id))) return false;
        OnSellFromWarehouse.CallEach(entity);
        int refund = Refund(entity, new SellFromWarehouseContext(GameConst.SOFT_ID));
        if (refund > 0) dropViewService.WindowDrop(Coins(refund));
        return true;
    }

    /// <summary>
    /// Gives 0 for null or for an entity without Building. CanBeSold is not asked, so a price above
    /// 0 does not mean that the building can be sold.
    /// </summary>
    public int GetPrice(MapObject? mapObject) => mapObject?.KeyObject?.Entity.Get<Building>()?.CoinRefund ?? 0;

    /// <summary>
    /// The entity must have Building, which both callers have checked together with CanBeSold.
    /// </summary>
    int Refund(Entity building, IFlowContext context)
    {
        int refund = building.Get<Building>()!.CoinRefund;
        inventory.AddItem(db.GetEntitiesById(GameConst.SOFT_ID)!, refund, context);
        return refund;
    }

    List<IDropInfo> Coins(int count) => ListItemExtension.ConvertToListDropInfo(db.GetEntitiesById(GameConst.SOFT_ID)!, count);
}
