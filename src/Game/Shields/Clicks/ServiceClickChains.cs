namespace Ostrevia.Game;

/// <summary>Opens the windows that belong to certain buildings, such as the profile for the city hall.</summary>
public sealed class ServiceClickChains(
    IMessageService messages,
    IComponentsService components,
    IMapObjectSystem mapObjectSystem,
    IOilRefineryWindowService refineryWindow,
    ITransportReserveSystem reserve)
{
    public bool ShowProfile(KeyObject cityHall) => messages.Answer(new ProfileWindowMessage());

    public bool ShowFlights(KeyObject terminal) => messages.Answer(new OpenSelectFlightWindowMessage());

    public bool ShowHangar(KeyObject building) => messages.Answer(new OpenFlightWindowMessage());

    public bool ShowGarage(KeyObject building) => messages.Answer(new OpenTruckContractWindowMessage());

    public bool ShowGuestAircraft(KeyObject building) => messages.Answer(new OpenGuestAircraftWindowMessage());

    public bool ShowCargoStorage(KeyObject storage) => messages.Answer(new OpenCargoStorageWindowMessage(storage));

    public bool ShowReserveHangar(KeyObject hangar) => ShowReserve(TransportType.Aircraft);

    public bool ShowReserveGarage(KeyObject garage) => ShowReserve(TransportType.Truck);

    public bool ShowOrder(KeyObject restaurant) =>
        AskForRoad(restaurant) || messages.Answer(new OpenCommercialContractBuildingWindowMessage(restaurant));

    public bool ShowManufacturing(KeyObject factory) => ShowProduction<ManufacturingComponent>(factory, production => production.OpenWindow());

    public bool ShowPassengerConversion(KeyObject school) => ShowProduction<PassengerConversionComponent>(school, production => production.OpenWindow());

    public bool ShowIdleProduction(KeyObject plant) => ShowProduction<IdleGenerationComponent>(plant, production => production.OpenWindow());

    public bool ShowOilRefinery(KeyObject refinery)
    {
        refineryWindow.ShowWindow(refinery);
        return true;
    }

    public bool ShowRefineryOfDerrick(KeyObject derrick) =>
        mapObjectSystem.FindByTag(GameConst.OIL_REFINERY_TAG_ID).FirstOrDefault() is { } refinery && ShowOilRefinery(refinery);

    bool ShowReserve(TransportType type) => reserve.IsReserveHangarBuild(type) && messages.Answer(new OpenReserveWindowMessage(type));

    /// <summary>
    /// Opens the window of a building's production. If no road leads to the building, the player can build a road instead. False while the
    /// building is being built or upgraded: another answer to the tap is then tried.
    /// </summary>
    bool ShowProduction<T>(KeyObject building, Action<T> openWindow) where T : class, IComponent
    {
        if (!components.TryGetActiveComponent<T>(building, out var production)) return false;
        if (!AskForRoad(building)) openWindow(production);
        return true;
    }

    bool AskForRoad(KeyObject building) =>
        components.HasActiveComponent<FreezeOnRoadMissingComponent>(building) && messages.Answer(new StartCityEditorRoadBuilding(building.MapObject));
}
