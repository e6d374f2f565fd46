/*
 * Moves trucks, cars, trains, a bus and a passenger, and checks where they get to, what they wait
 * for and what they hold. Tests of the animator and the city traffic act on a PlayedGame inside Do
 * and let its time pass with Wait, Settle or WaitUntil. Tests of GraphFollower mostly build small
 * graphs and call Update themselves in steps of 0.05, so the game's clock does not move those
 * cars. Followers that are to notice each other must share one BusyPoints, either the game's or
 * one made for the test.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game.Tests;

public sealed class MovementTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for each test case, so no case sees vehicles or taken points of
    /// another.
    /// </summary>
    readonly PlayedGame _game = PlayedGame.Start();

    ITripAnimator Animator => _game.Get<ITripAnimator>();
    Graph Roads => _game.Get<IGraphSystem>().GraphRoad;

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The cases are the way in, the way out, and a trip whose start is its target, which must
    /// still call back.
    /// </summary>
    [Theory]
    [InlineData(WaypointNames.TruckStart, WaypointNames.TruckStand + "0")]
    [InlineData(WaypointNames.TruckStand + "7", WaypointNames.TruckFinish)]
    [InlineData(WaypointNames.TruckStand + "3", WaypointNames.TruckStand + "3")]
    public void ATruckDrivesToItsPointAndHoldsNothingAfterwards(string from, string to)
    {
        var truck = NewTruck();
        bool hasArrived = false;

        _game.Do(() => Animator.PlayTruck(truck, from, to, () => hasArrived = true));
        _game.WaitUntil(() => hasArrived, atMostSeconds: 70);

        Assert.Equal(Roads.GetRequiredNode(to).Position, truck.MapObject!.Transform.Position);
        // Arrival alone is not enough: a point still held in the truck's name would block those
        // that come later.
        Assert.DoesNotContain(_game.Get<BusyPoints>().Vehicles, vehicle => vehicle.Traveller == truck);
        Assert.False(Animator.HasSequence(truck));
    }

    [Fact]
    public void ATruckWaitsBeforeATakenPointUntilTheSequenceThatTookItIsStopped()
    {
        var stand = Roads.GetRequiredNode(WaypointNames.TruckStand + "7");
        var blocker = NewTruck();
        var truck = NewTruck();
        var hold = new TakePointSequence(_game.Get<BusyPoints>(), blocker, stand.Id, take: true);
        // The long delay keeps the sequence running after the point is taken, so the stand stays
        // blocked until Stop is called.
        _game.Do(() => Animator.Play(blocker, new AnimationSequence { Animations = { hold, new DelaySequence(1000) } }));
        _game.Do(() => Animator.PlayTruck(truck, WaypointNames.TruckIn, WaypointNames.TruckStand + "7", null));

        _game.Wait(40);
        // The lower bound shows that the truck stopped short of the stand, the upper one that it
        // drove up to it and did not wait back at the entrance.
        Assert.InRange(Vector3.Distance(stand.Position, truck.MapObject!.Transform.Position), 3, 9);

        // The sequence is cut off in its delay, so stopping it has to give back the point it took.
        // Only then can the truck finish.
        _game.Do(() => Animator.Stop(blocker));
        _game.WaitUntil(() => !Animator.HasSequence(truck), atMostSeconds: 10);
    }

    [Fact]
    public void APassengerIsOutOfSightUntilTheDoor()
    {
        var passenger = NewTruck();
        var figure = passenger.MapObject!.Transform;
        // The door lies a third of the way along the walk. The figure must be inactive before X 3,
        // and the range of 0.2 either way leaves room for the frame in which it appears.
        var walk = new PassengersBoardingPathSequence(passenger, [new(0, 0, 0), new(9, 0, 0)], activatePoint: new(3, 0, 0));
        _game.Do(() => Animator.Play(passenger, new AnimationSequence { Animations = { walk } }));
        _game.WaitUntil(() => figure.Active, atMostSeconds: 5);
        Assert.InRange(figure.Position.X, 2.8f, 3.2f);
    }

    [Fact]
    public void AClipCallsBackAtItsEndAndAMissingOneAtOnce()
    {
        var clip = Recording.Drive([Vector3.Zero, new(10, 0, 0)], speed: 10);
        // The factory has to be registered under this name before CreateAnimation asks for it. The
        // worker knows only "roll", which makes "loop" the missing clip.
        Assets.Add("AnimationOfTest", () => new AnimationFlyWorker(new Dictionary<string, Recording> { ["roll"] = clip }));
        var fly = _game.Get<IFlyAnimation>();
        var vehicle = NewTruck().MapObject!.Transform;
        List<string> ended = [];
        _game.Do(() => fly.CreateAnimation(vehicle, "AnimationOfTest"));

        _game.Do(() => fly.PlayAnimation(vehicle, "loop", () => ended.Add("loop")));
        _game.Do(() => fly.PlayAnimation(vehicle, "roll", () => ended.Add("roll")));
        // "roll" has begun but not ended, so only the missing clip may have called back by now.
        Assert.Equal(["loop"], ended);

        _game.Wait(10);
        Assert.Equal(["loop", "roll"], ended);
        // After its end the clip leaves the vehicle at the last recorded position and does not set
        // it back.
        Assert.Equal(10, vehicle.Position.X, 0.01f);
    }

    [Fact]
    public void CarsKeepToTheRoadsAndTwoTrainsToLinesOfTheirOwn()
    {
        var traffic = _game.Get<ICityTrafficSystem>();
        var roads = _game.Get<IRoadsService>();
        _game.Do(() => traffic.Load());
        traffic.Activate();
        _game.Wait(15);
        // The road is taken away while cars are under way, so they have to cope with a way that
        // changes under them.
        _game.Do(() => roads.RemoveRoad((2, 1)));

        // A car that stood on the removed road first drives on to its next point.
        _game.Wait(3);

        int runs = 0;
        for (int second = 0; second < 80; second++)
        {
            float before = traffic.GetTrains()[0].Distance;
            _game.Settle();
            // Distance grows along a line and falls only when the train starts over, so each fall
            // counts as one run.
            if (traffic.GetTrains()[0].Distance < before) runs++;
            Assert.Equal(2, traffic.GetTrains().DistinctBy(train => train.RailIndex).Count());
            // Cars at negative Z are on the highway, outside the tiles, and are left out. Those in
            // the town must be on a tile with an active road, which the removed one no longer is.
            foreach (var place in traffic.GetCars().Select(car => car.Follower.Mover.Position).Where(place => place.Z > 0))
                Assert.True(
                    _game.Get<ITileMap>().TryGetTile(place, out var tile) && roads.GetRoad(tile) is { Active: true, Tile.X: >= -1 },
                    $"A car is at {place}.");
        }

        Assert.Equal(1, runs);
    }

    [Fact]
    public void ATownWithoutRoomSendsCarsToTheHighway()
    {
        var traffic = _game.Get<ICityTrafficSystem>();
        _game.Do(() => traffic.Load());
        traffic.Activate();
        // A set of ids counts a car once, however many of the 60 looks find it on the highway.
        HashSet<int> seenOnHighway = [];
        for (int look = 0; look < 60; look++)
        {
            _game.Wait(5);
            seenOnHighway.UnionWith(traffic.GetCars().Where(car => car.Follower.Mover.Position.Z < 0).Select(car => car.Id));
        }

        Assert.True(seenOnHighway.Count > 40, $"Only {seenOnHighway.Count} cars have left the town.");
    }

    [Fact]
    public void NoCarDrivesIntoATruckOnItsWayHome()
    {
        var traffic = _game.Get<ICityTrafficSystem>();
        _game.Do(() => traffic.Load());
        traffic.Activate();
        _game.Wait(10);

        // One crash lasts many frames. The set and the position rounded to whole units keep it
        // from being reported over and over.
        HashSet<string> crashes = [];
        for (int stand = 0; stand < 4; stand++)
        {
            var truck = NewTruck();
            var body = truck.MapObject!.Transform;
            _game.WaitUntil(() => Animator.HasRoomForTruck(WaypointNames.TruckStart), atMostSeconds: 30);
            _game.Do(() => Animator.PlayTruck(truck, WaypointNames.TruckStart, WaypointNames.TruckStand + stand, null));
            // The condition also does the checking: it looks for crashes each time it is
            // evaluated, and ends the wait when the truck's sequence is over.
            _game.WaitUntil(() =>
            {
                foreach (var car in traffic.GetCars())
                    if (body.ToLocal(car.Follower.Mover.Position) is { X: > -1.3f and < 1.3f, Z: > -4.5f and < 4.5f } at)
                        crashes.Add($"{body.Position:F0}: car {car.Id} {(at.Z > 0 ? "ahead" : "behind")}");
                return !Animator.HasSequence(truck);
            }, atMostSeconds: 90);
        }

        Assert.True(crashes.Count == 0, string.Join("; ", crashes));
    }

    [Fact]
    public void ACarWaitsForAnotherThatCrossesItsWay()
    {
        // A row at Y 2 and a column at X 3 cross in tile (3, 2). The cars start at (1, 2) and (3,
        // 0), both two tiles away from it, so they would meet there if neither waited.
        var roads = new RoadTileToTraffic(tile => tile is { X: -1, Y: >= 0 and <= 2 } or { X: >= -1 and <= 6, Y: 2 } or { X: 3, Y: >= 0 and <= 5 }).GetGraph();
        GraphFollower[] cars = [Drive("1_2_TR", "6_2_TR"), Drive("3_0_BR", "3_5_BR")];
        int arrived = 0;
        foreach (var car in cars) car.FinishPath += () => arrived++;

        float nearest = 100;
        for (int frame = 0; frame < 200; frame++)
        {
            foreach (var car in cars) car.Update(0.05f);
            nearest = Math.Min(nearest, Vector3.Distance(cars[0].Mover.Position, cars[1].Mover.Position));
        }

        Assert.Equal(cars.Length, arrived);
        // At least 2 means that they did not touch; at most 10 means that they did come close, so
        // there was something to wait for.
        Assert.InRange(nearest, 2, 10);

        GraphFollower Drive(string from, string to)
        {
            var path = Astar.FindPath(roads.GetRequiredNode(from), roads.GetRequiredNode(to))!;
            var car = new GraphFollower(NewTruck(), _game.Get<BusyPoints>(), speed: 1, acceleration: 1);
            // The mover must stand on the first stretch of the path before the car is told to
            // follow it.
            car.Mover.Reset(path[0], path[1]);
            car.Follow(path);
            return car;
        }
    }

    [Fact]
    public void ABusEntersADeadEndBehindABendOnlyWhenItsWayBackIsFree()
    {
        // The side road runs along Y 3 to the bend at (2, 3) and ends at (2, 2). To get from one
        // side of (0, 3) to the other, the bus has to go in, turn and come back through the bend.
        var roads = new RoadTileToTraffic(tile => tile is { X: -1, Y: >= 0 and <= 5 } or { X: >= 0 and <= 2, Y: 3 } or { X: 2, Y: 2 }).GetGraph();
        var road = new BusyPoints();
        var path = Astar.FindPath(roads.GetRequiredNode("0_3_TR"), roads.GetRequiredNode("0_3_BL"))!;
        int wayBack = roads.GetRequiredNode("2_3_BR").Id;
        // The test itself plays the other vehicle and takes the point in the bend that the bus
        // needs on its way out.
        road.TryTake(this, wayBack);
        var bus = new GraphFollower(NewTruck(), road, speed: 1, acceleration: 1) { HalfLength = 2.5f };
        bus.Mover.Reset(path[0], path[1]);
        bus.Follow(path);

        for (int frame = 0; frame < 200; frame++) bus.Update(0.05f);
        // Both tiles must still be free after 200 frames: a bus that had gone in would now block
        // the bend or the dead end.
        Assert.All<Tile>([(2, 3), (2, 2)], tile => Assert.True(road.HasRoom(TileMap.ToWorld(tile), 1.5f)));

        road.Release(this, wayBack);
        bool hasArrived = false;
        // The handler is added only now, so a bus that had already finished during the wait would
        // never set the flag.
        bus.FinishPath += () => hasArrived = true;
        for (int frame = 0; frame < 400; frame++) bus.Update(0.05f);
        Assert.True(hasArrived);
    }

    [Fact]
    public void OfTwoCarsThatBlockEachOtherOneGivesWay()
    {
        // Two points 30 apart, linked both ways, put the cars head-on on one line with no other
        // way round.
        TrafficMapPointData west = new() { Id = 1, Speed = 5 }, east = new() { Id = 2, Speed = 5, Position = new(30, 0, 0) };
        west.Next.Add(east);
        east.Next.Add(west);
        var road = new BusyPoints();
        GraphFollower[] cars = [Drive(west, east), Drive(east, west)];
        int arrived = 0;
        // A car that has arrived leaves the road, otherwise it would stand on the point where the
        // other car starts and block it.
        foreach (var car in cars) car.FinishPath += () => { car.LeaveRoad(); arrived++; };

        for (int frame = 0; frame < 600; frame++)
            foreach (var car in cars) car.Update(0.05f);

        Assert.Equal(cars.Length, arrived);

        GraphFollower Drive(TrafficMapPointData from, TrafficMapPointData to)
        {
            var car = new GraphFollower(NewTruck(), road, speed: 1, acceleration: 1);
            car.Mover.Reset(from, to);
            car.Follow([from, to]);
            return car;
        }
    }

    [Fact]
    public void AQueueCrossesAJunctionWithoutWaitingForEachCarToLeaveIt()
    {
        // Points 18 to 25 share this one instance, so the queue meets a single junction and not
        // eight.
        var crossing = new Crossing(new(18, -3, 7, 6), IsNarrow: false);
        List<TrafficMapPointData> points =
        [
            .. Enumerable.Range(0, 60)
                .Select(x => new TrafficMapPointData { Id = x, Position = new(x, 0, 0), Speed = 5, Crossing = x is >= 18 and <= 25 ? crossing : null }),
        ];
        for (int x = 1; x < points.Count; x++) points[x - 1].Next.Add(points[x]);
        var road = new BusyPoints();
        // The cars stand 4 apart with the foremost first, so queue[^1] is the last to cross.
        var queue = new[] { 13, 9, 5, 1 }.Select(x =>
        {
            var car = new GraphFollower(NewTruck(), road, speed: 1, acceleration: 1);
            car.Mover.Reset(points[x], points[x + 1]);
            car.Follow(points[x], new TrafficIteratorFirstPoint());
            return car;
        }).ToList();

        // If each car waited until the one before it had left the junction, the queue would need about 430 frames.
        int frames = 0;
        // X 26 lies one past the junction's last point. The cap of 1000 turns a jam into a failed
        // assertion instead of an endless loop.
        for (; queue[^1].Mover.Position.X < 26 && frames < 1000; frames++) queue.ForEach(car => car.Update(0.05f));

        Assert.InRange(frames, 1, 380);
    }

    [Fact]
    public void InAFullRingAllCarsGetOn()
    {
        // Between two corners one car has just enough room, so none can take a corner before the next car has left.
        const float side = 4.2f;
        // Corners get even ids and the middles between them odd ones, so an id is also the index
        // in the list. The cars start on the middles, 1, 3, 5 and 7, and the link from 7 leads
        // back to 0.
        Vector3[] corners = [new(0, 0, 0), new(0, 0, side), new(side, 0, side), new(side, 0, 0)];
        List<TrafficMapPointData> points = [];
        foreach (var (i, corner) in corners.Index())
        {
            var middle = new Vector2(corner.X, corner.Z);
            var crossing = new Crossing(Rect.Between(middle - Vector2.One / 2, middle + Vector2.One / 2), IsNarrow: false);
            points.Add(new() { Id = 2 * i, Position = corner, Speed = 5, Crossing = crossing });
            // The remainder closes the ring: after the last corner comes the first, which puts
            // point 7 at X 2.1.
            points.Add(new() { Id = 2 * i + 1, Position = (corner + corners[(i + 1) % corners.Length]) / 2, Speed = 5 });
        }

        foreach (var point in points) point.Next.Add(points[(point.Id + 1) % points.Count]);
        var road = new BusyPoints();
        var cars = points.FindAll(point => point.Crossing is null).ConvertAll(point =>
        {
            var car = new GraphFollower(NewTruck(), road, speed: 1, acceleration: 1);
            car.Mover.Reset(point, point.Next[0]);
            car.Follow(point, new TrafficIteratorFirstPoint());
            return car;
        });
        // No car may give way, here or in any later frame. The ring has to move because the cars
        // take turns at the corners, not because one of them yields.
        Assert.All(cars, car => Assert.False(car.RightOfWay.GivesWay));

        // On a ring the position does not tell how far a car has come, so the steps are added up.
        float[] driven = new float[cars.Count];
        for (int frame = 0; frame < 1200; frame++)
        {
            for (int i = 0; i < cars.Count; i++)
            {
                var before = cars[i].Mover.Position;
                cars[i].Update(0.05f);
                Assert.False(cars[i].RightOfWay.GivesWay);
                driven[i] += Vector3.Distance(before, cars[i].Mover.Position);
            }
        }

        // 1200 frames of 0.05 make 60, which at the points' speed of 5 allows 300 at most. At
        // least 12 rules out a car that is stuck, though a full round is 16.8.
        Assert.All(driven, way => Assert.InRange(way, 12, 300));
    }

    [Fact]
    public void ACarThatThinksOfAnotherWayInEachFrameKeepsTheGroundUnderIt()
    {
        List<TrafficMapPointData> points =
            [.. Enumerable.Range(0, 12).Select(id => new TrafficMapPointData { Id = id, Position = new(0, 0, 6.3f * id), Speed = 5 })];
        for (int id = 1; id < points.Count; id++) points[id - 1].Next.Add(points[id]);
        var road = new BusyPoints();
        var car = new GraphFollower(NewTruck(), road, speed: 1, acceleration: 1);
        car.Mover.Reset(points[0], points[1]);
        car.Follow(points[0], new TrafficIteratorFirstPoint());

        for (int frame = 0; frame < 200; frame++)
        {
            car.Update(0.05f);
            // The car must count as taking up room where it stands, even just after its way was
            // replaced.
            Assert.False(road.HasRoom(car.Mover.Position, 1));
            // The new way starts at the car's next open choice, so the stretch it is already bound
            // to stays as it is.
            car.Follow(car.RightOfWay.NextChoice!, new TrafficIteratorFirstPoint());
        }

        // Choosing anew each time must not stop the car either. The last point is at 11 * 6.3 =
        // 69.3, so 70 is as far as it can get.
        Assert.InRange(car.Mover.Position.Z, 30, 70);
    }

    /// <summary>
    /// The same kind of map object serves as truck, car, bus and passenger. Its start at zero does
    /// not matter, as the sequence or the mover places it.
    /// </summary>
    KeyObject NewTruck() => _game.Get<IMapObjectSystem>().AddVirtual(_game.Entity(100), Vector3.Zero);
}
