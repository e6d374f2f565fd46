namespace Ostrevia.Game;

/// <summary>Asks for stars now, if it is time to.</summary>
public sealed record RateUsWindowMessage;

/// <summary>Asks for stars after a happy moment: from a level on, with days in between, and until the player has given some.</summary>
public sealed class RateUsWindowController(
    IWindowQueueController queue,
    Func<RateUsWindowModel> makeModel,
    IPlayerLevelController level,
    ITimeService time,
    GameState state,
    RateUsStorageV1 storage)
{
    public void UpdateParams(IGameParams gameParams)
    {
        storage.LevelToShow = gameParams.PlayerLevelToShowRateWindow;
        storage.ShowDelayInSeconds = gameParams.DelayRateWindow;
        storage.Enabled = storage is { LevelToShow: not 0, ShowDelayInSeconds: not 0 };
        storage.SetDirty();
    }

    public void TryShowRateUsWindow()
    {
        if (!state.TutorialIsActive || state.CurrentTutorial is TutorialType.Mastering) ShowIfDue();
    }

    public void TryShowRateUsWindowLate(IWindowViewData closed)
    {
        if (state.TutorialIsActive) return;
        if (closed.GetModel() is AchievementRewardWindowModel or AnimatedRewardWindowModel { Context: RewardContext.Collection }) ShowIfDue();
    }

    void ShowIfDue()
    {
        if (!storage.Enabled || storage.Rated || level.CurrentLevel < storage.LevelToShow) return;
        if (time.NowUtcUnixTime < storage.LastShowedUtcUnixTime + storage.ShowDelayInSeconds) return;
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
        services.Get<IMessageService>().AddListener<RateUsWindowMessage>(_ => controller.TryShowRateUsWindow());
    }
}
