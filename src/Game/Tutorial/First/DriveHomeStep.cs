namespace Ostrevia.Game;

/// <summary>
/// Follows a loaded bus or collector car home. Most of the way is skipped while the screen is black, and the rest is driven at double speed.
/// </summary>
abstract class DriveHomeStep(ServiceContainer service, string stepName) : BaseTutorialStep(service, stepName)
{
    public const float DoubleSpeed = 2;

    const float FadeSeconds = 1, SpeedInFade = 0.5f;

    protected abstract ServiceVehicle? Vehicle { get; }

    protected override void Exec()
    {
        FocusOn(Vehicle?.KeyObject);
        FadeAndJump();
        OnFinish(() =>
        {
            Service.FocusProvider.ClearTarget();
            Vehicle?.SetCustomSpeed(1);
            Service.BlackFadeService.FadeOff(0);
        });
    }

    protected override void Retry() => FadeAndJump();

    /// <summary>Moves the vehicle and the camera near the end of the way, while the screen is black.</summary>
    protected abstract void JumpAhead();

    protected void Arrive(ServiceVehicle vehicle) => Finish();

    void FadeAndJump() => Service.BlackFadeService.FadeOn(FadeSeconds, () =>
    {
        JumpAhead();

        // The rest of the way is short. At full speed it would be over before the picture is back.
        Vehicle?.SetCustomSpeed(SpeedInFade);
        Service.BlackFadeService.FadeOff(FadeSeconds, () => Vehicle?.SetCustomSpeed(DoubleSpeed));
    });
}
