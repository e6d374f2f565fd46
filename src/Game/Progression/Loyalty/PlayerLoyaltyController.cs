namespace Ostrevia.Game;

/// <summary>Opens the window that celebrates the loyalty level that the player has just reached.</summary>
public sealed record FriendLoyaltyWindowMessage;

/// <summary>The player's loyalty to friends. Its level decides what is in a friend's gift.</summary>
public interface IPlayerLoyaltyController
{
    /// <summary>
    /// Raised with the new loyalty level. When the player reaches several levels at once, the event is raised once, with the highest.
    /// </summary>
    event Action<int> OnLoyaltyLevelChanged;

    event Action OnLoyaltyPointsChanged;

    /// <summary>The present loyalty level. 0 before the first.</summary>
    int CurrentLoyaltyLevel { get; }

    int TotalReceivedLoyaltyPoints { get; }

    /// <summary>
    /// The points since the present level began. At the highest level they count from the start of the level before, so that the bar is full.
    /// </summary>
    int CurrentLevelReceivedLoyaltyPoints { get; }

    int CurrentLevelTargetLoyaltyPoints { get; }
    int MaxLoyaltyPoints { get; }
    int MaxLoyaltyLevel { get; }

    /// <summary>Rolls one gift of a loyalty level.</summary>
    DropItem? GetDropByLoyaltyLevel(int level);

    /// <summary>Lists everything that a gift of this level may contain. Null for a level without gifts.</summary>
    List<DropItem>? GetAllDropByLoyaltyLevel(int level);

    // Nothing in the game uses the member below.
    Entity? CurrentLoyaltyLevelEntity { get; }
}

public sealed class PlayerLoyaltyController : IPlayerLoyaltyController
{
    readonly IInventoryService _inventory;
    readonly IDropRollService _rolls;
    readonly IMessageService _messages;

    /// <summary>Row k has the number of points at which level k begins, and its gifts.</summary>
    ThresholdTable _levels = ThresholdTable.Empty;

    public PlayerLoyaltyController(
        IDb db, IInventoryService inventory, IInventoryEventsDispatcher inventoryEvents, IDropRollService rolls, IMessageService messages)
    {
        _inventory = inventory;
        _rolls = rolls;
        _messages = messages;
        inventoryEvents.OnInventoryLoaded += () => Init(db);
        inventoryEvents.OnItemCountChanged += OnItemCountChange;
    }

    public event Action<int>? OnLoyaltyLevelChanged;
    public event Action? OnLoyaltyPointsChanged;

    public int CurrentLoyaltyLevel { get; private set; } = 1;
    public Entity? CurrentLoyaltyLevelEntity => _levels[CurrentLoyaltyLevel]?.Entity;
    public int TotalReceivedLoyaltyPoints { get; private set; }
    public int CurrentLevelReceivedLoyaltyPoints => TotalReceivedLoyaltyPoints - GetLoyaltyLevelPoints(LevelOfBar);
    public int CurrentLevelTargetLoyaltyPoints => GetLoyaltyLevelPoints(LevelOfBar + 1) - GetLoyaltyLevelPoints(LevelOfBar);
    public int MaxLoyaltyPoints => GetLoyaltyLevelPoints(MaxLoyaltyLevel);
    public int MaxLoyaltyLevel { get; private set; }

    int LevelOfBar => CurrentLoyaltyLevel == MaxLoyaltyLevel ? MaxLoyaltyLevel - 1 : CurrentLoyaltyLevel;

    public DropItem? GetDropByLoyaltyLevel(int level) =>
        GetDropBehaviorByLoyaltyLevel(level) is { } drop ? _rolls.GetDropRoll().RollItems(drop).FirstOrDefault() : null;

    public List<DropItem>? GetAllDropByLoyaltyLevel(int level) => GetDropBehaviorByLoyaltyLevel(level)?.Items;

    Drop? GetDropBehaviorByLoyaltyLevel(int level) => _levels[level]?.Entity.Get<Drop>();

    int GetLoyaltyLevelPoints(int level) => _levels[Math.Min(level, _levels.Count)]?.Points ?? 0;

    void Init(IDb db)
    {
        var entities = db.GetEntitiesByTagId(GameConst.PLAYER_LOYALTY_LEVELS_TAG_ID);
        _levels = new(entities);

        // A row without points ends the table too early. Then there is no highest level, and the player cannot get loyalty points.
        MaxLoyaltyLevel = _levels[entities.Count]?.Entity.Sortnum ?? 0;
        TotalReceivedLoyaltyPoints = _inventory.GetItemCount(GameConst.LOYALTY_ID);
        CurrentLoyaltyLevel = _levels.CountReached(TotalReceivedLoyaltyPoints);
    }

    void OnItemCountChange(Entity entity)
    {
        if (entity.Id != GameConst.LOYALTY_ID) return;
        TotalReceivedLoyaltyPoints = _inventory.GetItemCount(entity);
        OnLoyaltyPointsChanged.CallEach();

        int level = _levels.CountReached(TotalReceivedLoyaltyPoints);
        if (level <= CurrentLoyaltyLevel) return;
        CurrentLoyaltyLevel = level;
        OnLoyaltyLevelChanged.CallEach(level);
        _messages.SendMessage(new FriendLoyaltyWindowMessage());
    }
}

public static class PlayerLoyaltyControllerRegister
{
    public static void AddPlayerLoyaltyController(this ServicesSystem services) => services.Add<IPlayerLoyaltyController, PlayerLoyaltyController>();
}
