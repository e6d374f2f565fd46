namespace Ostrevia.Game;

// The holders of quests are saved by the quest system. They go with their event, and their listeners with them.
// What the player has completed and not yet claimed is paid before.

/// <summary>Tells the hub of the quests that pass through a holder.</summary>
public abstract class QuestHolderComponent(GameEvent gameEvent, EventInvocator hub) : RegisteredEventComponent(gameEvent)
{
    /// <param name="silent">it is no news to the player</param>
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

/// <summary>The event's story: one quest after the other.</summary>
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

/// <summary>Three slots of quests, each of which rests after a claim.</summary>
public sealed class QuestPoolComponent(GameEvent gameEvent, IQuestSystem quests, EventInvocator hub) : QuestHolderComponent(gameEvent, hub)
{
    /// <summary>The quests count from the start on, whether or not the player opens the window.</summary>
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
