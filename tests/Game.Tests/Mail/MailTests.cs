/*
 * Checks that gifts, letters and rating prizes are paid once and stay limited, through restarts,
 * power cuts and a clock that is set back. The tests fetch letters and friends, claim through the
 * mail window or through MailClaims, and compare holdings before and after. A claim is saved,
 * answered by the server and then paid, so a test lets saving finish and the game settle before it
 * counts. GiftsHeld turns coins and coffees into one number, since a gift may hold either.
 */
namespace Ostrevia.Game.Tests;

public sealed class MailTests
{
    [Fact]
    public void TheGuidesGiftAndTheWelcomeLetterPayOnceWhateverRestartsFollow()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.FetchLetters();
        int coins = game.Count("coins");
        game.PressAndWait("btn_menu_mail");
        game.PressAndWait("text_tab_messages");
        game.PressAndWait("btn_collect");
        // The welcome letter pays 1000 coins.
        Assert.Equal(coins + 1000, game.Count("coins"));
        game.CloseWindows();

        game.PressAndWait("btn_menu_mail");
        Assert.True(game.Sees("text_message_box_empty_title"));
        game.PressAndWait("text_tab_gifts");
        int before = GiftsHeld(game);
        var collectAll = game.View<MailWindow>().ClaimAllButton;
        game.Do(collectAll.Press);
        // Claims everything a second time, right after the button and before the first claim is
        // saved. Only one gift may be paid for both.
        game.Do(() => game.Get<MailClaims>().ClaimAllGifts(new()));
        game.FinishSaving();
        game.Settle();
        Assert.Equal(before + 1, GiftsHeld(game));
        Assert.False(game.Get<IIndicatorSystem>().Get(IndicatorID.Mailbox).IsShown(IndicatorType.GiftIndicator));

