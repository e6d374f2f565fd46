/*
 * Checks the service cars on the apron, first as routes on their own and then in a played game.
 * The route test samples positions along each path, while the others start flights or services and
 * let game time pass until something happens. OutlineOf turns a car's pose into points on the
 * ground, which are tested against aircraft, buildings and other cars. The later tests deal with
 * the shared cars, which serve one stand after another and are freed by a reset or a failure.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public sealed class ApronTests
{
    /// <summary>
    /// X is the width of a car and Y its length, which runs along the car's own z axis.
    /// </summary>
    static readonly Vector2 TankerSize = new(1.3f, 3.9f), BusSize = new(1.36f, 4.9f), TugSize = new(1.3f, 2.5f);

    [Fact]
    public void TankersAndBusesKeepClearOfEveryKindOfAircraft()
    {
        using var game = PlayedGame.Start();
        var db = game.Get<IDb>();
        var kinds = db.GetEntitiesByTagId(GameConst.AIRCRAFT_TAG_ID).Concat(db.GetEntitiesByTagId(GameConst.GUEST_AIRCRAFT_TAG_ID));
        // All kinds of aircraft are put on the same stand at once, so a route has to avoid the
        // whole of their combined shape.
        var aircraft = new Obstacles(kinds.Where(kind => Models.Has(kind.Id)).Select(kind =>
        {
            var model = Models.For(kind.Id);
            model.LocalPosition = kind.GetAircraftParkingStartPosition(1);
            model.LocalRotation = kind.GetAircraftParkingStartRotation();
            return model;
        }));

        ApronRoutes[] packs = [new OwnPackRoutes(1), new SharedPackRoutes(1), new GuestPackRoutes(1)];
        Assert.Empty(
            from routes in packs
            from car in new[] { (Route: routes.Tanker, Size: TankerSize), (Route: routes.Bus, Size: BusSize) }
            let there = car.Route.Out.Then(car.Route.Home).Recording
            from step in Enumerable.Range(0, (int)(there.Duration * 20))
            let pose = there.At(step / 20f)
            where OutlineOf(pose.Position, pose.Rotation, car.Size).Any(aircraft.Covers)
            select $"{routes.GetType().Name} at {pose.Position:F1}");
    }

    /// <summary>Stands 0 to 2 have packs of cars of their own. The shared cars cross their ways on the way to the other three stands.</summary>
    [Theory]
    [InlineData("little-sparrow")]
    [InlineData("little-sparrow", "clover-field")]
    [InlineData("starling-stardust")]
    [InlineData("hawk-wanderer")]
    public void WhenAllLeaveAtOnceNoCarDrivesThroughAnything(string model, string destination = "foggy-harbour")
    {
        using var game = PlayedGame.Start(new() { Scenery = true });
        game.Upgrade(game.Building("terminal-section-2-site"));
        for (int i = 0; i < 3; i++) game.Upgrade(game.Get<IRunwaysSystem>().GetRunway(0)!.KeyObject!);
        while (game.Fleet.Count < AirfieldPlan.Stands) game.GiveVehicle(model);
        var guests = Enumerable.Range(0, AirfieldPlan.GuestStands).Select(slot => game.AcceptGuest(slot, GuestAircraftState.StartDescent)).ToList();
        game.Skip(minutes: 2);
        game.CloseWindows();

        var apron = game.Get<IVehicleDispatcherSystem>();
        // Home is noted before any flight starts. It later tells which cars are on their way and
        // where they must end up.
        var cars = new[] { (apron.Tankers, TankerSize), (apron.Busses, BusSize), (apron.Tractors, TugSize) }
            .SelectMany(kind => kind.Item1.Select(car => (Body: car.MapObject!.Transform, Size: kind.Item2, Home: car.MapObject.Transform.Position)))
            .ToList();
        var aircraft = game.Fleet.Select(own => own.KeyObject).Concat(guests.Select(guest => guest.KeyObject!))
            .Select(each => (Body: each.MapObject!.Transform, Shape: new Obstacles(Models.For(each.Entity.Id))))
            .ToList();
        // Buildings stand still, so one shape in world space serves for the whole run. Cars and
        // aircraft must be left out, or each car would collide with its own starting place.
        var buildings = new Obstacles(game.Get<World>().Children.OfType<Node3D>()
            .Except(cars.Select(car => car.Body)).Except(aircraft.Select(each => each.Body))
            .Where(node => node.Position is { X: >= 0, Z: >= 0 }));

        foreach (var own in game.Fleet) game.StartFlight(own, destination);
        guests.ForEach(guest => guest.DropReceived = true);
        HashSet<string> crashes = [];
        var leaving = aircraft.ConvertAll(each => each.Body);
        // The condition does the checking as well: whenever the game asks whether to stop, all
        // cars under way are tested.
        game.WaitUntil(() =>
        {
            // Parked cars are not tested as drivers, but they stay in the list of cars that others
            // can hit.
            foreach (var (body, size, _) in cars.Where(car => car.Body.Position != car.Home))
            {
                var outline = OutlineOf(body.Position, body.Rotation, size).ToList();
                // Positions are rounded to whole units, so a crash that lasts many frames fills
                // only a few lines of the set.
                string where = $"{body.Name} at {body.Position:F0}";
                if (outline.Exists(buildings.Covers)) crashes.Add($"{where} hits a building");
                if (aircraft.Exists(each => IsNear(each.Body, 16) && outline.Exists(point => each.Shape.Covers(each.Body.ToLocal(point)))))
                    crashes.Add($"{where} hits an aircraft");
                // The distance check saves work and misses nothing: two buses can touch only while
                // their middles are within about 5.1 units.
                if (cars.Exists(other => other.Body != body && IsNear(other.Body, 6) && outline.Exists(point => IsIn(other.Body.ToLocal(point), other.Size))))
                    crashes.Add($"{where} hits a car");

                bool IsNear(Node3D other, float distance) => other.IsOn && Vector3.Distance(other.Position, body.Position) < distance;
            }

            // An aircraft counts as gone once its body is switched off. Guests are in this list
            // too, so the run ends only after they have left.
            leaving.RemoveAll(body => !body.IsOn);
            return leaving.Count == 0;
        });

        Assert.True(crashes.Count == 0, string.Join("\n", crashes));
        Assert.All(cars, car => Assert.True(Vector3.Distance(car.Home, car.Body.Position) < 0.01f));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    [InlineData(15)]
    public void AShortFlightDoesNotQueueForTheSharedCars(int secondsLater)
    {
        using var game = PlayedGame.Start();
        while (game.Fleet.Count < 4) game.GiveVehicle("little-sparrow");
        game.StartFlight(game.Fleet[2], "clover-field");
        game.Wait(secondsLater);
        double start = game.Stage.Now;

        var flight = game.StartFlight(game.Fleet[3], "clover-field");
        game.WaitUntil(() => game.Fleet[3].KeyObject.MapObject!.Transform.Position.Y > 1);

        // The aircraft has just passed a height of 1. If its flight is already over, the wait for
        // the cars took longer than the flight itself.
        Assert.True(flight.IsRunning(), $"It took {game.Stage.Now - start:F0} seconds.");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(5)]
    public void TheShortestFlightIsNotOverBeforeItsAircraftIsInTheAir(int stand)
    {
        using var game = PlayedGame.Start();
        while (game.Fleet.Count <= stand) game.GiveVehicle("little-sparrow");
        var aircraft = game.Fleet[stand];
        double start = game.Stage.Now;

        var flight = game.StartFlight(aircraft, "clover-field");
        game.WaitUntil(() => aircraft.KeyObject.MapObject!.Transform.Position.Y > 1);

        Assert.True(flight.IsRunning(), $"It took {game.Stage.Now - start:F0} seconds.");
    }

    [Fact]
    public void AStandThatIsResetDisturbsNoOtherThatSharesItsCars()
    {
        using var game = PlayedGame.Start();
        while (game.Fleet.Count < 5) game.GiveVehicle("little-sparrow");
        var apron = game.Get<IVehicleDispatcherSystem>();
        List<int> served = [];
        foreach (int stand in (int[])[2, 3, 4])
            game.Do(() => apron.CreatePrepareFlightAnimationWithSharedTransport(stand, game.Fleet[stand].KeyObject.MapObject!, () => served.Add(stand)));

        game.Settle();
        // Stand 3 is still waiting for the cars. It must drop out of the queue without its
        // callback ever being called.
        game.Do(() => apron.ResetAnimation(hasSection: false, 3));
        game.Wait(60);
        // Stand 2 has been served but still holds the cars, so stand 4 goes on waiting until stand
        // 2 is reset.
        Assert.Equal([2], served);

        game.Do(() => apron.ResetAnimation(hasSection: false, 2));
        game.Wait(60);
        Assert.Equal([2, 4], served);
    }

    [Fact]
    public void AFailedServiceLetsItsAircraftGoAndFreesTheSharedCars()
    {
        using var game = PlayedGame.Start();
        var aircraft = game.GiveVehicle("little-sparrow").KeyObject.MapObject!;
        var withoutModel = new MapObject(game.Get<World>(), "broken", (1, 1));
        var apron = game.Get<IVehicleDispatcherSystem>();
        List<int> served = [];
        // Announced beforehand, because the map object without a model makes the service fail with
        // this error.
        game.ExpectError(nameof(NullReferenceException));

        game.Do(() => apron.CreatePrepareFlightAnimationWithSharedTransport(2, withoutModel, () => served.Add(2)));
        game.Do(() => apron.CreatePrepareFlightAnimationWithSharedTransport(3, aircraft, () => served.Add(3)));

        // Stand 2 must report back although its service failed, and stand 3 must then get the cars
        // without any reset.
        game.WaitUntil(() => served is [2, 3], atMostSeconds: 90);
    }

    /// <summary>
    /// The point is in the space of the other car, whose middle is the origin. Height is ignored.
    /// </summary>
    static bool IsIn(Vector3 point, Vector2 size) => MathF.Abs(point.X) < size.X / 2 && MathF.Abs(point.Z) < size.Y / 2;

    /// <summary>
    /// Three rows of eleven points, reaching 0.45 of the width and 0.49 of the length from the
    /// middle. For a bus that is 0.61 and 2.4 units, just inside its edges, so a bare touch does
    /// not count.
    /// </summary>
    static IEnumerable<Vector3> OutlineOf(Vector3 position, Quaternion rotation, Vector2 size) =>
        from across in (float[])[-0.45f, 0, 0.45f]
        from along in Enumerable.Range(-5, 11)
        select position + Vector3.Transform(new Vector3(across * size.X, 0, along * 0.098f * size.Y), rotation);
}
