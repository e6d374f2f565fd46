/*
 * Lifts a building off its tiles, lets it float, and then places it, puts it back, or lets it fly
 * away to be stored or sold. SetData or Park chooses the building; StartPlacingBuilding or Resume
 * lifts it through Lift, which also remembers the old tile and orientation for Cancel.
 * FinishPlacing, Cancel and Leave each end a flight, stop listening to taps and clear _mapObject.
 */
namespace Ostrevia.Game;

/// <summary>
/// Moves, turns, stores or sells a building of the city. The old tiles of the building are free while the player moves it.
/// <see cref="IKeyObjectEventDispatcher"/> tells of the move only when he has put the building down.
/// </summary>
public sealed class MoveBuilder(
    BuilderTools tools,
    ITileMapConstraints removeConstraints,
    IKeyObjectEventRaiser mapEvent,
    ICityBuilderStore keeper,
    ICityBuilderSeller seller) : FloatingBuilder
{
    MapObject? _mapObject, _halted;
    Tile _initialTile;
    Orientation _initialOrientation;

    /// <summary>
    /// CityEditorController therefore goes on with NullBuilder after a save, a cancellation or a
    /// removal, instead of closing the construction mode.
    /// </summary>
    public override bool IsContinuous => true;
    public override MapObject? MapObject => _mapObject;

    public void SetData(MapObject mapObject) => _mapObject = mapObject;

    /// <summary>Remembers a building for later, without lifting it now.</summary>
    public void Park(MapObject mapObject) => _halted = mapObject;

    public override void StartPlacingBuilding(Action commit, Action abort) => Lift();

    public override void FinishPlacing()
    {
        tools.Control.OnMapObjectClick -= SwitchActiveFlyingBuilding;
        if (Flying is not { } flying) return;
        var mapObject = flying.FlyingBuilding;
        if (!tools.Map.TryPlace(mapObject, flying.BaseTile, tools.PlaceConstraints))
        {
            // The refused building returns to its old tile, and no move is reported.
            Cancel();
            return;
        }

        mapObject.Settle(flying.BaseTile);
        PutDown(flying);
        tools.Dispatcher.DispatchMapObjectChanged(mapObject);
        mapEvent.Moved(mapObject);
    }

    public override void Cancel()
    {
        tools.Control.OnMapObjectClick -= SwitchActiveFlyingBuilding;
        if (Flying is not { } flying) return;
        flying.Place(_initialTile, _initialOrientation);
        if (!tools.Map.TryPlace(flying.FlyingBuilding, _initialTile, tools.PlaceConstraints))
            Log.Error("Cancel could not place a building back! this is definitely an error");
        PutDown(flying);
    }

    public override void Halt()
    {
        // This copy must come first, because FinishPlacing clears _mapObject through PutDown, and
        // Resume would then have nothing to lift.
        _halted = _mapObject;
        FinishPlacing();
    }

    public override void Resume()
    {
        _mapObject = _halted;
        _halted = null;
        Lift();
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

    void Lift()
    {
        CompleteFinishing();
        tools.Control.OnMapObjectClick += SwitchActiveFlyingBuilding;
        // Listening starts before this check, so when nothing can be lifted the player can still
        // tap another building.
        if (_mapObject is not { KeyObject: { } building } mapObject || tools.Map.GetTile(mapObject) is not { } tile) return;
        if (!tools.Map.TryRemove(mapObject, tile, removeConstraints)) return;

        _initialTile = tile;
        _initialOrientation = mapObject.Orientation;
        Float(new(tools, mapObject, tile, building.Entity), isOnGround: true);
    }

    void PutDown(DragMapObject flying)
    {
        _mapObject = null;
        flying.Land(isNew: false);
    }

    void Leave(float height, Func<MapObject, bool> remove)
    {
        if (Flying is not { } flying) return;
        tools.Control.OnMapObjectClick -= SwitchActiveFlyingBuilding;
        _mapObject = null;
        flying.LetGo();
        // The tiles have been free since Lift, so only the storing or selling itself waits until
        // the building has flown away.
        FinishWhen(flying.Motion.FlyAway(height), () =>
        {
            if (!remove(flying.FlyingBuilding)) Log.Error("A building could neither leave the city nor stay.");
        });
    }

    /// <summary>Puts the present building down and lifts another one that the player has tapped.</summary>
    void SwitchActiveFlyingBuilding(MapObject other)
    {
        if (other == _mapObject || !other.IsMovable()) return;
        // FinishPlacing stops listening and can clear _mapObject, so the new building is set after
        // it, and Lift then subscribes again just once.
        FinishPlacing();
        _mapObject = other;
        Lift();
        RaiseTargetChanged();
    }
}
