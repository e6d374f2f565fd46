namespace Ostrevia.Game;

/// <summary>The services that all owners of quests need.</summary>
public sealed record QuestTools(
    IDb Db,
    IGameQuestFactory Factory,
    QuestPayer Payer,
    IRedirectSystem Redirects,
    IQuestAnalyticEventDispatcher Analytics,
    QuestsStorageV1 Storage);

/// <summary>Holds quests of a live event, apart from the player's own quests. The quest system creates, saves and removes the holder.</summary>
/// <param name="id">the id of the chain, pool or container; it is part of each report to the analytics</param>
public abstract class QuestHolder(int id, QuestTools tools)
{
    public int Id => id;

    /// <summary>The quests that the holder has at present. Reading them starts no new quest.</summary>
    public abstract IEnumerable<IGameQuest> HeldQuests { get; }

    protected QuestTools Tools => tools;

    /// <summary>The ids of the quests that the player has claimed.</summary>
    protected List<int> CompletedQuests { get; } = [];

    /// <summary>Ends the remaining quests when the live event is over. They stop counting, and no listener is told of them.</summary>
    public void Abandon()
    {
        foreach (var quest in HeldQuests) quest.Unsubscribe();
    }

    protected IGameQuest? Start(Entity entity)
    {
        if (Make(entity) is not { } quest) return null;
        tools.Storage.SetDirty();
        tools.Analytics.EventQuestActivatedDispatch(quest, id);
        return quest;
    }

    /// <summary>Restores a saved quest. Null when the record is empty, or when the game no longer has this quest.</summary>
    protected IGameQuest? Restore(QuestData saved)
    {
        var quest = saved.ID != 0 && tools.Db.GetEntitiesById(saved.ID) is { } entity ? Make(entity) : null;
        quest?.Deserialize(saved);
        return quest;
    }

    protected virtual IGameQuest? Make(Entity entity)
    {
        if (tools.Factory.CreateQuest(entity) is not { } quest) return null;
        quest.OnProgressChanged += _ => tools.Storage.SetDirty();
        quest.Begin();
        return quest;
    }

    protected void ShowTheWay(IGameQuest? quest)
    {
        if (quest is null) return;
        tools.Redirects.RedirectQuest(quest.QuestBehaviour);
        tools.Analytics.EventQuestStartedDispatch(quest, id);
    }

    /// <summary>Notes a paid quest as claimed. The caller then has to call <c>Dispose</c> on the quest.</summary>
    protected void Retire(IGameQuest quest)
    {
        tools.Analytics.EventQuestRemovedDispatch(quest, id);
        quest.Unsubscribe();
        CompletedQuests.Add(quest.Entity.Id);
        tools.Storage.SetDirty();
    }
}
