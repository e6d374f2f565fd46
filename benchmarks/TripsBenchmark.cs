using Ostrevia.Playing;

namespace Ostrevia.Benchmarks;

/// <summary>
/// Sends a full fleet and its guests on random trips. Meanwhile the airport grows, trips are sped up, aircraft are sold, the window is
/// minimised, and the game crashes. The benchmark fails on everything that <see cref="AirfieldWatch"/> notes, and on any logged error.
/// </summary>
sealed class TripsBenchmark(int departures, int seed)
{
    const int Aircraft = 6, Trucks = 8;
    const float SecondsBetweenDeeds = 3;

    /// <summary>How rare each random event is. For example, 250 means that the event happens once in 250 cases.</summary>
    const int Crash = 250, Pause = 300, Sale = 10, SpeedUp = 40;

    readonly Random _random = new(seed);
    readonly Dictionary<string, string> _faults = [];
    readonly SortedDictionary<string, int> _deeds = [];
    PlayedGame _game = null!;
    AirfieldWatch _watch = null!;

    IContractService Contracts => _game.Get<IContractService>();
    IRunwaysSystem Runways => _game.Get<IRunwaysSystem>();
    int Departed => _deeds.GetValueOrDefault("flights");

    public void Run()
    {
        Log.PrintsInfo = false;
        Watch(PlayedGame.Start(new() { Seed = seed }).AtLevel(40));
        var growth = Growth();
        int steps = growth.Count;
        while (Departed < departures)
        {
            // The airport grows step by step. It is complete when half of the flights have left.
            if (growth.Count > 0 && 2 * Departed * steps > departures * (steps - growth.Count)) growth.Dequeue()();
            FillFleet();
            DoSomething();
            _watch.Play(SecondsBetweenDeeds * _random.NextSingle() * 2);
        }

        LetAllComeToRest();
        Watch(_game);
        _game.Dispose();
        Console.WriteLine(string.Join(", ", _deeds.Select(deed => $"{deed.Value} {deed.Key}")));
        Console.WriteLine(_faults.Count == 0 ? "no faults" : string.Join('\n', _faults.Select(fault => $"{fault.Key} {fault.Value}")));
        Environment.ExitCode = _faults.Count == 0 ? 0 : 1;
    }

    /// <summary>Returns all upgrades of the runways and all terminal sections, in a random order.</summary>
    Queue<Action> Growth()
    {
        Action[] steps =
        [
            .. Enumerable.Repeat(() => UpgradeRunway(IRunwaysSystem.Left), 3),
            .. Enumerable.Repeat(() => UpgradeRunway(IRunwaysSystem.Right), 4),
            .. Enumerable.Repeat(BuySection, Aircraft - 1),
        ];
        _random.Shuffle(steps);
        return new(steps);

        void UpgradeRunway(int index)
        {
            _game.Upgrade(Runways.GetRunway(index)!.KeyObject!);
            Count("runway upgrades");
        }

        void BuySection()
        {
            if (_game.Get<ITerminalSectionsSystem>().TryGetNotBoughtSection(out var section)) _game.Upgrade(section.SectionObject!);
        }
    }

    void FillFleet()
    {
        var fleet = _game.Get<ITransportSystem>();
        while (fleet.GetTransportAmountByType(TransportType.Aircraft) < Aircraft)
            _game.GiveVehicle(Models(GameConst.AIRCRAFT_TAG_ID).FindAll(Runways.AllowsRunwayToStartFlight).Random(_random).Id);
        while (fleet.GetTransportAmountByType(TransportType.Truck) < Trucks) _game.GiveVehicle(Models(GameConst.TRUCK_TAG_ID).Random(_random).Id);

        List<Entity> Models(int tag) => [.. _game.Get<IDb>().GetEntitiesByTagId(tag).Where(model => model.HasBehaviour<Behavior.Transport>())];
    }

    void DoSomething()
    {
        _game.Do(_game.Get<IWindowQueueController>().CloseTopWindow);
        if (_random.Next(Crash) == 0) RestartAfterCrash();
        else if (_random.Next(Pause) == 0) Minimise();
        else if (_random.Next(4) == 0) SeeToGuests();
        else SeeTo(_game.Fleet[_random.Next(_game.Fleet.Count)]);
    }

