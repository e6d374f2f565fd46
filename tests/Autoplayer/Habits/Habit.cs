namespace Ostrevia.Autoplayer;

/// <summary>
/// One thing that a sensible player does again and again. A habit may read the game to decide, but acts only through the player.
/// </summary>
public abstract class Habit(Player player)
{
    protected Player Player => player;
    protected PlayedGame Game => player.Game;
    protected int Level => Get<IPlayerData>().CurrentLevel;
    protected int Coins => Game.Count(SOFT_ID);
    protected int Banknotes => Game.Count(HARD_ID);
    protected IMapObjectSystem Map => Get<IMapObjectSystem>();
    protected IInventoryService Inventory => Get<IInventoryService>();
    protected IComponentsService Components => Get<IComponentsService>();

    /// <summary>
    /// Does the habit's work once. It begins in the free city and may leave windows open. It returns false when there is nothing to do.
    /// </summary>
    public abstract bool TryAct();

    protected T Get<T>() where T : class => Game.Get<T>();

    protected bool IsOpen(Entity thing) => Get<IGameConditionsService>().CheckAccessibilityConditions(thing);

    protected int LimitOf(int item) => Get<IInventoryLimitService>().GetLimitForEntity(Game.Entity(item));

    /// <summary>The quests of an event's story, its pool and its days.</summary>
    protected IEnumerable<IGameQuest> QuestsOf(IGameEvent gameEvent)
    {
        var quests = Get<IQuestSystem>();
        var entity = gameEvent.EventEntity;
        QuestHolder?[] holders = [quests.GetQuestChain(entity), quests.GetQuestPool(entity), quests.GetQuestContainer(entity.Id)];
        return holders.SelectMany(holder => holder?.HeldQuests ?? []);
    }

    /// <summary>The things for which the open quests of a kind, those of the events, and the tasks of the next rank still ask.</summary>
    protected HashSet<Entity> Wanted(params QuestType[] types) =>
    [
        .. from quest in Get<IQuestSystem>().GetPlayerActiveQuests()
               .Concat(Get<IEventsService>().ActiveEvents.SelectMany(QuestsOf))
               .Concat(Get<IRoadmapService>().TargetAchievement?.RoadmapTasks ?? [])
           where types.Contains(quest.QuestBehaviour.QuestType)
           from task in quest.Tasks
           where task.CurrentProgress < task.TargetProgress && task.Item is not null
           select task.Item!,
    ];

    /// <summary>A condition that is true as soon as the count of an item differs from its count now.</summary>
    protected Func<bool> Changes(Thing item)
    {
        int before = Game.Count(item);
        return () => Game.Count(item) != before;
    }

    protected static List<T> All<T>(Node parent) where T : class
    {
        List<T> found = [];
        parent.FindAll(found);
        return found;
    }
}
