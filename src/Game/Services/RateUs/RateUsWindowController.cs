namespace Ostrevia.Game;

/// <summary>Asks the player to rate the game with stars. Nothing happens while this question is not due.</summary>
public sealed record RateUsWindowMessage;

/// <summary>
/// Asks the player to rate the game with stars after a success, such as a new level. The first question comes only from a certain level on, and
/// some days pass between two questions. A player who has rated the game is not asked again.
/// </summary>
public sealed class RateUsWindowController(
    IWindowQueueController queue,
    Func<RateUsWindowModel> makeModel,
    IPlayerLevelController level,
    ITimeService time,
    IOfferPopupWindowLocker locker,
    GameState state,
    RateUsStorageV1 storage)
{
    bool _waits;

    bool IsDue =>
        storage is { Enabled: true, Rated: false }
        && level.CurrentLevel >= storage.LevelToShow
        && time.NowUtcUnixTime >= storage.LastShowedUtcUnixTime + storage.ShowDelayInSeconds;

    public void UpdateParams(IGameParams gameParams)
    {
        storage.LevelToShow = gameParams.PlayerLevelToShowRateWindow;
        storage.ShowDelayInSeconds = gameParams.DelayRateWindow;
        storage.Enabled = storage is { LevelToShow: not 0, ShowDelayInSeconds: not 0 };
        storage.SetDirty();
    }

    public void TryShowRateUsWindow()
    {
        if (!state.TutorialIsActive || state.CurrentTutorial is TutorialType.Mastering) _waits = IsDue;
    }

    public void TryShowRateUsWindowLate(IWindowViewData closed)
    {
        if (state.TutorialIsActive) return;
        if (closed.GetModel() is AchievementRewardWindowModel or AnimatedRewardWindowModel { Context: RewardContext.Collection }) _waits = IsDue;
    }

    public void ShowWhenFree()
    {
        if (!_waits || !locker.CanShowWindow()) return;
        _waits = false;
        storage.LastShowedUtcUnixTime = time.NowUtcUnixTime;
        storage.SetDirty();
        queue.Show<RateUsWindow, RateUsWindowModel, RateUsWindowViewModel>(makeModel());
    }
}

public static class RateUsWindowControllerRegister
{
    public static void AddRateUsWindowController(this ServicesSystem services)
    {
        var controller = services.Add(services.New<RateUsWindowController>());
        controller.UpdateParams(services.Get<IGameParams>());
        services.Get<IPlayerLevelWindowDeactivateMediator>().CanShowRateUsWindowEvent += controller.TryShowRateUsWindow;
        services.Get<IWindowQueueController>().OnWindowDeactivated += controller.TryShowRateUsWindowLate;
        services.Get<ITimeService>().OnPerSecondUpdate += controller.ShowWhenFree;
        services.Get<IMessageService>().AddListener<RateUsWindowMessage>(_ => controller.TryShowRateUsWindow());
    }
}
