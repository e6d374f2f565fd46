namespace Ostrevia.Game;

/// <summary>The first lesson of a new player. It follows passengers and coins through the city, and leads to level 2.</summary>
public sealed class FirstTutorialV7(ServiceContainer service, FirstTutorialScene scene) : BaseTutorial(TutorialType.First, "first_hard",
[
    new V7_TS_1_3_plane_landing(service, scene),
    new V7_TS_1_7_not_enough_citizens(service),

    new V7_TS_2_1_residential_focus(service),
    new V7_TS_2_2_orlena_citizens_explain(service),
    new V7_TS_2_5_orlena_about_transport(service),
    new V7_TS_2_6_bus_loading(service, scene),
    new V7_TS_2_7_bus_end(service, scene),

    new DialogStep(service, "v7_2_8_orlena_about_flights", "2_8_orlena_about_flights"),
    new V7_TS_2_9_focus_on_plane(service, scene),
    new V7_TS_2_11_flight_contract_choose(service, scene),
    new V7_TS_2_11_pass_boarding(service),
    new DialogStep(service, "v7_2_12_orlena_about_income", "2_12_orlena_about_income"),
    new V7_TS_2_13_terminal_click(service),
    new V7_TS_2_14_reward_click(service, scene),
    new V7_TS_2_15_reward_window(service),

    new DialogStep(service, "v7_3_1_go_to_commercial", "3_1_go_to_commercial"),
    new V7_TS_3_2_focus_on_commercial(service, scene),
    new V7_TS_3_4_orlena_about_tax(service),
    new V7_TS_3_6_orlena_about_expand(service, scene),

    new V7_TS_4_1_city_focus(service),
    new V7_TS_4_2_orlena_first_quest(service),
    new V7_TS_4_3_click_on_quest_1(service),
    new V7_TS_4_3_click_on_quest_2(service),
    new DialogStep(service, "v7_4_4_orlena_greetings", "4_4_orlena_greetings"),
    new V7_TS_4_5_quest_complete(service),
    new V7_TS_5_1_lvl_up(service),
    new DialogStep(service, "v7_5_3_orlena_goodbye", "5_3_orlena_goodbye"),
    new V7_TS_6_1_arrow_on_quests_1(service),
])
{
    public const int AIRCRAFT_ID = 30, FLIGHT_ID = 48, ORDER_ID = 2441;

    /// <summary>
    /// Marks the first tutorial as finished, and also the tutorials for returning players. Those tell what has changed in the game, which a new
    /// player does not need.
    /// </summary>
    public static void SetFinished(ProfileIdV1 profile)
    {
        profile.FirstTime = false;
        profile.IdleTutorialForOldPlayersFinished = true;
        profile.ContractTutorialForOldPlayersFinished = true;
        profile.ExpansionsTutorialForOldPlayersFinished = true;
    }

    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => SetFinished(profile);
}
