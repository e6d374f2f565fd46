/*
 * Keeps the list of buildings on the map and takes each one through creation, restoring, moving,
 * upgrading and removal. Listen connects it to the dispatcher, the upgrade system and the clock,
 * whose events then drive these changes, while KeyObjectFactory builds and dismantles the key
 * objects with their components. When a save is loaded, Restore has to add all buildings before
 * FinishRestoring starts their production, and the first tick of the clock then ends the work of
 * the absence. Vehicles made by Add go only to the callback and never enter the list.
 */
using System.Numerics;

namespace Ostrevia.Game;

public sealed class MapObjectSystem(
    KeyObjectFactory factory,
    IComponentsService componentsService,
    IGroupBuildingService groups,
    IFuelGenerationService fuelGeneration,
    IExpansionsSystem expansionsSystem,
    IKeyObjectEventRaiser events,
    IEventProducer<CameraBounds.MapObjectPlacedOnMap> placedOnMap,
    IDb db,
    MapStorageV1 storage) : IMapObjectSystem
{
    readonly List<KeyObject> _buildings = [];
    readonly BuildingOnOwnExpansionConstraints _onOwnLand = new(expansionsSystem);

    /// <summary>
    /// Raised at the end of FinishRestoring, after Restore has raised OnKeyObjectUpdate for the
    /// saved buildings. BureauSystemInstaller relies on this order: it subscribes to the updates
    /// only here, so restored buildings don't trigger a refill.
    /// </summary>
    public event Action? OnMapCreated;
    public event Action<KeyObject>? OnKeyObjectUpdate;
    public event Action<KeyObject>? OnKeyObjectEnabled;
    public event Action<KeyObject>? OnNewKeyObject;
    public event Action<KeyObject>? OnRestoreFromWarehouseKeyObject;
    public event Action<KeyObject, bool>? OnUpgradeKeyObject;
    public event Action<KeyObject>? OnRemoveKeyObject;
    public event Action? OnAllBuildingsArranged;

    public IReadOnlyList<KeyObject> Buildings => _buildings;

    /// <summary>
    /// Call this once, since a second call would subscribe the handlers again and each dispatched
    /// building would be created twice.
    /// </summary>
    public void Listen(IMapObjectDispatcher dispatcher, IUpgradeBuildingSystem upgrades, ITimeService time)
    {
        dispatcher.DefaultCreated += (entityId, mapObject, type) => CreateNew(entityId, mapObject, type, ignoreConstruction: true);
        dispatcher.Created += (entityId, mapObject, type) =>
        {
            if (CreateNew(entityId, mapObject, type, ignoreConstruction: false) is { } building) OnNewKeyObject.CallEach(building);
        };
        dispatcher.RestoreFromWarehouse += (entityId, mapObject, type) =>
        {
            if (CreateNew(entityId, mapObject, type, ignoreConstruction: true) is { } building) OnRestoreFromWarehouseKeyObject.CallEach(building);
        };
        dispatcher.Changed += Change;
        dispatcher.Removed += mapObject => Remove(mapObject.KeyObject);
        upgrades.OnUpgrade += Upgrade;
        expansionsSystem.OnExpansionAdded += _ => EnableBuildings();
        time.OnPerSecondUpdate += OnFirstTick;

        // Unsubscribes before it does the work, so the work of the absence is done on one tick
        // only.
        void OnFirstTick()
        {
            time.OnPerSecondUpdate -= OnFirstTick;
            FinishWorkOfAbsence();
        }
    }

    public void Add(Entity entity, Vector3 position, Orientation orientation, bool isVirtual, Action<KeyObject> callback) =>
        callback(factory.CreateMovable(entity, position, orientation, isVirtual));

    /// <summary>
    /// The map object is read first because RemoveKeyObject clears the link to it. Goods are handed
    /// over before that call too, since it removes the components that hold them. Null is ignored,
    /// so a map object without a key object can be passed on from the dispatcher.
    /// </summary>
    public void Remove(KeyObject? keyObject)
    {
        if (keyObject is null) return;
        var mapObject = keyObject.MapObject;
        componentsService.GetComponents<IGoodsComponent>(keyObject).ForEach(component => component.HandOver());
        RemoveKeyObject(keyObject);
        if (mapObject is not null) factory.Remove(mapObject);
    }

    public IEnumerable<KeyObject> FindByTag(int tagId) => _buildings.Where(building => building.Entity.HasTag(tagId));

    public IEnumerable<KeyObject> FindByEntityId(int entityId) => _buildings.Where(building => building.Entity.Id == entityId);

    /// <summary>
    /// Event buildings that share a head building are counted together: with two of one level and
    /// one of another level under the same head, the result is 3 for either level. Other buildings,
    /// and event buildings without a head, count only their own entity id.
    /// </summary>
    public int GetBuildingGroupCont(Entity building)
    {
        if (!building.HasTag(GameConst.EVENT_BUILDING_TAG) || groups.GetHeadBuilding(building) is not { } head)
            return FindByEntityId(building.Id).Count();
        return _buildings.Count(other => groups.GetHeadBuilding(other.Entity) == head);
    }

    /// <summary>Adds a building from the save.</summary>
    internal void Restore(KeyObject building, MapObject mapObject)
    {
        building.SetMapData(mapObject);
        mapObject.SetKeyObject(building);
        mapObject.Enabled = StandsOnOwnLand(mapObject);
        factory.Equip(building, mapObject, mapObject.PlacementData!);
        TakeIn(building);
        OnKeyObjectUpdate.CallEach(building);
        UpdateMapPosition(mapObject);
    }

    /// <summary>
    /// Starts the production of all buildings. What a building produces depends on its neighbours, so this happens only when all buildings
    /// stand.
    /// </summary>
    internal void FinishRestoring()
    {
        foreach (var building in _buildings.ToList()) StartGeneration(building);
        fuelGeneration.MapLoaded();
        OnMapCreated.CallEach();
    }

    /// <summary>
    /// An unknown entity id gives null before anything is created, so the callers raise no event
    /// for it. Only buildings in the city zone start work here: a construction if one is wanted and
    /// the component exists, otherwise production.
    /// </summary>
    KeyObject? CreateNew(int entityId, MapObject mapObject, DispatchType type, bool ignoreConstruction)
    {
        if (db.GetEntitiesById(entityId) is not { } entity) return null;
        var building = factory.CreateBuilding(entity, mapObject, type);
        TakeIn(building);
        if (type is DispatchType.City)
        {
            if (!ignoreConstruction && componentsService.GetComponent<ConstructionComponent>(building) is { } construction) construction.AutoStart();
            else StartGeneration(building);
        }

        OnKeyObjectUpdate.CallEach(building);
        UpdateMapPosition(mapObject);
        storage.SetDirty();
        return building;
    }

    void TakeIn(KeyObject building)
    {
        _buildings.Add(building);
        events.Created(building);
    }

    /// <summary>
    /// True without any check of the land when there is no placement data or the object isn't
    /// placed as a tile.
    /// </summary>
    bool StandsOnOwnLand(MapObject mapObject) =>
        mapObject.PlacementData is not { PlaceAsTile: true } placement || _onOwnLand.IsValid((placement.Tile, mapObject));

    /// <summary>Activates buildings that have waited for the player to buy the land below them.</summary>
    void EnableBuildings()
    {
        // The matches are copied first, so a listener may add or remove buildings during the loop.
        foreach (var building in _buildings.Where(building => building.MapObject is { Enabled: false } waiting && StandsOnOwnLand(waiting)).ToList())
        {
            building.MapObject!.Enabled = true;
            OnKeyObjectEnabled.CallEach(building);
            events.Enabled(building);
        }
    }

    void Change(MapObject mapObject)
    {
        UpdateMapPosition(mapObject);
        if (mapObject.KeyObject is { } building) StartGeneration(building);
        storage.SetDirty();
    }

    /// <summary>Replaces a building by its next level: a new key object on the same map object.</summary>
    void Upgrade(KeyObject current, Entity next, bool accelerate)
    {
        if (current.MapObject is not { } mapObject) return;
        // The production slots are serialized while the old components still exist, because
        // RemoveKeyObject takes them away.
        var slots = componentsService
            .GetComponents<ISavedComponent>(current)
            .Select(component => component.Serialize())
            .OfType<GenerationSlotsComponentData>()
            .FirstOrDefault();
        RemoveKeyObject(current);
        // Saved states that no component has taken stay in the placement data and are saved again,
        // so those of the old level are dropped here.
        mapObject.PlacementData?.Components?.Clear();

        var building = factory.CreateBuilding(next, mapObject);
        TakeIn(building);
        factory.ShowModel(building);
        // Exists stops at the first component that accepts the slots. This comes before
        // StartGeneration, so production starts with the slots carried over.
        if (slots is not null) componentsService.GetComponents<ISavedComponent>(building).Exists(component => component.TryDeserialize(slots));
        StartGeneration(building);
        UpdateMapPosition(mapObject);
        OnKeyObjectUpdate.CallEach(building);
        OnUpgradeKeyObject.CallEach(building, accelerate);
        events.Upgraded(building, current, accelerate);
        storage.SetDirty();
    }

    /// <summary>
    /// The building leaves the list before any listener is called, so a search such as
    /// BureauSystem.FindBuildings no longer finds it. Listeners of OnRemoveKeyObject run after the
    /// link to the map object is cleared.
    /// </summary>
    void RemoveKeyObject(KeyObject keyObject)
    {
        _buildings.Remove(keyObject);
        factory.Remove(keyObject);
        events.Removed(keyObject);
        keyObject.ClearMapObject();
        OnRemoveKeyObject.CallEach(keyObject);
        storage.SetDirty();
    }

    void StartGeneration(KeyObject building) => componentsService.GetComponents<IGenerationComponent>(building).ForEach(component => component.AutoStart());

    void UpdateMapPosition(MapObject mapObject) => placedOnMap.RaiseEvent(new(mapObject));

    /// <summary>Ends the constructions and upgrades that were finished while the game was closed.</summary>
    void FinishWorkOfAbsence()
    {
        AfterLoad<ConstructionComponent>();
        AfterLoad<UpgradeBuildingComponent>();
        OnAllBuildingsArranged.CallEach();

        // With buildings A, B and C, an upgrade of B leaves A, C and the new B, and the loop goes
        // on with A at index 0. Counting upwards, it would skip C, which has moved to index 1.
        void AfterLoad<T>() where T : SiteComponent
        {
            // This loop begins at the end, since an upgrade adds a new building there.
            for (int i = _buildings.Count - 1; i >= 0; i--) componentsService.GetComponent<T>(_buildings[i])?.AfterLoad();
        }
    }
}

public static class BuildingServiceRegister
{
    /// <summary>
    /// The same instance goes to the interface and to MapSaver, so restored buildings land in the
    /// list that other services search.
    /// </summary>
    public static void AddMapObjectSystem(this ServicesSystem services)
    {
        var system = services.New<MapObjectSystem>(services.Add(services.New<KeyObjectFactory>()));
        system.Listen(services.Get<IMapObjectDispatcher>(), services.Get<IUpgradeBuildingSystem>(), services.Get<ITimeService>());
        services.Add<IMapObjectSystem>(system);
        services.AddSaver(SaveStep.MapObjects, services.New<MapSaver>(system));
    }
}
