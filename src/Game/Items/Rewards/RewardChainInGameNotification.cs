/*
 * Ties a notification to the chain's current reward at construction; its callback sends a window
 * message with the chain's id.
 */
namespace Ostrevia.Game;

public sealed class RewardChainInGameNotification(IRewardChain chain, ILocalizationService texts, IMessageService messages)
    : Notification(chain.GetReward(chain.CurrentReward)?.Reward, "text_notification_bp_reward_unlocked", null, texts, () =>
        messages.SendMessage(new RetentionBoxIdWindowMessage(chain.Id)))
{
    public IRewardChain Chain { get; } = chain;
}
