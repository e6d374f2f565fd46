using System.Numerics;

namespace Ostrevia.Game;

/// <summary>What the construction mode does at present: place a building, move one, lay roads, or wait.</summary>
public interface ICityBuilder
{
    /// <summary>Raised when the builder works on another building.</summary>
    event Action TargetChanged;

    /// <summary>
    /// Whether the construction mode stays open after the builder has finished or was cancelled, so that the player can move another building.
    /// </summary>
    bool IsContinuous { get; }

    /// <param name="commit">does what the save button does; no builder needs it at present</param>
    /// <param name="abort">is called when there is no room for the building</param>
    void StartPlacingBuilding(Action commit, Action abort);

    bool CanFinishPlacing();
    void FinishPlacing();
    void Cancel();

    /// <summary>Pauses, because another builder takes over.</summary>
    void Halt();

    void Resume();

    bool CanRotate();

    /// <param name="callback">is called when the building has turned</param>
    void Rotate(Action callback);

    bool CanStore();
    bool CanSell();

    /// <summary>
    /// Returns the point of the screen at the foot of the building. Null when there is no building, or when the point lies behind the camera.
    /// </summary>
    Vector2? GetScreenPosition();
}

/// <summary>A builder whose building can also be dragged by a handle.</summary>
public interface IDragZoneBuilder
{
    MapObject? MapObject { get; }

    /// <summary>Returns the point of the screen above the roof of the building.</summary>
    Vector2? GetScreenTop();

    /// <summary>Lets the building follow the pointer from now on, at the distance that it has now.</summary>
    void StartDrag();

    void StopDrag();
}
