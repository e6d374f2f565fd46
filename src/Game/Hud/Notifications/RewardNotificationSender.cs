namespace Ostrevia.Game;

/// <summary>Tells which rewards wait: of ranks, collections and chains.</summary>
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

    /// <summary>A notification that still waits is taken back when its reward has been claimed, or has gone with its chain.</summary>
    void ListenToChains()
    {
        chains.OnChainChanged += chain =>
        {
            // What was ready before the player left has been announced then.
            if (chain.CurrentRewardTime >= time.PauseStartTime) desk.Add<RewardChainInGameNotification>(chain);
        };
        chains.OnChainAdded += chain => chain.OnCurrentRewardChange += () => TakeBack(chain);
        chains.OnChainRemoved += TakeBack;

        void TakeBack(IRewardChain chain) => desk.TakeBack(queued => (queued as RewardChainInGameNotification)?.Chain == chain);
    }
}
