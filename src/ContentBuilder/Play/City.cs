/*
 * Holds the state of a simulated city and moves its clock: stock, standing buildings, vehicles,
 * building sites and level. Habits makes the decisions; Play advances time with the game open,
 * StayAway with it closed, and both turn rates into stock. Refresh derives those rates, the limits
 * and the power balance from the buildings and Sites, so a change to either must be followed by
 * it. Goods normally enter through Add, which clamps to the limits, reports to Quests and may
 * raise the level, whose gifts lead back through Give into Add.
 */
namespace Ostrevia.ContentBuilder;

/// <summary>An aircraft or a truck of the automatic player.</summary>
public sealed class Vehicle(VehicleType type)
{
    public VehicleType Type => type;
    public int Room { get; set; } = type.Values.Capacity;
    public int Health { get; set; } = type.Values.Health;
    /// <summary>
    /// The share cut from a job's time: at 0.1 a flight of 600 seconds takes 540.
    /// </summary>
    public double Speed { get; set; }
    public int Upgrades { get; set; }
    /// <summary>
    /// A moment on the clock of City.Now, not a duration. It starts at 0, so a new vehicle counts
    /// as back at once.
    /// </summary>
    public double BackAt { get; set; }

    /// <summary>The flight or the cargo it is out for; it stays busy until somebody collects the result.</summary>
    public int Errand { get; set; }
    /// <summary>
    /// Has a meaning only while Errand is not 0; unloading clears the errand and leaves this number
    /// standing.
    /// </summary>
    public int Load { get; set; }

    public bool IsBack(double now) => BackAt <= now;
}

/// <summary>
/// A city as the automatic player sees it. Driving is a fixed lap time, area bonuses count for every shop and house,
/// boxes and guest aircraft are a steady trickle.
/// </summary>
public sealed class City
{
    public const int Coins = SOFT_ID, Banknotes = HARD_ID, Experience = EXPERIENCE_ID, Kerosene = AIRCRAFT_OIL_ID,
        Diesel = TRUCK_OIL_ID, Citizens = PASSENGERS_ID, Land = LAND_CERTIFICATE_ID;
    const int Derrick = 126, FirstShopOrder = 828, LapSeconds = 25, StopSeconds = 7;
    /// <summary>
    /// Bonuses are summed over the city, multiplied by the first share and capped by the second: a
    /// sum of 1.0 gives 35% more, a sum of 2.0 would give 70% and is cut to 60%.
    /// </summary>
    const double AreaBonusShare = 0.35, MostAreaBonus = 0.6, ClosedShopsShare = 1 / 4.0, ClosedHousesShare = 1 / 8.6;

    readonly Dictionary<int, int> _stock = [];
    /// <summary>
    /// Building id to count. A count may fall to 0 and keep its key, which is why Standing filters
    /// on the value.
    /// </summary>
    readonly Dictionary<int, int> _built = [];
    /// <summary>
    /// Indexed by the number of the enum member, so each member that is read must have a number
    /// below the count of members.
    /// </summary>
    readonly int[] _parameters = new int[Enum.GetValues<GameParamsModifiersTypes>().Length];
    readonly Random _random;
    readonly Dictionary<int, HashSet<int>> _covered = [];
    /// <summary>
    /// Fractions earned but not yet booked. They carry over between calls, since a step of a few
    /// seconds often earns less than one whole unit.
    /// </summary>
    double _coinsDue, _fuelDue, _citizensDue, _boxesDue, _guestsDue;
    readonly Dictionary<int, double> _trainedDue = [];
    (int Citizen, int Seconds, int Schools)[] _schools = [];
    double _citizensASecond, _shopCoins, _shopCoinsASecond;
    int _shops;

    public City(Catalogue catalogue, int seed)
    {
        Catalogue = catalogue;
        _random = new Random(seed);
        foreach (var (item, count) in catalogue.World.StartItems) _stock[item.Id] = count;
        foreach (var (building, count) in catalogue.World.StartCity) _built[building.Id] = count;
        // Sleeping buildings belong to the start city but must not count yet; BuyLand places them
        // when their block is bought.
        foreach (var sleeping in MapLoader.GetUnlockedBuildingsDefault()) _built.Remove(sleeping.EntityID);
        Refresh();
    }

