using System.Numerics;

namespace Ostrevia.Playing;

// What the player of a played game sees and does, and shortcuts to the situation that a test is about.
public sealed partial class PlayedGame
{
    /// <summary>
    /// The time in which a window opens or closes, in seconds. After this time, a second tap no longer counts as a double tap.
    /// </summary>
    const float Moment = 1;

    /// <summary>The view of the window on top; null while the city is free.</summary>
    public WindowView? TopWindow => Get<IWindowQueueController>().TopWindow?.GetView();

    public T Get<T>() where T : class => Services.Get<T>();

    /// <summary>Runs code of the game from outside a frame. Whatever this code awaits goes on in the frames that follow.</summary>
    public void Do(Action action) => Stage.Run(action);

    /// <summary>Sends a message, and waits a moment for the window that it may open.</summary>
    public void Send<T>(T message)
    {
        Do(() => Get<IMessageService>().SendMessage(message));
        Wait(Moment);
    }

    /// <summary>Returns a live list of the messages of this type that are sent from now on.</summary>
    public List<T> Hear<T>()
    {
        List<T> heard = [];
        Get<IMessageService>().AddListener<T>(heard.Add);
        return heard;
    }

    /// <summary>Finds a part of what is saved with the city.</summary>
    public T Storage<T>() where T : class, IDataContainer => Get<IProfileService>().GetProfile().GetContainer<T>();

    public Entity Entity(Thing thing) => Get<IDb>().GetEntitiesById(thing.Id) ?? throw new KeyNotFoundException($"No entity has the id {thing.Id}.");

    public string Text(string key) => Get<ILocalizationService>().Localize(key);

    /// <summary>Whether the text of this key is on the screen.</summary>
    public bool Sees(string key) => Hands.Sees(Text(key));

    /// <summary>Finds the frontmost view of this type on the screen. Throws an exception when there is none.</summary>
    public T View<T>() where T : View
    {
        var views = new List<T>();
        _runner.Interface.FindAll(views);
        return views.FindLast(Hands.Sees)
            ?? throw new InvalidOperationException($"No {typeof(T).Name} is to be seen. There is: {string.Join(" | ", Hands.Texts())}");
    }

    /// <summary>Taps the button with the text of this key.</summary>
    public void Press(string key) => Hands.Tap(Text(key));

    /// <summary>Taps the first building of this kind.</summary>
    public void Tap(Thing building) => Tap(Building(building));

    /// <summary>Looks at a building or vehicle, taps it with the pointer, and waits a moment.</summary>
    public void Tap(KeyObject thing)
    {
        var mapObject = thing.MapObject ?? throw new InvalidOperationException($"{thing.Entity} is not on the map.");
        LookAt(mapObject.GetVisualCenter());
        Hands.Tap(mapObject.Transform);
        Wait(Moment);
    }

    /// <summary>
    /// Looks at a tile, taps it with the pointer, and waits a moment. If a building hides the tile, the building gets the tap.
    /// </summary>
    public void Tap(Tile tile)
    {
        var place = TileMap.ToWorld(tile);
        LookAt(place);
        if (!Get<World>().Camera.TryGetScreen(place, out var point)) throw new InvalidOperationException($"The tile {tile} is out of the picture.");
        Hands.Tap(point);
        Wait(Moment);
    }

    /// <summary>Puts a place in the middle of the picture, as far as the camera can go there.</summary>
    public void LookAt(Vector3 place)
    {
        Do(() => Get<ICameraSystem>().Focus(place));
        Wait(2 * FrameTime);
    }

    public List<KeyObject> Buildings(Thing kind) => [.. Get<IMapObjectSystem>().FindByEntityId(kind.Id)];

    /// <summary>Finds the first building of this kind.</summary>
    public KeyObject Building(Thing kind) => Buildings(kind).FirstOrDefault() ?? throw new InvalidOperationException($"No {Entity(kind)} stands.");

    public int Count(Thing item) => Get<IInventoryService>().GetItemCount(item.Id);

    /// <summary>Returns how many coins a gift, a quest or another entity pays.</summary>
    public int CoinsFrom(Thing source) => Entity(source).GetDropLines().Single(line => line.GameItem.Id == GameConst.SOFT_ID).Count;

    /// <summary>Gives the player an item. Goods for which the cargo storage has no room are left out.</summary>
    public void Give(Thing item, int count = 1) => Do(() => Get<IInventoryService>().AddItem(Entity(item), count, new CheatContext()));

