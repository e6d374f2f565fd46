using System.Numerics;

namespace Ostrevia.Game;

/// <param name="Expansion">always null, since the player does not own the block of land with this tile</param>
public readonly record struct NoExpansionInfo(Expansion? Expansion, Tile Tile);

/// <summary>
/// Tells what the player does with the map: taps on buildings, on vehicles and on the ground, and drags that a listener may take over.
/// </summary>
public interface IMapControlSystem
{
    event Action<MapObject> OnMapObjectClick;
    event Action<MapObject> OnMapObjectDoubleClick;
    event Action<MapObject> OnMapObjectLongClick;

    /// <summary>Raised for a tap on the ground of the player's own land.</summary>
    event Action<Tile> OnTileClick;

    /// <summary>Raised for a tap on the ground beyond the player's land.</summary>
    event Action<NoExpansionInfo> OnExpansionClick;

    /// <summary>
    /// Raised when the progress of a long tap changes, with the object under the pointer, if there is one, and with the progress from 0 to 1.
    /// The progress falls back to 0 when the tap ends.
    /// </summary>
    event Action<MapObject?, float> MapObjectLongPercentChanged;

    /// <summary>
    /// Raised when a drag begins on an object. The first listener that returns true takes the drag over. If no listener does, the drag moves
    /// the camera.
    /// </summary>
    event Func<MapObject, bool> OnMapObjectDragStarted;

    /// <summary>Raised when the drag ends. The listener that has taken it over returns true.</summary>
    event Func<MapObject, bool> OnMapObjectDragFinished;

    /// <summary>The point of the ground in the middle of the screen.</summary>
    Vector3 CameraFocus { get; }

    /// <summary>The tile under the pointer. Null where the player sees the sky.</summary>
    Tile? CurrentTile { get; }

    /// <summary>Whether taps and drags ignore everything that drives, flies or walks.</summary>
    bool SeesThroughTraffic { get; set; }

    /// <summary>Switches taps and drags on again. Call this only once after each call of <see cref="Disable"/>.</summary>
    void Enable();

    // Nothing in the game uses the members below.

    /// <summary>
    /// Raised when a drag begins on the ground, or on an object that no listener takes. It works like <see cref="OnMapObjectDragStarted"/>.
    /// </summary>
    event Func<Tile, bool> OnTileDragStarted;

    /// <summary>Raised when the drag of a tile ends. The listener that has taken it over returns true.</summary>
    event Func<bool> OnTileDragFinished;

    /// <summary>Does the same as a tap on this object. Always returns true.</summary>
    bool ClickMapObject(MapObject mapObject);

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
    bool _isTileDragged;
    float _lastLongTapPercent = -1;

    public MapControlSystem(IRaycastSystem raycastSystem, ITileMap tileMap, IPlayerControl control, ICameraSystem cameraSystem)
    {
        _raycastSystem = raycastSystem;
        _tileMap = tileMap;
        _control = control;
        _cameraSystem = cameraSystem;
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
    public event Func<bool>? OnTileDragFinished;

    public Vector3 CameraFocus => _cameraSystem.Camera.Pivot;

    public Tile? CurrentTile =>
        _raycastSystem.TryGetPlanePosition(_control.Position, out var ground) && _tileMap.TryGetTile(ground, out var tile) ? tile : null;

    public bool SeesThroughTraffic { get; set; }

    RaycastResult UnderPointer => _raycastSystem.RaycastAt(_control.Position);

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

    public bool ClickMapObject(MapObject mapObject)
    {
        OnMapObjectClick.CallEach(mapObject);
        return true;
    }

    /// <summary>Whether taps find an object. They always find a new building that the player is placing, which has no key object yet.</summary>
    bool IsSeen(MapObject mapObject) => !SeesThroughTraffic || mapObject.KeyObject?.Entity.IsBuilding() is not false;

    void OnTap()
    {
        var under = UnderPointer;
        if (under.TryGet<MapObject>(out var mapObject, IsSeen)) OnMapObjectClick.CallEach(mapObject);
        else if (!under.TryGet<TileRef>(out var ground)) return;
        else if (under.TryGet<Expansion>(out _)) OnTileClick.CallEach(ground.Tile);
        else OnExpansionClick.CallEach(new(null, ground.Tile));
    }

    void OnDoubleTap()
    {
        if (UnderPointer.TryGet<MapObject>(out var mapObject, IsSeen)) OnMapObjectDoubleClick.CallEach(mapObject);
    }

    void OnLongTap()
    {
        if (UnderPointer.TryGet<MapObject>(out var mapObject, IsSeen)) OnMapObjectLongClick.CallEach(mapObject);
    }

    void OnLongTapPercent(float percent)
    {
        if (MathF.Abs(percent - _lastLongTapPercent) < SmallestStep) return;
        _lastLongTapPercent = percent;
        UnderPointer.TryGet<MapObject>(out var mapObject, IsSeen);
        MapObjectLongPercentChanged.CallEach(mapObject, percent);
    }

    void OnDragStarted()
    {
        var under = UnderPointer;
        if (under.TryGet<MapObject>(out var mapObject, IsSeen) && IsClaimed(OnMapObjectDragStarted, claimer => claimer(mapObject)))
            _draggedObject = mapObject;
        else if (under.TryGet<TileRef>(out var ground) && IsClaimed(OnTileDragStarted, claimer => claimer(ground.Tile)))
            _isTileDragged = true;
        else
            _cameraSystem.StartDrag(_control.Position);
    }

    /// <summary>
    /// Ends the drag of an object, of a tile or of the camera. The object or tile is forgotten even if no listener answers that it has taken the
    /// drag over. Otherwise the next drag of the camera would never end.
    /// </summary>
    void OnDragFinished()
    {
        if (_draggedObject is { } mapObject) IsClaimed(OnMapObjectDragFinished, claimer => claimer(mapObject));
        else if (_isTileDragged) IsClaimed(OnTileDragFinished, claimer => claimer());
        else _cameraSystem.StopDrag();
        _draggedObject = null;
        _isTileDragged = false;
    }

    static bool IsClaimed<T>(T? claimers, Predicate<T> claims) where T : Delegate
    {
        foreach (var claimer in Delegate.EnumerateInvocationList(claimers))
            if (claims(claimer)) return true;
        return false;
    }
}

public static class MapEventSystemRegister
{
    public static void AddMapEventsSystem(this ServicesSystem services) => services.Add<IMapControlSystem, MapControlSystem>();
}
