namespace Ostrevia.Game;

/// <summary>Chooses the quest in the friends window. When the player has completed it, he waits six hours for the next.</summary>
public interface IFriendQuestController
{
    event Action CooldownFinished;

    /// <summary>Adds a quest to those from which this controller chooses. Any entity that is no friend quest is ignored.</summary>
    void AddFriendQuest(Entity entity);

    /// <summary>
    /// Chooses a random quest that is open to the player, but never the same quest twice in a row. Null while the player has to wait, and when
    /// no other quest is open.
    /// </summary>
    Entity? CreateFriendQuest();

    /// <summary>
    /// Begins the waiting time if the quest is a friend quest. The time begins when the quest is complete, not when its reward is claimed.
    /// </summary>
    void QuestComplete(IGameQuest quest);

    /// <summary>Returns how long the player still has to wait for the next quest, in seconds.</summary>
    int GetCooldownTimeLeft();

    void Serialize(QuestsStorageV1 storage);
    void Deserialize(QuestsStorageV1 storage);
}

public sealed class FriendQuestController(IGameConditionsService conditions, ITimeService time, Stage stage) : IFriendQuestController
{
    const int Cooldown = 6 * ITimeService.HourInSeconds;

    readonly List<Entity> _candidates = [];

    public event Action? CooldownFinished;

    public int LastQuestId { get; private set; }
    public long QuestCooldownFinishTime { get; private set; }

    public void AddFriendQuest(Entity entity)
    {
        if (entity.HasTag(GameConst.FRIEND_QUEST_TAG_ID) && entity.HasBehaviour<Quest>() && !_candidates.Contains(entity)) _candidates.Add(entity);
    }

    public Entity? CreateFriendQuest()
    {
        if (IsOnCooldown()) return null;
        var open = _candidates.FindAll(entity => entity.Id != LastQuestId && conditions.CheckAccessibilityConditions(entity));
        if (open.Count == 0) return null;
        var drawn = open.Random(stage.Random);
        LastQuestId = drawn.Id;
        return drawn;
    }

    public void QuestComplete(IGameQuest quest)
    {
        if (quest.Entity.HasTag(GameConst.FRIEND_QUEST_TAG_ID)) WaitUntil(time.NowUtcUnixTime + Cooldown);
    }

    public int GetCooldownTimeLeft() => (int)Math.Clamp(QuestCooldownFinishTime - time.NowUtcUnixTime, 0, int.MaxValue);

    public bool IsOnCooldown() => GetCooldownTimeLeft() > 0;

    public void Serialize(QuestsStorageV1 storage)
    {
        storage.LastFriendQuestId = LastQuestId;
        storage.QuestCooldownFinishTime = QuestCooldownFinishTime;
    }

    public void Deserialize(QuestsStorageV1 storage)
    {
        LastQuestId = storage.LastFriendQuestId;
        WaitUntil(storage.QuestCooldownFinishTime);
    }

    void WaitUntil(long finishTime)
    {
        QuestCooldownFinishTime = finishTime;
        time.OnPerSecondUpdate -= CheckCooldown;
        if (IsOnCooldown()) time.OnPerSecondUpdate += CheckCooldown;
    }

    void CheckCooldown()
    {
        if (IsOnCooldown()) return;
        time.OnPerSecondUpdate -= CheckCooldown;
        CooldownFinished.CallEach();
    }
}