    /// <summary>Lets the player have exactly this many pieces of an item.</summary>
    public void Hold(Thing item, int count)
    {
        int missing = count - Count(item);
        if (missing > 0) Give(item, missing);
        else Do(() => Get<IInventoryService>().TryTakeItem(Entity(item), -missing, new CheatContext()));
    }

    public void StartBoost(Thing boost) => Do(() => Get<IBuffSystem>().AddBuff(Entity(boost)));

    /// <summary>Gives the experience that is missing for a level, and closes the windows that open for it.</summary>
    public PlayedGame AtLevel(int level)
    {
        // The levels come one at a time, as in real play. Each may open windows.
        for (int left = 1; left < level; left++)
        {
            int needed = Entity($"level-{left}").Get<RequirementItems>()!.Items.Single().Count;
            if (needed <= Count(GameConst.EXPERIENCE_ID)) continue;
            Give(GameConst.EXPERIENCE_ID, needed - Count(GameConst.EXPERIENCE_ID));
            Wait(FrameTime);
            CloseWindows();
        }

        // The window for this level opens within a second.
        if (level > PlayerLevelController.FirstNewLevel) Wait(Moment + FrameTime);
        CloseWindows();
        return this;
    }

    /// <summary>Closes all windows, and those that wait for their turn too.</summary>
    public void CloseWindows()
    {
        var queue = Get<IWindowQueueController>();
        for (double end = Stage.Now + 60; queue.HasWindowsInQueue; Wait(Moment / 2))
        {
            if (Stage.Now > end) throw new TimeoutException($"{TopWindow?.GetType().Name} does not close.");
            Do(queue.CloseTopWindow);
        }
    }

    /// <summary>Builds a finished building. <see cref="Place"/> says where it will stand.</summary>
    public KeyObject Build(Thing kind)
    {
        var building = Place(kind);
        Do(() => Get<IComponentsService>().GetComponent<ConstructionComponent>(building)?.Contract?.Complete(acceleration: false));
        Wait(FrameTime);
        CloseWindows();
        return building;
    }

    /// <summary>Puts a building into the warehouse.</summary>
    public void Store(KeyObject building) => Do(() => Get<ICityBuilderStore>().TryStore(building.MapObject!));

    /// <summary>Upgrades a building by one level, at once and free of charge, and returns the new key object.</summary>
    public KeyObject Upgrade(KeyObject building)
    {
        var mapObject = building.MapObject!;
        Do(Component<UpgradeBuildingComponent>(building).ImmediatelyUpgrade);
        return mapObject.KeyObject!;
    }

    public T Component<T>(KeyObject building) where T : class =>
        Get<IComponentsService>().GetComponent<T>(building) ?? throw new InvalidOperationException($"{building.Entity} has no {typeof(T).Name}.");

    /// <summary>
    /// Places a building where the city editor proposes it, beside a road, free of charge and whatever the player's level. Where there is no
    /// room, the player gets more land along the main road. A kind that takes time to build begins as a building site.
    /// </summary>
    public KeyObject Place(Thing kind)
    {
        var entity = Entity(kind);
        var before = Buildings(kind);
        MakeRoom(entity.Get<Building>()!);
        Send(new StartCityEditorNewBuilding(new(entity.GetEntityPrefabName(), entity, OnPlace: null, PlacingType.FromStore)));
        if (Get<ICityEditorController>().IsActive) Do(View<BuildingHUDView>().Save.Press);
        Wait(2 * Moment);

        var building = Buildings(kind).Except(before).FirstOrDefault();
        if (building?.MapObject is { PlacementData.Tile: var tile } placed && Get<IRoadsService>().TryGetConnectedRoad(placed.FootprintAt(tile), out _))
            return building;
        throw new InvalidOperationException($"There is no room beside a road for {entity}.");
    }

    void MakeRoom(Building building)
    {
        var land = Get<ExpansionsSystem>();
        var roads = Get<IRoadsService>();
        while (!land.GetAllPurchasedExpansions().SelectMany(land.GetTiles).Any(Fits) && land.TryGetUpExpansionForBuying(out var next))
            Do(() => land.PurchaseExpansion(next, isPaid: false));

        bool Fits(Tile corner)
        {
            var ground = new Footprint(corner, Orientation.NoTurn, (building.Width, building.Length));
            foreach (var tile in ground)
                if (!Get<ITileMap<MapObject>>().CanPlaceOnTile(tile) || roads.HasRoadTile(tile)) return false;
            return roads.TryGetConnectedRoad(ground, out _);
        }
    }
}
