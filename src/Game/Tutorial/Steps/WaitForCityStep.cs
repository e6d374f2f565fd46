namespace Ostrevia.Game;

/// <summary>Waits until the player has finished what he is doing. Then the tutorial takes over the screen.</summary>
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

        // Nothing is saved while the tutorial leads the player, so the game is saved now. Until the tutorial has ended, it counts as a failed
        // attempt.
        Service.Profile.TutorialFails++;
        Service.Profile.SetDirty();
        Service.GameLogic.SaveGame();
        Finish();
    }
}
