namespace Ostrevia.Game;

/// <summary>The progress of one quest. The owner of the quest saves the progress and pays the reward.</summary>
public interface IGameQuest : IDisposable
{
    event Action<IGameQuest> OnProgressChanged;

    /// <summary>Raised when a task has changed and all tasks are done.</summary>
    event Action<IGameQuest> OnCompleted;

    Entity Entity { get; }

    /// <summary>The tasks of the quest. Cards show the icon and the progress of the first task.</summary>
    IReadOnlyList<IGameTask> Tasks { get; }

    Quest QuestBehaviour { get; }

    bool IsCompleted();

    /// <summary>Adds progress to each task with this id. A completed quest takes no more progress.</summary>
    void TryAddProgress(int id, int count);

    /// <summary>Completes each task.</summary>
    void Complete();

    QuestData Serialize();

    /// <summary>Restores the saved progress. Call it after <see cref="Activate"/> and <see cref="Subscribe"/>.</summary>
    void Deserialize(QuestData data);

    /// <summary>Counts what the player already has. This may complete the quest at once.</summary>
    void Activate();

    /// <summary>Begins to count what happens in the game.</summary>
    void Subscribe();

    void Unsubscribe();

    // Nothing in the game uses the member below.
    event Action<IGameTask> OnTaskChanged;
}

/// <summary>The base of all kinds of quests. Each kind is a class that turns certain events into progress.</summary>
public class GameQuest : IGameQuest
{
    // The array is replaced, never changed: a listener may claim and dispose of the quest while a loop goes through its tasks.
    IGameTask[] _tasks;

    public GameQuest(Entity entity)
    {
        Entity = entity;
        QuestBehaviour = entity.Get<Quest>() ?? new();
        _tasks = [.. QuestBehaviour.Items.Select(item => new GameTask(item.GameItem, item.Count))];
        foreach (var task in _tasks) task.OnProgressChanged += Relay;
    }

    public event Action<IGameTask>? OnTaskChanged;
    public event Action<IGameQuest>? OnProgressChanged;
    public event Action<IGameQuest>? OnCompleted;

    public Entity Entity { get; }
    public Quest QuestBehaviour { get; }
    public IReadOnlyList<IGameTask> Tasks => _tasks;

    public bool IsCompleted() => Array.TrueForAll(_tasks, task => task.CurrentProgress >= task.TargetProgress);

    public void TryAddProgress(int id, int count)
    {
        foreach (var task in _tasks)
            if (task.Id == id) TryAddProgress(task, count);
    }

    public void Complete()
    {
        foreach (var task in _tasks) task.Complete();
    }

    public QuestData Serialize() => new()
    {
        ID = Entity.Id,
        Tasks = [.. _tasks.Select(task => new TaskData { ID = task.Id, Progress = task.CurrentProgress })],
    };

    public void Deserialize(QuestData data)
    {
        foreach (var saved in data.Tasks ?? [])
            foreach (var task in _tasks.Where(task => task.Id == saved.ID)) task.LoadProgress(saved.Progress);
    }

    public virtual void Activate() { }
    public virtual void Subscribe() { }
    public virtual void Unsubscribe() { }

    public void Dispose()
    {
        OnTaskChanged = null;
        OnProgressChanged = null;
        OnCompleted = null;
        foreach (var task in _tasks) task.Dispose();
        _tasks = [];
    }

    protected void TryAddProgress(IGameTask task, int count)
    {
        if (!IsCompleted()) task.AddProgress(count);
    }

    /// <summary>Raises the progress of a task to this value, but never lowers it.</summary>
    protected void TryRaiseProgress(IGameTask task, int progress) => TryAddProgress(task, Math.Max(0, progress - task.CurrentProgress));

    /// <summary>Adds progress to each task whose group contains the entity.</summary>
    protected void AddToGroups(Entity entity, int count = 1)
    {
        foreach (var task in _tasks)
            if (task.Item.GetGroup().Contains(entity)) TryAddProgress(task, count);
    }

    /// <summary>Adds progress to each task that names the entity, or a group that contains it.</summary>
    protected void AddToGroupsAndItem(Entity entity, int count = 1)
    {
        AddToGroups(entity, count);
        TryAddProgress(entity.Id, count);
    }

    /// <summary>Logs each task without a group. Some kinds of quests count only groups, so such a task could never be done.</summary>
    protected void ReportTasksWithoutGroup()
    {
        foreach (var task in _tasks)
            if (!task.Item.HasBehaviour<ItemsGroup>()) Log.Error($"Incorrect Quest: {Entity.Id}");
    }

    void Relay(IGameTask task)
    {
        OnTaskChanged.CallEach(task);
        OnProgressChanged.CallEach(this);
        if (IsCompleted()) OnCompleted.CallEach(this);
    }
}

public static class GameQuestExtensions
{
    /// <summary>Counts what the player already has, and from now on what happens. This may complete the quest at once.</summary>
    public static void Begin(this IGameQuest quest)
    {
        quest.Activate();
        quest.Subscribe();
    }

    /// <summary>
    /// Finds the key of a small picture of what the first task counts. Destinations have no small picture, so an aircraft stands for them.
    /// </summary>
    public static string GetIconKey(this IGameQuest quest) => quest.Tasks.FirstOrDefault()?.Item switch
    {
        null => "menu_quests",
        var item when item.HasTag(GameConst.FLIGHT_TAG_ID) => "thing_aircraft",
        var item => item.GetSpriteResourceName(),
    };
}
