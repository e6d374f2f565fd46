using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// The base of builders that hold no building. They finish everything at once, so there is never anything left to save or to cancel.
/// </summary>
public abstract class EmptyHandedBuilder : ICityBuilder
{
    public event Action TargetChanged { add { } remove { } }

    public bool IsContinuous => false;

    public abstract void Halt();
    public abstract void Resume();

    public void StartPlacingBuilding(Action commit, Action abort) => Resume();
    public bool CanFinishPlacing() => true;
    public void FinishPlacing() => Halt();
    public void Cancel() => Halt();
    public bool CanRotate() => false;
    public void Rotate(Action callback) => callback();
    public bool CanStore() => false;
    public bool CanSell() => false;
    public Vector2? GetScreenPosition() => null;
}
