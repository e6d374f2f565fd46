using System.Numerics;

namespace Ostrevia.Game;

/// <param name="Expansion">none: the land is still to be bought</param>
public readonly record struct NoExpansionInfo(Expansion? Expansion, Tile Tile);

/// <summary>What the player does with the map: taps on buildings and ground, and drags that somebody may claim.</summary>
public interface IMapControlSystem
{
    event Action<MapObject> OnMapObjectClick;
    event Action<MapObject> OnMapObjectDoubleClick;
    event Action<MapObject> OnMapObjectLongClick;

    /// <summary>On the player's own land, where no building stands.</summary>
    event Action<Tile> OnTileClick;

    /// <summary>On the ground beyond it.</summary>
    event Action<NoExpansionInfo> OnExpansionClick;

    /// <summary>How much of a long click is done, from 0 to 1, and on what.</summary>
    event Action<MapObject?, float> MapObjectLongPercentChanged;

    /// <summary>The first to answer true has the drag; without one the camera moves.</summary>
    event Func<MapObject, bool> OnMapObjectDragStarted;

    /// <summary>Whoever has the drag answers true.</summary>
    event Func<MapObject, bool> OnMapObjectDragFinished;

    /// <summary>The same for a drag that no building has taken, with the tile on which it begins.</summary>
    event Func<Tile, bool> OnTileDragStarted;

    event Func<Tile, bool> OnTileDragFinished;

    /// <summary>The tile under the pointer.</summary>
    Tile? CurrentTile { get; }

    /// <summary>The ground in the middle of the screen.</summary>
    Vector3 CameraFocus { get; }

    void ClickMapObject(MapObject mapObject);

    /// <summary>Counts: each call needs one of <see cref="Disable"/>.</summary>
    void Enable();

    void Disable();
}

public sealed class MapControlSystem : IMapControlSystem
{
    const float SmallestStep = 0.01f;

    readonly IRaycastSystem _raycastSystem;
    readonly ITileMap _tileMap;
    readonly IPlayerControl _control;
    readonly ICameraSystem _cameraSystem;

    MapObject? _draggedObject;
    Tile? _draggedTile;
    float _lastLongTapPercent = -1;

    public MapControlSystem(IRaycastSystem raycastSystem, ITileMap tileMap, IPlayerControl control, ICameraSystem cameraSystem)
    {
        (_raycastSystem, _tileMap, _control, _cameraSystem) = (raycastSystem, tileMap, control, cameraSystem);
        Enable();
    }

    public event Action<MapObject>? OnMapObjectClick;
    public event Action<MapObject>? OnMapObjectDoubleClick;
    public event Action<MapObject>? OnMapObjectLongClick;
    public event Action<Tile>? OnTileClick;
    public event Action<NoExpansionInfo>? OnExpansionClick;
    public event Action<MapObject?, float>? MapObjectLongPercentChanged;
    public event Func<MapObject, bool>? OnMapObjectDragStarted;
    public event Func<MapObject, bool>? OnMapObjectDragFinished;
    public event Func<Tile, bool>? OnTileDragStarted;
    public event Func<Tile, bool>? OnTileDragFinished;

    public Tile? CurrentTile =>
        _raycastSystem.TryGetPlanePosition(_control.Position, out var ground) && _tileMap.TryGetTile(ground, out var tile) ? tile : null;

    public Vector3 CameraFocus => _cameraSystem.Camera.Pivot;

    RaycastResult UnderPointer => _raycastSystem.RaycastAt(_control.Position);

    public void ClickMapObject(MapObject mapObject) => OnMapObjectClick.CallEach(mapObject);

    public void Enable()
    {
        _control.Tapped += OnTap;
        _control.DoubleTap += OnDoubleTap;
        _control.LongTapped += OnLongTap;
        _control.DragStarted += OnDragStarted;
        _control.DragFinished += OnDragFinished;
        _control.LongTapProgressChanged += OnLongTapPercent;
    }

    public void Disable()
    {
        _control.Tapped -= OnTap;
        _control.DoubleTap -= OnDoubleTap;
        _control.LongTapped -= OnLongTap;
        _control.DragStarted -= OnDragStarted;
        _control.DragFinished -= OnDragFinished;
        _control.LongTapProgressChanged -= OnLongTapPercent;
    }

    void OnTap()
    {
        var under = UnderPointer;
        if (under.TryGet<MapObject>(out var mapObject)) ClickMapObject(mapObject);
        else if (!under.TryGet<TileRef>(out var ground)) return;
        else if (under.TryGet<Expansion>(out _)) OnTileClick.CallEach(ground.Tile);
        else OnExpansionClick.CallEach(new(null, ground.Tile));
    }

    void OnDoubleTap()
    {
        if (UnderPointer.TryGet<MapObject>(out var mapObject)) OnMapObjectDoubleClick.CallEach(mapObject);
    }

    void OnLongTap()
    {
        if (UnderPointer.TryGet<MapObject>(out var mapObject)) OnMapObjectLongClick.CallEach(mapObject);
    }

    void OnLongTapPercent(float percent)
    {
        if (MathF.Abs(percent - _lastLongTapPercent) < SmallestStep) return;
        _lastLongTapPercent = percent;
        UnderPointer.TryGet<MapObject>(out var mapObject);
        MapObjectLongPercentChanged.CallEach(mapObject, percent);
    }

    void OnDragStarted()
    {
        var under = UnderPointer;
        if (under.TryGet<MapObject>(out var mapObject) && IsClaimed(OnMapObjectDragStarted, mapObject)) _draggedObject = mapObject;
        else if (under.TryGet<TileRef>(out var ground) && IsClaimed(OnTileDragStarted, ground.Tile)) _draggedTile = ground.Tile;
        else _cameraSystem.StartDrag(_control.Position);
    }

    /// <summary>Forgets what was dragged even if nobody owns up to it: the next drag must reach the camera.</summary>
    void OnDragFinished()
    {
        if (_draggedObject is { } mapObject) IsClaimed(OnMapObjectDragFinished, mapObject);
        else if (_draggedTile is { } tile) IsClaimed(OnTileDragFinished, tile);
        else _cameraSystem.StopDrag();
        (_draggedObject, _draggedTile) = (null, null);
    }

    static bool IsClaimed<T>(Func<T, bool>? claimers, T dragged)
    {
        foreach (var claimer in Delegate.EnumerateInvocationList(claimers))
            if (claimer(dragged)) return true;
        return false;
    }
}

public static class MapEventSystemRegister
{
    public static void AddMapEventsSystem(this ServicesSystem services) => services.Add<IMapControlSystem>(new MapControlSystem(
        services.Get<IRaycastSystem>(), services.Get<ITileMap>(), services.Get<IPlayerControl>(), services.Get<ICameraSystem>()));
}
