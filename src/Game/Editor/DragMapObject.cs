using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// A building that floats above the ground while the player places or moves it. Each time a building is lifted, a new object of this class is
/// created.
/// </summary>
public sealed class DragMapObject
{
    static readonly Vector3 Height = new(0, BuildingMotion.LIFT_HEIGHT, 0);

    readonly BuilderTools _tools;
    readonly Entity _entity;
    readonly BuildingFx _fx;
    Vector2 _grasp;

    public DragMapObject(BuilderTools tools, MapObject building, Tile tile, Entity entity)
    {
        _tools = tools;
        _entity = entity;
        _fx = tools.CreateFx();
        FlyingBuilding = building;
        BaseTile = tile;
        Motion = BuildingMotion.Of(building);
    }

    /// <summary>Raised when the game removes the building while the player places or moves it.</summary>
    public event Action? Lost;

    public MapObject FlyingBuilding { get; }
    public BuildingMotion Motion { get; }
    public Tile BaseTile { get; private set; }
    public bool IsHeld { get; private set; }

    public Footprint Footprint => FlyingBuilding.FootprintAt(BaseTile);
    public bool CanLand => _tools.Map.CanPlace(FlyingBuilding, BaseTile, _tools.PlaceConstraints);

    /// <param name="isOnGround">whether the building has stood on the ground, and leaves dust behind</param>
    public void Lift(bool isOnGround)
    {
        IsHeld = true;
        FlyingBuilding.Destroying += Lose;
        FlyingBuilding.ViewChanged += DressNewModel;
        _tools.Time.OnUpdate += ShowFit;
        Motion.Lift();
        if (isOnGround) _fx.Lift(FlyingBuilding);
        _fx.Move(FlyingBuilding);
        _tools.Dispatcher.DispatchMapObjectEditStarted(FlyingBuilding);
        _tools.Grid.StartEdit(this, _entity);
        Follow();
    }

    /// <summary>Begins to react to the player's taps and drags. This is also called when a paused builder goes on.</summary>
    public void Follow()
    {
        _tools.Control.OnTileClick += MoveOnto;
        _tools.Control.OnMapObjectDragStarted += Grasp;
        _tools.Control.OnMapObjectDragFinished += Release;
    }

    public void Rest()
    {
        _tools.Control.OnTileClick -= MoveOnto;
        _tools.Control.OnMapObjectDragStarted -= Grasp;
        _tools.Control.OnMapObjectDragFinished -= Release;
        StopDrag();
    }

    public void Place(Tile tile, Orientation orientation)
    {
        BaseTile = tile;
        FlyingBuilding.SetOrientation(orientation);
        FlyingBuilding.Place(TileMap.ToWorld(tile));
    }

    /// <summary>Turns the building to the right by a quarter turn. After four calls, the building is back where it was.</summary>
    /// <param name="callback">is called when the building has turned</param>
    public void Rotate(Action callback)
    {
        var (width, height) = (Footprint.Width, Footprint.Height);
        var next = FlyingBuilding.Orientation.Next();
        Tile way = next switch
        {
            Orientation.Turn90 => (width - 1, 0),
            Orientation.Turn180 => (0, height - 1),
            Orientation.Turn270 => (1 - width, 0),
            _ => (0, 1 - height),
        };
        Place(BaseTile + way, next);
        _tools.Grid.Edit(this);
        Motion.Turn(callback);
    }

    /// <summary>Lets the building follow the pointer from now on, at the distance that it has now.</summary>
    public void StartDrag()
    {
        StopDrag();
        if (!_tools.Raycast.TryGetScreenPosition(Footprint.RotationCenter, out var position)) return;
        _grasp = _tools.Player.Position - position;
        _tools.Time.OnFrameUpdate += KeepDistance;
    }

    public void StopDrag()
    {
        _tools.Time.OnFrameUpdate -= KeepDistance;
        _tools.Time.OnFrameUpdate -= StayUnderPointer;
    }

    /// <summary>
    /// Returns the point of the screen at the foot of the building. No corner of its ground is seen below this point. Null when the point lies
    /// behind the camera.
    /// </summary>
    public Vector2? GetScreenPosition() =>
        _tools.Raycast.TryGetScreenPosition(Footprint.VisualCenter, out var foot) ? foot with { Y = ReachCorners(foot.Y, up: -1) } : null;

