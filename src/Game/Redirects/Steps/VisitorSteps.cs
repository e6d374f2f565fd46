using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>The steps that lead to vehicles which come by themselves: guest aircraft and delivery trucks.</summary>
public sealed class VisitorSteps(
    BuildingSteps buildings,
    IRedirectHelper helper,
    IDb db,
    IMapObjectSystem map,
    IKeyObjectManager keyObjects,
    IIdleTruckSystem deliveries,
    IGuestAircraftService guests)
{
    public Action? GuestAircraftOnStand() => buildings.TraceMarkArrow(Guests(GuestAircraftState.Parked).FirstOrDefault());

    public Action? LandingGuestAircraft() => buildings.Follow(Guests(GuestAircraftState.InLandingProcess).FirstOrDefault(helper.CanFollow));

    public Action? Radar() => buildings.TraceMarkArrow(map.FindByTag(RADAR_TAG_ID).FirstOrDefault());

    /// <summary>Follows the truck that brings the item, or shows the logistics building while it is not out or its delivery waits.</summary>
    /// <param name="build">leads to building what the truck serves</param>
    public Action? ItemFromIdleTruck(Entity item, Func<Entity, Action?> build)
    {
        if (db.GetEntitiesByTagId(ORDER_TRUCK_TAG_ID).Find(each => each.Yields(item)) is not { } truck) return null;
        if (db.GetEntitiesByTagId(COMMERCIAL_CONTRACT_BUILDING_TAG_ID).Find(IsServed) is not { } served) return null;
        if (helper.GetFinishedBuilding(map.FindByEntityId(served.Id)) is null) return build(served);
        if (helper.GetFinishedBuilding(map.FindByTag(SERVICE_TRANSPORT_LOGISTIC_TAG)) is not { } logistics) return null;

        var onTheRoad = deliveries.HasGift(truck) ? null : keyObjects.Where(thing => thing.Entity == truck).Find(helper.CanFollow);
        return buildings.Follow(onTheRoad) ?? buildings.TraceMarkArrow(logistics);

        bool IsServed(Entity building) => building.Get<TruckIdleMetaBeh>() is { } trucks && trucks.Items.Exists(line => line.GameItem == truck);
    }

    IEnumerable<KeyObject> Guests(GuestAircraftState state) =>
        guests.AcceptedAircrafts.Where(guest => guest.State.Value == state).Select(guest => guest.KeyObject).OfType<KeyObject>();
}
