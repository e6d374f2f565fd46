/*
 * Plays the city by fixed rules. Each Round lets ten seconds pass and then tries a list of actions
 * in order; an action does one thing and returns true, or returns false, and a round ends after
 * two successes. Goods, vehicles and sites live in City, while open flight orders, shop orders,
 * tenders, production places and bought land are remembered here. The growing Idle time loosens
 * some rules, so a player with nothing to do accepts longer flights and spends more fuel.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>What a sensible player does, one thing after the other.</summary>
public sealed class Habits(City city, Random random)
{
    const int Beginning = 4800; // seconds in which a new player spends freely
    readonly Catalogue _catalogue = city.Catalogue;

    // Flights with the passengers that have arrived for their order
    readonly Dictionary<FlightPlan, (Job Order, Dictionary<int, int> Arrived)> _open = [];
    /// <summary>
    /// Counts take-offs for each flight; Start compares the count with the flight's stars.
    /// </summary>
    readonly Dictionary<FlightPlan, int> _flown = [];
    readonly HashSet<int> _doneOrders = [];

    // Trucks, shops and production
    readonly Dictionary<int, (int Left, double RestsUntil)> _trips = city.Catalogue.Trips.ToDictionary(
        trip => trip.Key,
        trip => (trip.Value.Tender.Count, 0.0));
    /// <summary>
    /// One order for each shop id, with the moment it expires.
    /// </summary>
    readonly Dictionary<int, (Job Order, double End)> _shopOrders = [];
    /// <summary>
    /// Orders delivered by each shop, from which Deliver works out its stars.
    /// </summary>
    readonly Dictionary<int, int> _shopPoints = [];
    /// <summary>
    /// A missing key is a place not yet used, 0 a free place that has been used before, and any
    /// other value the moment its product is ready.
    /// </summary>
    readonly Dictionary<(int Building, int Place), double> _production = [];

    readonly HashSet<int> _boughtBlocks = [];
    /// <summary>
    /// Build does not search again before this moment.
    /// </summary>
    double _lookAgain;

    /// <summary>Seconds without a sensible action.</summary>
    public double Idle { get; set; }

    /// <summary>The next building that the player saves for.</summary>
    public BuildingType? Goal { get; private set; }
    public int Blocks => _boughtBlocks.Count;

    /// <summary>Ten seconds of play: at most two things are done.</summary>
    public void Round(double left, double pause)
    {
        const int step = 10;
        city.Play(step);
        // The order is the priority: rewards are claimed before anything is spent, and hurrying
        // and treats get only what is left of the two actions.
        Func<bool>[] actions =
        [
            city.Quests.Claim, ClaimFlights, ServeShops, () => Drive(left), Produce, Repair, BuyVehicle, UpgradeVehicle, BuyLand,
            () => Fly(left, pause), Build, () => Hurry(left), Treat,
        ];
        int done = 0;
        foreach (var action in actions)
            if (done < 2 && action()) done++;
        Idle = done > 0 ? 0 : Idle + step;
        city.Diary.Played(city, step, Idle);
    }

    public void SendFirstFlight(double back)
    {
        // This aircraft starts in the air, with nothing paid and no order opened. The moment of
        // return is on the city's clock, and ClaimFlights counts the flight for the quests after
        // it.
        var plane = new Vehicle(_catalogue.Planes[0]) { BackAt = back, Errand = _catalogue.Flights[0].Job.Id };
        city.Planes.Add(plane);
    }

    (Job Order, Dictionary<int, int> Arrived) Open(FlightPlan flight)
    {
        // Keeps one order open for each flight until ClaimFlights removes it. The dictionary
        // handed out is the stored one, so what Start writes into it is seen here later.
        if (_open.TryGetValue(flight, out var open)) return open;
        // When all orders of the flight have had their turn they become free again, so the draw
        // below finds a choice as long as the flight has orders at all.
        if (flight.Orders.All(order => _doneOrders.Contains(order.Id))) _doneOrders.ExceptWith(flight.Orders.Select(order => order.Id));
        Job[] free = [.. flight.Orders.Where(order => !_doneOrders.Contains(order.Id))];
        return _open[flight] = (free[random.Next(free.Length)], []);
    }

    static double Seconds(Job job, Vehicle vehicle) => job.Seconds * (1 - vehicle.Speed);

    /// <summary>Sends one idle aircraft; long flights only when the visit ends.</summary>
    bool Fly(double left, double pause)
    {
        var idle = city.Planes.Where(plane => plane.IsBack(city.Now)).ToList();
        // With the visit nearly over or after a minute without action, the limits on long flights
        // and on fuel fall away.
        bool late = left < 150 || Idle >= 60;
        // Kerosene held back so that each aircraft could make its longest flight, but at most half
        // a tank.
        double kept = late ? 0 : Math.Min(city.Planes.Sum(LongestFlight), city.Limit(City.Kerosene) * 0.5);
        var wanted = city.Quests.Wanted(QuestType.CompleteFlight);
        (double Value, Vehicle Plane, FlightPlan Flight, Dictionary<int, int> Load)? best = null;
        foreach (var plane in idle)
        {
            foreach (var flight in _catalogue.Flights)
            {
                var job = flight.Job;
                // Health must exceed the damage, so a flight never brings an aircraft down to 0.
                if (job.Opens > city.Level || !flight.Planes.Contains(plane.Type.Id) || !city.CanPay(job.Needs) || plane.Health <= job.Damage) continue;
                double seconds = Seconds(job, plane);
                // Quick means back at least 20 seconds before the visit ends.
                bool quick = seconds <= left - 20;
                // After the beginning and before the visit's end, only quick flights that leave
                // the reserve untouched are allowed. The first need of a flight is read as its
                // kerosene.
                if (!late && city.Now > Beginning && (!quick || city.Have(City.Kerosene) - job.Needs[0].Count < kept)) continue;

                var (order, arrived) = Open(flight);
                var load = Board(order, arrived, plane.Room);
                int total = order.Needs.Sum(need => need.Count), waiting = total - arrived.Values.Sum();
                // A flight needs 8 passengers on board, or all that are still waiting if they are
                // fewer, so that fuel is not spent on a nearly empty cabin.
                if (load.Values.Sum() < Math.Min(8, waiting)) continue;
                // Filling the order earns half a point extra: of 40 passengers with 10 arrived, a
                // load of 30 gives 0.75 + 0.5, a load of 10 only 0.25.
                double value = ((double)load.Values.Sum() / total + (load.Values.Sum() >= waiting ? 0.5 : 0)) * order.Worth;
                if (wanted.Contains(job.Id)) value *= 2.5;
                // Quick flights are rated by the second, with 60 as the least, so very short ones
                // do not win by that alone. Long ones are not: they keep the full value if they
                // fit into the coming pause, with a tenth to spare, and otherwise lose to a
                // divisor of 2.5.
                value /= quick ? Math.Max(seconds, 60) : seconds <= pause * 1.1 ? 1 : 2.5;
                if (best is null || value > best.Value.Value) best = (value, plane, flight, load);
            }
        }

        // The pattern fails when best is null, that is, when no pair of aircraft and flight passed
        // the tests.
        if (best is not var (_, chosen, to, passengers)) return false;
        Start(chosen, to, passengers);
        return true;
    }

    /// <summary>
    /// Fills the seats in the order of the needs: 20 seats for needs of 15 and 10 take 15 and 5, if
    /// that many are in the terminal. Nobody leaves the stock yet, since Fly only compares; Start
    /// takes them.
    /// </summary>
    Dictionary<int, int> Board(Job order, Dictionary<int, int> arrived, int seats)
    {
        var load = new Dictionary<int, int>();
        foreach (var (citizen, count) in order.Needs)
        {
            int boarding = Math.Min(seats, Math.Min(count - arrived.GetValueOrDefault(citizen), city.Have(citizen)));
            if (boarding <= 0) continue;
            load[citizen] = boarding;
            seats -= boarding;
        }

        return load;
    }

    void Start(Vehicle plane, FlightPlan flight, Dictionary<int, int> load)
    {
        city.Pay(flight.Job.Needs);
        var arrived = Open(flight).Arrived;
        foreach (var (citizen, count) in load)
        {
            city.Pay(new Amount(citizen, count));
            // Passengers count for the order from take-off, so ClaimFlights can pay out an order
            // while the aircraft is still away.
            arrived[citizen] = arrived.GetValueOrDefault(citizen) + count;
        }

        plane.Health -= flight.Job.Damage;
        plane.BackAt = city.Now + Seconds(flight.Job, plane);
        plane.Errand = flight.Job.Id;
        city.Diary.Count("flights");
        _flown[flight] = _flown.GetValueOrDefault(flight) + 1;
        // The stars are exact counts of take-offs, so each brings its token on the one flight that
        // hits it.
        if (flight.Stars.Contains(_flown[flight])) city.Add(MASTERING_TOKEN_ID, 1);
    }

    /// <summary>The kerosene for the longest flight of an aircraft.</summary>
    double LongestFlight(Vehicle plane) => _catalogue.Flights
        .Where(flight => flight.Job.Opens <= city.Level && flight.Planes.Contains(plane.Type.Id))
        .Select(flight => flight.Job.Needs[0].Count).DefaultIfEmpty().Max();

    /// <summary>A nearly full tank is best spent on flights and trips under way.</summary>
    bool Hurry(double left)
    {
        foreach (var (fleet, fuel) in ((List<Vehicle>, int)[])[(city.Planes, City.Kerosene), (city.Trucks, City.Diesel)])
        {
            foreach (var vehicle in fleet)
            {
                double remaining = vehicle.BackAt - city.Now;
                // Without an errand there is no job to look up. The last 25 seconds are not worth
                // paying for, and 20 minutes or more are left to run.
                if (vehicle.Errand == 0 || remaining is <= 25 or >= 1200) continue;
                // Errand holds the id of the flight for an aircraft but the id of the cargo for a
                // truck, hence the two ways to the job.
                var job = fuel == City.Kerosene
                    ? _catalogue.Flights.First(flight => flight.Job.Id == vehicle.Errand).Job
                    : _catalogue.Trips[vehicle.Errand].Job;
                // The price shrinks with the time left: a job of 600 seconds that costs 40 to
                // hurry costs 20 when 300 remain.
                int price = (int)Math.Ceiling(job.Hurry * remaining / job.Seconds);
                // More than 70% of the tank must remain, or more than 35% once the player has been
                // idle for 40 seconds.
                if (city.Have(fuel) - price <= city.Limit(fuel) * (Idle >= 40 ? 0.35 : 0.7)) continue;
                // An aircraft brought back early is of use only if enough citizens wait to fill
                // it.
                if (fuel == City.Kerosene && city.Have(City.Citizens) <= city.Limit(City.Citizens) * 0.4) continue;
                city.Pay(new Amount(fuel, price));
                vehicle.BackAt = city.Now;
                return true;
            }
        }

        return false;
    }

    bool ClaimFlights()
    {
        // The loop changes _open only right before it returns, so the enumeration never goes on
        // over a changed dictionary.
        foreach (var (flight, (order, arrived)) in _open)
        {
            if (!order.Needs.All(need => arrived.GetValueOrDefault(need.Item) >= need.Count)) continue;
            // Coins are measured before and after, because bonuses and level gifts triggered by
            // the order can add to them.
            int before = city.Have(City.Coins);
            city.Give(order.Gives);
            city.Diary.Earned("flights", city.Have(City.Coins) - before);
            _doneOrders.Add(order.Id);
            _open.Remove(flight);
            return true;
        }

        // Reached only when no order was complete. Noting the landed aircraft does not count as an
        // action, so the method still returns false.
        foreach (var plane in city.Planes.Where(plane => plane.Errand != 0 && plane.IsBack(city.Now)))
        {
            city.Quests.Count(QuestType.CompleteFlight, plane.Errand);
            city.Quests.Count(QuestType.CompleteFlight, ANY_FLIGHT_ID);
            plane.Errand = 0;
        }

        return false;
    }

    IEnumerable<BuildingType> Shops => city.Standing.Where(type => type.Entity.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID));
    /// <summary>
    /// Throws if no bureau stands, so a city with contract shops needs one.
    /// </summary>
    BuildingType Bureau => city.Standing.First(type => type.Entity.HasTag(BUREAU_OF_CONTRACTS_BUILDING_TAG_ID));

    bool ServeShops()
    {
        foreach (var shop in Shops.ToList())
        {
            // For a shop without an entry the end is 0, so the test stops before it touches the
            // missing order.
            bool served = _shopOrders.TryGetValue(shop.Id, out var open) && open.End > city.Now && city.CanPay(open.Order.Needs);
            if (served) Deliver(shop, open.Order);
            // A delivered, missing or expired order is replaced in the same visit. Delivery comes
            // first, since its experience may raise the level and open more orders for the draw.
            if (served || open.Order is null || open.End <= city.Now)
            {
                Job[] free = [.. Bureau.Jobs.Where(order => order.Shop == shop.Id && order.Opens <= city.Level)];
                if (free.Length > 0)
                {
                    var next = free[random.Next(free.Length)];
                    _shopOrders[shop.Id] = (next, city.Now + next.Seconds);
                }
            }

            if (served) return true;
        }

        return false;
    }

    void Deliver(BuildingType shop, Job order)
    {
        int points = _shopPoints.GetValueOrDefault(shop.Id);
        // Stars come from the deliveries before this one: with thresholds of 5 and 15, a shop with
        // 7 points has one star. The new point is added after the reward and helps only the next
        // order.
        int stars = shop.Entity.Get<MasteringMetaBeh>()!.Items.Count(star => points >= star.Count);
        // Sums the effects of one kind up to the stars reached; the result is a share, as Give
        // expects.
        double Bonus(BuildingLevelBonusTypes type) =>
            shop.Entity.Get<BuildingLevelBonusMetaBeh>()!.Effects
                .Where(effect => effect.EffectType == type && effect.Level <= stars)
                .Sum(effect => effect.Value);

        city.Pay(order.Needs);
        int before = city.Have(City.Coins);
        city.Give(order.Gives, Bonus(BuildingLevelBonusTypes.IncreaseSoftFromContract), Bonus(BuildingLevelBonusTypes.IncreaseExpFromContract));
        city.Diary.Earned("orders", city.Have(City.Coins) - before);
        city.Diary.Count("orders");
        _shopPoints[shop.Id] = points + 1;
        city.Quests.Count(QuestType.CompleteOrder, shop.Id);
        city.Quests.Count(QuestType.CompleteOrder, ANY_ORDER_ID);
    }

    /// <summary>Unloads a truck that is back, or sends one for what shops and factories lack.</summary>
    bool Drive(double left)
    {
        // One truck is unloaded in each call, before any is sent, because its cargo changes what
        // is lacking and how much room is left.
        if (city.Trucks.Find(truck => truck.Errand != 0 && truck.IsBack(city.Now)) is { } full)
        {
            Unload(full);
            return true;
        }

        var idle = city.Trucks.Where(truck => truck.Errand == 0).ToList();
        if (idle.Count == 0) return false;
        var lacking = Lacking();
        var offered = Bureau.Entity.Get<TenderListMetaBeh>()!.Items.Select(item => item.GameItem.Id).ToHashSet();
        // Cargo on the road already has its place reserved, so that trucks sent together do not
        // return to a full store.
        int room = city.CargoRoom - city.Cargo - city.Trucks.Where(truck => truck.Errand != 0).Sum(truck => truck.Load);
        (double Value, Vehicle Truck, TripPlan Trip, int Load)? best = null;
        foreach (var truck in idle)
        {
            foreach (var trip in _catalogue.Trips.Values)
            {
                // A tender that was emptied is filled up again as soon as its rest is over.
                if (_trips[trip.Cargo] is { Left: <= 0 } rest && rest.RestsUntil <= city.Now) _trips[trip.Cargo] = (trip.Tender.Count, 0);
                int load = Math.Min(truck.Room, _trips[trip.Cargo].Left);
                if (load <= 0 || !offered.Contains(trip.Job.Id) || !city.CanPay(trip.Job.Needs) || truck.Health <= trip.Job.Damage || load > room) continue;
                double seconds = Seconds(trip.Job, truck);
                int lack = Math.Max(0, lacking.GetValueOrDefault(trip.Cargo) - city.Have(trip.Cargo));
                // Needed units count in full and the others at 15%: a load of 20 with 8 lacking is
                // worth 8 + 3 = 11.
                double value = Math.Min(load, lack) + load * 0.15;
                // Within the visit time counts against a trip, and one of 600 seconds is halved.
                if (seconds <= left) value /= 1 + seconds / 600;
                // Shortly before the visit ends longer trips gain a little, as they run on during
                // the absence. Earlier, a trip that outlasts the visit loses half its value.
                if (left < 150) value += seconds / 9000;
                else if (seconds >= left) value *= 0.5;
                if (best is null || value > best.Value.Value) best = (value, truck, trip, load);
            }
        }

        // When no trip is worth sending for, the call is used to clear the store instead.
        if (best is not var (worth, chosen, fetched, amount) || worth < 0.5) return SellSurplus(lacking);
        city.Pay(fetched.Job.Needs);
        chosen.Health -= fetched.Job.Damage;
        chosen.BackAt = city.Now + Seconds(fetched.Job, chosen);
        (chosen.Errand, chosen.Load) = (fetched.Cargo, amount);
        int remaining = _trips[fetched.Cargo].Left - amount;
        // An emptied tender rests for its cooldown; a 0 is stored while something is left.
        _trips[fetched.Cargo] = (remaining, remaining < 1 ? city.Now + fetched.Tender.Cooldown : 0);
        return true;
    }

    void Unload(Vehicle truck)
    {
        if (city.Cargo + truck.Load > city.CargoRoom)
        {
            city.Diary.HeldBack("storage");
            // Half of the largest stock is sold before unloading, because Add drops whatever finds
            // no room. If half is not enough, the excess is still lost.
            int surplus = _catalogue.Trips.Keys.MaxBy(city.Have);
            Sell(surplus, city.Have(surplus) / 2);
        }

        city.Add(truck.Errand, truck.Load);
        city.Give(_catalogue.Trips[truck.Errand].Job.Gives);
        city.Diary.Count("trips");
        // Cleared last, since the errand names the cargo and the trip used above.
        truck.Errand = 0;
    }

    /// <summary>
    /// Brings one coin for each unit. The count must not exceed the stock, as Pay does not check.
    /// </summary>
    void Sell(int cargo, int count)
    {
        city.Pay(new Amount(cargo, count));
        city.Add(City.Coins, count);
    }

    bool SellSurplus(Dictionary<int, int> lacking)
    {
        int surplus = _catalogue.Trips.Keys.MaxBy(cargo => city.Have(cargo) - lacking.GetValueOrDefault(cargo));
        // The need can be negative when trucks are bringing more than is asked for: 10 in stock
        // and a need of -5 would give 15, so the stock is the upper bound.
        int count = Math.Min(city.Have(surplus), city.Have(surplus) - lacking.GetValueOrDefault(surplus));
        // A store that is at most half full is left alone, and so is a surplus of five or less.
        if (count <= 5 || city.Cargo <= city.CargoRoom * 0.5) return false;
        city.Diary.HeldBack("storage");
        Sell(surplus, count);
        return true;
    }

    /// <summary>
    /// Adds up the open shop orders, one run of each job in the works and 20 for each item a quest
    /// collects, then subtracts what trucks are bringing. Stock is not subtracted; the callers do
    /// that.
    /// </summary>
    Dictionary<int, int> Lacking()
    {
        var lacking = new Dictionary<int, int>();
        foreach (var (order, _) in _shopOrders.Values) AddAll(order);
        foreach (var order in Works.SelectMany(type => type.Jobs)) AddAll(order);
        foreach (int item in city.Quests.Wanted(QuestType.Collect)) lacking[item] = lacking.GetValueOrDefault(item) + 20;
        foreach (var truck in city.Trucks.Where(truck => truck.Errand != 0)) lacking[truck.Errand] = lacking.GetValueOrDefault(truck.Errand) - truck.Load;
        return lacking;

        void AddAll(Job order)
        {
            foreach (var (item, count) in order.Needs) lacking[item] = lacking.GetValueOrDefault(item) + count;
        }
    }

    /// <summary>
    /// Gives each type once, so several works of the same type share one set of places.
    /// </summary>
    IEnumerable<BuildingType> Works =>
        city.Standing.Where(type => type.Entity.HasTagFromList(MANUFACTURING_BUILDING_TAG_ID, PRODUCTION_WITH_SLOT_TAG_ID));

    bool Produce()
    {
        foreach (var works in Works)
        {
            var slots = works.Entity.Get<SlotListMetaBeh>()?.Items;
            // Further places come into play only with slots for sale and either 90 banknotes or a
            // second place already in use. That is also why slots cannot be null where a place
            // above 0 is bought.
            int places = slots is null || (city.Have(City.Banknotes) < 90 && !_production.ContainsKey((works.Id, 1))) ? 1 : works.Jobs.Length;
            for (int place = 0; place < places; place++)
            {
                // A place always makes the job with its own number.
                var job = works.Jobs[place];
                bool bought = _production.TryGetValue((works.Id, place), out double end);
                if (end > 0 && end <= city.Now)
                {
                    city.Give(job.Gives);
                    city.Diary.Count("products");
                    // The 0 keeps the key, so a place that was paid for is not bought a second
                    // time.
                    _production[(works.Id, place)] = 0;
                    return true;
                }

                if (end > 0 || HasEnough(job.Gives[0].Item) || !city.CanPay(job.Needs)) continue;
                // An input of coins may take at most 8% of the coins: one of 100 needs 1250 in
                // stock.
                if (job.Needs.Any(need => need.Item == City.Coins && need.Count > city.Have(City.Coins) * 0.08)) continue;
                if (place > 0 && !bought)
                {
                    // Thirty banknotes stay in hand after buying a place.
                    if (city.Have(City.Banknotes) < slots![place].Count + 30) continue;
                    city.Pay(new Amount(City.Banknotes, slots[place].Count));
                }

                city.Pay(job.Needs);
                _production[(works.Id, place)] = city.Now + job.Seconds;
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Coins are never enough. Common items stop at 40 and the rest at 80% of their limit, which
    /// keeps production from filling the store.
    /// </summary>
    bool HasEnough(int product) =>
        product != City.Coins && city.Have(product) >= (_catalogue.World[product]!.HasTag(COMMON_ITEM_TAG_ID) ? 40 : city.Limit(product) * 0.8);

    bool Repair()
    {
        foreach (var vehicle in city.Planes.Concat(city.Trucks))
        {
            int full = vehicle.Type.Values.Health;
            // Only vehicles below 30% of full health that are not on the way are repaired.
            if (vehicle.Health >= full * 0.3 || !vehicle.IsBack(city.Now)) continue;
            var kits = city.Planes.Contains(vehicle) ? _catalogue.AircraftKits : _catalogue.TruckKits;
            foreach (var (item, health, _) in kits.Reverse())
            {
                // A kit is used only if at least 70% of it takes effect: one of 100 needs 70
                // points missing.
                if (city.Have(item) == 0 || full - vehicle.Health < health * 0.7) continue;
                city.Pay(new Amount(item, 1));
                vehicle.Health = Math.Min(full, vehicle.Health + health);
                return true;
            }

            // Without a fitting kit in stock one is bought for coins and used at once, the third
            // kind for vehicles with more than 220 full health and the second for the others.
            var bought = kits[full > 220 ? 2 : 1];
            if (city.Have(City.Coins) < bought.Price) continue;
            city.Pay(new Amount(City.Coins, bought.Price));
            vehicle.Health = Math.Min(full, vehicle.Health + bought.Health);
            return true;
        }

        return false;
    }

    int Stands(int tag) => city.Standing.Where(type => type.Values.Level > 0 && type.Entity.HasTag(tag)).Sum(type => city.Built(type.Id));

    bool BuyVehicle() =>
        BuyVehicle(city.Planes, _catalogue.Planes, AIRCRAFT_PARKING_TAG_ID)
        || (city.Trucks.Count > 0 && BuyVehicle(city.Trucks, _catalogue.Trucks, TRUCK_PARKING_TAG_ID));

    bool BuyVehicle(List<Vehicle> fleet, VehicleType[] sale, int stands)
    {
        bool flies = fleet == city.Planes;
        // A fifth of the coins stays in hand, and an aircraft must be admitted by a standing
        // runway.
        VehicleType[] offers = [.. sale
            .Where(type => type.Opens <= city.Level && type.Price <= city.Have(City.Coins) * 0.8)
            .Where(type => !flies || city.Runways.Any(runway => runway.Admits.Contains(type.Id)))];
        if (offers.Length == 0) return false;
        var wanted = city.Quests.Wanted(QuestType.BuyPlane);
        var wish = offers.FirstOrDefault(type => wanted.Contains(type.Id));
        var chosen = wish ?? offers.MaxBy(type => type.Values.Capacity)!;
        if (fleet.Count >= Stands(stands))
        {
            var old = fleet.MinBy(vehicle => vehicle.Room)!;
            // With all stands taken, the vehicle with the least room has to go, so it must be back
            // and without an errand. The new one needs more than 1.2 times its upgraded room, for
            // example over 60 against 50, unless a quest asks for it.
            if (!old.IsBack(city.Now) || old.Errand != 0 || (chosen.Values.Capacity <= old.Room * 1.2 && wish is null)) return false;
            fleet.Remove(old);
            city.Add(City.Coins, old.Type.Values.CoinRefund);
        }

        city.Pay(new Amount(City.Coins, chosen.Price));
        fleet.Add(new Vehicle(chosen));
        city.Quests.Count(QuestType.BuyPlane, chosen.Id);
        city.Quests.Count(flies ? QuestType.CountOfAircraft : QuestType.CountOfTruck, chosen.Id);
        return true;
    }

    bool UpgradeVehicle()
    {
        foreach (var vehicle in city.Planes.Concat(city.Trucks))
        {
            if (!vehicle.IsBack(city.Now) || vehicle.Upgrades >= vehicle.Type.Values.Stars - 1) continue;
            // The remainder starts the list of upgrades over when a vehicle may have more steps
            // than the list holds.
            var step = vehicle.Type.Upgrades[vehicle.Upgrades % vehicle.Type.Upgrades.Count];
            // An upgrade for coins waits until 2.5 times its price is there; other items need only
            // the price.
            if (city.Have(step.PriceItem.Id) < step.Count * (step.PriceItem.Id == City.Coins ? 2.5 : 1)) continue;
            city.Pay(new Amount(step.PriceItem.Id, step.Count));
            vehicle.Upgrades++;
            if (step.TransportUpgradeType is TransportUpgradeTypes.SpeedUpgradeLvl1 or TransportUpgradeTypes.SpeedUpgradeLvl2) vehicle.Speed += step.Value;
            // Relies on the numbering of the enum: each type up to CargoSizeUpgradeLvl2 adds room.
            if (step.TransportUpgradeType <= TransportUpgradeTypes.CargoSizeUpgradeLvl2) vehicle.Room += (int)step.Value;
            city.Quests.Count(QuestType.UpgradeTransport, city.Planes.Contains(vehicle) ? ANY_AIRCRAFT_ID : ANY_TRUCK_ID);
            return true;
        }

        return false;
    }

    /// <summary>The cheapest useful thing on sale; what quests ask for comes first.</summary>
    bool Build()
    {
        if (city.Sites.Count >= 6 || city.Now < _lookAgain) return false;
        // Set before the search, so a failed one is not repeated for 60 seconds. Buy resets it,
        // and the next round may build again at once.
        _lookAgain = city.Now + 60;
        Goal = null;
        // A quest for orders from a shop that does not stand yet turns into a wish for that shop.
        var orderedShops = city.Quests.Wanted(QuestType.CompleteOrder).Where(id => _catalogue.Buildings.ContainsKey(id) && city.Built(id) == 0);
        var wishes = city.Quests.Wanted(QuestType.Build).Concat(orderedShops).ToHashSet();
        // Land reserved for the largest wished building that could be built now and does not stand
        // yet. IsFree refuses other new buildings that would eat into it.
        double kept = wishes.Select(id => _catalogue.Buildings[id])
            .Where(type => type is { InCity: true, Previous: 0, Price.Count: > 0 } && type.Opens <= city.Level && city.Built(type.Id) == 0)
            .Select(type => type.Tiles).DefaultIfEmpty().Max();

        (double Weight, BuildingType Type, int Missing)? best = null;
        foreach (var type in _catalogue.Buildings.Values)
        {
            if (type.Price.Count == 0 || type.Opens > city.Level || !IsFree(type, wishes, kept) || Materials(type, wishes) is not { } missing) continue;
            double weight = Weigh(type, wishes);
            // The lowest weight wins, and of equal ones the first in the catalogue.
            if (best is null || weight < best.Value.Weight) best = (weight, type, missing);
        }

        if (kept > city.FreeTiles && Blocks >= Land.MostBlocks && MakeRoom()) return true;
        if (best is not var (_, chosen, lacking)) return false;
        // Set before the payment is tested, so the goal stays visible while the player saves for
        // it.
        Goal = chosen;
        if (!city.CanPay([chosen.Price]))
        {
            city.Diary.HeldBack("coins");
            return false;
        }

        // An empty stand is worth saving for.
        bool empty = city.Planes.Count < Stands(AIRCRAFT_PARKING_TAG_ID) && chosen.Price.Item == City.Coins && !chosen.Entity.HasTag(CONTROL_TOWER_TAG_ID);
        // With a free aircraft stand, the coins must also cover the cheapest aircraft from the
        // recent or coming levels; at level 10 those open at level 5 or later. A building for 500
        // and an aircraft for 2000 thus need 2500.
        int spare = empty ? _catalogue.Planes.Where(type => type.Opens > city.Level - 6).Min(type => type.Price) : 0;
        if (spare > 0 && city.Have(City.Coins) < chosen.Price.Count + spare) return false;
        Buy(chosen, lacking);
        return true;
    }

    /// <summary>Whether there is a place, power and permission for it.</summary>
    bool IsFree(BuildingType type, HashSet<int> wishes, double kept)
    {
        if (type.Previous == 0)
        {
            // Later levels and sites count too, so upgrading one building does not make room for
            // another under its maximum. A maximum of 0 means no limit.
            int count = city.BuiltAtLeast(type.Id) + city.Sites.Count(site => site.Target == type);
            if (!type.InCity || (type.Values.MaxCount > 0 && count >= type.Values.MaxCount)) return false;
            // Bus stops follow the flow of citizens: at 0.5 a second the bound is 2.5, so a third
            // stop is allowed and a fourth is not.
            if (type.Entity.HasTag(BUS_STOP_TAG_ID) && count > city.CitizensASecond * 5) return false;
            if (type.Tiles > city.FreeTiles)
            {
                city.Diary.HeldBack("land");
                return false;
            }

            if (!wishes.Contains(type.Id) && city.FreeTiles - type.Tiles < kept) return false;
        }
        else if (city.Built(type.Previous) <= city.Sites.Count(site => site.Target.Previous == type.Previous))
        {
            // Each running upgrade has claimed one of the predecessors: with two standing and two
            // sites on them, none is left for a third.
            return false;
        }

        var needed = type.Entity.Get<AccessibilityConditions>()!.Conditions.Where(condition => condition.ConditionId is GameConditionType.BuildingBuilt);
        if (!needed.All(condition => city.BuiltAtLeast(condition.ValueIntFirst) > 0)) return false;
        // An upgrade needs only the power it adds to its predecessor. What sites will draw is
        // already in ElectricityUsed.
        int power = type.Electricity - (type.Previous == 0 ? 0 : _catalogue.Buildings[type.Previous].Electricity);
        if (power <= 0 || power <= city.Electricity - city.ElectricityUsed) return true;
        city.Diary.HeldBack("power");
        return false;
    }

    /// <summary>What the missing materials cost in banknotes, or null when that is too much.</summary>
    int? Materials(BuildingType type, HashSet<int> wishes)
    {
        int missing = type.Materials.Sum(item => Math.Max(0, item.Count - city.Have(item.Item)) * _catalogue.PriceOf(item.Item).Count);
        int banknotes = city.Have(City.Banknotes);
        // Ordinary buildings may cost up to 14 banknotes for materials and must leave 45 in hand,
        // so 50 banknotes allow 5. A wished building has to leave only 10.
        if (missing == 0 || missing <= Math.Min(14, banknotes - 45)) return missing;
        city.Diary.HeldBack("materials");
        return wishes.Contains(type.Id) && missing <= banknotes - 10 ? missing : null;
    }

    double Weigh(BuildingType type, HashSet<int> wishes)
    {
        // A price in banknotes weighs as much as 3000 coins each, which makes the two comparable.
        double weight = type.Price.Count * (type.Price.Item == City.Coins ? 1.0 : 3000);
        // A wish at 4000 coins weighs 800 and goes before an ordinary building for 1000.
        if (wishes.Contains(type.Id)) weight *= 0.2;
        if (type.Adds[(int)GameParamsModifiersTypes.Electricity] > 0)
            weight *= city.Electricity - city.ElectricityUsed < 6 + city.ElectricityUsed * 0.12 ? 0.25 : 3;
        if (type.Entity.HasTag(CITY_HALL_TAG_ID) && city.Inhabitants > city.InhabitantsLimit) weight *= 0.5;
        return weight;
    }

    void Buy(BuildingType type, int missing)
    {
        city.Pay(type.Price);
        city.Pay(type.Materials.Select(item => item with { Count = Math.Min(item.Count, city.Have(item.Item)) }));
        // Pays for the materials that the stock could not cover, at the price Materials found.
        // Nothing may change the stock between that call and this one.
        city.Pay(new Amount(City.Banknotes, missing));
        city.Diary.Count("built");
        _lookAgain = 0;
        // New buildings take their land when work starts; an upgrade stands on the ground of its
        // predecessor.
        if (type.Previous == 0) city.FreeTiles -= type.Tiles;
        city.Sites.Add((city.Now + type.Seconds, type));
        // Completes a building without building time at once, since its end is already reached.
        city.FinishSites();
        // Still needed when no site has finished, because the new one reserves power.
        city.Refresh();
    }

    /// <summary>When all land is bought, a cottage makes way for something grand.</summary>
    bool MakeRoom()
    {
        // Only a type of which more than one stands is touched, so the last of its kind stays.
        if (city.Standing.FirstOrDefault(type => type.Values is { Width: 1, Length: 1, CanBeSold: true } && city.Built(type.Id) > 1) is not { } small)
            return false;
        city.Remove(small.Id);
        city.FreeTiles += small.Tiles;
        return true;
    }

    bool BuyLand()
    {
        if (Blocks >= Land.MostBlocks) return false;
        // Beyond the end of the price list its last entry applies to all further blocks.
        var price = _catalogue.Land[Math.Min(Blocks, _catalogue.Land.Length - 1)];
        if (city.Have(City.Land) >= price[City.Land]) city.Pay(new Amount(City.Land, price[City.Land]));
        else if (city.FreeTiles < 6 && city.Have(City.Banknotes) >= price[City.Banknotes] + 20) city.Pay(new Amount(City.Banknotes, price[City.Banknotes]));
        else return false;

        city.FreeTiles += Land.TilesOfBlock;
        // Blocks is still the number of blocks bought before this one, which is the index into the
        // way, so the block may be added only afterwards.
        if (Land.SleepingOn(Blocks) is { } woken)
        {
            // The woken building covers part of the new block and Place takes no tiles, so a net 4
            // of the 16 remain.
            city.FreeTiles -= 12;
            city.Place(woken);
        }

        _boughtBlocks.Add(Blocks);
        return true;
    }

    /// <summary>Banknotes that pile up become chests and boosts.</summary>
    bool Treat()
    {
        var boosts = _catalogue.World.Tagged(TIME_LIMITED_BUFF);
        bool wanted = city.Quests.Wanted(QuestType.BuffUse).Count > 0;
        // Above 160 banknotes the most expensive chest open at this level is bought, and Add opens
        // it at once. With less, something happens only if a quest wants a boost and 6 banknotes
        // are there.
        if (city.Have(City.Banknotes) > 160)
        {
            var chest = _catalogue.Chests.Where(chest => chest.Opens <= city.Level).MaxBy(chest => _catalogue.PriceOf(chest.Id).Count)!;
            city.Pay(_catalogue.PriceOf(chest.Id));
            city.Add(chest.Id, 1);
        }
        else if (!wanted || city.Have(City.Banknotes) < 6)
        {
            return false;
        }

        city.Quests.Count(QuestType.BuffUse, boosts[0].Id);
        return true;
    }
}

/// <summary>The way on which the player buys land: past the buildings that sleep in the forest.</summary>
public static class Land
{
    public const int MostBlocks = 96;
    public const int TilesOfBlock = 16;

    /// <summary>
    /// The index is the number of blocks bought before, and the coordinates count blocks of 4 by 4
    /// tiles: a building at tile (9, 6) lies in block (2, 1) and wakes with the first purchase.
    /// After these 21 steps nothing more wakes.
    /// </summary>
    static readonly (int X, int Y)[] Way =
    [
        (2, 1), (2, 2), (1, 2), (3, 2), (3, 3), (0, 3), (0, 4), (3, 1), (4, 1), (1, 3), (2, 3),
        (2, 4), (2, 5), (4, 2), (5, 1), (5, 0), (4, 3), (5, 2), (6, 2), (5, 3), (5, 4),
    ];

    /// <summary>The building that wakes when this block of the way is bought.</summary>
    public static int? SleepingOn(int step) =>
        step >= Way.Length ? null : MapLoader.GetUnlockedBuildingsDefault().Find(building => (building.Tile.X / 4, building.Tile.Y / 4) == Way[step])?.EntityID;
}
