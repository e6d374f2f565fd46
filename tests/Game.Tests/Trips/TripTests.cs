/*
 * Sends aircraft and trucks on trips and plays them under an AirfieldWatch, which collects faults
 * while time passes. A trip is started, or started with its departure skipped, and then ended,
 * which calls the vehicle home; the tests vary what happens in between, such as a sale, a
 * speed-up, a pause or a crash. Finished animations gather in one list that shows who came home.
 * The constructor sets up the first game and its watch, a restart has to go through the same
 * method, and disposal checks the faults of the last watch.
 */
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

/// <summary>
/// Tests the trips of vehicles. Every test also fails on what the watch notes: a jam, a jump, an overlap, or something held by a vehicle that
/// is gone.
/// </summary>
public sealed class TripTests : IDisposable
{
    /// <summary>
    /// Shared by each game that is watched in a test, and not emptied by a restart. A test that
    /// counts arrivals more than once has to clear it in between, as AssertArrivedOnce does.
    /// </summary>
    readonly List<KeyObject> _arrivals = [];
    PlayedGame _game = null!;
    AirfieldWatch _watch = null!;

    public TripTests() => Watch(PlayedGame.Start());

    /// <summary>
    /// Looked up on each use, so that after a restart it belongs to the new game.
    /// </summary>
    ITripsDispatcher Trips => _game.Get<ITripsDispatcher>();
    IRunwaysSystem Runways => _game.Get<IRunwaysSystem>();

