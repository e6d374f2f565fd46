/*
 * Shows the windows for friends, loyalty and mail. Most samples begin with WithFriends, change the
 * friends' data or quests through Do, and send the window's message once the data is ready. The
 * exceptions open the window first, because they then work on its model, which does not exist
 * earlier. Samples without WithFriends rely on what a played game starts with.
 */
namespace Ostrevia.Gallery;

static class FriendSamples
{
    [Sample<FriendsWindow>(Seconds = 2)]
    static void Friends(PlayedGame game)
    {
        var friends = game.WithFriends().Friends;
        game.Give("loyalty-points", 25);
        foreach (int uid in (int[])[2003, 2004, 2014, 2025]) game.Do(() => friends.InviteFriend(new() { Uid = uid }));
        game.Wait(1);
        game.Skip(hours: 5);
        game.RefreshFriends();
        // Indexes 1 and 2 need at least three friends in the list, so the invitations, the five
        // hours and the refresh must come first. Marking a favourite and sending a gift touch
        // different friends, so the two states show on separate rows.
        game.Do(() => friends.SetFavouriteFriend(friends.FriendsData.Friends[2], isFavourite: true));
        game.Do(() => friends.SendGift(friends.FriendsData.Friends[1]));
        game.Send(new OpenFriendWindowMessage());
    }

    [Sample<FriendsWindow>]
    static void FindWithQuestDone(PlayedGame game)
    {
        // Completes the task but does not claim the reward, so the window opens with the quest
        // done. There must be an active quest with at least one task.
        game.WithFriends().Do(() => game.Get<IQuestSystem>().GetFriendsActiveQuests()[0].Tasks[0].Complete());
        game.Send(new OpenFriendWindowMessage(FriendWindowTab.Find));
    }

    [Sample<FriendsWindow>]
    static void RequestsBetweenQuests(PlayedGame game)
    {
        var friends = game.WithFriends().Friends;
        foreach (var person in friends.FriendsData.RandomPeople.Take(2)) game.Do(() => friends.InviteFriend(person));
        // Kept in a variable so that the completing and the claiming concern the same quest, even
        // if the list of active quests changes in between.
        var quest = game.Get<IQuestSystem>().GetFriendsActiveQuests()[0];
        game.Do(quest.Tasks[0].Complete);
        game.Do(() => game.Get<IQuestSystem>().ClaimDrop(quest, button: null));
        game.Wait(5);
        game.Send(new OpenFriendWindowMessage(FriendWindowTab.Requests));
    }

    [Sample<FriendsWindow>]
    static void NobodyFound(PlayedGame game)
    {
        game.WithFriends().Send(new OpenFriendWindowMessage());
        // Exists only after the window has opened, so the message is sent first.
        var search = game.Get<IWindowQueueController>().GetWindowModel<FriendsWindowModel>()!.SearchContainerModel;
        // The text must be in the field before the button is set off, as the search is for what
        // the field holds.
        game.Do(() => search.InputField.SetContent("Zeppelin"));
        game.Do(() => search.SearchButton.SetContent(null!));
    }

    [Sample<LoyaltyWindow>]
    static void Loyalty(PlayedGame game) => game.Send(new OpenLoyaltyWindowMessage());

    /// <summary>
    /// Sends no message: the window comes up in answer to the 45 points.
    /// </summary>
    [Sample<FriendLoyaltyWindow>]
    static void LoyaltyLevel(PlayedGame game) => game.Give("loyalty-points", 45);

    [Sample<MailWindow>]
    static void Gifts(PlayedGame game)
    {
        var friends = game.WithFriends().Friends;
        // Taken from the game's clock, which the samples can move, and not from the computer's.
        long now = game.Now.ToUnixTimeSeconds();
        // Adds one gift per person straight to the data. Ids start at 1, and each gift is 50,000
        // seconds older than the one before: the first arrives now, the second about 13 h 53 min
        // ago, the third about 27 h 47 min ago.
        foreach (var (index, person) in friends.FriendsData.RandomPeople.Index())
            friends.GiftsData.Gifts.Add(new() { Id = index + 1, Uid = person.Uid, ProfileData = person.ProfileData, ReceivingTime = now - 50_000 * index });
        game.Send(new OpenMailWindowMessage());
    }

    /// <summary>
    /// Adds nothing, because it relies on the gift that is there from the start, the one that Empty
    /// accepts.
    /// </summary>
    [Sample<MailWindow>]
    static void OneGift(PlayedGame game) => game.Send(new OpenMailWindowMessage());

    [Sample<MailWindow>]
    static void Messages(PlayedGame game)
    {
        game.WithFriends().Score("storm-cape", 21);
        game.Skip(hours: 24 * 9);
        // The letters are fetched after the score and the nine days (216 hours) that give rise to
        // them, and before the window opens.
        game.FetchLetters();
        game.Send(new OpenMailWindowMessage());
        game.Do(() => game.Get<IWindowQueueController>().GetWindowModel<MailWindowModel>()!.SetTab(MailWindowTab.Messages));
    }

    [Sample<MailWindow>]
    static void Empty(PlayedGame game)
    {
        game.Do(() => game.Friends.AcceptGift(game.Friends.GiftsData.Gifts[0], _ => { }));
        game.Send(new OpenMailWindowMessage());
    }
}