    /// <summary>
    /// Returns the point of the screen above the roof. No corner of the building's ground is seen above this point. Null when the point lies
    /// behind the camera.
    /// </summary>
    public Vector2? GetScreenTop() =>
        _tools.Raycast.TryGetScreenPosition(FlyingBuilding.GetShieldPosition() + Height, out var top) ? top with { Y = ReachCorners(top.Y, up: 1) } : null;

    /// <summary>Lowers the building to the ground below it.</summary>
    /// <param name="isNew">whether the building has not stood in the city before</param>
    public Motion Land(bool isNew)
    {
        LetGo();
        return Motion.Land(isNew).OnComplete(() => _tools.CreateFx().Land(FlyingBuilding));
    }

    /// <summary>Ends the floating: the building no longer reacts to the player, and the effects around it disappear.</summary>
    public void LetGo()
    {
        IsHeld = false;
        Rest();
        _tools.Time.OnUpdate -= ShowFit;
        FlyingBuilding.Destroying -= Lose;
        FlyingBuilding.ViewChanged -= DressNewModel;
        Motion.IsBlocked = false;
        _fx.Dispose();
        _tools.Grid.Finish();
        _tools.Dispatcher.DispatchMapObjectEditFinished(FlyingBuilding);
    }

    void Lose()
    {
        LetGo();
        Lost.CallEach();
    }

    void ShowFit() => Motion.IsBlocked = !CanLand;

    /// <summary>
    /// Shows the effects on a new model of the building. The streaks of air and the red colour of a blocked place were lost with the old model.
    /// </summary>
    void DressNewModel()
    {
        _fx.Dispose();
        _fx.Move(FlyingBuilding);
        Motion.IsBlocked = false;
        ShowFit();
    }

    /// <summary>Moves the building the shortest way that brings it onto a tapped tile.</summary>
    void MoveOnto(Tile tile) => Move(Footprint.GetMinimalDisplacement(tile));

    void Move(Tile way)
    {
        if (way == default) return;
        Place(BaseTile + way, FlyingBuilding.Orientation);
        _tools.Grid.Edit(this);
    }

    bool Grasp(MapObject mapObject)
    {
        if (mapObject != FlyingBuilding) return false;
        StopDrag();
        _tools.Time.OnFrameUpdate += StayUnderPointer;
        return true;
    }

    bool Release(MapObject mapObject)
    {
        StopDrag();
        return mapObject == FlyingBuilding;
    }

    /// <summary>
    /// Moves the building as soon as the pointer leaves its ground. A click moves nothing, since behind the roof on which it may fall lies
    /// other ground.
    /// </summary>
    void StayUnderPointer(float seconds)
    {
        if (_tools.Player.IsDragging && _tools.Control.CurrentTile is { } tile) MoveOnto(tile);
    }

    /// <summary>
    /// Follows the pointer at a distance. The building moves to the next tile only when it would be clearly nearer to that tile, so that it
    /// never trembles between two tiles.
    /// </summary>
    void KeepDistance(float seconds)
    {
        if (!_tools.Raycast.TryGetPlanePosition(_tools.Player.Position - _grasp, out var ground)) return;
        var way = (ground - Footprint.RotationCenter) / TileMapSettings.TileSize;
        var steps = new Vector3(MathF.Round(way.X), 0, MathF.Round(way.Z));
        if (steps == default || 2 * Vector3.Distance(way, steps) > way.Length()) return;
        Move((-(int)steps.X, (int)steps.Z));
    }

    /// <summary>
    /// Moves a height on the screen up until no corner of the building's ground lies above it. When "up" is -1, it moves the height down until
    /// no corner lies below it.
    /// </summary>
    float ReachCorners(float height, int up)
    {
        var ground = Footprint;
        foreach (var corner in (ReadOnlySpan<Tile>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
        {
            var toCorner = TileMapSettings.TileSize / 2f * new Vector3(corner.X * ground.Width, 0, corner.Y * ground.Height);
            if (_tools.Raycast.TryGetScreenPosition(ground.VisualCenter + toCorner, out var seen)) height = up * MathF.Max(up * height, up * seen.Y);
        }

        return height;
    }
}
