using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Decides which plates an object has. The first plates are created while the game loads, when all services exist. So the constructors of their
/// parts may ask for any service.
/// </summary>
public sealed class ShieldFactories(ServicesSystem services, IComponentsService components, IShieldFilterService filter, BuildingClickChains chains)
{
    /// <summary>Creates the parts that decide what a plate shows. The list may be empty.</summary>
    delegate ShieldModelComponent[] Part(KeyObject owner);

    /// <summary>The first row that fits an object counts. If several parts of a plate have something to show, the last of them wins.</summary>
    Row[] Table => field ??=
    [
        // The town and the airport
        new(Is(EVENT_BUILDING_TAG), [UpgradeBy(chains.ShowBuildingInfo)], [Road, Timer<ConstructionComponent>]),
        new(GuestClickShieldComponent.IsStand, [New<ParkingShieldComponent>, Visitor]),
        new(Is(RESERVE_GARAGE_TAG_ID, RESERVE_HANGAR_TAG_ID), [Upgrade], [Special(ShieldIconKeys.Reserve)]),
        new(Is(CITY_HALL_TAG_ID), [Upgrade], [AfterFirstTutorial(General<CityHallShieldComponent>)]),
        new(Is(COMMERCIAL_CONTRACT_BUILDING_TAG_ID), [New<BureauShieldComponent>, Road, Site]),
        new(Has<ManufacturingComponent>, [AfterFirstTutorial(Work<ManufacturingComponent, ManufacturingShieldComponent>), Road, Site]),
        new(Is(CARGO_STORAGE_TAG_ID), [Special(ShieldIconKeys.Warehouse), Upgrade]),
        new(Is(CARGO_TERMINAL_TAG_ID), [Upgrade], [Special(ShieldIconKeys.Truck)]),
        new(Is(RADAR_TAG_ID), [Plain(ShieldIconKeys.Radar)]),
        new(owner => owner.Entity.Id is OPERATIVE_HANGAR_LEVEL_0_ID, [Upgrade]),
        new(Is(OPERATIVE_TAG_ID), [Upgrade], [Plain(ShieldIconKeys.SendAircraft)]),
        new(Is(RESIDENTIAL_TAG_ID, CITIZEN_PRODUCTION_BUILDING_TAG_ID), [General<BusStopComponent>, Road, Site]),
        new(Is(COMMERCIAL_TAG_ID), [Road, Site]),
        new(Is(TERMINAL_TAG_ID), [Upgrade], [General<TerminalComponent>]),
        new(Is(RUNWAY_TAG_ID, CONTROL_TOWER_TAG_ID, PARKING_TAG_ID, OIL_REFINERY_TAG_ID), [Upgrade, Road]),
        new(Is(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID, BUS_STATION_TAG_ID, TAX_OFFICE_TAG_ID), [Upgrade, Road]),
        new(Is(TERMINAL_SECTION_TAG_ID), [UpgradeBy(chains.OfferSection)]),
        new(Is(SERVICE_TRANSPORT_LOGISTIC_TAG), [Upgrade]),
        new(Has<IdleGenerationComponent>, [Work<IdleGenerationComponent, IdleGenerationShieldComponent>, Site]),
        new(Is(IDLE_PRODUCTION_TAG_ID), [Upgrade]),
        new(Has<GenerationSlotsComponent>, [Work<GenerationSlotsComponent, GenerationSlotsShieldComponent>, Road, Site]),
        new(Has<GenerationComponent>, [Work<GenerationComponent, GenerationShieldComponent>, Road, Site]),
        new(Is(BUS_STOP_TAG_ID), [New<PassengersShieldComponent>], [Road, Site]) { Type = ShieldType.ListCitizenRectangle, ShowsOneAtATime = true },

        // Vehicles
        new(Is(SERVICE_TRANSPORT_CONTAINER_TAG), [New<ContainerShieldComponent>]) { IsMoving = true },
        new(Is(ORDER_TRUCK_TAG_ID), [New<IdleTruckShieldComponent>]) { IsMoving = true },
        new(Is(CITY_BUS_TAG_ID), [New<PassengersShieldComponent>]) { Type = ShieldType.ListCitizenRectangle, IsMoving = true },
        new(Is(BANK_COLLECTOR_CAR_TAG_ID), [New<BankCollectorCarShieldComponent>]) { Type = ShieldType.Rectangle, IsMoving = true },
        new(Is(TRAFFIC_CAR_TAG_ID, TRAFFIC_TRAIN_TAG_ID), [Visitor]) { IsMoving = true },

        // This must be the last row. It fits everything that can be built or upgraded, and so it also fits most objects of the rows above.
        new(owner => Has<UpgradeBuildingComponent>(owner) || Has<ConstructionComponent>(owner), [Site]),
    ];

