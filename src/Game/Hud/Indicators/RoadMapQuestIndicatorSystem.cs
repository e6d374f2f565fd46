namespace Ostrevia.Game;

/// <summary>A gift on each task of the next rank that gets done, and on the profile's button, until the player has seen it there.</summary>
public sealed class RoadMapQuestIndicatorSystem(IIndicatorSystem indicators, IIndicatorChains chains, IRoadmapService roadmap, GameState state)
{
    readonly IDynamicChain _chain = chains.AddAnyActive("Game Quest Chain", [], IndicatorID.Profile);

    public void Activate()
    {
        roadmap.OnTargetAchievementChanged += Follow;
        roadmap.OnAchievementClaimed += Forget;
    }

    void Follow(RoadmapAchievement rank)
    {
        foreach (var task in rank.RoadmapTasks)
        {
            _chain.AddSource(IndicatorID.ForQuest(task));
            task.OnCompleted += OnCompleted;
            if (task.IsCompleted()) OnCompleted(task);
        }
    }

    void Forget(RoadmapAchievement rank)
    {
        foreach (var task in rank.RoadmapTasks)
        {
            task.OnCompleted -= OnCompleted;
            _chain.RemoveSource(IndicatorID.ForQuest(task));
            indicators.Destroy(IndicatorID.ForQuest(task));
        }
    }

    /// <summary>What is found done while the game loads is no news.</summary>
    void OnCompleted(IGameQuest task)
    {
        if (state.Loaded) indicators.Raise(IndicatorID.ForQuest(task), IndicatorType.GiftIndicator);
    }
}
