namespace Ostrevia.Game;

/// <summary>
/// Moves, turns, stores or sells a building that stands in the city. Until it is put down it counts as standing where it
/// was.
/// </summary>
public sealed class MoveBuilder(
    BuilderTools tools,
    ITileMapConstraints removeConstraints,
    IKeyObjectEventRaiser mapEvent,
    ICityBuilderStore keeper,
    ICityBuilderSeller seller) : FloatingBuilder(tools)
{
    Action _commit = () => { }, _abort = () => { };
    MapObject? _mapObject, _halted;
    Tile _initialTile;
    Orientation _initialOrientation;

    public override bool IsContinuous => true;
    public override MapObject? MapObject => _mapObject;

    public void SetData(MapObject mapObject) => _mapObject = mapObject;

    /// <summary>Keeps a building for later, without lifting it yet.</summary>
    public void Park(MapObject mapObject, Action commit, Action abort)
    {
        _halted = mapObject;
        _commit = commit;
        _abort = abort;
    }

    public override void StartPlacingBuilding(Action commit, Action abort)
    {
        CompleteFinishing();
        _commit = commit;
        _abort = abort;
        Subscribe();
        if (_mapObject is not { KeyObject: { } building } mapObject || Tools.Map.GetTile(mapObject) is not { } tile) return;
        if (!Tools.Map.TryRemove(mapObject, tile, removeConstraints)) return;

        _initialTile = tile;
        _initialOrientation = mapObject.Orientation;
        Float(new(mapObject, tile), building.Entity).Lift(mapObject);
    }

    public override void FinishPlacing()
    {
        Unsubscribe();
        if (Flying is not { } flying) return;
        var mapObject = flying.FlyingBuilding;
        if (!Tools.Map.TryPlace(mapObject, flying.BaseTile, Tools.PlaceConstraints))
        {
            Cancel();
            return;
        }

        mapObject.Settle(flying.BaseTile);
        PutDown(flying);
        Tools.Dispatcher.DispatchMapObjectChanged(mapObject);
        mapEvent.Moved(mapObject);
    }

    public override void Cancel()
    {
        Unsubscribe();
        if (Flying is not { } flying) return;
        flying.Place(_initialTile, _initialOrientation);
        if (!Tools.Map.TryPlace(flying.FlyingBuilding, _initialTile, Tools.PlaceConstraints))
            Log.Error("Cancel could not place a building back! this is definitely an error");
        PutDown(flying);
    }

    public override void Halt()
    {
        _halted = _mapObject;
        FinishPlacing();
    }

    public override void Resume()
    {
        _mapObject = _halted;
        _halted = null;
        StartPlacingBuilding(_commit, _abort);
    }

    public override bool CanStore() => keeper.CanStore(_mapObject);
    public override bool CanSell() => seller.CanSell(_mapObject);

    public void Store()
    {
        if (CanStore()) Leave(BuildingMotion.LIFT_HEIGHT, keeper.TryStore);
        else Cancel();
    }

    public void Sell()
    {
        if (CanSell()) Leave(BuildingMotion.LIFT_CANCEL, seller.TrySell);
        else Cancel();
    }

    protected override void Subscribe()
    {
        base.Subscribe();
        Tools.Control.OnMapObjectClick += SwitchActiveFlyingBuilding;
    }

    protected override void Unsubscribe()
    {
        base.Unsubscribe();
        Tools.Control.OnMapObjectClick -= SwitchActiveFlyingBuilding;
    }

    void PutDown(DragMapObject flying)
    {
        _mapObject = null;
        Land(flying);
    }

    void Leave(float height, Func<MapObject, bool> remove)
    {
        if (Flying is not { } flying) return;
        Unsubscribe();
        _mapObject = null;
        LetGo(flying);
        FinishWhen(flying.Motion.FlyAway(height), () =>
        {
            if (!remove(flying.FlyingBuilding)) Log.Error("A building could neither leave the city nor stay.");
        });
    }

    /// <summary>A tap on another building puts this one down and lifts the other.</summary>
    void SwitchActiveFlyingBuilding(MapObject other)
    {
        if (other == _mapObject || !other.IsMovable()) return;
        FinishPlacing();
        _mapObject = other;
        StartPlacingBuilding(_commit, _abort);
        RaiseTargetChanged();
    }
}
