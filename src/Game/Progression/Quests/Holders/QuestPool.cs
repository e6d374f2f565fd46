namespace Ostrevia.Game;

/// <summary>A place for one quest of a pool.</summary>
public sealed class QuestPoolSlot
{
    /// <summary>
    /// The time from which on the place can get its next quest, in unix time. 0 when the place never had to wait, or when the player has paid
    /// to end the waiting time.
    /// </summary>
    public long QuestCooldownFinishTime { get; internal set; }

    public IGameQuest? ActiveQuest { get; internal set; }
}

/// <summary>
/// Offers a few quests of a pool at a time, each in a place of its own. When no new quest is left for a place, the claimed quests are offered
/// again. After a claim, the place stays empty for a while, unless the player pays to end the waiting time.
/// </summary>
public sealed class QuestPool(
    Entity entity, QuestListMetaBeh list, QuestTools tools, ITimeService time, Till till)
    : QuestHolder(entity.Id, tools)
{
    public const int SlotCount = 3;

    readonly List<QuestPoolSlot> _slots = [];

    /// <summary>Raised when a place has a new quest. The quest is null when it could not be created.</summary>
    public event Action<QuestPoolSlot, IGameQuest?>? ActiveQuestChanged;

    /// <summary>Raised when the player has claimed a quest, while the place still holds the quest.</summary>
    public event Action<QuestPoolSlot, IGameQuest>? ActiveQuestRemoved;

    public Entity Entity => entity;
    public Entity? CooldownSkipItem => list.SkipItem;
    public int CooldownSkipPrice => list.CountSkipItem;
    public override IEnumerable<IGameQuest> HeldQuests => _slots.Select(slot => slot.ActiveQuest).OfType<IGameQuest>();

    /// <summary>Returns the place with this number. If there are fewer places, the missing ones are added.</summary>
    public QuestPoolSlot GetPoolSlot(int index)
    {
        while (_slots.Count <= index) _slots.Add(new());
        return _slots[index];
    }

    public IReadOnlyList<QuestPoolSlot> GetAllPoolSlots() => _slots;

    public bool HasCooledDown(QuestPoolSlot slot) => slot.QuestCooldownFinishTime < time.NowUtcUnixTime;

    /// <summary>
    /// Returns the quest of a place. An empty place gets a new quest at once, even if it should still wait, so the caller has to check the
    /// waiting time.
    /// </summary>
    public IGameQuest? GetActiveQuest(QuestPoolSlot slot)
    {
        if ((slot.ActiveQuest ?? Serve(slot)) is { } quest) return quest;
        CompletedQuests.Clear();
        return Serve(slot);
    }

    /// <summary>Gives a new quest to each empty place whose waiting time is over.</summary>
    public void Refill()
    {
        foreach (var slot in _slots.FindAll(HasCooledDown)) GetActiveQuest(slot);
    }

    public void Redirect(QuestPoolSlot? slot) => ShowTheWay(slot?.ActiveQuest);

    public void ClaimDrop(Button? button, QuestPoolSlot? slot)
    {
        if (slot?.ActiveQuest is not { } quest || !quest.IsCompleted()) return;
        Tools.Payer.Pay(quest, button);
        slot.QuestCooldownFinishTime = time.NowUtcUnixTime + list.CooldownTimer;
        Retire(quest);
        ActiveQuestRemoved.CallEach(slot, quest);
        quest.Dispose();
        slot.ActiveQuest = null;
    }

    /// <summary>Lets the player pay to end the waiting time of a place. The place does not get its next quest yet.</summary>
    public void SkipCooldown(QuestPoolSlot slot)
    {
        if (HasCooledDown(slot) || CooldownSkipItem is not { } currency) return;
        if (!till.TryTake(currency, CooldownSkipPrice, new AccelerateEventCooldownContext())) return;
        slot.QuestCooldownFinishTime = 0;
        Tools.Storage.SetDirty();
    }

    public QuestsPoolData Serialize() => new()
    {
        QuestsPoolId = Id,
        PoolSlots = _slots.ConvertAll(slot => new QuestPoolSlotData
        {
            QuestCooldownFinishTime = slot.QuestCooldownFinishTime,
            ActiveQuest = slot.ActiveQuest?.Serialize() ?? default,
        }),
        CompletedQuests = [.. CompletedQuests],
    };

    public void Deserialize(QuestsPoolData data)
    {
        foreach (var saved in data.PoolSlots)
            _slots.Add(new() { QuestCooldownFinishTime = saved.QuestCooldownFinishTime, ActiveQuest = Restore(saved.ActiveQuest) });
        CompletedQuests.AddRange(data.CompletedQuests);
    }

    IGameQuest? Serve(QuestPoolSlot slot)
    {
        foreach (var next in list.Items.Select(item => item.Item).Where(CanServe))
        {
            slot.ActiveQuest = Start(next);
            ActiveQuestChanged.CallEach(slot, slot.ActiveQuest);
            if (slot.ActiveQuest is not null) break;
        }

        return slot.ActiveQuest;
    }

    /// <summary>Whether a quest may be handed out. No two places ask for the same item at the same time.</summary>
    bool CanServe(Entity next) =>
        !CompletedQuests.Contains(next.Id)
        && next.Get<Quest>() is { } record
        && !HeldQuests.Any(held => held.Entity == next || held.Tasks.Any(task => record.Items.Exists(item => item.GameItem.Id == task.Id)));
}
