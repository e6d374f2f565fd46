namespace Ostrevia.Game;

/// <summary>
/// Shows the level on the main screen. The shown level follows the real one while the icons of experience fly in. When the ring around the
/// level is full, the window of the new level opens. Only the window of level 2 opens earlier. Experience that comes without icons is added
/// once a second. If the game ended before the window could open, it opens after the next start.
/// </summary>
public sealed class PlayerLeveControllerView
{
    /// <summary>How long the window of a new level waits for the next icon, in seconds. Some icons may never arrive.</summary>
    const int MostSecondsToWaitForIcons = 6;

    readonly IPlayerLevelController _controller;
    readonly IPlayerLevelLimiter _limiter;
    readonly IMainScreen _hud;
    readonly IWindowQueueController _queue;
    readonly IDropViewService _icons;
    readonly IMessageService _messages;
    readonly GameState _state;
    readonly InventoryStorageV1 _storage;
    LevelRing _shown;
    int _secondsWaited;

    public PlayerLeveControllerView(
        IPlayerLevelController controller,
        IPlayerLevelLimiter limiter,
        IMainScreen hud,
        IWindowQueueController queue,
        IDropViewService icons,
        ITimeService timeService,
        IMessageService messages,
        GameState state,
        InventoryStorageV1 storage)
    {
        _storage = storage;
        _state = state;
        _controller = controller;
        _limiter = limiter;
        _hud = hud;
        _queue = queue;
        _icons = icons;
        _messages = messages;
        hud.HudReady += () => Show(storage.HasUnseenLevel ? Real with { Level = Real.Level - 1 } : Real);
        timeService.OnPerSecondUpdate += CatchUp;
        messages.AddListener<DropAnimationMessage>(message => OnDropArrived(message.DropInfo));
        messages.AddListener<LevelWindowImmediateShowMessage>(_ =>
        {
            if (controller.ContextLevelWindow is { Level: PlayerLevelController.FirstNewLevel } first) OpenLevelWindow(first);
        });
    }

    /// <summary>
    /// Whether the main screen shows the real level. If not, the window of a new level is still to come, except for level 2, whose window opens
    /// at once.
    /// </summary>
    public bool ShowsRealLevel => _shown.Level == _controller.CurrentLevel;

    LevelRing Real => new(_controller.CurrentLevel, _controller.CurrentLevelReceivedExperience, _controller.CurrentLevelTargetExperience);

    /// <summary>
    /// Whether the window of a new level has to wait because a tutorial has taken over the screen. Only the first tutorial lets the window
    /// open.
    /// </summary>
    bool IsHeldBack => !ShowsRealLevel && _state is { TutorialLeads: true, CurrentTutorial: not (null or TutorialType.First) };

    void OnDropArrived(IDropInfo drop)
    {
        if (drop.DropEntity is null) Log.Error("empty DropEntity in DropAnimationMessage");
        if (drop.DropEntity?.Id != GameConst.EXPERIENCE_ID || IsHeldBack) return;

        var grown = _shown with { Experience = _shown.Experience + drop.Count };
        bool isCountedAlready = ShowsRealLevel && grown.Experience > Real.Experience;
        if (isCountedAlready || !_limiter.CanAddMoreExperience(drop.Count, out _)) return;
        if (grown.Overflow <= 0)
        {
            Show(grown);
            return;
        }

        CelebrateNewLevel();
        Show(Real with { Experience = grown.Overflow });
    }

    void CatchUp()
    {
        if (IsHeldBack || _shown == Real) return;

        // The icons of a reward fly only when its window closes.
        if (_queue.TopWindow?.GetModel() is AnimatedRewardWindowModel) return;
        if (_icons.IsUnderWay(DropType.Experience) && _secondsWaited++ < MostSecondsToWaitForIcons) return;
        CelebrateNewLevel();
        Show(Real);
    }

    void CelebrateNewLevel()
    {
        if (!ShowsRealLevel && _controller.ContextLevelWindow is { Level: not PlayerLevelController.FirstNewLevel } gained) OpenLevelWindow(gained);
    }

    void OpenLevelWindow(ContextLevelWindow gained)
    {
        _storage.HasUnseenLevel = false;
        _storage.SetDirty();
        _messages.SendMessage(new LevelUpWindowMessage(gained.Level, gained.List));
    }

    void Show(LevelRing ring)
    {
        _shown = ring;
        _secondsWaited = 0;
        _hud.SetLevelInView(ring.Level);
        _hud.SetExperienceInView(ring.Experience, ring.Target);
    }

    /// <param name="Experience">
    /// the experience that the player has earned in this level; the next level begins at <paramref name="Target"/>
    /// </param>
    readonly record struct LevelRing(int Level, int Experience, int Target)
    {
        /// <summary>The experience that already belongs to the next level.</summary>
        public int Overflow => Experience - Target;
    }
}
