/*
 * Tells the player that no stand or runway is available and offers to show him a building that
 * helps. For a stand, the remedies are tried in a fixed order: a stand not built yet, then an
 * upgrade of the control building, then, for aircraft only, a stand that is occupied; a plain
 * message is the last resort. Questions go out through Ask, and accepting one usually ends in
 * PointAt, which moves the camera, marks the building and runs the caller's callback. Nothing is
 * remembered between calls.
 */
namespace Ostrevia.Game;

public sealed class ParkingPopupSystem(
    IParkingSystem stands,
    ITraceableService camera,
    IMapObjectSystem map,
    IMarkerSystem markers,
    IMessageService messages,
    ILocalizationService texts,
    IRunwaysSystem runways) : IParkingPopupSystem
{
    const string NoFreeStand = "no_free_stand", NoFreeRunway = "text_no_free_runway";
    const string AircraftStandIcon = "Images/i71[i71]", TruckStandIcon = "Images/i104[i104]";

    /// <summary>
    /// Other transport types get no popup, and their callback is not run.
    /// </summary>
    public void ShowPopupNoFreeStand(TransportType type, Action? callback = null)
    {
        if (type is TransportType.Truck) ShowPopupTruckNoFreeStand(callback);
        else if (type is TransportType.Aircraft) ShowPopupAircraftNoFreeStand(callback);
    }

    public void ShowPopupTruckNoFreeStand(Action? callback = null)
    {
        // The first attempt that sends a popup ends the search, so the player never gets two. The
        // plain message below does not run the callback.
        if (TryShowUnbuiltParking(TransportType.Truck, callback) || TryShowUpgradeControlTower(TransportType.Truck, callback)) return;
        messages.SendMessage(new OkPopupKeyMessage(GameConst.KEY_NO_FREE_TRUCK_STAND, NoFreeStand, TruckStandIcon));
    }

    public void ShowPopupAircraftNoFreeStand(Action? callback = null)
    {
        if (TryShowUnbuiltParking(TransportType.Aircraft, callback) || TryShowUpgradeControlTower(TransportType.Aircraft, callback)) return;

        // The fleet can be full while all its aircraft are in the air. There is then no occupied stand to show.
        if (FindHeld(stands.GetParkingsByTransportType(TransportType.Aircraft)) is { } stand)
            Ask(texts.Localize("text_no_free_stand_queue"), NoFreeStand, AircraftStandIcon, () => PointAt(stand.KeyObject, callback));
        else messages.SendMessage(new OkPopupKeyMessage(GameConst.KEY_NO_FREE_AIRCRAFT_STAND, NoFreeStand, AircraftStandIcon));
    }

    /// <summary>
    /// Asks nothing: the camera moves and the callback runs at once, before the message is sent. If
    /// no stand holds an aircraft, neither the message nor the callback follows.
    /// </summary>
    public void ShowPopupNoStandWithOrlena(string text, Action? callback = null)
    {
        if (FindHeld(stands.Parkings) is not { } stand) return;
        PointAt(stand.KeyObject, callback);
        messages.SendMessage(new OkPopupKeyMessage(text));
    }

    /// <summary>
    /// The runway is looked up when the player accepts, not when the popup is sent. If none suits
    /// the aircraft, the camera stays put but the callback still runs.
    /// </summary>
    public void ShowPopupNoFreeRunway(Entity aircraftEntity, Action? callback = null) => Ask(
        texts.Localize(NoFreeRunway),
        NoFreeRunway,
        NewAttentionPopupModel.AttentionIcon,
        () => PointAt(runways.GetLastPotentialRunwayForAircraft(aircraftEntity)?.KeyObject, callback),
        declineKey: GameConst.BTN_OK);

    /// <summary>
    /// Takes the first match in the given order. Empty stands and those with a vehicle of another
    /// kind, such as a truck, are passed over.
    /// </summary>
    static ParkingObject? FindHeld(IEnumerable<ParkingObject> among) => among.FirstOrDefault(stand =>
        stand.Transport is { Entity: var vehicle } && vehicle.HasTagFromList(GameConst.AIRCRAFT_TAG_ID, GameConst.GUEST_AIRCRAFT_TAG_ID));

    /// <summary>
    /// True means that a popup has been sent, not that the player has accepted it.
    /// </summary>
    bool TryShowUnbuiltParking(TransportType type, Action? callback)
    {
        if (!stands.TryGetNextUnbuiltParking(type, out var entity)) return false;
        Ask(texts.GetNoFreeStandLocalizedKey(type), NoFreeStand, type is TransportType.Aircraft ? AircraftStandIcon : TruckStandIcon, () =>
        {
            // Looked up on acceptance. The callback runs only if the building is found on the map.
            if (map.FindByEntityId(entity.Id).FirstOrDefault() is { } site) PointAt(site, callback);
        });
        return true;
    }

    bool TryShowUpgradeControlTower(TransportType type, Action? callback)
    {
        if (!stands.CanUpgradeControlBuilding(type)) return false;
        Ask(texts.GetNotEnoughControlBuildingLevelLocalizedKey(type), "not_enough_control_building", NewAttentionPopupModel.AttentionIcon, () =>
        {
            int tag = type is TransportType.Aircraft ? GameConst.CONTROL_TOWER_TAG_ID : GameConst.CARGO_TERMINAL_TAG_ID;

            // The callback closes the window that has asked for a stand. It is called before the shop opens, since that window may be the shop
            // itself.
            callback?.Invoke();
            messages.SendMessage(new ShowShopEntityByTagMessage(tag));
        });
        return true;
    }

    /// <summary>
    /// The text is passed on as it is, while declineKey is localized here. The decline button gets
    /// a label only, so declining does not run showMe or the callback in it.
    /// </summary>
    void Ask(string text, string analyticWindowName, string icon, Action showMe, string declineKey = GameConst.BTN_CANCEL) =>
        messages.SendMessage(new TwoButtonsAttentionPopupMessage(
            text,
            AttentionPopupButtonContent.ShowMe(texts, showMe),
            new(texts.Localize(declineKey)),
            analyticWindowName,
            icon));

    /// <summary>
    /// A null building skips the camera and the marker, but not the callback.
    /// </summary>
    void PointAt(KeyObject? building, Action? callback)
    {
        if (building is not null)
        {
            camera.TraceThis(building);
            markers.MarkKeyObject(building);
        }

        callback?.Invoke();
    }
}

public static class ParkingPopupSystemRegistrator
{
    public static void AddParkingPopupSystem(this ServicesSystem services) => services.Add<IParkingPopupSystem, ParkingPopupSystem>();
}
