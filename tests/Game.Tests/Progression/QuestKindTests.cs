/*
 * Checks which deeds move the progress of which quest types, and what limits that progress. The
 * first two tests begin the labelled quests of BeginOneOfEachKind, then pass one deed after
 * another to Counts, which compares progress before and after and fails on a movement that was not
 * named. As the same quests serve a whole test, their progress adds up from deed to deed. The
 * remaining tests begin single quests and look at counts taken from what the player already has,
 * at restored progress, at the bounds of a task and at the quests in the game data.
 */
using static Ostrevia.Game.QuestType;

namespace Ostrevia.Game.Tests;

public sealed class QuestKindTests
{
    [Fact]
    public void EachDeedInTheCityCountsForItsOwnKindOfQuestAndNoOther()
    {
        using var game = PlayedGame.Start();
        var souvenirs = game.Get<ICollectionsService>().GetCollection(game.Entity("first-souvenirs").Id)!;
        // The items of the collection are handed over before the quests begin, so that the claim
        // further down can succeed without these gifts counting as progress.
        foreach (var item in souvenirs.RequireItems) game.Give(item.GameItem);
        var quests = BeginOneOfEachKind(game);
        // One postcard is already held when the quests begin, and CollectWithStorage takes it into
        // account at once. This is why later checks compare differences and not totals.
        Assert.Equal([1], quests["held postcard"].Progress());

        Counts(quests, () => game.Build("flower-stall"), "stall");
        Counts(quests, () => game.Give("postcard"), "postcard", "held postcard");
        // The same item arrives here with a NewLevelContext, and neither postcard quest may move,
        // not even the one that looks at the storage.
        Counts(quests, () => game.Get<IInventoryService>().AddItem(game.Entity("postcard"), 1, new NewLevelContext(2)));
        Counts(quests, () => game.Get<IShieldClickQuestService>().RaiseEvent(KeyObjectOf(game, "biogas-works-2")), "biogas");
        // The event is the same as for the biogas works, but the diner is outside the group that
        // the quest names.
        Counts(quests, () => game.Get<IShieldClickQuestService>().RaiseEvent(game.Building("diner")));
        Counts(quests, () => game.Get<IBuffSystem>().AddBuff(game.Entity("tailwind")), "boost");
        // A fall in progress would fail here as well as a rise, so this also shows that the claim
        // leaves both postcard quests where they were.
        Counts(quests, () => game.Get<ICollectionsService>().ClaimCollection(souvenirs), "collection");

        foreach (var quest in quests.Values) quest.Unsubscribe();
        // The gift that moved two quests above moves none after Unsubscribe.
        Counts(quests, () => game.Give("postcard"));
    }