    public Catalogue Catalogue { get; }
    public Diary Diary { get; } = new();

    /// <summary>Seconds since the player began.</summary>
    public double Now { get; set; }
    public int Level { get; private set; } = 1;
    /// <summary>
    /// Refresh does not recount this. Whoever starts a new building, buys land or tears something
    /// down has to adjust it.
    /// </summary>
    public double FreeTiles { get; set; } = 17;
    public List<Vehicle> Planes { get; } = [];
    public List<Vehicle> Trucks { get; } = [];
    public List<(double End, BuildingType Target)> Sites { get; } = [];
    /// <summary>
    /// Made on first use, because it needs the finished city.
    /// </summary>
    public Quests Quests => field ??= new Quests(this);

    public int Electricity => _parameters[(int)GameParamsModifiersTypes.Electricity];
    public int ElectricityUsed { get; private set; }
    public int Inhabitants { get; private set; }
    public int InhabitantsLimit => _parameters[(int)GameParamsModifiersTypes.BuildingPopulationLimit];
    public int CargoRoom => _parameters[(int)GameParamsModifiersTypes.CargoStorageSize];
    public int Cargo => Catalogue.Trips.Keys.Sum(Have);
    public double CitizensASecond => _citizensASecond;
    /// <summary>
    /// A lazy view of _built that gives each type once, however many stand. Adding a new type to
    /// _built during a walk over it breaks the enumeration.
    /// </summary>
    public IEnumerable<BuildingType> Standing => _built.Where(building => building.Value > 0).Select(building => Catalogue.Buildings[building.Key]);

    public IEnumerable<BuildingType> Runways => Standing.Where(type => type.Admits.Count > 0);

    public int Have(int item) => _stock.GetValueOrDefault(item);
    public int Built(int building) => _built.GetValueOrDefault(building);

    /// <summary>This level of the building or a later one.</summary>
    public int BuiltAtLeast(int building) => Catalogue.Buildings[building].Levels.Sum(Built);

    /// <summary>
    /// Each amount is compared with the stock by itself, so a price should list an item only once.
    /// An empty price can always be paid.
    /// </summary>
    public bool CanPay(IEnumerable<Amount> price) => price.All(amount => Have(amount.Item) >= amount.Count);

    /// <summary>
    /// Subtracts without looking at the stock, so the caller has to make sure beforehand that it
    /// suffices.
    /// </summary>
    public void Pay(params IEnumerable<Amount> price)
    {
        foreach (var (item, count) in price) _stock[item] = Have(item) - count;
    }

    public int Limit(int item) => item switch
    {
        Kerosene => _parameters[(int)GameParamsModifiersTypes.MaxAircraftFuel],
        Diesel => _parameters[(int)GameParamsModifiersTypes.MaxDieselFuel],
        Citizens => _parameters[(int)GameParamsModifiersTypes.MaxPassengers],
        TOURIST_PASSENGER_ID => _parameters[(int)GameParamsModifiersTypes.MaxTourists],
        ENGINEER_PASSENGER_ID => _parameters[(int)GameParamsModifiersTypes.MaxEngineers],
        MEDIC_PASSENGER_ID => _parameters[(int)GameParamsModifiersTypes.MaxMedics],
        _ => int.MaxValue,
    };

    public void Add(int item, int count, bool counts = true)
    {
        // Chests never enter the stock; each is opened on the spot and its contents come back
        // through Add.
        if (Catalogue.Chests.FirstOrDefault(chest => chest.Id == item) is { } chest)
        {
            for (int i = 0; i < count; i++) Open(chest);
            return;
        }

        // What does not fit is lost: with a limit of 100 and 90 in stock, adding 25 stores 10. The
        // inner Max is needed because Overfill can push the stock above the limit, and Clamp
        // throws when its upper bound is below its lower one.
        count = Math.Clamp(count, 0, Math.Max(0, Limit(item) - Have(item)));
        if (Catalogue.Trips.ContainsKey(item)) count = Math.Clamp(count, 0, Math.Max(0, CargoRoom - Cargo));
        _stock[item] = Have(item) + count;
        // Quests see the clamped count, so goods that found no room do not count as collected.
        if (counts) Quests.Count(QuestType.Collect, item, count);
        if (item == Experience) RiseLevels();
    }

