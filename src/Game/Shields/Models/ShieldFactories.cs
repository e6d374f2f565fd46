using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Decides which plates an object has. Shields are made from loading on, so the constructor of a component may ask for any service.
/// </summary>
public sealed class ShieldFactories(ServicesSystem services, IComponentsService components, IShieldFilterService filter, BuildingClickChains chains)
{
    static readonly int[] UpgradableTags =
    [
        RUNWAY_TAG_ID, CONTROL_TOWER_TAG_ID, PARKING_TAG_ID, OIL_REFINERY_TAG_ID, BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, BUS_STATION_TAG_ID, TAX_OFFICE_TAG_ID,
    ];

    /// <summary>The first rule that fits holds. Of the components of one plate, the last that has something to show wins.</summary>
    public ShieldModel? Create(KeyObject owner)
    {
        if (Is(EVENT_BUILDING_TAG)) return Pair(Upgrade(chains.ShowBuildingInfo), [Road(), .. Timer<ConstructionComponent>()]);
        if (GuestClickShieldComponent.IsStand(owner)) return Single([services.New<ParkingShieldComponent>(owner), Visitor()]);
        if (Is(RESERVE_GARAGE_TAG_ID, RESERVE_HANGAR_TAG_ID)) return Pair(Upgrade(), [Special(ShieldIcons.Reserve)]);
        if (Is(CITY_HALL_TAG_ID)) return Pair(Upgrade(), [AfterFirstTutorial(services.New<CityHallShieldComponent>())]);
        if (Is(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)) return Single([services.New<BureauShieldComponent>(owner), Road(), .. Site()]);
        if (Has<ManufacturingComponent>() is { } factory)
            return Single([AfterFirstTutorial(services.New<ManufacturingShieldComponent>(factory)), Road(), .. Site()]);
        if (Is(CARGO_STORAGE_TAG_ID)) return Single([Special(ShieldIcons.Warehouse), .. Upgrade()]);
        if (Is(CARGO_TERMINAL_TAG_ID)) return Pair(Upgrade(), [Special(ShieldIcons.Truck)]);
        if (Is(RADAR_TAG_ID)) return Single([Plain(ShieldIcons.Radar)]);
        if (owner.Entity.Id is OPERATIVE_HANGAR_LEVEL_0_ID) return Single(Upgrade());
        if (Is(OPERATIVE_TAG_ID)) return Pair(Upgrade(), [Plain(ShieldIcons.SendAircraft)]);
        if (Is(RESIDENTIAL_TAG_ID, CITIZEN_PRODUCTION_BUILDING_TAG_ID)) return Single([services.New<BusStopComponent>(), Road(), .. Site()]);
        if (Is(COMMERCIAL_TAG_ID)) return Single([Road(), .. Site()]);
        if (Is(TERMINAL_TAG_ID)) return Pair(Upgrade(), [services.New<TerminalComponent>()]);
        if (Is(UpgradableTags)) return Single([.. Upgrade(), Road()]);
        if (Is(TERMINAL_SECTION_TAG_ID)) return Single(Upgrade(chains.OfferSection));
        if (Is(SERVICE_TRANSPORT_LOGISTIC_TAG)) return Single(Upgrade());
        if (Has<IdleGenerationComponent>() is { } production) return Single([new IdleGenerationShieldComponent(production), .. Site()]);
        if (Is(IDLE_PRODUCTION_TAG_ID)) return Single(Upgrade());
        if (Has<GenerationSlotsComponent>() is { } slots) return Single([new GenerationSlotsShieldComponent(slots), Road(), .. Site()]);
        if (Has<GenerationComponent>() is { } generation) return Single([new GenerationShieldComponent(generation), Road(), .. Site()]);
        if (Is(BUS_STOP_TAG_ID)) return new(owner, filter, Passengers(), Circle([Road(), .. Site()])) { ShowsOneAtATime = true };
        if (Is(SERVICE_TRANSPORT_CONTAINER_TAG)) return new(owner, filter, Circle([services.New<ContainerShieldComponent>(owner)])) { IsMoving = true };
        if (Is(ORDER_TRUCK_TAG_ID)) return new(owner, filter, Circle([services.New<IdleTruckShieldComponent>(owner)])) { IsMoving = true };
        if (Is(CITY_BUS_TAG_ID)) return new(owner, filter, Passengers()) { IsMoving = true };
        if (Is(BANK_COLLECTOR_CAR_TAG_ID)) return new(owner, filter, Money()) { IsMoving = true };
        if (Is(TRAFFIC_CAR_TAG_ID, TRAFFIC_TRAIN_TAG_ID)) return new(owner, filter, Circle([Visitor()])) { IsMoving = true };

        // Last, since most of the above are constructed, too.
        return Site() is { Length: > 0 } site ? Single(site) : null;

        bool Is(params ReadOnlySpan<int> tags) => owner.Entity.HasTagFromList(tags);
        T? Has<T>() where T : class => components.GetComponent<T>(owner);

        ShieldModel Single(ShieldModelComponent[] plate) => new(owner, filter, Circle(plate));
        ShieldModel Pair(ShieldModelComponent[] left, ShieldModelComponent[] right) => new(owner, filter, Circle(left), Circle(right));
        ShieldDescription Passengers() => new(ShieldType.ListCitizenRectangle, [services.New<PassengersShieldComponent>(owner)]);
        ShieldDescription Money() => new(ShieldType.Rectangle, [services.New<BankCollectorCarShieldComponent>(owner)]);

        ShieldModelComponent Visitor() => services.New<GuestClickShieldComponent>(owner);
        ShieldModelComponent Road() => services.New<RoadShieldComponent>(owner);
        ShieldModelComponent Plain(string icon) => services.New<DefaultClickShieldComponent>(icon, owner);
        ShieldModelComponent Special(string icon) => services.New<SpecialBuildingShieldComponent>(icon, owner);
        ShieldModelComponent[] Site() => [.. Timer<UpgradeBuildingComponent>(), .. Timer<ConstructionComponent>()];
        ShieldModelComponent[] Timer<T>() where T : SiteComponent =>
            Has<T>() is { } work ? [AfterFirstTutorial(services.New<ConstructionShieldComponent>(work))] : [];
        ShieldModelComponent[] Upgrade(ClickChain? tap = null) => CreateUpgrade(owner, tap ?? chains.Upgrade);
    }

    static ShieldDescription Circle(ShieldModelComponent[] components) => new(ShieldType.Circle, components);

    static ShieldModelComponent AfterFirstTutorial(ShieldModelComponent component)
    {
        component.WaitsForFirstTutorial = true;
        return component;
    }

    /// <summary>The offer of the next level, and the timer while that is built.</summary>
    ShieldModelComponent[] CreateUpgrade(KeyObject building, ClickChain tap)
    {
        if (components.GetComponent<UpgradeBuildingComponent>(building) is not { } upgrade) return [];
        Action offer = () => tap(building);
        ShieldModelComponent[] plate = [services.New<UpgradeShieldComponent>(upgrade, offer), services.New<ConstructionShieldComponent>(upgrade)];
        bool waits = building.Entity.Id is RIGHT_CONSTRUCTION_RUNWAY_ID || building.Entity.HasTag(TERMINAL_SECTION_TAG_ID);
        return waits ? [.. plate.Select(AfterFirstTutorial)] : plate;
    }
}
