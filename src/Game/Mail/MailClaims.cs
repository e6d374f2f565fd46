using System.Numerics;

namespace Ostrevia.Game;

/// <summary>
/// Claims what lies in the mail. The service from which a gift, letter or prize comes has to accept the claim, and then the player is paid.
/// </summary>
public sealed class MailClaims(
    ClaimNotes notes,
    IFriendsSystem friends,
    ITechnicalMessagesController technicalMessages,
    IRatingSystem ratings,
    IPlayerLoyaltyController loyalty,
    IDropSystem drops,
    IDropViewService dropViews)
{
    public void Claim(GiftInfo gift, ObservableBool isWaiting, Vector2 button)
    {
        var items = RollGifts(1);
        notes.Run(isWaiting, NoteGifts([gift], items), done => friends.AcceptGift(gift, done), () =>
            dropViews.WindowDrop(button, drops.Receive(items.ConvertToListItem(), new ClaimGiftFromFriendContent()).ConvertToListDropInfo()));
    }

    public void Claim(TechnicalMessageInfo message, ObservableBool isWaiting) => notes.Run(
        isWaiting,
        new() { Letter = message.Id, Items = Note(message.Items) },
        done => technicalMessages.AcceptTechnicalMessage(message, done),
        () => drops.Celebrate(new(message.Items), new ClaimTechnicalMessageContent()));

    /// <summary>Pays a prize. No server has to accept this, so the player can claim a prize even while another claim is running.</summary>
    public void Claim(RatingRewardInfo reward) => ratings.AcceptRatingReward(reward, isAccepted =>
    {
        if (isAccepted) drops.Celebrate(new(reward.Items.ConvertToListDropItem()), new RatingRewardContent());
    });

    public void ClaimAllGifts(ObservableBool isWaiting)
    {
        var gifts = friends.GiftsData.GetFilteredGifts();
        var sent = gifts.FindAll(IsOfServer);
        var items = RollGifts(sent.Count);
        var own = RollGifts(gifts.Count - sent.Count);
        notes.Run(isWaiting, NoteGifts(sent, items), done => friends.AcceptAllGifts(gifts, done), () =>
            drops.Celebrate(new(items.Concat(own).GetAccumulatedDrop()), new ClaimGiftFromFriendContent()));
    }

    /// <summary>
    /// Whether the server has to accept a gift. Only such a gift is noted before it is claimed. A gift from a built-in friend needs no note,
    /// since it is marked as accepted in the same save that contains its payment.
    /// </summary>
    static bool IsOfServer(GiftInfo gift) => gift.Id != 0;

    static MailClaimData? NoteGifts(List<GiftInfo> gifts, List<DropItem> items) =>
        gifts.Exists(IsOfServer) ? new() { Gifts = gifts.ConvertAll(gift => gift.Id), Items = Note(items) } : null;

    static List<InventoryItemData> Note(IEnumerable<DropItem> items) =>
        [.. items.Select(item => new InventoryItemData { ID = item.GameItem.Id, Count = item.Count })];

    /// <summary>Rolls the contents of gifts. They depend on the loyalty of the player who receives them.</summary>
    List<DropItem> RollGifts(int count) =>
        Enumerable.Range(0, count).Select(_ => loyalty.GetDropByLoyaltyLevel(loyalty.CurrentLoyaltyLevel)).OfType<DropItem>().GetAccumulatedDrop();
}
