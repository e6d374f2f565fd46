/*
 * Plays the friends window with taps, typed text and passing time, and checks friendships,
 * requests, gifts, search and the indicators that call for attention. The tests act through
 * PressAndWait and TapAndWait, so that the server has answered before the next step, and after a
 * skip in time they call RefreshFriends to bring the lists up to date. Cards reads the uids on
 * display in their order and, like Search, needs the window to be open. Where the window isn't the
 * point, the friends system is driven directly through game.Do.
 */
namespace Ostrevia.Game.Tests;

public sealed class FriendsWindowTests
{
    /// <summary>
    /// At the start of the first test Orlena, Mira and Emeka are friends and Wren has sent a
    /// request. Odile is neither and is found by her code.
    /// </summary>
    const int Orlena = 1, Mira = 2001, Wren = 2005, Emeka = 2008, Odile = 2035;

    [Fact]
    public void RequestsAreAnsweredBothWaysAndFriendshipsOutlastARestart()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        game.PressAndWait("caption_friends");
        Assert.True(game.Hands.Sees("Available from level 4."));
        game.CloseWindows();
        game.AtLevel(4).Wait(6);
        Assert.True(Shows(game, IndicatorID.RequestsToMe));
        game.PressAndWait("caption_friends");
        Assert.Equal([Orlena, Mira, Emeka], Cards(game));

        game.PressAndWait("text_friend_requests");
        Assert.False(Shows(game, IndicatorID.RequestsToMe));
        game.TapAndWait(game.FriendCard(Wren).AcceptButton);
        Assert.True(game.Sees("text_friend_no_requests"));
        Assert.True(Shows(game, IndicatorID.MyFriendsTab));

        game.PressAndWait("text_friend_add_friends");
        int[] suggested = Cards(game);
        Assert.Equal(8, suggested.Length);
        // Two requests go out and the second is withdrawn, so one is left. Six minutes later it
        // has been accepted, which empties the tab and puts that person among the friends after
        // the restart.
        foreach (int uid in suggested[..2]) game.TapAndWait(game.FriendCard(uid).RequestButton);
        game.PressAndWait("text_friend_requests");
        game.TapAndWait(game.FriendCard(suggested[1]).DeleteRequestButton);
        game.PressAndWait("btn_ok");
        Assert.Equal([suggested[0]], Cards(game));
        game.Skip(minutes: 6);
        game.RefreshFriends();
        Assert.Empty(Cards(game));

        game.PressAndWait("text_friend_my_friends");
        game.TapAndWait(game.FriendCard(Wren).HeartButton);
        game.TapAndWait(game.FriendCard(Mira).RemoveButton);
        game.PressAndWait("btn_ok");

