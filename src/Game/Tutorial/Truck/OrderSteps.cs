using static Ostrevia.Game.DialogService;

namespace Ostrevia.Game;

sealed class V2_TS_12_1_restaurant_click(ServiceContainer service, TruckErrand errand) : MapTapStep(service, "v2_12_1_restaurant_click", secondsToArrow: 0.8f)
{
    protected override KeyObject? Target => errand.HasOrder ? errand.Restaurant : null;

    protected override void Explain() => Say("text_tutorial_first_order");
}

/// <summary>Points at the large button in the window of the restaurant's order.</summary>
abstract class OrderButtonStep(
    ServiceContainer service,
    TruckErrand errand,
    string stepName) : WindowButtonStep<CommercialBuildingWithOrderWindow>(service, stepName)
{
    protected TruckErrand Errand => errand;

    protected override Button? FindButton(CommercialBuildingWithOrderWindow window) =>
        window.CompleteButton.IsOn ? window.CompleteButton : window.GetItemsButton;

    protected override void PointAt(Button button)
    {
        Highlight(button == Window!.CompleteButton ? Window.CompleteButtonAnimation : Window.GetItemsButtonAnimation);
        PointAtThisAlone(ArrowType.Right, button);
    }

    protected override void OpenAgain() => Service.MessageService.SendMessage(new OpenCommercialContractBuildingWindowMessage(errand.Restaurant!));
}

/// <summary>
/// Gives the player a truck if he has none, and points at the button that leads to the missing tomatoes. Here the button only closes the
/// window, because the next step shows the way.
/// </summary>
sealed class V2_TS_12_2_order_list_open(ServiceContainer service, TruckErrand errand) : OrderButtonStep(service, errand, "v2_12_2_order_list_open")
{
    protected override void Exec()
    {
        base.Exec();
        Errand.ChooseTruck();
        if (!Errand.HasOrder) Finish();
    }

    protected override void Press(Button button)
    {
        Service.WindowQueueController.CloseTopWindow();
        Finish();
    }
}

sealed class V2_TS_14_1_bureau_click(ServiceContainer service, TruckErrand errand) : MapTapStep(service, "v2_14_1_bureau_click", secondsToArrow: 1.3f)
{
    protected override KeyObject? Target => errand.CanCompleteOrder ? errand.Restaurant : null;

    protected override void Explain() => Say("text_tutorial_order_complete");
}

sealed class V2_TS_14_2_order_complete(ServiceContainer service, TruckErrand errand) : OrderButtonStep(service, errand, "v2_14_2_order_complete")
{
    protected override bool IsPossible => Errand.CanCompleteOrder;
}

sealed class V2_TS_14_3_finish(ServiceContainer service) : RewardSceneStep<AnimatedRewardWindow>(service, "v2_14_3_finish")
{
    protected override bool IsPossible => Service.WindowQueueController.GetWindowModel<AnimatedRewardWindowModel>() is not null;

    protected override void PointAt(Button button)
    {
        Highlight(Window!.ButtonAnimation);
        base.PointAt(button);
    }
}

/// <summary>Lets the guide say goodbye. Afterwards, the button that leads to the goods for the next order shines.</summary>
sealed class V2_TS_14_3_finish_2(ServiceContainer service)
    : WindowDialogStep<CommercialBuildingWithOrderWindowModel>(service, "v2_14_3_finish_2", "text_tutorial_truck_finish", DialogCharacterPosition.Right)
{
    protected override bool IsPossible => Service.WindowQueueController.GetWindowModel<CommercialBuildingWithOrderWindowModel>() is not null;

    protected override bool TalksAtTop => true;

    protected override void Show(CommercialBuildingWithOrderWindowModel model, WindowView view) => OnFinish(() => model.GetItemsButtonAnimation.Value = true);
}