    void Open(Job chest)
    {
        int picks = Catalogue.World[chest.Id]!.Get<Drop>()!.Count;
        for (int i = 0; i < picks; i++)
        {
            // A weighted draw. With chances 0.5, 0.3 and 0.2, a point at 0.6 falls to 0.1 after
            // the first gift and below 0 at the second, which is picked. The last gift is the
            // fallback if rounding leaves the point at 0 or above. Picks are independent, so a
            // gift can come twice.
            double at = _random.NextDouble() * chest.Gives.Sum(gift => gift.Chance);
            var picked = chest.Gives.FirstOrDefault(gift => (at -= gift.Chance) < 0, chest.Gives[^1]);
            Add(picked.Item, picked.Count);
        }
    }

    /// <summary>
    /// Chances are drawn for each gift separately, and the two extra shares touch only coins and
    /// experience. With counts false the gifts do not advance collecting quests.
    /// </summary>
    public void Give(IEnumerable<Gift> gifts, double moreCoins = 0, double moreExperience = 0, bool counts = true)
    {
        foreach (var (item, count, chance) in gifts)
        {
            if (chance < 1 && _random.NextDouble() >= chance) continue;
            double more = item == Coins ? moreCoins : item == Experience ? moreExperience : 0;
            Add(item, Shares.Add(count, (float)more), counts);
        }
    }

    /// <summary>
    /// Needs at least one choice: for an empty list Next gives 0 and the index fails.
    /// </summary>
    public T Pick<T>(IReadOnlyList<T> choices) => choices[_random.Next(choices.Count)];

    void RiseLevels()
    {
        // Experience is a running total that is compared and not spent, so one large gift can pass
        // several levels in this loop. The last entry of Levels is never left.
        while (Level < Catalogue.Levels.Length && Have(Experience) >= Catalogue.Levels[Level - 1].Needs[0].Count)
        {
            var left = Catalogue.Levels[Level - 1];
            // The level must rise before its gifts are given: experience among them comes back
            // here through Add and would otherwise leave the same level again.
            Level++;
            // Noted before the gifts, so the diary shows what the player had on arrival.
            Diary.LevelReached(this);
            Give(left.Gives, counts: false);
            Quests.Count(QuestType.LevelUp, ANY_LEVEL_ID);
            if (Level == TRUCK_APPROPRITE_LEVEL) LearnAboutTrucks();
            Quests.TakeNew();
        }
    }

    /// <summary>The lesson of this level brings a restaurant, a truck, a piece of land and the first order.</summary>
    void LearnAboutTrucks()
    {
        // Place takes no tiles, so these 12 remain free after the restaurant stands.
        FreeTiles += 12;
        Trucks.Add(new Vehicle(Catalogue.Trucks[0]));
        Place(ITALIAN_RESTAURANT);
        Give(Catalogue.Gifts(Catalogue.World[FirstShopOrder]!));
    }

    /// <summary>
    /// With instead set, one building of that id gives way, as in an upgrade; 0 means a new one.
    /// Tiles are the caller's business.
    /// </summary>
    public void Place(int building, int instead = 0)
    {
        if (instead != 0) _built[instead]--;
        _built[building] = Built(building) + 1;
        Refresh();
        Quests.Count(QuestType.Build, building);
    }

    public void Remove(int building)
    {
        _built[building]--;
        Refresh();
    }

