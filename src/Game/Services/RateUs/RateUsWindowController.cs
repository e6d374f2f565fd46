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
    GameState state,
    RateUsStorageV1 storage)
{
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

    /// <summary>Opens the question above all other windows. It never comes during a lesson.</summary>
    public void TryShowRateUsWindow()
    {
        if (state.TutorialIsActive || !IsDue) return;
        queue.Show<RateUsWindow, RateUsWindowModel, RateUsWindowViewModel>(makeModel());
        storage.LastShowedUtcUnixTime = time.NowUtcUnixTime;
        storage.SetDirty();
    }

    public void TryShowRateUsWindowLate(IWindowViewData closed)
    {
        if (closed.GetModel() is AchievementRewardWindowModel or AnimatedRewardWindowModel { Context: RewardContext.Collection }) TryShowRateUsWindow();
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
        services.Get<IMessageService>().AddListener<RateUsWindowMessage>(_ => controller.TryShowRateUsWindow());
    }
}
