/*
 * Feeds the friends, gifts, guest click, festival rating and letter code with replies that are
 * malformed, oversized or refused, and checks what the player keeps. The tests of polling systems
 * pass them a ScriptedNetwork, whose entries map a method name to a raw reply, and let game time
 * run so that requests go out and answers return. Entries may change between polls, and Asked
 * records which methods were called, in order. Errors that the game will log are announced with
 * ExpectError beforehand.
 */
using MessagePack;

namespace Ostrevia.Game.Tests;

public sealed class BadSocialServerTests
{
    /// <summary>
    /// Reply for a method that has no entry in ScriptedNetwork, so a test makes a request fail by
    /// leaving it out.
    /// </summary>
    const string Refusal = """{"error":{"code":500}}""";

    [Fact]
    public void NeitherAMalformedAnswerNorAFailedCleanUpCostsAFriendOrAGift()
    {
        using var game = PlayedGame.Start();
        long now = game.Now.ToUnixTimeSeconds();
        // Uid 5 is listed twice beside a bare 7, and its second profile has no name. Gift 1 is
        // dated nine seconds after the epoch and is filtered out below, gift 2 is dated now.
        var network = new ScriptedNetwork(game)
        {
            ["cln_get_contact_lists_ext"] = """{"result":{"#ZantorCity#approved":[{"uid":5},7,{"uid":5}]}}""",
            ["cln_get_leaderboard"] = """{"result":{"a":{"_id":"text"}}}""",
            ["das.gift_list"] = $$$"""{"result":{"value":[{"k":1,"v":{"user_id":5,"ts":9}},{"k":2,"v":{"user_id":5,"ts":{{{now}}} }}]}}""",
            ["get_public_users_info"] = """{"result":{"a":{"friend_info":{"uid":5,"name":"<b>Al","icon":1}},"b":{"friend_info":{"uid":5}}}}""",
            ["das.get_profile_info"] = "OK",
        };
        game.ExpectError("should be a whole number");
        var friends = game.Services.New<FriendsSystem>(network);
        game.Wait(3);

        var friend = Assert.Single(friends.FriendsData.Friends);
        // The nameless second profile must not replace the first, and the opening angle bracket
        // comes back as another character, so the name can't start a tag.
        Assert.Equal(("‹b>Al", GameConst.AVATAR_FEMALE), (friend.ProfileData.PlainName, friend.ProfileData.IconId));
        Assert.Equal(2, Assert.Single(friends.GiftsData.GetFilteredGifts()).Id);
        Assert.Null(game.TopWindow);
        game.Skip(minutes: 6);
        game.Wait(7);
        // Counts from the start: the poll that brought the gift above and one more after the six
        // minutes.
        Assert.Equal(2, network.Asked.Count(method => method == "das.gift_list"));

        game.ExpectError("GIFT SEND ERROR");
        bool isNotFound = false;
        game.Do(() => friends.SendGift(friend));
        game.Do(() => friends.FindPersonWithPromocode("123", _ => Assert.Fail("Nobody has this code."), () => isNotFound = true));
        game.Settle();
        Assert.True(isNotFound);
        Assert.Equal(FriendsConst.MAX_GIFTS_AMOUNT, friends.GiftsData.FreeGiftsAmount);
        Assert.False(friends.GiftsData.HasFriendWithGift(friend));
    }