    /// <summary>Counts what the standing buildings give and take.</summary>
    public void Refresh()
    {
        // Everything below is summed anew, so the totals must be cleared first or they would
        // double.
        Array.Clear(_parameters);
        ElectricityUsed = Inhabitants = _shops = 0;
        _citizensASecond = _shopCoins = _shopCoinsASecond = 0;
        double shopBonus = 0, houseBonus = 0;
        foreach (var (id, count) in _built)
        {
            var type = Catalogue.Buildings[id];
            for (int parameter = 1; parameter < _parameters.Length; parameter++) _parameters[parameter] += count * type.Adds[parameter];
            ElectricityUsed += count * type.Electricity;
            Inhabitants += count * type.Inhabitants;
            foreach (var bonus in type.Entity.Get<BuildingBonusMetaBeh>()?.Bonuses ?? [])
                if (bonus.BuildingBonusType is BuildingBonusTypes.CommercialBonus) shopBonus += count * bonus.Value;
                else houseBonus += count * bonus.Value;
            if (type.Entity.HasTag(RESIDENTIAL_TAG_ID)) _citizensASecond += (double)count * type.Gives[0].Count / type.Every;
            if (!type.Entity.HasTag(COMMERCIAL_TAG_ID)) continue;
            _shops += count;
            _shopCoins += count * type.Gives[0].Count;
            // Two measures of the same shops: _shopCoins is what one full round of collecting
            // brings and serves Play, while the rate per second ignores driving and serves
            // StayAway.
            _shopCoinsASecond += (double)count * type.Gives[0].Count / type.Every;
        }

        // A site draws its power from the start, but only the difference to what it replaces: an
        // upgrade from 10 to 14 reserves 4. This keeps Habits from promising the same power twice.
        foreach (var (_, target) in Sites)
            ElectricityUsed += target.Electricity - (target.Previous == 0 ? 0 : Catalogue.Buildings[target.Previous].Electricity);
        _citizensASecond *= 1 + Math.Min(MostAreaBonus, houseBonus * AreaBonusShare);
        _shopCoins *= 1 + Math.Min(MostAreaBonus, shopBonus * AreaBonusShare);
        _shopCoinsASecond *= 1 + Math.Min(MostAreaBonus, shopBonus * AreaBonusShare);
        _schools = [.. Standing.Where(type => type.Entity.HasTag(CITIZEN_PRODUCTION_BUILDING_TAG_ID))
            .Select(type => (type.Jobs[0].Gives[0].Item, type.Jobs[0].Seconds, Built(type.Id)))];
    }

    public void FinishSites()
    {
        // The copy is needed because the loop removes from Sites.
        foreach (var site in Sites.Where(site => site.End <= Now).ToList())
        {
            // The site goes before the building comes, since Place refreshes and would otherwise
            // count the power of both.
            Sites.Remove(site);
            Place(site.Target.Id, instead: site.Target.Previous);
        }
    }

    /// <summary>Some seconds with the game open.</summary>
    public void Play(int seconds)
    {
        Now += seconds;
        // At least one tax office must stand, for Max throws on an empty sequence.
        int cars = Standing.Where(type => type.Entity.HasTag(TAX_OFFICE_TAG_ID))
            .Max(type => type.Entity.Get<IdleBuildingTransportAvailableCountMetaBeh>()!.Count);
        // One lap takes longer the more shops each car serves: 10 shops and 2 cars make 5 stops,
        // so 25 + 7 * 5 = 60 seconds, and 10 seconds of play earn a sixth of _shopCoins.
        _coinsDue += _shopCoins * seconds / (LapSeconds + StopSeconds * Math.Ceiling((double)_shops / cars));
        _fuelDue += (double)seconds / Catalogue.Buildings[Derrick].Every;
        if (Have(Citizens) < Limit(Citizens)) _citizensDue += _citizensASecond * seconds;
        foreach (var (citizen, lesson, schools) in _schools.Where(school => Have(school.Citizen) < Limit(school.Citizen)))
        {
            double trained = (double)schools * seconds / lesson;
            _trainedDue[citizen] = _trainedDue.GetValueOrDefault(citizen) + trained;
            // Each trained citizen uses up an ordinary one. The balance may go below zero; Whole
            // then books nothing until the houses have made up for it.
            _citizensDue -= trained;
        }

        Diary.Earned("shops", Whole(ref _coinsDue, Coins));
        Whole(ref _citizensDue, Citizens);
        foreach (int citizen in _trainedDue.Keys.ToList())
        {
            // A dictionary value cannot be passed by reference, so the remainder travels through a
            // local and is written back.
            double due = _trainedDue[citizen];
            Whole(ref due, citizen);
            _trainedDue[citizen] = due;
        }

        int fuel = (int)_fuelDue;
        _fuelDue -= fuel;
        Add(Kerosene, fuel);
        Add(Diesel, fuel);
        Welcome(seconds);
        FinishSites();
    }

