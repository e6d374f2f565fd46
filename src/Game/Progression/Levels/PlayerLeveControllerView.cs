namespace Ostrevia.Game;

/// <summary>
/// Lets the level on the main screen follow the real one as the experience flies in, and opens the window of a new level when the
/// ring is seen to close. What arrives unseen is caught up with once a second.
/// </summary>
public sealed class PlayerLeveControllerView
{
    /// <summary>Icons that never arrive must not keep a new level from the player.</summary>
    const int MostSecondsToWaitForIcons = 6;

    readonly IPlayerLevelController _controller;
    readonly IPlayerLevelLimiter _limiter;
    readonly IHUDController _hud;
    readonly IWindowQueueController _queue;
    readonly IDropViewService _icons;
    readonly IMessageService _messages;
    readonly GameState _state;
    int _secondsWaited;
    int _shownLevel;
    int _shownExperience;
    int _shownTarget;

    public PlayerLeveControllerView(
        IPlayerLevelController controller,
        IPlayerLevelLimiter limiter,
        IHUDController hud,
        IWindowQueueController queue,
        IDropViewService icons,
        ITimeService timeService,
        IMessageService messages,
        GameState state)
    {
        _state = state;
        _controller = controller;
        _limiter = limiter;
        _hud = hud;
        _queue = queue;
        _icons = icons;
        _messages = messages;
        hud.HudReady += () => Show(controller.CurrentLevelReceivedExperience);
        timeService.OnPerSecondUpdate += CatchUp;
        messages.AddListener<DropAnimationMessage>(message => OnDropArrived(message.DropInfo));
        messages.AddListener<LevelWindowImmediateShowMessage>(_ =>
        {
            if (controller.ContextLevelWindow is { Level: PlayerLevelController.FirstNewLevel } first) OpenLevelWindow(first);
        });
    }

    /// <summary>False while the window of a new level is still to come.</summary>
    public bool ShowsRealLevel => _shownLevel == _controller.CurrentLevel;

    /// <summary>Only the first tutorial has room for the window of a new level.</summary>
    bool IsHeldBack => !ShowsRealLevel && _state is { TutorialLeads: true, CurrentTutorial: not (null or TutorialType.First) };

    void OnDropArrived(IDropInfo drop)
    {
        if (drop.DropEntity is null) Log.Error("empty DropEntity in DropAnimationMessage");
        if (drop.DropEntity?.Id != GameConst.EXPERIENCE_ID || IsHeldBack) return;

        int experience = _shownExperience + drop.Count;
        bool isCountedAlready = ShowsRealLevel && experience > _controller.CurrentLevelReceivedExperience;
        if (isCountedAlready || !_limiter.CanAddMoreExperience(drop.Count, out _)) return;

        if (experience > _shownTarget)
        {
            CelebrateNewLevel();
            Show(experience - _shownTarget);
            return;
        }

        _secondsWaited = 0;
        _shownExperience = experience;
        _hud.SetExperienceInView(_shownExperience, _shownTarget);
    }

    void CatchUp()
    {
        if (IsHeldBack || (ShowsRealLevel && _shownExperience == _controller.CurrentLevelReceivedExperience)) return;

        // The experience of a reward flies only when its window closes.
        if (_queue.TopWindow?.GetModel() is AnimatedRewardWindowModel) return;
        if (_icons.IsUnderWay(DropType.Experience) && _secondsWaited++ < MostSecondsToWaitForIcons) return;
        CelebrateNewLevel();
        Show(_controller.CurrentLevelReceivedExperience);
    }

    void CelebrateNewLevel()
    {
        if (!ShowsRealLevel && _controller.ContextLevelWindow is { Level: not PlayerLevelController.FirstNewLevel } gained) OpenLevelWindow(gained);
    }

    void OpenLevelWindow(ContextLevelWindow gained) => _messages.SendMessage(new LevelUpWindowMessage(gained.Level, gained.List));

    /// <summary>Shows the real level, with so much experience of it.</summary>
    void Show(int experience)
    {
        _secondsWaited = 0;
        _shownLevel = _controller.CurrentLevel;
        _shownExperience = experience;
        _shownTarget = _controller.CurrentLevelTargetExperience;
        _hud.SetLevelInView(_shownLevel);
        _hud.SetExperienceInView(_shownExperience, _shownTarget);
    }
}
