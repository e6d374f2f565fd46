using System.Numerics;
using MessagePack;

namespace Ostrevia.Game.Tests;

/// <summary>The map of a running game without the rest of it, over a database of a few buildings.</summary>
sealed class TestCity : IDisposable
{
    public static readonly Entity Cottage = Building(18, 1, 1, refund: 50);
    public static readonly Entity Flats = Building(5309, 2, 3, refund: 400);
    public static readonly Entity TallFlats = Building(5310, 2, 3, refund: 800);
    public static readonly Entity Tower = Building(70, 2, 2, 0, GameConst.CONTROL_TOWER_TAG_ID);
    public static readonly Entity Coins = new() { Id = GameConst.SOFT_ID };
    public static readonly Entity Banknotes = new() { Id = GameConst.HARD_ID, Tags = [new() { Id = GameConst.MONEY_HARD_TAG_ID }] };
    public static readonly Entity Certificate = new() { Id = GameConst.LAND_CERTIFICATE_ID };
    static readonly Entity FirstLand = Land(9001, 1, certificates: 2, banknotes: 5), LaterLand = Land(9002, 2, certificates: 3, banknotes: 9);

    readonly IDataContainer[] _storages;

    public TestCity(params IDataContainer[] storages)
    {
        _storages = Array.ConvertAll<IDataContainer, IDataContainer>(
        [
            new AudioStorageV1(), new MapStorageV1(), new RoadsStorageV1(), new KeyObjectManagerStorageV1(), new InventoryStorageV1(),
            new ExpansionsStorageV1 { Expansions = [(0, 0), (1, 0), (1, 1), (0, 1)] },
        ], usual => Array.Find(storages, storage => storage.GetType() == usual.GetType()) ?? usual);

        Services.Add(Stage);
        Services.Add(new GameState());
        Services.AddMainScene(new MainScene(Stage));
        Services.Add<ILocalizationService>(new KeysAsTexts());
        Services.Add<IProfileService>(new FakeProfile(_storages));
        Services.AddFamily(Services.Get<IProfileService>().GetProfile().GetContainer);
        Services.Add<IDb>(new DbSystem(Cottage, Flats, TallFlats, Tower, Coins, Banknotes, Certificate, FirstLand, LaterLand));
        Services.AddTimeService();
        Services.Add<IPlayerControl>(Control);
        Services.AddUISoundsPlayer();
        Services.AddVfxSystem();
        Services.AddMessageService();
        Services.AddGameSystem();
        Services.AddAssetResourceSystem();
        Services.AddOverlayController();
        Services.AddWindowQueueSystem();
        Services.AddWindowServicesContainer();
        Services.AddCloseWindowController();
        Services.AddPopupService();
        Services.AddToastService();
        Services.AddBuildingTypeResolver();
        Services.AddGroupBuildingService();
        Services.AddTileMapSystem();
        Services.AddKeyObjectEventDispatcher();
        Services.AddMapObjectsDispatcherSystem();
        Services.AddKeyObjectManager();
        Services.AddGameConditionsService();
        Services.AddCityParams();
        Services.AddBuffSystem();
        Services.AddPlayerLevelLimiter();
        Services.AddPlayerLoyaltyLimiter();
        Services.AddPlayerLevelController();
        Services.AddInventoryEventsDispatcherSystem();
        Services.AddInventoryService();
        Services.AddInventoryConditions();
        Services.AddCameraBoundsEventProducers();
        Services.AddComponentsService();
        Services.AddUpgradeBuildingSystem();
        Services.AddAudioSystem();
        Services.AddHUDController();
        Services.AddDropViewService();
        Services.AddExpansionsSystem();
        Services.AddTileMapPlacementSystem();
        Services.AddMapObjectMapper();
        Services.Add<IMapControlSystem>(Control);
        Services.Add<IRaycastSystem>(Control);
        Services.Add<IMoveCameraToFocus>(Control);
        Services.Add<ICameraSystem>(new CameraSystem(
            Services.Get<IMainScene>().World.Camera,
            new(Services.Get<IEventProducer<CameraBounds.MapObjectPlacedOnMap>>(), Services.Get<IEventProducer<CameraBounds.ExpansionPlacedOnMap>>())));
        Services.AddRoadsService();
        Services.AddLoadSequenceContainer();
        Services.AddRoadMatrixSystem();
        Services.AddViewManager();
        Services.AddMarkerSystem();
        Services.AddMapSystem();
        Services.AddTryToExpandCitySystem();
        Services.AddExpansionSeller();
        Services.AddTerritoryCreatorSystem();
        Services.AddMapObjectSystem();
        Services.AddMapEditingSystem();
        Services.AddOnMapClickInstructionService();
        Services.AddCityEditorController();
        Services.AddCityEditorNotifications();
        Services.AddLongTapProgressView();
        foreach (var saver in Savers) Stage.RunUntilDone(saver.Deserialize);
        foreach (var service in Services.GetContainer<IShouldInitializeOnGameLoad>().FlushItems()) Stage.RunUntilDone(service.Load);
        Services.Get<ITimeService>().Enable();
        Services.Get<IMainScene>().GameLoader.Hide();
    }