    void SeeTo(Transport vehicle)
    {
        if (vehicle.Contract.Value is not ITimeContract trip)
        {
            if (_random.Next(Sale) == 0) Sell(vehicle);
            else Depart(vehicle);
        }
        else if (trip.IsCompleted()) Collect(vehicle, trip);
        else if (_random.Next(SpeedUp) == 0) End(trip, isSpedUp: true);
        else if (_game.Get<ITransportAnimationDispatcher>().IsNotAnimating(vehicle.KeyObject) || _random.Next(20) == 0) End(trip, isSpedUp: false);
    }

    void Depart(Transport vehicle)
    {
        if (vehicle.TransportType is TransportType.Aircraft)
        {
            _game.StartFlight(vehicle);
            Count("flights");
            return;
        }

        var tenders = _game.Get<ITruckTenderService>();
        if (tenders.Tenders.Except(tenders.GetActiveTrucks().Values).FirstOrDefault() is not { } tender) return;
        _game.Do(() => tenders.StartContract(vehicle, tender));
        Count("truck trips");
    }

    void End(ITimeContract trip, bool isSpedUp)
    {
        _game.Do(() => trip.Complete(isSpedUp));
        if (isSpedUp) Count("speed-ups");
    }

    /// <summary>
    /// Collects the reward of a trip. While the vehicle is still on its way home, the reward is collected only in one of ten cases.
    /// </summary>
    void Collect(Transport vehicle, ITimeContract trip)
    {
        if (_game.Get<IParkingSystem>().FindParkingWithTransport(vehicle.KeyObject) is not { Booking: false } && _random.Next(10) > 0) return;
        _game.Do(() =>
        {
            _game.Get<ITripService>().PutTransportOnStand(vehicle.KeyObject);
            Contracts.FinishContract(trip);
        });
    }

    void Sell(Transport vehicle)
    {
        _game.Do(() => _game.Get<ITransportSeller>().TrySell(vehicle, null));
        Count("sales");
    }

    void SeeToGuests()
    {
        var guests = _game.Get<IGuestAircraftService>();
        if (guests.GuestAircrafts[_random.Next(guests.GuestAircrafts.Count)].Value is not { } guest) return;
        if (guest.HasDrop) guest.DropReceived = true;
        if (!guests.CanAccept(guest) || guests.IsAccepted(guest)) return;
        _game.Do(() => guests.Accept(guest, null));
        Count("guests");
    }

    void Minimise()
    {
        _game.Leave(TimeSpan.FromSeconds(_random.Next(2, 20)));
        Count("pauses");
    }

    void RestartAfterCrash()
    {
        int vehicles = _game.Fleet.Count;
        Watch(_game.RestartAfterCrash(TimeSpan.FromSeconds(_random.Next(300))));
        if (_game.Fleet.Count != vehicles) _faults["a crash has lost vehicles"] = $"{vehicles} before, {_game.Fleet.Count} after";
        LetAllComeToRest();
        Count("crashes");
    }

    /// <summary>
    /// Waits until all vehicles stand still. A vehicle whose trip has ended waits for a second before it sets off for home, so a short rest is
    /// not enough.
    /// </summary>
    void LetAllComeToRest()
    {
        double lastMove = _game.Stage.Now;
        _watch.PlayUntil(() =>
        {
            if (!_watch.AllIsQuiet || _game.Fleet.Any(IsAboutToReturn)) lastMove = _game.Stage.Now;
            return _game.Stage.Now - lastMove > 3;
        });
        _watch.CheckFleetAtRest();

        static bool IsAboutToReturn(Transport vehicle) => vehicle.Contract.Value.IsCompleted() && !vehicle.KeyObject.MapObject!.IsActive;
    }

    /// <summary>Watches this game from now on, and keeps the faults that were found in the game before.</summary>
    void Watch(PlayedGame game)
    {
        foreach (var (fault, where) in _watch?.Faults ?? []) _faults.TryAdd(fault, where);
        _game = game;
        _watch = new(game);
    }

    void Count(string deeds) => _deeds[deeds] = _deeds.GetValueOrDefault(deeds) + 1;
}
