namespace Ostrevia.Game;

/// <summary>
/// Lets the player watch how a loaded bus drives to the terminal, or a loaded collector car to the tax office. The screen turns black while the
/// vehicle is moved over most of the way. The vehicle drives the last part at double speed.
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

    /// <summary>Moves the vehicle and the camera to a place near the end of the way. This happens while the screen is black.</summary>
    protected abstract void JumpAhead();

    protected void Arrive(ServiceVehicle vehicle) => Finish();

    void FadeAndJump() => Service.BlackFadeService.FadeOn(FadeSeconds, () =>
    {
        JumpAhead();

        // The rest of the way is short. At full speed, the vehicle would be home before the player can see it again.
        Vehicle?.SetCustomSpeed(SpeedInFade);
        Service.BlackFadeService.FadeOff(FadeSeconds, () => Vehicle?.SetCustomSpeed(DoubleSpeed));
    });
}
