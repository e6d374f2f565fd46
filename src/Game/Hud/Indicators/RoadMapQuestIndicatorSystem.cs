namespace Ostrevia.Game;

/// <summary>
/// Shows a dot on each finished task of the next rank, and on the button of the profile, until the player has seen the task. When he can claim
/// the rank itself, that button shows a gift instead of the dot.
/// </summary>
public sealed class RoadMapQuestIndicatorSystem(IIndicatorSystem indicators, IIndicatorChains chains, IRoadmapService roadmap, GameState state)
{
    readonly IDynamicChain _chain = chains.AddAnyActive("Game Quest Chain", [], IndicatorID.Profile);

    public void Activate()
    {
        roadmap.OnTargetAchievementChanged += Follow;
        roadmap.OnAchievementClaimed += Forget;
        roadmap.OnAchievementCompleted += rank => indicators.Raise(IndicatorID.ForQuest(rank.Entity), IndicatorType.GiftIndicator);
    }

    void Follow(RoadmapAchievement rank)
    {
        _chain.AddSource(IndicatorID.ForQuest(rank.Entity));
        foreach (var task in rank.RoadmapTasks)
        {
            _chain.AddSource(IndicatorID.ForQuest(task.Entity));
            task.OnCompleted += OnCompleted;
            if (task.IsCompleted()) OnCompleted(task);
        }
    }

    void Forget(RoadmapAchievement rank)
    {
        Forget(rank.Entity);
        foreach (var task in rank.RoadmapTasks)
        {
            task.OnCompleted -= OnCompleted;
            Forget(task.Entity);
        }
    }

    void Forget(Entity goal)
    {
        _chain.RemoveSource(IndicatorID.ForQuest(goal));
        indicators.Destroy(IndicatorID.ForQuest(goal));
    }

    /// <summary>Marks a finished task. A task that was already finished when the game loaded is not marked.</summary>
    void OnCompleted(IGameQuest task)
    {
        if (state.Loaded) indicators.Raise(IndicatorID.ForQuest(task.Entity));
    }
}
