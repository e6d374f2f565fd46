namespace Ostrevia.Game;

/// <summary>
/// Sent when the player reaches level 2, the first level that he gains. The window of this level opens at once, without waiting for flying
/// icons.
/// </summary>
public sealed record LevelWindowImmediateShowMessage;

public sealed class PlayerLevelController : IPlayerLevelController
{
    /// <summary>The first level that the player gains.</summary>
    public const int FirstNewLevel = 2;

    readonly IInventoryService _inventory;
    readonly IDropSystem _drops;
    readonly IPlayerLevelDispatcher _dispatcher;
    readonly IMessageService _messages;
    readonly InventoryStorageV1 _storage;

    /// <summary>Row k has the experience at which level k ends, and the reward for reaching the next level.</summary>
    ThresholdTable _levels = ThresholdTable.Empty;
    bool _isRising;

    public PlayerLevelController(
        IInventoryService inventory,
        IInventoryEventsDispatcher inventoryEvents,
        IDb db,
        IDropSystem drops,
        IPlayerLevelDispatcher dispatcher,
        IMessageService messages,
        InventoryStorageV1 storage)
    {
        _inventory = inventory;
        _drops = drops;
        _dispatcher = dispatcher;
        _messages = messages;
        _storage = storage;
        inventoryEvents.OnInventoryLoaded += () => Init(db);
        inventoryEvents.OnItemCountChanged += OnItemCountChange;
    }

    public event Action? OnExpChanged;

    public int CurrentLevel { get; private set; } = 1;
    public int TotalReceivedExperience { get; private set; }
    public int CurrentLevelReceivedExperience => TotalReceivedExperience - StartOfCurrentLevel;
    public int CurrentLevelTargetExperience => GetLevelExperience(CurrentLevel) - StartOfCurrentLevel;
    public int MaximumExperience => GetLevelExperience(_levels.Count);
    public ContextLevelWindow? ContextLevelWindow { get; private set; }

    int StartOfCurrentLevel => CurrentLevel == 1 ? 0 : GetLevelExperience(CurrentLevel - 1);
    int EarnedLevel => 1 + _levels.CountReached(TotalReceivedExperience);

    int GetLevelExperience(int level) => _levels[level]?.Points ?? int.MaxValue;

    void Init(IDb db)
    {
        _levels = new(db.GetEntitiesByTagId(GameConst.PLAYER_LEVELS_TAG_ID));
        TotalReceivedExperience = _inventory.GetItemCount(GameConst.EXPERIENCE_ID);
        ChangeLevel(EarnedLevel);
        if (_storage.HasUnseenLevel) ContextLevelWindow = new(CurrentLevel, GetRewardFor(CurrentLevel).ConvertToListDropItem());
    }

    void OnItemCountChange(Entity entity)
    {
        if (entity.Id != GameConst.EXPERIENCE_ID) return;
        TotalReceivedExperience = _inventory.GetItemCount(entity);

        // A level's reward may contain experience. The loop that is paying the reward will take it into account.
        if (_isRising) return;
        CheckLevelChange();
        OnExpChanged.CallEach();
    }

    void CheckLevelChange()
    {
        _isRising = true;
        try
        {
            while (CurrentLevel < EarnedLevel) GainLevel();
        }
        finally
        {
            _isRising = false;
        }
    }

    void GainLevel()
    {
        int level = CurrentLevel + 1;

        // The reward is paid in full, even if the fuel overfills the tanks, since the player cannot choose the moment.
        var received = _drops.Receive(GetRewardFor(level), new NewLevelContext(level));
        ContextLevelWindow = new(level, received.ConvertToListDropItem());
        _storage.HasUnseenLevel = true;
        _storage.SetDirty();
        if (level == FirstNewLevel) _messages.SendMessage(new LevelWindowImmediateShowMessage());
        ChangeLevel(level);

        // When several levels come at once, the event is raised for each of them, always with the number of the last level.
        _dispatcher.DispatchPlayerLevelNew(EarnedLevel);
    }

    List<IInventoryItem> GetRewardFor(int level) => (_levels[level - 1]?.Entity.Get<Drop>()?.Items).ConvertToListItem();

    void ChangeLevel(int level)
    {
        CurrentLevel = level;
        _dispatcher.DispatchPlayerLevelChanged(level);
    }
}

public static class RegisterPlayerLevelController
{
    public static void AddPlayerLevelController(this ServicesSystem services)
    {
        services.Add<IPlayerLevelController, PlayerLevelController>();
        services.Add(services.New<PlayerLeveControllerView>());
    }
}