        using var later = game.RestartAfterCrash();
        later.RefreshFriends();
        later.PressAndWait("caption_friends");
        // Wren comes first because of the heart, Mira has been removed, and the accepted person
        // stands last. Mira must not return as a suggestion either.
        Assert.Equal([Wren, Orlena, Emeka, suggested[0]], Cards(later));
        Assert.False(later.Friends.FriendsData.RandomPeople.Holds(Mira));
    }

    [Fact]
    public void NewSuggestionsAreOtherPeople()
    {
        using var game = PlayedGame.Start().WithFriends();
        int[] before = [.. game.Friends.FriendsData.RandomPeople.Select(person => person.Uid)];
        game.Wait(FriendsConst.FRIEND_LIST_UPDATE_TIME + 2);
        // Counts the people who were not on the old list, so one who is suggested again in a list
        // of the same size fails the test.
        Assert.Equal(before.Length, game.Friends.FriendsData.RandomPeople.Count(person => !before.Contains(person.Uid)));
    }

    [Fact]
    public void FriendsWhomThePlayerNeglectsFallAsleepUntilTheirCityIsTapped()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.Skip(hours: 8 * 24);
        game.RefreshFriends();
        var sleeper = game.Friends.FriendsData.Friends.Find(game.Friends.IsSleepingFriend)!;

        // A tap left in the sleeper's city is what wakes them; the state is read again after a
        // refresh.
        game.Do(() => game.Get<IGuestClicksSystem>().SendClickInfo(ClickType.Parking, 46, $"{sleeper.Uid}"));
        game.RefreshFriends();
        Assert.False(game.Friends.IsSleepingFriend(game.Person(sleeper.Uid)));
    }

    [Fact]
    public void ARequestThatIsAcceptedWhileThePlayerWithdrawsItLeavesNoFriend()
    {
        using var game = PlayedGame.Start().WithFriends();
        var person = game.Friends.FriendsData.RandomPeople[0];
        game.Do(() => game.Friends.InviteFriend(person));
        game.Settle();
        game.Skip(minutes: 3);
        game.RefreshFriends();
        Assert.True(game.Friends.FriendsData.IsFriend(person.Uid));

        // The server already counts the person as a friend when the withdrawal arrives, so it has
        // to end the friendship and not just a request.
        game.Do(() => game.Friends.CancelMyRequestContact(person));
        game.RefreshFriends();
        Assert.False(game.Friends.FriendsData.IsFriend(person.Uid));
    }

    [Fact]
    public void AFriendWhoComesWhileTheListIsOpenHasBeenSeen()
    {
        using var game = PlayedGame.Start().WithFriends();
        var person = game.Friends.FriendsData.RandomPeople[0];
        game.Do(() => game.Friends.InviteFriend(person));
        game.PressAndWait("caption_friends");
        game.Skip(minutes: 3);
        game.RefreshFriends();
        Assert.Contains(person.Uid, Cards(game));
        Assert.False(Shows(game, IndicatorID.MyFriendsTab));
    }

    [Fact]
    public void AtMidnightTheOpenListOffersNewGifts()
    {
        using var game = PlayedGame.Start().WithFriends();
        // Stops ten seconds before midnight: at 15:00 that is 32,400 - 10 = 32,390 seconds ahead.
        // The gift has to be sent within those ten seconds, and the wait of up to fifteen below
        // then crosses midnight with the window open.
        game.Skip(seconds: (float)(game.Now.Date.AddDays(1) - game.Now.DateTime).TotalSeconds - 10);
        game.RefreshFriends();
        game.PressAndWait("caption_friends");
        game.TapAndWait(game.FriendCard(Mira).GiftButton);
        Assert.True(game.FriendCard(Mira).HasGift.Active);

        game.WaitUntil(() => game.Friends.GiftsData.FreeGiftsAmount == FriendsConst.MAX_GIFTS_AMOUNT, atMostSeconds: 15);
        game.Settle();
        Assert.False(game.FriendCard(Mira).HasGift.Active);
    }

    [Fact]
    public void ASearchIsPlainTextAndStaysWhileTheListsChange()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.PressAndWait("caption_friends");
        // As a pattern a dot would match any name; as plain text it finds nobody.
        Search(game, ".");
        Assert.True(game.Sees("text_friend_no_search_results"));
        Search(game, "LARK");
        game.RefreshFriends();
        Assert.Equal([Mira], Cards(game));
        game.Hands.Tap(game.View<FriendsWindow>().SearchContainer.InputField);
        // Empties the field, and Enter on an empty search brings back the full list.
        game.Hands.PressKey(Key.Backspace, with: Key.LeftControl);
        game.Hands.PressKey(Key.Enter);
        Assert.Equal([Orlena, Mira, Emeka], Cards(game));

        game.PressAndWait("text_friend_add_friends");
        (string Code, string Refusal)[] refused =
        [
            (game.Get<IPlayerData>().UserId, "text_friend_use_other_code"),
            ("Odile", "text_friend_wrong_friend_code"),
            ("77", "text_friend_wrong_friend_code"),
            ($"{Wren}", "text_freind_check_mail"),
            ($"{Mira}", "text_friend_friend_in_friendlist"),
        ];
        // Each refusal has its own cause: the player's own code, a name instead of a code, a code
        // that nobody has, a person whose request is waiting, and a friend. The suggestions must
        // be back after each popup.
        foreach (var (code, refusal) in refused)
        {
            Search(game, code);
            game.WaitUntil(() => game.Sees(refusal), atMostSeconds: 2);
            game.PressAndWait("btn_ok");
            Assert.True(game.Sees("text_friend_recommended"));
        }

        Search(game, $"{Odile}");
        game.TapAndWait(game.FriendCard(Odile).RequestButton);
        Assert.Equal([Odile], Cards(game));
        Assert.True(game.Friends.FriendsData.FriendsRequestsMy.Holds(Odile));
    }

    [Fact]
    public void ShowMeLeadsToTheGiftButtonAndGiftsCompleteTheQuestInTheOpenWindow()
    {
        using var game = PlayedGame.Start().WithFriends();
        var quests = game.Get<IQuestSystem>();
        // Works through the earlier friend quests until small-parcels is the active one. The
        // pattern only names the quest, and Single fails unless exactly one is active. The skip of
        // 6.1 hours lets the next quest come.
        while (quests.GetFriendsActiveQuests().Single() is var other && other.Entity != game.Entity("small-parcels"))
        {
            game.Do(other.Tasks[0].Complete);
            game.Do(() => quests.ClaimDrop(other, button: null));
            game.Skip(hours: 6.1f);
            game.CloseWindows();
        }

        int points = game.Count("loyalty-points");
        game.Do(game.Services.New<FriendSteps>().SendGift);
        game.Settle();
        // Taps where the arrow points, not on a known card, so the count of 1 / 2 proves that it
        // led to a working gift button. Emeka's gift is the second.
        game.Hands.Tap(game.Get<RootCanvas>().Find<ArrowController>()!.Buttons.Target!.ScreenBounds.Centre);
        game.Settle();
        Assert.True(game.Hands.Sees("1 / 2"));
        game.TapAndWait(game.FriendCard(Emeka).GiftButton);
        Assert.True(Shows(game, IndicatorID.Friends, IndicatorType.GiftIndicator));
        game.TapAndWait(game.View<FriendsWindow>().QuestContainer.ClaimButton);
        Assert.Equal(points + 15, game.Count("loyalty-points"));
        Assert.False(Shows(game, IndicatorID.Friends, IndicatorType.GiftIndicator));
    }

    static void Search(PlayedGame game, string text)
    {
        var search = game.View<FriendsWindow>().SearchContainer;
        // Cancels first, so that text from an earlier search is not added to.
        game.Hands.Tap(search.CancelButton);
        game.Hands.Tap(search.InputField);
        game.Hands.Type(text);
        game.Hands.PressKey(Key.Enter);
        game.Settle();
    }

    [Fact]
    public void MostNeighboursStayNearThePlayersLevelForAYear()
    {
        using var game = PlayedGame.Start().WithFriends(level: 17);
        using var later = game.RestartAfterCrash(TimeSpan.FromDays(365));
        later.RefreshFriends();
        later.PressAndWait("caption_friends");
        later.PressAndWait("text_friend_add_friends");
        // Takes the middle of the sorted levels, the fifth of eight, so a few outliers do no harm.
        // The range is the starting level of 17, give or take 4.
        var levels = later.View<FriendsWindow>().Cards.Cards.Select(card => card.Person!.ProfileData.Level).Order().ToList();
        Assert.InRange(levels[levels.Count / 2], 13, 21);
    }

    static int[] Cards(PlayedGame game) => [.. game.View<FriendsWindow>().Cards.Cards.Select(card => card.Person!.Uid)];

    static bool Shows(PlayedGame game, IndicatorID badge, IndicatorType marker = IndicatorType.DefaultIndicator) =>
        game.Get<IIndicatorSystem>().Get(badge).IsShown(marker);
}
