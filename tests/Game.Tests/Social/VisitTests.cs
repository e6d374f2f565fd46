/*
 * Sends the player to other cities and back, and checks what is shown, paid, saved and refused on
 * the way. Ordinary visits use the game's own IVisitService through game.Visit, while damaged or
 * odd cities are served as fixed bytes by a separate VisitService from ServiceFor. Scene and
 * Layout take snapshots that are compared before a visit and after the return. Tests that need
 * friends start from WithNeighbours, and TapParked taps a vehicle of the visited city by its index
 * in Parked.
 */
using System.Buffers;
using System.Numerics;

namespace Ostrevia.Game.Tests;

public sealed class VisitTests
{
    /// <summary>
    /// Friend and Requester get their standing from the game that WithNeighbours prepares, while
    /// Sleeper is added to the friends by hand in the one test that needs him.
    /// </summary>
    const int Guide = 1, Friend = 2001, Sleeper = 2004, Requester = 2005, Stranger = 2030;

    [Fact]
    public void AVisitShowsOnlyTheFriendsCityAndHomeIsAsItWas()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var parked = game.GiveVehicle("little-sparrow").KeyObject.MapObject!;
        game.CloseWindows();
        game.LookAt(new(-20, 0, 30));
        var before = Scene(game);
        var camera = game.Get<World>().Camera;
        // The chained assignment gives distance the assigned 50, not a value read back from the
        // camera.
        float distance = camera.Distance = 50;

        game.Visit(Guide);
        Assert.True(game.Hands.Sees("City of Orlena"));
        Assert.False(game.Get<IHUDController>().IsVisible);
        Assert.DoesNotContain(game.Get<IMapObjectSystem>().Buildings, building => building.MapObject!.Transform.IsOn);
        Assert.DoesNotContain(game.Get<ITileMap<MapObject>>().GetObjects(), own => own.Transform.IsOn);
        Assert.False(parked.Transform.IsOn);
        // Commands for the player's own city must do nothing during a visit: the editor stays
        // shut, and the redirect to coins returns false and asks the player to go home first.
        game.Send(new StartCityEditorMoveBuilding(null));
        Assert.False(game.Get<ICityEditorController>().IsActive);
        game.Settle();
        game.Do(() => Assert.False(game.Get<IRedirectSystem>().GetCoins()));
        game.Settle();
        Assert.True(game.Sees("text_friend_visit_go_home_first"));

