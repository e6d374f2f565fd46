using static Ostrevia.Game.GameConst;
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>Steps that lead to vehicles which come by themselves: guest aircraft and delivery trucks.</summary>
public sealed class VisitorSteps(
    BuildingSteps buildings,
    IRedirectHelper helper,
    IDb db,
    IMapObjectSystem map,
    IKeyObjectManager keyObjects,
    IIdleTruckSystem deliveries,
    IGuestAircraftService guests,
    IMessageService messages)
{
    /// <param name="kind">null for any kind of guest</param>
    public Redirect? GuestAircraftOnStand(Entity? kind = null) => buildings.PointAt(Guests(GuestAircraftState.Parked, kind).FirstOrDefault(), Ready);

    public Redirect? LandingGuestAircraft(Entity? kind = null) =>
        buildings.Follow(Guests(GuestAircraftState.InLandingProcess, kind).FirstOrDefault(helper.CanFollow), Startable);

    /// <summary>
    /// Shows the radar, where the player accepts guests. If the radar lists no guest of the wanted kind, the way counts as further away.
    /// </summary>
    public Redirect? Radar(Entity? kind = null) => buildings.PointAt(
        map.FindByTag(RADAR_TAG_ID).FirstOrDefault(),
        guests.GuestAircrafts.Any(slot => IsOf(slot.Value, kind)) ? Startable : Later);

    /// <summary>
    /// Follows the delivery truck that brings an item. If the gift can already be collected, or the truck is not on its way, the player sees
    /// the unloading station instead.
    /// </summary>
    /// <param name="build">
    /// leads to the construction of the restaurant that the truck serves; needed while the city does not have this restaurant
    /// </param>
    public Redirect? ItemFromIdleTruck(Entity item, Func<Entity, Redirect?> build)
    {
        if (db.GetEntitiesByTagId(ORDER_TRUCK_TAG_ID).Find(each => each.Yields(item)) is not { } truck) return null;
        if (db.GetEntitiesByTagId(COMMERCIAL_CONTRACT_BUILDING_TAG_ID).Find(IsServed) is not { } served) return null;
        if (helper.GetFinishedBuilding(map.FindByEntityId(served.Id)) is null) return build(served);
        if (helper.GetFinishedBuilding(map.FindByTag(SERVICE_TRANSPORT_LOGISTIC_TAG)) is not { } logistics) return null;
        if (deliveries.HasGift(truck)) return buildings.PointAt(logistics, Ready);

        var onTheRoad = keyObjects.Where(thing => thing.Entity == truck).Find(helper.CanFollow);
        return buildings.Follow(onTheRoad, Startable) ?? buildings.PointAt(logistics, Startable);

        bool IsServed(Entity building) => building.Get<TruckIdleMetaBeh>() is { } trucks && trucks.Items.Exists(line => line.GameItem == truck);
    }

    // Nothing in the game uses the two methods below.

    /// <summary>Opens the window in which the player accepts guests.</summary>
    public Redirect GuestAircraftWindow() => new(Startable, guests.OpenWindow);

    /// <summary>Tells the player that ways to cars do not exist yet.</summary>
    public Redirect CarOnMap() => new(Closed, () => messages.SendMessage(new OkPopupKeyMessage(KEY_COMING_SOON, "coming_soon")));

    static bool IsOf(GuestAircraft? guest, Entity? kind) => guest is not null && (kind is null || guest.AircraftEntity == kind);

    IEnumerable<KeyObject> Guests(GuestAircraftState state, Entity? kind) =>
        guests.AcceptedAircrafts.Where(guest => guest.State.Value == state && IsOf(guest, kind)).Select(guest => guest.KeyObject).OfType<KeyObject>();
}
