/*
 * The steps share one profile window. A tap on the city hall sends the message that opens it, and
 * the two dialog steps after that both work on its ProfileWindowModel. Each of them starts an
 * animation in Show and leaves its end to OnFinish, so the highlighted part matches the text being
 * shown.
 */
using static Ostrevia.Game.DialogService.DialogCharacterPosition;

namespace Ostrevia.Game;

/// <summary>Leads the player to his profile, and explains the ranks and the numbers there. The window stays open.</summary>
public sealed class RoadmapTutorialV2(ServiceContainer service, TutorialStart start) : BaseTutorial(TutorialType.Roadmap, "roadmap_hard_v2",
[
    new WaitForCityStep(service, "v2_7_0_wait_close_all_windows", start),
    new V2_TS_7_1_show_city_hall_shield(service) { Entrance = BaseTutorialStep.CalmEntrance },
    new V2_TS_7_2_profile_desc(service),
    new V2_TS_7_3_roadmap_tutorial_finish(service) { Entrance = 0.6f },
])
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.RoadmapTutorialFinished = true;
}

sealed class V2_TS_7_1_show_city_hall_shield(ServiceContainer service) : MapTapStep(service, "v2_7_1_show_city_hall_shield", SecondsForCamera)
{
    /// <summary>
    /// Goes to the base class as the delay of the arrow and also delays the dialog in Explain, so
    /// changing it moves both together.
    /// </summary>
    const float SecondsForCamera = 0.8f;

    protected override KeyObject? Target => Service.FindBuilding(GameConst.CITY_HALL_TAG_ID);

    protected override void Explain() => After(SecondsForCamera, () => Say("text_tutorial_roadmap_start", Right));

    /// <summary>A tap on the city hall may open another window, for example during an upgrade. So the profile is opened directly.</summary>
    protected override void Tap(KeyObject target) => Service.MessageService.SendMessage(new ProfileWindowMessage());
}

sealed class V2_TS_7_2_profile_desc(ServiceContainer service)
    : WindowDialogStep<ProfileWindowModel>(service, "v2_7_2_profile_desc", "text_roadmap_tutorial_profile_desc", Left)
{
    protected override void Show(ProfileWindowModel model, WindowView view)
    {
        model.AnimationCurrentCardShow();
        // Only registered here: the card stays animated while the dialog is open, and the hiding
        // runs when the step ends.
        OnFinish(model.AnimationCurrentCardHide);
    }
}

sealed class V2_TS_7_3_roadmap_tutorial_finish(ServiceContainer service)
    : WindowDialogStep<ProfileWindowModel>(service, "v2_7_3_roadmap_tutorial_finish", "text_roadmap_tutorial_stats_desc", Right)
{
    protected override bool TalksAtTop => true;

    protected override void Show(ProfileWindowModel model, WindowView view)
    {
        model.ShowStatisticAnimation(true);
        // Switches the animation off again, since the window itself outlives this step.
        OnFinish(() => model.ShowStatisticAnimation(false));
    }
}