    public Stage Stage { get; } = new();
    public ServicesSystem Services { get; } = new();
    public TestControl Control { get; } = new();
    public BuildingHUDView Hud => Services.Get<IMainScene>().Interface.Find<BuildingHUDView>()!;
    public ICityEditorController Editor => Services.Get<ICityEditorController>();
    public ITileMap<MapObject> Map => Services.Get<ITileMap<MapObject>>();
    public IMapObjectSystem Objects => Services.Get<IMapObjectSystem>();
    public IRoadsService Roads => Services.Get<IRoadsService>();
    public MapStorageV1 Saved => Storage<MapStorageV1>();

    // Loading follows another order than saving, but of these three only: land, roads, buildings.
    IEnumerable<ISaver> Savers => Services.GetContainer<(SaveStep Step, ISaver Saver)>().FlushItems()
        .OrderBy(saver => saver.Step is SaveStep.MapObjects ? SaveStep.Parking : saver.Step).Select(saver => saver.Saver);

    public static BuildingData Placed(int id, Entity building, int x, int y, Orientation orientation = Orientation.NoTurn) =>
        new() { KeyObjectID = id, EntityID = building.Id, Tile = (x, y), Orientation = orientation, DispatchType = DispatchType.City, PlaceAsTile = true };

    public T Storage<T>() where T : class, IDataContainer => (T)Array.Find(_storages, storage => storage is T)!;

    public int Count(Entity item) => Services.Get<IInventoryService>().GetItemCount(item);

    public KeyObject Building(int id) => Objects.Buildings.First(building => building.Id == id);

    public void Wait(float seconds)
    {
        for (double end = Stage.Now + seconds; Stage.Now < end;) Stage.Frame(0.05f);
    }

    /// <summary>Presses what bears this text.</summary>
    public void Press(string text) => new Hands(Stage).Tap(text);

    public void Build(Entity building, Func<bool>? pay = null, PlacingType from = PlacingType.FromStore) =>
        Services.Get<IMessageService>().SendMessage(new StartCityEditorNewBuilding(new($"Prefabs/p{building.Id}", building, pay, from)));

    public void Save()
    {
        Services.Get<IGameLogic>().SaveGame();
        foreach (var saver in Savers) Assert.True(saver.Serialize().IsCompletedSuccessfully);
    }

    /// <summary>What the game would find after a restart.</summary>
    public TestCity Reload()
    {
        Save();
        return new(Copy<MapStorageV1>(), Copy<RoadsStorageV1>(), Copy<KeyObjectManagerStorageV1>(), Copy<InventoryStorageV1>(), Copy<ExpansionsStorageV1>());

        T Copy<T>() where T : class, IDataContainer =>
            MessagePackSerializer.Deserialize<T>(MessagePackSerializer.Serialize(Storage<T>(), SaveFormat.Options), SaveFormat.Options);
    }

    public void Dispose() => Stage.Dispose();

    static Entity Building(int id, int width, int length, int refund = 0, params int[] tags) => new()
    {
        Id = id,
        Tags = [.. tags.Select(tag => new DbTag { Id = tag }), new() { Id = GameConst.RESIDENTIAL_TAG_ID }],
        Behaviors = [new Building { Width = width, Length = length, CoinRefund = refund, CanBeSold = true, CanBeStored = true }],
    };

