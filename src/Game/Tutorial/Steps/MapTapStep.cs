using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Moves the camera to a building or a stand, and lets the player tap it. The step is skipped when <see cref="Target"/> is null.
/// </summary>
public abstract class MapTapStep(ServiceContainer service, string stepName, float secondsToArrow) : BaseTutorialStep(service, stepName)
{
    static readonly Vector3 AbovePlate = new(0, 2, 0);

    protected abstract KeyObject? Target { get; }

    protected override bool IsPossible => Target?.MapObject is not null;

    public static Vector3 ArrowPlaceOf(MapObject building) => building.GetShieldPosition() + AbovePlate;

    protected override void Exec()
    {
        // A window may have opened meanwhile. The player cannot close it, since the screen is blocked, so the step closes it.
        Service.WindowQueueController.CloseTopWindow();
        ShowWhole(Target);
        Explain();
        After(secondsToArrow, PointAtTarget);
    }

    protected override void Click()
    {
        var target = Target;
        Finish();
        if (target is not null) Tap(target);
    }

    protected virtual void Explain() { }

    protected virtual void Tap(KeyObject target) => Service.ClickInstructionSystem.ClickByMapObject(target);

    void PointAtTarget()
    {
        if (Target is not { MapObject: { } place } target)
        {
            Finish();
            return;
        }

        KeepMarked(target);
        ArrowObject(ArrowPlaceOf(place));
    }
}

/// <summary>
/// Moves the camera to the first building with a tag, if there is one. The guide talks about this building until the player taps.
/// </summary>
public class SightStep(ServiceContainer service, string stepName, int tagId, string key, DialogService.DialogCharacterPosition position)
    : BaseTutorialStep(service, stepName)
{
    const float SecondsToDialog = 0.8f, SecondsToArrow = 1.7f;

    public bool HasArrow { get; init; } = true;

    protected virtual KeyObject? Sight => Service.FindBuilding(tagId);

    protected override void Exec()
    {
        ShowWhole(Sight);
        After(SecondsToDialog, () => SayAndFinish(key, position));
        if (HasArrow) After(SecondsToArrow, PointAtSight);
    }

    void PointAtSight()
    {
        if (Sight?.MapObject is not { } building) return;
        ArrowObject(MapTapStep.ArrowPlaceOf(building));
        FinishOnMissClick();
    }
}
