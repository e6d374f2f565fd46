using System.Numerics;

namespace Ostrevia.Game;

/// <summary>What the builders work with.</summary>
/// <param name="Refuse">tells the player that nothing can be built there</param>
public sealed record BuilderTools(
    IMapControlSystem Control,
    IPlayerControl Player,
    IRaycastSystem Raycast,
    ICameraSystem Camera,
    IRoadsService Roads,
    ITimeService Time,
    ITileMap<MapObject> Map,
    ITileMapConstraints PlaceConstraints,
    AvailableGridController Grid,
    IMapObjectDispatcher Dispatcher,
    Func<BuildingFx> CreateFx,
    Action Refuse);

/// <summary>
/// Lets a building float above the map, where the player taps, drags and turns it into place. What follows once it has
/// landed or left is done at the latest when the game is saved or the next building begins to float.
/// </summary>
public abstract class FloatingBuilder(BuilderTools tools) : ICityBuilder, IDragZoneBuilder
{
    /// <summary>In points: a building that is dragged this near to the edge of the screen moves the camera.</summary>
    const float EdgeWidth = 48;

    BuildingFx? _fx;
    Vector2 _grasp;
    Motion? _finishing;
    bool _needsRoad;

    /// <summary>The last ground for which the roads were asked, and their answer.</summary>
    (Footprint Ground, bool HasRoad)? _asked;

    public event Action? TargetChanged;

    /// <summary>The game has removed the building that the player held.</summary>
    public event Action? BuildingLost;

    public abstract bool IsContinuous { get; }
    public abstract MapObject? MapObject { get; }

    public bool IsBlocked => Flying is { Motion.IsBlocked: true };

    public bool LacksRoad
    {
        get
        {
            if (!_needsRoad || Flying is not { Footprint: var ground }) return false;
            if (_asked?.Ground != ground) _asked = (ground, tools.Roads.LeadsTo(ground));
            return _asked is { HasRoad: false };
        }
    }

    protected DragMapObject? Flying { get; private set; }

    protected BuilderTools Tools => tools;

    public abstract void StartPlacingBuilding(Action commit, Action abort);
    public abstract void FinishPlacing();
    public abstract void Cancel();
    public abstract void Halt();
    public abstract void Resume();
    public abstract bool CanStore();
    public abstract bool CanSell();

    public virtual bool CanFinishPlacing() =>
        Flying is { } flying && tools.Map.CanPlace(flying.FlyingBuilding, flying.BaseTile, tools.PlaceConstraints);

    public bool CanRotate() => true;

    public void Rotate(Action callback)
    {
        if (Flying is not { } flying)
        {
            callback();
            return;
        }

        flying.Rotate();
        tools.Grid.Edit(flying);
        flying.Motion.WhenTurned(callback);
    }

    public Vector2? GetScreenPosition()
    {
        if (Flying is not { Footprint: var ground } || !tools.Raycast.TryGetScreenPosition(ground.VisualCenter, out var foot)) return null;
        foreach (var corner in (ReadOnlySpan<Tile>)[(-1, -1), (-1, 1), (1, -1), (1, 1)])
        {
            var toCorner = TileMapSettings.TileSize / 2f * new Vector3(corner.X * ground.Width, 0, corner.Y * ground.Height);
            if (tools.Raycast.TryGetScreenPosition(ground.VisualCenter + toCorner, out var seen)) foot.Y = MathF.Min(foot.Y, seen.Y);
        }

        return foot;
    }

    public void StartDrag()
    {
        StopDrag();
        if (Flying is not { } flying || !tools.Raycast.TryGetScreenPosition(flying.Footprint.RotationCenter, out var position)) return;
        _grasp = tools.Player.Position - position;
        tools.Time.OnFrameUpdate += Drag;
    }

    public void StopDrag() => tools.Time.OnFrameUpdate -= Drag;

    /// <summary>Does now what waits for a building to have landed or left.</summary>
    public void CompleteFinishing()
    {
        _finishing?.Complete();
        _finishing = null;
    }

    protected void RaiseTargetChanged() => TargetChanged.CallEach();

