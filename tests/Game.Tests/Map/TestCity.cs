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

    readonly IDataContainer[] _storages;

    public TestCity(params IDataContainer[] storages)
    {
        _storages = Array.ConvertAll<IDataContainer, IDataContainer>(
        [
            new MapStorageV1(), new RoadsStorageV1(), new KeyObjectManagerStorageV1(), new InventoryStorageV1(),
            new ExpansionsStorageV1 { Expansions = [(0, 0), (1, 0), (1, 1), (0, 1)] },
        ], usual => Array.Find(storages, storage => storage.GetType() == usual.GetType()) ?? usual);

        Services.Add(Stage);
        Services.Add<IMainScene>(new MainScene(Stage));
        Services.Add<IProfileService>(new FakeProfile(_storages));
        Services.Add<IDb>(new DbSystem(Cottage, Flats, TallFlats, Tower, Coins));
        Services.AddTimeService();
        Services.AddMessageService();
        Services.AddAssetResourceSystem();
        Services.AddBuildingTypeResolver();
        Services.AddGroupBuildingService();
        Services.AddTileMapSystem();
        Services.AddKeyObjectEventDispatcher();
        Services.AddMapObjectsDispatcherSystem();
        Services.AddKeyObjectManager();
        Services.AddMapStandIns();
        Services.AddExpansionsSystem();
        Services.AddTileMapPlacementSystem();
        Services.AddRoadsService();
        Services.AddViewManager();
        Services.AddMapObjectMapper();
        Services.AddTerritoryCreatorSystem();
        Services.AddMapObjectSystem();
        foreach (var saver in Savers) Stage.RunUntilDone(saver.Deserialize);
        Services.Get<ITimeService>().Enable();
    }

    public Stage Stage { get; } = new();
    public ServicesSystem Services { get; } = new();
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

    public void Save()
    {
        foreach (var saver in Savers) Assert.True(saver.Serialize().IsCompletedSuccessfully);
    }

    /// <summary>What the game would find after a restart.</summary>
    public TestCity Reload()
    {
        Save();
        return new(Copy<MapStorageV1>(), Copy<RoadsStorageV1>(), Copy<KeyObjectManagerStorageV1>(), Copy<InventoryStorageV1>(), Copy<ExpansionsStorageV1>());

        T Copy<T>() where T : class, IDataContainer => MessagePackSerializer.Deserialize<T>(MessagePackSerializer.Serialize(Storage<T>(), SaveFormat.Options), SaveFormat.Options);
    }

    public void Dispose() => Stage.Dispose();

    static Entity Building(int id, int width, int length, int refund = 0, params int[] tags) => new()
    {
        Id = id,
        Tags = [.. tags.Select(tag => new DbTag { Id = tag }), new() { Id = GameConst.RESIDENTIAL_TAG_ID }],
        Behaviors = [new Building { Width = width, Length = length, CoinRefund = refund, CanBeSold = true, CanBeStored = true }],
    };
}
