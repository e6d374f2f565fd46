namespace Ostrevia.Game;

/// <summary>The steps for when no vehicle of the fleet will do: a popup says where there is one, and offers to go there.</summary>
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
    public Action? AnyInReserve(TransportType type) => OfferReserve(helper.GetBestTransport(Reserved(type)));

    public Action? AnyInWarehouse(TransportType type) => OfferWarehouse(helper.GetTransportFromInventory(model => fleet.GetTransportType(model) == type));

    public Action? AnyInShop(TransportType type) => OfferShop(helper.GetTransportFromShop(type));

    public Action? ForFlightInReserve(Entity flight) =>
        OfferReserve(Reserved(TransportType.Aircraft).FirstOrDefault(aircraft => AbleToFly(flight).Contains(aircraft.KeyObject.Entity)));

    public Action? ForFlightInWarehouse(Entity flight) => OfferWarehouse(inventory.GetStored(AbleToFly(flight).Contains).FirstOrDefault());

    public Action? ForFlightInShop(Entity flight) =>
        OfferShop(AbleToFly(flight).Intersect(db.GetGoodsOf(StorePageType.Aircraft)).FirstOrDefault(model => model.IsAppropriateByPlayerLevel(conditions)));

    public Action? ModelInReserve(Entity model) => OfferReserve(Reserved(model).FirstOrDefault());

    public Action? UpgradableFromGroupInReserve(Entity group) => OfferReserve(group.GetGroup().SelectMany(Reserved).FirstOrDefault(helper.CanUpgrade));

    public Action? FromGroupInWarehouse(Entity group) =>
        OfferWarehouse(group.GetGroup().FirstOrDefault(model => helper.GetTransportFromInventory(stored => stored == model) is not null), "transport");

    /// <summary>Names the group's first vehicle, whether the shop sells it or not.</summary>
    public Action? FromGroupInShop(Entity group) => OfferShop(group.GetGroup().FirstOrDefault(), "transport");

    List<Entity> AbleToFly(Entity flight) => db.AircraftsFlightContainer.GetAircraftsByFlight(flight);

    IEnumerable<Transport> Reserved(TransportType type) => type is not TransportType.None && reserve.IsReserveHangarBuild(type)
        ? reserve.GetPlayerSlots(type).Select(slot => slot.Transport).OfType<Transport>()
        : [];

    IEnumerable<Transport> Reserved(Entity model) => Reserved(fleet.GetTransportType(model)).Where(vehicle => vehicle.KeyObject.Entity == model);

    Action? OfferReserve(Transport? vehicle) => vehicle is not { KeyObject.Entity: var model } ? null : Offer(
        IsAircraft(model) ? "text_no_suitable_plane_reserve" : "text_no_suitable_truck_reserve",
        new(texts.Localize("btn_reserve"), () => messages.SendMessage(new OpenReserveWindowMessage(vehicle.TransportType))),
        $"redirect_{KindOf(model)}_reserve");

    Action? OfferWarehouse(Entity? model, string? kind = null) => model is null ? null : Offer(
        IsAircraft(model) ? "text_no_suitable_plane_storage" : "text_no_suitable_truck_storage",
        new(texts.Localize("btn_to_warehouse"), stores.InWarehouse(model)) { IconRight = GameConst.FORWARD_ARROW_ICON },
        $"redirect_{kind ?? KindOf(model)}_warehouse");

    Action? OfferShop(Entity? model, string? kind = null) => model is null ? null : Offer(
        IsAircraft(model) ? "text_no_suitable_plane_shop" : "text_no_suitable_truck_shop",
        new(texts.Localize("btn_buy"), stores.InShop(model)),
        $"redirect_{kind ?? KindOf(model)}_shop");

    Action Offer(string textKey, AttentionPopupButtonContent go, string analyticName) =>
        () => messages.SendMessage(new TwoButtonsAttentionPopupMessage(texts.Localize(textKey), go, new(), analyticName));

    static bool IsAircraft(Entity model) => model.HasTag(GameConst.AIRCRAFT_TAG_ID);

    static string KindOf(Entity model) => IsAircraft(model) ? "aircraft" : "truck";
}
