using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Explains the first star of the mastery, lets the star fly to its counter, and leads the player from there to the pass, which stays open.
/// </summary>
public sealed class MasteringTutorial(ServiceContainer service, TutorialStart start) : BaseTutorial(TutorialType.Mastering, "mastering_hard",
[
    new TS_6_0_wait_close_all_windows(service),
    new TS_6_1_show_orlena_mastering(service, start.DelayedWindowCall) { Entrance = BaseTutorialStep.CalmEntrance },
    new TS_6_2_highlight_congratulation_button(service),
    new TS_6_3_wait_star_animation(service),
    new TS_6_4_focus_hud_mastering(service),
    new TS_6_6_show_mastering_window(service),
])
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.MasteringTutorialFinished = true;
}

/// <summary>Waits until all windows are closed. Only the hangar may stay open.</summary>
sealed class TS_6_0_wait_close_all_windows(ServiceContainer service) : WaitForCityStep(service, "6_0_wait_close_all_windows", new())
{
    protected override bool IsWindowInTheWay => Service.WindowQueueController is var queue
        && (queue.SecondWindow is not null || queue.FirstWindow?.GetModel() is not (null or AircraftHangarModel3_0));
}

/// <summary>
/// Lets the guide explain the star, and then opens the star's window. An open hangar is closed, since it covers the counter to which the star
/// flies.
/// </summary>
sealed class TS_6_1_show_orlena_mastering(ServiceContainer service, Action? delayedMasteringWindowCall)
    : DialogStep(service, "6_1_show_orlena_mastering", "text_mastering_tutorial")
{
    protected override void Exec()
    {
        base.Exec();
        OnFinish(() =>
        {
            Service.WindowQueueController.GetWindowModel<AircraftHangarModel3_0>()?.CloseWindow();
            delayedMasteringWindowCall?.Invoke();
        });
    }
}

/// <summary>Points at the button that lets the star fly.</summary>
sealed class TS_6_2_highlight_congratulation_button(ServiceContainer service)
    : WindowButtonStep<MasteringStarWindow>(service, "6_2_highlight_congratulation_button")
{
    protected override Button? FindButton(MasteringStarWindow window) => window.ButtonOk;

    /// <summary>The player already has the star. So the tutorial goes on without the window.</summary>
    protected override void OpenAgain() => Finish();
}

/// <summary>Waits while the star flies to its counter.</summary>
sealed class TS_6_3_wait_star_animation(ServiceContainer service) : BaseTutorialStep(service, "6_3_wait_star_animation")
{
    protected override void DoUpdate()
    {
        if (Service.WindowQueueController.GetWindowModel<MasteringStarWindowModel>() is not { IsStarFlying.Value: true }) Finish();
    }
}

/// <summary>Points at the counter of stars, which opens the pass.</summary>
sealed class TS_6_4_focus_hud_mastering(ServiceContainer service) : ButtonStep(service, "6_4_focus_hud_mastering")
{
    static readonly Vector2 Target = new(300);

    MasteringWidgetView Widget => Service.Hud.View.MasteringWidget;

    protected override bool IsPossible => Widget.Active;

    protected override Button FindButton() => Widget.Button;

    protected override void PointAt(Button button)
    {
        ArrowSetTarget(Vector2.Zero, Target);
        ArrowButton(ArrowType.Up, button);
    }
}

/// <summary>
/// Lets a level of the pass shine: the first level whose reward can be collected, or else the next level that the player will reach.
/// </summary>
sealed class TS_6_6_show_mastering_window(ServiceContainer service) : BaseTutorialStep(service, "6_6_show_mastering_window")
{
    protected override void DoUpdate()
    {
        if (Service.WindowQueueController.TopWindow is not { } top || top.GetModel() is not BattlePassWindowModel pass) return;
        ((BattlePassWindow)top.GetView()!).Rewards.Cards.ElementAtOrDefault(pass.GetLastUnclaimedRewardIndex())?.CardShine.Show();
        Finish();
    }
}
