namespace Ostrevia.Game;

/// <summary>Lets the player finish what is open, and then takes the screen.</summary>
public class WaitForCityStep(ServiceContainer service, string stepName, TutorialStart start) : BaseTutorialStep(service, stepName)
{
    protected override bool WaitsForPlayer => true;

    protected virtual bool IsWindowInTheWay => Service.WindowQueueController.HasWindowsInQueue;

    bool IsPlayerBusy => IsWindowInTheWay || !Service.ShownLevel.ShowsRealLevel || Service.CityEditor.IsActive || Service.Visits.IsVisiting;

    protected override void Exec()
    {
        if (start.HideSplashScreen) Service.LoadingService.LoadingComplete();
        Service.State.TutorialWaitsForWindows = true;
        OnFinish(() => Service.State.TutorialWaitsForWindows = false);
    }

    protected override void DoUpdate()
    {
        if (IsPlayerBusy) return;
        if (!Service.HUDController.IsMenuPanelOpened) Service.Hud.View.MenuWidget.MenuButton.Press();
        Service.HUDController.CloseTransportTrackingPanel();
        Service.MessageService.SendMessage(new CancelArrowMessage());
        Service.ScreenBlockSystem.BlockScreen();

        // The last save until the tutorial ends. It holds the deed that started the tutorial, and that this is one more try.
        Service.Profile.TutorialFails++;
        Service.Profile.SetDirty();
        Service.GameLogic.SaveGame();
        Finish();
    }
}
