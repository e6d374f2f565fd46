namespace Ostrevia.Game;

/// <summary>Says what a tap does on each thing in a friend's city.</summary>
public sealed class ClickActionFactory(
    VisitToll toll,
    IClickTransportSystem clickTransport,
    TransportPlacement parked,
    IGuestClicksSystem guestClicks,
    IDropRollService dropRoll,
    IInventoryLimitService limits,
    IDropSystem drops,
    IMessageService messages,
    IDb db)
{
    public VisitClick CreateForBuilding(Entity building) => new(() => ShowInfo(building));

    /// <summary>A parked vehicle pays once a day; after that it tells what it is.</summary>
    public VisitClick CreateForTransport(FriendInfo friend, TransportPlacementData vehicle, Action collected)
    {
        var id = friend.IntoPlayerID();
        var context = new VisitTransportClickContext();
        return new(() => toll.Pass(friend, context, () => vehicle.View.Transform.Exists && !clickTransport.IsClicked(id, vehicle.TransportData.ID), Collect));

        void Collect()
        {
            Pay(vehicle.GuestTransport, vehicle.View, context);
            collected();
            clickTransport.ClickTransport(id, vehicle.TransportData.ID, vehicle.GuestTransport.Id, parked.GetTransports().Count);
            guestClicks.SendClickInfo(ClickType.Parking, vehicle.TransportData.ParkingID!.Value, id.ID);
        }
    }

    /// <summary>Cars and trains pay the same.</summary>
    public VisitClick CreateForCityVehicle(FriendInfo friend, ClickType type, int vehicleId, MapObject vehicle, Action collected)
    {
        var context = new VisitVehicleClickContext();
        return new(() => toll.Pass(friend, context, () => vehicle.Transform.Exists, Collect));

        void Collect()
        {
            Pay(db.GetEntitiesById(GameConst.TRAFFIC_VISIT_TRAIN_ID)!, vehicle, context);
            guestClicks.SendClickInfo(type, vehicleId, friend.UidText);
            collected();
        }
    }

    void ShowInfo(Entity thing)
    {
        if (thing.Id is GameConst.SERVICE_TRANSPORT_LOGISTIC || thing.HasTagFromList(GameConst.FESTIVAL_CAMP_TAG, GameConst.OIL_DERRICK_TAG_ID)) return;
        messages.SendMessage(new BuildingInfoWindowMessage(thing, MapObject: null));
    }

    /// <summary>Boosts do not count here; what the own city has no room for is left out.</summary>
    void Pay(Entity source, MapObject from, IFlowContext context)
    {
        List<DropItem> kept = [];
        foreach (var item in dropRoll.GetDropRoll().RollItems(source.Get<Drop>()!))
        {
            int count = item.Count;
            if (!limits.FilterConstrainedItems(item.GameItem, ref count) && count > 0) kept.Add(new() { GameItem = item.GameItem, Count = count });
        }

        drops.DropWorld(kept, from.Transform.Position, context);
    }
}
