using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Chooses the components of a building by the records and tags of its entity. They are made from loading on, so the constructor
/// of a component may ask for its key object and for any service.
/// </summary>
public sealed class ComponentSets(ServicesSystem services)
{
    /// <summary>For a building of the city that has no components yet: whether it would stand still without a road.</summary>
    public static bool NeedsRoad(Entity entity) =>
        (entity.HasBehaviour<Generation>() && entity.HasBehaviour<Drop>() && !entity.HasTag(OIL_DERRICK_TAG_ID))
        || (entity.HasBehaviour<SlotListMetaBeh>() && !entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID))
        || entity.HasTagFromList(COMMERCIAL_CONTRACT_BUILDING_TAG_ID, MANUFACTURING_BUILDING_TAG_ID, CITIZEN_PRODUCTION_BUILDING_TAG_ID, BUS_STOP_TAG_ID);

    public List<IComponent> Create(KeyObject building, bool isInCity)
    {
        var entity = building.Entity;
        bool hasOrders = entity.HasBehaviour<OrderListMetaBeh>();
        bool hasIncome = entity.HasBehaviour<Generation>() && entity.HasBehaviour<Drop>();
        List<IComponent> set = [];

        if (!isInCity && entity.HasTag(RUNWAY_TAG_ID)) Add<RunwayBusyComponent>();
        if (entity.HasBehaviour<ConstructionRequirements>()) Add<ConstructionComponent>();
        if (hasIncome && !entity.HasTagFromList(COMMERCIAL_CONTRACT_BUILDING_TAG_ID, RESIDENTIAL_TAG_ID, OIL_DERRICK_TAG_ID))
        {
            // The coins of a shop are fetched by the collector car, which only asks whether a road leads there.
            if (entity.HasTag(COMMERCIAL_TAG_ID)) Add<FreezeOnRoadMissingComponent>();
            else AddBesideRoad<GenerationComponent>();
        }

        if (hasIncome && entity.HasTag(OIL_DERRICK_TAG_ID)) services.Get<IFuelGenerationService>().SetGenerationBuilding(building);
        if (entity.HasTag(OIL_REFINERY_TAG_ID)) services.Get<IFuelGenerationService>().SetRefinery(building);
        if (entity.GetUpgrade() is not null) Add<UpgradeBuildingComponent>();
        if (isInCity && entity.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID) && entity.IsBuilding()) AddBesideRoad<CommercialComponent>();
        if (isInCity && entity.HasTag(CITY_HALL_TAG_ID)) Add<CityParamsComponent>();
        if (hasOrders && entity.HasBehaviour<SlotListMetaBeh>())
        {
            if (entity.HasTag(EVENT_SLOT_PRODUCTION_TAG_ID)) Add<GenerationSlotsComponent>();
            else AddBesideRoad<GenerationSlotsComponent>();
        }

        if (hasIncome && entity.HasTag(RESIDENTIAL_TAG_ID)) AddBesideRoad<IdleResidentialComponent>();
        if (entity.HasBehaviour<MaxFuelCapacityMetaBeh>() && entity.Get<OrderListMetaBeh>() is { Items: [_, ..] }) Add<IdleGenerationComponent>();
        if (entity.HasBehaviour<MasteringMetaBeh>()) Add<BuildingMasteringComponent>();
        if (entity.HasTag(MANUFACTURING_BUILDING_TAG_ID)) AddBesideRoad<ManufacturingComponent>();
        if (entity.HasTag(CITIZEN_PRODUCTION_BUILDING_TAG_ID)) AddBesideRoad<PassengerConversionComponent>();
        if (isInCity && entity.HasTag(BUS_STOP_TAG_ID)) Add<FreezeOnRoadMissingComponent>();
        return set;

        T Add<T>(params object[] extra) where T : IComponent
        {
            var component = services.New<T>([building, .. extra]);
            set.Add(component);
            return component;
        }

        void AddBesideRoad<T>() where T : IDependentOnRoadsComponent => Add<FreezeOnRoadMissingComponent>(Add<T>());
    }
}
