namespace Ostrevia.Game;

/// <summary>Steps that lead to friends.</summary>
public sealed class FriendSteps(IFriendsSystem friends, IMessageService messages, ILocalizationService texts)
{
    const string AnalyticWindowName = "send_gift_redirect";

    /// <summary>Opens the friends window, from which the player can visit friends' cities.</summary>
    public void ShowFriends() => messages.SendMessage(new OpenFriendWindowMessage());

    /// <summary>Leads to a friend to whom the player can send a gift, or tells him why there is none.</summary>
    public void SendGift()
    {
        if (!friends.FriendsData.GetRealFriends().Any()) OfferToFindFriends("text_friend_no_friends");
        else if (friends.GiftsData.FreeGiftsAmount == 0) messages.SendMessage(new OkPopupKeyMessage("text_friend_no_gifts", AnalyticWindowName));
        else if (friends.TryFindFriendWithoutGift(out var friend)) messages.SendMessage(new OpenFriendWindowOnFriendMessage(friend));
        else OfferToFindFriends("text_no_friends_for_gift");
    }

    void OfferToFindFriends(string key) => messages.SendMessage(new TwoButtonsAttentionPopupMessage(
        texts.Localize(key),
        new(texts.Localize(GameConst.BTN_SHOW_ME), () => messages.SendMessage(new OpenFriendWindowMessage(FriendWindowTab.Find))),
        new(),
        AnalyticWindowName));
}
