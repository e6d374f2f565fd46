/*
 * FillCards compares the cards on screen with a list of people, removes and adds only what
 * differs, and then computes the content of every card anew. The list starts in
 * GetFriendsDataForTab, and the caller may narrow it before handing it to FillCards. CreateCard
 * connects the buttons of a card once, while Describe runs again on each update, so whatever can
 * change must be read in Describe or at the moment of the tap. The builder keeps no state of its
 * own: friends, requests and gifts are read from the friends system each time.
 */
namespace Ostrevia.Game;

/// <summary>Decides who belongs on each tab of the friends window, what the cards show, and what their buttons do.</summary>
public sealed class FriendsCardBuilder(
    IFriendsSystem friends,
    IWindowQueueController windows,
    IVisitService visits,
    VisitStorageV1 visitStorage,
    IPlayerData player,
    IRoadmapServiceData ranks,
    ITimeService time,
    IMessageService messages,
    ILocalizationService texts)
{
    PlayerFriendsData Data => friends.FriendsData;

    /// <summary>
    /// False sorts before true, so the descending keys put favourites first, then default friends,
    /// and the last key moves sleeping friends to the end of their group. A sleeping favourite
    /// therefore still stands above an awake friend who is no favourite. The sort is stable, so
    /// equal people keep the order of the data. On the last tab all incoming requests come before
    /// the outgoing ones, which the headings in FillCards rely on.
    /// </summary>
    public IEnumerable<FriendInfo> GetFriendsDataForTab(FriendWindowTab tab) => tab switch
    {
        FriendWindowTab.Friends => Data.Friends
            .OrderByDescending(Data.HasFavouriteFriend)
            .ThenByDescending(friends.IsDefaultFriend)
            .ThenBy(friends.IsSleepingFriend),
        FriendWindowTab.Find => Data.RandomPeople.Where(person => !IsKnown(person) && !friends.IsSleepingFriend(person)),
        _ => [.. ByName(Data.FriendsRequestsToMe), .. ByName(Data.FriendsRequestsMy)],
    };

    /// <summary>
    /// Updates the cards. People who remain keep their places, and new people come at the end. Only on the tab with the requests, new people
    /// may change the order.
    /// </summary>
    public void FillCards(ObservableCollection<FriendCardModel> cards, List<FriendInfo> people, FriendWindowTab tab)
    {
        // On the tab with the requests, somebody new at the end could stand under the wrong heading, so all cards are created anew.
        if (tab is FriendWindowTab.Requests && !people.TrueForAll(HasCard)) cards.Clear();
        // The cards to remove are copied into a list first, because the collection must not change
        // while it is being enumerated.
        foreach (var gone in cards.CollectionElements.Where(card => !people.Holds(card.FriendInfo.Uid)).ToList()) cards.Remove(gone);
        // HasCard is asked for each person just before the card is added, so a uid that occurs
        // twice in the list gets only one card.
        foreach (var person in people.Where(person => !HasCard(person))) cards.Add(CreateCard(person, tab));

        // Holds the kinds that already have a heading. Add returns true only the first time, so
        // for Incoming, Incoming, Outgoing the first and the third card get one. This needs cards
        // of the same kind to stand together.
        HashSet<FriendCardKind> headed = [];
        foreach (var card in cards.CollectionElements)
        {
            var content = Describe(card.FriendInfo, tab);
            card.Content.Value = headed.Add(content.Kind) ? content with { Header = HeaderOf(content.Kind) } : content;
        }

        bool HasCard(FriendInfo person) => cards.CollectionElements.Any(card => card.FriendInfo.Uid == person.Uid);
    }

    /// <summary>
    /// The handlers hold on to this person for as long as the card lives, since a card that stays
    /// is not connected again.
    /// </summary>
    FriendCardModel CreateCard(FriendInfo person, FriendWindowTab tab)
    {
        var card = new FriendCardModel(person) { Content = { Value = Describe(person, tab) } };
        // The present state is read at the tap, so a second tap takes the heart away again.
        card.HeartButton.Setup(() => friends.SetFavouriteFriend(person, !Data.HasFavouriteFriend(person)));
        card.GiftButton.Setup(() => SendGift(card));
        card.RemoveButton.Setup(() => AskToRemove(person));
        card.RequestButton.Setup(() => friends.InviteFriend(person));
        card.DeleteRequestButton.Setup(() =>
            Ask("text_friend_request_delete_inquiry", person.ProfileData.PlainName, "my_friend_request_remove", () => friends.CancelMyRequestContact(person)));
        card.AcceptButton.Setup(() => friends.AcceptFriendRequest(person));
        card.DeclineButton.Setup(() => friends.DeclineFriendRequest(person));
        card.VisitFriendButton.Setup(() => messages.GoToFriend(person, windows));
        return card;
    }

    FriendCardContent Describe(FriendInfo person, FriendWindowTab tab)
    {
        bool isBuiltIn = friends.IsDefaultFriend(person);
        // The order of the checks matters. A friend is a friend on every tab, and on the Find tab
        // everybody else is a stranger, even after an invitation, which shows only in IsAsked.
        // Outgoing is what remains, without a check of its own.
        var kind = Data.IsFriend(person.Uid) ? FriendCardKind.Friend
            : tab is FriendWindowTab.Find ? FriendCardKind.Stranger
            : Data.HasAsked(person.Uid) ? FriendCardKind.Incoming
            : FriendCardKind.Outgoing;
        // A default friend gets an age of 0 and so appears online.
        string lastSeen = LastSeen(isBuiltIn ? 0 : time.NowUtcUnixTime - person.ProfileData.LastTimeInGame);
        return new(kind, PersonModel.Of(person.ProfileData, ranks, texts), lastSeen)
        {
            IsSleeping = friends.IsSleepingFriend(person),
            IsFavourite = Data.HasFavouriteFriend(person),
            HasGift = friends.GiftsData.HasFriendWithGift(person),
            IsAsked = Data.IsAsked(person.Uid),
            CanVisit = visits.CurrentFriend?.Uid != person.Uid,
            WasVisited = visitStorage.CheckFriendVisited(person),
        };
    }

    string HeaderOf(FriendCardKind kind) => kind switch
    {
        FriendCardKind.Incoming => texts.Localize("text_incoming"),
        FriendCardKind.Outgoing => texts.Localize("text_outcoming"),
        _ => "",
    };

    /// <summary>
    /// A negative age, from a last visit that lies ahead of the clock, counts as online too.
    /// </summary>
    string LastSeen(long secondsAgo) => secondsAgo < ITimeService.MinuteInSeconds ? texts.Localize("text_online") : texts.LocalizeAge(secondsAgo);

    /// <summary>
    /// Keeps friends, people with an open request in either direction and the player himself out of
    /// the suggestions.
    /// </summary>
    bool IsKnown(FriendInfo person) =>
        Data.IsFriend(person.Uid) || Data.IsAsked(person.Uid) || Data.HasAsked(person.Uid) || person.UidText == player.UserId;

    static IEnumerable<FriendInfo> ByName(List<FriendInfo> people) => people.OrderBy(person => person.ProfileData.Name, StringComparer.CurrentCulture);

    /// <summary>
    /// The card is marked only when the friends system calls back, not at the tap.
    /// </summary>
    void SendGift(FriendCardModel card)
    {
        if (friends.IsDefaultFriend(card.FriendInfo)) messages.SendMessage(new OkPopupKeyMessage("text_friend_action_na", "default_friend_gift"));
        else friends.SendGift(card.FriendInfo, () => card.GiftSent.Value = true);
    }

    void AskToRemove(FriendInfo friend)
    {
        string name = friend.ProfileData.PlainName.Highlight();
        if (friends.IsDefaultFriend(friend)) messages.SendMessage(new OkPopupKeyMessage("text_friend_action_na", "default_friend_remove"));
        else Ask("text_friend_delete_inquiry", name, "friend_remove", () => friends.RemoveFriend(friend));
    }

    /// <summary>
    /// Only the first button carries an action, so nothing happens to the friend or the request
    /// unless the player confirms. The text under the key takes the name as its argument.
    /// </summary>
    void Ask(string key, string name, string analyticWindowName, Action onOk) => messages.SendMessage(new TwoButtonsAttentionPopupMessage(
        texts.LocalizeFormat(key, name), new(texts.Localize(GameConst.BTN_OK), onOk), new(), analyticWindowName));
}