    /// <returns>what is seen around the building until it is let go</returns>
    protected BuildingFx Float(DragMapObject flying, Entity entity)
    {
        Flying = flying;
        _needsRoad = ComponentSets.NeedsRoad(entity);
        _asked = null;
        flying.FlyingBuilding.Destroying += Lose;
        flying.FlyingBuilding.ViewChanged += DressNewModel;
        flying.Motion.Lift();
        tools.Time.OnUpdate += ShowFit;
        _fx = tools.CreateFx();
        _fx.Move(flying.FlyingBuilding);
        tools.Dispatcher.DispatchMapObjectEditStarted(flying.FlyingBuilding);
        tools.Grid.StartEdit(flying, entity);
        return _fx;
    }

    /// <summary>The building is no longer in the player's hands.</summary>
    protected void LetGo(DragMapObject flying)
    {
        Flying = null;
        tools.Time.OnUpdate -= ShowFit;
        flying.Motion.IsBlocked = false;
        flying.FlyingBuilding.Destroying -= Lose;
        flying.FlyingBuilding.ViewChanged -= DressNewModel;
        _fx?.Dispose();
        tools.Grid.Finish();
        tools.Dispatcher.DispatchMapObjectEditFinished(flying.FlyingBuilding);
    }

    protected Motion Land(DragMapObject flying)
    {
        LetGo(flying);
        return flying.Motion.Land().OnComplete(() => tools.CreateFx().Land(flying.FlyingBuilding));
    }

    protected void FinishWhen(Motion over, Action finish) => _finishing = over.OnComplete(finish);

    protected virtual void Subscribe()
    {
        Unsubscribe();

        // Roads may have been laid while this builder was halted.
        _asked = null;
        tools.Control.OnTileClick += Place;
        tools.Control.OnMapObjectDragStarted += DragMapObjectStart;
        tools.Control.OnMapObjectDragFinished += DragMapObjectStop;
    }

    protected virtual void Unsubscribe()
    {
        tools.Control.OnTileClick -= Place;
        tools.Control.OnMapObjectDragStarted -= DragMapObjectStart;
        tools.Control.OnMapObjectDragFinished -= DragMapObjectStop;
        StopDrag();
    }

    void ShowFit() => Flying?.Motion.IsBlocked = !CanFinishPlacing();

    /// <summary>The air streaks and the red of a blocked place have gone with the old model.</summary>
    void DressNewModel()
    {
        if (Flying is not { } flying) return;
        _fx?.Dispose();
        _fx?.Move(flying.FlyingBuilding);
        flying.Motion.IsBlocked = false;
        ShowFit();
    }

    void Lose()
    {
        if (Flying is not { } flying) return;
        Unsubscribe();
        LetGo(flying);
        BuildingLost.CallEach();
    }

    /// <summary>Takes the shortest way that brings the building onto a tapped tile.</summary>
    void Place(Tile tile)
    {
        if (Flying is { } flying) Move(flying.Footprint.WayTo(tile));
    }

    void Move(Tile way)
    {
        if (way == default || Flying is not { } flying) return;
        flying.Place(flying.BaseTile + way);
        tools.Grid.Edit(flying);
    }

    void Drag(float seconds)
    {
        var (pointer, screen) = (tools.Player.Position, tools.Camera.Camera.ScreenSize);
        tools.Camera.Pan(seconds * new Vector2(Beyond(pointer.X, screen.X), Beyond(pointer.Y, screen.Y)));
        PlaceDrag(pointer - _grasp);

        static float Beyond(float at, float size) => Math.Clamp((at - Math.Clamp(at, EdgeWidth, size - EdgeWidth)) / EdgeWidth, -1, 1);
    }

    /// <summary>The next tile takes the building only when the pointer is twice as near to it, so that it never trembles between two.</summary>
    void PlaceDrag(Vector2 point)
    {
        if (Flying is not { } flying || !tools.Raycast.TryGetPlanePosition(point, out var ground)) return;
        var way = (ground - flying.Footprint.RotationCenter) / TileMapSettings.TileSize;
        var steps = new Vector3(MathF.Round(way.X), 0, MathF.Round(way.Z));
        if (steps == default || 2 * Vector3.Distance(way, steps) > way.Length()) return;
        Move((-(int)steps.X, (int)steps.Z));
    }

    bool DragMapObjectStart(MapObject mapObject)
    {
        if (mapObject != Flying?.FlyingBuilding) return false;
        StartDrag();
        return true;
    }

    bool DragMapObjectStop(MapObject mapObject)
    {
        StopDrag();
        return mapObject == Flying?.FlyingBuilding;
    }
}
