namespace Ostrevia.Game;

/// <summary>
/// Points at the quests when a player of the first levels has neither clicked nor turned the wheel for five seconds, while no window is open.
/// </summary>
public sealed class AnnoyingArrowNewbieHelpService(
    IArrowService arrow,
    IArrowServiceUtils utils,
    IWindowQueueController windows,
    IHUDController hud,
    IPlayerData player,
    GameState state,
    RootCanvas root)
{
    const int LastLevel = 5;

    int _idleSeconds;

    bool IsIdleNewbie =>
        player.CurrentLevel <= LastLevel
        && !state.TutorialIsActive
        && !arrow.IsArrowActive
        && !windows.HasWindowsInQueue
        && hud is { IsVisible: true, TransportTrackingPanelIsVisible: false };

    /// <summary>Watches the pointer in every frame. A click is too short to be noticed once a second.</summary>
    public void WatchPointer()
    {
        if (root.Pointer.Buttons != 0 || root.Pointer.Wheel != 0) _idleSeconds = 0;
    }

    public void CountSecond()
    {
        _idleSeconds = IsIdleNewbie ? _idleSeconds + 1 : 0;
        if (_idleSeconds >= AnnoyingArrowService.DelaySeconds) arrow.ShowScreenWithoutBlockScreen(ArrowType.Left, () => utils.FindQuests(hud), Hide);
    }

    public void Hide()
    {
        arrow.Hide();
        _idleSeconds = 0;
    }
}

public static class AnnoyingArrowNewbieHelpServiceRegister
{
    public static void AddAnnoyingArrowNewbieHelpService(this ServicesSystem services)
    {
        var help = services.New<AnnoyingArrowNewbieHelpService>();
        services.Get<ITimeService>().OnUpdate += help.WatchPointer;
        services.Get<ITimeService>().OnPerSecondUpdate += help.CountSecond;
        services.Get<IRedirectEventDispatcher>().OnRedirectQuestEvent += help.Hide;
    }
}
