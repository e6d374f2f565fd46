/*
 * Runs a fixed row of steps: a wait for the city, a greeting by the guide, then one building after
 * another. When the result is saved, it also sets off the request for the gift, which ReturnGift
 * keeps pending in the settings.
 */
using static Ostrevia.Game.BaseTutorialStep;
using static Ostrevia.Game.DialogService.DialogCharacterPosition;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>Shows a returning player the buildings that work by themselves. At the end, the player finds a gift in his mail.</summary>
public sealed class IdleTutorialForOldPlayers(ServiceContainer service, TutorialStart start, ReturnGift gift)
    : BaseTutorial(TutorialType.IdleTutorialForOldPlayers, "idle_tutorial_for_old_players",
    [
        new WaitForCityStep(service, "idle_update_tutorial_wait_close_all_windows", start),
        new DialogStep(service, "idle_update_tutorial_1", "idle_update_tutorial_1") { Entrance = CalmEntrance },
        new SightStep(service, "idle_update_tutorial_2", BUS_STATION_TAG_ID, "idle_update_tutorial_2", Right) { Entrance = CalmEntrance },
        new SightStep(service, "idle_update_tutorial_3", TAX_OFFICE_TAG_ID, "idle_update_tutorial_3", Left) { Entrance = CalmEntrance },
        new SightStep(service, "idle_update_tutorial_4", COMMERCIAL_TAG_ID, "idle_update_tutorial_4", Right) { HasArrow = false, Entrance = CalmEntrance },
    ])
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile)
    {
        // The lesson counts as finished whatever becomes of the gift. Claim stores its own pending
        // mark before it asks the server, so a failed request can be repeated without the lesson.
        profile.IdleTutorialForOldPlayersFinished = true;
        gift.Claim();
    }
}
