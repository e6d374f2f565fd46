using System.Numerics;

namespace Ostrevia.Game;

// What the map needs of areas that are still to be built, under the names that they will have. Each type here goes when
// the real one comes.

/// <summary>A model whose work can be seen: wheels that turn, smoke that rises.</summary>
public interface IMapObjectAnimator
{
    void Stop();
    void Play();
}

/// <summary>Names the parts of a building's model that short scenes move.</summary>
public interface IBuildingAnimation : IDisposable
{
    Node3D? GetAnimatedTransform(int index);
}

public static class CameraBounds
{
    public readonly record struct MapObjectPlacedOnMap(MapObject MapObject, ITileMap TileMap);
    public readonly record struct ExpansionPlacedOnMap(Expansion Expansion, ITileMap TileMap);
}

/// <summary>A part of what a building does.</summary>
public interface IComponent
{
    bool Active { get; }
}

public interface IGenerationComponent
{
    void AutoStart();
}

/// <summary>A part whose state is saved with its building.</summary>
public interface ISavedComponent : IComponent
{
    IBuildingComponentData Serialize();

    /// <summary>False when the state is that of another part.</summary>
    bool TryDeserialize(IBuildingComponentData data);
}

/// <summary>Work at the building itself; while it goes on a scaffold stands in its place.</summary>
public abstract class SiteComponent : ISavedComponent
{
    public abstract bool Active { get; }
    public abstract void AfterLoad();
    public abstract IBuildingComponentData Serialize();
    public abstract bool TryDeserialize(IBuildingComponentData data);
}

public abstract class ConstructionComponent : SiteComponent
{
    public abstract void AutoStart();
}

public abstract class UpgradeBuildingComponent : SiteComponent;

public interface IComponentsService
{
    void CreateCityComponents(KeyObject keyObject);
    void CreateAirportComponents(KeyObject keyObject);
    T? GetComponent<T>(KeyObject keyObject) where T : class;
    List<T> GetComponents<T>(KeyObject keyObject) where T : class;
    void RemoveAllComponents(KeyObject keyObject);
}

public sealed class StandInComponents : IComponentsService
{
    public void CreateCityComponents(KeyObject keyObject) { }
    public void CreateAirportComponents(KeyObject keyObject) { }
    public T? GetComponent<T>(KeyObject keyObject) where T : class => null;
    public List<T> GetComponents<T>(KeyObject keyObject) where T : class => [];
    public void RemoveAllComponents(KeyObject keyObject) { }
}

public interface IUpgradeBuildingSystem
{
    /// <summary>A building becomes another one; true when the player has paid to be done at once.</summary>
    event Action<KeyObject, Entity, bool> OnUpgrade;

    void Upgrade(KeyObject current, Entity next, bool accelerate);
}

public sealed class StandInUpgrades : IUpgradeBuildingSystem
{
    public event Action<KeyObject, Entity, bool>? OnUpgrade;

    public void Upgrade(KeyObject current, Entity next, bool accelerate) => OnUpgrade?.Invoke(current, next, accelerate);
}

public interface IDropViewService
{
    void WorldDrop(Vector3 worldPosition, List<IDropInfo> drop);
    void WindowDrop(List<IDropInfo> drop);
}

public sealed class StandInDrops : IDropViewService
{
    public void WorldDrop(Vector3 worldPosition, List<IDropInfo> drop) { }
    public void WindowDrop(List<IDropInfo> drop) { }
}

public sealed record ItemInfoMessage(Entity Item, Action OnRedirectButtonClick);
public sealed record NotEnoughCurrencyMessage(Entity Entity, Action OnOkButtonClicked);

/// <summary>A short play of light and dust.</summary>
public interface IVfx
{
    Node3D Transform { get; }
    void Play();
}

public interface IVfxSystem
{
    PooledInstance<IVfx>? GetEffect(string effect, out IVfx? vfx);
}

public sealed class StandInVfx : IVfxSystem, IPool<IVfx>
{
    readonly Node3D _world;

    public StandInVfx(Node3D world) => _world = world;

    public PooledInstance<IVfx>? GetEffect(string effect, out IVfx? vfx)
    {
        vfx = effect.Contains("highlight") && Assets.Build<Node3D>(effect) is { } node ? new Effect(_world.Add(node)) : null;
        return vfx is null ? null : new(vfx, this);
    }

    public void Return(IVfx item) => item.Transform.Destroy();

    sealed record Effect(Node3D Transform) : IVfx
    {
        public void Play() { }
    }
}

public interface IUISoundsSystem
{
    void PlayBuildingStand();
}

public sealed class StandInSounds : IUISoundsSystem
{
    public void PlayBuildingStand() { }
}

public interface IHUDController
{
    void SetVisibility(bool isVisible);
}

public interface IClickInstructionSystem
{
    void Enable();
    void Disable();
}

public sealed class StandInHud : IHUDController, IClickInstructionSystem
{
    public void SetVisibility(bool isVisible) { }
    public void Enable() { }
    public void Disable() { }
}

public readonly record struct NoExpansionInfo(Expansion? Expansion, Tile Tile);

public interface IMapControlSystem
{
    event Action<MapObject> OnMapObjectClick;
    event Action<MapObject> OnMapObjectLongClick;

    /// <summary>On the player's own land, where no building stands.</summary>
    event Action<Tile> OnTileClick;

    event Action<NoExpansionInfo> OnExpansionClick;

    /// <summary>The first to answer true has the drag; without one the camera moves.</summary>
    event Func<MapObject, bool> OnMapObjectDragStarted;