    public ShieldModel? Create(KeyObject owner)
    {
        if (Array.Find(Table, row => row.Fits(owner)) is not { } row) return null;
        var plate = new ShieldDescription(row.Type, Make(row.Plate));
        ShieldDescription[] plates = row.SecondPlate is { } second ? [plate, new(ShieldType.Circle, Make(second))] : [plate];
        return new(owner, filter, plates) { IsMoving = row.IsMoving, ShowsOneAtATime = row.ShowsOneAtATime };

        ShieldModelComponent[] Make(Part[] parts) => [.. parts.SelectMany(part => part(owner))];
    }

    static Predicate<KeyObject> Is(params int[] tags) => owner => owner.Entity.HasTagFromList(tags);

    static Part AfterFirstTutorial(Part part) => owner =>
    {
        var made = part(owner);
        foreach (var component in made) component.WaitsForFirstTutorial = true;
        return made;
    };

    bool Has<T>(KeyObject owner) where T : class => components.GetComponent<T>(owner) is not null;

    ShieldModelComponent[] New<T>(KeyObject owner) where T : ShieldModelComponent => [services.New<T>(owner)];

    /// <summary>Creates a part that shows the same for every object.</summary>
    ShieldModelComponent[] General<T>(KeyObject owner) where T : ShieldModelComponent => [services.New<T>()];

    /// <summary>
    /// Creates a part that shows the work of one of the building's components. Empty when the building has no such component.
    /// </summary>
    ShieldModelComponent[] Work<TWork, T>(KeyObject owner) where TWork : class where T : ShieldModelComponent =>
        components.GetComponent<TWork>(owner) is { } work ? [services.New<T>(work)] : [];

    ShieldModelComponent[] Visitor(KeyObject owner) => New<GuestClickShieldComponent>(owner);
    ShieldModelComponent[] Road(KeyObject owner) => New<RoadShieldComponent>(owner);
    Part Plain(string icon) => owner => [services.New<DefaultClickShieldComponent>(icon, owner)];
    Part Special(string icon) => owner => [services.New<SpecialBuildingShieldComponent>(icon, owner)];

    ShieldModelComponent[] Site(KeyObject owner) => [.. Timer<UpgradeBuildingComponent>(owner), .. Timer<ConstructionComponent>(owner)];

    ShieldModelComponent[] Timer<T>(KeyObject owner) where T : SiteComponent => AfterFirstTutorial(Work<T, ConstructionShieldComponent>)(owner);

    ShieldModelComponent[] Upgrade(KeyObject owner) => UpgradeBy(chains.Upgrade)(owner);

    /// <summary>Creates a part that offers the next level, and a part that shows how long the construction of that level still takes.</summary>
    Part UpgradeBy(ClickChain tap) => owner =>
    {
        if (components.GetComponent<UpgradeBuildingComponent>(owner) is not { } upgrade) return [];
        Action offer = () => tap(owner);
        ShieldModelComponent[] made = [services.New<UpgradeShieldComponent>(upgrade, offer), services.New<ConstructionShieldComponent>(upgrade)];
        bool waits = owner.Entity.Id is RIGHT_CONSTRUCTION_RUNWAY_ID || owner.Entity.HasTag(TERMINAL_SECTION_TAG_ID);
        foreach (var component in made) component.WaitsForFirstTutorial = waits;
        return made;
    };

    /// <param name="SecondPlate">the parts of another plate, which is always round</param>
    sealed record Row(Predicate<KeyObject> Fits, Part[] Plate, Part[]? SecondPlate = null)
    {
        public ShieldType Type { get; init; } = ShieldType.Circle;
        public bool IsMoving { get; init; }
        public bool ShowsOneAtATime { get; init; }
    }
}
