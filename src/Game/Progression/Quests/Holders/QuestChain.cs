namespace Ostrevia.Game;

/// <summary>Quests that the player gets one after the other, each only once.</summary>
public sealed class QuestChain(Entity entity, PlotMetaBeh plot, QuestTools tools) : QuestHolder(entity.Id, tools)
{
    IGameQuest? _activeQuest;

    public event Action? ActiveQuestChanged;

    /// <summary>Raised when the player has claimed the active quest.</summary>
    public event Action<IGameQuest>? ActiveQuestRemoved;

    public Entity Entity => entity;
    public override IEnumerable<IGameQuest> HeldQuests => _activeQuest is null ? [] : [_activeQuest];

    /// <summary>Returns the active quest. When there is none, the next quest starts. Null when no quest is left.</summary>
    public IGameQuest? GetActiveQuest()
    {
        if (_activeQuest is not null) return _activeQuest;
        foreach (var item in plot.Items.Where(item => !CompletedQuests.Contains(item.GameItem.Id)))
        {
            _activeQuest = Start(item.GameItem);
            if (_activeQuest is null) continue;
            ActiveQuestChanged.CallEach();
            break;
        }

        return _activeQuest;
    }

    public void Redirect() => ShowTheWay(_activeQuest);

    public void ClaimDrop(Button? button)
    {
        if (_activeQuest is not { } quest || !quest.IsCompleted()) return;
        Tools.Payer.Pay(quest, button);
        Retire(quest);
        ActiveQuestRemoved.CallEach(quest);
        quest.Dispose();
        _activeQuest = null;
    }

    public QuestsChainData Serialize() => new()
    {
        QuestsChainId = Id,
        ActiveQuest = _activeQuest?.Serialize() ?? default,
        CompletedQuests = [.. CompletedQuests],
    };

    public void Deserialize(QuestsChainData data)
    {
        _activeQuest = Restore(data.ActiveQuest);
        CompletedQuests.AddRange(data.CompletedQuests);
    }
}
