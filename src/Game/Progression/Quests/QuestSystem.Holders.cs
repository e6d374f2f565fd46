namespace Ostrevia.Game;

// The chains, pools and containers with the quests of live events.
public sealed partial class QuestSystem
{
    readonly List<QuestChain> _questChains = [];
    readonly List<QuestPool> _questPools = [];
    readonly List<QuestContainer> _questContainers = [];

    long _nextPoolUpdateTime;

    public bool TrueIsActiveQuestWithAllOtherChainsAndPools(Entity entity) =>
        IsActiveQuest(entity)
        || _questChains.Exists(chain => chain.GetActiveQuest()?.Entity == entity)
        || _questPools.Exists(pool => Enumerable.Range(0, QuestPool.SlotCount).Any(slot => pool.GetActiveQuest(pool.GetPoolSlot(slot))?.Entity == entity));

    public IEnumerable<IGameQuest> GetEventQuests() =>
        _questChains.Concat<QuestHolder>(_questPools).Concat(_questContainers).SelectMany(holder => holder.HeldQuests);

    public void AddQuestChain(Entity entity)
    {
        if (GetQuestChain(entity) is null && entity.Get<PlotMetaBeh>() is { } plot) Add(_questChains, new(entity, plot, tools));
    }

    public void AddQuestPool(Entity entity)
    {
        if (GetQuestPool(entity) is null && entity.Get<QuestListMetaBeh>() is { } list) Add(_questPools, makePool(entity, list, tools));
    }

    public QuestContainer AddQuestContainer(int containerId) => GetQuestContainer(containerId) ?? Add(_questContainers, new(containerId, tools));

    public QuestChain? GetQuestChain(Entity entity) => Find(_questChains, entity.Id);
    public QuestPool? GetQuestPool(Entity entity) => Find(_questPools, entity.Id);
    public QuestContainer? GetQuestContainer(int containerId) => Find(_questContainers, containerId);

    public void RemoveQuestChain(Entity entity) => Remove(_questChains, entity.Id);
    public void RemoveQuestPool(Entity entity) => Remove(_questPools, entity.Id);
    public void RemoveQuestContainer(int containerId) => Remove(_questContainers, containerId);

    static T? Find<T>(List<T> holders, int id) where T : QuestHolder => holders.Find(holder => holder.Id == id);

    T Add<T>(List<T> holders, T holder)
    {
        holders.Add(holder);
        Storage.SetDirty();
        return holder;
    }

    void Remove<T>(List<T> holders, int id) where T : QuestHolder
    {
        if (Find(holders, id) is not { } holder) return;
        holders.Remove(holder);
        holder.Abandon();
        Storage.SetDirty();
    }

    /// <summary>
    /// Whether a quest is active: as one of the player's own quests, in a chain or in a pool. The conditions of the game data use this method.
    /// If a chain has no active quest, the method starts its next one. But it puts no quest into an empty place of a pool. Such a place may
    /// still have to wait, and the player can pay to end the waiting time. A new quest would give him for free what he can pay for.
    /// </summary>
    public bool IsHeldAnywhere(Entity entity) =>
        IsActiveQuest(entity)
        || _questChains.Exists(chain => chain.GetActiveQuest()?.Entity == entity)
        || _questPools.Exists(pool => pool.HeldQuests.Any(quest => quest.Entity == entity));

    void RefillPools()
    {
        if (time.NowUtcUnixTime < _nextPoolUpdateTime) return;
        _nextPoolUpdateTime = time.NowUtcUnixTime + ITimeService.MinuteInSeconds;
        foreach (var pool in _questPools.ToArray()) pool.Refill();
    }

    void SerializeHolders()
    {
        Storage.QuestsChains = _questChains.ConvertAll(chain => chain.Serialize());
        Storage.QuestsPools = _questPools.ConvertAll(pool => pool.Serialize());
        Storage.QuestContainers = _questContainers.ConvertAll(container => container.Serialize());
    }

    void DeserializeHolders()
    {
        foreach (var saved in Storage.QuestsChains)
        {
            if (tools.Db.GetEntitiesById(saved.QuestsChainId) is not { } entity) continue;
            AddQuestChain(entity);
            GetQuestChain(entity)?.Deserialize(saved);
        }

        foreach (var saved in Storage.QuestsPools)
        {
            if (tools.Db.GetEntitiesById(saved.QuestsPoolId) is not { } entity) continue;
            AddQuestPool(entity);
            GetQuestPool(entity)?.Deserialize(saved);
        }

        foreach (var saved in Storage.QuestContainers) AddQuestContainer(saved.ContainerId).Deserialize(saved);
    }
}