    /// <summary>
    /// Books the whole part and leaves the fraction: 3.7 adds 3 and keeps 0.7. The result is the
    /// count before Add clamps it to the limit.
    /// </summary>
    int Whole(ref double due, int item)
    {
        int whole = Math.Max(0, (int)due);
        due -= whole;
        if (whole > 0) Add(item, whole);
        return whole;
    }

    /// <summary>The boxes and guest aircraft that a player bothers to open and serve.</summary>
    void Welcome(int seconds)
    {
        // At most four kinds of shop count, which makes one box in 17.5 seconds. A step of 10
        // seconds adds 0.57 at the most, so one box a call keeps up.
        _boxesDue += Math.Min(Standing.Count(type => type.Entity.HasTag(COMMERCIAL_CONTRACT_BUILDING_TAG_ID)), 4) * seconds / 70.0;
        _guestsDue += seconds / 120.0;
        if (_boxesDue >= 1)
        {
            _boxesDue--;
            Give(Catalogue.Gifts(Pick(Standing.SelectMany(type => type.Entity.Get<TruckIdleMetaBeh>()?.Items ?? []).ToList()).GameItem));
        }

        if (_guestsDue < 1) return;
        _guestsDue--;
        // Only aircraft that some standing runway admits are drawn, and Pick needs at least one of
        // them.
        var guest = Pick(Catalogue.World.Tagged(GUEST_AIRCRAFT_TAG_ID).Where(plane => Runways.Any(runway => runway.Admits.Contains(plane.Id))).ToList());
        Give(Catalogue.Gifts(guest));
        Quests.Count(QuestType.AcceptGuestPlane, guest.Id);
    }

    /// <summary>The game closed: the derrick and all contracts go on, and earnings wait for the player's return.</summary>
    public void StayAway(double seconds)
    {
        Now += seconds;
        // Sites finish first, so their higher limits and rates already apply to the whole absence.
        FinishSites();
        foreach (int fuel in (int[])[Kerosene, Diesel]) Add(fuel, (int)(seconds / Catalogue.Buildings[Derrick].Every));
        if (seconds < 300) return;

        // Earnings stop after the accumulation time, which is at least 1800 seconds. An absence of
        // 7200 seconds with a time of 3600 pays a quarter of 3600, that is 900 seconds of income.
        double counted = Math.Min(seconds, Math.Max(1800, _parameters[(int)GameParamsModifiersTypes.CoinsAccumulationTime]));
        int coins = (int)Math.Ceiling(_shopCoinsASecond * counted * ClosedShopsShare);
        Add(Coins, coins);
        Diary.Earned("shops", coins);

        // Nobody is sent home, so whoever comes in this way may overfill the terminal.
        counted = Math.Min(seconds, Math.Max(1800, _parameters[(int)GameParamsModifiersTypes.PassengersAccumulationTime])) * ClosedHousesShare;
        Overfill(Citizens, _citizensASecond * counted);
        foreach (var (citizen, lesson, schools) in _schools) Overfill(citizen, schools * counted / lesson);
    }

    /// <summary>
    /// Goes round the clamp in Add on purpose: a full terminal takes nobody, but one with a single
    /// free place takes the whole group. With a limit of 50 and 49 present, 30.2 arrivals make 80.
    /// </summary>
    void Overfill(int citizen, double count)
    {
        if (Have(citizen) >= Limit(citizen)) return;
        _stock[citizen] = Have(citizen) + (int)Math.Ceiling(count);
        Quests.Count(QuestType.Collect, citizen, (int)Math.Ceiling(count));
    }

    /// <summary>Whether a task about this thing or group counts that one.</summary>
    public bool Covers(int task, int thing)
    {
        // The answer for a task is worked out once and kept, and it includes the task's own id
        // besides the members of its group.
        if (!_covered.TryGetValue(task, out var things))
            _covered[task] = things = [task, .. World.Group(Catalogue.World[task]).Select(member => member.Id)];
        return things.Contains(thing);
    }
}
