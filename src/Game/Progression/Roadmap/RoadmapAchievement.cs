namespace Ostrevia.Game;

public enum RoadmapAchievementState { Unreached, Current, Reached }

/// <summary>A rank of the career. Its tasks count only while the rank is the next one to be reached.</summary>
public sealed class RoadmapAchievement
{
    readonly List<IGameQuest> _tasks = [];
    Action<RoadmapAchievement>? _onCompleted;
    bool _readyToClaim;

    public RoadmapAchievement(Entity entity, IGameQuestFactory factory, Colour ribbonColor, AchievementType type)
    {
        Entity = entity;
        RibbonColor = ribbonColor;
        Type = type;
        if (entity.Get<Drop>() is not { } drop)
        {
            Log.Error($"error RoadmapAchievement Drop == null entityID:{entity.Id}");
            return;
        }

        TitleItem = drop.Items.Find(IsTitle)?.GameItem;
        Reward = drop.Items.FindAll(item => !IsTitle(item));
        foreach (var task in entity.GetGroup())
        {
            if (factory.CreateQuest(task) is { } quest) _tasks.Add(quest);
            else Log.Error($"error RoadmapAchievement entityID:{entity.Id}");
        }
    }

    /// <summary>Raised when the progress of a task has changed.</summary>
    public event Action? OnProgressChanged;

    public Entity Entity { get; }
    public AchievementType Type { get; }
    public Colour RibbonColor { get; }
    public RoadmapAchievementState State { get; private set; }
    public IReadOnlyList<IGameQuest> RoadmapTasks => _tasks;

    /// <summary>The item that stands for the title. The player gets this item with the rank, but only sees its name.</summary>
    public Entity? TitleItem { get; }

    /// <summary>The key of the title's text.</summary>
    public string? Title => TitleItem?.NameKey();

    /// <summary>The reward that the card shows and the player gets, apart from the title.</summary>
    public IReadOnlyList<DropItem> Reward { get; } = [];

    public bool IsCompleted => _tasks.TrueForAll(task => task.IsCompleted());

    /// <param name="onCompleted">is called when all tasks are done, perhaps already during this call, but never a second time</param>
    public void Activate(Action<RoadmapAchievement>? onCompleted)
    {
        State = RoadmapAchievementState.Current;
        foreach (var task in _tasks)
        {
            task.Begin();
            task.OnProgressChanged += OnQuestProgressChanged;
            task.OnCompleted += OnQuestCompleted;
        }

        _onCompleted = onCompleted;
        CheckAllQuestsCompleted();
    }

    public void Deactivate()
    {
        SetReached();
        foreach (var task in _tasks)
        {
            task.Unsubscribe();
            task.OnProgressChanged -= OnQuestProgressChanged;
            task.OnCompleted -= OnQuestCompleted;
        }

        _onCompleted = null;
    }

    public void SetReached() => State = RoadmapAchievementState.Reached;

    public void CheckAllQuestsCompleted()
    {
        if (_readyToClaim || !IsCompleted) return;
        _readyToClaim = true;
        _onCompleted.CallEach(this);
    }

    static bool IsTitle(DropItem item) => item.GameItem.HasTag(GameConst.TITLE_TAG_ID);

    void OnQuestProgressChanged(IGameQuest quest) => OnProgressChanged.CallEach();

    void OnQuestCompleted(IGameQuest quest) => CheckAllQuestsCompleted();
}