    static Entity Land(int id, int step, int certificates, int banknotes) => new()
    {
        Id = id,
        Sortnum = step,
        Tags = [new() { Id = GameConst.EXPANSION_TAG_ID }],
        Behaviors = [new GroupedRequirementItemsMetaBeh
        {
            Items = [new() { GameItem = Certificate, Count = certificates }, new() { GameItem = Banknotes, Count = banknotes }],
        }],
    };
}

/// <summary>The player's hand on the map, and a camera that sees the ground from right above: a unit is ten points.</summary>
sealed class TestControl : IMapControlSystem, IPlayerControl, IRaycastSystem, IMoveCameraToFocus
{
    const float Points = 10;

    public event Action<MapObject>? OnMapObjectClick;
    public event Action<MapObject>? OnMapObjectLongClick;
    public event Action<MapObject?, float>? MapObjectLongPercentChanged;
    public event Action<Tile>? OnTileClick;
    public event Action<NoExpansionInfo>? OnExpansionClick;
    public event Func<MapObject, bool>? OnMapObjectDragStarted;
    public event Func<MapObject, bool>? OnMapObjectDragFinished;

    public Vector2 Position { get; set; }
    public Vector3 CameraFocus { get; set; }
    public RaycastSolvers Solvers { get; set; } = new();

    // What the map does not ask for.
    event Action<MapObject> IMapControlSystem.OnMapObjectDoubleClick { add { } remove { } }
    event Action IPlayerControl.DragFinished { add { } remove { } }
    event Action IPlayerControl.Tapped { add { } remove { } }
    event Action IPlayerControl.DoubleTap { add { } remove { } }
    event Action IPlayerControl.LongTapped { add { } remove { } }
    event Action IPlayerControl.DragStarted { add { } remove { } }
    event Action IPlayerControl.PanStarted { add { } remove { } }
    event Action IPlayerControl.OnCancel { add { } remove { } }
    event Action<float> IPlayerControl.LongTapProgressChanged { add { } remove { } }
    bool IPlayerControl.Active => true;
    Vector2 IPlayerControl.Pan => default;
    float IPlayerControl.Zoom => 0;
    bool IPlayerControl.ZoomsAtPointer => false;
    float IPlayerControl.Rotation => 0;
    float IPlayerControl.Tilt => 0;
    void IMapControlSystem.Enable() { }
    void IMapControlSystem.Disable() { }
    void IPlayerControl.Enable() { }
    void IPlayerControl.Disable() { }
    void IPlayerControl.TakeOverDrag() { }
    RaycastResult IRaycastSystem.RaycastAt(Vector2 screenPosition) => new([], Solvers);
    bool IRaycastSystem.TryGetViewportPosition(
        Vector3 worldPosition,
        out Vector2 viewportPosition) => TryGetScreenPosition(worldPosition, out viewportPosition);

    public void Tap(Tile tile) => OnTileClick?.Invoke(tile);

    public void Tap(MapObject mapObject) => OnMapObjectClick?.Invoke(mapObject);

    public void Hold(MapObject mapObject) => OnMapObjectLongClick?.Invoke(mapObject);

    /// <param name="part">of the time after which it counts as held</param>
    public void Press(MapObject? mapObject, float part) => MapObjectLongPercentChanged?.Invoke(mapObject, part);

    public void TapForest(Tile tile) => OnExpansionClick?.Invoke(new(null, tile));

    public bool Grasp(MapObject mapObject) => OnMapObjectDragStarted?.Invoke(mapObject) ?? false;

    public void LetGo(MapObject mapObject) => OnMapObjectDragFinished?.Invoke(mapObject);

    public void MoveTo(Vector3 position, float time) => CameraFocus = position;

    public bool TryGetPlanePosition(Vector2 screenPosition, out Vector3 worldPosition)
    {
        worldPosition = new(screenPosition.X / Points, 0, screenPosition.Y / Points);
        return true;
    }

    public bool TryGetScreenPosition(Vector3 worldPosition, out Vector2 screenPosition)
    {
        screenPosition = worldPosition.ToXZ() * Points;
        return true;
    }
}
