/*
 * Makes one round through the friends window and then refuses further turns through _hasBeenThere.
 * TryAct looks for a reason to go, opens the window, and works through requests, an invitation,
 * gifts and the quest in that order. The properties read the friends' data anew at each use, and
 * the loops in TryAct end only because each press changes that data.
 */
namespace Ostrevia.Autoplayer;

/// <summary>Once in a visit the player answers requests, asks a stranger, sends the day's gifts and claims the friends' quest.</summary>
public sealed class Befriending(Player player) : Habit(player)
{
    const int EnoughFriends = 10;

    bool _hasBeenThere;

    IFriendsSystem Friends => Game.Friends;
    PlayerFriendsData People => Friends.FriendsData;
    IGameQuest? CompletedQuest => Get<IQuestSystem>().GetFriendsActiveQuests().Find(quest => quest.IsCompleted());
    /// <summary>
    /// Null when no free gift is left or when every friend has one, which ends the gift loop.
    /// </summary>
    FriendInfo? WithoutGift => Friends.GiftsData.FreeGiftsAmount > 0 && Friends.TryFindFriendWithoutGift(out var friend) ? friend : null;

    public override bool TryAct()
    {
        if (_hasBeenThere || Level < FriendsConst.FIRST_LEVEL) return false;
        // The wish for more friends is no reason to open the window; a stranger is invited only
        // when something else brings the player here.
        if (People.FriendsRequestsToMe is [] && WithoutGift is null && CompletedQuest is null) return false;

        // Set only now, so that a turn with nothing to do leaves the round open for a later one.
        _hasBeenThere = true;
        var window = Player.Open<FriendsWindow>(Player.Hud.MenuWidget.ButtonFriends);
        while (People.FriendsRequestsToMe is [var requester, ..]) Accept(window, requester);
        // Requests still unanswered count as well: 7 friends and 3 sent requests make 10, and
        // nobody is invited.
        if (People.Friends.Count + People.FriendsRequestsMy.Count < EnoughFriends) Invite(window);
        while (WithoutGift is { } friend) SendGift(window, friend);
        if (CompletedQuest is { } completed) Claim(window, completed);
        return true;
    }

    /// <summary>Opens the tab, scrolls to the card of a person, and returns one of its buttons.</summary>
    public static View Find(Player player, FriendsWindow window, FriendWindowTab tab, FriendInfo person, Func<FriendCard, View> buttonOf)
    {
        // The enum value serves as the index of the tab, so both must keep the same order.
        player.Select(window.Tabs, player.Model<FriendsWindowModel>().Tabs, (int)tab);
        // People are matched by Uid. The result is null as long as no card shows the person.
        return player.ScrollTo(window.CardScroll, () => window.Cards.Cards.Where(card => card.Person?.Uid == person.Uid).Select(buttonOf).FirstOrDefault());
    }

    void Accept(FriendsWindow window, FriendInfo requester)
    {
        Player.Press(Find(Player, window, FriendWindowTab.Requests, requester, card => card.AcceptButton), () => People.IsFriend(requester.Uid));
        Player.Did("request accepted");
    }

    void Invite(FriendsWindow window)
    {
        Player.Select(window.Tabs, Player.Model<FriendsWindowModel>().Tabs, (int)FriendWindowTab.Find);
        // Takes the first person shown who has no request yet. If there is none, the round goes on
        // without an invitation.
        if (window.Cards.Cards.Select(card => card.Person).FirstOrDefault(person => !People.FriendsRequestsMy.Holds(person!.Uid)) is not { } stranger) return;
        var button = Find(Player, window, FriendWindowTab.Find, stranger, card => card.RequestButton);
        // Either sign will do, since the stranger may be a friend already when the state is
        // checked.
        Player.Press(button, () => People.FriendsRequestsMy.Holds(stranger.Uid) || People.IsFriend(stranger.Uid));
        Player.Did("stranger invited");
    }

    void SendGift(FriendsWindow window, FriendInfo friend)
    {
        Player.Press(Find(Player, window, FriendWindowTab.Friends, friend, card => card.GiftButton), () => Friends.GiftsData.HasFriendWithGift(friend));
        Game.Wait(0.5f);
        Player.Did("gift sent");
    }

    void Claim(FriendsWindow window, IGameQuest quest)
    {
        // Also holds when another completed quest moves up, not only when none is left.
        Player.Press(window.QuestContainer.ClaimButton, () => CompletedQuest != quest);
        Player.Did("friend quest", quest.Entity);
    }
}
