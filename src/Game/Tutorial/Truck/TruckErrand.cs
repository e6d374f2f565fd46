using System.Numerics;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Knows the land, the restaurant and the truck of the truck tutorial, and what the player can do with them at the moment.</summary>
public sealed class TruckErrand(
    ServiceContainer service,
    ITransportSystem fleet,
    ITruckTenderService tenders,
    ITransportRepairAndDamageController repairs,
    IBureauSystem bureau,
    CargoRoom cargo,
    IRoadsService roads,
    ITileMap<MapObject> map)
{
    public const int TRUCK_ID = 100, TENDER_ID = 118;

    /// <summary>
    /// A tile of the block that the player gets for free. Null until the block was chosen, and when no block along the main road is left.
    /// </summary>
    public Tile? Land { get; private set; }

    public Transport? Truck { get; private set; }

    public KeyObject? Restaurant => service.MapObjectSystem.FindByEntityId(ITALIAN_RESTAURANT).FirstOrDefault();

    /// <summary>Whether the restaurant has an order. It has no order when there was no place for the restaurant beside a road.</summary>
    public bool HasOrder => Order is not null;

    public bool CanCompleteOrder => bureau.CanCompleteOrder(Order);

    /// <summary>The truck's stand. Null while the truck is away.</summary>
    public KeyObject? Stand =>
        Truck is not null && service.ParkingSystem.FindParkingWithTransport(Truck.KeyObject) is { Booking: false } stand ? stand.KeyObject : null;

    /// <summary>The truck's trip for tomatoes. Null while the truck does nothing, or is on another trip.</summary>
    public IContract? Trip => Truck is not null && tenders.GetTender(Truck.KeyObject) == Tender ? Truck.Contract.Value : null;

    /// <summary>Whether the truck can leave for tomatoes at once, without any popup before.</summary>
    public bool CanSendTruck =>
        HasOrder
        && Truck is { IsFree: true } truck
        && Tender is { IsOpen: true } tender
        && repairs.CheckEnoughTransportHealth(truck, tender.TenderEntity.Get<RepairAndDamage>())
        && service.InventoryService.CanTakeItems(TransportTools.GetRequirementItems(truck, tender.TenderEntity))
        && cargo.Fits(truck, tender);

    /// <summary>Whether the player can end the trip: either its time is over, or he has enough diesel to end it at once.</summary>
    public bool CanEndTrip => Trip is { } trip && (trip.IsCompleted() || trip.GetContractComponent<IAccelerateContractComponent>()?.CanAccelerate() is true);

    BureauOrderSlot? Order => Restaurant is { } restaurant ? bureau.GetSlot(restaurant) : null;

    TruckTender? Tender => tenders.FindTender(TENDER_ID);

    /// <summary>
    /// Chooses the land for the restaurant: the next block along the main road. If that block has no room beside a road, chooses the nearest
    /// block that has.
    /// </summary>
    public Expansion ChooseLand()
    {
        service.ExpansionsSystem.TryGetUpExpansionForBuying(out var tile);
        var next = new Expansion(Expansion.BlockOf(tile));
        var others = service.ExpansionsSystem.GetPurchasableExpansions().OrderBy(block => Vector3.Distance(block.Centre, next.Centre));
        var chosen = others.Prepend(next).FirstOrDefault(HasRoomAtRoad) ?? next;
        Land = chosen.Min;
        return chosen;
    }

    /// <summary>Chooses a truck, if possible one that does nothing. A player without trucks gets a truck as a gift.</summary>
    public void ChooseTruck()
    {
        Truck = fleet.GetTransports(TransportType.Truck).OrderByDescending(truck => truck.IsFree).FirstOrDefault();
        if (Truck is null) service.TransportSeller.Buy(service.GetEntity(TRUCK_ID), (_, truck) => Truck = truck, null, null);
    }

    bool HasRoomAtRoad(Expansion block)
    {
        var restaurant = service.GetEntity(ITALIAN_RESTAURANT).Get<Building>()!;
        return service.ExpansionsSystem.GetTiles(block)
            .Select(corner => new Footprint(corner, Orientation.NoTurn, (restaurant.Width, restaurant.Length)))
            .Any(ground => roads.LeadsTo(ground) && IsFree(ground, block));
    }

    bool IsFree(Footprint ground, Expansion block)
    {
        foreach (var tile in ground)
            if (Expansion.BlockOf(tile) != block.BaseTile || map.GetContent(tile, out _)) return false;
        return true;
    }
}
