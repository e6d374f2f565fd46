namespace Ostrevia.Game;

/// <summary>Counts how often the player hands in a collection.</summary>
public sealed class CollectionCompleteQuest(Entity entity, ICollectionsService collections) : GameQuest(entity)
{
    public override void Subscribe() => collections.OnCollectionClaimed += Count;
    public override void Unsubscribe() => collections.OnCollectionClaimed -= Count;

    void Count(Collection collection) => TryAddProgress(collection.Entity.Id, 1);
}

/// <summary>Counts the boosts of the task's group that are already running, and each that is activated.</summary>
public sealed class BuffUseQuest(Entity entity, IBuffSystem buffs, GameState state) : GameQuest(entity)
{
    public override void Activate()
    {
        ReportTasksWithoutGroup();
        foreach (var task in Tasks)
            if (task.Item?.Get<ItemsGroup>() is { Items.Count: 0 }) Log.Error($"Empty item group in Quest with type BuffUse. QuestID:{Entity.Id}");
        CountRunningBuffs();
    }

    public override void Subscribe() => buffs.OnAddBuff += Count;
    public override void Unsubscribe() => buffs.OnAddBuff -= Count;

    void Count(Entity buff)
    {
        // Saved boosts are loaded after the quests, and announced like new ones. The saved progress already includes them.
        if (state.Loaded) AddToGroups(buff);
        else CountRunningBuffs();
    }

    void CountRunningBuffs()
    {
        foreach (var task in Tasks) TryRaiseProgress(task, task.Item.GetGroup().Count(buff => buffs.TryGetBuff(buff, out _)));
    }
}

/// <summary>Asks the player to reach a level. The progress is his present level.</summary>
public sealed class LevelUpQuest(Entity entity, IPlayerLevelController player, IPlayerLevelDispatcher levelEvents) : GameQuest(entity)
{
    public override void Activate() => Reach(player.CurrentLevel);
    public override void Subscribe() => levelEvents.OnNewLevel += Reach;
    public override void Unsubscribe() => levelEvents.OnNewLevel -= Reach;

    void Reach(int level)
    {
        foreach (var task in Tasks.Where(task => task.Id == GameConst.ANY_LEVEL_ID)) TryRaiseProgress(task, level);
    }
}
