namespace Ostrevia.Game;

// Steps that no tutorial uses at present. To use a step, add it to the list of a tutorial.

/// <summary>Lets the player tap the first aircraft, as soon as it stands on its stand.</summary>
sealed class V7_TS_1_6_plane_click(ServiceContainer service, FirstTutorialScene scene) : BaseTutorialStep(service, "v7_1_6_plane_click")
{
    ParkingObject? Stand => scene.Aircraft is { } aircraft ? Service.ParkingSystem.FindParkingWithTransport(aircraft.KeyObject) : null;

    protected override void DoUpdate()
    {
        if (WaitsForPlayer || Stand is not { Booking: false, KeyObject.MapObject: { } stand }) return;
        KeepMarked(scene.Aircraft!.KeyObject);
        ArrowShield(stand);
        Say("text_tutorial_orlena_hello_4_1");
    }

    protected override void Click()
    {
        var stand = Stand;
        Finish();
        if (stand is not null) Service.ClickInstructionSystem.ClickByMapObject(stand.KeyObject);
    }
}

/// <summary>Waits until no window is open. Then an arrow points at the quests.</summary>
sealed class V7_TS_6_1_arrow_on_quests_2(ServiceContainer service) : BaseTutorialStep(service, "v7_6_1_arrow_on_quests_2")
{
    protected override bool WaitsForPlayer => true;

    protected override void Exec()
    {
        Service.Hud.SetSoundButtonActive(false);
        Service.Hud.ShowAll();
        Service.State.TutorialWaitsForWindows = true;
        Service.ScreenBlockSystem.UnblockScreen();
    }

    protected override void DoUpdate()
    {
        if (Service.WindowQueueController.TopWindow is not null) return;
        V7_TS_6_1_arrow_on_quests_1.PointAtQuests(Service);
        Finish();
    }
}

/// <summary>Lets the player open the list of all vehicles.</summary>
sealed class V2_TS_13_1_active_trips(ServiceContainer service) : ButtonStep(service, "v2_13_1_active_trips")
{
    RadarWidgetView Radar => Service.Hud.View.RadarWidget;

    /// <summary>The radar moves away for a dialog at the bottom of the screen, so the guide speaks at the top.</summary>
    protected override bool TalksAtTop => true;

    protected override void Exec()
    {
        base.Exec();
        Say("text_tutorial_complete_order", DialogService.DialogCharacterPosition.Right);
    }

    protected override Button? FindButton() => Radar.RadarButton is { IsOn: true } button ? button : null;

    protected override void PointAt(Button button)
    {
        Highlight(Radar.ButtonShineAnimation);
        PointAtThisAlone(ArrowType.Down, button);
    }
}

/// <summary>Lets the player choose the first truck in the list of all vehicles.</summary>
sealed class V2_TS_13_2_truck_shown(ServiceContainer service) : ButtonStep(service, "v2_13_2_truck_shown")
{
    protected override Button? FindButton() => Service.Hud.View.TrackingPanel.Trucks.Cards.Cards is [{ IsOn: true } first, ..] ? first : null;

    protected override void PointAt(Button button)
    {
        Highlight(((TransportTrackingCard)button).CardShineAnimation);
        PointAtThisAlone(ArrowType.Down, button);
    }

    /// <summary>Goes back a step, since the list of all vehicles was closed.</summary>
    protected override void Retry() => GoBack();
}

/// <summary>
/// A step that does nothing. It only reserves its name, since the analytics count the steps by their names. A tutorial would stop at this step
/// for a minute and a half.
/// </summary>
sealed class TS_6_5_click_hud_mastering(ServiceContainer service) : BaseTutorialStep(service, "6_5_click_hud_mastering");
