using System.Numerics;

namespace Ostrevia.Game;

/// <summary>What the construction mode does with the map at the moment: place, move, lay roads, or wait.</summary>
public interface ICityBuilder
{
    /// <summary>The builder works on another building now.</summary>
    event Action TargetChanged;

    /// <summary>Once this is done the player goes on with the next building, without leaving the construction mode.</summary>
    bool IsContinuous { get; }

    /// <param name="commit">what the save button does</param>
    /// <param name="abort">there is nothing that the builder could do</param>
    void StartPlacingBuilding(Action commit, Action abort);

    bool CanFinishPlacing();
    void FinishPlacing();
    void Cancel();

    /// <summary>Steps back for another builder.</summary>
    void Halt();

    void Resume();

    bool CanRotate();

    /// <param name="callback">is called when the turn is over</param>
    void Rotate(Action callback);

    bool CanStore();
    bool CanSell();

    /// <summary>The foot of the building that is worked on.</summary>
    Vector2? GetScreenPosition();
}

/// <summary>A builder whose building may be dragged by something else than itself.</summary>
public interface IDragZoneBuilder
{
    MapObject? MapObject { get; }

    /// <summary>The building cannot stand where it floats.</summary>
    bool IsBlocked { get; }

    /// <summary>The building needs a road, and none leads to where it floats.</summary>
    bool LacksRoad { get; }

    /// <summary>The point of the screen above the roof of the building.</summary>
    Vector2? GetScreenTop();

    /// <summary>From now on the building follows the pointer.</summary>
    void StartDrag();

    void StopDrag();
}
