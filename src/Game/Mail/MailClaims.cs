using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Accepts what lies in the mail at its source, pays it, and saves at once: what was accepted never comes again. One claim runs at a
/// time, also when the window is closed and opened meanwhile: a second one for the same gifts would pay twice.
/// </summary>
public sealed class MailClaims(
    IFriendsSystem friends,
    ITechnicalMessagesController technicalMessages,
    IRatingSystem ratings,
    IPlayerLoyaltyController loyalty,
    IDropSystem drops,
    IDropViewService dropViews,
    IGameLogic gameLogic)
{
    bool _isBusy;

    /// <param name="button">the point of the screen from which the gift's item flies</param>
    public void Claim(GiftInfo gift, ObservableBool isWaiting, Vector2 button) => Run(isWaiting, done => friends.AcceptGift(gift, done), () =>
        dropViews.WindowDrop(button, drops.Receive(RollGifts(1).ConvertToListItem(), new ClaimGiftFromFriendContent()).ConvertToListDropInfo()));

    public void Claim(TechnicalMessageInfo message, ObservableBool isWaiting) =>
        Run(isWaiting, done => technicalMessages.AcceptTechnicalMessage(message, done), () => Celebrate(message.Items, new ClaimTechnicalMessageContent()));

    public void Claim(RatingRewardInfo reward, ObservableBool isWaiting) =>
        Run(isWaiting, done => ratings.AcceptRatingReward(reward, done), () => Celebrate(reward.Items.ConvertToListDropItem(), new RatingRewardContent()));

    public void ClaimAllGifts(ObservableBool isWaiting)
    {
        var gifts = friends.GiftsData.GetFilteredGifts();
        Run(isWaiting, done => friends.AcceptAllGifts(gifts, done), () => Celebrate(RollGifts(gifts.Count), new ClaimGiftFromFriendContent()));
    }

    void Run(ObservableBool isWaiting, Action<Action<bool>> accept, Action pay)
    {
        if (_isBusy) return;
        _isBusy = true;
        isWaiting.Value = true;
        accept(isAccepted =>
        {
            _isBusy = false;
            isWaiting.Value = false;
            if (!isAccepted) return;
            pay();
            gameLogic.SaveGame();
        });
    }

    /// <summary>What a gift holds depends on the loyalty of its receiver, not on its sender.</summary>
    List<DropItem> RollGifts(int count) =>
        Enumerable.Range(0, count).Select(_ => loyalty.GetDropByLoyaltyLevel(loyalty.CurrentLoyaltyLevel)).OfType<DropItem>().GetAccumulatedDrop();

    void Celebrate(IReadOnlyList<DropItem> items, IFlowContext context) => drops.Celebrate(new(items), context);
}
