namespace Ostrevia.Game;

// The components in this file bring quests, which the quest system saves. When the event ends, the completed quests are paid, and all quests of
// the event disappear.

/// <summary>Tells <see cref="EventInvocator"/> about the quests of an event.</summary>
public abstract class QuestHolderComponent(GameEvent gameEvent, EventInvocator hub) : RegisteredEventComponent(gameEvent)
{
    /// <param name="silent">whether the player is not told about the quest</param>
    protected void NewQuest(IGameQuest? quest, bool silent)
    {
        if (quest is null) return;
        hub.RaiseQuestAdded(GameEvent, quest, silent);
        if (quest.IsCompleted()) AnnounceCompletion(quest);
        else quest.OnCompleted += AnnounceCompletion;
    }

    protected void RemoveQuest(IGameQuest quest) => hub.RaiseQuestRemoved(GameEvent, quest);

    void AnnounceCompletion(IGameQuest quest) => hub.RaiseQuestCompleted(GameEvent, quest);
}

/// <summary>Runs the story of the event, which consists of quests that follow one another.</summary>
public sealed class QuestChainComponent(GameEvent gameEvent, IQuestSystem quests, EventInvocator hub) : QuestHolderComponent(gameEvent, hub)
{
    public override void Start() => Attach(silent: false);

    public override void ReStart() => Attach(silent: true);

    public override void Finish()
    {
        quests.GetQuestChain(Entity)?.ClaimDrop(null);
        quests.RemoveQuestChain(Entity);
    }

    void Attach(bool silent)
    {
        quests.AddQuestChain(Entity);
        var chain = quests.GetQuestChain(Entity)!;
        NewQuest(chain.GetActiveQuest(), silent);
        chain.ActiveQuestChanged += () => NewQuest(chain.GetActiveQuest(), silent: true);
        chain.ActiveQuestRemoved += RemoveQuest;
    }
}

/// <summary>Offers three quests at a time. When the player has claimed a quest, some time passes until a new quest takes its place.</summary>
public sealed class QuestPoolComponent(GameEvent gameEvent, IQuestSystem quests, EventInvocator hub) : QuestHolderComponent(gameEvent, hub)
{
    /// <summary>Offers quests at once. So they count from the beginning of the event, even if the player does not open its window.</summary>
    public override void Start() => Attach().Refill();

    public override void ReStart() => Attach();

    public override void Finish()
    {
        if (quests.GetQuestPool(Entity) is not { } pool) return;
        foreach (var slot in pool.GetAllPoolSlots()) pool.ClaimDrop(null, slot);
        quests.RemoveQuestPool(Entity);
    }

    QuestPool Attach()
    {
        quests.AddQuestPool(Entity);
        var pool = quests.GetQuestPool(Entity)!;
        for (int slot = 0; slot < QuestPool.SlotCount; slot++) NewQuest(pool.GetPoolSlot(slot).ActiveQuest, silent: true);
        pool.ActiveQuestChanged += (_, quest) => NewQuest(quest, silent: false);
        pool.ActiveQuestRemoved += (_, quest) => RemoveQuest(quest);
        return pool;
    }
}
