/*
 * Plays a simulated game, lets its clock run and checks which analytics events arrive at the local
 * server, in which tables and with which fields. Many of the tests act through PlayedGame, wait,
 * and then read the AnalyticsInbox through Events, Texts and KeysOf. The storage and upload tests
 * go a level lower: they build an AnalyticStorage of their own, and one answers the network
 * commands by hand through HeldCommands. Waiting has to come before reading, since events can be
 * held back for seconds of game time.
 */
using System.Text.Json.Nodes;
using Ostrevia.LocalServer;

namespace Ostrevia.Game.Tests;

public sealed class AnalyticsTests
{
    /// <summary>
    /// The order of the words in these four constants counts, because KeysOf joins the keys in the
    /// order of the JSON and the results are compared as whole strings.
    /// </summary>
    const string Defaults = "eventTime eventNum guid uid playerLevel";
    const string Money = "revenue_usd totalCoins totalBanknotes";
    const string Supplies = "totalPassengers totalFuelAir totalFuelTruck";
    const string Device = "firstLoginTime action OS deviceName deviceType attribution_id gpu videoSetting platform sessionId gameVersion";

    /// <summary>
    /// The rows of the expected table depend on the actions before it, so dropping a step of the
    /// setup can leave a row without a matching event.
    /// </summary>
    [Fact]
    public void WhatThePlayerDoesReachesTheServerWithTheFieldsOfItsTable()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var db = game.Get<IDb>();
        game.Give(GameConst.HARD_ID, 500);
        game.Give(db.GetEntitiesByTagId(GameConst.COLLECTIBLE_ITEM_TAG_ID)[0].Id);
        game.Build("flower-stall");
        game.StartFlight(game.GiveVehicle(db.GetEntitiesByTagId(GameConst.AIRCRAFT_TAG_ID)[0].Id));
        var till = game.Get<BankTill>();
        // Takes the cheapest product on sale that is priced in the hard currency, so that the 500
        // given above can cover it. The pattern also drops entities for which Find returns null.
        // With no product left, MinBy returns null and the next use of product throws.
        var product = db.GetEntities().Select(game.Get<BankProductCatalog>().Find)
            .Where(product => product is { Currency.Id: GameConst.HARD_ID } && till.IsOnSale(product.Entity))
            .MinBy(product => product!.Price)!;
        game.Do(() => till.Buy(product.Entity));
        // Changes of items are held for fifteen seconds to be merged, so a wait shorter than that
        // would leave the items row without an event.
        game.Wait(30);

        (PortTable Table, string Keys)[] expected =
        [
            (PortTable.profile_login, $"{Device} {Money} {Supplies} videoSettingFps videoSettingUser"),
            (PortTable.fps, "minFps maxFps avgFps gameVersion"),
            (PortTable.gui_events, "event details gameVersion"),
            (PortTable.quests, "id status"),
            (PortTable.banknotes, $"delta action {Money} gameVersion"),
            (PortTable.resources, $"resourceType delta action {Money} {Supplies} gameVersion"),
            (PortTable.items, "item_id item_type delta total action source gameVersion"),
            (PortTable.collections, "id action total gameVersion"),
            (PortTable.experience, "source details delta level_goal level_left gameVersion"),
            (PortTable.building, "building_id building_type action buildingLevel total gameVersion"),
            (PortTable.flyout, "tech_type id action durability star upgrade stand_total stand_num destination"),
            (PortTable.economics, $"id price_type price bundle_id verified currency status from window value_a transaction_id gameVersion platform {Money}"),
            (PortTable.purchase, "bundle_id price price_usd currency transaction_id gameVersion platform revenue_usd"),
        ];
        // A row passes when at least one event of its table has exactly these keys in this order,
        // with the defaults last. Other events of the same table may have different keys.
        Assert.All(expected, row => Assert.Contains($"{row.Keys} {Defaults}", Events(game, row.Table).Select(KeysOf)));
        Assert.Equal(["install", "show_tos", "accept_tos", "login_start", "login_finish"], Texts(game, PortTable.profile_login, "action"));
        // The install event comes before the login, so it carries the device fields but no uid,
        // player level, money or supplies.
        Assert.Equal($"{Device} eventTime eventNum guid", KeysOf(Events(game, PortTable.profile_login)[0]));
        Assert.Equal(["started", "paid"], Texts(game, PortTable.economics, "status"));
        Assert.Equal("Commercial", Texts(game, PortTable.building, "building_type")[^1]);

        // One counter runs across all tables. With n events received, their numbers must be 1 to n
        // in order of arrival, so a lost, repeated or swapped event fails here.
        var numbers = game.Get<AnalyticsInbox>().Events.Select(received => (int)JsonNode.Parse(received.Json)!["eventNum"]!).ToList();
        Assert.Equal(Enumerable.Range(1, numbers.Count), numbers);