    [Theory]
    [InlineData("ClnChangeStats", """{"result":{"stats":{"social_event":{"$endsAt":"soon"}}}}""")]
    [InlineData("cln_get_leaderboard", """{"result":{"5":{"counter":{"value_total":"many"}}}}""")]
    [InlineData("get_public_users_info", """{"result":{"a":{"friend_info":{"uid":5,"level":"high"}}}}""")]
    public void AFestivalEndsThoughAnAnswerAboutItsTeamMakesNoSense(string method, string answer)
    {
        using var game = PlayedGame.Start();
        var festival = new MadeUpEvent(game.Entity("science-festival"), game.Now.ToUnixTimeSeconds());
        var network = new ScriptedNetwork(game)
        {
            ["ClnChangeStats"] = """{"result":{"stats":{"social_event":{"$endsAt":2000000000}}}}""",
            ["cln_get_leaderboard"] = """{"result":{"5":{"counter":{"value_total":7}}}}""",
            ["get_public_users_info"] = "OK",
        };
        network[method] = answer;
        game.ExpectError("should be a whole number");
        if (method == "ClnChangeStats") game.ExpectError("Unknown response format");
        var ratings = game.Services.New<EventRatingSystem>(game.Services.New<RatingSystemNetwork>(network), game.Services.New<EventRatingRewardSystem>());
        var team = game.Services.New<SocialEventRatingSystem>(ratings, network);
        game.Do(() => team.AddEventRatingToken(festival, 7));
        game.FinishSaving();
        game.Settle();

        // The task is kept, not awaited, because the answers it may wait for come only as the game
        // moves on in Settle. IsCompletedSuccessfully is false if it still runs, has failed or was
        // cancelled.
        Task? end = null;
        game.Do(() => end = team.CountLastTokens(festival));
        game.Settle();
        Assert.True(end!.IsCompletedSuccessfully);
    }

    [Fact]
    public void ClicksThatTheServerFailsToForgetAreNotFetchedAgain()
    {
        using var game = PlayedGame.Start();
        var network = new ScriptedNetwork(game) { ["das.guest_get_click"] = """{"result":{"status":100,"value":[{"k":5,"v":{"ids":[46,999999]}}]}}""" };
        var clicks = game.Services.New<GuestClicksSystem>(network, new VisitStorageV1());
        game.Wait(22);
        Assert.Equal([(ClickType.Parking, 46, "5")], clicks.GetActiveClicks());
        // The clear has no entry and is refused, while the server goes on offering the same ids.
        // The click must stay gone through two more polls.
        game.Do(() => clicks.Click(ClickType.Parking, 46));
        WaitForTwoPolls(game);
        Assert.Empty(clicks.GetActiveClicks());

        // Once a clear succeeds, the same ids in a later answer count as new taps.
        network["das.guest_clear_click"] = "OK";
        WaitForTwoPolls(game);
        Assert.NotEmpty(clicks.GetActiveClicks());
    }

    [Fact]
    public void EndlessClicksMakeNoSaveThatIsTooLargeToLoad()
    {
        using var game = PlayedGame.Start();
        string ids = $$"""{"ids":[{{string.Join(',', Enumerable.Repeat(GuestDataPacker.Pack(ClickType.Train, 0), 100_000))}}]}""";
        string visitors = string.Join(',', Enumerable.Range(1, 100_000).Select(uid => $$"""{"k":{{uid}}}"""));
        // The first key alone has 1 << 20 = 1,048,576 characters, as many as the limit below has
        // bytes. The space between the last two braces is needed, since two together would end a
        // hole in a $$ string.
        var network = new ScriptedNetwork(game)
        {
            ["das.guest_get_click"] =
                $$"""{"result":{"status":100,"value":[{"k":"{{new string('a', 1 << 20)}}"},{"k":5,"v":{{ids}}},{"k":6,"v":{{ids}}},{{visitors}}]} }""",
        };
        var storage = new VisitStorageV1();
        var clicks = game.Services.New<GuestClicksSystem>(network, storage);
        game.WaitUntil(() => clicks.HasActiveClick(ClickType.Train, 0), atMostSeconds: 30);
        int size = MessagePackSerializer.Serialize(storage, ProfileSerializer.GetOptions(), TestContext.Current.CancellationToken).Length;
        Assert.InRange(size, 1, 1 << 20);
    }

