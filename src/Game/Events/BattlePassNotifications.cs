namespace Ostrevia.Game;

/// <summary>Says that rewards of a pass can be collected.</summary>
public sealed class BattlePassNotification(IBattlePass pass, IEventsService events, ILocalizationService texts, IMessageService messages)
    : Notification(null, "text_notification_bp_reward_unlocked", null, texts, () => Open(pass, events, messages)), IPassNotification
{
    public IBattlePass BattlePass { get; } = pass;

    /// <summary>
    /// The picture of a reward from the first level that the player has not collected. If he has the premium track, a premium reward is
    /// preferred, and otherwise a free one. Empty when only repeated rewards are left.
    /// </summary>
    public override string NotificationIcon
    {
        get
        {
            var rewards = BattlePass.RewardGroups.FirstOrDefault(level => !BattlePass.IsRewardsCollected(level.SortNumber))?.Rewards ?? [];
            var shown = rewards.FirstOrDefault(reward => reward.Premium == BattlePass.HavePremium.Value) ?? rewards.FirstOrDefault();
            return shown?.GoodsGameItem.GetSpriteResourceName() ?? "";
        }
    }

    static void Open(IBattlePass pass, IEventsService events, IMessageService messages)
    {
        if (!pass.IsEventBattlePass) messages.SendMessage(new OpenBattlePassWindowMessage(pass.BattlePassEntity.Id));
        else events.ActiveEvents.Find(running => running.EventEntity == pass.BattlePassEntity)?.OpenWindow(EventWindowTab.BattlePass, messages);
    }
}

/// <summary>
/// Tells the player when he can collect rewards of a running pass. If he reaches another level before he collects them, he is told again.
/// </summary>
public sealed class BattlePassNotificationSender(
    IBattlePassService passes, IInGameNotificationsService notifications, Func<IBattlePass, BattlePassNotification> makeNotification, GameState state)
{
    readonly List<IZCBinder> _watches = [];

    public void Listen()
    {
        passes.OnBattlePassesChange += WatchPasses;
        WatchPasses();
    }

    void WatchPasses()
    {
        notifications.RemoveNotifications(queued => queued is BattlePassNotification news && !passes.BattlePasses.Contains(news.BattlePass));
        _watches.ForEach(watch => watch.Unbind());
        _watches.Clear();
        foreach (var pass in passes.BattlePasses)
        {
            _watches.Add(new ObservableBinder<bool>(pass.HaveNewRewards, _ => Notify(pass)));
            _watches.Add(new ObservableBinder<int>(pass.HighestRewardIndex, _ => Notify(pass)));
        }

        _watches.ForEach(watch => watch.Bind());
    }

    /// <summary>
    /// Removes an earlier notification of the pass if the player has not seen it yet, and sends a new one if he can collect rewards now.
    /// </summary>
    void Notify(IBattlePass pass)
    {
        notifications.RemoveNotifications(queued => queued is BattlePassNotification news && news.BattlePass == pass);
        if (pass.HaveNewRewards.Value && !state.IsRestoring) notifications.AddNotification(makeNotification(pass));
    }
}
