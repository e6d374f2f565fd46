using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Chooses the components of a building by the records and tags of its entity. No component is created before the game loads the city. So the
/// constructors of components may ask for any service, and for the key object of the building.
/// </summary>
public sealed class ComponentSets(ServicesSystem services)
{
    /// <summary>Each row that fits a building adds one or two components to it. Components are created in the order of the rows.</summary>
    static readonly Row[] Table =
    [
        Add<RunwayBusyComponent>(entity => entity.HasTag(RUNWAY_TAG_ID)) with { IsInCity = false },
        Add<ConstructionComponent>(entity => entity.HasBehaviour<ConstructionRequirements>()),

        // A shop does not produce its coins over time: it gives them at each visit of the collector car. So the shop only has to know whether a
        // road leads to it.
        Add<FreezeOnRoadMissingComponent>(entity => HasOwnIncome(entity) && entity.HasTag(COMMERCIAL_TAG_ID)),
        AddBesideRoad<GenerationComponent>(entity => HasOwnIncome(entity) && !entity.HasTag(COMMERCIAL_TAG_ID)),
        Add<UpgradeBuildingComponent>(entity => entity.GetUpgrade() is not null),
        AddBesideRoad<CommercialComponent>(entity => entity.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID) && entity.IsBuilding()) with { IsInCity = true },
        Add<CityParamsComponent>(entity => entity.HasTag(CITY_HALL_TAG_ID)) with { IsInCity = true },
        Add<GenerationSlotsComponent>(entity => HasSlots(entity) && entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID)),
        AddBesideRoad<GenerationSlotsComponent>(entity => HasSlots(entity) && !entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID)),
        AddBesideRoad<IdleResidentialComponent>(entity => HasIncome(entity) && entity.HasTag(RESIDENTIAL_TAG_ID)),
        Add<IdleGenerationComponent>(entity => entity.HasBehaviour<MaxFuelCapacityMetaBeh>() && entity.Get<OrderListMetaBeh>() is { Items: [_, ..] }),
        Add<BuildingMasteringComponent>(entity => entity.HasBehaviour<MasteringMetaBeh>()),
        AddBesideRoad<ManufacturingComponent>(entity => entity.HasTag(MANUFACTURING_BUILDING_TAG_ID)),
        AddBesideRoad<PassengerConversionComponent>(entity => entity.HasTag(CITIZEN_PRODUCTION_BUILDING_TAG_ID)),
        Add<FreezeOnRoadMissingComponent>(entity => entity.HasTag(BUS_STOP_TAG_ID)) with { IsInCity = true },
    ];

    public List<IComponent> Create(KeyObject building, bool isInCity)
    {
        var rows = Table.Where(row => (row.IsInCity ?? isInCity) == isInCity && row.Fits(building.Entity));
        List<IComponent> set = [.. rows.SelectMany(row => row.Create(services, building))];

        // The fuel of the whole oil field is produced by one service, which has to know these buildings.
        if (building.Entity.HasTag(OIL_DERRICK_TAG_ID) && HasIncome(building.Entity)) services.Get<IFuelGenerationService>().SetGenerationBuilding(building);
        if (building.Entity.HasTag(OIL_REFINERY_TAG_ID)) services.Get<IFuelGenerationService>().SetRefinery(building);
        return set;
    }

    static bool HasIncome(Entity entity) => entity.HasBehaviour<Generation>() && entity.HasBehaviour<Drop>();

    static bool HasOwnIncome(Entity entity) =>
        HasIncome(entity) && !entity.HasTagFromList(COMMERCIAL_CONTRACT_BUILDING_TAG_ID, RESIDENTIAL_TAG_ID, OIL_DERRICK_TAG_ID);

    static bool HasSlots(Entity entity) => entity.HasBehaviour<OrderListMetaBeh>() && entity.HasBehaviour<SlotListMetaBeh>();

    static Row Add<T>(Predicate<Entity> fits) where T : IComponent => new(fits, (services, building) => [services.New<T>(building)]);

    /// <summary>Adds a component that does not work without a road, and the component that stops it while there is no road.</summary>
    static Row AddBesideRoad<T>(Predicate<Entity> fits) where T : IDependentOnRoadsComponent => new(fits, (services, building) =>
    {
        var dependent = services.New<T>(building);
        return [dependent, services.New<FreezeOnRoadMissingComponent>(building, dependent)];
    });

    sealed record Row(Predicate<Entity> Fits, Func<ServicesSystem, KeyObject, IComponent[]> Create)
    {
        /// <summary>
        /// Whether the row is for buildings of the city. False when it is for buildings outside the city, such as the runway, and null when it
        /// is for both.
        /// </summary>
        public bool? IsInCity { get; init; }
    }
}