        using var later = game.RestartAfterCrash();
        // Fetches again after the crash, so that a gift or letter the server still offered would
        // show up here.
        later.RefreshFriends();
        later.FetchLetters();
        Assert.Empty(later.Friends.GiftsData.Gifts);
        Assert.Empty(later.Get<ITechnicalMessagesController>().GetFilteredMessages());
    }

    /// <summary>The cuts go from the moment at which the claim is saved, over the server's answer, until its pay is saved.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(30)]
    public void WhereverAPowerCutComesALetterAndEachGiftPayOnce(int frames)
    {
        // Not a using variable, because Claim puts the restarted game in its place. The last game
        // is disposed by hand at the end.
        var game = PlayedGame.Start().WithFriends();
        game.Skip(hours: 48);
        game.RefreshFriends();
        int before = GiftsHeld(game), gifts = game.Friends.GiftsData.GetFilteredGifts().Count;
        // With at least two gifts, a cut during the joint claim can lose or repeat some of them.
        Assert.InRange(gifts, 2, 5);

        // The first round cuts the power after each claim. The second claims whatever is still
        // offered without a cut, so a lost payment is made good and a doubled one shows in the
        // sum.
        foreach (bool isCut in (bool[])[true, false])
        {
            game.FetchLetters();
            // The list was read before the cut, but Claim uses the current game, so any further
            // letter is claimed in the restarted one.
            foreach (var letter in game.Get<ITechnicalMessagesController>().GetFilteredMessages()) Claim(claims => claims.Claim(letter, new()), isCut);
            game.RefreshFriends();
            Claim(claims => claims.ClaimAllGifts(new()), isCut);
        }

        // The letter's 1000 coins count as two in GiftsHeld, which divides coins by 500.
        const int heldByTheLetter = 2;
        Assert.Equal(before + heldByTheLetter + gifts, GiftsHeld(game));
        game.Dispose();

        void Claim(Action<MailClaims> claim, bool isCut)
        {
            game.Do(() => claim(game.Get<MailClaims>()));
            game.FinishSaving();
            // Moves the cut on from the moment of saving in steps of 0.02 seconds; 30 frames make
            // 0.6 seconds.
            for (int i = 0; i < frames; i++) game.Stage.Frame(0.02f);
            if (isCut) game = game.RestartAfterPowerCut();
            game.Settle();
        }
    }

    [Fact]
    public void AClaimThatNeverReachedTheServerIsNotPaidBesideTheNextOne()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.FetchLetters();
        int before = GiftsHeld(game);
        var letter = Assert.Single(game.Get<ITechnicalMessagesController>().GetFilteredMessages());
        var coins = new InventoryItemData { ID = GameConst.SOFT_ID, Count = 1000 };
        // Stores a claim on the letter that the server was never told of. The real claim follows,
        // so two records now stand for the same 1000 coins.
        game.Storage<FriendsStorageV1>().MailClaims.Add(new() { Letter = letter.Id, Items = [coins] });
        Claim(game, letter);

        using var later = game.Restart();
        later.Wait(2);
        // Two units are 1000 coins, paid once. Paying both records would give four.
        Assert.Equal(before + 2, GiftsHeld(later));
    }

    [Fact]
    public void AGiftThatRunsOutLeavesTheOpenMailAndItsPageWhileTheGuidesKeeps()
    {
        using var game = PlayedGame.Start();
        game.Skip(hours: 8 * 24);
        game.AtLevel(4).RefreshFriends();
        long now = game.Now.ToUnixTimeSeconds();
        // Gifts 1 to 3 arrive now, while the fourth is 8 seconds short of its spoil time. With the
        // guide's gift that makes five, so the second page, 5 - 8, holds a single card.
        for (int id = 1; id <= 4; id++)
            game.Friends.GiftsData.Gifts.Add(new() { Id = id, Uid = 77, ReceivingTime = id < 4 ? now : now - GameConst.GIFT_SPOIL_TIME + 8 });
        game.PressAndWait("btn_menu_mail");
        var cards = game.View<MailWindow>().Cards.Cards;
        game.Hands.Tap("5 - 8");
        Assert.Single(cards);
        Assert.True(game.Sees("txt_unknown_friend_name"));
        game.Wait(10);
        // Ten seconds later the fourth gift has run out. Its page is gone, and the open window
        // shows the first page with the remaining four.
        Assert.Equal(4, cards.Count);
        Assert.False(game.Hands.Sees("5 - 8"));

        // The server knows nothing of the made-up gift.
        game.ExpectError("GIFT ACCEPT ERROR");
        int before = GiftsHeld(game);
        game.TapAndWait(cards[1].CollectButton);
        game.WaitUntil(() => game.Sees("text_friend_gift_accept_failed"), atMostSeconds: 2);
        game.PressAndWait("btn_ok");
        // The refused gift keeps its card, so only the guide's gift, the first card, is paid
        // below.
        Assert.Equal(4, cards.Count);
        game.TapAndWait(cards[0].CollectButton);
        Assert.Equal(3, cards.Count);
        Assert.Equal(before + 1, GiftsHeld(game));
    }

    [Fact]
    public void ALetterWithAFriendCodeStaysUntilTheCodeIsUsed()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.Skip(hours: 8 * 24);
        game.FetchLetters();
        var mail = game.Get<ITechnicalMessagesController>();
        // FindAll makes a list of its own, so the claims may change the messages during the loop.
        foreach (var letter in mail.GetFilteredMessages().FindAll(letter => letter.Items.Count > 0))
        {
            Claim(game, letter);
        }

        game.CloseWindows();
        game.FetchLetters();
        // The letter that remains holds no items, only a friend code in its text. It therefore has
        // no collect button, lights no gift indicator and is not counted as waiting.
        Assert.Empty(Assert.Single(mail.GetFilteredMessages()).Items);
        Assert.False(game.Get<IIndicatorSystem>().Get(IndicatorID.Messages).IsShown(IndicatorType.GiftIndicator));
        game.PressAndWait("btn_menu_mail");
        game.PressAndWait("text_tab_messages");
        Assert.Contains(game.Hands.Texts(), text => text.Contains("2034"));
        Assert.False(game.Sees("btn_collect"));
        Assert.True(game.Hands.Sees("Waiting for you: 0"));

        game.Do(() => game.Friends.InviteFriend(new() { Uid = 2034 }));
        game.RefreshFriends();
        // Gives the invited friend time to accept; the refresh after it fetches the answer.
        game.Skip(minutes: 5);
        game.RefreshFriends();
        using var later = game.Restart();
        later.FetchLetters();
        Assert.True(later.Friends.FriendsData.IsFriend(2034));
        Assert.Empty(later.Get<ITechnicalMessagesController>().GetFilteredMessages());
    }

    [Fact]
    public void ARatingPrizeLightsTheMailAndIsPaidFromItsCard()
    {
        using var game = PlayedGame.Start();
        game.Score("storm-cape", 21);
        game.Skip(hours: 7 * 24);
        game.Settle();
        Assert.True(game.Get<IIndicatorSystem>().Get(IndicatorID.Messages).IsShown(IndicatorType.GiftIndicator));
        // Kept before the claim, since the list of active rewards is empty afterwards.
        var item = Assert.Single(game.Get<IRatingSystem>().GetActiveRewards()).Items[0];
        game.AtLevel(4).PressAndWait("btn_menu_mail");
        game.PressAndWait("text_tab_messages");

        var card = game.View<MailWindow>().Cards.Cards.Single(card => card.Entry is RatingRewardInfo);

        // A tap on the box only shows what is inside. The count is taken after this, so the later
        // rise comes from the collect button.
        game.TapAndWait(card.Box);
        Assert.IsType<PossibleRewardsView>(game.TopWindow);
        game.Hands.PressKey(Key.Escape);
        game.Settle();
        int before = game.Count(item.Entity.Id);

        // A letter comes while the button is down. It takes no card away from under the pointer.
        game.Hands.MoveTo(card.CollectButton.ScreenBounds.Centre);
        // Sets the button directly so that it stays down over several frames. The press counts
        // only once it is released on the same card.
        game.Stage.Device.Buttons = PointerButtons.Left;
        game.Wait(0.1f);
        var letter = (Dictionary<string, object?>?)PlainJson.Parse($$"""{ "techMessage": [{ "v": { "id": 99, "ts": {{game.Now.ToUnixTimeSeconds()}} } }] }""");
        game.Do(() => game.Get<ITechnicalMessagesController>().UpdateMessages(letter));
        game.Wait(0.1f);
        Assert.Equal(99, Assert.IsType<TechnicalMessageInfo>(game.View<MailWindow>().Cards.Cards[^1].Entry).Id);
        game.Stage.Device.Buttons = PointerButtons.None;
        game.Settle();
        Assert.Equal(before + item.Count, game.Count(item.Entity.Id));
        Assert.Empty(game.Get<IRatingSystem>().GetActiveRewards());
    }

    [Fact]
    public void AMonthOfGiftsLettersAndTapsKeepsItsLimitsThroughRestarts()
    {
        var game = PlayedGame.Start().WithFriends();
        // Works on a copy, so an invitation may take a person out of the list during the loop.
        foreach (var person in game.Friends.FriendsData.RandomPeople.ToList()) game.Do(() => game.Friends.InviteFriend(person));
        game.Settle();
        List<int> gifts = [], letters = [];
        int daysWithTaps = 0;
        for (int day = 1; day <= 30; day++)
        {
            // Every sixth day passes in a crash and restart, the others in the running game, so
            // the limits must hold on both ways.
            if (day % 6 == 0) game = game.RestartAfterCrash(TimeSpan.FromDays(1));
            else game.Skip(hours: 24);
            game.RefreshFriends();
            game.CloseWindows();
            var friends = game.Friends;
            Assert.Equal(FriendsConst.MAX_VISITS_AMOUNT, friends.FriendsData.FreeVisitsAmount);
            Assert.InRange(friends.FriendsData.FriendsRequestsToMe.Count, 1, 2);

            // Everything is sent in one frame, before any answer has come.
            int sent = 0;
            game.Do(() => friends.FriendsData.GetRealFriends().ToList().ForEach(friend => friends.SendGift(friend, () => sent++)));
            var waiting = friends.GiftsData.GetFilteredGifts();
            Assert.Single(waiting, gift => gift.Uid == DefaultFriendsSystem.Orlena);
            // Orlena's gift is taken off the count. On the first day the neighbours may have sent
            // nothing yet; from the second day on there must be exactly two.
            Assert.InRange(waiting.Count - 1, day == 1 ? 0 : 2, 2);
            // An id of 0 may come again on another day, which Assert.Distinct would reject at the
            // end.
            gifts.AddRange(waiting.Select(gift => gift.Id).Where(id => id != 0));
            game.Do(() => game.Get<MailClaims>().ClaimAllGifts(new()));
            game.FetchLetters();
            // Gifts are tried for all friends at once, but the callback may run only as often as
            // the daily limit allows.
            Assert.Equal(FriendsConst.MAX_GIFTS_AMOUNT, sent);

            foreach (var letter in game.Get<ITechnicalMessagesController>().GetFilteredMessages().FindAll(letter => letter.Items.Count > 0))
            {
                // A text equal to its key would mean that the letter has no translation.
                Assert.NotEqual(letter.Description, game.Text(letter.Description));
                letters.Add(letter.Id);
                Claim(game, letter);
            }

            game.Wait(12);
            var clicks = game.Get<IGuestClicksSystem>();
            var taps = clicks.GetActiveClicks().ToList();
            Assert.InRange(taps.Count, 0, 5);
            // Guests do not come on every day, so the test asks only for taps on at least 10 of
            // the 30.
            if (taps.Count > 0) daysWithTaps++;
            foreach (var tap in taps) game.Do(() => clicks.Click(tap.Type, tap.Id));
        }

        Assert.Distinct(gifts);
        Assert.Distinct(letters);
        Assert.Equal(1 + 2 + 4, letters.Count);
        Assert.InRange(daysWithTaps, 10, 30);

        using var sameDay = game.RestartAfterCrash();
        sameDay.RefreshFriends();
        // The gifts sent on the last day must still count after the crash, so a restart gives no
        // new ones.
        Assert.Equal(0, sameDay.Friends.GiftsData.FreeGiftsAmount);
        Assert.Empty(sameDay.Friends.GiftsData.Gifts);
    }

    [Fact]
    public void AClockThatIsSetBackRepeatsNoLetterAndStopsNoNeighbour()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.Skip(hours: 10 * 24);
        game.FetchLetters();
        game.Do(() => game.Friends.InviteFriend(new() { Uid = 2035 }));
        game.RefreshFriends();
        // Marks the newest gift so far, so that the answer to the gift sent next can be told from
        // older ones.
        int lastGift = game.Friends.GiftsData.Gifts.Max(gift => gift.Id);
        game.Do(() => game.Friends.SendGift(game.Person(2001)));
        foreach (var letter in game.Get<ITechnicalMessagesController>().GetFilteredMessages().FindAll(letter => letter.Items.Count > 0))
        {
            Claim(game, letter);
        }

        // The clock now stands five days before the time of the claims above.
        using var earlier = game.RestartAfterCrash(away: TimeSpan.FromDays(-5));
        earlier.FetchLetters();
        // Letters without items may remain; only those that pay must not come back.
        Assert.DoesNotContain(earlier.Get<ITechnicalMessagesController>().GetFilteredMessages(), letter => letter.Items.Count > 0);
        earlier.Skip(hours: 24);
        earlier.RefreshFriends();
        // One day on the earlier clock must be enough for the pending invitation to be accepted
        // and for 2001 to send a new gift, although the clock has not reached its former time.
        Assert.True(earlier.Friends.FriendsData.IsFriend(2035));
        Assert.Contains(earlier.Friends.GiftsData.Gifts, gift => gift.Uid == 2001 && gift.Id > lastGift);
    }

    static void Claim(PlayedGame game, TechnicalMessageInfo letter)
    {
        game.Do(() => game.Get<MailClaims>().Claim(letter, new()));
        // Saving must finish first, then settling leaves time for the server's answer and the
        // payment.
        game.FinishSaving();
        game.Settle();
    }

    /// <summary>Counts the gifts that were paid. A gift of the first loyalty level holds 500 coins or a coffee.</summary>
    static int GiftsHeld(PlayedGame game) => game.Count("coins") / 500 + game.Count("strong-coffee");
}
