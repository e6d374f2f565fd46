namespace Ostrevia.Game;

/// <summary>Decides what a tap on each thing in another player's city does.</summary>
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

    /// <summary>Creates the action for a tap on a parked vehicle. Each vehicle pays once a day.</summary>
    /// <param name="collected">called when the player gets the payment; should make further taps show the vehicle's description</param>
    public VisitClick CreateForTransport(FriendInfo friend, TransportPlacementData vehicle, Action collected)
    {
        var (id, transport) = (friend.IntoPlayerID(), vehicle.TransportData);
        return new(() => toll.Ask(friend, IsThere, Collect));

        bool IsThere() => vehicle.View.Transform.Exists && !clickTransport.IsClicked(id, transport.ID);

        void Collect()
        {
            PayOut(friend, vehicle.GuestTransport, vehicle.View, new VisitTransportClickContext());
            collected();
            clickTransport.ClickTransport(id, transport.ID, vehicle.GuestTransport.Id, parked.GetTransports().Count);
            guestClicks.SendClickInfo(ClickType.Parking, transport.ParkingID!.Value, id.ID);
        }
    }

    /// <summary>Creates the action for a tap on a car or a train. Cars and trains pay the same.</summary>
    public VisitClick CreateForCityVehicle(FriendInfo friend, ClickType type, int vehicleId, MapObject vehicle, Action collected)
    {
        return new(() => toll.Ask(friend, () => vehicle.Transform.Exists, Collect));

        void Collect()
        {
            PayOut(friend, db.GetEntitiesById(GameConst.TRAFFIC_VISIT_TRAIN_ID)!, vehicle, new VisitVehicleClickContext());
            guestClicks.SendClickInfo(type, vehicleId, friend.UidText);
            collected();
        }
    }

    void ShowInfo(Entity thing)
    {
        if (thing.Id is GameConst.SERVICE_TRANSPORT_LOGISTIC || thing.HasTagFromList(GameConst.FESTIVAL_CAMP_TAG, GameConst.OIL_DERRICK_TAG_ID)) return;
        messages.SendMessage(new BuildingInfoWindowMessage(thing, MapObject: null));
    }

    /// <summary>
    /// Takes the price of the visit if today's visit is not paid yet, and pays the reward. Boosts do not raise the reward. Items for which the
    /// player's own city has no room are left out.
    /// </summary>
    void PayOut(FriendInfo friend, Entity source, MapObject from, IFlowContext context)
    {
        toll.Pay(friend, context);
        var rolled = dropRoll.GetDropRoll().RollItems(source.Get<Drop>()!);
        var fitting = rolled.Select(item => item.WithCount(limits.CountFitting(item.GameItem, item.Count))).Where(item => item.Count > 0);
        drops.DropWorld([.. fitting], from.Transform.Position, context);
    }
}
