/*
 * Sets up the game for tests with a small content of its own and a hand in place of the player's
 * input. TestCity starts a BareCity from the given storages and, while it starts, replaces the
 * database, the texts and the four services that TestControl implements. Tests then act through
 * Control, Hud or messages, let time pass with Wait, and read the map, the inventory or a storage.
 * Reload saves and starts a second city from copies of the storages.
 */
using System.Numerics;
using MessagePack;

namespace Ostrevia.Game.Tests;

/// <summary>The real game on a map that a test lays out, with a few plain buildings, simple prices of land, and keys for texts.</summary>
sealed class TestCity : IDisposable
{
    /// <summary>
    /// Must stay above the other static fields: they are set in the order of the text, and several
    /// read from this one.
    /// </summary>
    static readonly IDb Content = ReadContent();

    public static readonly Entity Cottage = Building(18, 1, 1, refund: 50);
    public static readonly Entity Flats = Building(5309, 2, 3, refund: 400);
    public static readonly Entity TallFlats = Building(5310, 2, 3, refund: 800);
    public static readonly Entity Tower = Content.GetEntitiesByTagId(GameConst.CONTROL_TOWER_TAG_ID)[0];
    public static readonly Entity Coins = Content.GetEntitiesById(GameConst.SOFT_ID)!;
    public static readonly Entity Banknotes = Content.GetEntitiesById(GameConst.HARD_ID)!;
    public static readonly Entity Certificate = Content.GetEntitiesById(GameConst.LAND_CERTIFICATE_ID)!;
    /// <summary>
    /// The price of the first block bought. Its step is 1 and that of LaterLand 2, which also holds
    /// for all blocks after the second.
    /// </summary>
    static readonly Entity FirstLand = Land(990_001, 1, certificates: 2, banknotes: 5);
    static readonly Entity LaterLand = Land(990_002, 2, certificates: 3, banknotes: 9);
    static readonly Entity[] Own = [Cottage, Flats, TallFlats, FirstLand, LaterLand];

    /// <summary>
    /// Leaves out the land prices of the content, so that only the two above count, and each entity
    /// whose id is used here, so that no id appears twice.
    /// </summary>
    static readonly DbSystem Db = new(
        [.. Own, .. Content.GetEntities().Where(entity => !entity.HasTag(GameConst.EXPANSION_TAG_ID) && !Array.Exists(Own, own => own.Id == entity.Id))]);

    /// <inheritdoc cref="BareCity.Start"/>
    public TestCity(params IDataContainer[] storages)
    {
        // Control is already set here, because property initialisers run before the body of the
        // constructor.
        Game = BareCity.Start(new() { Prepare = Substitute }, storages);

        void Substitute(ServicesSystem services)
        {
            services.Substitute<IDb>(Db);
            services.Substitute<ILocalizationService>(new KeysAsTexts());
            // One object serves all four interfaces, so the pointer and the camera that a test
            // sets are the same for each service that asks.
            services.Substitute<IPlayerControl>(Control);
            services.Substitute<IMapControlSystem>(Control);
            services.Substitute<IRaycastSystem>(Control);
            services.Substitute<IMoveCameraToFocus>(Control);
        }
    }

    public PlayedGame Game { get; }
    public Stage Stage => Game.Stage;
    public ServicesSystem Services => Game.Services;
    public TestControl Control { get; } = new();
    public BuildingHUDView Hud => Services.Get<IMainScene>().Interface.Find<BuildingHUDView>()!;
    public ICityEditorController Editor => Services.Get<ICityEditorController>();
    public ITileMap<MapObject> Map => Services.Get<ITileMap<MapObject>>();
    public IMapObjectSystem Objects => Services.Get<IMapObjectSystem>();
    public IRoadsService Roads => Services.Get<IRoadsService>();
    public MapStorageV1 Saved => Storage<MapStorageV1>();

    public static BuildingData Placed(int id, Entity building, int x, int y, Orientation orientation = Orientation.NoTurn) =>
        new() { KeyObjectID = id, EntityID = building.Id, Tile = (x, y), Orientation = orientation, DispatchType = DispatchType.City, PlaceAsTile = true };

    public T Storage<T>() where T : class, IDataContainer => Game.Storage<T>();

    public int Count(Entity item) => Game.Count(item);

    /// <summary>
    /// Takes the id of the placed building, not that of its entity, and throws if there is none.
    /// </summary>
    public KeyObject Building(int id) => Objects.Buildings.First(building => building.Id == id);

    public void Wait(float seconds) => Game.Wait(seconds);

    /// <summary>Presses the button that bears this text.</summary>
    public void Press(string text) => Game.Hands.Tap(text);

    /// <summary>
    /// Only sends the request to the editor. The building stays in its hands until the test saves
    /// or cancels.
    /// </summary>
    public void Build(Entity building, Func<bool>? pay = null, PlacingType from = PlacingType.FromStore) =>
        Services.Get<IMessageService>().SendMessage(new StartCityEditorNewBuilding(new($"Prefabs/p{building.Id}", building, pay, from)));

