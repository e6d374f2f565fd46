namespace Ostrevia.Game;

/// <summary>
/// The quests of a live event that open day by day. All quests of a day start together, so several may be active at the same time.
/// </summary>
public sealed class QuestContainer(int containerId, QuestTools tools) : QuestHolder(containerId, tools)
{
    readonly List<IGameQuest> _activeQuests = [];

    /// <summary>Raised when a quest becomes complete, but not for a quest that is complete as soon as it starts.</summary>
    public event Action<IGameQuest>? OnQuestCompleted;

    /// <summary>Raised when the reward of a quest has been paid, after <see cref="OnQuestRemoved"/>.</summary>
    public event Action<IGameQuest>? OnQuestRewardClaimed;

    public event Action? OnQuestRemoved;

    public int ContainerId => Id;
    public override IEnumerable<IGameQuest> HeldQuests => _activeQuests;

    /// <summary>Starts quests. The caller leaves out quests that are active or were claimed.</summary>
    public void StartQuests(IEnumerable<Entity> quests)
    {
        foreach (var entity in quests) Start(entity);
    }

    public IReadOnlyList<IGameQuest> GetActiveQuests() => _activeQuests;
    public IReadOnlyList<int> GetCompletedQuests() => CompletedQuests;

    public void Redirect(IGameQuest? quest) => ShowTheWay(quest);

    public void ClaimDrop(Button? button, IGameQuest quest) => Claim(quest, () => Tools.Payer.Pay(quest, button));

    public void ClaimDrop(View? from, View to, IGameQuest quest) => Claim(quest, () => Tools.Payer.Pay(quest, from, to));

    /// <summary>Pays all rewards that the player has earned and not claimed. Called at the end of the event.</summary>
    public void CollectCompletedQuests()
    {
        foreach (var quest in _activeQuests.AsReverse().ToArray()) ClaimDrop(null, quest);
    }

    public QuestContainerData Serialize() => new()
    {
        ContainerId = Id,
        ActiveQuests = _activeQuests.ConvertAll(quest => quest.Serialize()),
        CompletedQuests = [.. CompletedQuests],
    };

    public void Deserialize(QuestContainerData data)
    {
        CompletedQuests.AddRange(data.CompletedQuests);
        foreach (var saved in data.ActiveQuests) Restore(saved);
    }

    protected override IGameQuest? Make(Entity entity)
    {
        if (base.Make(entity) is not { } quest) return null;
        quest.OnCompleted += _ => OnQuestCompleted.CallEach(quest);
        _activeQuests.Add(quest);
        return quest;
    }

    void Claim(IGameQuest quest, Action pay)
    {
        if (!_activeQuests.Contains(quest) || !quest.IsCompleted()) return;
        pay();
        _activeQuests.Remove(quest);
        Retire(quest);
        quest.Dispose();
        OnQuestRemoved.CallEach();
        OnQuestRewardClaimed.CallEach(quest);
    }
}
