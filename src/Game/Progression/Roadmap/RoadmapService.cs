namespace Ostrevia.Game;

/// <summary>The player's career. One rank at a time is the target, and the player can claim it when its tasks are done.</summary>
public interface IRoadmapService
{
    /// <summary>
    /// Raised when all tasks of the target are done. A listener hears only of ranks that have become the target after the listener was added.
    /// </summary>
    event Action<RoadmapAchievement> OnAchievementCompleted;

    /// <summary>Raised when the reward was paid. The rank is still the target at this moment.</summary>
    event Action<RoadmapAchievement> OnAchievementClaimed;

    /// <summary>Raised when another rank has become the target, also while the game loads. It is not raised after the last rank.</summary>
    event Action<RoadmapAchievement> OnTargetAchievementChanged;

    IReadOnlyList<RoadmapAchievement> AllAchievements { get; }
    RoadmapAchievement? LastReceivedAchievement { get; }

    /// <summary>The rank that the player has to reach next. Null when all were claimed.</summary>
    RoadmapAchievement? TargetAchievement { get; }

    /// <summary>Pays the reward of the target. Nothing happens unless its tasks are done.</summary>
    void ClaimTargetAchievement();
}

public sealed class RoadmapService(
    RoadmapStorageV1 storage,
    IRoadmapServiceData data,
    IGameQuestFactory questFactory,
    IDropSystem drops,
    IPlayerData player) : IRoadmapService, ISaver, IShouldInitializeOnGameLoad
{
    readonly List<RoadmapAchievement> _achievements = [];

    public event Action<RoadmapAchievement>? OnAchievementCompleted;
    public event Action<RoadmapAchievement>? OnAchievementClaimed;
    public event Action<RoadmapAchievement>? OnTargetAchievementChanged;

    public IReadOnlyList<RoadmapAchievement> AllAchievements => _achievements;
    public RoadmapAchievement? LastReceivedAchievement => _achievements.FindLast(rank => rank.State is RoadmapAchievementState.Reached);
    public RoadmapAchievement? TargetAchievement { get; private set; }

    public void ClaimTargetAchievement()
    {
        if (TargetAchievement is not { IsCompleted: true } rank) return;
        ClaimDrop(rank);
        OnAchievementClaimed.CallEach(rank);
        rank.Deactivate();
        storage.LastReceivedAchievementId = rank.Entity.Id;
        storage.SetDirty();
        CreateTargetAchievement();
        UpdateStatus();
    }

    public int GetPriority() => LoadOrder.Buildings;

    public Task<LoadingState> Load()
    {
        FillAchievements();
        int received = _achievements.FindIndex(rank => rank.Entity.Id == storage.LastReceivedAchievementId);
        foreach (var rank in _achievements.Take(received + 1)) rank.SetReached();
        CreateTargetAchievement();
        LoadTargetAchievement();
        UpdateStatus();
        return Task.FromResult(LoadingState.Loaded);
    }

    public Task Serialize()
    {
        // Before the ranks have been created, only the save knows the progress, so the save must not be overwritten.
        if (_achievements.Count == 0) return Task.CompletedTask;
        storage.TargetRoadmapTasks = [.. (TargetAchievement?.RoadmapTasks ?? []).Select(task => task.Serialize())];
        storage.SetDirty();
        return Task.CompletedTask;
    }

    void FillAchievements()
    {
        foreach (var (index, entity) in data.AllAchievements.Index().Skip(1))
        {
            var rank = new RoadmapAchievement(entity, questFactory, data.GetRibbonColor(index), (AchievementType)index);
            rank.OnProgressChanged += storage.SetDirty;
            _achievements.Add(rank);
        }
    }

    void CreateTargetAchievement()
    {
        TargetAchievement = _achievements.Find(rank => rank.State is RoadmapAchievementState.Unreached);
        if (TargetAchievement is not { } target) return;
        OnTargetAchievementChanged.CallEach(target);
        data.TargetAchievementChanged();
        target.Activate(OnAchievementCompleted);
    }

    void LoadTargetAchievement()
    {
        if (TargetAchievement is not { } target) return;
        foreach (var task in target.RoadmapTasks)
        {
            int saved = storage.TargetRoadmapTasks.FindIndex(quest => quest.ID == task.Entity.Id);
            if (saved >= 0) task.Deserialize(storage.TargetRoadmapTasks[saved]);
        }

        target.CheckAllQuestsCompleted();
    }

    void ClaimDrop(RoadmapAchievement rank)
    {
        if (rank.TitleItem is { } title) drops.Receive([new InventoryItem(title, 1)], new RoadmapContext());
        drops.Celebrate(new(rank.Reward), new RoadmapContext());
    }

    void UpdateStatus()
    {
        int status = (int)data.GetAchievementTypeByEntityId(storage.LastReceivedAchievementId);
        if (status != player.UserStatus) player.SetStatus(status);
    }
}

public static class RoadmapServiceRegister
{
    public static void AddRoadmapService(this ServicesSystem services)
    {
        var roadmap = services.Add<IRoadmapService, RoadmapService>();
        services.AddToLoadSequence(roadmap);
        services.AddSaver(SaveStep.Roadmap, roadmap);
    }
}