    public void Save()
    {
        // Comes before the saving service, which then runs on the stage until it is done.
        Services.Get<IGameLogic>().SaveGame();
        Stage.RunUntilDone(Game.Get<ISaveService>().Save);
    }

    /// <summary>Loads what the game would find after a restart.</summary>
    public TestCity Reload()
    {
        Save();
        // Only these five storages are carried over; anything else starts as in a new city. The
        // old city goes on living, so the caller has to dispose both.
        return new(Copy<MapStorageV1>(), Copy<RoadsStorageV1>(), Copy<KeyObjectManagerStorageV1>(), Copy<InventoryStorageV1>(), Copy<ExpansionsStorageV1>());

        T Copy<T>() where T : class, IDataContainer =>
            MessagePackSerializer.Deserialize<T>(MessagePackSerializer.Serialize(Storage<T>(), SaveFormat.Options), SaveFormat.Options);
    }

    public void Dispose() => Game.Dispose();

    static IDb ReadContent()
    {
        // Starts a whole game just to read its content. This is done once for all tests, and the
        // database is used on after the game is disposed.
        using var game = PlayedGame.Start();
        return game.Get<IDb>();
    }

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
            // The two items are two ways to pay, not a sum: the first button of the window takes
            // the certificates, the second the banknotes.
            Items = [new() { GameItem = Certificate, Count = certificates }, new() { GameItem = Banknotes, Count = banknotes }],
        }],
    };
}

/// <summary>The player's hand on the map, and a camera that sees the ground from right above, with ten points to a unit.</summary>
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
    /// <summary>
    /// Follows Position, so a test moves it with PointAt. It is null where the map has no tile.
    /// </summary>
    public Tile? CurrentTile => TryGetPlanePosition(Position, out var ground) && new TileMap().TryGetTile(ground, out var tile) ? tile : null;

    // The map does not ask for the events below.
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
    bool IPlayerControl.IsDragging => true;
    Vector2 IPlayerControl.Pan => default;
    float IPlayerControl.Zoom => 0;
    bool IPlayerControl.ZoomsAtPointer => false;
    float IPlayerControl.Rotation => 0;
    float IPlayerControl.Tilt => 0;
    event Func<Tile, bool> IMapControlSystem.OnTileDragStarted { add { } remove { } }
    event Func<bool> IMapControlSystem.OnTileDragFinished { add { } remove { } }
    bool IMapControlSystem.ClickMapObject(MapObject mapObject) => false;
    bool IMapControlSystem.SeesThroughTraffic { get; set; }
    void IMapControlSystem.Enable() { }
    void IMapControlSystem.Disable() { }
    void IPlayerControl.Enable() { }
    void IPlayerControl.Disable() { }
    void IPlayerControl.TakeOverDrag() { }
    /// <summary>
    /// Meets nothing, wherever it is asked. Tests name the object or tile themselves in the methods
    /// below.
    /// </summary>
    RaycastResult IRaycastSystem.RaycastAt(Vector2 screenPosition) => new([], Solvers);
    bool IRaycastSystem.TryGetViewportPosition(
        Vector3 worldPosition,
        out Vector2 viewportPosition) => TryGetScreenPosition(worldPosition, out viewportPosition);

    /// <summary>
    /// Inverse of CurrentTile: the tile's place on the ground, scaled to screen points.
    /// </summary>
    public void PointAt(Tile tile) => Position = TileMap.ToWorld(tile).ToXZ() * Points;

    /// <summary>
    /// Runs the listeners before it returns, as do the other gestures; without a listener nothing
    /// happens.
    /// </summary>
    public void Tap(Tile tile) => OnTileClick?.Invoke(tile);

    public void Tap(MapObject mapObject) => OnMapObjectClick?.Invoke(mapObject);

    public void Hold(MapObject mapObject) => OnMapObjectLongClick?.Invoke(mapObject);

    /// <param name="part">the share of the time after which a press counts as held</param>
    public void Press(MapObject? mapObject, float part) => MapObjectLongPercentChanged?.Invoke(mapObject, part);

    public void TapForest(Tile tile) => OnExpansionClick?.Invoke(new(null, tile));

    /// <summary>
    /// Tells whether the map accepted the drag. Without a listener the answer is false, and with
    /// several the last one decides.
    /// </summary>
    public bool Grasp(MapObject mapObject) => OnMapObjectDragStarted?.Invoke(mapObject) ?? false;

    public void LetGo(MapObject mapObject) => OnMapObjectDragFinished?.Invoke(mapObject);

    /// <summary>
    /// Jumps there at once and ignores the time, so tests need not wait for the camera.
    /// </summary>
    public void MoveTo(Vector3 position, float time) => CameraFocus = position;

    public bool TryGetPlanePosition(Vector2 screenPosition, out Vector3 worldPosition)
    {
        // Point (35, 20) is the ground at (3.5, 0, 2).
        worldPosition = new(screenPosition.X / Points, 0, screenPosition.Y / Points);
        return true;
    }

    public bool TryGetScreenPosition(Vector3 worldPosition, out Vector2 screenPosition)
    {
        // Height is dropped, as seen from right above: places at Y = 0 and Y = 5 share one point.
        screenPosition = worldPosition.ToXZ() * Points;
        return true;
    }
}