    [Fact]
    public void EachDeedOfTheFleetCountsForItsOwnKindOfQuestAndNoOther()
    {
        using var game = PlayedGame.Start();
        var contracts = game.Get<IContractService>();
        var fleet = game.Get<ITransportSystem>();
        var aircraft = Vehicle(game, "dragonfly");
        var truck = Vehicle(game, "buffalo");
        // The contract is made before the quests begin and is kept for the start and the finish
        // below, so that creating it cannot be mistaken for a deed.
        var flight = contracts.CreateAircraftContract(aircraft, game.Entity("clover-field"));
        var quests = BeginOneOfEachKind(game);

        Counts(quests, () => game.Send(new GuestAircraftQuestMessage(KeyObjectOf(game, "island-taxi"))), "guest", "any guest");
        Counts(quests, () => game.Send(new GuestAircraftQuestMessage(KeyObjectOf(game, "royal-visit"))), "any guest");
        Counts(quests, () => fleet.AddNewTransport(aircraft), "buy", "aircraft");
        // AddTransport leaves the truck count alone, while AddNewTransport on the next line raises
        // it. The truck is still needed in the fleet for its upgrade step.
        Counts(quests, () => fleet.AddTransport(truck));
        Counts(quests, () => fleet.AddNewTransport(Vehicle(game, "rhino")), "trucks");
        Counts(quests, () => aircraft.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed), "aircraft step");
        Counts(quests, () => truck.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed), "truck step", "group step");
        // The aircraft was added directly to the fleet and has no stand, so the error has to be
        // announced before the flight begins.
        game.ExpectError("transport doesn't have parking");
        // Only the quest for this very flight moves at the start. The StartFlight quest on
        // "any-flight" stays, whereas at the finish the CompleteFlight quest on "any-flight" does
        // count.
        Counts(quests, () => contracts.StartContract(flight), "start");
        Counts(quests, () => contracts.FinishContract(flight), "flight", "any flight", "anything flown");
        Counts(quests, () => game.Get<IFriendTransportClickDispatcher>().DispatchTransportClick(new(new(), aircraft.KeyObject.Entity.Id)), "tap");

        foreach (var quest in quests.Values) quest.Unsubscribe();
        Counts(quests, () => aircraft.TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Fuel));
    }

    [Fact]
    public void AnUpgradeTaskCountsTheStepsThatFleetAndReserveHave()
    {
        // The quest begins after the upgrades, so its progress has to come from the vehicles as
        // they are. Three steps were made, but the truck's does not count for "any-aircraft": one
        // in the reserve plus one in the fleet gives 2.
        using var game = PlayedGame.Start().AtLevel(7);
        game.Upgrade(game.Building("reserve-hangar-site"));
        game.GiveVehicle("husky-pup").TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        game.GiveReservedVehicle("little-sparrow").TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        game.GiveVehicle("little-sparrow").TransportUpgrades.AddNextUpgrade(TransportCharacteristic.Speed);
        Assert.Equal([2], game.BeginQuest(UpgradeTransport, ("any-aircraft", 3)).Progress());
    }

    [Fact]
    public void ABuildingCountsOnceWhateverItsLevelAndOnlyWhileItStandsFinished()
    {
        using var game = PlayedGame.Start();
        int standing = game.Buildings("little-cottage").Count;
        var upgraded = game.Upgrade(game.Build("little-cottage"));
        // This cottage stays an unfinished site, so it appears in neither count. The upgraded one
        // appears in both, once as a cottage and once for the second level.
        var site = game.Place("little-cottage");
        var quest = game.BeginQuest(Build, ("little-cottage", 20), ("little-cottage-2", 20));
        Assert.Equal([standing + 1, 1], quest.Progress());

        // Another upgrade must not make the same house count again, and removing a site that never
        // counted must not take anything away.
        upgraded = game.Upgrade(upgraded);
        game.Do(() => game.Get<IMapObjectSystem>().Remove(site));
        Assert.Equal([standing + 1, 1], quest.Progress());

        game.Upgrade(game.Build("little-cottage"));
        Assert.Equal([standing + 2, 2], quest.Progress());

        // Progress of a Build quest can fall: the house counted for both tasks, so each loses one.
        game.Do(() => game.Get<IMapObjectSystem>().Remove(upgraded));
        Assert.Equal([standing + 1, 1], quest.Progress());
    }

    [Fact]
    public void AnOrderCountsForItsBuildingItsGroupAndAny()
    {
        using var game = PlayedGame.Start().AtLevel(8);
        var quest = game.BeginQuest(CompleteOrder, ("italian-restaurant", 9), ("any-kitchen", 9), ("any-order", 9), ("furniture-shop", 9));
        // A restaurant is built only if the game has none at this level. Its order appears with
        // some delay, hence the wait, and the goods must be in hand before the order can be
        // completed.
        var restaurant = game.Buildings("italian-restaurant").FirstOrDefault() ?? game.Build("italian-restaurant");
        var bureau = game.Get<IBureauSystem>();
        game.WaitUntil(() => bureau.GetSlot(restaurant) is not null, atMostSeconds: 10);
        foreach (var item in bureau.GetSlot(restaurant)!.Order.RequiredItems) game.Give(item.Entity, item.Count);

        game.Do(() => bureau.CompleteOrder(restaurant));
        // Progress comes in the order of the tasks: the restaurant itself, its group and any order
        // each gain one, and the furniture shop gains nothing.
        Assert.Equal([1, 1, 1, 0], quest.Progress());
    }

    [Fact]
    public void OwnedVehiclesIncludeTheReserveAndLevelsTheOnesReached()
    {
        using var game = PlayedGame.Start().AtLevel(2);
        game.Upgrade(game.Building("reserve-hangar-site"));
        game.GiveReservedVehicle("kingfisher");
        // This number leaves the reserve out, so the kingfisher is the extra one that the quest
        // has to find.
        int inFleet = game.Get<ITransportSystem>().GetTransportAmountByType(TransportType.Aircraft);
        Assert.Equal([inFleet + 1], game.BeginQuest(CountOfAircraft, ("all-aircraft", 9)).Progress());

        var level = game.BeginQuest(LevelUp, ("own-level", 9));
        Assert.Equal([2], level.Progress());
        game.Give("experience", 1500);
        // The experience may be enough for several levels, so the expected value is read from the
        // level controller and not written down.
        Assert.Equal([game.Get<IPlayerLevelController>().CurrentLevel], level.Progress());
    }

    [Fact]
    public void BoostsThatComeBackFromTheSaveAreNotUsedAgain()
    {
        using var game = PlayedGame.Start();
        var quest = game.BeginQuest(BuffUse, ("any-boost", 9));
        quest.Deserialize(new() { Tasks = [new() { ID = game.Entity("any-boost").Id, Progress = 3 }] });

        // With Loaded off, the boost is added as it would be while a save is being read. The
        // restored progress of 3 would become 4 if that counted as a use.
        game.Get<GameState>().Loaded = false;
        game.Get<IBuffSystem>().AddBuff(game.Entity("tailwind"));
        game.Get<GameState>().Loaded = true;
        Assert.Equal([3], quest.Progress());
    }

    [Fact]
    public void ProgressStaysWithinItsTargetAndACompletedQuestTakesNoMore()
    {
        using var game = PlayedGame.Start();
        var quest = game.BeginQuest(Collect, ("bricks", 5), ("beams", 1));
        int bricks = game.Entity("bricks").Id, completions = 0;
        quest.OnCompleted += _ => completions++;

        quest.TryAddProgress(bricks, -3);
        Assert.Equal([0, 0], quest.Progress());
        quest.TryAddProgress(bricks, 4);
        quest.Deserialize(new() { Tasks = [new() { ID = bricks, Progress = 2 }] });
        Assert.Equal([4, 0], quest.Progress());
        quest.TryAddProgress(bricks, int.MaxValue);
        game.Give("beams");
        quest.TryAddProgress(bricks, -1);
        Assert.Equal([5, 1], quest.Progress());
        Assert.Equal(1, completions);
    }

    [Fact]
    public void EveryQuestOfTheGameDataCanBeMadeAskedAndPictured()
    {
        using var game = PlayedGame.Start();
        // The result of the conditions call is not looked at, because the point is that it can be
        // asked for each quest without an exception.
        foreach (var entity in game.Get<IDb>().GetEntities().Where(entity => entity.HasBehaviour<Quest>()))
        {
            game.Get<IGameConditionsService>().GetUnreachedAccessibilityConditions(entity);
            var quest = game.Get<IGameQuestFactory>().CreateQuest(entity)!;
            quest.Activate();
            Assert.True(Assets.Picture(quest.GetIconKey()) is not null, $"{entity} has no picture.");
        }
    }

    /// <summary>
    /// The target of 9 is far above what a test adds, so no quest completes and stops counting
    /// midway. Each quest has a single task, which Counts relies on.
    /// </summary>
    static Dictionary<string, IGameQuest> BeginOneOfEachKind(PlayedGame game) => new()
    {
        ["stall"] = game.BeginQuest(Build, ("flower-stall", 9)),
        ["postcard"] = game.BeginQuest(Collect, ("postcard", 9)),
        ["held postcard"] = game.BeginQuest(CollectWithStorage, ("postcard", 9)),
        ["guest"] = game.BeginQuest(AcceptGuestPlane, ("island-taxi", 9)),
        ["any guest"] = game.BeginQuest(AcceptGuestPlane, ("any-guest-aircraft", 9)),
        ["start"] = game.BeginQuest(StartFlight, ("clover-field", 9)),
        ["start any"] = game.BeginQuest(StartFlight, ("any-flight", 9)),
        ["flight"] = game.BeginQuest(CompleteFlight, ("clover-field", 9)),
        ["other flight"] = game.BeginQuest(CompleteFlight, ("pebble-bay", 9)),
        ["any flight"] = game.BeginQuest(CompleteFlight, ("any-flight", 9)),
        ["anything flown"] = game.BeginQuest(CompleteFlight, (GameConst.ANY_ID, 9)),
        ["order"] = game.BeginQuest(CompleteOrder, ("any-order", 9)),
        ["collection"] = game.BeginQuest(CollectionComplete, ("first-souvenirs", 9)),
        ["buy"] = game.BeginQuest(BuyPlane, ("dragonfly", 9)),
        ["aircraft"] = game.BeginQuest(CountOfAircraft, ("all-aircraft", 9)),
        ["trucks"] = game.BeginQuest(CountOfTruck, ("all-trucks", 9)),
        ["aircraft step"] = game.BeginQuest(UpgradeTransport, ("any-aircraft", 9)),
        ["truck step"] = game.BeginQuest(UpgradeTransport, ("any-truck", 9)),
        ["group step"] = game.BeginQuest(UpgradeTransport, ("all-trucks", 9)),
        ["tap"] = game.BeginQuest(FriendTransportClick, ("any-friends-vehicle", 9)),
        ["biogas"] = game.BeginQuest(BuildingContractClicked, ("any-biogas-works", 9)),
        ["boost"] = game.BeginQuest(BuffUse, ("any-boost", 9)),
    };

    /// <summary>Does a deed, and expects that it counts once for each of these quests and for no other.</summary>
    static void Counts(Dictionary<string, IGameQuest> quests, Action deed, params string[] expected)
    {
        // The snapshot is taken at once, whereas the query below runs only inside the assertion,
        // after the deed. Names are compared in sequence, so callers list them in the order in
        // which BeginOneOfEachKind adds them.
        var before = quests.ToDictionary(quest => quest.Key, quest => quest.Value.Progress()[0]);
        deed();
        var moved = quests.Select(quest => (quest.Key, By: quest.Value.Progress()[0] - before[quest.Key])).Where(quest => quest.By != 0);
        Assert.Equal(expected.Select(name => (name, 1)), moved);
    }

    /// <summary>
    /// The id is derived from the kind, so two objects of the same kind would share it. A test
    /// therefore uses each kind once per game.
    /// </summary>
    static KeyObject KeyObjectOf(PlayedGame game, Thing kind) => new(900_000 + kind.Id, 0, game.Entity(kind), null);

    /// <summary>
    /// A vehicle made this way belongs to no fleet until the test adds it.
    /// </summary>
    static Transport Vehicle(PlayedGame game, Thing model) => new(KeyObjectOf(game, model));
}