        // Goes on to a second city without going home, so the comparison with the first snapshot
        // below also shows that the state of home was not overwritten on the way.
        game.Visit(Stranger);
        Assert.True(camera.Distance > distance);
        bool isSaved = false;
        // Looks for a save made when the player's own aircraft is already back on the map but the
        // visit has not ended yet. The |= keeps a hit when later saves don't match.
        game.Get<IGameLogic>().OnGameSave += () => isSaved |= parked.Transform.IsOn && game.Get<IVisitService>().IsVisiting;
        game.Press("btn_home");
        game.WaitUntil(() => !game.Get<IMainScene>().GameLoader.IsShown && !game.Get<IVisitService>().IsVisiting, 10);
        Assert.Equal(before, Scene(game));
        Assert.Equal(distance, camera.Distance);
        Assert.True(parked.Transform.IsOn && isSaved);
        game.Tap("diner");
        Assert.NotNull(game.TopWindow);
    }

    [Fact]
    public void TheBackKeyLeadsHome()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        game.Visit(Guide);
        game.Hands.PressKey(Key.Escape);
        game.WaitUntil(() => !game.Get<IVisitService>().IsVisiting, 10);
        Assert.Null(game.TopWindow);
    }

    [Fact]
    public void AnAircraftThatComesHomeDuringAVisitPaysWhenThePlayerIsBack()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        var aircraft = game.GiveVehicle("little-sparrow");
        var flight = game.StartFlight(aircraft);
        game.CloseWindows();
        game.WaitUntil(() => flight.IsCompleted());

        game.Visit(Guide);
        game.Wait(60);
        // The flight was completed before the visit, yet a minute abroad must not settle it: the
        // aircraft holds the same contract until the player is home.
        Assert.Same(flight, aircraft.Contract.Value);

        game.GoHome();
        game.WaitUntil(() => aircraft.IsFree, 60);
    }

    [Fact]
    public void TheLoadingBarCountsTheFriendsBuildings()
    {
        using var game = PlayedGame.Start().AtLevel(3);
        HashSet<float> shown = [];
        // Samples the bar on each update, but the set keeps distinct values only, so updates in
        // which it stands still don't count.
        game.Get<ITimeService>().OnUnscaledUpdate += () => shown.Add(game.Get<IMainScene>().GameLoader.Progress);
        game.Visit(Guide);
        Assert.InRange(shown.Count, 10, 100);
    }

    [Fact]
    public void AWindowThatWaitedLeadsToNoHiddenBuilding()
    {
        using var game = PlayedGame.Start().WithFriends();
        game.Send(new OpenFriendWindowMessage());
        // The congratulation has to wait behind the open friends window and appears only in the
        // friend's city. Its button must not move the camera there to a building that is hidden.
        game.Upgrade(game.Building("control-tower"));
        game.Hands.Tap(game.FriendCard(Guide).VisitFriendButton);
        game.WaitForJourney();
        var place = game.Get<World>().Camera.Pivot;

        Assert.IsType<BuildingCongratsWindow>(game.TopWindow);
        game.Press("btn_ok");
        game.Wait(3);
        Assert.Equal(place, game.Get<World>().Camera.Pivot);
    }

    [Fact]
    public void EachParkedVehiclePaysOnceADayAndACrashDuringTheVisitLosesNothing()
    {
        using var game = WithNeighbours();
        var own = Layout(game);
        game.Give(GameConst.STRONG_COFFEE_ID, 2);
        int coffees = game.Count(GameConst.STRONG_COFFEE_ID), coins = game.Count("coins"), vehicles = 0;
        // A goal of 99 is out of reach, so neither quest is completed and progress can be read
        // throughout.
        var waving = game.BeginQuest(QuestType.FriendTransportClick, ("any-friends-vehicle", 99));
        var building = game.BeginQuest(QuestType.Build, ("little-cottage", 99));
        game.Visit(Friend);
        for (; vehicles < Parked(game).Count; vehicles++) TapParked(game, vehicles);
        // A second tap on a vehicle that has paid opens its info window and adds no coins, so the
        // totals below count each vehicle once.
        TapParked(game, 0);
        Assert.IsType<BuildingInfoWindow>(game.TopWindow);
        Assert.Equal(coins + game.CoinsFrom("friends-aircraft") * vehicles, game.Count("coins"));
        Assert.Equal([vehicles], waving.Progress());
        // The build quest counts the player's own cottages and must not count those in the
        // friend's city.
        Assert.Equal([game.Buildings("little-cottage").Count], building.Progress());
        // However many vehicles are tapped, the visit costs one coffee and one of the twelve daily
        // visits.
        Assert.Equal(coffees - 1, game.Count(GameConst.STRONG_COFFEE_ID));
        Assert.Equal(11, game.Get<IFriendsSystem>().FriendsData.FreeVisitsAmount);

        using var later = game.RestartAfterCrash();
        Assert.Equal(own, Layout(later));
        Assert.Equal(coins + game.CoinsFrom("friends-aircraft") * vehicles, later.Count("coins"));
        Assert.True(later.Storage<VisitStorageV1>().CheckFriendVisited(later.Person(Friend)));

        using var tomorrow = later.Restart(TimeSpan.FromDays(1));
        tomorrow.Settle();
        Assert.Equal(12, tomorrow.Get<IVisitService>().VisitCount.GetVisitsLeft());
    }

    [Theory]
    [InlineData("text_friend_wake_up_friend", GameConst.STRONG_COFFEE_ID)]
    [InlineData("text_friend_add_visit", GameConst.ADRENALIN_ID)]
    public void ASleeperAndAThirteenthVisitCostBanknotes(string question, int item)
    {
        using var game = WithNeighbours();
        if (item is GameConst.STRONG_COFFEE_ID)
        {
            // A last time in the game of 1, a second after the epoch if read as Unix time, makes
            // this friend a sleeper.
            game.Get<IFriendsSystem>().FriendsData.Friends.Add(new() { Uid = Sleeper, ProfileData = new() { Level = 12, LastTimeInGame = 1 } });
        }
        else
        {
            // Uses up the twelve visits of the day on uids 0 to 11, so the one below is the
            // thirteenth.
            for (int other = 0; other < 12; other++) game.Get<IVisitService>().VisitCount.Visit(new($"{other}"));
        }

        int price = game.Get<IDb>().GetStorePageItem(item)!.Count;
        game.Give("banknotes", price);
        int banknotes = game.Count("banknotes"), coins = game.Count("coins");
        game.Visit(item is GameConst.STRONG_COFFEE_ID ? Sleeper : Friend);
        // This tap must raise the question and pay nothing yet.
        TapParked(game, 0);
        Assert.True(game.Sees(question));
        Assert.Equal(coins, game.Count("coins"));

        game.Hands.Tap($"{price}");
        game.Settle();
        TapParked(game, 1);
        // Paying the price also completes the tap that raised the question, so with the second
        // vehicle two rewards have come in. The bought item is used at once, which leaves none.
        Assert.Equal((banknotes - price, coins + 2 * game.CoinsFrom("friends-aircraft"), 0), (game.Count("banknotes"), game.Count("coins"), game.Count(item)));
    }

    [Fact]
    public void ARequesterIsAcceptedAndGiftedInHisCityAndAStrangerInvitedOnce()
    {
        using var game = WithNeighbours();
        game.Visit(Requester);
        int coins = game.Count("coins");
        // A requester's vehicles pay nothing until he is accepted, and this tap must not use up
        // vehicle 0, which pays after that.
        TapParked(game, 0);
        game.CloseWindows();
        Assert.Equal(coins, game.Count("coins"));
        game.Press("btn_accept_friend");
        game.WaitUntil(() => game.Sees("btn_gift"), 5);
        TapParked(game, 0);
        Assert.Equal(coins + game.CoinsFrom("friends-aircraft"), game.Count("coins"));
        game.Press("btn_gift");
        Assert.True(game.Hands.Sees(game.View<GuestBottomPanelView>().HaveGift));

        // Ends the friendship while the player is still in his city: the panel has to offer an
        // invitation again, and vehicle 1, not tapped before, must not pay.
        game.Do(() => game.Friends.RemoveFriend(game.Person(Requester)));
        game.WaitUntil(() => game.Sees("btn_invite_friend"), 5);
        TapParked(game, 1);
        Assert.Null(game.TopWindow);
        Assert.Equal(coins + game.CoinsFrom("friends-aircraft"), game.Count("coins"));

        game.Visit(Stranger);
        Assert.True(game.Sees("text_friend_visit_stranger_desc"));
        game.Press("btn_invite_friend");
        game.WaitUntil(() => game.Hands.Sees(game.View<GuestBottomPanelView>().AlreadyInvite), 5);
        game.Press("btn_invite_friend");
        game.Settle();
        Assert.True(game.Sees("text_friend_same_friend_request"));
    }

    [Fact]
    public void OneCarPaysAndNoOtherDuringThePause()
    {
        using var game = PlayedGame.Start();
        game.Visit(Guide);
        var traffic = game.Get<ICityTrafficSystem>();
        int coins = game.Count("coins");
        game.Do(Assert.Single(CarClicks()).Execute);
        game.Wait(5);
        Assert.Equal(coins + game.CoinsFrom("friends-traffic"), game.Count("coins"));
        Assert.Empty(CarClicks());

        game.Visit(Guide);
        Assert.Single(CarClicks());

        // Finds the cars that can be tapped by looking up each car's transform in the click map.
        // OfType drops cars without an entry as well as those with another kind of click.
        IEnumerable<VisitClick> CarClicks() =>
            traffic.GetCars().Select(car => game.Get<VisitSolverToggleService>().GetClickMap().Get(traffic.GetCarTransform(car.Id))).OfType<VisitClick>();
    }

    [Fact]
    public void TheNeighboursHaveSixCitiesWithAircraftAndTrucksToTap()
    {
        using var game = PlayedGame.Start();
        HashSet<int> sizes = [];
        foreach (int uid in (int[])[2001, 2008, 2006, 2009, 2014, 2017])
        {
            game.Visit(uid);
            Assert.Equal([TransportTypes.Planes, TransportTypes.Cars], Parked(game).Select(vehicle => vehicle.Type).Distinct());
            // Add returns false for a number already in the set, so two cities with equally many
            // pieces fail the test.
            Assert.True(sizes.Add(Scene(game).Pieces));
        }
    }

    [Fact]
    public void DamagedHugeAndHostileCitiesEndInAPopupAtHome()
    {
        using var game = PlayedGame.Start();
        game.ExpectError("cannot be read");
        var before = Scene(game);
        byte[] whole = Assets.Data("orlena")!;
        // The first entries are empty, cut in half or followed by 2 << 20 = 2,097,152 zero bytes.
        // Those made by City are properly written but hold 5000 buildings, a position that is not
        // a number, or a tile at the lowest int.
        byte[][] cities =
        [
            [],
            whole[..(whole.Length / 2)],
            [.. whole, .. new byte[2 << 20]],
            [0x92, 0, 0x92, 0xDD, 0x7F, 0xFF, 0xFF, 0xFF],
            [0x92, 9, .. Enumerable.Repeat((byte)0x91, 200_000)],
            City(Enumerable.Repeat(new BuildingData { EntityID = 18 }, 5000)),
            City([new() { EntityID = 18, Position = (float.NaN, 0, 0) }]),
            City([new() { EntityID = 18, PlaceAsTile = true, Tile = (int.MinValue, 0) }]),
        ];
        foreach (byte[] city in cities)
        {
            // A new service for each city, whose IsVisiting is the one to check, as the game's own
            // service takes no part in these visits.
            var visits = ServiceFor(game, city);
            game.Travel(() => visits.GoToPlayer(game.Person(Stranger)));
            AssertRefused(game, visits);
        }

        game.Visit(999);
        AssertRefused(game, game.Get<IVisitService>());
        Assert.Equal(before, Scene(game));
    }

    [Fact]
    public void WhatIsMissingOrUnknownInACityIsLeftOut()
    {
        using var game = PlayedGame.Start();
        // None of these entries may end the visit, unlike the cities that are refused as a whole.
        // The null! puts a real null into the list.
        var visits = ServiceFor(game, City([null!, new() { EntityID = -5 }, new() { EntityID = 35 }, new() { EntityID = 18, Orientation = (Orientation)9 }]));
        game.Travel(() => visits.GoToPlayer(game.Person(Stranger)));
        game.Wait(10);
        Assert.True(visits.IsVisiting);
        game.Travel(visits.GoBack);
        Assert.True(game.Get<IHUDController>().IsVisible);
    }

    [Fact]
    public void ASystemThatFailsInTheSwapLeadsHome()
    {
        using var game = PlayedGame.Start();
        game.ExpectError("broken");
        var before = Scene(game);
        // Has to be registered before the visit, so that its Load is called among those of the
        // real systems.
        game.Services.AddToContainer<IOnOtherProfileSystem>(new BrokenSystem());
        game.Visit(Guide);
        AssertRefused(game, game.Get<IVisitService>());
        Assert.Equal(before, Scene(game));
    }

    /// <summary>
    /// Parts are compared as numbers, so 1.10.0 is above 1.9.9, though as text it would be below. A
    /// version without its third part ranks under the same one with a zero. An empty minimum admits
    /// a readable version, but an empty version or an unreadable minimum is refused.
    /// </summary>
    [Theory]
    [InlineData("1.2.0", "1.2.0", true)]
    [InlineData("1.10.0", "1.9.9", true)]
    [InlineData("1.0", "", true)]
    [InlineData("1.2", "1.2.0", false)]
    [InlineData("", "", false)]
    [InlineData("1.0", "soon", false)]
    public void OldVersionsAreRefused(string version, string minimum, bool isRecent) => Assert.Equal(isRecent, FriendCities.IsRecent(version, minimum));

    static PlayedGame WithNeighbours()
    {
        var game = PlayedGame.Start().AtLevel(4);
        // The friendship with Friend takes time to come about, hence the skip and the wait. The
        // caller has to dispose of the returned game.
        game.Skip(minutes: 6);
        game.WaitUntil(() => game.Get<IFriendsSystem>().FriendsData.IsFriend(Friend));
        game.CloseWindows();
        return game;
    }

    static IReadOnlyList<TransportPlacementData> Parked(PlayedGame game) => game.Get<TransportPlacement>().GetTransports();

    static void TapParked(PlayedGame game, int index)
    {
        var vehicle = Parked(game)[index].View.Transform;
        // Brings the vehicle into view first, because the tap goes to its place on the screen.
        game.LookAt(vehicle.Position);
        game.Hands.Tap(vehicle);
        game.Settle();
    }

    /// <summary>
    /// Text can be compared between two runs of the game, whose objects differ. The order of
    /// buildings and roads counts as well.
    /// </summary>
    static string Layout(PlayedGame game) =>
        string.Join(' ', game.Get<IMapObjectSystem>().Buildings.Select(building => $"{building.Entity.Id}{building.MapObject!.Transform.Position}"))
        + string.Join(' ', game.Get<IRoadsService>().GetAllRoadsTiles());

    /// <summary>What is seen: the buildings and roads, whoever owns them, and the camera.</summary>
    static (int Pieces, Vector3 Camera, Rect Bounds, bool HasHud) Scene(PlayedGame game)
    {
        List<Node3D> nodes = [];
        game.Get<World>().FindAll(nodes);
        // Picks pieces by node name, so renaming these nodes changes the count. Nodes that are off
        // are left out, which is how the player's own city drops out during a visit.
        int pieces = nodes.Count(node => node.IsOn && (node.Name is "road_tile" || node.Name.StartsWith("[id:") || node.Name.StartsWith("friend's")));
        return (pieces, game.Get<World>().Camera.Pivot, game.Get<CameraBounds>().Bounds, game.Get<IHUDController>().IsVisible);
    }

    static void AssertRefused(PlayedGame game, IVisitService visits)
    {
        Assert.False(visits.IsVisiting);
        Assert.True(game.Sees("text_friend_visit_failed"));
        // Closes the popup, so that the next refusal in a loop has to show its own.
        game.CloseWindows();
    }

    /// <summary>Makes a city without roads and vehicles.</summary>
    static byte[] City(IEnumerable<BuildingData> buildings)
    {
        var content = new ArrayBufferWriter<byte>();
        new MapLoader().Write(content, new MapStorageV1 { Buildings = [.. buildings] });
        return [.. content.WrittenSpan, 0xC0, 0xC0];
    }

    static VisitService ServiceFor(PlayedGame game, byte[] city)
    {
        // One loader fills both places, so the same bytes come whichever of them is asked, and
        // whoever is visited.
        var loader = new FixedCity(city, game.Get<IDb>());
        var cities = game.Services.New<FriendCities>(new ProfileDataLoaders(loader, loader));
        return game.Services.New<VisitService>(cities, game.Services.New<VisitMapSwitcher>(), game.Services.New<VisitCamera>());
    }

    sealed class FixedCity(byte[] content, IDb db) : IProfileDataLoader
    {
        /// <summary>
        /// Read runs before the task is made, so bytes that can't be read throw from this call and
        /// not from the returned task.
        /// </summary>
        public Task<FriendData> TryGetFriend(FriendInfo friendInfo) => Task.FromResult(new FriendData(PlayerMapData.Read(friendInfo, content, db), "1.0.0"));
    }

    sealed class BrokenSystem : IOnOtherProfileSystem
    {
        public int GetPriority() => 2;
        /// <summary>
        /// Throws from the call itself and returns no failed task, while Unload succeeds, so the
        /// way home is not disturbed.
        /// </summary>
        public Task Load(PlayerMapData city, ILoadingQueue loadingQueue) => throw new InvalidOperationException("broken");
        public Task Unload(ILoadingQueue loadingQueue) => Task.CompletedTask;
    }
}
