/*
 * Puts cars and walkers on the active roads when the game loads, and moves them in each frame.
 * Each traveller follows one curve per tile: its Move adds to the distance driven, Cross picks the
 * next tile and builds a new curve when the old one is used up, and Stand turns the distance into
 * position and heading. Cars read each other's position and heading to decide who waits; walkers
 * wait for nobody.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>
/// Cars and people who wander through the streets, until there is traffic that knows where it is going. It then takes
/// this one's place.
/// </summary>
public sealed class StreetLife(World world, IRoadsService roads, ITimeService time) : IShouldInitializeOnGameLoad
{
    const int Cars = 20, Walkers = 34, Bus = 2372;

    /// <summary>Seconds after which a driver goes on, whoever is in the way: nobody waits for ever.</summary>
    const float Patience = 2.5f;

    static readonly int[] CarModels = [160, 161, 164, 165, 166, 167];
    static readonly int[] WalkerModels = [2412, 2414, 2415, 2416, 2418, 2419, 2421, 2422];

    readonly Random _random = new(7);
    readonly List<Traveller> _cars = [], _walkers = [];

    int IShouldInitializeOnGameLoad.GetPriority() => 20;

    Task<LoadingState> IShouldInitializeOnGameLoad.Load()
    {
        // SetOut draws from the active roads and would fail on an empty list.
        if (!roads.GetAllRoads().Any(road => road.Active)) return Task.FromResult(LoadingState.Loaded);
        for (int i = 0; i < Cars; i++) _cars.Add(Start(i == 0 ? Bus : CarModels[i % CarModels.Length], i, speed: 6 + i % 3, side: 0.86f, height: 0.03f));
        for (int i = 0; i < Walkers; i++)
            _walkers.Add(Start(WalkerModels[i % WalkerModels.Length], i, speed: 0.7f + 0.1f * (i % 4), side: i % 2 == 0 ? 2.6f : -2.6f, height: 0.12f));
        time.OnAnimationFrameUpdate += Move;
        return Task.FromResult(LoadingState.Loaded);
    }

    Traveller Start(int model, int number, float speed, float side, float height)
    {
        var traveller = world.Add(new Traveller(speed, side, height));
        foreach (var piece in traveller.Add(Models.For(model, number)).Pieces) piece.Shadow = Shadow.Soft;
        // Draws again while a car is closer than 6 units, but keeps the ninth place in any case. A
        // new car is not in the list yet, so it is not compared with itself.
        for (int i = 0; i < 9 && (i == 0 || _cars.Exists(car => Vector3.Distance(car.LocalPosition, traveller.LocalPosition) < 6)); i++)
            traveller.SetOut(roads, _random);
        return traveller;
    }

    void Move(float seconds)
    {
        for (int i = 0; i < _cars.Count; i++)
        {
            var car = _cars[i];
            car.Waited = HasToWait(i) ? car.Waited + seconds : 0;
            // Waited grows as long as the way is blocked. A car that has lost patience therefore
            // drives on in each frame until its way is clear.
            if (car.Waited is 0 or > Patience) car.Move(seconds, roads, _random);
        }

        foreach (var walker in _walkers) walker.Move(seconds, roads, _random);
    }

    /// <summary>Behind others, and at crossings for those with a smaller number.</summary>
    bool HasToWait(int number)
    {
        const float distance = 4.2f, width = 1;
        var car = _cars[number];
        for (int i = 0; i < _cars.Count; i++)
        {
            var offset = _cars[i].LocalPosition - car.LocalPosition;
            var sameWay = Vector3.Dot(_cars[i].Heading, car.Heading) > 0.5f;
            // Without this order, two cars on crossing ways could wait for each other: of cars 3
            // and 7, only 7 waits.
            if (i == number || (!sameWay && i > number)) continue;
            float ahead = Vector3.Dot(offset, car.Heading);
            // The second test compares the squared distance to the side. Oncoming cars on a
            // straight street are 2 * 0.86 = 1.72 apart there, so they pass.
            if (ahead is > 0 and < distance && offset.LengthSquared() - ahead * ahead < width * width) return true;
        }

        return false;
    }

    /// <summary>Goes from tile to tile along one side of the street, and turns back where it ends.</summary>
    /// <param name="side">to the right of the middle line</param>
    sealed class Traveller(float speed, float side, float height) : Node3D
    {
        Tile _here, _next;
        Vector3 _start, _bend, _end;
        float _way, _length;

        /// <summary>Seconds behind others.</summary>
        public float Waited { get; set; }

        public Vector3 Heading { get; private set; } = Vector3.UnitZ;

        /// <summary>Begins anywhere on a street that leads somewhere, most likely in the city.</summary>
        public void SetOut(IRoadsService roads, Random random)
        {
            var all = roads.GetAllRoads().Where(road => road.Active).Select(road => road.Tile).ToList();
            do _here = all[random.Next(all.Count)];
            while (_here.Y > 20 && random.Next(8) > 0);
            // Equal tiles tell Cross that the traveller comes from nowhere yet. It then takes the
            // first neighbour as the tile behind.
            _next = _here;
            Cross(roads, random);
            _way = random.NextSingle() * _length;
            Stand();
        }

        public void Move(float seconds, IRoadsService roads, Random random)
        {
            _way += speed * seconds;
            if (_way >= _length)
            {
                // Carries the rest over: 10.4 on a curve of 10 becomes 0.4 on the next.
                _way -= _length;
                Cross(roads, random);
            }

            Stand();
        }

        /// <summary>Enters the next tile and chooses the one behind it.</summary>
        void Cross(IRoadsService roads, Random random)
        {
            if (roads.GetRoad(_next) is not { Active: true, Neighbours: { Count: > 0 } ways } road)
            {
                // Somebody has taken the street away, or cut it off.
                if (roads.GetAllRoads().Any(other => other is { Active: true, Neighbours.Count: > 0 })) SetOut(roads, random);
                // With no usable street left, the old curve stays and is travelled again.
                return;
            }

            var before = _next == _here ? ways.First().Tile : _here;
            _here = road.Tile;
            // This choice remains at a dead end, so the traveller turns back.
            _next = before;
            int choices = 0;
            // The k-th candidate replaces the choice with a chance of 1/k, so three candidates get
            // a third each.
            foreach (var way in ways)
                if (way.Tile != before && random.Next(++choices) == 0) _next = way.Tile;

            var middle = TileMap.ToWorld(_here);
            Vector3 into = Vector3.Normalize(middle - TileMap.ToWorld(before)), outOf = Vector3.Normalize(TileMap.ToWorld(_next) - middle);
            const float half = TileMapSettings.TileSize / 2f;
            _start = middle - into * half + Right(into) * side;
            _end = middle + outOf * half + Right(outOf) * side;
            // On a corner, the lanes meet here: into (0, 0, 1), outOf (1, 0, 0) and side 0.86 give
            // middle + (0.86, 0, -0.86).
            _bend = into == outOf ? (_start + _end) / 2 : into == -outOf ? middle + into : middle + (Right(into) + Right(outOf)) * side;
            // Estimates the curve's length as the mean of the way over the bend and the direct
            // line: right-angled legs of 3 give (6 + 4.24) / 2 = 5.12.
            _length = (Vector3.Distance(_start, _bend) + Vector3.Distance(_bend, _end)) * 0.5f + Vector3.Distance(_start, _end) * 0.5f;
        }

        void Stand()
        {
            // After a long frame, the distance can exceed even the new curve.
            float part = Math.Clamp(_way / _length, 0, 1);
            Vector3 a = Vector3.Lerp(_start, _bend, part), b = Vector3.Lerp(_bend, _end, part);
            // On this quadratic Bézier curve, b - a is the direction of travel. A zero vector has
            // none, so the old heading stays.
            if (b != a) Heading = Vector3.Normalize(b - a);
            LocalPosition = Vector3.Lerp(a, b, part) + new Vector3(0, height, 0);
            LocalRotation = Turn.Yaw(float.RadiansToDegrees(MathF.Atan2(Heading.X, Heading.Z)));
        }

        static Vector3 Right(Vector3 way) => new(way.Z, 0, -way.X);
    }
}

public static class StreetLifeRegister
{
    public static void AddStreetLife(this ServicesSystem services) =>
        services.AddToLoadSequence(services.New<StreetLife>());
}
