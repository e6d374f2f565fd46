/*
 * Claims the first gift on the main screen that calls the player and is in sight, and waits for
 * its reward scene. A chain of rewards has its own window, where FindClaim scrolls to the first
 * ready reward. The scene is not closed here.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Takes gifts that say "Ready" on the main screen, doubled by a video where one is offered.</summary>
public sealed class TakingGifts(Player player) : Habit(player)
{
    public override bool TryAct()
    {
        var card = All<OfferView>(Player.Hud).Find(card => card.Widget is OfferGiftComponent { CallsPlayer.Value: true } && Game.Hands.Sees(card));
        if (card?.Widget is not OfferComponent { Offer.OfferEntity: var gift } component) return false;

        var claim = component is OfferRewardsChainComponent
            ? FindClaim(Player.Open<RetentionBoxWindow>(card.Button))
            : Player.Open<OfferRetentionWindow>(card.Button).ClaimButton;
        // A video puts the sponsor's window on top first, so either window proves the press. The
        // next line waits for the reward itself.
        Player.Press(claim, () => Game.TopWindow is SponsorWindow or RewardSceneWindow);
        Player.Window<RewardSceneWindow>();
        return Player.Did("gift", gift);
    }

    View FindClaim(RetentionBoxWindow window)
    {
        var ready = window.Rewards.Cards.FirstOrDefault(reward => reward.ClaimButton.IsOn) ?? throw Player.Stuck("No gift is ready");
        bool hasVideo = ready.AdButton.IsOn && Get<IADSButtonProvider>().GetState(AdvPlace.RetentionReward) is ADSButtonState.Available;
        return Player.ScrollTo<View>(window.Scroll, () => hasVideo ? ready.AdButton : ready.ClaimButton);
    }
}
