using static Ostrevia.Game.DialogService.DialogCharacterPosition;
using static Ostrevia.Game.GameConst;

namespace Ostrevia.Game;

/// <summary>
/// Gives the player land, a restaurant, and a truck if he has none. Then leads him through the restaurant's first order. Steps that are not
/// possible in his city are skipped, but he still gets the restaurant and the truck.
/// </summary>
public sealed class TruckTutorialV2(
    ServiceContainer service,
    TutorialStart start,
    TruckErrand errand) : BaseTutorial(TutorialType.Truck, "truck_tutorial_hard_v2",
[
    new V2_TS_10_0_check_restaurant(service, start, errand),
    new WaitForCityStep(service, "v2_10_0_wait_close_all_windows", new()),
    new SightStep(service, "v2_10_1_truck_territory_show", CARGO_TERMINAL_TAG_ID, "text_tutorial_expand", Left) { Entrance = BaseTutorialStep.CalmEntrance },
    new V2_TS_10_2_new_expansion_show(service, errand),
    new V2_TS_10_3_expansion_click(service, errand),
    new DialogStep(service, "v2_10_4_expansion_buy", "text_tutorial_build_restraunt") { Entrance = BaseTutorialStep.CalmEntrance },

    new V2_TS_11_1_warehouse_click(service),
    new WarehouseCardStep(service, "v2_11_2_warehouse_open", ITALIAN_RESTAURANT),
    new V2_TS_11_3_restaurant_build(service, errand),

    new V2_TS_12_1_restaurant_click(service, errand),
    new V2_TS_12_2_order_list_open(service, errand),
    new V2_TS_12_3_truck_click(service, errand),
    new V2_TS_12_4_tomato_click(service, errand),
    new V2_TS_12_4_tomato_click_2(service, errand),

    new V2_TS_13_1_click_hangar(service, errand),
    new V2_TS_13_3_truck_accelerate(service, errand),
    new V2_TS_13_4_complete_truck_tomato(service, errand),

    new V2_TS_14_1_bureau_click(service, errand),
    new V2_TS_14_2_order_complete(service, errand),
    new V2_TS_14_3_finish(service),
    new V2_TS_14_3_finish_2(service),
])
{
    public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) => profile.TruckTutorialFinished = true;
}

/// <summary>
/// Ends the tutorial for a player who already has the restaurant of this tutorial, or who has upgraded the contract bureau. He does not need
/// this tutorial.
/// </summary>
sealed class V2_TS_10_0_check_restaurant(
    ServiceContainer service,
    TutorialStart start,
    TruckErrand errand) : BaseTutorialStep(service, "v2_10_0_check_restaurant")
{
    const int FirstBureauId = 111;

    protected override void Exec()
    {
        if (start.HideSplashScreen) Service.LoadingService.LoadingComplete();
        CanContinueTutorial = Service.MapObjectSystem.FindByEntityId(FirstBureauId).Any() && errand.Restaurant is null;
        Finish();
    }
}