    [Fact]
    public void AClearThatFailedInAnEarlierSessionIsRepeatedBeforeNewClicksAreFetched()
    {
        using var game = PlayedGame.Start();
        var failing = new ScriptedNetwork(game) { ["das.guest_get_click"] = """{"result":{"status":100,"value":[{"k":5,"v":{"ids":[46]}}]}}""" };
        var storage = new VisitStorageV1();
        var clicks = game.Services.New<GuestClicksSystem>(failing, storage);
        game.WaitUntil(() => clicks.HasActiveClick(ClickType.Parking, 46), atMostSeconds: 30);
        game.Do(() => clicks.Click(ClickType.Parking, 46));

        var options = ProfileSerializer.GetOptions();
        var token = TestContext.Current.CancellationToken;
        // The round trip through the serializer takes the place of a restart: what it does not
        // write is lost to the second system, which must still know that a clear is owed.
        var loaded = MessagePackSerializer.Deserialize<VisitStorageV1>(MessagePackSerializer.Serialize(storage, options, token), options, token);
        var network = new ScriptedNetwork(game) { ["das.guest_clear_click"] = "OK" };
        game.Services.New<GuestClicksSystem>(network, loaded);
        WaitForTwoPolls(game);
        // Compares the whole list, so the owed clear must come first and must not be repeated once
        // answered.
        Assert.Equal(["das.guest_clear_click", "das.guest_get_click"], network.Asked);
    }

    [Fact]
    public void AClockSetBackWhileTheGameRunsStopsNoPolling()
    {
        using var game = PlayedGame.Start();
        var network = new ScriptedNetwork(game) { ["cln_get_contact_lists_ext"] = "OK", ["das.gift_list"] = "OK" };
        game.Services.New<FriendsSystem>(network);
        game.Services.New<GuestClicksSystem>(network);
        game.Wait(7);
        network.Asked.Clear();
        // A poll that was due at a stored clock time would now be three hours further off.
        game.Skip(hours: -3);
        game.Wait(FriendsConst.FRIEND_LIST_UPDATE_TIME);
        Assert.Contains("das.gift_list", network.Asked);
        Assert.Contains("das.guest_get_click", network.Asked);
    }

    [Fact]
    public void OfAnOddLetterWhatMakesSenseIsKept()
    {
        using var game = PlayedGame.Start();
        var mail = game.Get<ITechnicalMessagesController>();
        long now = game.Now.ToUnixTimeSeconds();
        // Letter 1 has just reached the spoil time and is dropped, like the bare 3 and the empty
        // object. Letter 2 stays although its time is sent as text; of its items, id 999999 and
        // the count of -4 go, which leaves the 7.
        string reply = $$$"""
            {"techMessage":[3,{},{"v":{"id":1,"msg":"%old%","ts":{{{now - ITechnicalMessagesController.TECHNICAL_MSG_SPOIL_TIME}}} }},
            {"v":{"id":2,"msg":"%","ts":"{{{now}}}","items":[{"id":999999,"count":1},{"id":15,"count":-4},{"id":35,"count":7}]}}]}
            """;
        // The same reply comes twice, yet the letter must be there once.
        for (int delivery = 0; delivery < 2; delivery++) mail.UpdateMessages(ScriptedNetwork.Read(reply).Data);

        var letter = Assert.Single(mail.GetFilteredMessages());
        Assert.Equal("text_message_technical_desc", letter.Description);
        Assert.Equal(7, Assert.Single(letter.Items).Count);
    }

    /// <summary>Waits for two polls. One comes every twenty seconds, and the server hears only of what is saved.</summary>
    static void WaitForTwoPolls(PlayedGame game)
    {
        for (int poll = 0; poll < 2; poll++)
        {
            game.Wait(21);
            game.FinishSaving();
            game.Settle();
        }
    }

    /// <summary>Answers each method with its text a moment later, and refuses those that have none.</summary>
    sealed class ScriptedNetwork(PlayedGame game) : Dictionary<string, string>, INetworkSystem
    {
        public List<string> Asked { get; } = [];

        public static NetResult Read(string reply) => NetResult.Read(System.Text.Encoding.UTF8.GetBytes(reply));

        public void Schedule(INetCommand command, WorkerType worker, CommandExecuteType type)
        {
            Asked.Add(command.MethodName);
            // The reply is looked up when the delay ends, not when the request is made, so an
            // entry changed meanwhile applies to requests already under way.
            game.Stage.Tweens.Call(0.1f, () => command.HandleResult(Read(this.GetValueOrDefault(command.MethodName, Refusal))));
        }

        public ISession GetSession() => game.Get<INetworkSystem>().GetSession();
        public Task Finish() => Task.CompletedTask;
        public void Dispose() { }
    }
}
