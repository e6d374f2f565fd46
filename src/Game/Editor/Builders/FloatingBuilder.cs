using System.Numerics;

namespace Ostrevia.Game;

/// <summary>The services that builders need.</summary>
/// <param name="Refuse">tells the player that he cannot build at the place that he has chosen</param>
public sealed record BuilderTools(
    IMapControlSystem Control,
    IPlayerControl Player,
    IRaycastSystem Raycast,
    ITimeService Time,
    ITileMap<MapObject> Map,
    ITileMapConstraints PlaceConstraints,
    AvailableGridController Grid,
    IMapObjectDispatcher Dispatcher,
    Func<BuildingFx> CreateFx,
    Action Refuse);

/// <summary>
/// The base of builders that let buildings float above the map, one at a time. When a building lands or flies away, some work may be left for
/// the end of this motion, such as taking the price. The builder does this work earlier when the game is saved, or when the builder lifts its
/// next building.
/// </summary>
public abstract class FloatingBuilder : ICityBuilder, IDragZoneBuilder
{
    Motion? _finishing;

    public event Action? TargetChanged;

    /// <summary>Raised when the game has removed the building that the player was placing or moving.</summary>
    public event Action? BuildingLost;

    public abstract bool IsContinuous { get; }
    public abstract MapObject? MapObject { get; }

    /// <summary>The building that floats at present. Null when there is none.</summary>
    protected DragMapObject? Flying
    {
        get => field is { IsHeld: true } held ? held : null;
        private set;
    }

    public abstract void StartPlacingBuilding(Action commit, Action abort);
    public abstract void FinishPlacing();
    public abstract void Cancel();
    public abstract void Halt();
    public abstract void Resume();
    public abstract bool CanStore();
    public abstract bool CanSell();

    public virtual bool CanFinishPlacing() => Flying is { CanLand: true };

    public bool CanRotate() => true;

    public void Rotate(Action callback)
    {
        if (Flying is { } flying) flying.Rotate(callback);
        else callback();
    }

    public Vector2? GetScreenPosition() => Flying?.GetScreenPosition();

    public Vector2? GetScreenTop() => Flying?.GetScreenTop();

    public void StartDrag() => Flying?.StartDrag();

    public void StopDrag() => Flying?.StopDrag();

    /// <summary>Finishes at once the work that is left after a landing or a removal, instead of waiting for the end of the motion.</summary>
    public void CompleteFinishing()
    {
        _finishing?.Complete();
        _finishing = null;
    }

    protected void Float(DragMapObject flying, bool isOnGround)
    {
        Flying = flying;
        flying.Lost += () =>
        {
            Cancel();
            BuildingLost.CallEach();
        };
        flying.Lift(isOnGround);
    }

    protected void FinishWhen(Motion over, Action finish) => _finishing = over.OnComplete(finish);

    protected void RaiseTargetChanged() => TargetChanged.CallEach();
}
