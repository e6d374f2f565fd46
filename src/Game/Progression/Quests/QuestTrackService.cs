namespace Ostrevia.Game;

/// <summary>
/// Keeps the list of quests on the main screen up to date. This service loads before the quests, so that it hears of each of them.
/// </summary>
public sealed class QuestTrackService(IQuestSystem quests, QuestMiniListModel model) : IShouldInitializeOnGameLoad, IActivatable
{
    public bool IsActive { get; private set; }

    /// <summary>The rows, from top to bottom.</summary>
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
        services.AddToLoadSequence(services.Add(services.New<QuestTrackService>(services.New<QuestMiniListModel>())));
    }
}
