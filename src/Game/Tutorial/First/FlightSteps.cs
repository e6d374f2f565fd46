using static Ostrevia.Game.FirstTutorialV7;

namespace Ostrevia.Game;

/// <summary>Lets the player tap the aircraft. The tap itself does nothing: the next step opens the window.</summary>
sealed class V7_TS_2_9_focus_on_plane(ServiceContainer service, FirstTutorialScene scene) : BaseTutorialStep(service, "v7_2_9_focus_on_plane")
{
    const float SecondsForCamera = 0.9f;

    bool _isInView;

    ParkingObject? Stand => scene.Aircraft is { } aircraft ? Service.ParkingSystem.FindParkingWithTransport(aircraft.KeyObject) : null;

    protected override void Exec()
    {
        FocusOn(scene.Aircraft?.KeyObject);
        Service.TutorialZoomController.SmoothZoom(Service.TutorialZoomController.GetTutorialCameraZoom());
        After(SecondsForCamera, () => _isInView = true);
    }

    /// <summary>
    /// Waits for the end of the landing. A quick player reaches this step while the aircraft is still rolling. The aircraft cannot leave before
    /// it stands.
    /// </summary>
    protected override void DoUpdate()
    {
        if (!_isInView || WaitsForPlayer || scene.Aircraft is not { IsFree: true } aircraft) return;
        if (Stand is not { Booking: false, KeyObject.MapObject: { } stand }) return;

        Service.FocusProvider.SetTarget(() => stand.GetMarkerPosition());
        KeepMarked(aircraft.KeyObject);
        ArrowSetTarget(new(0, -200), new(600, 400));
        ArrowShield(stand);
        Say("2_9_focus_on_plane");
    }

    protected override void Retry()
    {
        if (scene.Aircraft is { } aircraft) Service.TripService.PutTransportOnStand(aircraft.KeyObject);
    }
}

/// <summary>Opens the flights of the first aircraft, and points at the button of a card.</summary>
abstract class FlightCardStep(ServiceContainer service, FirstTutorialScene scene, string stepName, FlightCardState state)
    : WindowButtonStep<SelectFlightWindow2>(service, stepName)
{
    protected override void Exec()
    {
        base.Exec();
        OpenAgain();
    }

    protected override Button? FindButton(SelectFlightWindow2 window) => FindCard(window)?.Button;

    protected override void PointAt(Button button)
    {
        FindCard(Window!)!.Attract();
        base.PointAt(button);
    }

    protected override void OpenAgain() => Service.MessageService.SendMessage(new OpenSelectFlightWindowMessage(scene.Aircraft));

    FlightCardView2? FindCard(SelectFlightWindow2 window) => window.Cards.Cards.FirstOrDefault(card => card.State == state);
}

/// <summary>
/// Lets the player choose the first flight. The citizens of a new city, and the one whom the bus has brought, are just enough for its order.
/// </summary>
sealed class V7_TS_2_11_flight_contract_choose(ServiceContainer service, FirstTutorialScene scene)
    : FlightCardStep(service, scene, "v7_2_11_flight_contract_choose", FlightCardState.InProgress)
{
    protected override void Exec()
    {
        Service.FlightContractService.SetTutorialOrder(Service.GetEntity(FLIGHT_ID), Service.GetEntity(ORDER_ID));
        base.Exec();
    }
}

/// <summary>Lets the player board the passengers. Then the aircraft leaves.</summary>
sealed class V7_TS_2_11_pass_boarding(ServiceContainer service) : WindowButtonStep<OnboardingPassengersPopup>(service, "v7_TS_2_11_pass_boarding")
{
    protected override Button? FindButton(OnboardingPassengersPopup window) => window.ButtonOk;

    protected override void PointAt(Button button) => PointAtThisAlone(ArrowType.Left, button);

    /// <summary>Goes back a step, since only the card of the flight opens this window.</summary>
    protected override void OpenAgain() => GoBack();
}

/// <summary>Lets the player tap the terminal. The tap itself does nothing: the next step opens the window.</summary>
sealed class V7_TS_2_13_terminal_click(ServiceContainer service) : BaseTutorialStep(service, "v7_TS_2_13_terminal_click")
{
    const float SecondsToArrow = 1;

    protected override void Exec()
    {
        var terminal = Service.FindBuilding(GameConst.TERMINAL_TAG_ID);
        FocusOn(terminal);
        After(SecondsToArrow, terminal?.MapObject is { } building ? () => PointAt(building) : Finish);
    }

    void PointAt(MapObject terminal)
    {
        // The terminal fills much of the screen, and a tap on any part of it counts.
        ArrowSetTarget(new(0, -300), new(1100, 900));
        ArrowShield(terminal);
    }
}

/// <summary>Lets the player claim the order, which was filled when the aircraft left.</summary>
sealed class V7_TS_2_14_reward_click(ServiceContainer service, FirstTutorialScene scene)
    : FlightCardStep(service, scene, "v7_TS_2_14_reward_click", FlightCardState.Complete)
{
    protected override void Exec()
    {
        base.Exec();
        OnFinish(() => Service.WindowQueueController.GetWindowModel<SelectFlightModel2>()?.CloseWindow());
    }
}

sealed class V7_TS_2_15_reward_window(ServiceContainer service) : RewardSceneStep<AnimatedRewardWindow>(service, "v7_TS_2_15_reward_window");
