namespace Ostrevia.Game;

/// <summary>Tells the player which rewards he can collect: those of ranks, collections and reward chains.</summary>
public sealed class RewardNotificationSender(
    NotificationDesk desk, IRoadmapService roadmap, ICollectionsService collections, IRewardChainService chains, ITimeService time, ProfileIdV1 profile)
{
    public void Listen()
    {
        roadmap.OnAchievementCompleted += _ => desk.AddDeed<AchievementNotification>();
        ListenToChains();
        collections.OnCollectionReadyToClaim += collection =>
        {
            if (profile.CollectionsTutorialFinished) desk.AddDeed<CollectionNotification>(collection);
        };
    }

    /// <summary>
    /// Announces rewards of chains. A notification that was not shown yet is removed when its reward was claimed, or when its chain has gone.
    /// </summary>
    void ListenToChains()
    {
        chains.OnChainChanged += chain =>
        {
            // This event is raised again after each start of the game. Rewards that were ready before the latest pause or quit have already
            // been announced.
            if (chain.CurrentRewardTime >= time.PauseStartTime) desk.Add<RewardChainInGameNotification>(chain);
        };
        chains.OnChainAdded += chain => chain.OnCurrentRewardChange += () => TakeBack(chain);
        chains.OnChainRemoved += TakeBack;

        void TakeBack(IRewardChain chain) => desk.TakeBack(queued => (queued as RewardChainInGameNotification)?.Chain == chain);
    }
}
