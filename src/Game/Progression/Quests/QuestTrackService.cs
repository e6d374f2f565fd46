namespace Ostrevia.Game;

/// <summary>Keeps the list of quests beside the city in step with the quest system. It loads before the quests, and hears each arrive.</summary>
public sealed class QuestTrackService(IQuestSystem quests, QuestMiniListModel model) : IShouldInitializeOnGameLoad, IActivatable
{
    public bool IsActive { get; private set; }

    /// <summary>The rows, from the top down.</summary>
    public IReadOnlyList<QuestMiniModel> QuestModels => model.Collection.CollectionElements;

    public QuestMiniListModel GetModel() => model;

    public Task<LoadingState> Load()
    {
        Activate();
        return Task.FromResult(LoadingState.Loaded);
    }

    public void Activate()
    {
        if (IsActive) return;
        IsActive = true;
        foreach (var quest in quests.GetPlayerActiveQuests()) model.AddQuest(quest);
        quests.OnQuestCreated += model.AddQuest;
        quests.OnQuestRemoved += model.RemoveQuest;
        quests.OnQuestProgressChanged += model.UpdateQuest;
    }

    public void Deactivate()
    {
        IsActive = false;
        model.Collection.Clear();
        quests.OnQuestCreated -= model.AddQuest;
        quests.OnQuestRemoved -= model.RemoveQuest;
        quests.OnQuestProgressChanged -= model.UpdateQuest;
    }
}

public static class QuestTrackerInstaller
{
    public static void AddQuestTracker(this ServicesSystem services)
    {
        services.Add(services.New<ClaimQuestion>());
        services.AddToLoadSequence(services.Add(services.New<QuestTrackService>(services.New<QuestMiniListModel>())));
    }
}