        // The revenue must outlive a crash. It is a tenth of the hard currency price, so a product
        // costing 50 would count as 5 dollars.
        using var later = game.RestartAfterCrash();
        Assert.Equal(product.Price / 10f, later.Get<IAnalyticPurchaseService>().RevenueUsd);
    }

    [Fact]
    public void OffersAndFriendsAreReportedUnderTheirIds()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Give(GameConst.HARD_ID, 500);
        game.Schedule("lost-luggage");
        var offer = game.Offer("lost-luggage")!;
        // The product is found by asking the offer about each entity, so the purchase below
        // belongs to the offer and its events carry the id of the offer's entity.
        var product = game.Get<IDb>().GetEntities().First(offer.CanBuy);
        game.Do(() => game.Get<BankTill>().Buy(product));
        game.Get<IFriendsAnalyticEventDispatcher>().Visit("7");
        game.Wait(20);

        // Other purchases write to the same table, so the events are narrowed to the offer before
        // their order is checked: ready, started, paid.
        var ofOffer = Events(game, PortTable.economics).Where(fields => (int)fields["id"]! == offer.OfferEntity.Id);
        Assert.Equal(["ready", "started", "paid"], ofOffer.Select(fields => (string?)fields["status"]));
        Assert.Equal($"action guid_friend total_friends gameVersion {Defaults}", KeysOf(Events(game, PortTable.friends)[^1]));
        Assert.Equal("7", Texts(game, PortTable.friends, "guid_friend")[^1]);
    }

    [Theory]
    [InlineData("big-business")]
    [InlineData("science-festival")]
    [InlineData("recycling-festival")]
    [InlineData("flight-race")]
    public void TheWindowWithWhichAnEventAnnouncesItselfIsReported(string name)
    {
        using var game = PlayedGame.Start().AtLevel(9);
        var gameEvent = game.RunEvent(name, announcesItself: true);
        game.Wait(30);

        // Assert.Single with a condition demands exactly one match, so a window reported twice
        // fails as well as one not reported.
        var window = Assert.Single(Events(game, PortTable.gui_events), fields => (string?)fields["event"] == "eventWindow");
        Assert.Equal($"{gameEvent.EventEntity.Id}", (string?)window["details"]);
    }

    [Fact]
    public void AnEventReportsItsPassAndTheFinalPlace()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        game.Give("rare-leaf", 1);
        var festival = game.RunEvent("science-festival", hours: 1, top: 520);
        game.Send(new ScienceEventWindowMessage(festival, EventWindowTab.Fair));
        game.Settle();
        // Picks the first card whose button can be used. If no card on the tab has an active
        // button, First throws before anything is tapped.
        game.Hands.Tap(game.View<LabEventWindow>().FairTab.Slots.Cards.First(card => card.UseButton.Active).UseButton);
        game.FinishSaving();
        game.Give("research-token", 100);
        game.Settle();
        // The festival lasts one hour, so 70 minutes carry the game past its end, which is what
        // brings the final_place event.
        game.Skip(minutes: 70);
        game.Wait(20);

        // Single after Distinct fails both when there is no pass event and when a second pass type
        // turns up.
        Assert.Equal("eventPass", Texts(game, PortTable.battlepass, "passType").Distinct().Single());
        // Several levels may be gained, so repeats are folded. The first levelUp must still come
        // before the first final_place.
        Assert.Equal(["levelUp", "final_place"], Texts(game, PortTable.battlepass, "action").Distinct());
        Assert.Equal($"bp_level premium id passType action paramInt1 gameVersion {Defaults}", KeysOf(Events(game, PortTable.battlepass)[^1]));
    }

    [Fact]
    public void AQuestOfAnEventNamesTheEventAndItsPass()
    {
        using var game = PlayedGame.Start().AtLevel(6);
        var fair = game.RunEvent("big-business");
        game.Send(new EventWindowMessage(fair, EventWindowTab.Quests));
        game.Settle();
        var card = game.View<EventWindow2>().Quests.Cards[0];
        // The quest is completed directly and not by playing. The tap on the card comes second, as
        // it acts on a quest that is already complete.
        game.Do(card.Quest!.Complete);
        game.Hands.Tap(card.MainButton);
        game.Wait(20);

        var completed = Assert.Single(Events(game, PortTable.quests), fields => (string?)fields["status"] == "completed");
        // A quest of an event has three more fields than the plain "id status" of other quests:
        // eventId, passLevel and tokens.
        Assert.Equal($"id status eventId passLevel tokens {Defaults}", KeysOf(completed));
        Assert.Equal(fair.EventEntity.Id, (int)completed["eventId"]!);
    }

    [Fact]
    public void AHitchCountsInItsWholeLength()
    {
        using var game = PlayedGame.Start();
        // One frame of two seconds is half a frame per second, so the expected minimum is 1 / 2 =
        // 0.5. Capping the length of a frame would give a higher number.
        game.Stage.Frame(2);
        Assert.Equal(0.5f, game.Get<IAnalyticFps>().MinFPS);
    }

    [Fact]
    public void ChangesOfAnItemWithinFifteenSecondsAreOneEventEvenAcrossARestart()
    {
        using var game = PlayedGame.Start();
        game.Give("bricks", 5);
        game.Wait(4);
        using var later = game.Restart();
        later.Give("bricks", 3);
        later.Wait(8);
        // Only 4 + 8 = 12 seconds have been waited since the first change, so nothing may have
        // been sent. The 9 seconds below take that to 21, and to 17 since the second change.
        Assert.Empty(Events(later, PortTable.items));

        later.Wait(9);
        var merged = Assert.Single(Events(later, PortTable.items));
        // The delta is the sum of both changes, 5 + 3 = 8, although a restart lies between them,
        // so the pending event has to be stored and read back.
        Assert.Equal((8, later.Count("bricks"), "Cheat"), ((int)merged["delta"]!, (int)merged["total"]!, (string?)merged["source"]));
    }

    [Fact]
    public void WhatWasNotSentGoesOutAfterTheNextStartButOnlyTheLatestHundredPacks()
    {
        using var game = PlayedGame.Start();
        game.Wait(5);
        // The numbers fit packs of a hundred events: 10,250 fill 102 packs and half of another,
        // 103 in all. Keeping the latest hundred drops three packs, ids 0 to 299, so 300 is the
        // first to arrive.
        for (int i = 0; i < 10_250; i++) game.Get<IAnalytic>().Add(PortTable.bureau, ("order_id", $"{i}"));
        using var later = game.Restart();
        later.Settle();
        Assert.Equal(["300", "301"], Texts(later, PortTable.bureau, "order_id").Take(2));
    }

    [Fact]
    public void ADamagedStoreIsAnEmptyOne()
    {
        using var game = PlayedGame.Start();
        // The file is written before the new storage is built, so the storage meets the damaged
        // bytes. It must then report no pack and not throw.
        game.Get<PlayerFolder>().Write(AnalyticStorage.ANALYTIC_FILE, [0x92, 0x00, 0x92, 0x95]);
        Assert.Null(game.Services.New<AnalyticStorage>().GetPack());
    }

    [Fact]
    public void AfterAFailureTheUploadRestsAndThenSendsThePackWhole()
    {
        using var game = PlayedGame.Start();
        var server = new HeldCommands();
        var storage = game.Services.New<AnalyticStorage>();
        for (int i = 0; i < 3; i++) storage.AddAnalyticEvent(new() { Data = new() { ["n"] = i }, TableId = 90 });
        // This upload runs on the game's time service, so game.Wait moves its delay forward, while
        // its commands stay in HeldCommands until the test answers them.
        new AnalyticNetwork(game.Get<ITimeService>(), storage, server).SendAll();

        Assert.Equal("http://host/90", server.Peek().GetRequest("http://host/{0}").RequestUri!.ToString());
        // The first event succeeds and the second fails, which leaves the pack half sent.
        server.Dequeue().HandleResult(new(true, null, null));
        server.Dequeue().HandleResult(NetResult.Fail("down", NetResultCode.TransportError));
        game.Wait(AnalyticNetwork.DelayAfterFailure - 5);
        Assert.Empty(server);

        game.Wait(10);
        // The pack starts again from its first event, so three more successes are needed although
        // one was already counted. Commands come one at a time, and the pack stays in the storage
        // until the last of them has succeeded.
        for (int i = 0; i < 3; i++)
        {
            Assert.NotNull(storage.GetPack());
            Assert.Single(server);
            server.Dequeue().HandleResult(new(true, null, null));
        }

        Assert.Null(storage.GetPack());
    }

    /// <summary>
    /// Keeps the order of arrival and parses the JSON anew on each call, so a list taken earlier
    /// does not show events that come later.
    /// </summary>
    static List<JsonObject> Events(PlayedGame game, PortTable table) =>
        [.. game.Get<AnalyticsInbox>().Events.Where(received => received.Table == (int)table).Select(received => JsonNode.Parse(received.Json)!.AsObject())];

    /// <summary>
    /// A missing key gives null. The cast suits text fields only: a number makes it throw, which is
    /// why numeric fields are read with an int cast elsewhere.
    /// </summary>
    static List<string?> Texts(PlayedGame game, PortTable table, string key) => Events(game, table).ConvertAll(fields => (string?)fields[key]);

    static string KeysOf(JsonObject fields) => string.Join(' ', fields.Select(field => field.Key));

    /// <summary>
    /// Stands in for the network: Schedule only queues the command, and the test decides when it is
    /// answered and with what result.
    /// </summary>
    sealed class HeldCommands : Queue<INetCommand>, INetworkSystem
    {
        public ISession GetSession() => new MobileSession();
        public void Schedule(INetCommand command, WorkerType worker, CommandExecuteType type) => Enqueue(command);
        public Task Finish() => Task.CompletedTask;
        public void Dispose() { }
    }
}
