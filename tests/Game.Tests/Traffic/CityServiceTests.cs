/*
 * Plays whole stretches of the game to check the traffic that earns something: citizens and
 * tourists who walk to a stop and ride the bus to the terminal, the tax car that collects coins
 * from shops, and the schools that turn citizens into specialists. A typical test brings somebody
 * or something on its way, disturbs it by a visit, a restart, a crash or a change of the map, and
 * then counts what has arrived. Changes to the game go through Do, and time passes in Wait,
 * WaitUntil and Settle. Most sums rest on one rule: whoever is on the way is not yet in the
 * player's store.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public sealed class CityServiceTests : IDisposable
{
    const int Citizen = 2412, VisualTourist = 2438, Cottage = 18;

    /// <summary>
    /// xUnit creates the class anew for each test case, so each one begins with a fresh game and
    /// Dispose ends it. A game that a test starts or restarts itself is disposed by that test.
    /// </summary>
    readonly PlayedGame _game = PlayedGame.Start();

    IPassengerWalkerSystem Walkers => _game.Get<IPassengerWalkerSystem>();
    IPassagerWalkerContainer Waiting => _game.Get<IPassagerWalkerContainer>();
    CityBus Bus => _game.Get<ICityBusSystem>().GetFirstBus()!;
    TaxCar Car => _game.Get<ITaxCollectorSystem>().GetFirstCar()!;
    /// <summary>
    /// Looked up at each use, so a test that removes the stop reads this before the removal and not
    /// after it.
    /// </summary>
    MapObject Stop => _game.Building("city-bus-stop").MapObject!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ACitizenWalksToTheStopAndTheBusBringsHimToTheTerminal()
    {
        int before = _game.Count(GameConst.PASSENGERS_ID);

        _game.WaitUntil(() => Walkers.ActiveWalkers.Count > 0);
        _game.WaitUntil(() => Waiting.GetCount(Stop) > 0, atMostSeconds: 30);
        _game.WaitUntil(() => Waiting.GetCount(Bus.MapObject) > 0, atMostSeconds: 60);
        // Read while the bus is still on its way, because its count is back at 0 once it has
        // delivered. With 10 passengers before and 3 on board, the store must stay at 10 during
        // the ride and show 13 after it.
        int onBoard = Waiting.GetCount(Bus.MapObject);
        Assert.Equal(before, _game.Count(GameConst.PASSENGERS_ID));

        _game.WaitUntil(() => Waiting.GetCount(Bus.MapObject) == 0, atMostSeconds: 60);
        Assert.Equal(before + onBoard, _game.Count(GameConst.PASSENGERS_ID));
        Assert.Equal(Bus.Stand.Position, Bus.MapObject.Transform.Position);
        // For a direction of length 1, a Z of at least 0.98 allows the parked bus a turn of about
        // 11 degrees to either side.
        Assert.Equal(1, Bus.MapObject.Transform.Forward.Z, 0.02f);
    }

    [Fact]
    public void TheOfficerFetchesTheCoinsOfTheDinerInEachLap()
    {
        int before = _game.Count("coins");
        int ofVisit = _game.Get<ITaxCollectorSystem>().GetCoinsOfVisit(_game.Building("diner"));

        _game.WaitUntil(() => Car.Money > 0, atMostSeconds: 30);
        // Coins in the car are not the player's yet. They reach the store when the lap ends, so a
        // visit worth 5 leaves the store unchanged here and two laps bring 10.
        Assert.Equal(before, _game.Count("coins"));

        _game.WaitUntil(() => _game.Count("coins") == before + 2 * ofVisit, atMostSeconds: 50);
    }

    [Fact]
    public void TheTaxOfficeOpensItsGarageWhileThereIsAShopToVisit()
    {
        var office = (ModelNode)_game.Building("tax-office").MapObject!.ViewTransform!;
        _game.WaitUntil(() => office.Piece("green light")!.Active, atMostSeconds: 10);

        // The light can only go out if the diner was the last shop to visit, so this test needs a
        // starting city without another one.
        _game.Do(() => _game.Get<IMapObjectSystem>().Remove(_game.Building("diner")));
        _game.Settle();
        Assert.False(office.Piece("green light")!.Active);
    }

    [Fact]
    public void WhatIsOnItsWayIsPaidOutWhenTheGameCloses()
    {
        // Fills each place where something can be under way: coins in the car, two passengers on
        // the bus, three tourists at the stop and a citizen on foot.
        _game.WaitUntil(() => Car.Money > 0);
        _game.Do(() => Waiting.Add(Bus.MapObject, 2, PassengerType.Common));
        _game.Do(() => Waiting.Add(Stop, 3, PassengerType.Tourist));
        SendCitizen();
        int coins = _game.Count("coins") + Car.Money;
        // WalkersCount does not tell types apart. It may be added to the common passengers because
        // the tourists of this test stand at the stop and none of them walks.
        int passengers = _game.Count(GameConst.PASSENGERS_ID) + Waiting.GetAllCount(PassengerType.Common) + Walkers.WalkersCount.Value;

        using var later = _game.Restart();

        // The plain 3 holds because the game starts without tourists. A higher number would mean
        // that somebody was paid out twice, a lower one that somebody got lost.
        Assert.Equal((coins, passengers, 3), (later.Count("coins"), later.Count(GameConst.PASSENGERS_ID), later.Count(GameConst.TOURIST_PASSENGER_ID)));
    }

    /// <summary>
    /// The visit ends in three ways: the player goes home in the same game, closes it, or it
    /// crashes. Each must bring the same five tourists: two on foot, one who has no way yet, one on
    /// the bus and one at the stop.
    /// </summary>
    [Theory]
    [InlineData("home")]
    [InlineData("closed")]
    [InlineData("crashed")]
    public void WhoeverIsOnTheWayWhenAVisitBeginsArrivesOnce(string end)
    {
        const int guide = 1;
        for (int i = 0; i < 2; i++) SendCitizen(VisualTourist, PassengerType.Tourist);
        _game.Settle();
        SendCitizen(VisualTourist, PassengerType.Tourist); // still without a way
        _game.Do(() => Waiting.Add(Bus.MapObject, 1, PassengerType.Tourist));
        _game.Do(() => Waiting.Add(Stop, 1, PassengerType.Tourist));

        _game.Visit(guide);
        _game.Wait(20);
        // After 20 seconds of the visit nobody may have arrived and nobody may be missing.
        // CountOnTheWay includes those on the bus and at the stop, hence 5 and not 3.
        Assert.Equal((0, 5), (_game.Count(GameConst.TOURIST_PASSENGER_ID), Walkers.CountOnTheWay(PassengerType.Tourist)));
        if (end == "home") _game.GoHome();
        // For "home" this is _game itself, which is then disposed here and once more by Dispose.
        using var later = end == "closed" ? _game.Restart() : end == "crashed" ? _game.RestartAfterCrash() : _game;
        later.Wait(minutes: 3);
        Assert.Equal(5, later.Count(GameConst.TOURIST_PASSENGER_ID));
    }

    [Fact]
    public void ACrashCostsNobodyWhoIsOnTheWay()
    {
        SendCitizen(VisualTourist, PassengerType.Tourist);
        using var later = _game.RestartAfterCrash();
        // The second crash follows at once, so what the first restart has recovered must itself
        // outlast a crash. The tourist must count once, not twice.
        using var last = later.RestartAfterCrash();
        Assert.Equal(1, last.Count(GameConst.TOURIST_PASSENGER_ID));
    }

    [Fact]
    public void EachShopIsVisitedOnceInALapAndNobodyJumpsHoweverOftenTheMapChanges()
    {
        for (int i = 0; i < 4; i++) _game.Build("diner");
        // Waits until the car has collected something and handed it over. The listeners below are
        // added only then, so they hear a lap from its beginning and not the rest of one.
        _game.WaitUntil(() => Car.Money > 0);
        _game.WaitUntil(() => Car.Money == 0);
        List<MapObject> visited = [];
        bool isHome = false;
        _game.Get<ITaxCollectorSystem>().OnTaxingFinished += (_, shop) => visited.Add(shop);
        _game.Get<ITaxCollectorSystem>().OnFinishRace += _ => isHome = true;

        var last = Car.MapObject.Transform.Position;
        _game.WaitUntil(() =>
        {
            // Reports a change of the roads in every seventh frame, which makes the car look for
            // its way again and again. The distance is checked in each frame, so a jump of more
            // than 1 fails at once.
            if (_game.Stage.FrameNumber % 7 == 0) _game.Get<IKeyObjectEventRaiser>().RoadUpdated();
            Assert.InRange(Vector3.Distance(last, Car.MapObject.Transform.Position), 0, 1);
            last = Car.MapObject.Transform.Position;
            return isHome;
        }, atMostSeconds: 120);

        // Sorted lists are compared rather than sets, so a diner visited twice fails just like one
        // left out: with five diners there must be exactly five visits.
        Assert.Equal(_game.Buildings("diner").Select(diner => diner.Id).Order(), visited.Select(shop => shop.KeyObject!.Id).Order());
    }

    [Fact]
    public void InALargeCityTheCarsPaySoonAndLeaveNoShopOut()
    {
        using var city = PlayedGame.Start(KeptCity.Setup);
        var taxes = city.Get<ITaxCollectorSystem>();
        // A set, so a car that finishes two laps counts once, and the wait ends only when each car
        // has paid.
        HashSet<TaxCar> paid = [];
        List<MapObject> visited = [];
        taxes.OnFinishRace += car => paid.Add(car);
        taxes.OnTaxingFinished += (car, shop) =>
        {
            // The shops are shared out among the cars, so only the visits of the first car can be
            // compared with its own list of houses.
            if (car == taxes.Vehicles[0]) visited.Add(shop);
        };

        city.WaitUntil(() => paid.Count == taxes.CarCount, atMostSeconds: 240);

        var shops = taxes.Vehicles[0].Houses;
        city.WaitUntil(() => visited.Count == shops.Count, atMostSeconds: 900);
        Assert.Equal(shops.Select(shop => shop.KeyObject!.Id).Order(), visited.Select(shop => shop.KeyObject!.Id).Order());
    }

    [Fact]
    public void TheFleetsGrowWithTheirStationsAndShareTheBuildings()
    {
        _game.Build("diner");
        _game.Upgrade(_game.Building("tax-office"));
        _game.Upgrade(_game.Building("bus-station"));
        _game.Settle();

        Assert.Equal(2, _game.Get<ICityBusSystem>().BusCount);
        var cars = _game.Get<ITaxCollectorSystem>().Vehicles;
        // Two diners and two cars must give one diner each, in the same order. Single throws when
        // a car has none or both.
        Assert.Equal(_game.Buildings("diner").Select(diner => diner.MapObject), cars.Select(car => car.Houses.Single()));
    }

    [Fact]
    public void AWalkerWhoseStopIsGoneWaitsForAnotherWithoutBecomingAPassenger()
    {
        _game.Do(() => Waiting.Add(Stop, 3, PassengerType.Common));
        SendCitizen();
        _game.Settle();

        _game.Do(() => _game.Get<IMapObjectSystem>().Remove(Stop.KeyObject));
        _game.Settle();
        // The three who waited lose their place with the stop, hence 0 waiting, while the citizen
        // on foot stays a walker, hence 1.
        Assert.Equal(1, Walkers.WalkersCount.Value);
        Assert.Equal(0, Waiting.GetAllCount(PassengerType.Common));

        _game.Build("city-bus-stop");
        _game.WaitUntil(() => Waiting.GetAllCount(PassengerType.Common) > 0, atMostSeconds: 60);
    }

    [Fact]
    public void WhoeverHasNoWayStandsUntilTheRoadIsLaidAgain()
    {
        // A tourist is sent because citizens also set out by themselves and would disturb the
        // counts.
        var figure = SendTourist();
        // CutOff hands back the tiles that it has taken away, so that the same road can be laid
        // again below.
        var roads = _game.CutOff(Stop.KeyObject!);
        _game.Settle();
        var place = figure.Position;

        _game.Wait(30);
        Assert.Equal(place, figure.Position);
        Assert.Equal(1, Walkers.CountOnTheWay(PassengerType.Tourist));

        _game.LayRoads(roads);
        _game.WaitUntil(() => Waiting.GetCount(Stop, PassengerType.Tourist) == 1, atMostSeconds: 30);
    }

    [Fact]
    public void WhoeverLosesTheRoadUnderHisFeetGoesOnFromTheNextOne()
    {
        SendTourist();
        var roads = _game.Get<IRoadsService>();
        // FindAll has made a list of its own before the first tile goes, so removing roads does
        // not disturb the loop. The update is raised after the last removal, when the roads have
        // their final shape.
        _game.Do(() => roads.GetAllRoadsTiles().FindAll(tile => tile is { X: >= 0, Y: > 4 }).ForEach(tile => roads.RemoveRoad(tile)));
        _game.Do(_game.Get<IKeyObjectEventRaiser>().RoadUpdated);
        _game.WaitUntil(() => Waiting.GetCount(Stop, PassengerType.Tourist) == 1, atMostSeconds: 30);
    }

    [Fact]
    public void WhoeverFindsNoWayOutOfHisHouseTakesUpNoRoomInTheCity()
    {
        // The last cottage is the house from which SendCitizen sends people, so this is the door
        // that must be closed. Walk still accepts the citizen, and he is dropped only when no way
        // is found.
        _game.CutOff(_game.Buildings(Cottage)[^1]);
        _game.Settle();
        int before = Walkers.WalkersCount.Value;
        SendCitizen();
        _game.Settle();
        Assert.Equal(before, Walkers.WalkersCount.Value);
    }

    [Fact]
    public void ASpecialistWhoFindsNoWayOutOfHisSchoolWaitsAtAStop()
    {
        _game.CutOff(_game.Buildings(Cottage)[^1]);
        _game.Settle();
        SendCitizen(VisualTourist, PassengerType.Tourist);
        _game.Settle();
        Assert.DoesNotContain(Walkers.ActiveWalkers, walker => walker.Type is PassengerType.Tourist);
        // Unlike a citizen, who is dropped in the same situation, a tourist must not be lost: he
        // is put straight at a stop without walking.
        Assert.Equal(1, Waiting.GetAllCount(PassengerType.Tourist));
    }

    [Fact]
    public void AWalkerWhoStillWaitsForHisWayWhenTheRoadsChangeArrives()
    {
        int arrived = 0;
        Walkers.OnWalkerFinish += _ => arrived++;
        SendCitizen();
        // No Settle stands before this, so the change comes while the citizen's way is still being
        // sought.
        _game.Do(() => _game.Get<IKeyObjectEventRaiser>().RoadUpdated());

        _game.WaitUntil(() => Walkers.WalkersCount.Value == 0, atMostSeconds: 30);

        // A walker count of 0 would also come about if he had been dropped. Only the event shows
        // that he has arrived.
        Assert.NotEqual(0, arrived);
    }

    [Fact]
    public void NothingDrivesWalksOrPaysDuringAVisit()
    {
        // Copied into an array because the same systems are unloaded now and loaded again later,
        // as at the beginning and the end of a visit.
        IOnOwnProfileSystem[] systems = [.. _game.Services.Get<IServiceContainer<IOnOwnProfileSystem>>().FlushItems()];
        SendCitizen();
        _game.WaitUntil(() => Car.Money > 0);
        int coins = _game.Count("coins");

        foreach (var system in systems) _game.Do(() => system.Unload(_game.Get<ILoadingQueue>()));
        // A change of the roads during the visit must not set anything moving again. The 40
        // seconds are enough to notice it, as two laps to the diner take at most 50.
        _game.Do(() => _game.Get<IKeyObjectEventRaiser>().RoadUpdated());
        _game.Wait(40);
        Assert.Equal(coins, _game.Count("coins"));
        Assert.Equal(0, Walkers.WalkersCount.Value);
        Assert.Empty(_game.Get<BusyPoints>().Vehicles);

        foreach (var system in systems) _game.Do(() => system.Load(_game.Get<ILoadingQueue>()));
        _game.WaitUntil(() => _game.Count("coins") > coins, atMostSeconds: 30);
    }

    [Fact]
    public void ThoseWhoBoardTheBusWhenAVisitBeginsAreNotSeenThereAndWaitForItAfterwards()
    {
        _game.Do(() => Waiting.Add(Stop, 8, PassengerType.Common));
        _game.WaitUntil(() => Boarding().Any(), atMostSeconds: 60);

        IOnOwnProfileSystem[] systems = [.. _game.Services.Get<IServiceContainer<IOnOwnProfileSystem>>().FlushItems()];
        foreach (var system in systems) _game.Do(() => system.Unload(_game.Get<ILoadingQueue>()));
        Assert.Empty(Boarding());

        foreach (var system in systems) _game.Do(() => system.Load(_game.Get<ILoadingQueue>()));
        // Those who were just boarding must ride as well, so at least all 8 have to get on. More
        // are allowed, since other citizens may join them.
        _game.WaitUntil(() => Waiting.GetCount(Bus.MapObject) >= 8, atMostSeconds: 60);

        // Somebody who boards is no longer an active walker, but his figure can still be seen. The
        // query runs anew at each call, so it shows the present state.
        IEnumerable<KeyObject> Boarding() =>
            from figure in _game.Get<IKeyObjectManager>().GetAll()
            where GameConst.WalkerIds.Contains(figure.Entity.Id) && figure.MapObject is { Transform.Active: true }
            where !Walkers.ActiveWalkers.Any(walker => walker.WalkerKeyObject == figure)
            select figure;
    }

    [Fact]
    public void AShopWhoseCoinsAreBeingFetchedWhenAVisitBeginsPaysInTheSameLap()
    {
        const int officer = 2429;
        _game.WaitUntil(() => _game.Get<IKeyObjectManager>().GetAll().Any(figure => figure.Entity.Id == officer));
        IOnOwnProfileSystem[] systems = [.. _game.Services.Get<IServiceContainer<IOnOwnProfileSystem>>().FlushItems()];
        foreach (var system in systems) _game.Do(() => system.Unload(_game.Get<ILoadingQueue>()));
        foreach (var system in systems) _game.Do(() => system.Load(_game.Get<ILoadingQueue>()));

        // Ends as soon as the car has coins or stands at home. Home without coins means that the
        // interrupted shop was skipped, which the next line tells apart.
        _game.WaitUntil(() => Car.Money > 0 || Car.MapObject.Transform.Position == Car.Stand.Position, atMostSeconds: 60);
        Assert.NotEqual(0, Car.Money);
    }

    [Fact]
    public void ACitizenEntersASchoolAndTheBusBringsASpecialistToTheTerminal()
    {
        var school = _game.Component<PassengerConversionComponent>(_game.Build("travel-school"));
        _game.CloseWindows();
        int before = _game.Count(school.Specialist!.Id);

        _game.WaitUntil(() => school.Contract.IsRunning(), atMostSeconds: 120);
        Assert.Equal(0, Waiting.GetCount(school.KeyObject.MapObject!));

        // Training alone brings nobody to the terminal. The specialist still has to walk to a stop
        // and ride the bus, hence the further wait.
        _game.Wait(school.Duration);
        _game.WaitUntil(() => _game.Count(school.Specialist.Id) > before, atMostSeconds: 120);
    }

    [Theory]
    [InlineData("closed")]
    [InlineData("crashed")]
    [InlineData("stored")]
    [InlineData("upgraded")]
    public void OnlyThePupilWhoIsBeingTrainedIsLostWithASchoolAndNobodyWithTheGame(string end)
    {
        var school = _game.Component<PassengerConversionComponent>(_game.Build("travel-school"));
        _game.CloseWindows();
        for (int i = 0; i < 4; i++) _game.Do(() => Walkers.WalkToPassengerConversionBuilding(Citizen, _game.Buildings(Cottage)[^1].MapObject!));
        _game.WaitUntil(() => school.UnsavedPupils > 0, atMostSeconds: 60);
        _game.Do(() => Walkers.WalkToPassengerConversionBuilding(Citizen, _game.Buildings(Cottage)[^1].MapObject!));
        // Kept before the school is stored or upgraded, so that the last check can still look for
        // walkers who head for the old door.
        var door = school.KeyObject.MapObject;
        // Read together with the count below, before anything ends. With 2 unsaved pupils and 10
        // citizens counted, 13 must be there afterwards.
        int pupils = school.UnsavedPupils + 1;
        int before = CountCitizens();

        switch (end)
        {
            case "closed" or "crashed":
                using (var later = end is "closed" ? _game.Restart() : _game.RestartAfterCrash())
                    Assert.InRange(later.Count(GameConst.PASSENGERS_ID), before + pupils - 1, before + pupils + 1);
                // Leaves before the checks below, because they read _game and not the game that
                // was started after it.
                return;
            case "stored":
                _game.Store(school.KeyObject);
                break;
            // Stands for "upgraded", the only case left.
            default:
                _game.Give("bricks", 8);
                _game.Give("beams", 6);
                _game.Do(_game.Component<UpgradeBuildingComponent>(school.KeyObject).StartContract);
                break;
        }

        _game.Wait(0.1f);
        Assert.Equal(before + pupils, CountCitizens());
        Assert.DoesNotContain(Walkers.ActiveWalkers, walker => walker.Destinations.Contains(door));

        // Adds up the store, those who wait or ride, and those on foot. A citizen who passes from
        // one of these to the next does not change the sum.
        int CountCitizens() =>
            _game.Count(GameConst.PASSENGERS_ID)
            + Waiting.GetAllCount(PassengerType.Common)
            + Walkers.ActiveWalkers.Count(walker => walker.Type is PassengerType.Common);
    }

    [Fact]
    public void ASchoolThatNobodyCanReachKeepsNobodyFromTheOthers()
    {
        using var city = PlayedGame.Start(KeptCity.Setup);
        var schools = Schools(city);
        // Holding the specialists at 0 keeps room for new ones, as a school takes no pupils while
        // the city is full of them.
        schools.ForEach(school => city.Hold(school.Specialist!.Id, 0));
        // The search itself changes the city: it stops at the first school that gets an island,
        // and a failed attempt takes its road pieces away again.
        var closed = schools.Find(school => LayIsland(city, school.KeyObject.MapObject!));

        List<MapObject> graduations = [];
        city.Get<IPassengerWalkerSystem>().OnWalkerSpawn += walker => graduations.Add(walker.House);
        city.Wait(minutes: 5);
        Assert.NotNull(closed);
        // Spawned walkers are recorded with the house they come from, so those from a school are
        // its graduates. Walkers from other houses are in the list, too, but are not counted.
        Assert.All(schools.Where(school => school != closed), school => Assert.InRange(graduations.Count(school.KeyObject.MapObject!.Equals), 5, 30));
    }

    [Fact]
    public void TheUpgradeOfASchoolTurnsNobodyRoundWhoWalksToAnother()
    {
        using var city = PlayedGame.Start(KeptCity.Setup);
        var schools = Schools(city);
        schools.ForEach(school => city.Hold(school.Specialist!.Id, 0));
        city.Wait(minutes: 3);

        var upgrade = city.Get<IComponentsService>().GetAllComponentsOfType<UpgradeBuildingComponent>()
            .First(next => schools.Exists(school => school.KeyObject == next.KeyObject));
        upgrade.RequirementItems.ForEach(item => city.Give(item.Entity, item.Count));
        var others = schools.Where(school => school.KeyObject != upgrade.KeyObject).Select(school => school.KeyObject.MapObject!).ToList();
        // Keeps each walker together with his school before the upgrade starts, as the list of
        // destinations may change afterwards. Only those with another school as their single
        // destination are taken.
        var pupils = city.Get<IPassengerWalkerSystem>().ActiveWalkers
            .Where(walker => walker.Destinations is [var only] && others.Contains(only))
            .Select(walker => (Walker: walker, School: walker.Destinations[0]))
            .ToList();

        city.Do(upgrade.StartContract);
        city.Wait(0.05f);
        Assert.True(upgrade.Active);
        // Assert.All passes on an empty list, so without this line the test could succeed with no
        // pupil on his way.
        Assert.NotEmpty(pupils);
        Assert.All(pupils, pupil => Assert.Equal(pupil.School, pupil.Walker.Destinations[0]));
    }

    [Fact]
    public void ASchoolTakesPupilsWhileTheCityHasRoomForItsSpecialists()
    {
        var school = _game.Component<PassengerConversionComponent>(_game.Build("travel-school"));
        _game.Give(GameConst.PASSENGERS_ID, 1000);
        // Fills the city with specialists, so for a whole minute the school may neither occupy its
        // slot nor begin a contract. Setting them to 0 below must be enough to start it.
        _game.Hold(school.Specialist!.Id, 1000);
        _game.Wait(60);
        Assert.False(school.IsSlotBusy || school.Contract is not null);

        _game.Hold(school.Specialist.Id, 0);
        _game.WaitUntil(() => school.Contract.IsRunning(), atMostSeconds: 120);
    }

    [Fact]
    public void SchoolsTrainAtThePaceThatTheyShowHoweverFarTheirPupilsWalk()
    {
        using var city = PlayedGame.Start(KeptCity.Setup);
        var schools = Schools(city);
        city.StartBoost("training-boost-30-min");
        MakeRoomForSpecialists();
        city.Wait(minutes: 3);

        // The first three minutes only bring the schools up to pace and are not counted. Room is
        // made again because their graduates have used some of it.
        MakeRoomForSpecialists();
        List<MapObject> graduations = [];
        city.Get<IPassengerWalkerSystem>().OnWalkerSpawn += walker => graduations.Add(walker.House);
        city.Wait(minutes: 3);
        // Graduates times duration is the time spent on training, out of 180 seconds. With a
        // duration of 20 seconds, 6 to 9 graduates pass (120 to 180), while 5 are too few and 10
        // too many.
        Assert.All(schools, school => Assert.InRange(graduations.Count(house => house == school.KeyObject.MapObject) * school.Duration, 120, 185));

        void MakeRoomForSpecialists() => schools.ForEach(school => city.Hold(school.Specialist!.Id, 0));
    }

    [Fact]
    public void ABusThatIsPutElsewhereGoesOnFromThereAndDelivers()
    {
        var buses = _game.Get<ICityBusSystem>();
        var place = new Vector3(7.9f, 0, 85.5f);
        bool hasDelivered = false;
        buses.OnFinishRace += _ => hasDelivered = true;
        _game.Do(() => Waiting.Add(Stop, 1, PassengerType.Common));
        _game.WaitUntil(() => Waiting.GetCount(Bus.MapObject) > 0, atMostSeconds: 60);

        // All three steps stand in one Do, so the position is checked before the bus can drive on
        // from it.
        _game.Do(() =>
        {
            buses.TutorialReplaceBus(Bus, place);
            Bus.SetCustomSpeed(2);
            Assert.Equal(place, Bus.MapObject.Transform.Position);
        });

        // Only 4 seconds, against 60 for fetching the passenger, so the bus has to go on from its
        // new place.
        _game.WaitUntil(() => hasDelivered, atMostSeconds: 4);
        Assert.Equal(Bus.Stand.Position, Bus.MapObject.Transform.Position);
    }

    static List<PassengerConversionComponent> Schools(PlayedGame city) =>
        [.. city.Get<IMapObjectSystem>().FindByTag(GameConst.CITIZEN_PRODUCTION_BUILDING_TAG_ID).Select(city.Component<PassengerConversionComponent>)];

    /// <summary>
    /// Lays a piece of road that leads nowhere, but to which the building now opens its door. False when there is no place for such a piece.
    /// </summary>
    static bool LayIsland(PlayedGame game, MapObject building)
    {
        var pavements = game.Get<IRoadMatrixSystem>();
        var roads = game.Get<IRoadsService>();
        var corner = building.GetGround()!.Value.Corner;
        var door = pavements.GetPoint(building);
        // Tries 16 tiles, from one before the corner to two behind it in both directions. For a
        // corner at (10, 20) these are 9 to 12 and 19 to 22, which surrounds a building of two by
        // two tiles.
        foreach (var tile in from x in Enumerable.Range(-1, 4) from y in Enumerable.Range(-1, 4) select corner + (x, y))
        {
            // Leaves out tiles that are taken, and those that already join a road, because a piece
            // there would be no island.
            if (!game.Get<ITileMap<MapObject>>().CanPlaceOnTile(tile) || roads.LeadsTo(new(tile, Orientation.NoTurn, (1, 1)))) continue;
            game.LayRoads([tile]);
            // Only a door that has moved shows that the building now opens to the new piece.
            // Otherwise the piece is removed before the next tile is tried.
            if (pavements.GetPoint(building) != door) return true;
            game.Do(() => roads.RemoveRoad(tile));
        }

        return false;
    }

    /// <summary>Sends a tourist on his way, and returns his figure when he is in the street.</summary>
    Node3D SendTourist()
    {
        SendCitizen(VisualTourist, PassengerType.Tourist);
        _game.Wait(5);
        // Single fails unless exactly one tourist is on foot. The node is returned rather than its
        // position, so that callers can follow him.
        return Walkers.ActiveWalkers.Single(walker => walker.Type is PassengerType.Tourist).WalkerKeyObject.MapObject!.Transform;
    }

    /// <summary>
    /// Sends somebody from the last cottage and fails if Walk refuses. His way is found only later,
    /// so a test that needs him in the street must let time pass first.
    /// </summary>
    void SendCitizen(int figure = Citizen, PassengerType type = PassengerType.Common) =>
        _game.Do(() => Assert.True(Walkers.Walk(figure, _game.Buildings(Cottage)[^1].MapObject!, type)));
}
