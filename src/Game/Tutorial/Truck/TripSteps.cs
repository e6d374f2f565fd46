namespace Ostrevia.Game;

sealed class V2_TS_12_3_truck_click(ServiceContainer service, TruckErrand errand) : MapTapStep(service, "v2_12_3_truck_click", secondsToArrow: 1.9f)
{
    const float SecondsToDialog = 0.7f;

    protected override KeyObject? Target => errand.CanSendTruck ? errand.Stand : null;

    protected override void Explain() => After(SecondsToDialog, () => Say("text_tutorial_tomatoes"));
}

/// <summary>Points at a button for the truck in the garage.</summary>
abstract class GarageStep(ServiceContainer service, TruckErrand errand, string stepName) : WindowButtonStep<GarageWindow3_0>(service, stepName)
{
    protected TruckErrand Errand => errand;

    protected override void OpenAgain() => Service.MessageService.SendMessage(new OpenTruckContractWindowOnTransportMessage(errand.Truck!.KeyObject));
}

sealed class V2_TS_12_4_tomato_click(ServiceContainer service, TruckErrand errand) : GarageStep(service, errand, "v2_12_4_tomato_click")
{
    protected override bool IsPossible => Errand.CanSendTruck;

    protected override Button? FindButton(GarageWindow3_0 window) => window.SelectButton;

    protected override void PointAt(Button button) => PointAtThisAlone(ArrowType.Down, button);
}

/// <summary>Lets the player send the truck for tomatoes.</summary>
sealed class V2_TS_12_4_tomato_click_2(ServiceContainer service, TruckErrand errand) : WindowButtonStep<SelectTenderWindow>(service, "v2_12_4_tomato_click_2")
{
    SelectTenderModel? _turnedToCard;

    protected override bool IsPossible => errand.CanSendTruck;

    SelectTenderModel? Tenders => Service.WindowQueueController.GetWindowModel<SelectTenderModel>();

    protected override void DoUpdate()
    {
        base.DoUpdate();
        if (Tenders is not { } tenders || tenders == _turnedToCard) return;
        _turnedToCard = tenders;
        tenders.SelectTender(TruckErrand.TENDER_ID, useArrow: false);
    }

    protected override Button? FindButton(SelectTenderWindow window) =>
        _turnedToCard == Tenders ? window.Cards.Cards.FirstOrDefault(card => card.Content?.Tender.TenderEntity.Id is TruckErrand.TENDER_ID)?.RunButton : null;

    /// <summary>
    /// Points at the button from below. An arrow from above would cover what the trip pays, and one from the side the button of the next trip.
    /// </summary>
    protected override void PointAt(Button button) => PointAtThisAlone(ArrowType.Up, button);

    protected override void OpenAgain() => Service.MessageService.SendMessage(new OpenSelectTruckContractWindowMessage(errand.Truck!));
}

/// <summary>Lets the player tap the logistics centre.</summary>
sealed class V2_TS_13_1_click_hangar(ServiceContainer service, TruckErrand errand) : MapTapStep(service, "v2_13_1_click_hangar", secondsToArrow: 1.3f)
{
    protected override KeyObject? Target => errand.CanEndTrip ? Service.FindBuilding(GameConst.CARGO_TERMINAL_TAG_ID) : null;

    /// <summary>
    /// Opens the garage with the truck of this tutorial. The logistics centre itself would open the garage with the first truck, which may be
    /// another truck.
    /// </summary>
    protected override void Tap(KeyObject target) => Service.MessageService.SendMessage(new OpenTruckContractWindowOnTransportMessage(errand.Truck!.KeyObject));
}

/// <summary>Lets the player end the trip at once. If the truck is already back, he collects its cargo.</summary>
sealed class V2_TS_13_3_truck_accelerate(ServiceContainer service, TruckErrand errand) : GarageStep(service, errand, "v2_13_3_truck_accelerate")
{
    protected override bool IsPossible => Errand.CanEndTrip;

    protected override Button? FindButton(GarageWindow3_0 window) =>
        window.ContractCard.CompleteButton.IsOn ? window.ContractCard.CompleteButton : window.ContractCard.SpeedUpButton;

    protected override void PointAt(Button button) => PointAtThisAlone(ArrowType.Right, button);

    protected override void Press(Button button)
    {
        base.Press(button);
        Service.WindowQueueController.GetWindowModel<TruckGarageModel3_0>()?.CloseWindow();
    }
}

/// <summary>Lets the player unload the tomatoes.</summary>
sealed class V2_TS_13_4_complete_truck_tomato(ServiceContainer service, TruckErrand errand)
    : MapTapStep(service, "v2_13_4_complete_truck_tomato", secondsToArrow: 0.8f)
{
    protected override bool IsPossible => errand.Trip?.IsCompleted() is true;

    protected override KeyObject? Target => errand.Stand;

    /// <summary>Puts the truck on its stand at once, since the guide says that it is back.</summary>
    protected override void Exec()
    {
        Service.TripService.PutTransportOnStand(errand.Truck!.KeyObject);
        base.Exec();
    }

    protected override void Explain() => Say("text_tutorial_trip_over");
}
