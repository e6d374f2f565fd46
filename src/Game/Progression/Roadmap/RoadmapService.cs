namespace Ostrevia.Game;

/// <summary>The player's career: one rank at a time is the target, and is claimed when its tasks are done.</summary>
public interface IRoadmapService
{
    /// <summary>Reaches those who were listening when the rank became the target.</summary>
    event Action<RoadmapAchievement> OnAchievementCompleted;

    /// <summary>The reward is paid; the rank is still the target.</summary>
    event Action<RoadmapAchievement> OnAchievementClaimed;

    /// <summary>Also while the game loads; not after the last rank.</summary>
    event Action<RoadmapAchievement> OnTargetAchievementChanged;

    IReadOnlyList<RoadmapAchievement> AllAchievements { get; }
    RoadmapAchievement? LastReceivedAchievement { get; }

    /// <summary>Null once every rank is claimed.</summary>
    RoadmapAchievement? TargetAchievement { get; }

    /// <summary>Nothing happens unless its tasks are done.</summary>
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
    public RoadmapAchievement? LastReceivedAchievement { get; private set; }
    public RoadmapAchievement? TargetAchievement { get; private set; }

    public void ClaimTargetAchievement()
    {
        if (TargetAchievement is not { IsCompleted: true } rank) return;
        ClaimDrop(rank);
        OnAchievementClaimed.CallEach(rank);
        rank.Deactivate();
        LastReceivedAchievement = rank;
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
        LastReceivedAchievement = _achievements.ElementAtOrDefault(received);
        foreach (var rank in _achievements.Take(received + 1)) rank.SetReached();
        CreateTargetAchievement();
        LoadTargetAchievement();
        UpdateStatus();
        return Task.FromResult(LoadingState.Loaded);
    }

    public Task Serialize()
    {
        // Until the ranks are built, the storage holds the only progress there is.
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
        if (TargetAchievement is not null) OnTargetAchievementChanged.CallEach(TargetAchievement);

        // Also after the last rank: the main screen changes its badge by this.
        data.TargetAchievementChanged();
        TargetAchievement?.Activate(OnAchievementCompleted);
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
        drops.Celebrate(new(rank.Reward, IsGreat: true), new RoadmapContext());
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