    /// <summary>
    /// The game is disposed before the assertion, so a fault can't leave it running.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(_watch.Faults);
    }

    [Theory]
    [InlineData("kingfisher", 0, 0)]
    [InlineData("hawk-wanderer", 3, 4)]
    public void AFullFleetLeavesAllAtOnceAndComesHomeWhileOthersStillLeave(string model, int leftUpgrades, int rightUpgrades)
    {
        Upgrade(IRunwaysSystem.Left, leftUpgrades);
        Upgrade(IRunwaysSystem.Right, rightUpgrades);
        for (int stand = 0; stand < AirfieldPlan.Stands; stand++) _game.GiveVehicle(model);
        // The trip ends as soon as it has started, so each aircraft is due home while it and the
        // others are still queuing to leave.
        foreach (var aircraft in _game.Fleet) End(Start(aircraft));

        _watch.PlayUntil(() => _arrivals.Count == AirfieldPlan.Stands);
        ComeToRest();
        // Repeated arrivals count once here, so the number is reached only if each aircraft of the
        // fleet has come home.
        Assert.Equal(AirfieldPlan.Stands, _arrivals.Distinct().Count());
    }

    [Fact]
    public void NoAircraftOnItsStandTouchesTheJetBridge()
    {
        var terminal = (ModelNode)_game.Get<IMapObjectSystem>().FindByTag(GameConst.TERMINAL_TAG_ID).First().MapObject!.ViewTransform!;
        var skin = new Silhouette(terminal);
        // The tag alone isn't enough; only entities with the transport behaviour can be given as
        // vehicles.
        var models = _game.Get<IDb>().GetEntitiesByTagId(GameConst.AIRCRAFT_TAG_ID).Where(model => model.HasBehaviour<Behavior.Transport>());
        Assert.All(models, model =>
        {
            var aircraft = _game.GiveVehicle(model);
            var body = (ModelNode)aircraft.KeyObject.MapObject!.ViewTransform!;
            bool touches = new Silhouette(body).Touches(body, skin, terminal);
            // Sold before the assertion, because Assert.All goes on with the next model after a
            // failure and would otherwise find this one still parked.
            _game.Do(() => _game.Get<ITransportSeller>().TrySell(aircraft, null));
            Assert.False(touches);
        });
    }

    [Fact]
    public void GuestsComeAndGoBetweenTheFleet()
    {
        Upgrade(IRunwaysSystem.Right, 4);
        for (int stand = 0; stand < 3; stand++) End(Start(_game.GiveVehicle("grand-hawk")));
        GuestAircraft[] guests = [.. Enumerable.Range(0, AirfieldPlan.GuestStands).Select(slot => _game.AcceptGuest(slot, GuestAircraftState.Approaching))];
        foreach (var guest in guests) guest.DropReceived = true;

        // Relies on the order of the states: Departed and any state after it count as gone.
        _watch.PlayUntil(() => guests.All(guest => guest.State.Value >= GuestAircraftState.Departed));
        ComeToRest();
    }

    [Fact]
    public void TrucksThatLeaveAndComeHomeTogetherGiveWay()
    {
        for (int stand = 0; stand < RoadPlan.TruckStands; stand++) _game.GiveVehicle("grand-rhino");
        foreach (var truck in _game.Fleet) End(Start(truck));

        // The arrivals prove that no truck is stuck, and the watch judges whether they gave way. A
        // full yard gets 240 seconds for that.
        _watch.PlayUntil(() => _arrivals.Count == RoadPlan.TruckStands, atMostSeconds: 240);
        ComeToRest();
    }

    [Fact]
    public void AnAircraftIsInTheAirLongBeforeTheShortestFlightIsOver()
    {
        var aircraft = _game.GiveVehicle("little-sparrow");
        var body = aircraft.KeyObject.MapObject!;
        // The piece that shows only when the propeller turns fast: off after 5 seconds on the
        // ground, on above a height of 10.
        var disc = ((ModelNode)body.ViewTransform!).Piece("whirl")!;
        Start(aircraft);
        _watch.Play(5);
        Assert.False(disc.Active);

        _watch.PlayUntil(() => body.Transform.Position.Y > 10, atMostSeconds: 50);
        Assert.True(disc.Active);
        ComeToRest();
    }

    [Theory]
    [InlineData("little-sparrow", 20)]
    [InlineData("husky-pup", 2)]
    public void AVehicleWhoseTripIsCollectedWhileItStillLeavesIsOnItsStandAtOnce(string model, int seconds)
    {
        var vehicle = _game.GiveVehicle(model);
        var trip = Start(vehicle);
        _watch.Play(seconds);
        End(trip);
        _game.Do(() =>
        {
            _game.Get<ITripService>().PutTransportOnStand(vehicle.KeyObject);
            _game.Get<IContractService>().FinishContract(trip);
        });

        AssertArrivedOnce(vehicle);
    }

    [Theory]
    [InlineData("little-sparrow")]
    [InlineData("husky-pup")]
    public void ASpeedUpAtAnyStepOfTheDeparturePutsTheVehicleOnItsStand(string model)
    {
        Upgrade(IRunwaysSystem.Right, 1);
        var vehicle = _game.GiveVehicle(model);
        // Pass 0 speeds up right after the start, pass 1 after one step, and so on. The last pass
        // is the one in which the chain has run out, so a vehicle that is already away is covered
        // too.
        for (int steps = 0; ; steps++)
        {
            var trip = Start(vehicle);
            bool isUnderWay = PlaySteps(vehicle, steps);
            _game.Do(() => trip.Complete(acceleration: true));
            AssertArrivedOnce(vehicle);
            // Closes the contract so that the same vehicle can start again in the next pass.
            _game.Do(() => _game.Get<IContractService>().FinishContract(trip));
            if (!isUnderWay) break;
        }
    }

    [Theory]
    [InlineData("little-sparrow")]
    [InlineData("husky-pup")]
    public void APauseAtAnyStepOfTheWayHomeEndsIt(string model)
    {
        var vehicle = _game.GiveVehicle(model);
        for (int steps = 0; ; steps++)
        {
            var trip = SendAway(vehicle);
            End(trip);
            // Waits until the way home has begun. Without this PlaySteps could pick up the
            // departure chain, which is already over, and end the loop in its first pass.
            _watch.PlayUntil(() => !_watch.AllIsQuiet);
            bool isUnderWay = PlaySteps(vehicle, steps);
            _game.Leave(TimeSpan.FromSeconds(6));
            // Two seconds are too few to drive or land, so the vehicle must have been put on its
            // stand by the pause.
            _game.WaitUntil(() => _watch.AllIsQuiet, atMostSeconds: 2);
            AssertArrivedOnce(vehicle);
            _game.Do(() => _game.Get<IContractService>().FinishContract(trip));
            if (!isUnderWay) break;
        }
    }

    [Fact]
    public void ASpeedUpDoesNotDisturbThoseWhoShareTheServiceCars()
    {
        Transport[] fleet = [.. Enumerable.Range(0, 4).Select(_ => _game.GiveVehicle("dragonfly"))];
        // The first aircraft stays parked, so trips[1] belongs to fleet[2]; its two neighbours are
        // still leaving when it is sped up.
        ITimeContract[] trips = [.. fleet.Skip(1).Select(Start)];
        _watch.Play(5);
        _game.Do(() => trips[1].Complete(acceleration: true));

        _watch.PlayUntil(() => _watch.AllIsQuiet, atMostSeconds: 110);
        _watch.CheckFleetAtRest();
    }

    [Fact]
    public void AnAircraftThatLeavesAgainOrIsSoldBeforeItsTurnDoesNotLand()
    {
        Transport[] fleet = [.. Enumerable.Range(0, 3).Select(_ => _game.GiveVehicle("dragonfly"))];
        ITimeContract[] trips = [.. fleet.Select(SendAway)];
        foreach (var trip in trips)
        {
            End(trip);
            // Finishing the contract while the aircraft is still waiting to land is what allows
            // fleet[0] to leave again below.
            _game.Do(() => _game.Get<IContractService>().FinishContract(trip));
        }

        Start(fleet[0]);
        _game.Do(() => _game.Get<ITransportSeller>().TrySell(fleet[1], null));
        _watch.PlayUntil(() => _arrivals.Count > 0);
        ComeToRest();
        // One is away again and one is sold, so a landing of either would add a second entry.
        Assert.Equal([fleet[2].KeyObject], _arrivals);
    }

    [Fact]
    public void AnAircraftThatIsSoldWhileItLandsFreesRunwayAndStand()
    {
        var aircraft = _game.GiveVehicle("dragonfly");
        End(SendAway(aircraft));
        // Nothing else is flying, so a taken runway means that this aircraft has begun to land.
        _watch.PlayUntil(() => !Runways.IsFreeRunway(IRunwaysSystem.Left));
        _watch.Play(3);
        _game.Do(() => _game.Get<ITransportSeller>().TrySell(aircraft, null));

        _watch.Play(2);
        Assert.NotNull(_game.Get<IParkingSystem>().FindEmptyParking(TransportType.Aircraft));
        Assert.Empty(_arrivals);
    }

    [Fact]
    public void AfterACrashThoseWhoLeftAreAwayAndThoseWhoCameAreHome()
    {
        Transport[] fleet = [.. Enumerable.Range(0, 3).Select(_ => _game.GiveVehicle("dragonfly"))];
        ITimeContract[] trips = [.. fleet.Skip(1).Select(SendAway)];
        foreach (var trip in trips) End(trip);
        // At the crash two aircraft are on their way home and this one is just leaving; both kinds
        // must be settled by the restart.
        Start(fleet[0]);

        Watch(_game.RestartAfterCrash());
        ComeToRest();
        // The first is away and therefore hidden, the other two stand in the city.
        Assert.Equal([false, true, true], _game.Fleet.Select(aircraft => aircraft.KeyObject.MapObject!.IsActive));

        // The hour ends the first aircraft's flight, so this time it has to land in the new game.
        Watch(_game.RestartAfterCrash(TimeSpan.FromHours(1)));
        // Fleet is read from the new game, so arrivals left in the list from earlier games don't
        // match.
        _watch.PlayUntil(() => _arrivals.Contains(_game.Fleet[0].KeyObject), atMostSeconds: 40);
        ComeToRest();
    }

    void Watch(PlayedGame game)
    {
        // There is no watch yet when the constructor calls this. Later the old watch is about to
        // be replaced, and its faults would be lost, since Dispose looks only at the last one.
        Assert.Empty(_watch?.Faults ?? []);
        _game = game;
        _watch = new(game);
        game.Get<ITripAnimationDispatcher>().OnAnimationFinished += _arrivals.Add;
    }

    void Upgrade(int runway, int times)
    {
        // The runway's building is looked up again each time, because an upgrade may put another
        // one in its place.
        for (int i = 0; i < times; i++) _game.Upgrade(Runways.GetRunway(runway)!.KeyObject!);
    }

    ITimeContract Start(Transport vehicle)
    {
        if (vehicle.TransportType is TransportType.Aircraft) return (ITimeContract)_game.StartFlight(vehicle);
        var contracts = _game.Get<IContractService>();
        // Any tender will do for a truck, so the first one in the database is taken.
        var trip = contracts.CreateTenderContract(vehicle, new(_game.Get<IDb>().GetEntities().First(entity => entity.HasBehaviour<Tender>())));
        _game.Do(() => contracts.StartContract(trip));
        return trip;
    }

    /// <summary>
    /// Starts a trip and skips the departure, so the vehicle is away at once while its contract
    /// still runs.
    /// </summary>
    ITimeContract SendAway(Transport vehicle)
    {
        var trip = Start(vehicle);
        _game.Do(_game.Get<ITransportAnimationDispatcher>().SkipAllAnimation);
        return trip;
    }

    /// <summary>
    /// Ends a trip as if its time had run out: the vehicle then drives or flies home. With
    /// acceleration set to true it is put on its stand instead.
    /// </summary>
    void End(ITimeContract trip) => _game.Do(() => trip.Complete(acceleration: false));

    /// <summary>Plays until so many steps of the vehicle's chain have begun. Returns false when it has no more.</summary>
    bool PlaySteps(Transport vehicle, int steps)
    {
        // Takes the chain that the vehicle has now, so the departure or the way home must have
        // begun before the call. With 0 steps no time is played and only the state is reported.
        var chain = Trips.GetController(vehicle.KeyObject)!;
        for (int i = 0; i < steps && chain.State is not ChainState.Finished; i++)
        {
            var step = chain.Current;
            _watch.PlayUntil(() => chain.Current != step);
        }

        return chain.State is not ChainState.Finished;
    }

    void AssertArrivedOnce(Transport vehicle)
    {
        // Leaves half a second for a second arrival to show up, which the exact comparison below
        // would then catch.
        _watch.Play(0.5f);
        Assert.True(_watch.AllIsQuiet);
        _watch.CheckFleetAtRest();
        Assert.Equal([vehicle.KeyObject], _arrivals);
        // Emptied so that a loop can make the same check in its next pass.
        _arrivals.Clear();
    }

    void ComeToRest()
    {
        _watch.PlayUntil(() => _watch.AllIsQuiet);
        _watch.CheckFleetAtRest();
    }
}
