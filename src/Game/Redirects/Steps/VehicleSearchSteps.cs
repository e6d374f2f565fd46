/*
 * Picks one vehicle or model from the reserve, the warehouse or the shop and hands it to
 * OfferReserve, OfferWarehouse or OfferShop, which return null when there is nothing to offer.
 * Callers can therefore chain the steps with ?? and choose the order of the places themselves. A
 * returned Redirect has shown nothing yet: its Go action sends the popup, and the popup's button
 * leads on. Warehouse and shop offers wrap a way from StoreSteps, which decides whether the model
 * is stored or sold.
 */
using static Ostrevia.Game.Nearness;

namespace Ostrevia.Game;

/// <summary>
/// The steps of "show me" for a fleet without a suitable vehicle. A popup says where the player can get such a vehicle, and offers to lead him
/// there.
/// </summary>
public sealed class VehicleSearchSteps(
    StoreSteps stores,
    IRedirectHelper helper,
    IDb db,
    ITransportSystem fleet,
    ITransportReserveSystem reserve,
    IInventoryService inventory,
    IGameConditionsService conditions,
    IMessageService messages,
    ILocalizationService texts)
{
    public Redirect? AnyInReserve(TransportType type) => OfferReserve(helper.GetBestTransport(Reserved(type)));

    public Redirect? AnyInWarehouse(TransportType type) => OfferWarehouse(helper.GetTransportFromInventory(model => fleet.GetTransportType(model) == type));

    /// <summary>
    /// Offers the best vehicle that the player's level allows. While his level allows none, a popup names the level that he needs.
    /// </summary>
    public Redirect? AnyInShop(TransportType type) => OfferShop(helper.GetTransportFromShop(type)) ?? NameLevel(db.GetVehiclesOf(type));

    public Redirect? ForFlightInReserve(Entity flight) =>
        OfferReserve(Reserved(TransportType.Aircraft).FirstOrDefault(aircraft => AbleToFly(flight).Contains(aircraft.KeyObject.Entity)));

    public Redirect? ForFlightInWarehouse(Entity flight) => OfferWarehouse(inventory.GetStored(AbleToFly(flight).Contains).FirstOrDefault());

    /// <summary>Offers the first aircraft for a flight that the player's level allows.</summary>
    public Redirect? ForFlightInShop(Entity flight) => OfferShop(
        AbleToFly(flight).Intersect(db.GetVehiclesOf(TransportType.Aircraft)).FirstOrDefault(model => model.IsAppropriateByPlayerLevel(conditions)));

    public Redirect? ModelInReserve(Entity model) => OfferReserve(Reserved(model).FirstOrDefault());

    public Redirect? UpgradableInReserve(TransportType type) => OfferReserve(Reserved(type).FirstOrDefault(helper.CanUpgrade));

    /// <summary>
    /// The order of the group decides: an upgradable vehicle of an earlier model wins over those of
    /// later models.
    /// </summary>
    public Redirect? UpgradableFromGroupInReserve(Entity group) => OfferReserve(group.GetGroup().SelectMany(Reserved).FirstOrDefault(helper.CanUpgrade));

    public Redirect? FromGroupInWarehouse(Entity group) =>
        OfferWarehouse(group.GetGroup().FirstOrDefault(model => helper.GetTransportFromInventory(stored => stored == model) is not null), "transport");

    /// <summary>
    /// Tries the group's first model alone, so the result is null if the shop does not sell that
    /// one.
    /// </summary>
    public Redirect? FromGroupInShop(Entity group) => OfferShop(group.GetGroup().FirstOrDefault(), "transport");

    Redirect? NameLevel(IEnumerable<Entity> models)
    {
        // Needs at least one model, because Min throws on an empty sequence of numbers.
        int level = models.Min(model => model.GetOpeningLevel());
        return new(Locked, () => messages.TellNeededLevel(texts, level), OpensAt: level);
    }

    List<Entity> AbleToFly(Entity flight) => db.AircraftsFlightContainer.GetAircraftsByFlight(flight);

    /// <summary>
    /// Empty for None and while the reserve for this type is not built, so the steps that search
    /// here then find nothing.
    /// </summary>
    IEnumerable<Transport> Reserved(TransportType type) => type is not TransportType.None && reserve.IsReserveHangarBuild(type)
        ? reserve.GetVehicles(type)
        : [];

    IEnumerable<Transport> Reserved(Entity model) => Reserved(fleet.GetTransportType(model)).Where(vehicle => vehicle.KeyObject.Entity == model);

    /// <summary>
    /// The vehicle only selects the text, the analytic name and the type; the button opens the
    /// reserve for that type, not at this vehicle.
    /// </summary>
    Redirect? OfferReserve(Transport? vehicle) => vehicle is not { KeyObject.Entity: var model } ? null : new(Startable, Offer(
        IsAircraft(model) ? GameConst.KEY_NO_SUITABLE_PLANE_RESERVE : GameConst.KEY_NO_SUITABLE_TRUCK_RESERVE,
        new(texts.Localize(GameConst.BTN_RESERVE), () => messages.SendMessage(new OpenReserveWindowMessage(vehicle.TransportType))),
        $"redirect_{KindOf(model)}_reserve"));

    /// <summary>
    /// A null model gives no way, so the model is not null further on. The kind replaces the
    /// model's own in the analytic name: "transport" gives "redirect_transport_warehouse".
    /// </summary>
    Redirect? OfferWarehouse(Entity? model, string? kind = null) => stores.InWarehouse(model) is not { } way ? null : new(Startable, Offer(
        IsAircraft(model!) ? GameConst.KEY_NO_SUITABLE_PLANE_STORAGE : GameConst.KEY_NO_SUITABLE_TRUCK_STORAGE,
        new(texts.Localize("btn_to_warehouse"), way.Go) { IconRight = GameConst.FORWARD_ARROW_ICON },
        $"redirect_{kind ?? KindOf(model!)}_warehouse"));

    /// <summary>
    /// Replaces only Go and keeps the nearness and the rest of the way from InShop. The button runs
    /// the former Go, read before the replacement.
    /// </summary>
    Redirect? OfferShop(Entity? model, string? kind = null) => stores.InShop(model) is not { } way ? null : way with
    {
        Go = Offer(
            IsAircraft(model!) ? GameConst.KEY_NO_SUITABLE_PLANE_SHOP : GameConst.KEY_NO_SUITABLE_TRUCK_SHOP,
            new(texts.Localize(GameConst.BTN_BUY), way.Go),
            $"redirect_{kind ?? KindOf(model!)}_shop"),
    };

    /// <summary>
    /// The popup's text is localized when the action runs, but the button's caption already when
    /// the caller builds it.
    /// </summary>
    Action Offer(string textKey, AttentionPopupButtonContent go, string analyticName) =>
        () => messages.SendMessage(new TwoButtonsAttentionPopupMessage(texts.Localize(textKey), go, new(), analyticName));

    static bool IsAircraft(Entity model) => model.HasTag(GameConst.AIRCRAFT_TAG_ID);

    /// <summary>
    /// Whatever lacks the aircraft tag counts as a truck.
    /// </summary>
    static string KindOf(Entity model) => IsAircraft(model) ? "aircraft" : "truck";
}