    event Func<MapObject, bool> OnMapObjectDragFinished;

    Vector3 CameraFocus { get; }
}

public interface IPlayerControl
{
    Vector2 Position { get; }
}

public interface IRaycastSystem
{
    bool TryGetPlanePosition(Vector2 screenPosition, out Vector3 worldPosition);
    bool TryGetScreenPosition(Vector3 worldPosition, out Vector2 screenPosition);
}

public interface IMoveCameraToFocus
{
    void MoveTo(Vector3 position, float time);
}

/// <summary>Taps, long taps and drags on the map, and a camera that jumps.</summary>
public sealed class StandInControl : IMapControlSystem, IPlayerControl, IRaycastSystem, IMoveCameraToFocus
{
    readonly World _world;
    readonly Pointer _pointer;
    readonly IMapObjectMapper _mapper;
    readonly IExpansionsSystem _expansions;
    readonly List<RayHit> _hits = [];
    Vector2? _pressedAt;
    MapObject? _dragged;
    bool _isDragging;

    public StandInControl(Stage stage, IMainScene scene, IMapObjectMapper mapper, IExpansionsSystem expansions)
    {
        (_world, _pointer, _mapper, _expansions) = (scene.World, scene.Interface.Pointer, mapper, expansions);
        stage.Update.Add(_ => Update());
    }

    public event Action<MapObject>? OnMapObjectClick;
    public event Action<MapObject>? OnMapObjectLongClick;
    public event Action<Tile>? OnTileClick;
    public event Action<NoExpansionInfo>? OnExpansionClick;
    public event Func<MapObject, bool>? OnMapObjectDragStarted;
    public event Func<MapObject, bool>? OnMapObjectDragFinished;

    public Vector2 Position => _pointer.Position;
    public Vector3 CameraFocus => _world.Camera.Pivot;

    public void MoveTo(Vector3 position, float time) => _world.Camera.Pivot = position.ToX0Z();

    public bool TryGetPlanePosition(Vector2 screenPosition, out Vector3 worldPosition) =>
        _world.Camera.RayAtScreen(screenPosition).TryReachHeight(0, out worldPosition);

    public bool TryGetScreenPosition(Vector3 worldPosition, out Vector2 screenPosition) => _world.Camera.TryGetScreen(worldPosition, out screenPosition);

    void Update()
    {
        if (_pointer.IsHeld && _pressedAt is null && _pointer.HeldFor == 0 && _pointer.Over is null) _pressedAt = _pointer.Position;
        if (_pressedAt is not { } start) return;
        if (!_isDragging && Vector2.Distance(start, _pointer.Position) > Pointer.DragDistance)
        {
            _isDragging = true;
            if (Find(start) is { } grasped && Claims(OnMapObjectDragStarted, grasped)) _dragged = grasped;
        }

        if (_pointer.IsHeld) return;
        if (_dragged is not null) Claims(OnMapObjectDragFinished, _dragged);
        else if (!_isDragging) Tap();
        (_pressedAt, _dragged, _isDragging) = (null, null, false);
    }

    void Tap()
    {
        if (Find(Position) is { } mapObject) (_pointer.HeldFor > 0.8f ? OnMapObjectLongClick : OnMapObjectClick)?.Invoke(mapObject);
        else if (TryGetPlanePosition(Position, out var ground))
        {
            new TileMap().TryGetTile(ground, out var tile);
            if (_expansions.TryToGetPurchasedExpansion(tile, out _)) OnTileClick?.Invoke(tile);
            else OnExpansionClick?.Invoke(new(null, tile));
        }
    }

    MapObject? Find(Vector2 point)
    {
        _world.Raycast(_world.Camera.RayAtScreen(point), _hits);
        return _hits.Select(hit => _mapper.GetMapObject(hit.Collider)).FirstOrDefault(found => found is not null);
    }

    static bool Claims(Func<MapObject, bool>? claimers, MapObject mapObject)
    {
        foreach (var claimer in Delegate.EnumerateInvocationList(claimers))
            if (claimer(mapObject)) return true;
        return false;
    }
}

public static class MapStandInsRegister
{
    public static void AddMapStandIns(this ServicesSystem services)
    {
        Log.Info("The map uses stand-ins: buildings stand, but do nothing yet.");
        services.Add<IEventProducer<CameraBounds.MapObjectPlacedOnMap>>(new BaseEventProducer<CameraBounds.MapObjectPlacedOnMap>());
        services.Add<IEventProducer<CameraBounds.ExpansionPlacedOnMap>>(new BaseEventProducer<CameraBounds.ExpansionPlacedOnMap>());
        services.Add<IComponentsService>(new StandInComponents());
        services.Add<IUpgradeBuildingSystem>(new StandInUpgrades());
        services.Add<IDropViewService>(new StandInDrops());
        services.Add<IVfxSystem>(new StandInVfx(services.Get<IMainScene>().World));
        services.Add<IUISoundsSystem>(new StandInSounds());
        var hud = new StandInHud();
        services.Add<IHUDController>(hud);
        services.Add<IClickInstructionSystem>(hud);
    }

    public static void AddStandInControl(this ServicesSystem services)
    {
        var control = new StandInControl(services.Get<Stage>(), services.Get<IMainScene>(), services.Get<IMapObjectMapper>(), services.Get<IExpansionsSystem>());
        services.Add<IMapControlSystem>(control);
        services.Add<IPlayerControl>(control);
        services.Add<IRaycastSystem>(control);
        services.Add<IMoveCameraToFocus>(control);
    }
}
